using Vexal.UI;

/// <summary>Shows lists of items in existing cells.</summary>
public static class ItemCellExtensions
{
    /// <summary>Shows each item in a cell; a press opens its details. Unused cells are hidden.</summary>
    /// <param name="rare">Returns whether an item gets the light effect for rare items.</param>
    public static void ShowItems(this IReadOnlyList<CommonItemBaisc?> cells, IReadOnlyList<Item> things, Func<Item, bool>? rare = null)
    {
        for (int i = 0; i < cells.Count; i++)
        {
            if (cells[i].OrNullIfDestroyed() is not { } cell) continue;
            cell.SetActive(i < things.Count);
            if (i >= things.Count) continue;
            var (thing, model) = (things[i], new ItemCellModel(things[i].id, true, (ulong)things[i].count));
            if (cell is RareItem special) special.SetItemRare(model, rare?.Invoke(thing) ?? false);
            else cell.Init(model);
            cell.button.SetListener(() => ItemTipUtility.Show(thing.id));
        }
    }

    /// <param name="rareFrom">Lowest quality that gets the light effect.</param>
    public static void ShowItems(this IReadOnlyList<RareItem?> cells, IReadOnlyList<Item> things, int rareFrom) =>
        cells.ShowItems(things, thing => RareItem.IsRare(thing.id, rareFrom));

    /// <summary>True for items of quality 4 and above.</summary>
    public static bool IsHighQuality(this Item thing) => RareItem.IsRare(thing.id, 4);
}
