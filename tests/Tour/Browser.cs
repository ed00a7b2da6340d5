using Vexal.UI;

/// <summary>
/// Presses every button once and looks at the result. Finds buttons that do nothing, windows that are empty, and windows that open behind others.
/// </summary>
sealed class Browser(UITestDriver play, Func<Func<bool>, double, bool> until, Action<string> picture)
{
    /// <summary>Rows of a list are alike, so only this many of them are pressed.</summary>
    const int PressesPerKind = 2, MaxPresses = 60;

    static readonly string[] leavesGame = ["SwitchAccount", "m_SwitchAccount", "m_ExitGame", "ExitGame", "m_Exit", "/Close", "Btn_Close", "m_Close"];
    static readonly System.Text.RegularExpressions.Regex number = new(@"[\d:×]+");

    readonly Dictionary<string, int> pressed = [];
    readonly HashSet<string> reportedFaults = [];
    int count;

    /// <summary>Goes through one window, or through everything that the main interface offers.</summary>
    public void Walk(string window)
    {
        if (window != "") { Explore(() => WindowCenter.Instance.Open(window), window, 0); return; }
        foreach (var (thing, name) in GetClickableObjects()
            .Where(static one => one.Name.StartsWith("MainInterfaceWin", StringComparison.Ordinal)).ToArray())
        {
            if (!ShouldPress(name)) continue;
            // A small panel beside the world may be closed by the last press.
            if (Reach(thing) is null) { play.Key(Key.Escape); Wait(0.7); }
            Explore(() => { if (Reach(thing) is { } at) play.Click(at); }, name, 0);
            CloseAll();
        }
    }

    /// <summary>Opens a window and presses everything in it.</summary>
    void Explore(Action open, string from, int depth)
    {
        var before = DescribeScreen();
        open();
        Wait(1.5);
        var windows = Windows();
        if (DescribeScreen() == before) { Console.WriteLine($"  {from}: nothing"); return; }
        picture($"{++count:000}-{GetPictureName(from)}");
        ReportFaults();
        Console.WriteLine($"  {count:000} {from}: {string.Join(' ', windows)}");
        if (!IsCovered()) return;
        for (int i = 0; i < MaxPresses; i++)
        {
            if (!IsCovered() || !windows.SetEquals(Windows()))
            {
                CloseAll();
                open();
                Wait(1.5);
                if (!IsCovered()) return;
                windows = Windows();
            }
            if (GetClickableObjects()
                .FirstOrDefault(one => !one.Name.StartsWith("MainInterfaceWin", StringComparison.Ordinal)
                && ShouldPress(one.Name)) is not { Thing: not null } next) return;
            Press(next.Thing, next.Name, depth);
        }
    }

    void Press(TreeObject thing, string name, int depth)
    {
        var (before, windows) = (DescribeScreen(), Windows());
        if (Reach(thing) is not { } at) return;
        play.Click(at);
        Wait(1);
        if (DescribeScreen() == before) { Console.WriteLine($"    {name}: nothing"); return; }
        picture($"{++count:000}-{GetPictureName(name)}");
        ReportFaults();
        var come = Windows().Except(windows).ToArray();
        Console.WriteLine($"    {count:000} {name}{(come is [] ? "" : " opens " + string.Join(' ', come))}{(windows.IsSubsetOf(Windows()) ? "" : " closes " + string.Join(' ', windows.Except(Windows())))}");
        if (come is [] || depth > 1) return;
        // Windows that open are explored too, as long as they stay open.
        for (int i = 0; i < MaxPresses && come.Any(WindowCenter.Instance.IsOpen); i++)
        {
            if (GetClickableObjects()
                .FirstOrDefault(one => come.Any(window => one.Name.StartsWith(window, StringComparison.Ordinal))
                && ShouldPress(one.Name)) is not { Thing: not null } next) break;
            Press(next.Thing, next.Name, depth + 1);
        }
        for (int i = 0; i < 3 && come.Any(WindowCenter.Instance.IsOpen) && IsCovered(); i++) { play.Key(Key.Escape); Wait(0.6); }
    }

    void CloseAll()
    {
        for (int i = 0; i < 8 && IsCovered(); i++) { play.Key(Key.Escape); Wait(0.7); }
        if (!IsCovered()) return;
        Console.WriteLine($"  can't leave {string.Join(' ', Windows())}");
        picture($"{++count:000}-stuck");
        WindowCenter.Instance.CloseAll();
        WindowCenter.Instance.Open<MainInterfaceWin>();
        Wait(1);
    }

    void Wait(double seconds) => until(static () => false, seconds);

    static bool IsCovered() => !WindowCenter.Instance.IsOpen<MainInterfaceWin>() || WindowCenter.Instance.ExistAnyFullScreenOrMaskWin();

    /// <summary>Reports texts that overlap or can't be read. Each one is reported only once.</summary>
    void ReportFaults()
    {
        foreach (var window in TreeRoots.FindComponents<Window>().Where(static one => WindowCenter.Instance.IsOpen(one.Name)).ToArray())
            foreach (var fault in Client.Tests.Sight.FindFaults(window.At).Concat(Over(window.At)).ToArray())
                if (reportedFaults.Add(number.Replace($"{window.Name} {fault}", "")))
                    Console.WriteLine($"      {count:000} ! {window.Name}: {fault}");
    }

    /// <summary>Texts of a window that overlap. The selected tab contains its text twice, which doesn't count.</summary>
    static IEnumerable<string> Over(Transform window)
    {
        var texts = ScreenProbe.Widgets.Where(one => one.Widget is Label { Text: not "" } label && one.VisibleArea.Width > 2
            && one.Widget.Owner.FindAbove<Window>(true)?.At == window && label.Colour.A > 0.3f)
            .Select(static one => (Label: (Label)one.Widget, Place: GetTextArea((Label)one.Widget, one.VisibleArea))).ToArray();
        for (int i = 0; i < texts.Length; i++)
            for (int j = i + 1; j < texts.Length; j++)
            {
                var (one, other) = (texts[i], texts[j]);
                float wide = Math.Min(one.Place.Right, other.Place.Right) - Math.Max(one.Place.X, other.Place.X);
                float high = Math.Min(one.Place.Top, other.Place.Top) - Math.Max(one.Place.Y, other.Place.Y);
                if (wide > 6 && high > 6 && one.Label.Text != other.Label.Text && Reach(one.Label.Owner) is null == Reach(other.Label.Owner) is null)
                    yield return $"'{ScreenProbe.GetPlainText(one.Label)}' ({one.Label.Name}) lies over '{ScreenProbe.GetPlainText(other.Label)}' ({other.Label.Name})";
            }
    }

    static Extent GetTextArea(Label label, Extent part)
    {
        float scale = ScreenSpace.ScaleFactor, wide = Math.Min(part.Width, label.PreferredWidth * scale),
            high = Math.Min(part.Height, label.PreferredHeight * scale);
        var from = label.Alignment.ToString();
        float x = from.Contains("Left") ? part.X : from.Contains("Right") ? part.Right - wide : part.X + (part.Width - wide) / 2;
        float y = from.StartsWith("Top", StringComparison.Ordinal) ? part.Top - high : from.StartsWith("Bottom", StringComparison.Ordinal) ? part.Y
            : part.Y + (part.Height - high) / 2;
        return new(x, y, wide, high);
    }

    bool ShouldPress(string name) => !leavesGame.Any(name.EndsWith) && (pressed[name] = pressed.GetValueOrDefault(name) + 1) <= PressesPerKind
        && pressed[name] == 1 | name.Contains("Cell");

    static HashSet<string> Windows() =>
        [.. TreeRoots.FindComponents<Window>().Where(static one => WindowCenter.Instance.IsOpen(one.Name)).Select(static one => one.Name).Where(static one =>
        one is not ("ExperienceGetWin" or "NewItemGetWin" or "AttributePromoteShowWin" or "StatusTipWin" or "ScrollTipWin" or "MessageWin" or "PowerAddWin" or "UpgradeWin"
            or "NearDeathWin" or "ChatFloatWin" or "MapNameHintWin" or "PathfindingIconWin"))];

    static string DescribeScreen() =>
        string.Join('|', ScreenProbe.Widgets.Select(static one => one.Widget is Label label ? number.Replace(ScreenProbe.GetPlainText(label), "")
            : one.Widget.Owner.Name));

    /// <summary>Everything that a click would reach, with its path inside its window.</summary>
    static IEnumerable<(TreeObject Thing, string Name)> GetClickableObjects()
    {
        foreach (var window in TreeRoots.FindComponents<Window>().Where(static one => WindowCenter.Instance.IsOpen(one.Name)).ToArray())
            foreach (var part in window.Owner.FindAllBelow<Component>()
                .Where(static one => one is ITakesClick && one is not Control { CanAct: false }).ToArray())
                if (part.Owner.IsActiveInTree && Reach(part.Owner) is not null) yield return (part.Owner, GetPath(part.Owner, window));
    }

    static Vector2? Reach(TreeObject thing)
    {
        try { return thing.IfAlive() is { IsActiveInTree: true } ? UITestDriver.GetClickPoint(thing, thing.Name) : null; }
        catch (InvalidOperationException) { return null; }
    }

    static string GetPath(TreeObject thing, Window window)
    {
        var names = new List<string>();
        for (var at = thing.At; at is not null && at.Owner != window.Owner; at = at.Parent) names.Insert(0, at.Owner.Name);
        var said = thing.FindAllBelow<Label>().FirstOrDefault(static one => one.IsActiveAndEnabled && one.Text != "");
        return $"{window.Name}/{(names.Count > 3 ? string.Join('/', names[^3..]) : string.Join('/', names))}{(said is null ? "" : $" '{number.Replace(ScreenProbe.GetPlainText(said), "")}'")}";
    }

    static string GetPictureName(string name)
    {
        var plain = new string([.. name.Where(static one => char.IsAsciiLetterOrDigit(one) || one == '/')]);
        return plain.Split('/') is [.., var last] && last.Length > 0 ? last[..Math.Min(last.Length, 30)] : "x";
    }
}
