using System.Text.RegularExpressions;
using Vexal.UI;

namespace Client.Tests;

/// <summary>
/// Finds what a player could not read or press on the screen: texts outside their box, below another text or a button, and texts or buttons that
/// are cut off.
/// </summary>
static partial class Sight
{
    [GeneratedRegex(@"%s[0-9]|\{[0-9]\}")] private static partial Regex Placeholder();

    /// <summary>Letters may exceed the edge of their box by this many units.</summary>
    const float AllowedOverhang = 3;

    /// <summary>Lists the faults in this part of the interface, one line each.</summary>
    public static IEnumerable<string> FindFaults(Transform below)
    {
        var widgets = ScreenProbe.Widgets.Where(one => one.Widget.At.IsBelow(below)).ToArray();
        for (int i = 0; i < widgets.Length; i++)
        {
            var (what, whole, part) = widgets[i];
            var text = what is Label { Text: not "" } label ? label : null;
            var where = text is null ? Path(what, below) : $"{Path(what, below)}: '{ShortText(text)}'";
            if (text is not null && Placeholder().IsMatch(text.Text)) yield return $"{where} has a gap that nobody filled";
            if (text is not null && FindOverflow(text) is { } leaving) yield return $"{where} {leaving}";
            if (text is not null && FindCover(widgets.AsSpan(i)) is { } cover) yield return $"{where} lies under {Path(cover, below)}";
            if ((text is not null || what.Owner.Get<PressButton>() is not null) && FindCut(what, whole, part) is { } cut)
                yield return $"{where} {cut}";
        }
    }

    static string? FindOverflow(Label label)
    {
        var room = label.Rect.Inner;
        // The line of the chat beside the main interface ends with dots. A press on it opens the chat.
        if (label.Owner.FindAbove<ChatFloatWin>(true) is not null) return null;
        if (label.Fits) return null;
        return label.Wraps ? $"is {label.PreferredHeight:0} high in a box of {room.Height:0}"
            : $"is {label.PreferredWidth:0} wide in a box of {room.Width:0}";
    }

    /// <summary>
    /// Finds another text or a button that is drawn over some letters of the first widget. A panel between them, such as an open menu, hides the
    /// letters on purpose, and so does the same text in another colour.
    /// </summary>
    static Drawable? FindCover(ReadOnlySpan<VisibleWidget> fromText)
    {
        var (text, letters) = ((Label)fromText[0].Widget, fromText[0].VisibleArea);
        // Marks on a map stand where they belong.
        if (text.Owner.FindAbove<RouteMap>(true) is not null) return null;
        foreach (var (other, _, part) in fromText[1..])
        {
            if (other.Colour.A < 0.3f || text.At.IsBelow(other.At)) continue;
            var common = Extent.Between(Vector2.Max(letters.Min, part.Min), Vector2.Min(letters.Max, part.Max));
            if (Math.Min(common.Width, common.Height) / ScreenSpace.ScaleFactor <= AllowedOverhang) continue;
            bool isText = other is Label { Text: not "" };
            if (isText && ScreenProbe.GetPlainText((Label)other) == ScreenProbe.GetPlainText(text)) return null;
            if (isText || other.Owner.Get<PressButton>() is not null) return other;
            if (common.Width > letters.Width / 2 && other.Colour.A > 0.9f) return null;
        }
        return null;
    }

    static string? FindCut(Drawable what, Extent whole, Extent part)
    {
        if (whole.Width <= 0 || CanScrollTo(what)) return null;
        float lost = Math.Max(whole.Width - part.Width, whole.Height - part.Height) / ScreenSpace.ScaleFactor;
        return lost > AllowedOverhang ? $"is cut by {lost:0}" : null;
    }

    /// <summary>True if the element is in a list or a map, where the player can scroll to it.</summary>
    static bool CanScrollTo(Drawable what) =>
        what.Owner.FindAbove<ScrollArea>(true) is not null || what.Owner.FindAbove<CyclicScroll>(true) is not null
            || what.Owner.FindAbove<RouteMap>(true) is not null;

    static string ShortText(Label label) =>
        ScreenProbe.GetPlainText(label) is { Length: > 40 } text ? text[..40] + "..." : ScreenProbe.GetPlainText(label);

    static bool IsBelow(this Transform placement, Transform top)
    {
        for (var at = placement; at is not null; at = at.Parent) if (at == top) return true;
        return false;
    }

    static string Path(Drawable what, Transform top)
    {
        var names = new List<string>();
        for (var at = what.At; at is not null && at != top; at = at.Parent) names.Insert(0, at.Owner.Name);
        return string.Join('/', names);
    }
}
