namespace Groundwork;

/// <summary>Provides the rows of a <see cref="RecyclingList"/>: their number, sizes and cells.</summary>
public interface IListSource
{
    int Count { get; }
    float GetRowSize(int row);
    /// <summary>Takes a cell from the list for one of the list's templates and fills it. If it returns null, the row stays empty.</summary>
    ListCell? GetCell(RecyclingList list, int row, int cell);
    /// <summary>Called after the visible cells were created or refreshed.</summary>
    void OnCellsReady(bool firstEver);
}

/// <summary>The widget for a row. It is reused for other rows.</summary>
public class ListCell : Component
{
    /// <summary>Cells are only reused for rows of the same kind.</summary>
    public string Kind = "";
    public int DataIndex { get; internal set; }
    /// <summary>Index among all cells. Only differs from the row in a list that loops.</summary>
    public int CellIndex { get; internal set; }
    public bool Shown { get; internal set; }
    /// <summary>Can be used freely by the source.</summary>
    public int Index;
    public virtual void Refresh() { }
}

/// <summary>Unused cells, kept for later rows of the same kind.</summary>
sealed class CellStore(Transform hiddenParent)
{
    readonly List<ListCell> cells = [];

    internal void Store(ListCell cell)
    {
        cell.Shown = false;
        cell.Owner.Active = false;
        cell.At.SetParent(hiddenParent, false);
        cells.Add(cell);
    }

    internal ListCell? Take(string kind)
    {
        for (int at = cells.Count - 1; at >= 0; at--)
        {
            var found = cells[at];
            if (!found.IsDestroyed && found.Kind != kind) continue;
            cells.RemoveAt(at);
            if (!found.IsDestroyed) return found;
        }
        return null;
    }
}
