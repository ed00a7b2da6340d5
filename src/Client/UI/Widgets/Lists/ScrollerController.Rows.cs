/// <summary>
/// Finds rows and scrolls to them. <see cref="JumpIndex(int)"/>, <see cref="GetCellSize"/> and <see cref="GetPreScrollSize"/> take the position
/// in the list. All other methods take the index that the window gave to the row.
/// </summary>
public partial class ScrollerController
{
    /// <summary>Scrolls until the row is at the start of the visible area, or to the end of the list.</summary>
    public void JumpIndex(int index)
    {
        float offset = 0;
        JumpIndex(index, ref offset);
    }

    /// <param name="offset">Receives the distance between the row and the start of the visible area.</param>
    public void JumpIndex(int index, ref float offset)
    {
        if (!inited) { cacheJump = index; return; }
        if (!m_Scorller.Loops && (index < 0 || index >= _data.Count)) return;
        float start = m_Scorller.GetRowStart(index), reached = MathF.Min(start, HiddenLength);
        m_Scorller.Position = reached;
        offset = start - reached;
    }

    public void JumpIndex(float _delta, float _time, ListMove tweenType) { if (inited) m_Scorller.ScrollTo(m_Scorller.Position + _delta, _time, tweenType); }

    public float GetCellSize(int _dataIndex) => inited ? m_Scorller.GetRowSize(_dataIndex) : 0;

    /// <summary>Total size of all rows up to this one, without gaps.</summary>
    public float GetPreScrollSize(int index)
    {
        float sum = 0;
        for (int row = 0; row <= index && row < _data.Count; row++) sum += GetCellViewSize(row);
        return sum;
    }

    /// <summary>True if the start of the row is above or left of the visible area.</summary>
    [PublicApi] public bool OutOfStartView(int index) => m_Scorller.GetCellStart(index) < m_Scorller.Position;

    public CellView? GetActiveCellView(int _index) => Find(_index, null);
    public CellView? GetActiveCellView(int _index, ScrollerDataType type) => Find(_index, type);
    public bool IsDisplay(int index) => Find(index, null) is not null;
    public bool IsDisplay(int index, out CellView? _cell) => (_cell = Find(index, null)) is not null;
    public void RefreshSingleCellView(int _index) => Find(_index, null)?.RefreshCellView();

    CellView? Find(int index, ScrollerDataType? type)
    {
        var cells = m_Scorller.VisibleCells;
        for (int i = 0; i < cells.Count; i++)
            if (cells[i] is CellView cell && cell.index == index && (type is null || cell.type == type)) return cell;
        return null;
    }
}
