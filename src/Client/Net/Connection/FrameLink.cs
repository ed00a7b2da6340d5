using System.Net.Sockets;

/// <summary>
/// Sends and receives frames on a connected socket. A thread of its own receives; sending doesn't block the caller and keeps the
/// order. The connection ends only once, whichever side closes it; see <see cref="Open"/> and <c>onEnded</c>.
/// </summary>
/// <param name="onPayload">Called on the receiving thread. An exception loses only this frame.</param>
/// <param name="onEnded">Called once, on the thread that noticed the end.</param>
[HiddenFromLua]
public sealed class FrameLink(Socket socket, Action<byte[]> onPayload, Action? onEnded = null)
{
    static long bytesUnderWay;

    readonly Lock queueLock = new();
    readonly Queue<byte[]> sendQueue = [];
    bool isSending, closesAfterSending;
    /// <summary>This connection's share of <see cref="BytesUnderWay"/>.</summary>
    long ownBytesUnderWay;
    int closedFlag;

    /// <summary>
    /// Number of bytes that were sent but not received yet. It is correct only if both ends of all connections are in this program. Tests that
    /// control the clock wait until it is 0.
    /// </summary>
    public static long BytesUnderWay => Interlocked.Read(ref bytesUnderWay);

    public bool Open => closedFlag == 0;
    public long BytesReceived { get; private set; }

    public void Start(string name) => new Thread(Receive) { IsBackground = true, Name = name }.Start();

    void Receive()
    {
        try
        {
            var framing = new Framing();
            while (Open)
            {
                int count = socket.Receive(framing.GetBuffer().Span);
                if (count <= 0) break;
                BytesReceived += count;
                bool isValid = framing.OnBytesReceived(count, DeliverPayload);
                AddBytesUnderWay(-count);
                if (isValid) continue;
                LogBook.Error("收包异常：{0}", "a length that no record has; the connection ends");
                break;
            }
        }
        catch (Exception failure) { if (Open) DebugEx.Log(failure.Message); }
        Close();
    }

    void AddBytesUnderWay(int bytes)
    {
        lock (queueLock)
        {
            if (!Open) return;
            ownBytesUnderWay += bytes;
            Interlocked.Add(ref bytesUnderWay, bytes);
        }
    }

    void DeliverPayload(byte[] payload)
    {
        if (!Open) return;
        try { onPayload(payload); }
        catch (Exception failure) { LogBook.Error("收包异常：{0}", failure); }
    }

    /// <summary>Queues a complete frame. The caller must call this in the order in which the frames were scrambled.</summary>
    public void Send(byte[] frame)
    {
        lock (queueLock)
        {
            if (!Open || closesAfterSending) return;
            AddBytesUnderWay(frame.Length);
            sendQueue.Enqueue(frame);
            if (isSending) return;
            isSending = true;
            _ = SendQueued();
        }
    }

    /// <summary>If a frame can't be sent completely, the connection is closed, because the server couldn't unscramble any later frame.</summary>
    async Task SendQueued()
    {
        try
        {
            while (DequeueFrame() is { } frame)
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

    byte[]? DequeueFrame()
    {
        lock (queueLock)
        {
            if (sendQueue.TryDequeue(out var frame)) return frame;
            isSending = false;
            if (closesAfterSending) socket.Shutdown(SocketShutdown.Send);
            return null;
        }
    }

    /// <summary>Sends the queued frames and then closes the sending side, so that the other side closes the connection.</summary>
    public void CloseAfterSending()
    {
        lock (queueLock)
        {
            if (!Open || closesAfterSending) return;
            closesAfterSending = true;
            if (isSending) return;
            isSending = true;
            _ = SendQueued();
        }
    }

    /// <summary>Closes the connection without waiting. A blocked read returns, which ends the receiving thread.</summary>
    public void Close()
    {
        if (Interlocked.Exchange(ref closedFlag, 1) != 0) return;
        lock (queueLock)
        {
            sendQueue.Clear();
            Interlocked.Add(ref bytesUnderWay, -ownBytesUnderWay);
        }
        try { socket.Shutdown(SocketShutdown.Both); }
        catch (Exception) { /* the other side was faster */ }
        socket.Dispose();
        try { onEnded?.Invoke(); }
        catch (Exception failure) { LogBook.Exception(failure, "End of a connection"); }
    }
}
