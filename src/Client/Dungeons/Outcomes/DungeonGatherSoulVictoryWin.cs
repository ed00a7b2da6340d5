namespace Vexal.UI;

/// <summary>Result of the soul dungeon. A few items are shown in a row, many in a list.</summary>
public class DungeonGatherSoulVictoryWin : DungeonVictoryWin
{
    const int MaxItemsInRow = 6, LastItemType = 61, FirstItemType = 63;

    ScrollerController m_ScrollerControl;
    TreeObject m_ContainerItems;
    GatherSoulResultItemCell[] m_ResultItems = [];
    readonly List<ServerItem> itemList = [];

    protected override void AddListeners()
    {
        base.AddListeners();
        m_ScrollerControl.OnRefreshCell += (_, cell) =>
        {
            if (cell.index < itemList.Count) cell.Get<GatherSoulResultItemCell>()?.Display(itemList[cell.index].ItemID, itemList[cell.index].Count);
        };
    }

    protected override void Display()
    {
        m_ContainerPoivt.Active = true;
        RequireDungeonExit();
        DrawPassTime();
        DisplayItems();
    }

    static int GetItemType(ServerItem item) => ItemConfig.Get(item.ItemID)?.Type ?? 0;

    void DisplayItems()
    {
        itemList.Clear();
        itemList.AddRange((Result.itemInfo ?? []).OrderBy(static item => GetItemType(item) == LastItemType)
            .ThenByDescending(static item => ItemConfig.Get(item.ItemID)?.ItemColor)
            .ThenByDescending(static item => GetItemType(item) == FirstItemType));
        m_ContainerItems.Active = itemList.Count is >= 1 and <= MaxItemsInRow;
        m_ScrollerControl.Refresh();
        for (int i = 0; i < itemList.Count && itemList.Count > MaxItemsInRow; i++) m_ScrollerControl.AddCell(ScrollerDataType.Header, i);
        m_ScrollerControl.Restart();
        for (int i = 0; i < m_ResultItems.Length; i++)
        {
            m_ResultItems[i].SetActive(i < itemList.Count);
            if (i < itemList.Count) m_ResultItems[i].Display(itemList[i].ItemID, itemList[i].Count);
        }
    }
}
