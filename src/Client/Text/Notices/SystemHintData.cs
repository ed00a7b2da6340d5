using System.Text.RegularExpressions;

/// <summary>A queued notice.</summary>
public partial class SystemHintData(string message, IReadOnlyList<object?>? arguments, int order)
{
    const float CharactersPerSecond = 18;
    [GeneratedRegex("<[^>]*>")] private static partial Regex TagPattern { get; }

    public DateTime appendTime { get; } = Clocks.Now;
    public string message { get; } = message;
    /// <summary>A copy, because <see cref="SysNotifyMgr"/> reuses its list of arguments.</summary>
    public object?[]? extentionData { get; } = arguments is { Count: > 0 } ? [.. arguments] : null;
    public int order { get; } = order;

    /// <summary>Seconds that a player needs to read the text.</summary>
    internal float ReadingSeconds => TagPattern.Replace(message, "").Length / CharactersPerSecond;

    internal void ShowIn(RichText text)
    {
        text.SetExtenalData(extentionData);
        text.Text = message;
    }
}

/// <summary>Queued notices: higher order first, then older ones.</summary>
class HintQueue
{
    readonly List<SystemHintData> hints = [];

    internal int Count => hints.Count;
    internal void Clear() => hints.Clear();

    internal void Add(SystemHintData hint)
    {
        hints.Add(hint);
        hints.SortStably(SysNotifyMgr.Compare);
    }

    internal SystemHintData? TakeNext()
    {
        if (hints.Count == 0) return null;
        var next = hints[0];
        hints.RemoveAt(0);
        return next;
    }
}
