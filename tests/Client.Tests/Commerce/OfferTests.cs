using Vexal.UI;

namespace Client.Tests.Commerce;

public class OfferTests
{
    /// <summary>Windows that open by themselves wait until all cards with offers have closed.</summary>
    const int CardSeconds = 120;

    static WindowCenter Windows => WindowCenter.Instance;
    static readonly string trialKey = AutomaticOffers.GetDeclinedKey(FirstTimeRechargeModel.TrialWindow, Player.HeroId);

    /// <summary>The notice is drawn above all other windows, so it must close when the player opens one.</summary>
    [Fact]
    public void The_trial_weapon_notice_closes_when_another_window_opens() => Fresh.Run(static () =>
    {
        using var player = Quests.StoryTests.Begin(60);
        LocalSave.DeleteKey(trialKey);
        Windows.Open(FirstTimeRechargeModel.TrialWindow);
        Assert.True(player.Sees(static () => Windows.IsOpen(FirstTimeRechargeModel.TrialWindow), 5));
        Windows.Open("MailFrameWin");
        Assert.True(player.Sees(static () => !Windows.IsOpen(FirstTimeRechargeModel.TrialWindow) && Windows.IsOpen("MailFrameWin"), 5));
        Assert.False(AutomaticOffers.WasDeclined(FirstTimeRechargeModel.TrialWindow));
    });

    /// <summary>The row of steps scrolls if they don't fit. It begins at the step that can be claimed.</summary>
    [Fact]
    public void A_campaign_for_purchases_shows_all_of_its_steps() => Fresh.Run(static () =>
    {
        using var player = Quests.StoryTests.Begin(60);
        string today = $"{TimeUtility.ServerNow:yyyy-MM-dd}";
        var steps = Enumerable.Range(0, 9).Select(static step => new HAA1D_tagMCActTotalRechargeInfo.tagMCTotalRechargeAward
            { AwardIndex = (byte)step, NeedGold = (uint)(step + 1) * 1000 });
        OperationTimeHepler.Instance.UpdateAccumulateRecharge(new()
            { ActNum = 1, StartDate = today, EndtDate = today, AwardDayInfo = [new() { AwardInfo = [.. steps] }] });
        AccumulateRechargeModel.Instance.UpdateAccumulateRecharge(new() { ActNum = 1, GoldTotal = 9000, AwardRecord = 0b0_1111_1111 });
        Windows.Open<AccumulateRechargeWin>();
        Assert.True(player.Sees(static () => Windows.IsOpen<AccumulateRechargeWin>()));
        player.Play.Wait(0.5).Click("¥80").Wait(0.3).Click("¥90").Wait(0.3);
        Assert.NotNull(UITestDriver.Find(Language.Get("AccumulateRecharge_Step", "¥90")));
    });

    /// <summary>A dead hero's player has to choose how to revive. The offer would cover that choice, so it opens afterwards.</summary>
    [Fact]
    public void The_trial_weapon_is_not_offered_to_a_dead_hero() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(60, 10020);
        player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.HeroHealth>().Damage(player.World.Heroes.First(), uint.MaxValue));
        LocalSave.DeleteKey(trialKey);
        Assert.True(player.Sees(static () => Windows.IsOpen<RebornWin>(), 5));
        Assert.False(FirstTimeRechargeModel.Instance.OpenFirstChargeTrialWin());
        player.Play.Wait(0.5).Click("m_SafeReborn");
        Assert.True(player.Sees(static () => Windows.IsOpen(FirstTimeRechargeModel.TrialWindow), CardSeconds));
    });

    /// <summary>The store sells a mount to heroes of this level. Its card also appears if the hero reached the level before the login.</summary>
    [Fact]
    public void A_new_mount_in_the_store_is_announced_until_the_player_closes_the_card() => Fresh.Run(static () =>
    {
        static bool IsAnnounced() => UITestDriver.Find(nameof(PetAndMountPushWin)) is not null;
        using var player = Quests.StoryTests.Begin(60);
        Assert.True(player.Sees(IsAnnounced, 10));
        // After another window the card returns, unless the functions are shown.
        foreach (bool areSkillsShown in (bool[])[false, true])
        {
            MainPositionTween.Switch(areSkillsShown);
            Windows.Open<KnapSackWin>();
            Assert.True(player.Sees(static () => !Windows.IsOpen<MainInterfaceWin>(), 5));
            Windows.Close<KnapSackWin>();
            Assert.True(player.Sees(static () => Windows.IsOpen<MainInterfaceWin>(), 5));
            player.Play.Wait(1);
            Assert.Equal(areSkillsShown, IsAnnounced());
        }
        StoreModel.Instance.RemovePetAndMountPush(StoreModel.Instance.currentPushId);
        Assert.True(player.Sees(IsAnnounced, 3), "the next one doesn't appear");
    });

    /// <summary>The window keeps the rows of its last opening until it fills its list again, and a bought package is no longer offered.</summary>
    [Fact]
    public void Level_packages_are_listed_again_after_a_purchase() => Fresh.Run(static () =>
    {
        using var player = Quests.StoryTests.Begin(150);
        void Open()
        {
            Windows.Open<SuperUPGiftWin>();
            Assert.True(player.Sees(static () => Windows.IsOpen<SuperUPGiftWin>()));
            player.Play.Wait(0.5);
        }
        Open();
        var offered = SuperUPGiftModel.Instance.gifts;
        Windows.Close<SuperUPGiftWin>();
        player.Play.Wait(0.5);
        HA110_tagMCCoinToGoldCountInfo.tagMCCoinToGoldCount bought = new() { RecordID = (byte)offered[^1], TotalPayCount = 1 };
        VipModel.Instance.UpdateRechargeCount(new() { CTGCountInfoList = [bought] });
        using var complaints = new Complaints();
        Open();
        Assert.Equal(offered[..^1], SuperUPGiftModel.Instance.gifts);
        Assert.Empty(complaints);
    });

    // Both open after a level-up: the player uses a key from his gifts, and the client uses the trial card.
    [Fact]
    public void The_VIP_trial_waits_until_the_player_has_closed_his_window() => Fresh.Run(static () =>
    {
        using var player = Quests.StoryTests.Begin(60);
        Assert.True(player.Sees(static () => TaskModel.IsMainInterfaceFree, 10));
        PackModel.Instance.UnLockPackGrid(PackModel.Instance.GetSinglePack(PackType.Item)!.unlockedGridCount + 3, PackType.Item);
        player.Play.Run();
        VipModel.Instance.UpdateVipTime(0, 3600);
        Assert.True(player.Sees(static () => Windows.IsOpen<ExtendWin>(), 5));
        Assert.False(player.Sees(static () => Windows.IsOpen<VipExperienceWin>(), 2));
        player.Play.Key(Key.Escape);
        // Now and then he presses something.
        for (int i = 0; i < 8 && !Windows.IsOpen<VipExperienceWin>(); i++) player.Play.Wait(15).Key(Key.Tab);
        Assert.True(Windows.IsOpen<VipExperienceWin>());
    });

    /// <summary>The health bar of a boss hides the badge. The boss may die while another window replaces the main screen.</summary>
    [Fact]
    public void The_badge_of_the_VIP_trial_comes_back_after_a_boss() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(60);
        VipModel.Instance.UpdateVipTime(0, 3600);
        static bool HasBadge() =>
            Windows.Get(nameof(MainInterfaceWin))!.Owner.FindBelow<VipExperienceTween>()!.Owner.FindDeep("m_ContainerVip")!.Active;
        Assert.True(player.Sees(HasBadge, 5));
        NPCConfig.Get(World.TestClient.GreyWolf)!.IsBoss = 2;
        var hero = PlayerDatas.Instance.hero!;
        hero.LockTarget = hero.SelectTarget = World.TestClient.Show(World.TestClient.Wolf);
        Assert.False(HasBadge());
        RoleModel.Instance.OpenRolePanel();
        Assert.True(player.Sees(static () => !Windows.IsOpen<MainInterfaceWin>(), 5));
        hero.LockTarget = hero.SelectTarget = null;
        Windows.Close<RolePanel>();
        Windows.Open<MainInterfaceWin>();
        Assert.True(player.Sees(HasBadge, 5));
    });

    // The first VIP levels have fewer benefits than the trial. A player who has paid must not lose them.
    [Fact]
    public void A_purchase_does_not_end_the_VIP_trial() => Fresh.Run(static () =>
    {
        const int trialCard = 985;
        using var player = Player.AtHome(60);
        var hero = player.World.Heroes.First();
        player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.Mail>().GiveOrMail(hero, trialCard));
        Assert.True(player.Sees(static () => VipModel.Instance.IsVipExperience(), 10));
        player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.Vip>().OnPurchase(hero, null!, 600));
        Assert.True(player.Sees(static () => PlayerDatas.Instance.baseData.VIPLv == 1, 5));
        const int freeTeleports = (int)VipPrivilegeType.FreeTransfer;
        Assert.Equal((1, 1), (VipModel.Instance.GetVipPrivilegeCnt(freeTeleports), PracticeWorld.Features.Vip.GetPrivilege(hero, freeTeleports)));
    });

    [Fact]
    public void After_the_VIP_trial_a_notice_leads_to_the_VIP_page() => Fresh.Run(static () =>
    {
        using var player = Quests.StoryTests.Begin(60);
        player.World.RunAndWait(() => PracticeWorld.Features.Notices.Send(player.World.Heroes.First(), "VipTiyan_Timeout"));
        static void Press(string part, string button) => UITestDriver.Find(part)!.FindDeep(button)!.Get<PressButton>()!.Clicked.Raise();
        Assert.True(player.Sees(static () => ItemOverdueModel.Instance.currentShowItem != default, 5));
        player.Play.Wait(0.5);
        Press(nameof(ItemOverdueBehaviour), "m_Look");
        Assert.True(player.Sees(static () => Windows.IsOpen<VipOverdueWin>(), 5));
        // Another notice arrives while the player reads this one.
        player.World.RunAndWait(() => PracticeWorld.Features.Notices.Send(player.World.Heroes.First(), "Vip_Timeout"));
        player.Play.Wait(1.5);
        Press(nameof(VipOverdueWin), "renewalBtn");
        Assert.True(player.Sees(static () => Windows.IsOpen<VipWin>(), 5));
        var notices = ItemOverdueModel.Instance;
        Assert.Equal(notices.VipCardID, notices.currentShowItem.itemId);
        notices.ReportConfirmUseItem(notices.currentShowItem.guid);
        Assert.Equal(default, notices.currentShowItem);
    });

    /// <summary>The packages of the stair are sold in order, one a day. The server's index moves on the day after a purchase.</summary>
    [Theory]
    [InlineData(0, false, 0)]
    [InlineData(0, true, 1)]
    [InlineData(1, true, 2)]
    [InlineData(2, false, 2)]
    public void The_next_package_is_named_after_a_purchase(byte serverIndex, bool isBoughtToday, int next) => Fresh.Run(() =>
    {
        World.TestClient.Begin();
        var row = new OperationCZBM.CZBMBuyInfo { PlayerBuyIndex = serverIndex };
        row.ctgList.AddRange([31, 32]);
        if (isBoughtToday)
            VipModel.Instance.UpdateRechargeCount(new() { CTGCountInfoList = [new() { RecordID = (byte)(31 + serverIndex), TodayPayCount = 1 }] });
        Assert.Equal(next, CZBMModel.GetNextIndex(row));
    });

    /// <summary>The server reports no day for a first purchase after the end of the offer, because it has no gifts.</summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(0, false)]
    public void The_gifts_for_the_first_purchase_open_only_if_there_are_any(ushort serverDay, bool opens) => Fresh.Run(() =>
    {
        using var player = Quests.StoryTests.Begin(60);
        var tooltip = UITestDriver.Find("RechargeBtn")!.Get<ButtonTooltip>()!;
        Windows.Open<WelfareWin>();
        player.World.RunAndWait(() =>
        {
            var hero = player.World.Heroes.First();
            hero.SendValue(PlayerDataType.ChangeCoinPointTotal, 600);
            hero.Send(new HAA08_tagMCFirstGoldTime());
            hero.Send(new HAA02_tagMCFirstGoldInfo { FirstGoldServerDay = serverDay });
        });
        Assert.True(player.Sees(static () => VipModel.Instance.firstRechargeOpen && Windows.IsOpen<WelfareWin>(), 5));
        Windows.Get<WelfareWin>()!.CloseClick();
        Assert.Equal(opens, player.Sees(static () => Windows.IsOpen<FirstRechargeWin>(), CardSeconds));
        // The button on the main screen leads to the gifts, too, and says so.
        Assert.Equal(opens ? "FirstRecharge_Title" : "Sign_Purchases", tooltip.TextKey);
    });

    /// <summary>At midnight the server sends the purchase counts before the bonuses of the campaign that begins.</summary>
    [Fact]
    public void The_open_shop_shows_the_bonuses_of_a_campaign_that_begins() => Fresh.Run(static () =>
    {
        const int purse = 2;
        using var player = Quests.StoryTests.Begin(60);
        VipModel.Instance.UpdateRechargeCount(new() { CTGCountInfoList = [new() { RecordID = purse, TotalPayCount = 1 }] });
        VipModel.OpenVipPayUI(VipModel.VipWinType.Pay);
        Assert.True(player.Sees(static () => UITestDriver.Find("+30") is not null && UITestDriver.Find("+300") is null, 5));
        player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.Campaigns>().Set(Operation.MultiRecharge, 1));
        Assert.True(player.Sees(static () => UITestDriver.Find("+300") is not null, 5));
    });

    /// <summary>After two hours the hero doesn't wear the weapon any more, and a card leads to the gifts that include it.</summary>
    [Fact]
    public void The_trial_weapon_goes_back_by_itself() => Fresh.Run(static () =>
    {
        const int borrowedStaff = 8044, seconds = 7200;
        static ItemModel? Find(PackType pack) => PackModel.Instance.GetItemsById(pack, borrowedStaff, true)?.FirstOrDefault();
        using var player = Quests.StoryTests.Begin(34);
        FirstTimeRechargeModel.TryOutSend();
        Assert.True(player.Sees(static () => Find(PackType.Item) is not null, 5));
        ItemOperateUtility.Instance.PutOnItem(Find(PackType.Item)!.guid);
        Assert.True(player.Sees(static () => Find(PackType.Equip) is not null, 5));
        player.Play.Host.Clock.Start += TimeSpan.FromSeconds(seconds);
        TimeUtility.SyncServerTime();
        Assert.True(player.Sees(static () => Find(PackType.Equip) is null && UITestDriver.Find(nameof(FirstChargeTrialBehaviour)) is not null, 10));
        Assert.Null(Find(PackType.Item));
        UITestDriver.Find(nameof(FirstChargeTrialBehaviour))!.FindDeep("m_Btn_PutOn")!.Get<PressButton>()!.Clicked.Raise();
        Assert.True(player.Sees(static () => Windows.IsOpen<FirstRechargeWin>(), 5));
    });
}
