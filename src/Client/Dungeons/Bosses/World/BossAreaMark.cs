using Vexal.UI;

/// <summary>Shows a short message when the hero targets a boss. It appears once for each time that he enters a boss area.</summary>
public static class BossAreaMark
{
    static bool ableToShowMark = true;
    static int lastShowBoss;
    static readonly Dictionary<int, float> lastShowTimeRecorders = [];

    /// <summary>Called once, at the start of the game.</summary>
    public static void Init()
    {
        GA_Hero.OnEnterOrExitArea += OnExitOrEnterArea;
        GA_NpcFightBoss.s_OnSelect += OnSelectedBoss;
        GA_NpcClientFightBoss.s_OnSelect += OnSelectedBoss;
    }

    internal static void OnExitOrEnterArea(MapArea.E_Type type, bool enter) { if (type == MapArea.E_Type.Boss) ableToShowMark = true; }

    internal static void OnSelectedBoss(uint instanceId, int npcId, bool show)
    {
        if (MapResourcesConfig.GetConfig(MapUtility.GetDataMapId(),
            MapUtility.GetLineId()) is not { ShowBOSSTime: > 0 and var secondsBetweenMessages })
            return;
        if (npcId == lastShowBoss && Clocks.Game - lastShowTimeRecorders.GetValueOrDefault(npcId, float.MinValue) < secondsBetweenMessages) return;
        if (!show || !ableToShowMark || !PreFightMission.Instance.IsFinished()) return;
        (ableToShowMark, lastShowBoss, lastShowTimeRecorders[npcId]) = (false, npcId, Clocks.Game);
        WindowCenter.Instance.Close<MapNameHintWin>();
        WindowCenter.Instance.Close<NeutralMarkWin>();
        WindowCenter.Instance.Open<BossAreaMarkWin>();
    }
}
