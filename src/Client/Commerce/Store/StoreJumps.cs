using Vexal.UI;

/// <summary>Links to the pages of the main store.</summary>
static class StoreLinks
{
    /// <summary>The link to each store, in the order in which stores are searched for an item.</summary>
    static readonly (StoreFunc Store, JumpUIType Jump)[] links =
    [
        (StoreFunc.CommonStore, JumpUIType.StoreFunc3), (StoreFunc.GrowStrongerStore, JumpUIType.StoreFunc4),
        (StoreFunc.BindStore, JumpUIType.StoreFunc4),
        (StoreFunc.DayStore, JumpUIType.StoreFunc1), (StoreFunc.IntegralStore, JumpUIType.StoreFunc5),
        (StoreFunc.MysteryStore, JumpUIType.StoreFunc2),
    ];

    static StoreModel Stores => StoreModel.Instance;

    static JumpUIType? GetJump(StoreFunc store) =>
        Array.Find(links, link => link.Store == store) is { Jump: not 0 and var jump } ? jump : null;

    /// <summary>Finds the store that shows the item and selects its tab there. Returns null if no store of the list has it.</summary>
    public static JumpUIType? FindItem(int item)
    {
        foreach (var (store, jump) in links)
        {
            var goods = Stores.TryGetStoreDatas(store);
            if (goods.Find(good => Stores.GetReplaceId(good.shopId, good.storeConfig.ItemID) == item) is not { } good) continue;
            Select(good.storeConfig);
            return jump;
        }
        return null;
    }

    /// <summary>A piece of equipment for this slot that a store sells; 0 if there is none.</summary>
    public static int FindPiece(Int2 slot) =>
        links.SelectMany(static link => Stores.TryGetStoreDatas(link.Store))
            .Select(static good => Stores.GetReplaceId(good.shopId, good.storeConfig.ItemID))
            .FirstOrDefault(item => ItemConfig.Get(item) is { } row && (row.LV, row.EquipPlace) == (slot.x, slot.y));

    /// <summary>Selects equipment that the hero can wear and that is better than his own, for the highest set that this store sells.</summary>
    /// <returns>False if the store sells nothing better.</returns>
    public static bool SelectBetterEquipment(StoreFunc store)
    {
        if (Stores.TryGetStoreDatas(store).Select(static good => good.storeConfig).Where(static row => PlayerDatas.Instance.baseData.LV >= row.LV
            && ItemLogicUtility.Instance.IsSatisfyEquipBetterEquip(Stores.GetReplaceId(row.ID, row.ItemID)))
            .MaxBy(static row => ItemConfig.Get(row.ItemID)?.LV) is not { } good) return false;
        Select(good);
        return true;
    }

    /// <summary>Opens the store that sells this and shows it there.</summary>
    public static void Open(StoreConfig good)
    {
        if (GetJump((StoreFunc)good.ShopType) is not { } jump) return;
        Select(good);
        WindowJumpMgr.Instance.WindowJumpTo(jump);
    }

    static void Select(StoreConfig good)
    {
        Stores.SetJumpToModel(good.ItemID);
        if (good.SecondType is [var tab, ..]) Stores.selectSecondType = tab;
    }
}

/// <summary>Opens the help point store at a certain item.</summary>
[Jumps(JumpUIType.LSStore1, JumpUIType.LSStore2, JumpUIType.LSStore3, JumpUIType.LSStore4, JumpUIType.LSStore5)]
sealed class HelpPointStoreJump : JumpRule
{
    public override void Prepare(Jump jump)
    {
        var store = StoreModel.Instance;
        store.SetJumpToModel(jump.OptionalArgument);
        if (StoreConfig.GetStoreCfg(jump.OptionalArgument, (int)Money.BoundDiamonds, (int)StoreFunc.IntegralStore) is { SecondType: [var tab, ..] })
            store.selectSecondType = tab;
    }
}

/// <summary>Opens one of the treasure hunt stores.</summary>
[Jumps(JumpUIType.XBStore_1, JumpUIType.XBStore_2, JumpUIType.XBStore_3, JumpUIType.XBStore_4)]
sealed class TreasureHuntStoreJump : JumpRule
{
    public override void Prepare(Jump jump) => StoreModel.Instance.jumpStoreFuncType = jump.OptionalArgument;
}

/// <summary>
/// Leads to better equipment: to the bag if the hero has found some, or else to a store that sells some. If there is none, the map shows which
/// monsters drop it.
/// </summary>
[Jumps(JumpUIType.KnapSackFunc5)]
sealed class BetterEquipmentJump : JumpRule
{
    const int CommonStoreTab = 2;

    public override void Prepare(Jump jump)
    {
        if (ItemLogicUtility.Instance.CheckBetterEquipByRealm().Count > 0) return;
        if (FuncOpen.Instance.IsFuncOpen(FuncIds.Store) && StoreLinks.SelectBetterEquipment(StoreFunc.CommonStore))
            (jump.Window, jump.Tab) = (nameof(StoreWin), CommonStoreTab);
        else if (StoreLinks.SelectBetterEquipment(StoreFunc.BagStore)) jump.Tab = (int)KnapsackFuncTitle.store;
        else (jump.Window, jump.Tab) = ("LocalMapWin", 0);
    }
}
