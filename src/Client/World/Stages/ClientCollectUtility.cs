using Vexal.UI;

/// <summary>
/// Gathering of objects that the client simulates. The client measures the time and removes the object. The current dungeon decides what the hero
/// gets.
/// </summary>
public static partial class ClientCollectUtility
{
    const float CollectRangeSquared = 4, GatherDistance = 1, DefaultMilliseconds = 2000, AnimationStartSeconds = 0.5f, MaxWalkSeconds = 5;
    const float TenThousandth = 0.0001f;

    static readonly List<GA_NpcClientCollect> m_ArriveList = [];
    static GA_NpcClientCollect? target;
    internal static bool IsGathering => target is not null;
    /// <summary>The object to which the hero is walking. He gathers it when he arrives, unless he has selected another target.</summary>
    static GA_NpcClientCollect? nextObject;
    static float walkEndTime;
    static float time, requiredTime;
    /// <summary>The hero's gathering animation has started. That takes a moment.</summary>
    static bool hasStartedAnimation;

    /// <summary>Raised when the gather button must appear or disappear, with the object's instance id and NPC id.</summary>
    public static event Action<uint, int>? OnShowCollectIcon, OnHideCollectIcon;
    /// <summary>Raised with the object's instance id. The object has already been removed.</summary>
    public static event Action<uint>? OnCollectFinished;

    /// <summary>The hero walks to the next object automatically.</summary>
    public static bool autoMoveNext { get; set; } = true;

    static GA_Hero? Hero => PlayerDatas.Instance.hero;
    static int GetNpcId(GActorNpcNoFight npc) => npc.NpcConfig?.NPCID ?? 0;

    public static void Init() => autoMoveNext = true;

    public static void UnInit()
    {
        if (target is not null) StopCollect();
        nextObject = null;
        m_ArriveList.Clear();
    }

    /// <summary>Called while the hero is near enough to gather the object. The first call shows the button.</summary>
    public static void Arrive(GA_NpcClientCollect npc)
    {
        if (m_ArriveList.Contains(npc)) return;
        m_ArriveList.Add(npc);
        if (m_ArriveList.Count == 1) Signals.RaiseEach(OnShowCollectIcon, npc.ServerInstID, GetNpcId(npc));
    }

    /// <summary>Called when the gather button becomes available again. The hero may already stand near an object.</summary>
    internal static void RestoreButton() { if (m_ArriveList is [var npc, ..]) Signals.RaiseEach(OnShowCollectIcon, npc.ServerInstID, GetNpcId(npc)); }

    /// <summary>Called while the hero can't gather the object. The button disappears with the last object in range.</summary>
    public static void Leave(GA_NpcClientCollect npc)
    {
        if (m_ArriveList.Remove(npc) && m_ArriveList.Count == 0) Signals.RaiseEach(OnHideCollectIcon, npc.ServerInstID, GetNpcId(npc));
    }

    /// <summary>Called by the gather button. The hero gathers the selected object, or the nearest one if none is selected.</summary>
    public static void HandleCallback(int kind, int npcId, uint sid)
    {
        if (Hero is not { } hero || FindObjectToGather(hero) is not { } npc) return;
        hero.SelectTarget = npc;
        nextObject = null;
        if (MathUtility.DistanceSqrtXZ(npc.Pos, hero.Pos) >= CollectRangeSquared)
        {
            // Otherwise he would select a monster on his way and forget the object.
            MapTransferUtility.Instance.EndEarlierOrders();
            (nextObject, walkEndTime) = (npc, Clocks.Game + MaxWalkSeconds);
            hero.MoveToTarget(npc, GatherDistance, true);
            return;
        }
        Signals.RaiseEach(OnShowCollectIcon, npc.ServerInstID, GetNpcId(npc));
        if (!HazyGrassModel.Instance.CanCollect(GetNpcId(npc))) return;
        StartCollect(npc);
    }

    internal static GA_NpcClientCollect? FindObjectToGather(GA_Hero hero) =>
        (GActor?)hero.SelectTarget as GA_NpcClientCollect ?? GAMgr.Instance.GetTypeList(E_ActorClassType.NpcClientCollect)?
        .OfType<GA_NpcClientCollect>().MinBy(one => MathUtility.DistanceSqrtXZ(one.Pos, hero.Pos));

    public static void StartCollect(GA_NpcClientCollect npc)
    {
        if (Hero is not { } hero || target == npc) return;
        int vipBonus = VipModel.Instance.GetVipPrivilegeCnt((VipPrivilegeType)8);
        (target, time, hasStartedAnimation) = (npc, 0, false);
        requiredTime = DefaultMilliseconds * (1 - vipBonus * TenThousandth);
        NormalCollectWin.s_CollectInfo =
            new(PlayerDatas.Instance.PlayerId, (byte)PrepareHandler.E_PrepareType.pstMissionCollecting, requiredTime, (uint)GetNpcId(npc));
        // The progress bar closes itself if this isn't set.
        PrepareHandler.Instance.isPreparing = true;
        WindowCenter.Instance.Open<NormalCollectWin>();
        if (hero.State == E_ActorState.AutoRun) hero.StopPathFind();
        // On a slow connection the server's permission to dismount would come after the time in which he has to begin.
        hero.Dismount();
        hero.Collect();
    }

    public static void StopCollect()
    {
        target = null;
        PrepareHandler.Instance.isPreparing = false;
        WindowCenter.Instance.Close<NormalCollectWin>();
    }

    static void CheckArrival(GA_NpcClientCollect npc)
    {
        if (Hero is not { } hero || hero.SelectTarget != npc || Clocks.Game > walkEndTime) nextObject = null;
        else if (MathUtility.DistanceSqrtXZ(npc.Pos, hero.Pos) < CollectRangeSquared)
            HandleCallback((int)E_NpcType.Collect, GetNpcId(npc), npc.ServerInstID);
    }

    public static void Update()
    {
        if (nextObject is { } next) CheckArrival(next);
        if (target is not { } npc) return;
        if (Hero is not { } hero || hero.SelectTarget != npc) { StopCollect(); return; }
        if (hero.SkillMgr.CurCastSkill is { SkillCompelete: false }) return;
        time += Clocks.Step;
        bool isGathering = hero.IsCollect();
        if (!isGathering && (hasStartedAnimation || time > AnimationStartSeconds)) { StopCollect(); return; }
        hasStartedAnimation |= isGathering;
        if (time * 1000 >= requiredTime) Finish(npc, hero);
    }

    static void Finish(GA_NpcClientCollect npc, GA_Hero hero)
    {
        StopCollect();
        hero.IdleImmediate();
        uint id = npc.ServerInstID;
        ClientSceneManager.Instance.lastDeadPos = npc.Pos;
        ClientSceneManager.Instance.NpcDead(npc.belongEventID, npc, GetNpcId(npc));
        GAMgr.Instance.ServerDie(id);
        GAMgr.Instance.Release(npc);
        Signals.RaiseEach(OnCollectFinished, id);
        if (autoMoveNext && FindObjectToGather(hero) is { } next) hero.MoveToTarget(next, GatherDistance, true);
    }
}
