using Client.Tests.World;
using Vexal.UI;

namespace Client.Tests.Items;

public class PackRuleTests
{
    const int PeltId = 3001, PotionId = 901, Patch = 951, SabreId = 11201, FirstSwordId = 11101;

    /// <summary>
    /// Sorting clears the bag and fills it again. None of its items counts as new, and meanwhile no item can be found in its old grid.
    /// </summary>
    [Fact]
    public void Sorting_the_bag_reports_no_new_items() => Fresh.Run(static () =>
    {
        Bag.Begin();
        var news = new List<string>();
        Bag.Rules.PickItemEvent += (_, guid) => news.Add(guid);
        Bag.PutItem(3, PeltId, guid: "a");
        Bag.PutItem(3, PeltId, 2, guid: "a");
        Bag.PutItem(4, PeltId, auction: true, guid: "b");
        Bag.PutItem(4, PeltId, guid: "b");
        Assert.Equal("a b b", string.Join(' ', news));

        TestClient.Receive(new H0711_tagClearItemPack { PackIndex = (byte)PackType.Item });
        Assert.Null(Bag.Packs.GetItemByGuid("a"));
        Bag.PutItem(0, PeltId, guid: "a");
        Assert.Equal((3, 0), (news.Count, Bag.Packs.GetItemByGuid("a")!.gridIndex));
        // When an item is put on, it appears in the equipment first and leaves the bag afterwards.
        Bag.PutItem(21, PeltId, pack: PackType.Equip, guid: "a");
        TestClient.Receive(new H0709_tagClearItem { PackType = (byte)PackType.Item });
        Assert.Equal(PackType.Equip, Bag.Packs.GetItemByGuid("a")!.packType);
    });

    [Fact]
    public void Invalid_data_of_one_item_leaves_the_others_readable() => Fresh.Run(static () =>
    {
        Bag.Begin();
        H0725_tagRolePackRefreshEx.tagRoleItemRefresh ToRecord(string data, int grid) =>
            new() { ItemPlace = (byte)grid, ItemID = PeltId, ItemCount = 1, UserData = data, ItemGUID = $"{grid}" };
        string[] data = ["{'17':[]}", "{'18':[1200],'17':['3','7']}", "{'18':[0]}"];
        TestClient.Receive(new H0725_tagRolePackRefreshEx { PackType = (byte)PackType.Item, ItemInfo = [.. data.Select(ToRecord)] });
        Assert.Equal("1 1200 1", string.Join(' ', Bag.Packs.GetSinglePack(PackType.Item)!.GetAllItems().Values.Select(static item => item.count)));
        Assert.Equal([3, 7], Bag.Packs.GetItemByGuid("1")!.GetUseData(ItemUseDataKey.legendAttrID)!);
    });

    [Fact]
    public void Stacks_are_used_in_their_order() => Fresh.Run(static () =>
    {
        Bag.Begin(grids: 6);
        foreach (var (grid, count) in ((int, int)[])[(2, 6), (0, 3), (4, 4)]) Bag.PutItem(grid, PeltId, count);
        Bag.PutItem(1, PeltId, 50, auction: true);
        var pack = Bag.Packs.GetSinglePack(PackType.Item)!;
        string GetUsedGrids(int needed) => string.Join(' ', pack.GetItemIndexsAppointedCount(PeltId, needed));
        Assert.Equal(("", "2 0", "2 0 4", "2 0 4"), (GetUsedGrids(0), GetUsedGrids(9), GetUsedGrids(10), GetUsedGrids(99)));
        Assert.Equal((13, 63), (pack.GetCountById(PeltId), pack.GetCountById(PeltId, true)));
        Assert.Equal((3, 2), (pack.GetFirstEmptyGridIndex(), pack.GetEmptyGridCount()));
        Bag.Packs.SetLookIndex("Item4", 2);
        Assert.Equal((2, "Item4"), (Bag.Packs.lookLineIndex, Bag.Packs.lookItemGUID));
    });

    /// <summary>How many of a stack can still be used after today's uses.</summary>
    [Fact]
    public void A_daily_limit_leaves_the_rest_of_a_stack() => Fresh.Run(static () =>
    {
        Bag.Begin();
        var limited = ItemConfig.GetValues().First(static row => row.MaxSkillCnt is > 1 and < 20);
        var guid = Bag.PutItem(0, limited.ID, 30);
        int most = limited.MaxSkillCnt;
        foreach (var (used, left) in ((int, int)[])[(0, most), (1, most - 1), (most, 0), (most + 5, 0)])
        {
            TestClient.Receive(new HA809_tagMCItemDayUseCntInfo { ItemUseCntList = [new() { ItemID = (uint)limited.ID, UseCnt = (ushort)used }] });
            Assert.True(Bag.Packs.IsReachUseLimit(guid, out ulong count));
            Assert.Equal((used, left), (used, (int)count));
        }
        Assert.False(ItemOperateUtility.Instance.CanUseItem(guid, 1, out int error));
        Assert.Equal(1, error);
        Assert.False(Bag.Packs.IsReachUseLimit(Bag.PutItem(1, PeltId, 4), out ulong free));
        Assert.Equal(4u, free);
    });

    /// <summary>The server may give an item a longer life than its table row, and then the longer one counts.</summary>
    [Fact]
    public void Timed_items_expire_when_their_time_is_over() => Fresh.Run(static () =>
    {
        Bag.Begin();
        var row = ItemConfig.GetValues().First(static one => one is { ExpireTime: > 100, EndureReduceType: 3 or 9 });
        var (fresh, old) = (Bag.PutItem(0, row.ID, data: Bag.DataOfAge(40)), Bag.PutItem(1, row.ID, data: Bag.DataOfAge(row.ExpireTime + 40)));
        var renewed = Bag.PutItem(2, row.ID, data: Bag.DataOfAge(row.ExpireTime + 40, row.ExpireTime * 2));
        Assert.Equal((false, true, false), (Bag.Rules.IsOverdue(fresh), Bag.Rules.IsOverdue(old), Bag.Rules.IsOverdue(renewed)));
        double? Left(string guid) => KnapsackTimeCDMgr.Instance.GetItemCoolById(guid)?.GetRemainTime();
        Assert.Null(Left(old));
        Assert.InRange(Left(fresh)!.Value, row.ExpireTime - 43, row.ExpireTime - 38);
        Assert.InRange(Left(renewed)!.Value, row.ExpireTime - 43, row.ExpireTime - 38);
        var over = new List<string>();
        KnapsackTimeCDMgr.Instance.RefreshItemOverdueAct += over.Add;
        KnapsackTimeCDMgr.Instance.Register(fresh, row.ID, 0.5);
        KnapsackTimeCDMgr.Instance.Register(renewed, row.ID, 0.5);
        TestClient.Play.Wait(0.7);
        Assert.Equal([renewed, fresh], over);
    });

    [Fact]
    public void Potions_share_their_cooldown() => Fresh.Run(static () =>
    {
        Bag.Begin();
        var (first, second) = (Bag.PutItem(0, PotionId, 5), Bag.PutItem(1, PotionId + 1, 5));
        TestClient.Receive(new H0706_tagUseItemSuccess { PlayerID = TestClient.Ben, ItemID = PotionId });
        Assert.Null(KnapsackTimeCDMgr.Instance.GetItemCoolById(first));
        TestClient.Receive(new H0706_tagUseItemSuccess { PlayerID = TestClient.Ann, ItemID = PotionId + 1, ItemIndex = 1 });
        Assert.Equal(12, KnapsackTimeCDMgr.Instance.GetItemCoolById(first)!.totalTime);
        Assert.Null(KnapsackTimeCDMgr.Instance.GetItemCoolById(second));
    });

    /// <summary>The best item that is better than the worn one is kept, and so are the potions that the hero uses.</summary>
    [Fact]
    public void Items_the_hero_does_not_need_are_sold() => Fresh.Run(static () =>
    {
        Bag.Begin(level: 25);
        Bag.PutItem(0, FirstSwordId, data: "{'17':[7],'19':[5]}", guid: "good");
        Bag.PutItem(1, FirstSwordId, guid: "plain");
        Bag.PutItem(2, 11321, guid: "purple");
        foreach (int potion in (int[])[3003, 3005, 901, 902]) Bag.PutItem(potion % 100 + 10, potion, 20, guid: $"{potion}");
        string Sold() => string.Join(' ', Bag.Rules.GetSellItemList().Select(static item => item.guid).Order());
        // The potions are for levels 1, 5, 20 and one above the hero's.
        Assert.Equal("3003 3005 plain", Sold());
        // The staff is better, but for another job.
        Bag.PutItem(3, 12101, data: "{'17':[7],'19':[50]}", guid: "staff");
        Assert.Equal("3003 3005 plain staff", Sold());
        EquipPlaceMapConfig.TryGetServerPlace(1, 1, out int place);
        Bag.PutItem(place, FirstSwordId, data: "{'17':[7],'19':[90]}", pack: PackType.Equip);
        Assert.Equal("3003 3005 good plain staff", Sold());
        // When a borrowed sword is gone, he needs his own again.
        const int borrowedSword = 8043, ownSword = 11501;
        EquipPlaceMapConfig.TryGetServerPlace(5, 1, out place);
        Bag.PutItem(place, borrowedSword, pack: PackType.Equip);
        Assert.False(Bag.Packs.IsCanDevour(Bag.Packs.GetItemByGuid(Bag.PutItem(6, ownSword))!));
        Assert.Equal("3003 3005 good plain staff", Sold());
        // No quest or recipe requires burrs, but a side quest requires pelts.
        Bag.PutItem(4, 3141, 5, guid: "burrs");
        Bag.PutItem(5, PeltId, 5, guid: "pelts");
        Assert.Equal("3003 3005 burrs good plain staff", Sold());
    });

    [Fact]
    public void Large_amounts_are_cut_and_never_rounded_up() => Fresh.Run(static () =>
    {
        LanguageConfig.Init(true);
        Assert.Equal(("9999", "123k", "1.99M"), (Write(9999), Write(123999), Write(1999999)));
        LanguageConfig.Get(UIHelper.ThousandUnitsKey)!.content = "";
        foreach (var (amount, text) in ((ulong, string)[])
        [
            (9999, "9999"), (120000, "12×10⁴"), (123456, "12.34×10⁴"), (1234567, "123×10⁴"),
            (1200000000, "12×10⁸"), (129999999999, "1299×10⁸"), (1999999999999, "1.99×10¹²"),
        ])
            Assert.Equal(text, Write(amount));

        static string Write(ulong amount) => ItemLogicUtility.Instance.OnChangeCoinsUnit(amount);
    });

    /// <summary>Each new grid costs more extension items than the one before.</summary>
    [Fact]
    public void Extension_items_open_as_many_grids_as_they_pay() => Fresh.Run(static () =>
    {
        Bag.Begin();
        const int start = 8;
        int held = ItemLogicUtility.GetSlotPrice(start + 1) + ItemLogicUtility.GetSlotPrice(start + 2) + ItemLogicUtility.GetSlotPrice(start + 3) - 1;
        ItemOperateUtility.Instance.GotoUseItem(Bag.PutItem(0, Patch, held));
        Assert.Equal(2, ItemOperateUtility.Instance.GetExtendGridCnt(start, 0, 0));
        TestClient.Receive(new H0724_tagRolePackCanUseCount { PackType = (byte)PackType.Item,
            CanUseCount = (ushort)(GeneralDefine.maxBagGridCount - 1) });
        Assert.Equal(1, ItemOperateUtility.Instance.GetExtendGridCnt(start, 0, 0));
        Bag.PutItem(1, Patch, 10);
        Assert.True(ItemLogicUtility.Instance.CheckIsExtendGrid(Patch));
        // When the last grid is open, the player isn't asked to use the item any more.
        TestClient.Receive(new H0724_tagRolePackCanUseCount { PackType = (byte)PackType.Item, CanUseCount = (ushort)GeneralDefine.maxBagGridCount });
        Assert.False(ItemLogicUtility.Instance.CheckIsExtendGrid(Patch));
    });
}
