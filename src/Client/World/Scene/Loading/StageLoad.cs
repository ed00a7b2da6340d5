using Vexal.UI;

/// <summary>
/// Every change of the scene goes through here, one after another: the login screen, the making and choosing of heroes, the maps
/// of the world. A request becomes a list of tasks that a <see cref="StageLoadProcessor"/> carries out over some frames.
/// </summary>
public partial class StageLoad : SingletonMonobehaviour<StageLoad>
{
    /// <summary>Seconds after which a load is given up.</summary>
    const float LongestLoad = 25;

    /// <summary>One request to load a map.</summary>
    public class StageLoadCommand
    {
        /// <summary>The map that is left. The loader knows it; nobody else need say it.</summary>
        public int fromMapId, fromLineId;
        public int toMapId, toLineId;
        /// <summary>Nothing of the old scene may be left while the new one loads.</summary>
        public bool needEmpty;
        /// <summary>Who ordered the load.</summary>
        public ServerType serverType;
        /// <summary>No server waits for this map.</summary>
        public bool isClientLoadMap;
        /// <summary>The scene may have to change; else only the servers are told.</summary>
        public bool needLoadResource;
        /// <summary>Asks the game server for the hero's full record on the way.</summary>
        public bool refreshPlayerDatas;
        /// <summary>Leaves a dungeon that the client plays.</summary>
        public bool exitClientMap;
        /// <summary>The server has this map ready.</summary>
        public bool serverFlag0109;
        /// <summary>Its player has logged out: no server is waited for or told any more.</summary>
        internal bool orphaned;
    }

    readonly Queue<StageLoadCommand> commands = [];
    StageLoadProcessor? stageLoadProcessor;
    StageLoadCommand? currentCommand;
    Stage? m_CurrentStage;
    bool server0109Ok_Main, server0109Ok_CrossServer;
    float loadStartTime;

    /// <summary>With the map that is left.</summary>
    public event Action<int>? onStartStageLoadingEvent;
    /// <summary>The new stage is in its place.</summary>
    public event Action? onStageLoadFinish;

    /// <summary>What runs on the present map; none before the first.</summary>
    public Stage? currentStage { get => m_CurrentStage.Live(); set => m_CurrentStage = value; }
    public Stage.E_StageType stageType => currentStage is DungeonStage ? Stage.E_StageType.Dungeon : Stage.E_StageType.MainCity;
    public bool isLoading { get; set; }
    /// <summary>The scene is being replaced: whoever appears now must be put on the ground again afterwards.</summary>
    public bool isLoadingScene { get; internal set; }
    /// <summary>The map and line that were loaded last.</summary>
    public int mapIdRecord { get; set; }
    public int lineIdRecord { get; set; }
    /// <summary>0 to 1.</summary>
    public float progress => stageLoadProcessor.Live()?.progress ?? 0;

    /// <summary>Loads the map now, or after those that others asked for before.</summary>
    public void PushSceneLoadCommand(StageLoadCommand command)
    {
        if (command.toMapId == StageLoadProcessor.LoginMap) ForgetWorld();
        if (isLoading || commands.Count > 0) commands.Enqueue(command); else ExcuteCommand(command);
    }

    /// <summary>A place that no server orders: the login, and where heroes are made and chosen.</summary>
    internal void LoadOwnMap(int mapId) =>
        PushSceneLoadCommand(new() { toMapId = mapId, serverType = ServerType.Main, isClientLoadMap = true, needLoadResource = true });

    /// <summary>On the way to the login screen: maps that servers have ordered would never be ready.</summary>
    void ForgetWorld()
    {
        commands.Clear();
        if (isLoading && currentCommand is not null) currentCommand.orphaned = true;
    }

    protected override void OnStep()
    {
        if (!isLoading) { if (commands.TryDequeue(out var next)) ExcuteCommand(next); }
        else if (Clocks.Game - loadStartTime > LongestLoad) GiveUp();
    }

    void ExcuteCommand(StageLoadCommand command)
    {
        currentCommand = command;
        (command.fromMapId, command.fromLineId) = (mapIdRecord, lineIdRecord);
        var tasks = TasksOf(command);
        UpdateServerFlag(command.serverType, false);
        StageLoadTimeOutCatcher.Begin(command.toMapId);
        // Where the scene stays, nobody would open it again.
        if (tasks.Any(static task => task is StageLoadProcessor.PreProcessTask)) WindowCenter.Instance.Close("MainInterfaceWin");
        (loadStartTime, isLoading) = (Clocks.Game, true);
        // The map is there already and no server waits for it.
        if (tasks.Count == 0) { ReportComplete(command.toMapId, command.toLineId, command.needLoadResource); return; }
        var home = new TreeObject(nameof(StageLoadProcessor));
        home.Keep();
        stageLoadProcessor = home.Add<StageLoadProcessor>();
        stageLoadProcessor.Begin(tasks);
    }

    public void ReportComplete(int mapId, int lineId, bool record)
    {
        if (record) (mapIdRecord, lineIdRecord) = (mapId, lineId);
        isLoading = false;
        StageLoadTimeOutCatcher.Stop();
        EndProcessor();
    }

    /// <summary>Whatever was missing, a new login brings everything again.</summary>
    void GiveUp()
    {
        EndProcessor();
        (currentCommand, isLoading) = (null, false);
        commands.Clear();
        // Nobody knows what of the old scene is left, so the next load must not spare it.
        if (isLoadingScene) (mapIdRecord, lineIdRecord) = (0, 0);
        StageLoadTimeOutCatcher.ReportLoadingOverTime();
        GameNetSystem.Instance.Reconnect();
    }

    void EndProcessor()
    {
        stageLoadProcessor.Live()?.Owner.DestroyNow();
        stageLoadProcessor = null;
    }

    /// <summary>The server of that connection has the map ready for which it was asked last.</summary>
    public bool IsServerPrepareOk(ServerType serverType) => serverType switch
    {
        ServerType.Main => server0109Ok_Main,
        ServerType.CrossSever => server0109Ok_CrossServer,
        _ => false,
    };

    /// <summary>A server's word may come before its command's turn, so it is kept with the command that it belongs to.</summary>
    public void UpdateServerFlag(ServerType serverType, bool ok)
    {
        if (ok)
        {
            var meant = currentCommand is { isClientLoadMap: false, serverFlag0109: false } ? currentCommand
                : commands.FirstOrDefault(waiting => waiting is { isClientLoadMap: false, serverFlag0109: false } && waiting.serverType == serverType);
            if (meant is not null) meant.serverFlag0109 = true;
        }
        if (serverType == ServerType.Main) server0109Ok_Main = ok;
        else if (serverType == ServerType.CrossSever) server0109Ok_CrossServer = ok;
    }

    public void BroadcastStageLoadStartEvent(int mapId) => Signals.RaiseEach(onStartStageLoadingEvent, mapId);
    public void BroadcastStageLoadEndEvent() => Signals.RaiseEach(onStageLoadFinish);
}
