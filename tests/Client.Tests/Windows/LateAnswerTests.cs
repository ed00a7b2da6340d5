using Client.Tests.World;
using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Windows;

public class LateAnswerTests
{
    /// <summary>
    /// The player asks for another player's menu or equipment, for the shares of a red packet, for the next thank-you gift or for a team, or puts up
    /// an item for auction. The window opens if he waits, but not if he has opened his bag meanwhile.
    /// </summary>
    [Fact]
    public void A_late_answer_opens_its_window_only_if_the_player_still_waits() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(60);
        FriendsModel.Instance.OnSendCA9A3_tagCGQueryRecommendFriends();
        Assert.True(player.Sees(static () => FriendsModel.Instance.GetRecommendDict().Count > 1));
        int[] others = [.. FriendsModel.Instance.GetRecommendDict().Keys.Select(static id => (int)id)];
        player.World.RunAndWait(() => player.World.Get<RedPackets>().Packets.AddRange(others.Select(static id =>
            new RedPackets.Packet { Id = (uint)id, Type = RedPackConfig.OSRedEnvelopeType, Given = true, Until = DateTime.MaxValue })));
        player.World.RunAndWait(() =>
        {
            var hero = player.World.Heroes.First();
            player.World.Handle(hero, new CB012_tagCGStartAssistBoss { AssistGUID = "note-warden" });
            player.World.Get<BossAssist>().OnNpcKilled(hero, 13016);
            for (int i = 0; i < 2; i++) Packs.PutItem(hero, PackType.Item, new() { Item = 11321, CanBeAuctioned = true });
        });
        Assert.True(player.Sees(static () => PackModel.Instance.GetItemByID(PackType.Item, 11321, true) is not null));
        player.World.Faults.Delay = 3;
        foreach (var (window, request) in new (string, Action<int>)[]
        {
            ("PlayerDetailWin", static id => PlayerDetails.ShowPlayerDetails(id)),
            (nameof(RoleParticularsWin), static id => RoleParticularModel.Instance.ViewRoleEquip(id)),
            (nameof(RedDetailsTipsWin), static id => RedEnvelopeModel.Instance.SendOpenRedpackPackage(new(id))),
            (nameof(ReceiveAssistThanksWin), static _ => DungeonAssistModel.Instance.GetAssistThanksGift(1)),
            (nameof(AuctionHouseWin), static _ =>
            {
                AuctionHelpModel.Instance.ItemModel = PackModel.Instance.GetItemByID(PackType.Item, 11321, true);
                AuctionShelfWin.PutUp(1);
            }),
        })
        {
            request(others[0]);
            player.Play.Wait(1);
            WindowCenter.Instance.Open<KnapSackWin>();
            Assert.False(player.Sees(() => WindowCenter.Instance.IsOpen(window), 4), $"{window} opened over the bag");
            WindowCenter.Instance.Close<KnapSackWin>();
            player.Play.Wait(1);

            request(others[1]);
            Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen(window), 5), $"{window} did not open");
            WindowCenter.Instance.CloseImmediately(window);
            player.Play.Wait(1);
        }
    });

    [Fact]
    public void A_watched_item_that_is_sold_is_no_longer_announced() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        AuctionModel.Instance.OnPlayerLoginOk();
        PackageRegedit.Distribute(new HB504_tagGCAddAuctionItemInfo { AddAuctionItemList = [new() { ItemGUID = "lot", ItemID = 11321 }] });
        Assert.True(AuctionModel.Instance.TryGetFocusAuctionPop(out _));
        PackageRegedit.Distribute(new HB509_tagGCClearAuctionItemInfo { ClearAuctionItemList = [new() { ItemGUID = "lot" }] });
        Assert.False(AuctionModel.Instance.TryGetFocusAuctionPop(out _));
    });

    /// <summary>After the first click, the next player of the list is under the pointer.</summary>
    [Fact]
    public void A_double_click_invites_or_refuses_only_one_player() => Fresh.Run(static () =>
    {
        using var stage = new WindowStage();
        foreach (var (window, button, count) in new (string, string, Func<int>)[]
        {
            (nameof(TeamInviteWin), "m_Invite", static () => TeamModel.Instance.invites.Count),
            (nameof(FairyRequestWin), "RefuseBtn", static () => PlayerDatas.Instance.fairyData.GetApplyList().Count),
        })
        {
            Assert.Null(stage.Show(window));
            int before = count();
            var first = WindowCenter.Instance.Get(window)!.Owner.FindAllBelow<PressButton>().First(one => one.Name == button);
            var point = UITestDriver.GetClickPoint(first.Owner, button);
            stage.Player.Play.Click(point).Wait(0.15).Click(point).Wait(1);
            Assert.Equal((window, before - 1), (window, count()));
            stage.Close(window);
        }
    });

    /// <summary>
    /// Each star of a piece of equipment and each level of a skill costs more. The second window offers a potion as long as the bag has none.
    /// </summary>
    [Fact]
    public void A_second_press_before_the_answer_buys_nothing_more() => Fresh.Run(static () =>
    {
        const int starMaterial = 3237;
        using var stage = new WindowStage();
        var (world, play) = (stage.Player.World, stage.Player.Play);
        var hero = world.Heroes.First();
        world.RunAndWait(() => world.Get<Packs>().TryAdd(hero, Skills.RaisingItem, 999));
        long CountItem(int item) => Packs.GetPack(hero, PackType.Item).Values.Sum(stack => stack.Item == item ? stack.Count : 0);
        foreach (var (window, button, pause, count) in new (string, string, double, Func<long>)[]
        {
            (nameof(EquipStarWin), "m_StarUpgrade", 2.1, () => CountItem(starMaterial)),
            (nameof(DungeonUseLiquidWin), "m_FuncBtn", 0.5, () => Wallet.GetAmount(hero, Money.Diamonds)),
            (nameof(TreasureSkillLevelUpWin), "m_LevelUp", 0.5, () => CountItem(Skills.RaisingItem)),
        })
        {
            world.Faults.Delay = 0;
            Assert.Null(stage.Show(window));
            long before = count();
            world.Faults.Delay = pause + 0.5;
            play.Click(button).Wait(pause);
            long afterFirst = count();
            play.Click(button).Wait(0.3);
            Assert.True(afterFirst < before, window);
            Assert.Equal((window, afterFirst), (window, count()));
            stage.Close(window);
        }
        // The last answer arrives after the player has closed the window. He can raise another skill then.
        play.Wait(0.7);
        TreasureSkillLevelUpWin.skillId = 22100;
        WindowCenter.Instance.Open<TreasureSkillLevelUpWin>();
        long owned = CountItem(Skills.RaisingItem);
        play.Wait(0.7).Click("m_LevelUp").Wait(0.3);
        Assert.True(CountItem(Skills.RaisingItem) < owned);
    });

    /// <summary>
    /// The hero's copper was spent elsewhere, and the client doesn't know it yet. Another refusal and another heartbeat, whose replies come during
    /// the next purchase, don't allow a second one.
    /// </summary>
    [Fact]
    public void After_a_refusal_the_next_press_counts() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(90);
        var (world, play, hero) = (player.World, player.Play, player.World.Heroes.Single());
        uint CountCopper() => Wallet.GetAmount(hero, Money.Copper);
        void AddCopper() => world.RunAndWait(() => world.Get<Wallet>().Add(hero, Money.Copper, 50000));
        foreach (var (window, tab, button) in new[] { (nameof(StoreWin), 2, "m_Buy"), (nameof(EquipStrengthWin), 0, "m_StrengBtn") })
        {
            world.Faults.Delay = 0;
            AddCopper();
            WindowCenter.Instance.Open(window, false, tab);
            play.Wait(1);
            world.Faults.Delay = 1;
            world.RunAndWait(() => world.Get<Wallet>().Pay(hero, Money.Copper, CountCopper()));
            play.Click(button).Wait(0.5);
            AddCopper();
            play.Wait(0.8);
            Player.Net.SendInfo(new C0104_tagCOnlineReturn());
            world.RunAndWait(() => world.Get<Wallet>().Pay(hero, Money.Copper, uint.MaxValue));
            play.Wait(0.9);
            uint before = CountCopper();
            play.Click(button).Wait(0.75);
            uint afterFirst = CountCopper();
            play.Click(button).Wait(0.2);
            Assert.True(afterFirst < before, $"{window} ignored the press after the refusal");
            Assert.Equal((window, afterFirst), (window, CountCopper()));
            play.Wait(1);
            WindowCenter.Instance.CloseImmediately(window);
        }
    });
}
