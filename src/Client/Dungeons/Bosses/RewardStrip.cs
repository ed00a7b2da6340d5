namespace Vexal.UI;

/// <summary>A row of items. It can be scrolled if it has more items than fit.</summary>
public class RewardStrip : Component
{
    const int VisibleItems = 6;

    ScrollArea m_Scroll;
    TreeObject m_Root;
    readonly List<DungeonRewardBehavour> cells = [];

    public void Show(ServerItem[]? items)
    {
        int count = items?.Length ?? 0;
        while (cells.Count < count && UIUtility.CreateWidget(nameof(DungeonRewardBehavour))?.Get<DungeonRewardBehavour>() is { } cell)
        {
            cell.At.SetParentEx(m_Root.At, Vector3.Zero, Quaternion.Identity, Vector3.One);
            cells.Add(cell);
        }
        m_Scroll.Horizontal = count > VisibleItems;
        m_Scroll.HorizontalPosition = 0;
        for (int i = 0; i < cells.Count; i++)
        {
            cells[i].SetActive(i < count);
            if (i < count) cells[i].Display(new Item(items![i].ItemID, items[i].Count));
        }
    }
}
