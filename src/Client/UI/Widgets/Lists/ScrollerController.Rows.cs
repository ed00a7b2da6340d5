/// <summary>
/// Finding and reaching rows. <see cref="JumpIndex(int)"/>, <see cref="GetCellSize"/> and <see cref="GetPreScrollSize"/> count the rows
/// as they were added; all others take the number that the window gave a row.
/// </summary>
public partial class ScrollerController
{
    /// <summary>Scrolls until the row stands at the start of the view; the last page stays full.</summary>
    public void JumpIndex(int index)
    {
        float offset = 0;
        JumpIndex(index, ref offset);
    }

    /// <param name="offset">How far the row is from the start of the view after all.</param>
    public void JumpIndex(int index, ref float offset)
    {
        if (!inited) { cacheJump = index; return; }
        if (!m_Scorller.Loops && (index < 0 || index >= _data.Count)) return;
        float start = m_Scorller.StartOf(index), reached = MathF.Min(start, Hidden);
        m_Scorller.Position = reached;
        offset = start - reached;
    }

    public void JumpIndex(float _delta, float _time, ListMove tweenType) { if (inited) m_Scorller.Glide(m_Scorller.Position + _delta, _time, tweenType); }

    public float GetCellSize(int _dataIndex) => inited ? m_Scorller.SizeOf(_dataIndex) : 0;

    /// <summary>The sizes of all rows up to this one, without the gaps.</summary>
    public float GetPreScrollSize(int index)
    {
        float sum = 0;
        for (int row = 0; row <= index && row < _data.Count; row++) sum += GetCellViewSize(row);
        return sum;
    }

    /// <summary>The row has begun before the view does.</summary>
    [Spare] public bool OutOfStartView(int index) => m_Scorller.StartOfCell(index) < m_Scorller.Position;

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
