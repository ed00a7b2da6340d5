/// <summary>The player's hand on the hero, and what the server hears of the hero's way.</summary>
public static partial class UserInputHandler
{
    /// <summary>Squared: so far he goes between two reports.</summary>
    const float Far = 0.25f;
    const float Hundredths = 100;

    static Vector3 reported;

    /// <summary>The player steers; nothing else may.</summary>
    public static bool isTouched { get; internal set; }

    /// <summary>A place of the world in cells of the server's map.</summary>
    public static (ushort X, ushort Y) ToServer(Vector3 place) =>
        ((ushort)(int)(place.X * 2 + GA_Hero.MapOffset.X), (ushort)(int)(place.Z * 2 + GA_Hero.MapOffset.Z));

    /// <summary>The player has clicked on the ground; he has touched the stick.</summary>
    public static event Action<Vector3>? OnClickedFloor;
    public static event Action? OnCirclePanelTouched;
    internal static void TellFloor(Vector3 place) => Signals.RaiseEach(OnClickedFloor, place);
    internal static void TellStick() => Signals.RaiseEach(OnCirclePanelTouched);

    /// <summary>The player's hand may move the hero now.</summary>
    public static bool IsMoveValid() => !GA_Hero.s_MapSwitching && PlayerDatas.Instance.hero?.CanMove() == true;

    internal static void ReportWay(GA_Hero hero)
    {
        if (GA_Hero.s_MapSwitching || hero.ActorInfo.serverDie || MathUtility.DistanceSqrtXZ(reported, hero.Pos) <= Far) return;
        reported = hero.Pos;
        Send_CB409_tagCMPyMove(1);
    }

    /// <param name="moveOrStop">1: on his way, 0: he stands.</param>
    public static void Send_CB409_tagCMPyMove(byte moveOrStop)
    {
        if (PlayerDatas.Instance.hero is not { } hero || ClientDungeonStageUtility.isClientDungeon || AdventureStage.IsInAdventureStage
            || !PreFightMission.Instance.IsFinished())
            return;
        var (x, y) = ToServer(hero.Pos);
        GameNetSystem.Instance.SendToHeroServer(new CB409_tagCMPyMove
        {
            Dir = (ushort)((hero.Root?.Angles.Y ?? 0) * Hundredths), ClientPosX = (ushort)(int)(hero.Pos.X * Hundredths),
            ClientPosY = (ushort)(int)(hero.Pos.Z * Hundredths),
            SeverPosX = x, SeverPosY = y, WorldTick = PlayerDatas.Instance.GetWorldTick(), MoveType = moveOrStop,
        });
    }
}
