using Client.Tests.World;
using Vexal.UI;
using Act = ItemOperateType;

namespace Client.Tests.Items;

public class TipTests
{
    const int BladeId = 11301, SuitBladeId = 11321, StaffId = 12301, Coin = 150, PotionId = 3003, GuardId = 1801, BeastGift = 9261;

    /// <summary>Minimum and maximum attack share one line. Stars add only to properties that the item has.</summary>
    [Fact]
    public void Properties_are_shown_with_the_bonus_of_their_stars() => Fresh.Run(static () =>
    {
        Bag.Begin();
        string Lines(int star, params Int2[] stars) => string.Join('|', TipBasePropertyWidget.GetLines(new()
        {
            baseProperties = [new(67, 100), new(68, 150), new(8, 20)], star = star, starProperties = [.. stars],
        }).Select(static line => System.Text.RegularExpressions.Regex.Replace(line, "<[^>]+>", "")));
        Assert.Equal("Attack: 100-150|Defence: 20", Lines(0, new Int2(7, 10)));
        Assert.Equal("Attack: 100-150 +10|Defence: 20 +4", Lines(2, new(7, 10), new(8, 4), new(9, 1)));
    });

    [Fact]
    public void Each_kind_of_item_has_its_buttons() => Fresh.Run(static () =>
    {
        Bag.Begin();
        foreach (var (item, count, data, pack, acts) in ((int, int, string, PackType, Act[])[])
        [
            (PotionId, 1, "", PackType.Item, [Act.sell, Act.makeUse]),
            (PotionId, 9, "", PackType.Item, [Act.sell, Act.makeUse, Act.split]),
            (PotionId, 9, "", PackType.Warehouse, [Act.putOut]),
            (Coin, 1, "", PackType.Item, [Act.lsExchange]),
            (BladeId, 1, "", PackType.Item, [Act.sell, Act.putOn]),
            // An ordinary item for another job can only be sold.
            (StaffId, 1, "", PackType.Item, [Act.sell]),
            (GuardId, 1, Bag.DataOfAge(9999999), PackType.Item, [Act.renewal]),
            // It is given to beasts in their own window.
            (BeastGift, 1, "", PackType.DogzItem, []),
        ])
        {
            var guid = Bag.PutItem(3, item, count, data, pack);
            Assert.Equal((item, string.Join(' ', acts)), (item, string.Join(' ', ItemTipUtility.GetOperates(guid) ?? [])));
        }
        Assert.Null(ItemTipUtility.GetOperates("gone"));
    });

    /// <summary>
    /// "Sell" is the button beside "Use", and sells the whole stack. Items that are traded at the auction are worth diamonds. Souvenirs have no
    /// other use, and dishes are cheap.
    /// </summary>
    [Fact]
    public void A_single_click_sells_nothing_valuable_and_nothing_for_free() => Fresh.Run(static () =>
    {
        const int purple = 3, dish = 8, souvenir = 90;
        Bag.Begin();
        Assert.Empty(ItemConfig.GetValues().Where(static row => row is { CanSell: 1, SellTip: 0, Type: not (dish or souvenir) }
            && (row.ItemColor >= purple || row.SilverPrice == 0 || AuctionItemConfig.Get(row.ID) is not null)
            && GeneralDefine.GetPackTypeByItemType(row.Type) == (int)PackType.Item)
            .Select(static row => row.ItemName));
    });

    /// <summary>Quests, gifts and the auction give the same eggs and reins. Only the first one unlocks something.</summary>
    [Fact]
    public void Eggs_and_reins_that_a_hero_can_get_twice_can_be_sold() => Fresh.Run(static () =>
    {
        Bag.Begin();
        var gifts = InSevenDaysConfig.GetValues().SelectMany(static day => day.RewardByJob.Values).SelectMany(static items => items);
        Assert.Empty(gifts.Select(static item => item.id).Concat(AuctionItemConfig.GetValues().Select(static one => one.ItemID))
            .Where(static id => ItemConfig.Get(id) is { Type: ItemTypes.PetUnlock or ItemTypes.MountUnlock, CanSell: 0 }));
    });

    /// <summary>An item in the bag is compared with the worn one. The worn one is shown alone.</summary>
    [Fact]
    public void Equipment_is_compared_with_the_worn_item() => Fresh.Run(static () =>
    {
        Bag.Begin();
        EquipPlaceMapConfig.TryGetServerPlace(3, 1, out int place);
        var (worn, better) = (Bag.PutItem(place, BladeId, pack: PackType.Equip), Bag.PutItem(0, SuitBladeId));
        ItemTipUtility.Show(better);
        Assert.Equal((better, worn), (ItemTipUtility.mainTipData!.guid, ItemTipUtility.secondaryData!.guid));
        ItemTipUtility.Show(worn);
        Assert.Null(ItemTipUtility.secondaryData);
        Assert.Equal((true, -1), (ItemTipUtility.mainTipData!.baseInfo.isEquiped, ItemTipUtility.GetBaseInfo(better).star));
    });

    /// <summary>Descriptions of other players' items may name items that don't exist, and table rows may refer to each other in a circle.</summary>
    [Fact]
    public void Invalid_item_descriptions_are_ignored() => Fresh.Run(static () =>
    {
        Bag.Begin();
        ItemTipUtility.mainTipData = null;
        ItemTipUtility.ShowCustomEquip(new() { itemId = 999999 });
        Assert.Null(ItemTipUtility.mainTipData);
        ItemTipUtility.ShowCustomEquip(new() { itemId = SuitBladeId, suitLevels = null!, placeStars = null! });
        Assert.Equal(SuitBladeId, ItemTipUtility.mainTipData!.itemId);
        var ring = ItemConfig.Get(BladeId)!;
        (ring.Effect1, ring.EffectValueA1) = (220, BladeId);
        Assert.Empty(ItemTipUtility.GetBaseProperty(BladeId).baseProperties!);
    });

    [Fact]
    public void The_purchase_limit_depends_on_the_VIP_rank() => Fresh.Run(static () =>
    {
        Bag.Begin();
        var (shop, good) = (BuyItemController.Instance, StoreConfig.Get(54)!);
        foreach (var (vip, bought, levels, numbers, left, next) in ((byte, ushort, int[], int[], int, int)[])
        [
            (0, 0, [0], [0], -1, -1), (0, 2, [0], [5], 3, -1), (0, 5, [0], [5], 0, -1),
            (4, 0, [3, 6], [2, 4], 2, 6), (7, 1, [3, 6], [2, 4], 3, 999), (1, 0, [3, 6], [2, 4], 0, 3),
        ])
        {
            (TestClient.Data.baseData.VIPLv, good.VIPLV, good.PurchaseNumber) = (vip, levels, numbers);
            TestClient.Receive(new HA802_tagMCShopItemDayBuyCntInfo { DayBuyCntList = [new() { ItemIndex = 54, BuyCnt = bought }] });
            Assert.Equal((left, next), (shop.GetBuyCountLimit(54, vip), shop.GetNextCanbuyVipLevel(54, vip)));
            Assert.Equal(left == 0 ? 0 : 1, ItemTipUtility.GetGoodOperates(54).Count);
            shop.SetBuyCount(54, 99999);
            Assert.Equal(left == -1 ? 999 : left, shop.wannaBuyCount.value);
        }
    });

    /// <summary>The best item for a slot must not be replaced by a weaker one. Other slots don't matter.</summary>
    [Fact]
    public void Better_equipment_is_offered_one_item_at_a_time() => Fresh.Run(static () =>
    {
        Bag.Begin(level: 200);
        TestClient.Data.baseData.realmLevel = 9;
        var offers = BetterEquipGetModel.Instance;
        string Legend(int attack) => $"{{'17':[7],'19':[{attack}]}}";
        var worse = Bag.PutItem(1, BladeId, data: Legend(50));
        Bag.PutItem(2, 11302);
        var best = Bag.PutItem(0, BladeId, data: Legend(500));
        var middle = Bag.PutItem(3, BladeId, data: Legend(100));
        Assert.Equal((best, false, false), (offers.currentEquipGuid, offers.TryGetBetterEquip(worse, out _), offers.TryGetBetterEquip(middle, out _)));
        EquipPlaceMapConfig.TryGetServerPlace(3, 1, out int place);
        TestClient.Receive(new H0709_tagClearItem { PackType = (byte)PackType.Item, ItemIndex = 0 });
        Bag.PutItem(place, BladeId, data: Legend(500), pack: PackType.Equip, guid: best);
        Assert.Equal("Item2", offers.currentEquipGuid);
    });

    [Fact]
    public void Remaining_time_is_shown_in_its_largest_unit() => Fresh.Run(static () =>
    {
        Bag.Begin();
        Assert.Equal(["1 day", "24 h", "60 min", ""], ((int[])[86401, 86400, 3600, 60]).Select(GuardOverdueWin.GetTimeText));
    });
}
