using Vexal.UI;

/// <summary>
/// The entrance of a great beast: the interface and the hero's camera step aside, a camera of its own looks at figures that perform,
/// a name and a voice come at their moments, and then the game goes on. Each is a row of the table of shows.
/// </summary>
public partial class BossShowModel : Singleton<BossShowModel>
{
    /// <summary>What starts a show: the server's word, a boss who comes into view, a dungeon that begins, a place seen for the first time.</summary>
    const int ByServer = 0, ByAppearance = 1, ByDungeon = 2, ByScene = 3;
    const int AllLines = 1000, Free = 1;
    const float Milliseconds = 0.001f;

    static readonly TimeMgr.SyntonyType[] moments =
        [TimeMgr.SyntonyType.BossShow, TimeMgr.SyntonyType.BossShowName, TimeMgr.SyntonyType.BossShowDialogue, TimeMgr.SyntonyType.BossShowSound];

    /// <summary>One plays; many things wait for its end.</summary>
    public static bool BossShowing { get; private set; }

    ActorShowConfig? actorShowModel;
    int cacheMapId;
    Int3 taskInfo;
    /// <summary>The server waits to hear of the end.</summary>
    bool serverNotify;
    bool foughtAlone;

    /// <summary>Whose entrance it is, or was last.</summary>
    public int NpcID { get; private set; }
    /// <summary>The line of the last map change; -1 when it has been used.</summary>
    public int reqDungeonLineId { get; set; } = -1;
    /// <summary>The player has seen this one before and may skip it.</summary>
    public bool satisfyStep { get; private set; }

    public event Action? bossShowPreparedEvent, bossShowCompletedEvent;
    /// <summary>The moment for the name.</summary>
    public event Action? OnBossNameEvent;

    static PlayerDatas Data => PlayerDatas.Instance;
    static int Map => Data.baseData.MapID;

    public BossShowModel()
    {
        TimeMgr.Instance.OnSyntonyEvent += OnSyntonyEvent;
        StageLoad.Instance.onStageLoadFinish += OnStageLoadFinish;
    }

    /// <summary>The one that a map has for somebody; none for most.</summary>
    public void Start(int mapId, int npcId) => Start(mapId, npcId, forServer: false);

    /// <param name="forServer">He waits for its end, also when it does not begin.</param>
    void Start(int mapId, int npcId, bool forServer)
    {
        reqDungeonLineId = -1;
        if (!ActorShowConfig.GetActorShowModel(mapId, npcId, out var row) || BossShowing && StageLoad.Instance.currentStage is DungeonStage)
        {
            if (forServer) TellEnd(npcId);
            return;
        }
        (actorShowModel, satisfyStep) = (row, HasSeen(row));
        if (BossShowing)
        {
            // The new one takes over; nobody of the old one may stay behind.
            PutAway();
            if (serverNotify) TellEnd(NpcID);
        }
        (BossShowing, NpcID, serverNotify) = (true, npcId, forServer);
        try { Begin(actorShowModel); }
        catch (Exception failure)
        {
            // A row that lacks something must not leave the player without camera and interface.
            LogBook.Exception(failure, nameof(BossShowModel));
            BossShowing = false;
            PutAway();
            if (forServer) TellEnd(npcId);
            if (row.type is ByDungeon or ByScene) GameNetSystem.Instance.SendInfo(new CB104_tagCMClientStartFB());
        }
    }

    void Begin(ActorShowConfig row)
    {
        if (row.type != ByScene) ActiveBossModel(true);
        ActiveBossShowCam(true);
        FollowHero(false);
        ActiveUI(false);
        foughtAlone = Data.hero?.aiHandler.IsAuto() == true;
        if (Data.hero is { ActorInfo.serverDie: false } hero) hero.Behaviour.StopHandupAI(true);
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
            case TimeMgr.SyntonyType.BossShowName: TellName(); break;
            case TimeMgr.SyntonyType.BossShowDialogue: ActiveDialogue(true); break;
            case TimeMgr.SyntonyType.BossShowSound: PlaySound(actorShowModel?.soundId ?? 0); break;
        }
    }

    internal void TellName() => Signals.RaiseEach(OnBossNameEvent);

    /// <summary>Its time is over, or the player has had enough of it.</summary>
    public void StopBossShow()
    {
        if (!BossShowing) return;
        BossShowing = false;
        PutAway();
        if (serverNotify) TellEnd(NpcID);
        bool fights = !ActorShowConfig.GetActorShowModel(Map, NpcID, out actorShowModel) || EndOf(actorShowModel);
        if (fights && Data.hero is { ActorInfo.serverDie: false } hero && FightsAgain) hero.Behaviour.ResumeHandupAI();
        foreach (var moment in moments) TimeMgr.Instance.UnRegister(moment);
        Signals.RaiseEach(bossShowCompletedEvent);
    }

    static void TellEnd(int npcId) => GameNetSystem.Instance.SendInfo(new CA223_tagCMNPCShowEnd { NPCID = (uint)npcId, EndType = 0 });

    /// <returns>The hero may go on fighting by himself; a dungeon that begins now says so itself.</returns>
    static bool EndOf(ActorShowConfig row)
    {
        if (row.type is ByDungeon or ByScene) GameNetSystem.Instance.SendInfo(new CB104_tagCMClientStartFB());
        if (row.type == ByScene) SendGuideComplete(row.NpcID, 1);
        if (row.BindMissionID.x != 0) Tasks.AutomaticTripToTask(Tasks.currentMission);
        return row.type is not (ByDungeon or ByScene);
    }

    static TaskModel Tasks => TaskModel.Instance;
    static DungeonOpenTimeConfig? Times(int map) => DungeonOpenTimeConfig.Get(DungeonModel.Instance.GetDataMapIdByMapId(map));
    /// <summary>As the dungeon wants it, else as it was before.</summary>
    bool FightsAgain => Times(Map) is { DoFight: 1 } || foughtAlone && !ClientSceneManager.Instance.IsClientFightMode;

    void PutAway()
    {
        StopSound();
        ActiveBossShowCam(false);
        ActiveBossModel(false);
        ActiveDialogue(false);
        FollowHero(true);
        ActiveUI(true);
    }

    static void FollowHero(bool on) { if (CameraController.Instance.Live()?.CameraObject.Live() is { } eye) eye.Enabled = on; }
}
