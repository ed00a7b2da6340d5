namespace Groundwork;

/// <summary>What the window's host must know of typing: whether to ask the system for text, and where the player writes.</summary>
public static class TextInput
{
    /// <summary>An entry has the focus: text events are wanted.</summary>
    public static bool Wanted => TextEntry.Current is not null;
    /// <summary>The line around the caret in pixels from the lower left; an input method puts its candidates beside it.</summary>
    public static Extent Caret => TextEntry.Current?.CaretOnScreen ?? default;
}
