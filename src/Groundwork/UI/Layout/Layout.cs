namespace Groundwork;

/// <summary>The size that a widget needs on one axis: minimum, preferred, and its share of free space.</summary>
public readonly record struct SizeRequest(float Minimum, float Preferred, float Flexible);

/// <summary>The size that a widget requests from the surrounding layout group. Negative values are not set.</summary>
public class LayoutElement : Component
{
    [Kept] bool ignored;
    [Kept] float minWidth = -1, minHeight = -1, preferredWidth = -1, preferredHeight = -1, flexibleWidth = -1, flexibleHeight = -1;

    /// <summary>True if the group doesn't arrange this widget.</summary>
    public bool Ignored { get => ignored; set { ignored = value; LayoutPass.Mark(); } }
    public virtual float MinWidth { get => minWidth; set => Set(ref minWidth, value); }
    public virtual float MinHeight { get => minHeight; set => Set(ref minHeight, value); }
    public virtual float PreferredWidth { get => preferredWidth; set => Set(ref preferredWidth, value); }
    public virtual float PreferredHeight { get => preferredHeight; set => Set(ref preferredHeight, value); }
    public float FlexibleWidth { get => flexibleWidth; set => Set(ref flexibleWidth, value); }
    public float FlexibleHeight { get => flexibleHeight; set => Set(ref flexibleHeight, value); }

    protected internal override void OnEnabled() => LayoutPass.Mark();
    protected internal override void OnDisabled() => LayoutPass.Mark();

    static void Set(ref float field, float value)
    {
        if (field == value) return;
        field = value;
        LayoutPass.Mark();
    }
}

/// <summary>Base of components that take part in the layout: they arrange their children or set their own size.</summary>
public abstract class LayoutPart : Component
{
    internal int Depth;

    /// <summary>Arranges one axis: 0 is horizontal, 1 is vertical. Parents have already been arranged.</summary>
    internal abstract void Arrange(int axis, bool force);

    protected internal override void OnEnabled() => LayoutPass.Add(this);
    protected internal override void OnDisabled() => LayoutPass.Leave(this);
    protected internal override void OnChildrenChanged() => LayoutPass.Mark();
}

/// <summary>Sets the size of its rectangle to that of the content.</summary>
public class ContentFit : LayoutPart
{
    [Kept] bool width, height;
    public bool Width { get => width; set { width = value; LayoutPass.Mark(); } }
    public bool Height { get => height; set { height = value; LayoutPass.Mark(); } }

    internal bool SetsSize(int axis) => axis == 0 ? width : height;

    internal override void Arrange(int axis, bool force)
    {
        if (!SetsSize(axis) || At.Box is not { } box || LayoutGroup.IsSizedByGroup(box, axis)) return;
        float wanted = SizeRequests.Get(box, axis).Preferred;
        if (axis == 0 && box.Width != wanted) box.Width = wanted;
        if (axis == 1 && box.Height != wanted) box.Height = wanted;
    }
}

/// <summary>Finds the size that a rectangle needs: from its layout element, group, text or image.</summary>
static class SizeRequests
{
    internal static SizeRequest Get(UIRect box, int axis)
    {
        float least = 0, liked = 0, flexible = 0;
        foreach (var part in box.Owner.Parts)
        {
            if (part.IsDestroyed || !part.Enabled) continue;
            if (part is LayoutGroup group)
            {
                var wish = group.GetWantedSize(axis);
                least = MathF.Max(least, wish.Minimum);
                liked = MathF.Max(liked, wish.Preferred);
                flexible = MathF.Max(flexible, wish.Flexible);
            }
            else if (part is Label label) liked = MathF.Max(liked, axis == 0 ? label.PreferredWidth : label.PreferredHeight);
            else if (part is Picture { Shown: { } sprite, Kind: PictureKind.Simple or PictureKind.Filled })
                liked = MathF.Max(liked, axis == 0 ? sprite.Size.X : sprite.Size.Y);
        }
        foreach (var part in box.Owner.Parts)
        {
            if (part is not LayoutElement { IsDestroyed: false, Enabled: true } element) continue;
            var (min, preferred, flex) = axis == 0 ? (element.MinWidth, element.PreferredWidth, element.FlexibleWidth)
                : (element.MinHeight, element.PreferredHeight, element.FlexibleHeight);
            if (min >= 0) least = min;
            if (preferred >= 0) liked = preferred;
            if (flex >= 0) flexible = flex;
        }
        return new(least, MathF.Max(least, liked), flexible);
    }

    /// <summary>The current size, or the one that the rectangle will get in this pass.</summary>
    internal static float Size(UIRect box, int axis) =>
        box.Owner.Get<ContentFit>() is { Enabled: true } fit && fit.SetsSize(axis) ? Get(box, axis).Preferred : axis == 0 ? box.Width : box.Height;
}

/// <summary>
/// Updates the layout of the interface once per frame, if something has changed. Code that needs the result earlier calls <see cref="Now"/>.
/// </summary>
public static class LayoutPass
{
    static readonly List<LayoutPart> parts = [];
    static bool isOutdated;

    /// <summary>Call this after a change of size, text, children or layout settings.</summary>
    public static void Mark() => isOutdated = true;

    internal static void Add(LayoutPart part) { parts.Add(part); isOutdated = true; }
    internal static void Leave(LayoutPart part) { parts.Remove(part); isOutdated = true; }

    /// <summary>Updates the layout of the rectangle and its descendants now, not at the end of the frame.</summary>
    public static void Now(UIRect box)
    {
        var below = box.Owner.FindAllBelow<LayoutPart>();
        Order(below);
        for (int axis = 0; axis < 2; axis++)
            foreach (var part in below) if (part.Enabled) Guard(part, axis, true);
    }

    /// <summary>Updates the whole layout if it is outdated. Also called before reading a size that depends on it.</summary>
    internal static void Run()
    {
        if (!isOutdated) return;
        isOutdated = false;
        Order(parts);
        for (int axis = 0; axis < 2; axis++)
            for (int i = 0; i < parts.Count; i++) Guard(parts[i], axis, false);
        isOutdated = false;
    }

    /// <summary>Sorts parents before children, and components that set their own size before groups. In this order a single pass is enough.</summary>
    static void Order(List<LayoutPart> some)
    {
        foreach (var part in some)
        {
            part.Depth = part is ContentFit ? 0 : 1;
            for (var at = part.At.Parent; at is not null; at = at.Parent) part.Depth += 2;
        }
        some.Sort(static (a, b) => a.Depth - b.Depth);
    }

    static void Guard(LayoutPart part, int axis, bool force)
    {
        try { part.Arrange(axis, force); }
        catch (Exception failure) { TreeHooks.Report(failure, part, "Arrange"); }
    }

    internal static void Reset()
    {
        parts.Clear();
        isOutdated = false;
    }
}
