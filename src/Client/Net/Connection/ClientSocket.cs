using System.Buffers.Binary;
using System.Net.Sockets;

/// <summary>
/// One connection to a server, or the attempt to open it. An object can't be connected again, because the state of its scrambler belongs to one
/// connection.
/// </summary>
[HiddenFromLua]
public class ClientSocket(ServerType type)
{
    readonly GameNetEncode encoder = new();
    readonly Lock sendLock = new();
    /// <summary>
    /// One entry for each heartbeat that has no reply yet: the method to call then, or null. The server replies to heartbeats in their order.
    /// </summary>
    readonly Queue<Action?> heartbeats = [];
    readonly CancellationTokenSource attempt = new();
    Action<bool>? onConnected;
    Socket? m_Socket;
    FrameLink? frameLink;
    volatile bool isStopTreading, hasAttempted;
    double m_LastPackageTime;

    public ServerType socketType => type;
    public string ip { get; private set; } = "";
    public int port { get; private set; }
    public Socket? socket => isStopTreading ? null : m_Socket;
    public bool connected => !isStopTreading && frameLink is { Open: true };
    /// <summary>True if the connection could not be opened, or has broken since. False if the client has closed it.</summary>
    public bool isLost => hasAttempted && !isStopTreading && !connected;
    /// <summary>True if the client has closed the connection. Data that still arrives is ignored.</summary>
    public bool isClosed => isStopTreading;
    /// <summary>Time of the last known record, on a clock that the player can't change.</summary>
    public double lastPackageTime => Volatile.Read(ref m_LastPackageTime);
    public long getBytesTotal => frameLink?.BytesReceived ?? 0;
    public long sendBytesTotal { get; private set; }

    /// <param name="onConnected">Called once on a background thread, unless the attempt was cancelled before.</param>
    public void Connect(string ip, int port, Action<bool>? onConnected)
    {
        (this.ip, this.port, this.onConnected) = (ip, port, onConnected);
        Background.Run(Connect);
    }

    async Task Connect()
    {
        try
        {
            m_Socket = await Connector.Connect(ip, port, attempt.Token).ConfigureAwait(false);
            DebugEx.Log(m_Socket.AddressFamily == AddressFamily.InterNetworkV6 ? "当前使用的网络: IPV6" : "当前使用的网络: IPV4");
            DebugEx.Log("确认的链接实现");
            Volatile.Write(ref m_LastPackageTime, Clocks.ExactReal);
            frameLink = new(m_Socket, ReadInfo);
            frameLink.Start($"{type} connection");
            if (isStopTreading) frameLink.Close();
        }
        catch (Exception failure)
        {
            m_Socket?.Dispose();
            if (!isStopTreading) LogBook.Warning($"{type} connection: {failure.Message}");
        }
        if (isStopTreading) return;
        hasAttempted = true;
        try { onConnected?.Invoke(connected); }
        catch (Exception failure) { LogBook.Exception(failure, nameof(ClientSocket)); }
    }

    /// <summary>Closes the connection or cancels the attempt, without waiting.</summary>
    public void CloseConnect()
    {
        LogBook.Info("==== CloseConnect");
        isStopTreading = true;
        attempt.Cancel();
        frameLink?.Close();
        m_Socket?.Dispose();
    }

    /// <summary>Runs on the receiving thread. A command can have a record, a script handler, both or neither.</summary>
    void ReadInfo(byte[] payload)
    {
        encoder.BaseXorSub(payload);
        var cmd = BinaryPrimitives.ReadUInt16BigEndian(payload);
        if (PackageRegedit.Contain(cmd) && PackageRegedit.TransPack(type, cmd, payload) is { } record)
        {
            if (DebugEx.EnableNetLog) DebugEx.NetLogFormat("收包：{0}", record.GetType().Name);
            Volatile.Write(ref m_LastPackageTime, Clocks.ExactReal);
            GameNetSystem.Instance.PushPackage(record, this);
        }
        if (PackageRegedit.ContainLua(cmd)) GameNetSystem.Instance.PushPackage(new LuaGameNetPack(cmd, payload) { socketType = type }, this);
    }

    public void SendInfo(GameNetPackBasic? record)
    {
        if (!connected) return;
        if (record is null)
        {
            DebugEx.LogError("要发的信息对象为空");
            return;
        }
        if (DebugEx.EnableNetLog) DebugEx.NetLogFormat("发包：{0}", record.GetType().Name);
        // Scrambling and queuing happen in one lock, because the server expects the frames in the order of their keys.
        lock (sendLock)
        {
            if (!record.CombineDatas(encoder)) return;
            if (record is C0104_tagCOnlineReturn heartbeat) heartbeats.Enqueue(heartbeat.OnReply);
            sendBytesTotal += record.combineBytes!.Length;
            frameLink?.Send(record.combineBytes);
        }
    }

    internal void OnHeartbeatReply() { if (heartbeats.TryDequeue(out var onReply)) onReply?.Invoke(); }

    /// <summary>Sends a payload that was built by the caller. The array is changed by the scrambling.</summary>
    public void SendInfo(byte[]? vBytes)
    {
        if (!connected) DebugEx.LogError("尚未与该后端链接！无法发送信息");
        else if (vBytes is not { Length: >= 2 }) DebugEx.LogError("要发的信息数据为空或数据不足");
        else lock (sendLock) frameLink?.Send(Framing.Pack(encoder.BaseXorAdd(vBytes)));
    }
}
