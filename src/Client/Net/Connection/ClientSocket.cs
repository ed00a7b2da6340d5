using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;

/// <summary>
/// One attempt to reach a server and the connection that comes of it. Each has a scrambler of its own, so it is never
/// connected again: the next attempt is a new object.
/// </summary>
[NoScripts]
public class ClientSocket(ServerType type)
{
    readonly GameNetEncode encoder = new();
    readonly Lock sendLock = new();
    Action<bool>? onConnected;
    Socket? m_Socket;
    FrameLink? link;
    volatile bool isStopTreading;
    double m_LastPackageTime;

    public ServerType socketType => type;
    public string ip { get; private set; } = "";
    public int port { get; private set; }
    public Socket? socket => isStopTreading ? null : m_Socket;
    public bool connected => !isStopTreading && link is { Open: true };
    /// <summary>Closed by us: what it still receives is no longer wanted.</summary>
    public bool closed => isStopTreading;
    /// <summary>When the last registered record came, on the clock that nobody can set.</summary>
    public double lastPackageTime => Volatile.Read(ref m_LastPackageTime);
    public long getBytesTotal => link?.BytesReceived ?? 0;
    public long sendBytesTotal { get; private set; }

    /// <param name="onConnected">Called once, on a thread of the pool, unless the attempt was closed before it ended.</param>
    public void Connect(string ip, int port, Action<bool>? onConnected)
    {
        (this.ip, this.port, this.onConnected) = (ip, port, onConnected);
        Background.Run(Connect);
    }

    async Task Connect()
    {
        try
        {
            var address = IPAddress.TryParse(ip, out var known) ? known : (await Dns.GetHostAddressesAsync(ip).ConfigureAwait(false))[0];
            DebugEx.Log(address.AddressFamily == AddressFamily.InterNetworkV6 ? "当前使用的网络: IPV6" : "当前使用的网络: IPV4");
            m_Socket = new(address.AddressFamily, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
            if (isStopTreading) m_Socket.Dispose();
            await m_Socket.ConnectAsync(address, port).ConfigureAwait(false);
            DebugEx.Log("确认的链接实现");
            Volatile.Write(ref m_LastPackageTime, Clocks.ExactReal);
            link = new(m_Socket, ReadInfo);
            link.Start($"{type} connection");
            if (isStopTreading) link.Close();
        }
        catch (Exception failure)
        {
            m_Socket?.Dispose();
            if (!isStopTreading) LogBook.Warning($"{type} connection: {failure.Message}");
        }
        if (isStopTreading) return;
        try { onConnected?.Invoke(connected); }
        catch (Exception failure) { LogBook.Exception(failure, nameof(ClientSocket)); }
    }

    /// <summary>Ends the connection, or the attempt to make it, and waits for neither.</summary>
    public void CloseConnect()
    {
        LogBook.Info("==== CloseConnect");
        isStopTreading = true;
        link?.Close();
        m_Socket?.Dispose();
    }

    /// <summary>On the receiving thread. A command may belong to a record, to the scripts, to both or to nobody.</summary>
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
        // Scrambled and queued in one go: the other side counts the frames as they come.
        lock (sendLock)
        {
            if (!record.CombineDatas(encoder)) return;
            sendBytesTotal += record.combineBytes!.Length;
            link?.Send(record.combineBytes);
        }
    }

    /// <summary>A payload that is ready but for the scrambling, which changes the caller's bytes.</summary>
    public void SendInfo(byte[]? vBytes)
    {
        if (!connected) DebugEx.LogError("尚未与该后端链接！无法发送信息");
        else if (vBytes is not { Length: >= 2 }) DebugEx.LogError("要发的信息数据为空或数据不足");
        else lock (sendLock) link?.Send(FrameCutter.Pack(encoder.BaseXorAdd(vBytes)));
    }
}
