namespace Groundwork;

/// <summary>
/// Controls the game in tests: runs frames, clicks, drags, types. A target is a point on the screen in pixels, or the path, name or visible text
/// of an object.
/// </summary>
public sealed class UITestDriver(HeadlessHost? host = null)
{
    public HeadlessHost Host { get; } = host ?? new();
    /// <summary>Seconds per frame.</summary>
    public double FrameLength { get; set; } = 1 / 60.0;

    public UITestDriver Run(int frames = 1) { Host.Run(frames, FrameLength); return this; }
    /// <summary>Runs as many frames as fit into this time.</summary>
    public UITestDriver Wait(double seconds) => Run((int)Math.Ceiling(seconds / FrameLength - 1e-6));

    /// <summary>Runs frames until the condition is true, with short pauses for other threads. Returns false if that takes too long.</summary>
    public bool WaitUntil(Func<bool> condition, double seconds = 20)
    {
        for (double left = seconds; !condition(); left -= FrameLength)
        {
            if (left <= 0) return false;
            Run();
            // Web services answer in real time, so the game's clock must not run faster, or the request would time out.
            Thread.Sleep(WebCall.ActiveCount + FileTransfer.ActiveCount > 0 ? (int)(FrameLength * 1000) : 1);
        }
        return true;
    }

    public UITestDriver Move(Vector2 to) { InputFeed.Move(to); return Run(); }
    public UITestDriver Press(Vector2 at, int button = 0) { InputFeed.Press(at, button); return Run(); }
    public UITestDriver Release(Vector2 at, int button = 0) { InputFeed.Release(at, button); return Run(); }
    public UITestDriver Click(Vector2 at, int button = 0) => Press(at, button).Release(at, button);

    /// <summary>
    /// Presses, moves at constant speed, and releases. With <c>hold</c> the pointer rests before the release, so that lists don't continue to
    /// scroll.
    /// </summary>
    public UITestDriver Drag(Vector2 from, Vector2 offset, int frames = 10, bool hold = false)
    {
        Press(from);
        for (int i = 1; i <= frames; i++) Move(from + offset * i / frames);
        if (hold) Run(60);
        return Release(from + offset);
    }

    public UITestDriver ScrollWheel(Vector2 at, float notches) { InputFeed.Move(at); InputFeed.Wheel(new(0, notches)); return Run(); }

    public UITestDriver Move(string to) => Move(GetClickPoint(to));
    public UITestDriver Press(string target) => Press(GetClickPoint(target));
    public UITestDriver Release(string target) => Release(GetClickPoint(target));
    /// <summary>Like a person, this presses a button only when it has been visible for a moment.</summary>
    public UITestDriver Click(string target)
    {
        var at = GetClickPoint(target);
        while (PointerRouter.IsLate(at, Clocks.ExactReal)) Run();
        return Click(at);
    }

    public UITestDriver Drag(string target, Vector2 offset, int frames = 10, bool hold = false) => Drag(GetClickPoint(target), offset, frames, hold);
    public UITestDriver ScrollWheel(string target, float notches) => ScrollWheel(GetClickPoint(target), notches);

    public UITestDriver Type(string text) { InputFeed.Text(text); return Run(); }
    /// <summary>Types into the input field with this name or text. Its old content is replaced.</summary>
    public UITestDriver Type(string into, string text) { Click(into).Key(Groundwork.Key.A, Groundwork.Key.Control); return Type(text); }

    public UITestDriver Key(Key key, params Key[] modifiers)
    {
        foreach (var one in modifiers) InputFeed.KeyDown(one);
        InputFeed.KeyDown(key);
        Run();
        InputFeed.KeyUp(key);
        foreach (var one in modifiers) InputFeed.KeyUp(one);
        return Run();
    }

    /// <summary>Holds a key down for some time, for example to walk.</summary>
    public UITestDriver Hold(Key key, double seconds)
    {
        InputFeed.KeyDown(key);
        Wait(seconds);
        InputFeed.KeyUp(key);
        return Run();
    }

    /// <summary>Finds an active object by its path, its name, or its visible text. If there are several, returns the topmost.</summary>
    public static TreeObject? Find(string target)
    {
        int cut = target.IndexOf('/');
        if (cut > 0 && TreeRoots.Find(target[..cut]) is { } root && root.Find(target[(cut + 1)..]) is { IsActiveInTree: true } byPath) return byPath;
        TreeObject? named = null, exact = null, partial = null;
        foreach (var box in TreeRoots.FindComponents<UIRect>())
        {
            if (box.Name == target) named = box.Owner;
            if (box.Get<Label>() is not { IsActiveAndEnabled: true } label) continue;
            var shown = MarkupScan.RemoveTags(label.Text, label.Rich);
            if (shown == target) exact = box.Owner; else if (shown.Contains(target)) partial = box.Owner;
        }
        return named ?? exact ?? partial;
    }

    /// <summary>True if the object is visible and would receive a click.</summary>
    public static bool CanClick(string target)
    {
        try { GetClickPoint(target); }
        catch (InvalidOperationException) { return false; }
        return true;
    }

    /// <summary>The centre of the object. Throws if it doesn't exist or if another object would receive the click.</summary>
    public static Vector2 GetClickPoint(string target) =>
        GetClickPoint(Find(target) ?? throw new InvalidOperationException($"Nothing on the screen is called '{target}' or says so"), target);

    public static Vector2 GetClickPoint(TreeObject found, string target)
    {
        if (found.At.Rect is not { } box) throw new InvalidOperationException($"'{target}' is no part of the interface");
        var middle = box.At.ToWorld(new(box.Inner.Center, 0));
        var point = ScreenSpace.FromPlane(new(middle.X, middle.Y));
        var hit = HitSearch.FindFirst(point);
        if (hit is null) throw new InvalidOperationException($"A click on '{target}' at {point} would hit nothing");
        if (!IsInside(hit, found) && !(IsInside(found, hit) && !found.FindAllBelow<Drawable>().Exists(static one => one.TakesHits)))
            throw new InvalidOperationException($"'{hit.Name}' lies over '{target}' at {point}");
        return point;

        static bool IsInside(TreeObject inner, TreeObject outer)
        {
            for (var at = inner.At; at is not null; at = at.Parent) if (at == outer.At) return true;
            return false;
        }
    }
}
