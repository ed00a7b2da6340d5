namespace Groundwork;

/// <summary>Base of groups that arrange their children. Inactive children take up no space.</summary>
public abstract class LayoutGroup : LayoutComponent
{
    [Kept] Vector4 padding;
    [Kept] TextAlignment align;
    /// <summary>
    /// The last arrangement on each axis. Children are only moved if the result is different, so that code can move a child temporarily.
    /// </summary>
    readonly List<(UIRect Child, float Place, float Size)>[] last = [[], []];
    readonly List<(UIRect Child, float Place, float Size)> next = [];
    protected readonly List<UIRect> Children = [];

    /// <summary>Left, bottom, right, top.</summary>
    public Vector4 Padding { get => padding; set { padding = value; LayoutPass.Invalidate(); } }
    /// <summary>Alignment of the children if there is free space.</summary>
    public TextAlignment Align { get => align; set { align = value; LayoutPass.Invalidate(); } }

    protected float PaddingBefore(int axis) => axis == 0 ? padding.X : padding.W;
    protected float PaddingTotal(int axis) => axis == 0 ? padding.X + padding.Z : padding.Y + padding.W;
    /// <summary>0 is left or top, 1 is right or bottom.</summary>
    protected float AlignmentShare(int axis) => (axis == 0 ? (int)align % 3 : (int)align / 3) / 2f;
    protected float InnerSize(int axis) => At.Rect is { } box ? (axis == 0 ? box.Width : box.Height) - PaddingTotal(axis) : 0;

    /// <summary>The size that the group needs for all its children.</summary>
    internal abstract SizeRequest GetWantedSize(int axis);
    protected abstract void ArrangeChildren(int axis);
    /// <summary>True if the group sets the size of its children on this axis.</summary>
    protected abstract bool SetsChildSize(int axis);

    internal static bool IsSizedByGroup(UIRect box, int axis) =>
        box.At.Parent?.Owner.Get<LayoutGroup>() is { IsActiveAndEnabled: true } group && group.SetsChildSize(axis)
            && box.Owner.Get<LayoutElement>() is not { Ignored: true, Enabled: true };

    protected void Gather()
    {
        Children.Clear();
        foreach (var child in At.Children)
            if (child.Owner.Active && child.Rect is { } box && child.Owner.Get<LayoutElement>() is not { Ignored: true, Enabled: true })
                Children.Add(box);
    }

    /// <summary>Places a child at a distance from the left or top edge of the group.</summary>
    protected void PlaceChild(UIRect child, float position, float size) => next.Add((child, position, size));

    internal sealed override void Arrange(int axis, bool force)
    {
        next.Clear();
        Gather();
        ArrangeChildren(axis);
        if (!force && IsUnchanged(last[axis], axis)) return;
        last[axis].Clear();
        last[axis].AddRange(next);
        foreach (var (child, place, size) in next) Set(child, axis, place, size, SetsChildSize(axis));
    }

    bool IsUnchanged(List<(UIRect Child, float Place, float Size)> before, int axis)
    {
        if (before.Count != next.Count) return false;
        for (int i = 0; i < next.Count; i++)
            if (!ReferenceEquals(before[i].Child, next[i].Child) || before[i].Place != next[i].Place || before[i].Size != next[i].Size) return false;
        if (SetsChildSize(axis))
            foreach (var (child, _, size) in next) if ((axis == 0 ? child.Width : child.Height) != size) return false;
        return true;
    }

    static void Set(UIRect child, int axis, float position, float size, bool setsSize)
    {
        if (axis == 0)
        {
            (child.AnchorMin, child.AnchorMax) = (child.AnchorMin with { X = 0 }, child.AnchorMax with { X = 0 });
            if (setsSize || child.Width != size) child.Width = size;
            child.Anchored = child.Anchored with { X = position + size * child.Pivot.X };
        }
        else
        {
            (child.AnchorMin, child.AnchorMax) = (child.AnchorMin with { Y = 1 }, child.AnchorMax with { Y = 1 });
            if (setsSize || child.Height != size) child.Height = size;
            child.Anchored = child.Anchored with { Y = -position - size * (1 - child.Pivot.Y) };
        }
    }
}

/// <summary>Arranges its children in a row or column.</summary>
public class StackGroup : LayoutGroup
{
    [Kept] bool upright = true, sizesWidth, sizesHeight, stretchesWidth, stretchesHeight;
    [Kept] float spacing;
    [Kept] bool keepsPlaces;
    readonly List<(UIRect? Child, float Length)> places = [];

    public bool Upright { get => upright; set { upright = value; LayoutPass.Invalidate(); } }
    public float Spacing { get => spacing; set { spacing = value; LayoutPass.Invalidate(); } }
    /// <summary>
    /// For buttons that come and go while the player looks at them: a new one takes a free place or the next one, and the others don't move.
    /// </summary>
    public bool KeepsPlaces { get => keepsPlaces; set { keepsPlaces = value; LayoutPass.Invalidate(); } }
    /// <summary>True if the group sets the size of its children, not only their position.</summary>
    public bool SizesWidth { get => sizesWidth; set { sizesWidth = value; LayoutPass.Invalidate(); } }
    public bool SizesHeight { get => sizesHeight; set { sizesHeight = value; LayoutPass.Invalidate(); } }
    /// <summary>True to distribute free space among the children.</summary>
    public bool StretchesWidth { get => stretchesWidth; set { stretchesWidth = value; LayoutPass.Invalidate(); } }
    public bool StretchesHeight { get => stretchesHeight; set { stretchesHeight = value; LayoutPass.Invalidate(); } }

    protected override bool SetsChildSize(int axis) => axis == 0 ? sizesWidth : sizesHeight;
    bool StretchesChildren(int axis) => axis == 0 ? stretchesWidth : stretchesHeight;
    bool IsMainAxis(int axis) => axis == 1 == upright;

    SizeRequest GetChildSize(UIRect child, int axis)
    {
        SizeRequest request;
        if (SetsChildSize(axis)) request = SizeRequests.Get(child, axis);
        else { float size = SizeRequests.GetExpectedSize(child, axis); request = new(size, size, 0); }
        return StretchesChildren(axis) ? request with { Flexible = MathF.Max(1, request.Flexible) } : request;
    }

    internal override SizeRequest GetWantedSize(int axis)
    {
        Gather();
        float minimum = 0, preferred = 0, flexible = 0;
        for (int i = 0; i < Children.Count; i++)
        {
            var request = GetChildSize(Children[i], axis);
            if (IsMainAxis(axis))
            {
                float gap = i > 0 ? spacing : 0;
                minimum = minimum + request.Minimum + gap;
                preferred = preferred + request.Preferred + gap;
                flexible = flexible + request.Flexible;
            }
            else
                (minimum, preferred, flexible) =
                    (MathF.Max(minimum, request.Minimum), MathF.Max(preferred, request.Preferred), MathF.Max(flexible, request.Flexible));
        }
        return new(minimum + PaddingTotal(axis), preferred + PaddingTotal(axis), flexible);
    }

    protected override void ArrangeChildren(int axis)
    {
        if (!IsMainAxis(axis)) ArrangeCrossAxis(axis);
        else if (keepsPlaces) ArrangePlaces(axis);
        else ArrangeMainAxis(axis);
    }

    /// <summary>Closes the gaps between the children.</summary>
    public void ForgetPlaces()
    {
        places.Clear();
        LayoutPass.Invalidate();
    }

    void ArrangePlaces(int axis)
    {
        bool isFromEnd = AlignmentShare(axis) == 1;
        if (isFromEnd) Children.Reverse();
        for (int i = 0; i < places.Count; i++) if (!Children.Contains(places[i].Child!)) places[i] = places[i] with { Child = null };
        foreach (var child in Children)
        {
            if (places.Exists(place => place.Child == child)) continue;
            float length = GetChildSize(child, axis).Preferred;
            int free = places.FindIndex(place => place.Child is null && place.Length >= length);
            if (free < 0) places.Add((child, length)); else places[free] = places[free] with { Child = child };
        }
        float at = 0;
        foreach (var (child, length) in places)
        {
            if (child is not null) PlaceChild(child, PaddingBefore(axis) + (isFromEnd ? InnerSize(axis) - at - length : at), length);
            at += length + spacing;
        }
    }

    void ArrangeCrossAxis(int axis)
    {
        float space = InnerSize(axis);
        foreach (var child in Children)
        {
            var request = GetChildSize(child, axis);
            float size = !SetsChildSize(axis) ? request.Preferred : request.Flexible > 0 ? MathF.Max(space, request.Minimum)
                : Math.Clamp(space, request.Minimum, request.Preferred);
            PlaceChild(child, PaddingBefore(axis) + (space - size) * AlignmentShare(axis), size);
        }
    }

    void ArrangeMainAxis(int axis)
    {
        var total = GetWantedSize(axis);
        float space = InnerSize(axis) + PaddingTotal(axis), extra = space - total.Preferred, at = PaddingBefore(axis);
        if (extra > 0 && total.Flexible == 0) at += extra * AlignmentShare(axis);
        float squeeze = extra >= 0 || total.Preferred == total.Minimum ? 1
            : Math.Clamp((space - total.Minimum) / (total.Preferred - total.Minimum), 0, 1);
        foreach (var child in Children)
        {
            var request = GetChildSize(child, axis);
            float cellLength = request.Minimum + (request.Preferred - request.Minimum) * squeeze
                + (extra > 0 && total.Flexible > 0 ? extra * request.Flexible / total.Flexible : 0);
            float size = SetsChildSize(axis) ? cellLength : request.Preferred;
            PlaceChild(child, at + (cellLength - size) * AlignmentShare(axis), size);
            at += cellLength + spacing;
        }
    }
}

/// <summary>Arranges its children in cells of equal size, row by row.</summary>
public class GridGroup : LayoutGroup
{
    [Kept] Vector2 cellSize = new(100, 100), spacing;
    [Kept] int columns, rows;

    public Vector2 CellSize { get => cellSize; set { cellSize = value; LayoutPass.Invalidate(); } }
    public Vector2 Spacing { get => spacing; set { spacing = value; LayoutPass.Invalidate(); } }
    /// <summary>0 for as many as fit.</summary>
    public int Columns { get => columns; set { columns = value; LayoutPass.Invalidate(); } }
    /// <summary>If above 0, the grid is filled column by column, with this many cells in each.</summary>
    public int Rows { get => rows; set { rows = value; LayoutPass.Invalidate(); } }

    protected override bool SetsChildSize(int axis) => true;
    static float GetAxisValue(Vector2 both, int axis) => axis == 0 ? both.X : both.Y;
    static int DivideUp(int count, int by) => (count + by - 1) / by;

    (int Across, int Up) GetCellCounts()
    {
        int count = Math.Max(1, Children.Count);
        if (rows > 0) return (DivideUp(count, rows), Math.Min(rows, count));
        int across = columns > 0 ? columns : Math.Max(1, (int)MathF.Floor((InnerSize(0) + spacing.X + .001f) / MathF.Max(1, cellSize.X + spacing.X)));
        across = Math.Min(across, count);
        return (across, DivideUp(count, across));
    }

    float GetLength(int axis)
    {
        var (across, up) = GetCellCounts();
        int cells = axis == 0 ? across : up;
        return cells * GetAxisValue(cellSize, axis) + (cells - 1) * GetAxisValue(spacing, axis);
    }

    internal override SizeRequest GetWantedSize(int axis)
    {
        Gather();
        if (Children.Count == 0) return new(PaddingTotal(axis), PaddingTotal(axis), 0);
        // A grid without a fixed number of columns or rows requests a square, because the number that fits depends on the size it gets.
        float length = axis == 0 && columns == 0 && rows == 0 ? GetSquareWidth() : GetLength(axis);
        return new(axis == 0 && columns == 0 && rows == 0 ? PaddingTotal(0) + cellSize.X
            : length + PaddingTotal(axis), length + PaddingTotal(axis), 0);

        float GetSquareWidth() { int side = (int)MathF.Ceiling(MathF.Sqrt(Children.Count)); return side * cellSize.X + (side - 1) * spacing.X; }
    }

    protected override void ArrangeChildren(int axis)
    {
        if (Children.Count == 0) return;
        var (across, up) = GetCellCounts();
        float start = PaddingBefore(axis) + (InnerSize(axis) - GetLength(axis)) * AlignmentShare(axis), step = GetAxisValue(cellSize, axis)
            + GetAxisValue(spacing, axis);
        for (int i = 0; i < Children.Count; i++)
        {
            int column = rows > 0 ? i / up : i % across, row = rows > 0 ? i % up : i / across;
            PlaceChild(Children[i], start + (axis == 0 ? column : row) * step, GetAxisValue(cellSize, axis));
        }
    }
}
