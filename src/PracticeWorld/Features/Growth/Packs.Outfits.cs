namespace PracticeWorld.Features;

// Equipment of new heroes: the starting pieces of their job, or those that others have at that level.
public sealed partial class Packs
{
    const int CommonQuality = 1, GoodQuality = 2;

    static readonly int[][] firstPieces = [[], [11101, 11104], [12101, 12102, 12104]];

    static SortedDictionary<int, ItemStack> CreateEquipment(Hero hero)
    {
        var pieces = hero.Level > 1 && hero.StartLevel > 1 ? GetBestPieces(hero)
            : firstPieces[hero.Job].Select(static id => ServerTables<ItemConfig>.Get(id)!);
        var equipment = new SortedDictionary<int, ItemStack>();
        foreach (var piece in pieces) if (GetEquipSlot(piece) is >= 0 and var slot) equipment[slot] = new() { Item = piece.ID };
        return equipment;
    }

    /// <summary>For each slot of each set, the best piece that shops sell.</summary>
    static IEnumerable<ItemConfig> GetBestPieces(Hero hero) => ServerTables<ItemConfig>.All
        .Where(row => row.EquipPlace is > 0 and <= LastSetSlot && row.UseLV <= hero.Level && row.ItemColor is CommonQuality or GoodQuality
            && (row.JobLimit == 0 || row.JobLimit == hero.Job))
        .GroupBy(static row => (row.LV, row.EquipPlace)).Select(static same => same.MaxBy(static row => row.ItemColor)!);

    /// <summary>The equipment that other players see: the set that the hero shows, and pieces that belong to no set.</summary>
    internal static uint[] GetVisibleEquipment(Hero hero)
    {
        int set = EquipSuits.GetShownSet(hero);
        return [.. GetPack(hero, PackType.Equip).Values.Where(piece => piece.Row.EquipPlace > LastSetSlot || piece.Row.LV == set)
            .Select(static piece => (uint)piece.Item)];
    }

    public override void FillRecord(Hero hero, H0102_tagCDBPlayer record) => record.EquipShowSwitch = EquipSuits.GetShowSwitch(hero);

    public override void FillRecord(Hero hero, H0309_tagPlayerLoginInfo info)
    {
        info.EquipShowSwitch = EquipSuits.GetShowSwitch(hero);
        info.EquipInfo = [.. GetVisibleEquipment(hero).Select(static item => new H0309_tagPlayerLoginInfo.tagLoginInfoEquip { ItemID = item })];
    }
}
