using Vexal.UI;

/// <summary>Operations that the buttons of a details window offer.</summary>
public enum ItemOperateType
{
    makeUse, putOn, dismantle, split, putAway, compose, sell, putOff, putIn, putOut, exchange, buy, putItemout, renewal, refine,
    /// <summary>The operations from here to <see cref="Replace"/> are for souls.</summary>
    LevelUp, Resolve, Wear, Replace, gotoPuton, strength, inlay, train, star, lsExchange,
}

// Decides which buttons a details window has, and runs them.
public static partial class ItemTipUtility
{
    const int StrengthFunction = FuncIds.Strengthening, GemFunction = FuncIds.Gems, TrainFunction = FuncIds.Training, StarFunction = FuncIds.Stars;
    const int OldCoin = 150, Gem = ItemTypes.Gem, GemEffect = 225, Essence = 61, CoreSoul = 63, Purple = 3, Orange = 4, Red = 5;

    static bool IsOpen(string window) => WindowCenter.Instance.IsOpen(window);

    /// <summary>Null if the item isn't in a pack.</summary>
    public static List<ItemOperateType>? GetOperates(string guid)
    {
        if (Packs.GetItemByGuid(guid) is not { config: { } row } item) return null;
        if (item.packType == PackType.Warehouse) return [ItemOperateType.putOut];
        // Only items from the bag can be put into the depot.
        if (IsOpen("DepotWin") && item.packType == PackType.Item) return [ItemOperateType.putIn];
        if (item.packType == PackType.Equip && IsOpen("RealmEquipWin") && Rules.IsRealmEquip(row.ID))
            return [ItemOperateType.putOff, .. GetUpgradeOperations(row)];
        if (item.packType == PackType.Equip && (Rules.IsRealmEquip(row.ID) ? IsOpen("RoleEquipWin")
            : Rules.IsSpiritWeapon(row.ID) && (IsOpen("SpiritEquipBagWin") || IsOpen("RealmEquipWin")))) return [ItemOperateType.putOff];
        var list = new List<ItemOperateType>();
        if (item.isAuction) list.Add(ItemOperateType.putAway);
        if (Rules.IsRealmEquip(row.ID) || Rules.IsSpiritWeapon(row.ID)) list.AddRange(GetEquipOperations(item, row));
        else if (Rules.IsDogzEquip(row.ID)) list.AddRange(GetBeastEquipOperations(item, row));
        else if (item.packType == PackType.Item)
        {
            list.AddRange(GetOperates(row.ID, item.count));
            if (item.count > 1) list.Add(ItemOperateType.split);
        }
        return list;
    }

    static IEnumerable<ItemOperateType> GetUpgradeOperations(ItemConfig row)
    {
        static bool Open(int function) => FuncOpen.Instance.IsFuncOpen(function);
        if (Open(StrengthFunction)) yield return ItemOperateType.strength;
        if (Open(StarFunction)) yield return ItemOperateType.star;
        if (Open(GemFunction)) yield return ItemOperateType.inlay;
        if (Open(TrainFunction) && row.LV >= (GetModel<EquipModel>().EquipLevelFuncID?.GetValueOrDefault(TrainFunction) ?? 0))
            yield return ItemOperateType.train;
    }

    static IEnumerable<ItemOperateType> GetEquipOperations(ItemModel item, ItemConfig row)
    {
        bool isOverdue = Rules.IsOverdue(item.guid);
        if (item.packType == PackType.Item && row.CanSell == 1) yield return ItemOperateType.sell;
        if (isOverdue && row.ExpireTime > 0 && GetModel<ItemOverdueModel>().CanRenewal(row.ID)) yield return ItemOperateType.renewal;
        if (isOverdue || item.packType == PackType.Equip) yield break;
        if (!Rules.IsJobCompatibleItem(row.ID)) { if (row.ItemColor >= Orange) yield return ItemOperateType.exchange; }
        else if (Rules.IsRealmEquip(row.ID) || IsOpen("RoleEquipWin") || IsOpen("MainInterfaceWin") || IsOpen("SpiritEquipBagWin")
            || IsOpen("BagWin"))
            yield return ItemOperateType.putOn;
    }

    static IEnumerable<ItemOperateType> GetBeastEquipOperations(ItemModel item, ItemConfig row)
    {
        if (item.packType == PackType.DogzEquip)
        {
            yield return ItemOperateType.putOff;
            // The equipment of a divine beast can only be upgraded while the beast is deployed.
            if (IsOpen(nameof(DogzWin)) && GetModel<DogzModel>().TryGetAssistDogzState(DogzConfig.GetBeastByGrid(item.gridIndex)))
                yield return ItemOperateType.strength;
        }
        if (item.packType != PackType.DogzItem) yield break;
        if (row.ItemColor is >= Purple and <= Red) yield return ItemOperateType.compose;
        yield return ItemOperateType.putOn;
    }

    /// <summary>Operations for items that aren't equipment.</summary>
    public static List<ItemOperateType> GetOperates(int itemId, int itemCount)
    {
        var list = new List<ItemOperateType>();
        if (ItemConfig.Get(itemId) is not { } row) return list;
        if (row.CanSell == 1 && itemId != OldCoin) list.Add(ItemOperateType.sell);
        if (row.UseTag == 1) list.Add(itemId == OldCoin ? ItemOperateType.lsExchange : ItemOperateType.makeUse);
        if (row.Type == Gem || row.Effect1 == GemEffect) list.Add(ItemOperateType.inlay);
        if (row.JumpComposeCondi is { Length: > 0 } && GetModel<ComposeWinModel>().CanCompose(itemId)) list.Add(ItemOperateType.compose);
        return list;
    }

    public static List<ItemOperateType> GetGoodOperates(int goodId)
    {
        if (StoreConfig.Get(goodId) is not { } good || StoreModel.Instance.IsGone(good)) return [];
        if (BuyItemController.Instance.GetBuyCountLimit(goodId, Hero.VIPLv) is 0 or < -1) return [];
        bool isForVip = BuyItemController.Instance.CheckIsVipBuy(good, out int tier, out _);
        return (isForVip && tier == -1) || Hero.LV < good.LV ? [] : [ItemOperateType.buy];
    }

    public static List<ItemOperateType> GetGatherSoulOperates(PackType packType, int index)
    {
        var list = new List<ItemOperateType>();
        if (packType is not (PackType.GatherSoul or PackType.InterimPack) || FindSoul(packType, index) is not { } soul) return list;
        var (souls, recipes, type) = (GetModel<GatheringSoulModel>(), GetModel<GatherSoulComposeModel>(), ItemConfig.Get(soul.id)?.Type);
        if (packType == PackType.InterimPack)
        {
            list.Add(ItemOperateType.putOff);
            if (recipes.ExistInComposeMat(soul.id, out _)) list.Add(ItemOperateType.compose);
            if (!souls.IsGatherSoulMaxLevel(soul.id, soul.level)) list.Add(ItemOperateType.LevelUp);
            if (souls.TryGetSatisfyReplaceSouls(index, [])) list.Add(ItemOperateType.Replace);
            return list;
        }
        if (type == Essence) return [ItemOperateType.Resolve];
        list.Add(recipes.TryGetCompose(soul.id, out var made) && made.NeedItem is { Length: > 0 } ? ItemOperateType.dismantle
            : ItemOperateType.Resolve);
        if (recipes.ExistInComposeMat(soul.id, out _)) list.Add(ItemOperateType.compose);
        bool isFilled = type == CoreSoul ? souls.TryGetItem(souls.coreHole, out _) : souls.IsSamePropertyCompareHoles(-1, soul) != -1;
        list.Add(isFilled ? ItemOperateType.Replace : ItemOperateType.Wear);
        return list;
    }

    public static void Operate(ItemOperateType type, string guid)
    {
        if (Packs.GetItemByGuid(guid) is not { } item) return;
        var operations = ItemOperateUtility.Instance;
        switch (type)
        {
            case ItemOperateType.makeUse:
                if (item.config is { } row && Packs.GetCooldown(row) is > 0 and var seconds)
                    SysNotifyMgr.Instance.ShowTip("Item_StillRests", (int)Math.Ceiling(seconds));
                else operations.GotoUseItem(guid);
                break;
            case ItemOperateType.putOn or ItemOperateType.gotoPuton: operations.PutOnItem(guid); break;
            case ItemOperateType.split: operations.OnClickSplitBtn(guid); break;
            case ItemOperateType.putAway: operations.PutAway(guid); break;
            case ItemOperateType.compose: if (GetModel<ComposeWinModel>().CheckComposeItemById((int)item.itemId, out int jump))
                operations.GotoComposeItem(jump); break;
            case ItemOperateType.sell: operations.SellItem(guid); break;
            case ItemOperateType.putOff: operations.PutOffEquip(guid); break;
            case ItemOperateType.putIn: operations.PutInWareHouse(guid); break;
            case ItemOperateType.putOut: operations.TakeOutFromWarehouse(guid); break;
            case ItemOperateType.exchange: WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.ExchangeActiveToken); break;
            case ItemOperateType.renewal: operations.RenewalItem(guid); break;
            case ItemOperateType.strength: operations.GotoStrengthen(guid); break;
            case ItemOperateType.inlay: operations.GotoInlayItem(guid); break;
            case ItemOperateType.train: operations.GotoTrain(guid); break;
            case ItemOperateType.star: operations.GotoStarUpgrade(guid); break;
            case ItemOperateType.lsExchange: WindowCenter.Instance.Open("LingShiChange"); break;
        }
    }

    public static void GoodOperate(ItemOperateType type, int goodId, int count)
    {
        if (StoreConfig.Get(goodId) is { } good) GetModel<StoreModel>().SendBuyShopItem(good, count);
    }

    /// <summary>Runs an operation on the soul in the details window.</summary>
    public static void GatherSoulOperate(ItemOperateType type)
    {
        var (souls, shownSoul) = (GetModel<GatheringSoulModel>(), mainTipData?.gatherSoul ?? default);
        var soul = shownSoul.packType is PackType.GatherSoul or PackType.InterimPack ? FindSoul(shownSoul.packType, shownSoul.index) : null;
        if (mainTipData is null || (soul is null && shownSoul.packType == PackType.GatherSoul))
        {
            WindowCenter.Instance.Close("GatherSoulTipWin");
            return;
        }
        if (soul is null) return;
        if (shownSoul.packType == PackType.GatherSoul || type == ItemOperateType.compose) { souls.HandleSoulTipFunc(type, soul); return; }
        if (type is not (ItemOperateType.putOff or ItemOperateType.LevelUp or ItemOperateType.Replace)) return;
        WindowCenter.Instance.Close("GatherSoulTipWin");
        if (type == ItemOperateType.putOff) souls.ExecutePutOffSoul(soul);
        else if (type == ItemOperateType.LevelUp)
        {
            GatherSoulLevelUpWin.selectHole = soul.index;
            WindowCenter.Instance.Open<GatherSoulLevelUpWin>();
        }
        else
        {
            GatherSoulEquipListWin.selectHole = soul.index;
            WindowCenter.Instance.Open<GatherSoulEquipListWin>();
        }
    }
}
