using Vexal.UI;

/// <summary>Shows lists of items in existing cells.</summary>
public static class ItemCellExtensions
{
    /// <summary>Shows each item in a cell; a press opens its details. Unused cells are hidden.</summary>
    /// <param name="rare">Returns whether an item gets the light effect for rare items.</param>
    public static void ShowItems(this IReadOnlyList<CommonItemBaisc?> cells, IReadOnlyList<Item> items, Func<Item, bool>? rare = null)
    {
        for (int i = 0; i < cells.Count; i++)
        {
            if (cells[i].IfAlive() is not { } cell) continue;
            cell.SetActive(i < items.Count);
            if (i >= items.Count) continue;
            var (item, model) = (items[i], new ItemCellModel(items[i].id, true, (ulong)items[i].count));
            if (cell is RareItem special) special.SetItemRare(model, rare?.Invoke(item) ?? false);
            else cell.Init(model);
            cell.button.SetListener(() => ItemTipUtility.Show(item.id));
        }
    }

    /// <param name="rareFrom">Lowest quality that gets the light effect.</param>
    public static void ShowItems(this IReadOnlyList<RareItem?> cells, IReadOnlyList<Item> items, int rareFrom) =>
        cells.ShowItems(items, item => RareItem.IsRare(item.id, rareFrom));

    /// <summary>True for items of quality 4 and above.</summary>
    public static bool IsHighQuality(this Item item) => RareItem.IsRare(item.id, 4);
}
