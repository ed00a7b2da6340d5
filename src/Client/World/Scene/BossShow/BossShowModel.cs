using Vexal.UI;

/// <summary>
/// Boss entrances: the interface and the normal camera are turned off, and another camera shows actors that perform. The name, the dialogue and a
/// sound follow at set times. Each entrance is a row of <see cref="ActorShowConfig"/>.
/// </summary>
public partial class BossShowModel : Singleton<BossShowModel>
{
    /// <summary>
    /// What starts an entrance: a request of the server, a boss that comes into view, the start of a dungeon, or a map that the hero sees for the
    /// first time.
    /// </summary>
    const int ByServer = 0, ByAppearance = 1, ByDungeon = 2, ByScene = 3;
    const int AllLines = 1000, Free = 1;
    const float Milliseconds = 0.001f;

    static readonly TimeMgr.SyntonyType[] timers =
        [TimeMgr.SyntonyType.BossShow, TimeMgr.SyntonyType.BossShowName, TimeMgr.SyntonyType.BossShowDialogue, TimeMgr.SyntonyType.BossShowSound];

    /// <summary>True while an entrance plays.</summary>
    public static bool BossShowing
    {
        get;
        private set
        {
            field = value;
            // The hero's blue outline behind a wall helps the player in a fight. In a scene it is only a stain.
            DrawSettings.ShowsFiguresBehindWalls = !value;
        }
    }

    ActorShowConfig? actorShowModel;
    int cacheMapId;
    Int3 taskInfo;
    /// <summary>The server waits for a message that the entrance has ended.</summary>
    bool serverNotify;

    /// <summary>The boss of the current or last entrance.</summary>
    public int NpcID { get; private set; }
    /// <summary>The line of the last map change; -1 after it has been used.</summary>
    public int reqDungeonLineId { get; set; } = -1;
    /// <summary>The player can skip this entrance, because he has seen it before or because it belongs to a quest.</summary>
    public bool satisfyStep { get; private set; }

    public event Action? bossShowPreparedEvent, bossShowCompletedEvent;
    /// <summary>Raised when the boss's name should appear.</summary>
    public event Action? OnBossNameEvent;

    static PlayerDatas Data => PlayerDatas.Instance;
    static int Map => Data.baseData.MapID;

    public BossShowModel()
    {
        TimeMgr.Instance.OnSyntonyEvent += OnSyntonyEvent;
        StageLoad.Instance.onStageLoadFinish += OnStageLoadFinish;
        // Otherwise the login screen would be hidden, too.
        GameNetSystem.logOutEvent += OnLogOut;
    }

    /// <summary>The next hero may not have seen the entrance yet.</summary>
    void OnLogOut()
    {
        StopBossShow();
        lastShownAt = float.NegativeInfinity;
    }

    /// <summary>Starts the entrance that the table has for this map and NPC. Most have none.</summary>
    public void Start(int mapId, int npcId) => Start(mapId, npcId, forServer: false);

    /// <param name="forServer">The server waits for the end. It must be told even if the entrance can't start.</param>
    void Start(int mapId, int npcId, bool forServer)
    {
        reqDungeonLineId = -1;
        if (!ActorShowConfig.GetActorShowModel(mapId, npcId, out var row) || BossShowing && StageLoad.Instance.currentStage is DungeonStage)
        {
            if (forServer) SendEnd(npcId);
            return;
        }
        // A scene of a quest plays only once, so the player can always skip it.
        (actorShowModel, satisfyStep) = (row, RecordAsSeen(row) || row.BindMissionID.x != 0);
        if (BossShowing)
        {
            // The new entrance replaces the running one.
            RestoreWorld();
            if (serverNotify) SendEnd(NpcID);
        }
        (BossShowing, NpcID, serverNotify) = (true, npcId, forServer);
        try { Begin(actorShowModel); }
        catch (Exception failure)
        {
            // If a row has errors, the player must still get back the camera and the interface.
            LogBook.Exception(failure, nameof(BossShowModel));
            BossShowing = false;
            RestoreWorld();
            if (forServer) SendEnd(npcId);
            if (row.type is ByDungeon or ByScene) GameNetSystem.Instance.SendInfo(new CB104_tagCMClientStartFB());
        }
    }

    void Begin(ActorShowConfig row)
    {
        if (row.type != ByScene) ActiveBossModel(true);
        ActiveBossShowCam(true);
        EnableMainCamera(false);
        ActiveUI(false);
        var clock = TimeMgr.Instance;
        clock.Register(TimeMgr.SyntonyType.BossShow, row.length * Milliseconds);
        if (row.showNameTime > 0) clock.Register(TimeMgr.SyntonyType.BossShowName, row.showNameTime * Milliseconds);
        if (row is { Dialogue: > 0, DialogueTime: > 0 }) clock.Register(TimeMgr.SyntonyType.BossShowDialogue, row.DialogueTime * Milliseconds);
        if (row is { soundId: > 0, soundTime: 0 }) PlaySound(row.soundId);
        else if (row.soundId > 0) clock.Register(TimeMgr.SyntonyType.BossShowSound, row.soundTime * Milliseconds);
        Signals.RaiseEach(bossShowPreparedEvent);
    }

    void OnSyntonyEvent(TimeMgr.SyntonyType type)
    {
        switch (type)
        {
            case TimeMgr.SyntonyType.BossShow: StopBossShow(); break;
            case TimeMgr.SyntonyType.BossShowName: ShowBossName(); break;
            case TimeMgr.SyntonyType.BossShowDialogue: ActiveDialogue(true); break;
            case TimeMgr.SyntonyType.BossShowSound: PlaySound(actorShowModel?.soundId ?? 0); break;
        }
    }

    internal void ShowBossName() => Signals.RaiseEach(OnBossNameEvent);

    /// <summary>Called when the entrance has ended, or when the player skips it.</summary>
    public void StopBossShow()
    {
        if (!BossShowing) return;
        BossShowing = false;
        RestoreWorld();
        if (serverNotify)
        {
            lastShownAt = Clocks.Real;
            SendEnd(NpcID);
        }
        bool mayFight = !ActorShowConfig.GetActorShowModel(Map, NpcID, out actorShowModel) || FinishShow(actorShowModel);
        if (mayFight && GetDungeonRules(Map) is { DoFight: 1 } && Data.hero is { ActorInfo.serverDie: false } hero)
            HeroControl.Instance.BeginFight(hero);
        foreach (var timer in timers) TimeMgr.Instance.UnRegister(timer);
        Signals.RaiseEach(bossShowCompletedEvent);
    }

    static void SendEnd(int npcId) => GameNetSystem.Instance.SendInfo(new CA223_tagCMNPCShowEnd { NPCID = (uint)npcId });

    /// <returns>True if the hero may begin to fight. A dungeon that starts now decides that itself.</returns>
    static bool FinishShow(ActorShowConfig row)
    {
        if (row.type is ByDungeon or ByScene) GameNetSystem.Instance.SendInfo(new CB104_tagCMClientStartFB());
        if (row.type == ByScene) SendGuideComplete(row.NpcID, 1);
        if (row.BindMissionID.x != 0) Tasks.AutomaticTripToTask(Tasks.currentMission);
        return row.type is not (ByDungeon or ByScene);
    }

    static TaskModel Tasks => TaskModel.Instance;
    static DungeonOpenTimeConfig? GetDungeonRules(int map) => DungeonOpenTimeConfig.Get(DungeonModel.Instance.GetDataMapIdByMapId(map));

    void RestoreWorld()
    {
        StopSound();
        ActiveBossShowCam(false);
        ActiveBossModel(false);
        ActiveDialogue(false);
        EnableMainCamera(true);
        ActiveUI(true);
    }

    static void EnableMainCamera(bool on) { if (CameraController.Instance.IfAlive()?.CameraObject.IfAlive() is { } eye) eye.Enabled = on; }
}
