using PracticeWorld.Features;
using Vexal.UI;
using Server = PracticeWorld.Features.Packs;

namespace Client.Tests.Items;

/// <summary>The player uses, wears, sells and stores items from their tips.</summary>
public class TipPlayTests
{
    const int PotionId = 3003, StaffId = 12201, CrateId = 3301, ChoiceBoxId = 3306, SuitStaffId = 12321;

    static PackModel PackModel => PackModel.Instance;
    static int CountItems(int item, PackType pack = PackType.Item) => PackModel.GetItemCountByID(pack, item, true);

    static void AddToBag(Player player, params (int Item, int Count)[] things)
    {
        player.World.RunAndWait(() => { foreach (var (item, count) in things) player.World.Get<Server>().TryAdd(player.World.Heroes.First(), item, count); });
        Assert.True(player.Sees(() => things.All(static one => CountItems(one.Item) >= one.Count), 5));
    }

    static bool IsOpen(string window) => WindowCenter.Instance.IsOpen(window);

    /// <summary>Opens the tip of an item and presses one of its buttons.</summary>
    static void Press(Player player, int item, string button, PackType pack = PackType.Item)
    {
        ItemTipUtility.Show(PackModel.GetItemByID(pack, item, true)!.guid);
        Assert.True(player.Sees(static () => IsOpen("ItemTipWin") || IsOpen("EquipTipWin"), 5), $"no tip of {item}");
        player.Sees(static () => false, 0.5);
        player.Play.Click(button);
        Assert.True(player.Sees(static () => !IsOpen("ItemTipWin") && !IsOpen("EquipTipWin"), 5), $"the tip of {item} stays");
    }

    static void Press(Player player, string window, string button)
    {
        Assert.True(player.Sees(() => IsOpen(window), 5), $"{window} never came");
        player.Sees(static () => false, 0.5);
        player.Play.Click(button);
    }

    [Fact]
    public void Items_are_split_worn_and_opened_from_their_tips() => Fresh.Run(static () =>
    {
        using var stage = new WindowStage();
        var player = stage.Player;
        AddToBag(player, (PotionId, 5), (StaffId, 1), (CrateId, 2), (ChoiceBoxId, 1));
        Press(player, PotionId, "Split");
        Press(player, "SplitWin", "splitBtn");
        Assert.True(player.Sees(static () => PackModel.GetItemsById(PackType.Item, PotionId)!.Count == 2, 5));

        // All draughts share a cooldown. The second press is answered with a notice.
        Press(player, PotionId, "Use");
        Assert.True(player.Sees(static () => CountItems(PotionId) == 4, 5));
        Press(player, PotionId, "Use");
        Assert.True(player.Sees(static () => ScreenProbe.Texts.Any(static text => text.Text.Contains("on cooldown")), 2));

        Press(player, StaffId, "Equip");
        Assert.True(player.Sees(static () => CountItems(StaffId, PackType.Equip) == 1, 5));

        Press(player, CrateId, "Use");
        // One button opens the other crate.
        Press(player, "BoxGetItemWin", "useBtn");
        Assert.True(player.Sees(static () => CountItems(CrateId) == 0, 5));
        Press(player, "BoxGetItemWin", "okBtn");
        Assert.True(player.Sees(static () => !IsOpen("BoxGetItemWin"), 5));

        // The player chooses the staff. Items for other jobs from the same box are not offered.
        Press(player, ChoiceBoxId, "Use");
        // A press on the picture chooses the item, too, and shows its details.
        Press(player, "ChooseItemWin", $"ChooseCell{SuitStaffId}/itemBaisc");
        Assert.True(player.Sees(static () => IsOpen("EquipTipWin"), 5));
        player.Play.Wait(0.5).Click(new Vector2(10, 10));
        // The box is still open after a reconnect.
        PracticeWorld.NetworkFaults.Drop(player.World);
        player.Until(GameNetSystem.NetState.AccountLogin);
        player.Until(GameNetSystem.NetState.Connected, 20);
        player.Play.Wait(0.5).Click("chooseBtn");
        Assert.True(player.Sees(static () => CountItems(SuitStaffId) == 1 && CountItems(ChoiceBoxId) == 0, 5));
        // The window with the contents shows the same rare attributes as the bag.
        var staff = PackModel.GetItemsById(PackType.Item, SuitStaffId)!.Single();
        Assert.Equal(staff.itemInfo.userData, BoxGetItemModel.Instance.getItems!.Single().UserData);

        ulong copper = UIHelper.GetMoneyCnt(3);
        Press(player, PotionId, TipOperateButton.GetSellText(PackModel.GetItemByID(PackType.Item, PotionId, true)!));
        if (IsOpen("PopConfirmWin")) Press(player, "PopConfirmWin", "popConfirmBtn");
        Assert.True(player.Sees(() => UIHelper.GetMoneyCnt(3) > copper, 5));
    });

    [Fact]
    public void Surplus_items_are_sold_and_better_equipment_is_offered() => Fresh.Run(static () =>
    {
        const int oldStaff = 12101, oldOrb = 12102;
        using var stage = new WindowStage();
        var player = stage.Player;
        AddToBag(player, (oldStaff, 1), (oldOrb, 1), (PotionId, 1));
        WindowCenter.Instance.Open<OneKeySellWin>();
        Press(player, "OneKeySellWin", "m_Items");
        player.Play.Click("_sureSellBtn");
        Assert.True(player.Sees(static () => !IsOpen("OneKeySellWin"), 5));
        Assert.Equal(1, CountItems(oldStaff) + CountItems(oldOrb));

        AddToBag(player, (StaffId, 1));
        // Another card can be visible. It stays for a while, and then the place is empty for a moment.
        Assert.True(player.Sees(static () => UITestDriver.CanClick("m_Puton"), 35));
        player.Play.Click("m_Puton");
        Assert.True(player.Sees(static () => CountItems(StaffId, PackType.Equip) == 1 && UITestDriver.Find("m_Puton") is null, 5));
    });

    // While the player looks at the list, the hero goes on fighting, finds more, and sells or uses items by himself.
    [Fact]
    public void A_sale_shows_what_the_bag_has_now() => Fresh.Run(static () =>
    {
        const int moonFang = 3004, oldStaff = 12101;
        using var stage = new WindowStage();
        var player = stage.Player;
        var (world, packs) = (player.World, player.World.Get<Server>());
        AddToBag(player, (moonFang, 2), (oldStaff, 1));
        long fangPrice = ItemConfig.Get(moonFang)!.SilverPrice, staffPrice = ItemConfig.Get(oldStaff)!.SilverPrice;
        WindowCenter.Instance.Open<OneKeySellWin>();
        // The total price and number, and the number in the cell.
        bool Shows(params string[] texts) => player.Sees(() => texts.All(static text => ScreenProbe.Texts.Any(one => one.Text == text)), 2);
        Assert.True(Shows($"You get {2 * fangPrice + staffPrice} copper", "Sell (3)", "2"));
        AddToBag(player, (moonFang, 7));
        Assert.True(Shows($"You get {9 * fangPrice + staffPrice} copper", "Sell (10)", "9"));
        world.RunAndWait(() => packs.TryTake(world.Heroes.First(), oldStaff, 1));
        Assert.True(Shows($"You get {9 * fangPrice} copper", "Sell (9)"));
    });

    [Fact]
    public void Items_are_moved_into_the_depot_and_back() => Fresh.Run(static () =>
    {
        using var stage = new WindowStage();
        var player = stage.Player;
        AddToBag(player, (PotionId, 5), (StaffId, 1));
        WindowCenter.Instance.Open<KnapSackWin>(functionOrder: (int)KnapsackFuncTitle.depot);
        Assert.True(player.Sees(static () => IsOpen("DepotWin"), 5));
        Press(player, PotionId, "Deposit");
        Press(player, StaffId, "Deposit");
        Assert.True(player.Sees(static () => CountItems(PotionId, PackType.Warehouse) == 5 && CountItems(StaffId, PackType.Warehouse) == 1, 5));
        Press(player, PotionId, "Withdraw", PackType.Warehouse);
        Assert.True(player.Sees(static () => CountItems(PotionId) == 5 && CountItems(PotionId, PackType.Warehouse) == 0, 5));
        player.Play.Click("depotSortBtn");
        Assert.True(player.Sees(static () => PackModel.GetItemByIndex(PackType.Warehouse, 0)?.itemId == StaffId, 5));
    });

    // Above the bag that came back, the player saw the title of one item and the text and buttons of another.
    [Fact]
    public void After_a_visit_to_another_window_the_same_item_is_shown_again() => Fresh.Run(static () =>
    {
        const int otherItem = 3021;
        using var player = Player.AtHome(60);
        WindowCenter.Instance.Open<KnapSackWin>();
        ItemTipUtility.Show(PotionId);
        Assert.True(player.Sees(static () => IsOpen("ItemTipWin"), 5));
        player.Play.Wait(0.5);
        WindowJumpMgr.Instance.WindowJumpToEx("MailWin", 1, 0, 0, true);
        player.Play.Wait(0.5);
        ItemTipUtility.Show(otherItem);
        player.Play.Wait(0.5);
        WindowCenter.Instance.Close("ItemTipWin");
        player.Play.Wait(0.5);
        WindowCenter.Instance.Close("MailWin");
        Assert.True(player.Sees(static () => IsOpen("ItemTipWin"), 5));
        Assert.Equal(PotionId, ItemTipUtility.mainTipData?.itemId);
    });

    [Fact]
    public void Item_can_be_bought_inside_its_list_of_ways() => Fresh.Run(static () =>
    {
        const int withOneWay = 3021, withSeveralWays = 3531;
        using var player = Player.AtHome(40);
        foreach (int item in (int[])[withOneWay, withSeveralWays])
        {
            ItemTipUtility.Show(item);
            Assert.True(player.Sees(static () => ScreenProbe.Find("Buy") is not null, 5), $"no offer of {item}");
            player.Play.Wait(0.7);
            Extent button = ScreenProbe.Find("Buy")!.Value.Area,
                list = ScreenProbe.Widgets.Last(static one => one.Widget.Owner.Name == "m_GetWaysWidget").Area;
            Assert.True(button.Y > list.Y && button.Top < list.Top, $"the offer of {item} is at {button}, the list at {list}");
            WindowCenter.Instance.Close("ItemTipWin");
            player.Play.Wait(0.7);
        }
    });

    [Fact]
    public void Way_to_an_herb_opens_the_map_where_it_grows() => Fresh.Run(static () =>
    {
        const int saltThistle = 8204;
        using var player = Player.AtHome(70);
        ItemTipUtility.Show(saltThistle);
        Assert.True(player.Sees(static () => IsOpen("ItemTipWin"), 5));
        player.Play.Wait(0.7).Click("m_Goto");
        Assert.True(player.Sees(static () => IsOpen(nameof(LocalMapWin)), 3));
        Assert.Equal("Salt Road", UITestDriver.Find("m_MapName")?.Get<Label>()?.Text);
    });

    /// <summary>Ways that open a page of a larger window, and the page where the item is.</summary>
    [Fact]
    public void Ways_open_the_page_that_has_the_item() => Fresh.Run(static () =>
    {
        const int pieceForSwords = 11301, pieceForStaffs = 12301;
        using var player = Player.AtHome(120, job: 2, prepare: static _ => ModelCenter.Instance.Init());
        foreach (var (way, page) in ((int, string)[])
        [
            (113, "WorldBossWin"), (114, "StoreWin"), (118, "DayQuestDetailsWin"), (120, "ComposeToolsWin"), (121, "ComposeWingsWin"),
            (122, "ComposeEquipWin"), (132, "SignInWin"), (133, "BestXBWin"), (135, "CrossServerOneVsOneHonorStoreWin"), (136, "RuneComposeWin"),
            (137, "RuneStoreWin"), (138, "AlchemyBasicDrugWin"), (8016, "AlchemyStoreWin"), (8018, "ComposeToolsWin"), (9001, "RuneTowerWin"),
            (9003, "RuneXBWin"), (9004, "GatherSoulComposeWin"), (9601, "HazyRegionFrameWin"),
        ])
        {
            WindowJumpMgr.Instance.ClearJumpData();
            WindowCenter.Instance.CloseAll(WindowCenter.CloseAllIgnoreType.SystemAndCustom);
            player.Play.Wait(0.3);
            WindowJumpMgr.Instance.WindowJumpTo((JumpUIType)GetItemWaysConfig.Get(way)!.OpenpanelId);
            Assert.True(player.Sees(() => IsOpen(page), 3), $"way {way} doesn't open {page}");
        }
        // A good for all jobs is listed under the piece for swords, but each hero sees the one for his own job.
        Assert.Equal(JumpUIType.StoreFunc3, StoreLinks.FindItem(pieceForStaffs));
        Assert.Equal(pieceForSwords, StoreModel.Instance.jumpToItemId);
    });
}
