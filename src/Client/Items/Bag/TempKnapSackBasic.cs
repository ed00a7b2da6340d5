namespace Vexal.UI;

/// <summary>Base of the bag and the depot: shows a pack as 20 lines of 5 slots.</summary>
public class TempKnapSackBasic : Window
{
    const int LineCount = 20;
    protected const int SlotsPerLine = 5;

    protected static PackModel Packs => PackModel.Instance;

    protected virtual void OnCreateGridLineCell(ScrollerController? gridCtrl)
    {
        if (gridCtrl.IfAlive() is not { } list) return;
        if (list.GetNumberOfCells() > 0) { list.m_Scorller.RefreshVisible(); return; }
        list.Refresh();
        for (int line = 0; line < LineCount; line++) list.AddCell(ScrollerDataType.Header, line);
        list.Restart();
    }

    protected virtual void OnPackCanUseGrid(PackType type) { }
    protected virtual void OnAddItemCell(PackType type, int index, int id) { }
    [PublicApi] protected virtual void OnFrenshItemCount(PackType type) { }
    [PublicApi] protected virtual void ClearBagItem(PackType type) { }
    [PublicApi] protected virtual void ClearCurrentItem(PackType type, int index) { }

    /// <param name="selectGridIndex">Number of the pressed slot, counted from 1.</param>
    protected virtual void OnClickLockBtn(int selectGridIndex, SinglePack pack) => Packs.UnLockPackGrid(selectGridIndex, pack.type);

    /// <summary>The slots of a line, each with its index in the pack.</summary>
    protected static IEnumerable<(GridCell Grid, int Index)> GetSlots(CellView line)
    {
        var grids = line.At.ChildList;
        for (int i = 0; i < grids.Length; i++) yield return (grids[i].Owner.GetOrAdd<GridCell>(), line.index * grids.Length + i);
    }

    /// <summary>Shows the lock if the slot isn't unlocked. The slot's number in the line is the last part of its layout name.</summary>
    protected void ShowLock(GridCell grid, CellView line, int index, SinglePack? pack)
    {
        int chosen = line.index * SlotsPerLine + grid.Owner.Name[^1] - '0';
        grid.ShowLock(pack is null || pack.unlockedGridCount < index + 1, pack is null ? null : () => OnClickLockBtn(chosen, pack));
    }
}
