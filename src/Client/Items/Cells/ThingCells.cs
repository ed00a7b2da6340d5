using Vexal.UI;

/// <summary>Rewards in the cells that a layout has for them.</summary>
public static class ThingCells
{
    /// <summary>Shows each thing in a cell of its own, with its tip behind a press; cells that are left over are hidden.</summary>
    /// <param name="rare">Which of them shine, where the cells can.</param>
    public static void ShowThings(this IReadOnlyList<CommonItemBaisc?> cells, IReadOnlyList<Item> things, Func<Item, bool>? rare = null)
    {
        for (int i = 0; i < cells.Count; i++)
        {
            if (cells[i].Live() is not { } cell) continue;
            cell.SetActive(i < things.Count);
            if (i >= things.Count) continue;
            var (thing, model) = (things[i], new ItemCellModel(things[i].id, true, (ulong)things[i].count));
            if (cell is RareItem special) special.SetItemRare(model, rare?.Invoke(thing) ?? false);
            else cell.Init(model);
            cell.button.SetListener(() => ItemTipUtility.Show(thing.id));
        }
    }

    /// <param name="rareFrom">The quality from which on they shine.</param>
    public static void ShowThings(this IReadOnlyList<RareItem?> cells, IReadOnlyList<Item> things, int rareFrom) =>
        cells.ShowThings(things, thing => RareItem.IsRare(thing.id, rareFrom));

    /// <summary>Better than what one finds every day.</summary>
    public static bool IsSpecial(this Item thing) => RareItem.IsRare(thing.id, 4);
}
