namespace Vexal.UI;

/// <summary>A row of possible rewards. It shows as many items as the layout has cells.</summary>
public class RewardPreviewGroup : Component
{
    ItemBehaviour[] m_ItemBehaviours = [];

    public void Display(List<Item> items)
    {
        for (int i = 0; i < m_ItemBehaviours.Length; i++)
        {
            m_ItemBehaviours[i].SetActive(i < items.Count);
            if (i < items.Count) m_ItemBehaviours[i].SetItem(items[i]);
        }
    }

    public void Display(int[]? itemIds) { if (itemIds is not null) Display([.. itemIds.Select(id => new Item(id, 0))]); }
    public void Display(Int2[]? rewards) { if (rewards is not null) Display([.. rewards.Select(one => new Item(one.x, one.y))]); }

    // Lua can't choose between overloads, so these methods have names of their own.
    [PublicApi]
    public void LuaDisplay(int[]? itemIds, int[]? itemCounts) { if (itemIds is not null && itemCounts is not null) Display([.. itemIds.Zip(itemCounts, (id, count) => new Item(id, count))]); }
    [PublicApi] public void LuaDisplay(int[]? itemIds) => Display(itemIds);
    [PublicApi] public void LuaDisplayInt2(Int2[]? rewards) => Display(rewards);
}
