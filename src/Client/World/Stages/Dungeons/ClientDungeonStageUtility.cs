using Vexal.UI;

/// <summary>
/// Dungeons whose monsters the client simulates. The server is only told when the hero enters, what he has won, and when he is back.
/// </summary>
public static partial class ClientDungeonStageUtility
{
    /// <summary>Seconds after which a request without an answer doesn't hold up the next one any more.</summary>
    const double AnswerTimeout = 4;

    static Action<Dungeon, bool>? clientCustomDungeonResult;
    static double answerTimeoutAt;
    static bool isInitialized;
    /// <summary>True after the result of the current dungeon has arrived.</summary>
    static bool hasEnded;
    /// <summary>The last dungeon that the hero has left.</summary>
    static Dungeon leftDungeon;
    /// <summary>True if the server doesn't know that he has left it, because the line was broken.</summary>
    static bool wasExitLost;

    public static bool isClientDungeon { get; set; }
    /// <summary>The map on which the client runs the dungeon, and the dungeon's id on the server.</summary>
    public static ushort clientMapId { get; private set; }
    public static Dungeon dungeonInfo { get; set; }

    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;
    static DungeonModel Dungeons => DungeonModel.Instance;

    /// <summary>Called once, at the start of the game.</summary>
    public static void Init()
    {
        if (isInitialized) return;
        isInitialized = true;
        DTC0102_tagCDBPlayer.switchAccountEvent += ClearAccountState;
        // Otherwise a duel, which ends with its map, would load the map outside over the login screen.
        GameNetSystem.logOutEvent += static () => SetClientDungeon(false, 0);
        DTC0403_tagPlayerLoginLoadOK.playerLoginOkEvent += OnLoginOk;
    }

    static void ClearAccountState()
    {
        SetClientDungeon(false, 0);
        (dungeonInfo, leftDungeon, clientCustomDungeonResult) = (default, default, null);
        ClientSceneManager.Instance.ForgetFightMode();
        PersonalEnemy.ClearAccountState();
    }

    /// <summary>
    /// After a reconnect the server must open the dungeon again. If it refuses, the hero leaves. He also leaves a dungeon that has ended, because
    /// opening it again would cost him another visit.
    /// </summary>
    static void OnLoginOk()
    {
        if (wasExitLost)
        {
            wasExitLost = false;
            RequestExitClientDungeon();
            GameNetSystem.Instance.SendInfo(new CA108_tagCMRefreshMainServerRole());
        }
        HazyRegionModel.ResumeAfterReconnect();
        if (!isClientDungeon || CrossServerUtility.IsCrossServerOneVsOne()) return;
        if (hasEnded) ExitNormalClientDungeon();
        else RequestStart(dungeonInfo, static (_, isOpened) => { if (!isOpened) ExitNormalClientDungeon(); });
    }

    /// <summary>The map on which the client runs a dungeon. For most dungeons it is the same map.</summary>
    public static int GetClientMapId(int mapId) => mapId switch
    {
        MapIds.DemonJar => MapIds.SoloDemonJar,
        MapIds.HazyDemonKing or MapIds.HazyDemonKingCrossServer => MapIds.HazyDemonKingClient,
        MapIds.HazyHerbField1 => MapIds.HazyHerbField1Client,
        MapIds.HazyHerbField2 => MapIds.HazyHerbField2Client,
        _ => mapId,
    };
    public static void SetClientDungeon(bool on, int mapId) => (isClientDungeon, clientMapId, hasEnded) = (on, (ushort)mapId, false);
    /// <summary>Called when the result of a dungeon has arrived.</summary>
    internal static void OnResult() => hasEnded = isClientDungeon;

    /// <summary>
    /// Does nothing while the server hasn't answered the last request. Otherwise it would open two dungeons, and the hero would pay for both.
    /// </summary>
    public static void RequestStartClientDungeon(int mapId, int lineId, Action<Dungeon, bool>? callBack)
    {
        if (clientCustomDungeonResult is not null && Clocks.ExactReal < answerTimeoutAt) return;
        ClientSceneManager.Instance.SetFightMode(false);
        Dungeons.ResetBufData();
        RequestStart(new(mapId, lineId), callBack);
    }

    static void RequestStart(Dungeon dungeon, Action<Dungeon, bool>? callBack)
    {
        // If the line breaks before the answer, the hero may already be inside for the server.
        if (dungeon == leftDungeon) leftDungeon = default;
        (dungeonInfo, clientCustomDungeonResult) = (dungeon, callBack);
        answerTimeoutAt = Clocks.ExactReal + AnswerTimeout;
        GameNetSystem.Instance.SendInfo(new CA231_tagCMClientStartCustomScene { MapID = (uint)dungeon.mapId, FuncLineID = (ushort)dungeon.lineId });
    }

    /// <summary>The callback is cleared first, because it may send a new request.</summary>
    public static void ReceiveStartCustomDungeonResult(HB216_tagMCStartCustomSceneResult record)
    {
        if (record.MapID != dungeonInfo.mapId || record.FuncLineID != dungeonInfo.lineId) return;
        var callback = clientCustomDungeonResult;
        clientCustomDungeonResult = null;
        callback?.Invoke(dungeonInfo, record.Result == 1);
    }

    public static void GotoNormalClientDungeon(int clientMapId, int mapId, int lineId)
    {
        if (!AssetVersionUtility.IsSceneAssetValid(clientMapId, lineId))
        {
            InGameDownLoad.Instance.TryDownLoad(InGameDownLoad.Dominant.Whole);
            return;
        }
        if (CrossServerOneVsOneModel.Instance.IsMatching)
        {
            SysNotifyMgr.Instance.ShowTip("CrossOneVsOneMatching");
            return;
        }
        if (!CanEnterFromHere()) return;
        RequestStartClientDungeon(mapId, lineId, (dungeon, isOpened) => { if (isOpened) Enter(clientMapId, dungeon); });
    }

    /// <summary>
    /// From inside another dungeon, the hero would forget the map to return to. From a talk with a guest of the hazy region, he would come to an
    /// empty dungeon, because he tells the server that he has left when the talk ends.
    /// </summary>
    internal static bool CanEnterFromHere()
    {
        bool canEnter = !AdventureStage.IsInAdventureStage && (Hero.MapID == MapIds.DemonGround || !MapUtility.IsDungeon(Hero.MapID));
        if (!canEnter) SysNotifyMgr.Instance.ShowTip("DungeonNoGO");
        return canEnter;
    }

    internal static void Enter(int mapId, Dungeon dungeon)
    {
        PlayerDatas.Instance.hero?.StopAll();
        MapTransferUtility.Instance.Clear();
        // Otherwise other players would see the hero on his mount when he comes back on foot.
        if (MapConfig.Get(mapId) is not { CanRide: 1 }) DTC0428_tagPlayerRideHorse.Send_tagPlayerRideHorse(false);
        // The server sends the drops of the old map again when the hero is back.
        DropItemManager.ReleaseAll();
        SetClientDungeon(true, mapId);
        leftDungeon = default;
        (Hero.mainServerMapIdRecord, Hero.MapID, Hero.dungeonLineId) = (Hero.MapID, (ushort)mapId, dungeon.lineId);
        var offset = MapResourcesConfig.GetConfig(MapUtility.GetDataMapId(mapId), dungeon.lineId)?.MapOffset ?? default;
        GA_Hero.MapOffset = new(offset.X, 0, offset.Y);
        // Needed to find the boss's entrance for this line.
        BossShowModel.Instance.reqDungeonLineId = dungeon.lineId;
        Dungeons.currentDungeon = new(MapUtility.GetDataMapId(mapId), dungeon.lineId);
        Load(mapId, isReturning: false);
    }

    static void Load(int mapId, bool isReturning) => StageLoad.Instance.PushSceneLoadCommand(new()
    {
        toMapId = mapId, toLineId = Hero.dungeonLineId, needEmpty = true, isClientLoadMap = true, needLoadResource = true,
        serverType = ServerType.Main, refreshPlayerDatas = isReturning, exitClientMap = isReturning,
    });

    /// <summary>Leaves the dungeon. A second call does nothing.</summary>
    public static void ExitNormalClientDungeon()
    {
        if (!isClientDungeon) return;
        SetClientDungeon(false, 0);
        leftDungeon = dungeonInfo;
        PlayerDatas.Instance.extersion.pkState = 0;
        Dungeons.ResetBufData();
        (Hero.MapID, Hero.dungeonLineId) = (Hero.mainServerMapIdRecord, 0);
        var offset = MapResourcesConfig.GetConfig(MapUtility.GetDataMapId(Hero.MapID), 0)?.MapOffset ?? default;
        GA_Hero.MapOffset = new(offset.X, 0, offset.Y);
        Load(Hero.MapID, isReturning: true);
    }

    /// <summary>Called at a login, with the dungeon in which the hero is for the server. Returns false if he has left it.</summary>
    internal static bool IsStillInside(Dungeon dungeon)
    {
        wasExitLost = dungeon == leftDungeon && dungeon != default;
        return !wasExitLost;
    }

    /// <summary>Tells the server that the hero has left the dungeon.</summary>
    public static void RequestExitClientDungeon() => GameNetSystem.Instance.SendInfo(new CA233_tagCMClientExitCustomScene());
}

/// <summary>A dungeon that the client simulates, in which the hero protects and frees a prisoner.</summary>
public static class ClientGuardDungeon
{
    public static void RequestEnter() => ClientDungeonStageUtility.GotoNormalClientDungeon(MapIds.GuardDungeon, MapIds.GuardDungeon, 0);
}
