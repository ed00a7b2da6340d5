namespace Groundwork;

/// <summary>What a list asks for: how many rows, how large, and a cell for a row.</summary>
public interface IListSource
{
    int Count { get; }
    float SizeOf(int row);
    ListCell CellFor(RecyclingList list, int row, int cell);
    void OnBuilt(bool firstEver);
}

/// <summary>A row's widget, taken from the recycled ones whenever it can be.</summary>
public class ListCell : Component
{
    /// <summary>Cells of the same kind replace each other.</summary>
    public string Kind = "";
    public int DataIndex { get; internal set; }
    public int CellIndex { get; internal set; }
    public bool Shown { get; internal set; }
    /// <summary>Free for the source.</summary>
    public int Index;
    public virtual void Refresh() { }
}

public enum ListMove { Linear, In, Out, Both }

/// <summary>Shows any number of rows with no more cells than are visible plus two.</summary>
public class RecyclingList : Component
{
    public ScrollArea? Area;
    public float Spacing;
    public bool Upright = true, Loops;
    public IListSource? Source;
    /// <summary>Called once at the end of its own creation, before it counts as ready; a reload from inside works.</summary>
    public Action? Ready;
    public bool IsReady { get; private set; }
    public virtual float Position { get; set; }
    public virtual float ScrollLength => 0;
    public virtual float ViewLength => 0;
    public virtual IReadOnlyList<ListCell> VisibleCells => [];
    public virtual void Reload(float share = 0) { }
    public virtual void RefreshVisible() { }
    public virtual ListCell Take(ListCell template) => throw new InvalidOperationException("A list without rows");
    public virtual float StartOf(int row) => 0;
    public virtual float SizeOf(int row) => 0;
    public virtual void MoveTo(int row, float seconds, ListMove how = ListMove.Out, Action? done = null) { }
}
