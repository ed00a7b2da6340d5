using Vexal.UI;

/// <summary>
/// Loads all scenes, one after another: login, creation and selection of heroes, and maps. Each command becomes a list of tasks that a <see
/// cref="StageLoadProcessor"/> runs over several frames.
/// </summary>
public partial class StageLoad : SingletonMonobehaviour<StageLoad>
{
    /// <summary>Seconds after which loading is given up.</summary>
    const float LoadTimeout = 25;

    /// <summary>A request to load a map.</summary>
    public class StageLoadCommand
    {
        /// <summary>The map that the hero leaves. <see cref="StageLoad"/> sets it itself.</summary>
        public int fromMapId, fromLineId;
        public int toMapId, toLineId;
        /// <summary>Loads an empty scene in between, so that nothing of the old scene is left.</summary>
        public bool needEmpty;
        /// <summary>The server that requested the map.</summary>
        public ServerType serverType;
        /// <summary>The client loads this map without a server.</summary>
        public bool isClientLoadMap;
        /// <summary>False if the scene stays and only the servers must be informed.</summary>
        public bool needLoadResource;
        /// <summary>Requests the hero's full data from the main server while loading.</summary>
        public bool refreshPlayerDatas;
        /// <summary>The hero leaves a dungeon that the client simulates.</summary>
        public bool exitClientMap;
        /// <summary>The server has prepared this map.</summary>
        public bool serverFlag0109;
        /// <summary>The connection was closed, so the client no longer waits for a server.</summary>
        internal bool isConnectionClosed;
    }

    readonly Queue<StageLoadCommand> commands = [];
    StageLoadProcessor? stageLoadProcessor;
    StageLoadCommand? currentCommand;
    Stage? m_CurrentStage;
    bool server0109Ok_Main, server0109Ok_CrossServer;
    float loadStartTime;

    /// <summary>Raised with the map that the hero leaves.</summary>
    public event Action<int>? onStartStageLoadingEvent;
    /// <summary>Raised when the new stage is ready.</summary>
    public event Action? onStageLoadFinish;

    /// <summary>The stage of the current map; null before the first one.</summary>
    public Stage? currentStage { get => m_CurrentStage.IfAlive(); set => m_CurrentStage = value; }
    public Stage.E_StageType stageType => currentStage is DungeonStage ? Stage.E_StageType.Dungeon : Stage.E_StageType.MainCity;
    public bool isLoading { get; set; }
    /// <summary>The scene is being replaced. Actors that appear now must be placed on the ground again afterwards.</summary>
    public bool isLoadingScene { get; internal set; }
    /// <summary>The map and line that were loaded last.</summary>
    public int mapIdRecord { get; set; }
    public int lineIdRecord { get; set; }
    /// <summary>From 0 to 1.</summary>
    public float progress => stageLoadProcessor.IfAlive()?.progress ?? 0;

    /// <summary>Loads the map now, or after the commands that came before.</summary>
    public void PushSceneLoadCommand(StageLoadCommand command)
    {
        if (command.toMapId == StageLoadProcessor.LoginMap)
        {
            CancelServerMaps();
            commands.Clear();
        }
        if (isLoading || commands.Count > 0) commands.Enqueue(command); else ExcuteCommand(command);
    }

    /// <summary>Loads a map that no server requests: login, creation or selection of a hero.</summary>
    internal void LoadClientMap(int mapId) =>
        PushSceneLoadCommand(new() { toMapId = mapId, serverType = ServerType.Main, isClientLoadMap = true, needLoadResource = true });

    /// <summary>Called when a connection is closed. Maps that its server has requested will never be ready now.</summary>
    /// <param name="server">Null if both connections are closed.</param>
    internal void CancelServerMaps(ServerType? server = null)
    {
        bool IsCancelled(StageLoadCommand command) => !command.isClientLoadMap && (server is null || command.serverType == server);
        var remaining = commands.Where(command => !IsCancelled(command)).ToArray();
        commands.Clear();
        foreach (var command in remaining) commands.Enqueue(command);
        if (isLoading && currentCommand is { } current && IsCancelled(current)) current.isConnectionClosed = true;
    }

    protected override void OnStep()
    {
        if (!isLoading) { if (commands.TryDequeue(out var next)) ExcuteCommand(next); }
        else if (Clocks.Game - loadStartTime > LoadTimeout) GiveUp();
    }

    void ExcuteCommand(StageLoadCommand command)
    {
        currentCommand = command;
        (command.fromMapId, command.fromLineId) = (mapIdRecord, lineIdRecord);
        var tasks = CreateTasks(command);
        UpdateServerFlag(command.serverType, false);
        StageLoadTimeOutCatcher.Begin(command.toMapId);
        // If the scene stays, nothing would open the main interface again, so it isn't closed.
        if (tasks.Any(static task => task is StageLoadProcessor.PreProcessTask)) WindowCenter.Instance.Close("MainInterfaceWin");
        (loadStartTime, isLoading) = (Clocks.Game, true);
        // The map is already loaded, and no server waits for it.
        if (tasks.Count == 0) { ReportComplete(command.toMapId, command.toLineId, command.needLoadResource); return; }
        var holder = new TreeObject(nameof(StageLoadProcessor));
        holder.KeepBetweenScenes();
        stageLoadProcessor = holder.Add<StageLoadProcessor>();
        stageLoadProcessor.Begin(tasks);
    }

    public void ReportComplete(int mapId, int lineId, bool record)
    {
        if (record) (mapIdRecord, lineIdRecord) = (mapId, lineId);
        isLoading = false;
        StageLoadTimeOutCatcher.Stop();
        RemoveProcessor();
    }

    /// <summary>Loading has taken too long. The client connects again, which loads everything anew.</summary>
    void GiveUp()
    {
        RemoveProcessor();
        (currentCommand, isLoading) = (null, false);
        commands.Clear();
        // The state of the old scene is unknown, so the next load must replace it.
        if (isLoadingScene) (mapIdRecord, lineIdRecord) = (0, 0);
        StageLoadTimeOutCatcher.ReportLoadingOverTime();
        GameNetSystem.Instance.Reconnect();
    }

    void RemoveProcessor()
    {
        stageLoadProcessor.IfAlive()?.Owner.DestroyNow();
        stageLoadProcessor = null;
    }

    /// <summary>True if the server has prepared the map that was requested last.</summary>
    public bool IsServerPrepareOk(ServerType serverType) => serverType switch
    {
        ServerType.Main => server0109Ok_Main,
        ServerType.CrossSever => server0109Ok_CrossServer,
        _ => false,
    };

    /// <summary>A server can report that a map is ready before its command is running, so the report is stored in the command.</summary>
    public void UpdateServerFlag(ServerType serverType, bool ok)
    {
        if (ok)
        {
            var prepared = currentCommand is { isClientLoadMap: false, serverFlag0109: false, isConnectionClosed: false } ? currentCommand
                : commands.FirstOrDefault(waiting => waiting is { isClientLoadMap: false, serverFlag0109: false }
                    && waiting.serverType == serverType);
            if (prepared is not null) prepared.serverFlag0109 = true;
        }
        if (serverType == ServerType.Main) server0109Ok_Main = ok;
        else if (serverType == ServerType.CrossSever) server0109Ok_CrossServer = ok;
    }

    public void BroadcastStageLoadStartEvent(int mapId) => Signals.RaiseEach(onStartStageLoadingEvent, mapId);
    public void BroadcastStageLoadEndEvent() => Signals.RaiseEach(onStageLoadFinish);
}
