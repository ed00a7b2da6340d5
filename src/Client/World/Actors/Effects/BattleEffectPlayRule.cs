/// <summary>
/// Limits how many players in a crowd have visible effects, pets, guards and mount effects. The nearest players come first, and the limits depend
/// on the graphics quality.
/// </summary>
public partial class BattleEffectPlayRule : Singleton<BattleEffectPlayRule>
{
    /// <summary>All other players in view, nearest first. The order is updated only when a player appears or disappears.</summary>
    readonly List<uint> sortPlayerList = [];
    /// <summary>Players whose effects are shown. When one of them disappears, the next nearest player takes the place.</summary>
    readonly List<uint> showPlayerList = [];
    readonly Dictionary<uint, float> distances = [];

    public int limit => ChooseByQuality(GeneralDefine.lowQualityEffectCount, GeneralDefine.medQualityEffectCount,
        GeneralDefine.highQualityEffectCount);
    public int petLimit => ChooseByQuality(GeneralDefine.lowQualityPetCount, GeneralDefine.medQualityPetCount, GeneralDefine.highQualityPetCount);
    public int guardLimit =>
        ChooseByQuality(GeneralDefine.lowQualityGuardCount, GeneralDefine.medQualityGuardCount, GeneralDefine.highQualityGuardCount);
    public int petEffectLimit =>
        ChooseByQuality(GeneralDefine.lowQualityPetEffectCount, GeneralDefine.medQualityPetEffectCount, GeneralDefine.highQualityPetEffectCount);
    public int horseEffectLimit =>
        ChooseByQuality(GeneralDefine.lowQualityHorseEffectCount, GeneralDefine.medQualityHorseEffectCount,
            GeneralDefine.highQualityHorseEffectCount);

    static int ChooseByQuality(int low, int medium, int high) =>
        SystemSetting.GetCurrentQualityLevel() switch { GameQuality.High => high, GameQuality.Medium => medium, _ => low };

    public void AddPlayer(uint id)
    {
        if (sortPlayerList.Contains(id)) return;
        sortPlayerList.Add(id);
        SortList();
        if (showPlayerList.Count < limit) showPlayerList.Add(id);
    }

    public void RemovePlayer(uint id)
    {
        sortPlayerList.Remove(id);
        SortList();
        if (!showPlayerList.Remove(id)) return;
        foreach (uint next in sortPlayerList)
        {
            if (showPlayerList.Contains(next)) continue;
            showPlayerList.Add(next);
            break;
        }
        GAMgr.Instance.OnPlayerSyncCountChange();
    }

    /// <summary>Called when the map changes.</summary>
    public void Clear()
    {
        sortPlayerList.Clear();
        showPlayerList.Clear();
    }

    void SortList()
    {
        if (PlayerDatas.Instance.hero is not { } hero) return;
        distances.Clear();
        foreach (uint id in sortPlayerList)
            distances[id] = GAMgr.Instance.GetBySID(id) is { } player ? MathUtility.DistanceSqrtXZ(player.Pos, hero.Pos) : 0;
        sortPlayerList.Sort((one, other) => distances[one].CompareTo(distances[other]));
    }

    /// <summary>Rank of a player by distance, from 0. It is -1 for a player who isn't in view.</summary>
    public int GetIndex(uint sid) => sortPlayerList.IndexOf(sid);

    /// <summary>The effects of the hero and of his targets are always shown.</summary>
    public bool CanPlay(uint sid) => PlayerDatas.Instance.hero is { } hero
        && (sid == hero.ServerInstID || sid == hero.SelectTarget?.ServerInstID || sid == hero.LockTarget?.ServerInstID
            || showPlayerList.Contains(sid) && GetIndex(sid) is >= 0 and var index && index < limit);
}
