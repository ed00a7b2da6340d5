using Vexal.UI;

/// <summary>Tells whether the hero is on the cross-server, and updates the red point of its button.</summary>
public static partial class CrossServerUtility
{
    public const int CrossServerRedKey = 213;

    public static readonly Redpoint crossServerRedpoint = new(CrossServerRedKey);

    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;

    public static bool IsCrossServer() => Hero.CrossServerFlag > 2;
    public static bool IsCrossServerOneVsOne() => ClientCrossServerOneVsOne.isClientCrossServerOneVsOne
        || IsCrossServer() && DungeonModel.Instance.GetDataMapIdByMapId(Hero.MapID) == MapIds.Duel;
    public static bool IsCrossServerBoss() => IsCrossServer() && Hero.MapID == MapIds.CrossServerBoss;

    /// <summary>
    /// The number on the red point is the sum of the remaining duels and the available bosses. Without any of them, the red point is still lit if
    /// the hero can claim a reward of the arena.
    /// </summary>
    public static void UpdateCrossServerRedpoint()
    {
        int duels = CrossServerOneVsOnePKSeason.Instance.isSatisfyMatch ? CrossServerOneVsOnePlayerInfo.Instance.GetDayRemainNum() : 0;
        int count = duels + CrossServerBossModel.Instance.redpoint.count;
        (crossServerRedpoint.count, crossServerRedpoint.state) = count >= 1 ? (count, RedPointState.Quantity)
            : (0, RedpointCenter.Instance.GetRedpointState(CrossServerOneVsOneModel.CrossOneVsOneRedKey));
    }
}
