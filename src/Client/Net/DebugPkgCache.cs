using System.Globalization;

/// <summary>The commands that went to and fro until the hero's record came: what to look at when a login got stuck.</summary>
public static class DebugPkgCache
{
    const ushort LoginIsOver = 0x0102;
    /// <summary>A login takes some twenty; a server that never gets to the point must not fill our memory.</summary>
    const int Most = 1000;

    static readonly Queue<(DateTime Time, ushort Code)> m_List = [];
    static ushort last;

    public static void Push(GameNetPackBasic record)
    {
        lock (GameNetSystem.Instance.NetLock)
        {
            if (last == LoginIsOver) return;
            if (m_List.Count == Most) m_List.Dequeue();
            m_List.Enqueue((Clocks.Device, last = record.cmd));
        }
    }

    [Spare] public static void UpLoad()
    {
        lock (GameNetSystem.Instance.NetLock)
        {
            ExceptionCatcher.ReportException("登陆异常", Text);
            m_List.Clear();
            last = 0;
        }
    }

    internal static string Text => string.Concat(m_List.Select(one => $"[{one.Time.ToString("yyyy-MM-dd HH:mm:ss.fff", CultureInfo.InvariantCulture)}]{one.Code}\r\n"));
}
