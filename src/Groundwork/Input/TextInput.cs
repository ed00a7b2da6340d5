namespace Groundwork;

/// <summary>Tells the window whether text input is needed, and where the text cursor is.</summary>
public static class TextInput
{
    /// <summary>True while a text field has the focus.</summary>
    public static bool IsActive => TextEntry.Current is not null;
    /// <summary>Position of the text cursor in pixels from the lower left of the screen. Input methods show their suggestions next to it.</summary>
    public static Extent Caret => TextEntry.Current?.CaretArea ?? default;
}
