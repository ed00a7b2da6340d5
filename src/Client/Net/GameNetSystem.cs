/// <summary>
/// Manages both server connections, the queues of received records, and the state of the login. Records are handled on the main thread once a
/// frame.
/// </summary>
public partial class GameNetSystem : Singleton<GameNetSystem>
{
    public enum NetState { NerverConnect = 1, AccountLogin, CreateOrSelectRole, RoleLogin, Connected, DisConnected }
    public enum CrossServerState { No, Yes, Error }

    /// <summary>Address of the cross-server and whether the hero belongs there, as last sent by the game server.</summary>
    public record struct CrossServerData(string ip, int port, CrossServerState crossState);

    /// <summary>Protects both queues and the log of commands. If several locks are needed, take this one first.</summary>
    internal readonly Lock NetLock = new();
    readonly Queue<GameNetPackBasic> mainProtocolQueue = [], crossSeverProtocolQueue = [];
    readonly Dictionary<NetState, global::NetState> states = [];
    ClientSocket? mainSocket, crossServerSocket;
    NetState m_NetState;

    public GameNetSystem()
    {
        var holder = new TreeObject(nameof(NetUpdateBehaviour));
        holder.KeepBetweenScenes();
        holder.Add<NetUpdateBehaviour>().RegisterUpdateCallBack(OnUpdate);
        states[NetState.NerverConnect] = holder.Add<NeverConnectState>();
        states[NetState.AccountLogin] = holder.Add<AccountLoginState>();
        states[NetState.CreateOrSelectRole] = holder.Add<CreateOrSelectRoleState>();
        states[NetState.RoleLogin] = holder.Add<RoleLoginState>();
        states[NetState.Connected] = holder.Add<ConnectedState>();
        states[NetState.DisConnected] = holder.Add<DisconnectState>();
        netState = NetState.NerverConnect;
    }

    public NetState netState
    {
        get => m_NetState;
        set
        {
            if (value == m_NetState) return;
            if (states.TryGetValue(m_NetState, out var old)) old.OnExit();
            m_NetState = value;
            states[value].OnEnter();
        }
    }

    /// <summary>True while the hero is logged in to the cross-server, even if its connection is lost.</summary>
    public bool crossServerConnected_Loigc { get; set; }
    public CrossServerData crossServerData { get; set; }

    public bool mainSocketConnected => mainSocket is { connected: true };
    /// <summary>
    /// True if the connection to the game server has broken and everything that it brought has been handled. False while it is being opened.
    /// </summary>
    internal bool mainSocketLost { get { lock (NetLock) return mainSocket is { isLost: true } && mainProtocolQueue.Count == 0; } }
    /// <summary>True if the connection to the cross-server was open and has broken. False if it could not be opened.</summary>
    internal bool crossServerSocketLost
    {
        get { lock (NetLock) return crossServerSocket is { isLost: true, lastPackageTime: > 0 } && crossSeverProtocolQueue.Count == 0; }
    }
    public bool crossServerSocketConnected => crossServerConnected_Loigc && crossServerSocket is { connected: true };
    /// <summary>Seconds since the last received record.</summary>
    public float timeSinceMainSocketLastProtocol => GetSecondsOfSilence(mainSocket);
    public float timeSinceCrossServerSocketLastProtocol => GetSecondsOfSilence(crossServerSocket);

    static float GetSecondsOfSilence(ClientSocket? socket) => (float)(Clocks.ExactReal - (socket?.lastPackageTime ?? 0));

    /// <param name="onConnected">Called on another thread with the result, unless the attempt was cancelled before.</param>
    public void BeginConnectGameServer(string ip, int port, Action<bool>? onConnected)
    {
        ReplaceConnection(ref mainSocket, ServerType.Main, mainProtocolQueue);
        mainSocket!.Connect(ip, port, onConnected);
    }

    public void BeginConnectCrossServer(string ip, int port, Action<bool>? onConnected)
    {
        crossServerConnected_Loigc = false;
        ReplaceConnection(ref crossServerSocket, ServerType.CrossSever, crossSeverProtocolQueue);
        crossServerSocket!.Connect(ip, port, onConnected);
    }

    /// <summary>
    /// Closes the old connection, even if it is still being opened. Otherwise its late result would be taken for that of the new one.
    /// </summary>
    void ReplaceConnection(ref ClientSocket? socket, ServerType type, Queue<GameNetPackBasic> queue)
    {
        lock (NetLock)
        {
            socket?.CloseConnect();
            socket = new(type);
            queue.Clear();
        }
    }

    public void UpdateCrossServerData(string ip, int port, CrossServerState state)
    {
        crossServerData = new(ip, port, state);
        if (state == CrossServerState.No) crossServerConnected_Loigc = false;
    }

    public void SendInfo(GameNetPackBasic record)
    {
        if (mainSocket is null) return;
        mainSocket.SendInfo(record);
        DebugPkgCache.Push(record);
    }

    public void SendToCrossServer(GameNetPackBasic record)
    {
        if (crossServerSocket is null) return;
        record.socketType = ServerType.CrossSever;
        crossServerSocket.SendInfo(record);
        DebugPkgCache.Push(record);
    }

    /// <summary>Sends a record to the server on which the hero is.</summary>
    internal void SendToHeroServer(GameNetPackBasic record)
    {
        if (CrossServerUtility.IsCrossServer()) SendToCrossServer(record); else SendInfo(record);
    }

    internal void OnHeartbeatReply(ServerType from) => (from == ServerType.CrossSever ? crossServerSocket : mainSocket)?.OnHeartbeatReply();

    /// <summary>Sends a payload that a script has built. It always goes to the game server.</summary>
    public void SendInfo(byte[] vBytes) => mainSocket?.SendInfo(vBytes);

    /// <summary>Queues a record as if the server had sent it.</summary>
    public void PushPackage(GameNetPackBasic? record, ServerType type)
    {
        lock (NetLock)
        {
            if (record is null) return;
            if (!PackageRegedit.Contain(record.cmd) && !PackageRegedit.ContainLua(record.cmd))
            {
                DebugEx.LogWarningFormat("数据包(cmd:{0})未登记！", record.cmd);
                return;
            }
            if (type == ServerType.Main) mainProtocolQueue.Enqueue(record);
            else if (type == ServerType.CrossSever) crossSeverProtocolQueue.Enqueue(record);
            DebugPkgCache.Push(record);
        }
    }

    /// <summary>Called on a receiving thread. Records from a closed connection are ignored, because they belong to an old session.</summary>
    internal void PushPackage(GameNetPackBasic record, ClientSocket from)
    {
        lock (NetLock)
            if (!from.isClosed) PushPackage(record, from.socketType);
    }

    /// <summary>Handles all records that have arrived since the last frame, those of the game server first.</summary>
    void OnUpdate()
    {
        HandleQueue(mainProtocolQueue);
        HandleQueue(crossSeverProtocolQueue);
    }

    /// <summary>
    /// The lock isn't held while a handler runs, so that the receiving threads are not blocked. A handler can close the connections, which clears
    /// the queues.
    /// </summary>
    void HandleQueue(Queue<GameNetPackBasic> queue)
    {
        int waiting;
        lock (NetLock) waiting = queue.Count;
        while (waiting-- > 0 && Dequeue(queue) is { } record) PackageRegedit.Distribute(record);
    }

    GameNetPackBasic? Dequeue(Queue<GameNetPackBasic> queue) { lock (NetLock) return queue.TryDequeue(out var record) ? record : null; }

    public void OnAccountLogin()
    {
        SDKUtility.Instance.AFTrackEvent("OnAccountLogin");
        netState = NetState.AccountLogin;
    }

    public void OnEnterWorld()
    {
        SDKUtility.Instance.AFTrackEvent("OnEnterWorld");
        netState = NetState.RoleLogin;
    }
}
