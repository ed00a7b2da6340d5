using System.Net.Sockets;

/// <summary>
/// Sends and receives frames on a connected socket. A thread of its own receives; sending doesn't block the caller and keeps the
/// order. The connection ends only once, whichever side closes it; see <see cref="Open"/> and <c>onEnded</c>.
/// </summary>
/// <param name="onPayload">Called on the receiving thread. An exception loses only this frame.</param>
/// <param name="onEnded">Called once, on the thread that noticed the end.</param>
[NoScripts]
public sealed class FrameLink(Socket socket, Action<byte[]> onPayload, Action? onEnded = null)
{
    static long underWay;

    readonly Lock gate = new();
    readonly Queue<byte[]> waiting = [];
    bool sending, last;
    /// <summary>This connection's share of <see cref="BytesUnderWay"/>.</summary>
    long balance;
    int ended;

    /// <summary>
    /// Number of bytes that were sent but not received yet. It is correct only if both ends of all connections are in this program. Tests that
    /// control the clock wait until it is 0.
    /// </summary>
    public static long UnderWay => Interlocked.Read(ref underWay);

    public bool Open => ended == 0;
    public long BytesReceived { get; private set; }

    public void Start(string name) => new Thread(Receive) { IsBackground = true, Name = name }.Start();

    void Receive()
    {
        try
        {
            var cutter = new FrameCutter();
            while (Open)
            {
                int count = socket.Receive(cutter.Room().Span);
                if (count <= 0) break;
                BytesReceived += count;
                bool makesSense = cutter.Took(count, Hand);
                Count(-count);
                if (makesSense) continue;
                LogBook.Error("收包异常：{0}", "a length that no record has; the connection ends");
                break;
            }
        }
        catch (Exception failure) { if (Open) DebugEx.Log(failure.Message); }
        Close();
    }

    void Count(int bytes)
    {
        lock (gate)
        {
            if (!Open) return;
            balance += bytes;
            Interlocked.Add(ref underWay, bytes);
        }
    }

    void Hand(byte[] payload)
    {
        if (!Open) return;
        try { onPayload(payload); }
        catch (Exception failure) { LogBook.Error("收包异常：{0}", failure); }
    }

    /// <summary>Queues a complete frame. The caller must call this in the order in which the frames were scrambled.</summary>
    public void Send(byte[] frame)
    {
        lock (gate)
        {
            if (!Open || last) return;
            Count(frame.Length);
            waiting.Enqueue(frame);
            if (sending) return;
            sending = true;
            _ = SendWaiting();
        }
    }

    /// <summary>If a frame can't be sent completely, the connection is closed, because the server couldn't unscramble any later frame.</summary>
    async Task SendWaiting()
    {
        try
        {
            while (Next() is { } frame)
                for (int sent = 0; sent < frame.Length;)
                    sent += await socket.SendAsync(frame.AsMemory(sent), SocketFlags.None).ConfigureAwait(false) is > 0 and var count
                        ? count : throw new SocketException((int)SocketError.ConnectionReset);
        }
        catch (Exception failure)
        {
            if (Open) LogBook.Warning("网络数据包发送异常 " + failure.Message);
            Close();
        }
    }

    byte[]? Next()
    {
        lock (gate)
        {
            if (waiting.TryDequeue(out var frame)) return frame;
            sending = false;
            if (last) socket.Shutdown(SocketShutdown.Send);
            return null;
        }
    }

    /// <summary>Sends the queued frames and then closes the sending side, so that the other side closes the connection.</summary>
    public void EndAfterSending()
    {
        lock (gate)
        {
            if (!Open || last) return;
            last = true;
            if (sending) return;
            sending = true;
            _ = SendWaiting();
        }
    }

    /// <summary>Closes the connection without waiting. A blocked read returns, which ends the receiving thread.</summary>
    public void Close()
    {
        if (Interlocked.Exchange(ref ended, 1) != 0) return;
        lock (gate)
        {
            waiting.Clear();
            Interlocked.Add(ref underWay, -balance);
        }
        try { socket.Shutdown(SocketShutdown.Both); }
        catch (Exception) { /* the other side was faster */ }
        socket.Dispose();
        try { onEnded?.Invoke(); }
        catch (Exception failure) { LogBook.Exception(failure, "End of a connection"); }
    }
}
