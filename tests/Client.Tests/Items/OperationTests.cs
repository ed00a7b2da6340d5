using Client.Tests.World;
using Vexal.UI;

namespace Client.Tests.Items;

public class OperationTests
{
    const int Blade = 11301, SuitBlade = 11321, Staff = 12301, Crate = 3301, LockedChest = 3303, Key = 3321, Choice = 3306, Pup = 1801;

    static ItemOperateUtility Operations => ItemOperateUtility.Instance;

    /// <summary>The number of these requests sent since the last call.</summary>
    static int countedRequests;
    static int CountNewRequests(string command)
    {
        int all = Sent.Commands.Split(' ').Count(one => one == command), more = all - countedRequests;
        countedRequests = all;
        return more;
    }

    static void Answer(bool yes)
    {
        var question = ConfirmCancel.OnPopConfirmClickEvent!;
        ConfirmCancel.OnPopConfirmClickEvent = null;
        question(yes);
    }

    [Fact]
    public void Replacing_suit_equipment_needs_a_confirmation() => Fresh.Run(static () =>
    {
        Bag.Begin();
        Sent.Begin();
        EquipPlaceMapConfig.TryGetServerPlace(3, 1, out int place);
        Operations.PutOnItem(Bag.PutItem(0, Staff));
        Assert.Equal(0, CountNewRequests("0703"));
        var blade = Bag.PutItem(1, Blade);
        Operations.PutOnItem(blade);
        Assert.Equal(1, CountNewRequests("0703"));
        Bag.PutItem(place, SuitBlade, pack: PackType.Equip);
        // Within two seconds, putting on the same item again counts as a double click.
        TestClient.Play.Wait(3);
        // The first question is about the suit, the second about the quality. "No" cancels.
        foreach (var (answers, sent) in ((bool[], int)[])[([false], 0), ([true, false], 0), ([true, true], 1)])
        {
            Operations.PutOnItem(blade);
            foreach (bool yes in answers) Answer(yes);
            Assert.Equal((answers.Length, sent, null), (answers.Length, CountNewRequests("0703"), ConfirmCancel.OnPopConfirmClickEvent));
        }
    });

    [Fact]
    public void The_question_before_a_sale_says_that_the_whole_stack_is_sold() => Fresh.Run(static () =>
    {
        const int ruby = 3205;
        Bag.Begin();
        Operations.SellItem(Bag.PutItem(0, ruby, 9));
        Assert.Contains("×9", ConfirmCancel.popConfirmInfo);
    });

    [Fact]
    public void Chests_need_their_key_and_may_offer_a_choice() => Fresh.Run(static () =>
    {
        Bag.Begin();
        Sent.Begin();
        var boxes = BoxGetItemModel.Instance;
        Operations.GotoUseItem(Bag.PutItem(0, Crate));
        Assert.Equal(1, CountNewRequests("A323"));
        var locked = Bag.PutItem(1, LockedChest);
        Operations.GotoUseItem(locked);
        Answer(true);
        Assert.Equal((0, false), (CountNewRequests("A323"), boxes.CheckOpenBoxCondition(LockedChest, out _)));
        Bag.PutItem(2, Key);
        Operations.GotoUseItem(locked);
        Answer(true);
        Assert.Equal((1, true), (CountNewRequests("A323"), boxes.CheckOpenBoxCondition(LockedChest, out _)));
        boxes.OpenMore(locked, LockedChest, 10);
        Assert.Contains("10 × ", ConfirmCancel.popConfirmInfo);
        Answer(false);

        TestClient.Data.baseData.Job = 2;
        Operations.GotoUseItem(Bag.PutItem(3, Choice));
        Assert.Equal((0, true), (CountNewRequests("A323"), boxes.selectDict.Keys.All(static item => ItemConfig.Get(item)!.JobLimit == 2)));
        // A job without its own list gets the default items of the table.
        TestClient.Data.baseData.Job = 3;
        Assert.True(boxes.IsSelectItemByID(Choice, out var choices));
        Assert.Equal(8, choices.Count);

        TestClient.Receive(new HA810_tagMCNotifyUseItemGetItem
        {
            UseItemID = Crate, UseCount = 1, MoneyType = 3, MoneyCount = 70, GetItemData = """[{"ItemID":3001,"Count":4,"IsBind":0}]""",
        });
        Assert.Equal((3001, 4, 70L), (boxes.getItems!.Single().ItemID, boxes.getItems![0].Count, boxes.getCoinsCnt));
    });

    /// <summary>The first item gives two hours, the other one eight.</summary>
    [Theory, InlineData(952), InlineData(9614)]
    public void The_player_is_asked_before_he_loses_offline_time(int item) => Fresh.Run(() =>
    {
        Bag.Begin();
        Sent.Begin();
        HangUpSetModel.Instance.SetOfflinePluginTime(HangUpSetModel.Instance.maxOfflinePluginTime - 3600);
        Operations.GotoUseItem(Bag.PutItem(0, item));
        Assert.Equal(0, CountNewRequests("A323"));
        Answer(true);
        Assert.Equal(1, CountNewRequests("A323"));
    });

    [Fact]
    public void Runes_are_stored_as_numbers_in_their_pack() => Fresh.Run(static () =>
    {
        Bag.Begin();
        var packs = VirtualPackModel.Instance;
        void Tell(PackType type, ushort place, uint word) =>
            TestClient.Receive(new HA204_tagMCVPackRefresh { PackType = (byte)type,
                VPacklItemList = [new() { ItemPlace = place, ItemData = word }] });
        string Held() => packs.TryGetItems(PackType.RunePack, out var grids) ? string.Join(' ', grids.Select(grid =>
            packs.TryGetItem<RuneItem>(PackType.RunePack, grid, out var rune) ? $"{grid}:{rune!.id}/{rune.level}" : "?")) : "none";

        Tell(PackType.Item, 3, 7);
        Assert.Equal(("none", packs.GetPackCapacity(PackType.RunePack)), (Held(), packs.GetPackRemainCount(PackType.RunePack)));
        Tell(PackType.RunePack, 3, 7);
        Tell(PackType.RunePack, 9, 12345678);
        Tell(PackType.RunePack, 3, 8);
        Assert.Equal("3:8/1 9:45678/124", Held());
        TestClient.Receive(new HA205_tagMCVPackClear { PackType = (byte)PackType.RunePack, ItemPlaceList = [3, 4] });
        Assert.Equal("9:45678/124", Held());
    });

    /// <summary>No notice while another guard of the same kind is still valid. Notices for cards and for guards don't replace each other.</summary>
    [Fact]
    public void An_expired_item_is_reported_once() => Fresh.Run(static () =>
    {
        Bag.Begin();
        var ended = ItemOverdueModel.Instance;
        Bag.PutItem(0, Pup, data: Bag.DataOfAge(300000));
        var living = Bag.PutItem(1, Pup, data: Bag.DataOfAge(10));
        void Notice(string key, params int[] arguments)
        {
            var numbers = arguments.Select(static one => new H0212_tagNotifyCode.tagNotifyStr { MsgInt = (uint)one });
            SysNotifyMgr.Instance.ReceiveNotifyCode(new() { Msg = key, Pars = [.. numbers] });
            TestClient.Play.Wait(1.2);
        }

        Notice("Guardian_Timeout", 0, 0);
        Assert.Equal(0, ended.currentShowItem.itemId);
        TestClient.Receive(new H0709_tagClearItem { PackType = (byte)PackType.Item, ItemIndex = 1 });
        Assert.Null(Bag.Packs.GetItemByGuid(living));
        Notice("VipTiyan_Timeout");
        Notice("Vip_Timeout");
        Notice("Guardian_Timeout", 0, 0);
        var seen = new List<int>();
        while (ended.currentShowItem.itemId != 0 && seen.Count < 9)
        {
            seen.Add(ended.currentShowItem.itemId);
            ended.ReportConfirmUseItem(ended.currentShowItem.guid);
        }
        Assert.Equal([Pup, 978, 985], seen);
    });

    /// <summary>New loot is selected by its quality. Items that the player has selected or deselected himself stay as they are.</summary>
    [Fact]
    public void The_selection_for_decomposing_survives_new_loot() => Fresh.Run(static () =>
    {
        Bag.Begin();
        ItemModel Piece(int grid) => Bag.Packs.GetItemByGuid(Bag.PutItem(grid, Staff))!;
        ItemModel spared = Piece(0), picked = Piece(1), sold = Piece(2);
        Bag.Packs.SetColorSelect(PackModel.EquipColorType.Blue);
        Assert.Equal([spared, picked, sold], Bag.Packs.GetSelectDevourList());
        Bag.Packs.RemoveSelectDevourModellist(spared);
        var loot = Piece(3);
        TestClient.Receive(new H0709_tagClearItem { PackType = (byte)PackType.Item, ItemIndex = 2 });
        Bag.Packs.UpdateSelection([loot]);
        Assert.Equal([picked, loot], Bag.Packs.Selected);
        Bag.Packs.SetColorSelect(PackModel.EquipColorType.None);
        Bag.Packs.UpdateSelection([spared]);
        Assert.Equal([picked, loot], Bag.Packs.Selected);
    });

    [Fact]
    public void Decomposing_equipment_raises_its_level() => Fresh.Run(static () =>
    {
        Bag.Begin();
        Sent.Begin();
        int Up(int level) => EquipDeComposeConfig.Get(level)!.UpNeedExp;
        TestClient.Receive(new HA31C_tagMCEquipDecomposeInfo { LV = 1, Exp = 30, Seting = 1111 });
        const string made = """[{"ItemID":3001,"Count":2},{"ItemID":3002,"Count":1}]""";
        TestClient.Receive(new HA31C_tagMCEquipDecomposeInfo { LV = 3, Exp = 10, GetItemData = made });
        Assert.Equal((4, Up(2) + Up(3) - 20, 3), (Bag.Packs.decomposeLv, Bag.Packs.addDecomposeExp, Bag.Packs.SetShowMatInfo().Count));
        Assert.Equal(PackModel.EquipColorType.All, Bag.Packs.colorType);

        // Staffs are for another job and can be decomposed. The better blade for the hero's own job is kept.
        for (int grid = 0; grid < 60; grid++) Bag.PutItem(grid, grid == 7 ? Blade : Staff);
        Bag.Packs.SendEquipdevourQuest(auto: true);
        Assert.Equal((59, 1), (Bag.Packs.recordAutoDecomNum, CountNewRequests("A32C")));
        Bag.Packs.SendEquipdevourQuest(auto: true);
        Assert.Equal(0, CountNewRequests("A32C"));
    });
}
