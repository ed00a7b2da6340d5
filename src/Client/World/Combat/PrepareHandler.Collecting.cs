using Vexal.UI;

// Objects that the hero can gather at his position, and the button for it.
public partial class PrepareHandler
{
    const string MainInterface = "MainInterfaceWin";
    const float HeroRadius = 0.4f, StopDistance = 2, MaxAnswerSeconds = 1;

    readonly List<GA_NpcCollect> m_ArriveList = [];
    /// <summary>In real time: until when the hero waits for the end of his gathering, or for the server's permission to begin.</summary>
    float m_GatherEndTime;

    /// <summary>Raised with the object's server id and NPC id when the button appears and when it disappears.</summary>
    public event Action<uint, int>? OnShowCollectIcon, OnHideCollectIcon;

    public void Init()
    {
        var windows = WindowCenter.Instance;
        windows.windowAfterOpenEvent -= CheckOpenCollectIcon;
        windows.windowAfterOpenEvent += CheckOpenCollectIcon;
        windows.windowAfterCloseEvent -= CheckCloseCollectIcon;
        windows.windowAfterCloseEvent += CheckCloseCollectIcon;
    }

    /// <summary>True while the hero gathers something, and before that for a moment, in which the server decides whether he may.</summary>
    internal bool IsGathering => ClientCollectUtility.IsGathering || Clocks.Real < m_GatherEndTime;

    /// <summary>
    /// Called when the hero gets another order. The server ends the gathering only when he is some steps away, so he must not wait for that.
    /// </summary>
    internal void LeaveObject()
    {
        m_GatherEndTime = 0;
        if (ClientCollectUtility.IsGathering) ClientCollectUtility.StopCollect();
    }

    /// <summary>
    /// The server hasn't reported the end of the hero's gathering, because the connection is broken. He stops, so that the player can begin again.
    /// </summary>
    internal void EndOverdueGathering(GA_Hero hero)
    {
        if (m_GatherEndTime == 0 || IsGathering) return;
        m_GatherEndTime = 0;
        if (!m_Pending.TryGetValue(PlayerDatas.Instance.PlayerId, out var start) || !IsForGathering(start)) return;
        isPreparing = false;
        if (hero.NextAction == GAStaticDefine.Act_Collect) hero.IdleImmediate();
    }

    static int GetNpcId(GA_NpcCollect npc) => npc.NpcConfig?.NPCID ?? 0;

    /// <summary>Called while the hero is near enough to gather the object. The first call shows the button.</summary>
    public void Arrive(GA_NpcCollect npc)
    {
        if (m_ArriveList.Contains(npc)) return;
        m_ArriveList.Add(npc);
        if (m_ArriveList.Count == 1) TriggerOnShowCollect(npc.ServerInstID, GetNpcId(npc));
    }

    /// <summary>Called while the hero can't gather the object. The button disappears with the last object in range.</summary>
    public void Leave(GA_NpcCollect npc)
    {
        if (m_ArriveList.Remove(npc) && m_ArriveList.Count == 0) Signals.RaiseEach(OnHideCollectIcon, npc.ServerInstID, GetNpcId(npc));
    }

    public void TriggerOnShowCollect(uint serverId, int npcId) => Signals.RaiseEach(OnShowCollectIcon, serverId, npcId);

    public void CheckOpenCollectIcon(Window window)
    {
        if (window.Name != MainInterface || PlayerDatas.Instance.hero is not { } hero || m_ArriveList.Count == 0) return;
        var npc = hero.SelectTarget as GA_NpcCollect ?? m_ArriveList[0];
        TriggerOnShowCollect(npc.ServerInstID, GetNpcId(npc));
    }

    public void CheckCloseCollectIcon(Window window) { if (window.Name == MainInterface) Signals.RaiseEach(OnHideCollectIcon, 0u, 0); }

    internal static bool IsInReach(GA_Hero hero, GActorNpcNoFight npc)
    {
        float range = (npc.NpcConfig?.ModelRadius ?? 0) + HeroRadius + GeneralDefine.CloseNpcDist;
        return MathUtility.DistanceSqrtXZ(npc.Pos, hero.Pos) < range * range;
    }

    /// <summary>Returns the object that the button gathers: the selected one, or else the nearest. Several can be in reach.</summary>
    internal GA_NpcCollect? FindObjectToGather(GA_Hero hero)
    {
        return (GActor?)hero.SelectTarget as GA_NpcCollect ?? FindNearest(m_ArriveList)
            ?? FindNearest(GAMgr.Instance.GetTypeList(E_ActorClassType.NpcCollect)?.OfType<GA_NpcCollect>() ?? []);

        GA_NpcCollect? FindNearest(IEnumerable<GA_NpcCollect> objects) => objects.MinBy(one => MathUtility.DistanceSqrtXZ(one.Pos, hero.Pos));
    }

    /// <summary>Called when the player presses the button.</summary>
    public void HandleCallback(int type, int npcID, int sid)
    {
        if (PlayerDatas.Instance.hero is not { } hero || FindObjectToGather(hero) is not { } npc) return;
        hero.SelectTarget ??= npc;
        TriggerOnShowCollect(npc.ServerInstID, GetNpcId(npc));
        hero.Behaviour.StopKillUntilDieAI();
        if (IsInReach(hero, npc))
        {
            // The player can press the key again while the hero is already gathering.
            m_GatherEndTime = MathF.Max(m_GatherEndTime, Clocks.Real + MaxAnswerSeconds);
            NPCInteractProcessor.InvokeEvent(E_NpcType.Collect, GetNpcId(npc), npc.ServerInstID);
            if (MathUtility.ForwardXZ(npc.Pos, hero.Pos) is var towards && towards != default) hero.Forward = hero.destForward = towards;
        }
        else
        {
            MapTransferUtility.Instance.EndEarlierOrders();
            hero.MoveToPosition(npc.Pos, StopDistance, false);
        }
    }
}
