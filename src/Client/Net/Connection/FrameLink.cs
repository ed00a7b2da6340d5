using System.Net.Sockets;

/// <summary>
/// A connected socket that carries frames: a thread of its own receives, sends go out whole and in their order without
/// keeping the caller. It ends once, by whichever side; whoever cares asks <see cref="Open"/> or listens to the end.
/// </summary>
/// <param name="onPayload">On the receiving thread. A failure costs this one frame.</param>
/// <param name="onEnded">Once, on the thread that noticed.</param>
[NoScripts]
public sealed class FrameLink(Socket socket, Action<byte[]> onPayload, Action? onEnded = null)
{
    static long underWay;

    readonly Lock gate = new();
    readonly Queue<byte[]> waiting = [];
    bool sending, last;
    /// <summary>Its part of <see cref="UnderWay"/>, as long as it is open.</summary>
    long balance;
    int ended;

    /// <summary>
    /// Bytes that were sent and that nobody has taken yet, when both ends of all lines are in this program. A test that moves the clock itself
    /// waits for them.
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

    /// <summary>Takes a whole frame; the caller sees to it that frames come here in the order in which they were scrambled.</summary>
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

    /// <summary>The other side counts frames, so one that is lost or cut would leave everything after it unreadable: the connection ends instead.</summary>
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

    /// <summary>What waits still goes out, then the other side reads the end of the stream and hangs up.</summary>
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

    /// <summary>Waits for nobody. A read that blocks wakes up and ends its thread.</summary>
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
