namespace Groundwork;

/// <summary>The system's clipboard for texts. Without a window the text is only stored in the program.</summary>
public static class Clipboard
{
    static string localText = "";

    /// <summary>Reads and writes the system's clipboard. Set by the window.</summary>
    public static Func<string?>? Read { get; set; }
    public static Action<string>? Write { get; set; }

    public static string Text
    {
        get => Read?.Invoke() ?? localText;
        set { localText = value; Write?.Invoke(value); }
    }
}
