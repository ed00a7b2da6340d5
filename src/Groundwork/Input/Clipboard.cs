namespace Groundwork;

/// <summary>The system's clipboard for texts; without a window a memory of its own.</summary>
public static class Clipboard
{
    static string own = "";

    /// <summary>The window's host puts the system's clipboard here.</summary>
    public static Func<string?>? Read { get; set; }
    public static Action<string>? Write { get; set; }

    public static string Text
    {
        get => Read?.Invoke() ?? own;
        set { own = value; Write?.Invoke(value); }
    }
}
