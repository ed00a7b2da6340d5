/// <summary>A queued notice.</summary>
public class SystemHintData(string message, IReadOnlyList<object?>? arguments, int order)
{
    public DateTime appendTime { get; } = Clocks.Device;
    public string message { get; } = message;
    /// <summary>A copy, because <see cref="SysNotifyMgr"/> reuses its list of arguments.</summary>
    public object?[]? extentionData { get; } = arguments is { Count: > 0 } ? [.. arguments] : null;
    public int order { get; } = order;

    internal void WriteTo(RichText text)
    {
        text.SetExtenalData(extentionData);
        text.Text = message;
    }
}

/// <summary>Queued notices: higher order first, then older ones.</summary>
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
