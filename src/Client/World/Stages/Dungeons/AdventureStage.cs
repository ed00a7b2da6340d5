using System.Collections;
using Vexal.UI;

/// <summary>
/// An adventure of the hazy region: a small scene in which the hero talks to an NPC and gathers what the NPC leaves behind. The scene is loaded
/// in addition to the current map, which keeps running.
/// </summary>
public static partial class AdventureStage
{
    const string Scene = "Map140_Qy", Pack = "maps/map140_qy";
    const int s_PreciousNpcId = 40208014, Music = 35, NpcLeaveEffect = 20039;
    /// <summary>The loading window stays for at least this time, because a short flash would look like a fault.</summary>
    const float MinLoadingSeconds = 1;

    static readonly Vector3 heroPosition = new(142, 18.742f, 144), npcPosition = new(142.551f, 18.742f, 145.981f);
    const float NpcAngle = 185;

    static Vector3 m_CacheHeroPos;
    static GA_NpcClientFunc? m_Npc;
    static GA_NpcClientCollect? m_Precious;
    static SFXController? m_SfxController;
    static bool dungeonFightWinOpenRecord;
    static uint preciousServerInstId;
    /// <summary>The hero's arrival.</summary>
    static Routine? current;
    /// <summary>The server was told that the hero has gathered the object, and hasn't answered yet.</summary>
    static bool awaitsResult;

    public static bool IsInAdventureStage { get; set; }

    /// <summary>Raised when the scene is loaded, and when the hero is back on his map.</summary>
    public static event Action? onLoadAdventureStage, onExitAdventureStage;

    static GA_Hero? Hero => PlayerDatas.Instance.hero;
    static WindowCenter Windows => WindowCenter.Instance;
    static HazyRegionModel Region => HazyRegionModel.Instance;

    internal static bool IsDownloaded => AssetVersionUtility.IsAssetValid(Pack);

    public static void Enter()
    {
        if (IsInAdventureStage || Hero is not { } hero) return;
        hero.StopAll();
        (IsInAdventureStage, m_CacheHeroPos) = (true, hero.Pos);
        current = VexalGame.Instance.StartRoutine(CoEnter());
    }

    static IEnumerator CoEnter()
    {
        Windows.Open<LoadingWin>();
        Windows.Close<MainInterfaceWin>();
        float until = Clocks.Real + MinLoadingSeconds;
        AssetBundleUtility.Instance.Sync_LoadAll(Pack);
        var load = SceneStore.Open(Scene, isAdditional: true);
        while (!load.Done || Clocks.Real < until) yield return null;
        if (Hero is { } hero) hero.Pos = hero.PrevPos = GActor.SnapToGround(heroPosition);
        CameraController.Instance.IfAlive()?.Apply();
        SoundPlayer.Instance.PlayBackGroundMusic(Music);
        yield return null;
        Windows.Close<LoadingWin>();
        Windows.Open<MainInterfaceWin>();
        dungeonFightWinOpenRecord = Windows.IsOpen<DungeonFightWin>();
        if (!dungeonFightWinOpenRecord) Windows.Open<DungeonFightWin>();
        Subscribe(false);
        BossShowModel.Instance.bossShowCompletedEvent += BossShowCompletedEvent;
        HazyRegionDialogueWin.onDialogueComplete += OnDialogueComplete;
        DungeonModel.Instance.onDungeonResultEvent += OnResult;
        Signals.RaiseEach(onLoadAdventureStage);
        yield return Waits.Seconds(0.5f);
        if (!BossShowModel.BossShowing && m_Npc is null) BossShowCompletedEvent();
    }

    static void Subscribe(bool on)
    {
        if (on) return;
        BossShowModel.Instance.bossShowCompletedEvent -= BossShowCompletedEvent;
        HazyRegionDialogueWin.onDialogueComplete -= OnDialogueComplete;
        NPCInteractProcessor.s_NpcInteractEvent -= OnNpcTalkEvent;
        ClientCollectUtility.OnCollectFinished -= OnCollectFinished;
        DungeonModel.Instance.onDungeonResultEvent -= OnResult;
    }

    /// <summary>The NPC's entrance is over.</summary>
    static void BossShowCompletedEvent()
    {
        if (m_Npc is not null || Region.GetAdventureNpcId() is not (> 0 and var npcId)) return;
        m_Npc = CreateNpc<GA_NpcClientFunc>(npcId, E_ActorGroup.FuncNpc, npcPosition);
        NPCInteractProcessor.s_NpcInteractEvent -= OnNpcTalkEvent;
        NPCInteractProcessor.s_NpcInteractEvent += OnNpcTalkEvent;
        VexalGame.Instance.StartRoutine(CoTalk());
    }

    static T CreateNpc<T>(int npcId, E_ActorGroup group, Vector3 position) where T : GActorNpcNoFight, new()
    {
        var npc = GAMgr.Instance.ReqClntNoFightNpc<T>((uint)npcId, group);
        npc.Pos = GActor.SnapToGround(position);
        if (npc.Root is { } body) body.Angles = new(0, NpcAngle, 0);
        return npc;
    }

    static IEnumerator CoTalk()
    {
        yield return Waits.Seconds(0.5f);
        if (m_Npc is { ActorInfo.serverDie: false } npc) npc.OnClick();
    }

    static void OnNpcTalkEvent(E_NpcType kind, int npcId, uint id)
    {
        if (kind != E_NpcType.Func || m_Npc is not { } npc || npc.NpcConfig?.NPCID != npcId || npc.ServerInstID != id
            || Windows.IsOpen<HazyRegionDialogueWin>()) return;
        Region.StartAdventureDialogue();
        Windows.Close<PathfindingIconWin>();
    }

    static void OnDialogueComplete()
    {
        if (m_Npc is not { } npc || Hero is not { } hero || m_Precious is not null) return;
        m_SfxController = SFXPlayUtility.Instance.PlayBattleEffect(NpcLeaveEffect, npc.Pos, Vector3.UnitZ, 1);
        m_Precious = CreateNpc<GA_NpcClientCollect>(s_PreciousNpcId, E_ActorGroup.Collect, npc.Pos);
        ClientSceneManager.Instance.lastDeadPos = m_Precious.Pos;
        preciousServerInstId = m_Precious.ServerInstID;
        RemoveNpc(npc);
        m_Npc = null;
        hero.SelectTarget = m_Precious;
        ClientCollectUtility.OnCollectFinished -= OnCollectFinished;
        ClientCollectUtility.OnCollectFinished += OnCollectFinished;
        if (Region.auto) VexalGame.Instance.StartRoutine(CoGather());
    }

    /// <summary>In automatic mode the hero gathers the object. He tries again if he is interrupted.</summary>
    static IEnumerator CoGather()
    {
        while (m_Precious is { } precious && Hero is { } hero)
        {
            if (hero.IsIdle() && !PrepareHandler.Instance.isPreparing)
                ClientCollectUtility.HandleCallback((int)E_NpcType.Collect, s_PreciousNpcId, precious.ServerInstID);
            yield return Waits.Seconds(1);
        }
    }

    static void OnCollectFinished(uint id)
    {
        if (id != preciousServerInstId) return;
        // The object has been removed and may already be reused.
        m_Precious = null;
        awaitsResult = true;
        ReportEnd();
    }

    static void ReportEnd() => Region.SendSwitchAdventureState(Region.processingIncidentId, (int)HazyRegionModel.IncidentState.Complete);
    static void OnResult() => awaitsResult = false;

    /// <summary>Called after a reconnect. The report may have been lost with the line.</summary>
    internal static void Resume() { if (awaitsResult) ReportEnd(); }

    /// <summary>Called at a reconnect, because the server then sends the actors of the map again, and some have new ids.</summary>
    internal static void ReleaseMapActors() => GAMgr.Instance.ReleaseAllBut(static one => one == Hero || one == m_Npc || one == m_Precious);

    static void RemoveNpc(GActor npc)
    {
        GAMgr.Instance.ServerDie(npc.ServerInstID);
        GAMgr.Instance.Release(npc);
    }

    public static void Exit()
    {
        if (!IsInAdventureStage) return;
        IsInAdventureStage = false;
        VexalGame.Instance.StopRoutine(current);
        current = null;
        ClientDungeonStageUtility.RequestExitClientDungeon();
        Clear();
        // The player has left before he has seen the result. When this window closes, it ends the current adventure, which could be the next one.
        if (Windows.IsOpen<DungeonAdventureVictoryWin>()) Windows.Close<DungeonAdventureVictoryWin>();
        // If another map is being loaded, that sets the windows, the music and the hero's position.
        if (StageLoad.Instance.isLoading) SceneStore.Remove(Scene);
        else VexalGame.Instance.StartRoutine(CoExit());
    }

    static void Clear()
    {
        Subscribe(false);
        if (m_Npc is { ActorInfo.serverDie: false } npc) RemoveNpc(npc);
        if (m_Precious is { ActorInfo.serverDie: false } precious) RemoveNpc(precious);
        SFXPlayUtility.Instance.Release(m_SfxController);
        (m_Npc, m_Precious, m_SfxController, awaitsResult) = (null, null, null, false);
    }

    static IEnumerator CoExit()
    {
        Windows.Open<LoadingWin>();
        Windows.Close<MainInterfaceWin>();
        var work = SceneStore.Remove(Scene);
        while (!work.Done) yield return null;
        if (AssetBundleUtility.Instance.JudgeExistAssetBundle(Pack)) AssetBundleUtility.Instance.UnloadAssetBundle(Pack, true, false);
        if (Hero is { } hero) hero.Pos = hero.PrevPos = m_CacheHeroPos;
        // Actors that came into view meanwhile had no place in the scene.
        GAMgr.Instance.DoReAdjustPos();
        GAMgr.Instance.ClearReJustActor();
        CameraController.Instance.IfAlive()?.Apply();
        if (MapResourcesConfig.GetConfig(MapUtility.GetDataMapId(), MapUtility.GetLineId()) is { } resources)
            SoundPlayer.Instance.PlayBackGroundMusic(resources.Music);
        yield return null;
        Windows.Open<MainInterfaceWin>();
        Windows.Close<LoadingWin>();
        if (!dungeonFightWinOpenRecord) Windows.Close<DungeonFightWin>();
        Signals.RaiseEach(onExitAdventureStage);
    }
}
