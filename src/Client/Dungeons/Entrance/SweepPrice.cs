namespace Vexal.UI;

/// <summary>All that a sweep costs, or why it is locked. Each window with a sweep button shows this text beside it.</summary>
static class SweepPrice
{
    static DungeonModel Model => DungeonModel.Instance;

    public static int CountOwned(Item item) => PackModel.Instance.GetItemCountByID(PackType.Item, item.id, true);
    public static bool IsMissing(Item item) => item.id > 0 && CountOwned(item) < item.count;

    /// <summary>Number of missing sweep items.</summary>
    public static int CountMissing(Dungeon dungeon) => Model.GetSweepCost(dungeon) is var cost && IsMissing(cost) ? cost.count - CountOwned(cost) : 0;

    /// <summary>Diamonds that pay for the missing sweep items.</summary>
    public static int GetDiamonds(Dungeon dungeon) => CountMissing(dungeon) * GeneralDefine.autoBuyItemPrices.FirstOrDefault();

    /// <summary>The condition that the hero doesn't meet yet, or else the price with what he has.</summary>
    public static string Describe(Dungeon dungeon)
    {
        int level = DungeonConfig.Get(Model.GetDungeonId(dungeon))?.SweepLVLimit ?? 0;
        return PlayerDatas.Instance.baseData.LV < level ? Language.Get("Sweep_NeedsLevel", level)
            : Model.GetGrade(dungeon) < 1 ? Language.Get("Sweep_NeedsVictory")
            : Language.Get(CountMissing(dungeon) > 0 ? "Sweep_PriceWithoutItem" : "Sweep_Price", UIHelper.JoinWithAnd([.. GetParts(dungeon)]),
                ItemConfig.Get(Model.GetSweepCost(dungeon).id)?.ItemName);
    }

    static IEnumerable<string> GetParts(Dungeon dungeon)
    {
        yield return Language.Get("Sweep_Entry");
        var (ticket, cost) = (Model.GetTicketCost(dungeon.mapId, dungeon.lineId), Model.GetSweepCost(dungeon));
        if (ticket is { id: > 0, count: > 0 }) yield return DescribeItem(ticket);
        if (cost is not { id: > 0, count: > 0 }) yield break;
        yield return IsMissing(cost) ? Language.Get("Sweep_Diamonds", GetDiamonds(dungeon)) : DescribeItem(cost);
    }

    static string DescribeItem(Item item) =>
        Language.Get(IsMissing(item) ? "Sweep_MissingItem" : "Sweep_Item", item.count, ItemConfig.Get(item.id)?.ItemName, CountOwned(item));
}
