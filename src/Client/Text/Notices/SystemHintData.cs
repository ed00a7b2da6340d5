/// <summary>A notice that waits for its turn.</summary>
public class SystemHintData(string message, IReadOnlyList<object?>? arguments, int order)
{
    public DateTime appendTime { get; } = Clocks.Device;
    public string message { get; } = message;
    /// <summary>A copy: whoever shows notices uses one list for all of them.</summary>
    public object?[]? extentionData { get; } = arguments is { Count: > 0 } ? [.. arguments] : null;
    public int order { get; } = order;

    internal void WriteTo(RichText text)
    {
        text.SetExtenalData(extentionData);
        text.Text = message;
    }
}

/// <summary>Notices that wait, the most important first; among equals the one that came first.</summary>
class HintQueue
{
    readonly List<SystemHintData> waiting = [];

    internal int Count => waiting.Count;
    internal void Clear() => waiting.Clear();

    internal void Add(SystemHintData hint)
    {
        waiting.Add(hint);
        waiting.SortStably(SysNotifyMgr.Compare);
    }

    internal SystemHintData? Next()
    {
        if (waiting.Count == 0) return null;
        var next = waiting[0];
        waiting.RemoveAt(0);
        return next;
    }
}
