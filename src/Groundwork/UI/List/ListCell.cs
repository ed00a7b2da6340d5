namespace Groundwork;

/// <summary>What a list asks for: how many rows, how large, and a cell for a row.</summary>
public interface IListSource
{
    int Count { get; }
    float SizeOf(int row);
    /// <summary>Takes a cell from the list by one of its templates and fills it; none leaves the row empty.</summary>
    ListCell? CellFor(RecyclingList list, int row, int cell);
    /// <summary>After every reload and every refresh of the visible cells.</summary>
    void OnBuilt(bool firstEver);
}

/// <summary>A row's widget, taken from the recycled ones whenever it can be.</summary>
public class ListCell : Component
{
    /// <summary>Cells of the same kind replace each other.</summary>
    public string Kind = "";
    public int DataIndex { get; internal set; }
    /// <summary>Its place among the cells; differs from the row only in a list that loops.</summary>
    public int CellIndex { get; internal set; }
    public bool Shown { get; internal set; }
    /// <summary>Free for the source.</summary>
    public int Index;
    public virtual void Refresh() { }
}

/// <summary>Cells that went out of sight, kept for the next row of their kind.</summary>
sealed class CellStore(Placement shelf)
{
    readonly List<ListCell> cells = [];

    internal void Put(ListCell cell)
    {
        cell.Shown = false;
        cell.Owner.Active = false;
        cell.At.SetParent(shelf, false);
        cells.Add(cell);
    }

    internal ListCell? Take(string kind)
    {
        for (int at = cells.Count - 1; at >= 0; at--)
        {
            var found = cells[at];
            if (!found.Gone && found.Kind != kind) continue;
            cells.RemoveAt(at);
            if (!found.Gone) return found;
        }
        return null;
    }
}
