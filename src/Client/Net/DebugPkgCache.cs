using System.Globalization;

/// <summary>Commands that were sent and received during the login, for the error report if a login gets stuck.</summary>
public static class DebugPkgCache
{
    const ushort LastLoginCommand = 0x0102;
    /// <summary>A login needs about twenty commands. The limit protects the memory if a server never finishes it.</summary>
    const int MaxEntries = 1000;

    static readonly Queue<(DateTime Time, ushort Code)> m_List = [];
    static ushort last;

    public static void Push(GameNetPackBasic record)
    {
        lock (GameNetSystem.Instance.NetLock)
        {
            if (last == LastLoginCommand) return;
            if (m_List.Count == MaxEntries) m_List.Dequeue();
            m_List.Enqueue((Clocks.Now, last = record.cmd));
        }
    }

    [PublicApi] public static void UpLoad()
    {
        lock (GameNetSystem.Instance.NetLock)
        {
            ExceptionCatcher.ReportException("登陆异常", Text);
            m_List.Clear();
            last = 0;
        }
    }

    internal static string Text =>
        string.Concat(m_List.Select(one => $"[{one.Time.ToString("yyyy-MM-dd HH:mm:ss.fff", CultureInfo.InvariantCulture)}]{one.Code}\r\n"));
}
