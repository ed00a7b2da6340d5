namespace Vexal.UI;

/// <summary>Shows a layout for its picture as the player will see it: a tabbed window in its frame, a tab inside that of its parent.</summary>
public static class WindowPictures
{
    public static TreeObject? Show(string name, Placement screen)
    {
        if (!IconConfig.inited) IconConfig.Init(true);
        if (!LanguageConfig.inited) LanguageConfig.Init(true);
        if (!PriorLanguageConfig.inited) PriorLanguageConfig.Init(true);
        bool child = WindowConfig.FindParentWindow(name, out var parent);
        var pattern = WindowConfig.GetWindowPattern(child ? parent : name);
        var frame = pattern == "" ? null : Layouts.Copy(pattern, screen);
        return Layouts.Copy(name, frame.Live()?.FindDeep("Container_SubWindow")?.At is { } room && child ? room : screen);
    }
}
