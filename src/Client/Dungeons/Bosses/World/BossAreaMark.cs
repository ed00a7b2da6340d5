using Vexal.UI;

/// <summary>
/// Shows a short message when the hero begins to fight a boss. It appears once for each time that he enters a boss area, and not if he only passes.
/// </summary>
public static class BossAreaMark
{
    static bool ableToShowMark = true;
    static int lastShowBoss;
    static readonly Dictionary<int, float> lastShowTimeRecorders = [];
    /// <summary>The boss that is selected only because the hero has come near him. The message waits until the hero attacks him.</summary>
    static (uint Instance, int Npc) bossNearby;

    /// <summary>Called once, at the start of the game.</summary>
    public static void Init()
    {
        GA_Hero.OnEnterOrExitArea += OnExitOrEnterArea;
        GA_NpcFightBoss.s_OnSelect += OnSelectedBoss;
        GA_NpcClientFightBoss.s_OnSelect += OnSelectedBoss;
        HeroBehaviour.onCastSkill += OnSkillUsed;
    }

    static void OnSkillUsed(int skill)
    {
        if (skill == GA_Hero.Roll || PlayerDatas.Instance.hero is not { SelectTarget: { } target } || target.ServerInstID != bossNearby.Instance) return;
        Show(bossNearby.Npc);
        bossNearby = default;
    }

    internal static void OnExitOrEnterArea(MapArea.E_Type type, bool enter) { if (type == MapArea.E_Type.Boss) ableToShowMark = true; }

    internal static void OnSelectedBoss(uint instanceId, int npcId, bool show)
    {
        bool isOnlyNear = PlayerDatas.Instance.hero?.BossNearby?.ServerInstID == instanceId;
        bossNearby = show && isOnlyNear ? (instanceId, npcId) : default;
        if (show && !isOnlyNear) Show(npcId);
    }

    static void Show(int npcId)
    {
        if (MapResourcesConfig.GetConfig(MapUtility.GetDataMapId(),
            MapUtility.GetLineId()) is not { ShowBOSSTime: > 0 and var secondsBetweenMessages })
            return;
        if (npcId == lastShowBoss && Clocks.Game - lastShowTimeRecorders.GetValueOrDefault(npcId, float.MinValue) < secondsBetweenMessages) return;
        if (!ableToShowMark || !PreFightMission.Instance.IsFinished()) return;
        (ableToShowMark, lastShowBoss, lastShowTimeRecorders[npcId]) = (false, npcId, Clocks.Game);
        WindowCenter.Instance.Close<MapNameHintWin>();
        WindowCenter.Instance.Close<NeutralMarkWin>();
        WindowCenter.Instance.Open<BossAreaMarkWin>();
    }
}
