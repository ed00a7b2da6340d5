namespace Groundwork;

public enum ListMove { Linear, In, Out, Both, Now }

/// <summary>Shows any number of rows with only as many cells as are visible, plus two.</summary>
[StepOrder(1)]
public class RecyclingList : Component
{
    public ScrollArea? Area;
    /// <summary>Space between rows, before the first and after the last one.</summary>
    public float Spacing, SpaceBefore, SpaceAfter;
    public bool Upright = true, Loops;
    public IListSource? Source;
    /// <summary>Called once, just before the list counts as ready. The list can already be filled then.</summary>
    public Action? Ready;
    public bool IsReady { get; private set; }

    readonly List<ListCell> visible = [];
    /// <summary>Start of each row, and at the end the total length.</summary>
    readonly List<float> starts = [], sizes = [];
    UIRect content = null!;
    CellStore store = null!;
    int rounds = 1, row, cell;
    ListCell? unplacedCell;
    bool isBuilding, mustRebuild, hasLoaded;
    float lastViewLength;
    (float From, float To, float Left, float Whole, ListMove How, Action? Done)? move;

    int Rows => sizes.Count;
    float RoundLength => starts.Count == 0 ? 0 : starts[^1];
    public virtual float ViewLength => Area.IfAlive() is { } area ? Upright ? area.Viewport.Height : area.Viewport.Width : 0;
    float ContentLength => Rows == 0 ? SpaceBefore + SpaceAfter : SpaceBefore + RoundLength * rounds - Spacing + SpaceAfter;
    /// <summary>Length of the content that isn't visible; negative if there is free space.</summary>
    public virtual float ScrollLength => ContentLength - ViewLength;
    public virtual IReadOnlyList<ListCell> VisibleCells => visible;
    public UIRect? Content => content.IfAlive();

    /// <summary>Distance from the start of the content to the start of the visible area.</summary>
    public virtual float Position
    {
        get => content.IfAlive() is not { } box ? 0 : Upright ? box.Anchored.Y : -box.Anchored.X;
        set
        {
            if (content.IfAlive() is null || Area.IfAlive() is not { } area || float.IsNaN(value)) return;
            area.Speed = default;
            float last = Rows == 0 ? 0 : GetCellStart(Rows * rounds - 1);
            MoveContent(Math.Clamp(value, 0, MathF.Max(0, last)) - Position);
            UpdateCells();
        }
    }

    void MoveContent(float distance) { if (distance != 0) Area!.MoveContent(Upright ? new(0, distance) : new(-distance, 0)); }

    protected internal override void OnCreated()
    {
        Area = Area.IfAlive() ?? Owner.FindAbove<ScrollArea>(true) ?? Owner.FindBelow<ScrollArea>(true) ?? Add<ScrollArea>();
        content = Area.Content = Area.Content.IfAlive() ?? new TreeObject("Content", Area.Viewport.At).Add<UIRect>(box => box.Stretch());
        (Area.Horizontal, Area.Vertical) = (!Upright, Upright);
        if (Upright) (content.AnchorMin, content.AnchorMax, content.Pivot) =
            (content.AnchorMin with { Y = 1 }, content.AnchorMax with { Y = 1 }, content.Pivot with { Y = 1 });
        else (content.AnchorMin, content.AnchorMax, content.Pivot) =
            (content.AnchorMin with { X = 0 }, content.AnchorMax with { X = 0 }, content.Pivot with { X = 0 });
        content.Anchored = Upright ? content.Anchored with { Y = 0 } : content.Anchored with { X = 0 };
        UpdateContentLength();
        var hiddenParent = new TreeObject("Recycled", Area.Viewport.At) { Active = false };
        hiddenParent.Add<UIRect>();
        store = new(hiddenParent.At);
        Area.Moved += UpdateCells;
        var ready = Ready;
        Ready = null;
        ready?.Invoke();
        IsReady = true;
    }

    protected internal override void OnDestroyed() { if (Area is not null) Area.Moved -= UpdateCells; }

    void UpdateContentLength()
    {
        if (Upright) content.Height = ContentLength; else content.Width = ContentLength;
        lastViewLength = ViewLength;
    }

    /// <summary>Reads all rows again and creates the visible cells. <c>fraction</c> is the new scroll position from 0 to 1.</summary>
    public virtual void Reload(float fraction = 0) => Reload(hidden => hidden * Math.Clamp(fraction, 0, 1));

    /// <param name="start">Returns the new scroll position for the length that isn't visible.</param>
    public void Reload(Func<float, float> start)
    {
        if (Source is not { } source || store is null) return;
        if (isBuilding) { mustRebuild = true; return; }
        // A layout group may still have to set the size of the list.
        LayoutPass.UpdateIfOutdated();
        move = null;
        while (visible.Count > 0) RemoveCell(visible.Count - 1);
        starts.Clear();
        sizes.Clear();
        float at = 0;
        for (int i = 0, count = source.Count; i < count; i++)
        {
            starts.Add(at);
            sizes.Add(MathF.Max(0, source.GetRowSize(i)));
            at += sizes[i] + Spacing;
        }
        starts.Add(at);
        // A looping list shows the rows several times. The view starts near the second round, and there must be enough rows after it.
        rounds = Loops && at > 0 ? 2 + (int)MathF.Ceiling(MathF.Max(at, ViewLength) / at) : 1;
        UpdateContentLength();
        float hidden = MathF.Max(0, ScrollLength);
        float distance = (Loops && at > 0 ? GetRowStart(0) : Math.Clamp(start(hidden), 0, hidden)) - Position;
        // A list that stays where it is goes on gliding.
        if (distance != 0) Area!.Speed = default;
        MoveContent(distance);
        UpdateCells();
        bool first = !hasLoaded;
        hasLoaded = true;
        source.OnCellsReady(first);
    }

    public virtual void RefreshVisible()
    {
        foreach (var one in visible.ToArray())
            try { if (!one.IsDestroyed) one.Refresh(); }
            catch (Exception failure) { TreeHooks.Report(failure, one, "Refresh"); }
        Source?.OnCellsReady(false);
    }

    /// <summary>Returns an unused cell of the template's kind, or a new copy. Called by the source.</summary>
    public virtual ListCell GetCell(ListCell template)
    {
        if (template.Kind == "") template.Kind = $"{template.Name} {template.Id}";
        var kind = template.Kind;
        if (store.Take(kind) is { } kept) kept.At.SetParent(content.At, false);
        else
        {
            kept = template.Owner.Copy(content.At).Get<ListCell>()!;
            kept.Kind = kind;
            // For templates outside the list only the width of the cell is used, not its position.
            if (template.At.Parent != content.At && kept.At.Rect is { } box) CentreCell(box);
        }
        (kept.DataIndex, kept.CellIndex, kept.Shown) = (row, cell, true);
        return unplacedCell = kept;
    }

    void CentreCell(UIRect box)
    {
        float pivotOffset = (Upright ? box.Pivot.X : box.Pivot.Y) - .5f, size = Upright ? box.Width : box.Height;
        bool isStretched = Upright ? box.AnchorMin.X != box.AnchorMax.X : box.AnchorMin.Y != box.AnchorMax.Y;
        var (from, to) = isStretched ? (0f, 1f) : (.5f, .5f);
        float shift = isStretched ? pivotOffset * (Upright ? box.SizeDelta.X : box.SizeDelta.Y) : pivotOffset * size;
        if (Upright) (box.AnchorMin, box.AnchorMax, box.Anchored) =
            (box.AnchorMin with { X = from }, box.AnchorMax with { X = to }, box.Anchored with { X = shift });
        else (box.AnchorMin, box.AnchorMax, box.Anchored) =
            (box.AnchorMin with { Y = from }, box.AnchorMax with { Y = to }, box.Anchored with { Y = shift });
    }

    int WrapIndex(int index) => Rows == 0 ? 0 : (index % Rows + Rows) % Rows;

    /// <summary>The position at which a row starts. Looping lists accept any number.</summary>
    public virtual float GetRowStart(int row) =>
        Rows == 0 ? SpaceBefore : Loops ? SpaceBefore + RoundLength + starts[WrapIndex(row)] : SpaceBefore + starts[Math.Clamp(row, 0, Rows)];
    public float GetCellStart(int cell) =>
        Rows == 0 ? SpaceBefore : SpaceBefore + Math.DivRem(Math.Max(0, cell), Rows, out int row) * RoundLength + starts[row];
    /// <summary>The size of a row when the list was last reloaded; 0 for invalid rows.</summary>
    public virtual float GetRowSize(int row) => row >= 0 && row < Rows ? sizes[row] : 0;

    /// <summary>Scrolls until the row is at the start of the visible area, or to the end of the list.</summary>
    public virtual void MoveTo(int row, float seconds, ListMove how = ListMove.Out, Action? done = null) =>
        ScrollTo(MathF.Min(GetRowStart(row), MathF.Max(0, ScrollLength)), seconds, how, done);

    public void ScrollTo(float position, float seconds, ListMove how = ListMove.Out, Action? done = null)
    {
        move = null;
        if (seconds <= 0 || how == ListMove.Now) { Position = position; done?.Invoke(); return; }
        move = (Position, position, seconds, seconds, how, done);
    }

    protected internal override void OnLateStep()
    {
        if (mustRebuild) { mustRebuild = false; Reload(); }
        if (move is not null) Advance(Clocks.RawStep);
        LayoutPass.UpdateIfOutdated();
        if (lastViewLength != ViewLength) { lastViewLength = ViewLength; UpdateCells(); }
    }

    void Advance(float step)
    {
        var (from, to, left, whole, how, done) = move!.Value;
        // Dragging the list ends the movement.
        if (Area!.Dragged) { move = null; return; }
        left = MathF.Max(0, left - step);
        float fraction = 1 - left / whole;
        move = left > 0 ? (from, to, left, whole, how, done) : null;
        Position = from + (to - from) * how switch
        {
            ListMove.In => fraction * fraction,
            ListMove.Out => 1 - (1 - fraction) * (1 - fraction),
            ListMove.Both => fraction < .5f ? 2 * fraction * fraction : 1 - 2 * (1 - fraction) * (1 - fraction),
            _ => fraction,
        };
        if (left == 0) done?.Invoke();
    }

    /// <summary>Called after scrolling. Removes cells that are no longer visible and adds those that are.</summary>
    void UpdateCells()
    {
        if (isBuilding || store is null || Source is null) return;
        isBuilding = true;
        try
        {
            if (Loops && Rows > 0) ReturnToMiddle();
            AddMissingCells();
        }
        finally { isBuilding = false; }
    }

    /// <summary>In a looping list, moves the view back to the middle round. The player doesn't notice, because the same rows are visible.</summary>
    void ReturnToMiddle()
    {
        float position = Position - SpaceBefore;
        int roundShift = position < RoundLength * .5f ? 1 : position >= RoundLength * 1.5f ? -1 : 0;
        if (roundShift == 0 || RoundLength <= 0) return;
        MoveContent(roundShift * RoundLength);
        if (move is { } moving) move = moving with { From = moving.From + roundShift * RoundLength, To = moving.To + roundShift * RoundLength };
        foreach (var one in visible) { one.CellIndex += roundShift * Rows; PlaceCell(one); }
    }

    void AddMissingCells()
    {
        int all = Rows * rounds;
        float from = Position, to = from + ViewLength;
        int first = all == 0 ? 0 : FindCellAt(from), end = first;
        while (end < all && GetCellStart(end) < to) end++;
        for (int i = visible.Count - 1; i >= 0; i--)
            if (visible[i].IsDestroyed) visible.RemoveAt(i);
            else if (visible[i].CellIndex < first || visible[i].CellIndex >= end) RemoveCell(i);
        for (int i = first; i < end; i++)
            if (i - first >= visible.Count || visible[i - first].CellIndex != i) AddCell(i, i - first);
    }

    /// <summary>The first cell that ends after this position.</summary>
    int FindCellAt(float position)
    {
        int low = 0, high = Rows * rounds - 1;
        while (low < high)
        {
            int middle = (low + high) / 2;
            if (GetCellStart(middle) + sizes[middle % Rows] > position) high = middle; else low = middle + 1;
        }
        return low;
    }

    void AddCell(int index, int at)
    {
        (row, cell, unplacedCell) = (index % Rows, index, null);
        ListCell? newCell = null;
        try { newCell = Source!.GetCell(this, row, cell); }
        catch (Exception failure) { LogBook.Exception(failure, $"List {Name}, row {row}"); }
        // If the source failed, use the cell that it has taken, or an empty one, so that the other rows stay in place.
        newCell ??= unplacedCell ?? GetCell(CreateEmptyCell());
        (newCell.DataIndex, newCell.CellIndex, newCell.Shown) = (index % Rows, index, true);
        visible.Insert(at = Math.Min(at, visible.Count), newCell);
        // Keeps the child objects in the order of the rows.
        newCell.At.Order = at == 0 ? 0 : visible[at - 1].At.Order + 1;
        PlaceCell(newCell);
        newCell.Owner.Active = true;
    }

    ListCell CreateEmptyCell()
    {
        var blank = TreeObject.CreateTemplate("Blank");
        blank.Add<UIRect>();
        return blank.Add<ListCell>(cell => cell.Kind = "Blank");
    }

    void RemoveCell(int at)
    {
        var one = visible[at];
        visible.RemoveAt(at);
        if (!one.IsDestroyed) store.Store(one);
    }

    void PlaceCell(ListCell one)
    {
        var box = one.At.Rect ?? one.Add<UIRect>();
        float size = sizes[one.DataIndex], start = GetCellStart(one.CellIndex);
        if (Upright)
        {
            (box.AnchorMin, box.AnchorMax) = (box.AnchorMin with { Y = 1 }, box.AnchorMax with { Y = 1 });
            box.SizeDelta = box.SizeDelta with { Y = size };
            box.Anchored = box.Anchored with { Y = -start - size * (1 - box.Pivot.Y) };
        }
        else
        {
            (box.AnchorMin, box.AnchorMax) = (box.AnchorMin with { X = 0 }, box.AnchorMax with { X = 0 });
            box.SizeDelta = box.SizeDelta with { X = size };
            box.Anchored = box.Anchored with { X = start + size * box.Pivot.X };
        }
    }
}
