namespace Groundwork;

/// <summary>The size that a widget needs on one axis: minimum, preferred, and its share of free space.</summary>
public readonly record struct SizeRequest(float Minimum, float Preferred, float Flexible);

/// <summary>The size that a widget requests from the surrounding layout group. Negative values are not set.</summary>
public class LayoutElement : Component
{
    [Kept] bool ignored;
    [Kept] float minWidth = -1, minHeight = -1, preferredWidth = -1, preferredHeight = -1, flexibleWidth = -1, flexibleHeight = -1;

    /// <summary>True if the group doesn't arrange this widget.</summary>
    public bool Ignored { get => ignored; set { ignored = value; LayoutPass.Invalidate(); } }
    public virtual float MinWidth { get => minWidth; set => Set(ref minWidth, value); }
    public virtual float MinHeight { get => minHeight; set => Set(ref minHeight, value); }
    public virtual float PreferredWidth { get => preferredWidth; set => Set(ref preferredWidth, value); }
    public virtual float PreferredHeight { get => preferredHeight; set => Set(ref preferredHeight, value); }
    public float FlexibleWidth { get => flexibleWidth; set => Set(ref flexibleWidth, value); }
    public float FlexibleHeight { get => flexibleHeight; set => Set(ref flexibleHeight, value); }

    protected internal override void OnEnabled() => LayoutPass.Invalidate();
    protected internal override void OnDisabled() => LayoutPass.Invalidate();

    static void Set(ref float field, float value)
    {
        if (field == value) return;
        field = value;
        LayoutPass.Invalidate();
    }
}

/// <summary>Base of components that take part in the layout: they arrange their children or set their own size.</summary>
public abstract class LayoutComponent : Component
{
    internal int Depth;

    /// <summary>Arranges one axis: 0 is horizontal, 1 is vertical. Parents have already been arranged.</summary>
    internal abstract void Arrange(int axis, bool force);

    protected internal override void OnEnabled() => LayoutPass.Add(this);
    protected internal override void OnDisabled() => LayoutPass.Remove(this);
    protected internal override void OnChildrenChanged() => LayoutPass.Invalidate();
}

/// <summary>Sets the size of its rectangle to that of the content.</summary>
public class ContentFit : LayoutComponent
{
    [Kept] bool width, height;
    public bool Width { get => width; set { width = value; LayoutPass.Invalidate(); } }
    public bool Height { get => height; set { height = value; LayoutPass.Invalidate(); } }

    internal bool SetsSize(int axis) => axis == 0 ? width : height;

    internal override void Arrange(int axis, bool force)
    {
        if (!SetsSize(axis) || At.Rect is not { } box || LayoutGroup.IsSizedByGroup(box, axis)) return;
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
        float minimum = 0, preferredSize = 0, flexible = 0;
        foreach (var component in box.Owner.ComponentList)
        {
            if (component.IsDestroyed || !component.Enabled) continue;
            if (component is LayoutGroup group)
            {
                var request = group.GetWantedSize(axis);
                minimum = MathF.Max(minimum, request.Minimum);
                preferredSize = MathF.Max(preferredSize, request.Preferred);
                flexible = MathF.Max(flexible, request.Flexible);
            }
            else if (component is Label label) preferredSize = MathF.Max(preferredSize, axis == 0 ? label.PreferredWidth : label.PreferredHeight);
            else if (component is Picture { Shown: { } sprite, Kind: PictureKind.Simple or PictureKind.Filled })
                preferredSize = MathF.Max(preferredSize, axis == 0 ? sprite.Size.X : sprite.Size.Y);
        }
        foreach (var component in box.Owner.ComponentList)
        {
            if (component is not LayoutElement { IsDestroyed: false, Enabled: true } element) continue;
            var (min, preferred, flex) = axis == 0 ? (element.MinWidth, element.PreferredWidth, element.FlexibleWidth)
                : (element.MinHeight, element.PreferredHeight, element.FlexibleHeight);
            if (min >= 0) minimum = min;
            if (preferred >= 0) preferredSize = preferred;
            if (flex >= 0) flexible = flex;
        }
        return new(minimum, MathF.Max(minimum, preferredSize), flexible);
    }

    /// <summary>The current size, or the one that the rectangle will get in this pass.</summary>
    internal static float GetExpectedSize(UIRect box, int axis) =>
        box.Owner.Get<ContentFit>() is { Enabled: true } fit && fit.SetsSize(axis) ? Get(box, axis).Preferred : axis == 0 ? box.Width : box.Height;
}

/// <summary>
/// Updates the layout of the interface once per frame, if something has changed. Code that needs the result earlier calls <see cref="UpdateNow"/>.
/// </summary>
public static class LayoutPass
{
    static readonly List<LayoutComponent> components = [];
    static bool isOutdated;

    /// <summary>Call this after a change of size, text, children or layout settings.</summary>
    public static void Invalidate() => isOutdated = true;

    internal static void Add(LayoutComponent component) { components.Add(component); isOutdated = true; }
    internal static void Remove(LayoutComponent component) { components.Remove(component); isOutdated = true; }

    /// <summary>Updates the layout of the rectangle and its descendants now, not at the end of the frame.</summary>
    public static void UpdateNow(UIRect box)
    {
        var below = box.Owner.FindAllBelow<LayoutComponent>();
        SortParentsFirst(below);
        for (int axis = 0; axis < 2; axis++)
            foreach (var component in below) if (component.Enabled) TryArrange(component, axis, true);
    }

    /// <summary>Updates the whole layout if it is outdated. Also called before reading a size that depends on it.</summary>
    internal static void UpdateIfOutdated()
    {
        if (!isOutdated) return;
        isOutdated = false;
        SortParentsFirst(components);
        for (int axis = 0; axis < 2; axis++)
            for (int i = 0; i < components.Count; i++) TryArrange(components[i], axis, false);
        isOutdated = false;
    }

    /// <summary>Sorts parents before children, and components that set their own size before groups. In this order a single pass is enough.</summary>
    static void SortParentsFirst(List<LayoutComponent> components)
    {
        foreach (var component in components)
        {
            component.Depth = component is ContentFit ? 0 : 1;
            for (var at = component.At.Parent; at is not null; at = at.Parent) component.Depth += 2;
        }
        components.Sort(static (a, b) => a.Depth - b.Depth);
    }

    static void TryArrange(LayoutComponent component, int axis, bool force)
    {
        try { component.Arrange(axis, force); }
        catch (Exception failure) { TreeHooks.Report(failure, component, "Arrange"); }
    }

    internal static void Reset()
    {
        components.Clear();
        isOutdated = false;
    }
}
