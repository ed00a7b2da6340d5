using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Social;

public class GuildPlayTests
{
    const uint Ann = 7, Ben = 8;
    const int GuildBossMap = 8001, GuildItemId = 8005;

    static PlayerFairyData Guild => PlayerDatas.Instance.fairyData;
    static DungeonModel Dungeons => DungeonModel.Instance;
    static int Has(int item) => PackModel.Instance.GetItemCountByID(PackType.Item, item);

    /// <summary>Ann leads the guild that accepts everyone, and Ben has just joined it. Both are where no monster attacks.</summary>
    static void Begin(Player player, params (uint Id, string Name)[] heroes)
    {
        player.World.RunAndWait(() =>
        {
            foreach (var (id, name) in heroes)
                player.World.Accounts.GetOrCreate(name).Hero =
                    new() { ID = id, Name = name, Job = 1, Level = 90, StartLevel = 90, MapID = MapIds.Village, X = 150, Y = 134 };
        });
        player.Play.FrameLength = 0.05;
        player.TypeAccount();
        Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen<SelectRoleWin>()));
        player.Play.Wait(0.5).Click("m_Begin");
        Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen<MainInterfaceWin>(), 30));
        player.World.RunAndWait(() =>
        {
            var guilds = player.World.Get<Guilds>();
            var house = guilds.All[0];
            house.LeadingMember!.Duty = GuildData.DeputyDuty;
            house.Dishes = 40;
            foreach (var (id, name) in heroes) guilds.AddHero(player.World.Accounts.GetOrCreate(name).Hero!, house, id == Ann ? GuildData.Leader
                : GuildData.MemberDuty);
        });
        Assert.True(player.Sees(static () => Guild is { HasFairy: true, mine.FamilyLV: GuildData.Leader }));
    }

    [Fact]
    public void A_member_is_only_removed_after_the_leader_has_confirmed_it() => Fresh.Run(static () =>
    {
        using var player = new Player();
        Begin(player, (Ann, "Ann"), (Ben, "Ben"));
        FairyModel.Instance.SendKickFairy(Ben);
        player.Play.Wait(1).Click("popCancelBtn").Wait(1);
        Assert.NotNull(Guild.GetMember((int)Ben));
        FairyModel.Instance.SendKickFairy(Ben);
        player.Play.Wait(1).Click("popConfirmBtn");
        Assert.True(player.Sees(static () => Guild.GetMember((int)Ben) is null, 5));
    });

    // Ann hands the guild over to Cy. Meanwhile somebody gives money to the guild, and Ben, who is before Cy in the list, leaves it.
    [Fact]
    public void The_leader_appoints_whom_he_has_chosen_although_the_guild_changes_meanwhile() => Fresh.Run(static () =>
    {
        const uint cy = 9;
        using var player = new Player();
        Begin(player, (Ann, "Ann"), (Ben, "Ben"), (cy, "Cy"), (10, "Dan"));
        var house = player.World.Get<Guilds>().All[0];
        void Change(Action? change = null)
        {
            uint before = Guild.fairy!.FamilyMoney;
            player.World.RunAndWait(() =>
            {
                change?.Invoke();
                player.World.Get<Guilds>().AddFunds(player.World.Heroes.First(), 1);
            });
            Assert.True(player.Sees(() => Guild.fairy.FamilyMoney > before, 5));
        }
        FairyModel.Instance.presentChangeMember = (int)cy;
        WindowCenter.Instance.Open<FairyDutyWin>();
        player.Play.Wait(1).Click(Language.Get("L1024"));
        Change();
        player.Play.Click("m_ConfirmBtn").Wait(1);
        Change(() => house.Members.RemoveAll(static one => one.Id == Ben));
        player.Play.Click("popConfirmBtn");
        Assert.True(player.Sees(() => house.LeadingMember!.Id != Ann, 5));
        Assert.Equal(cy, house.LeadingMember!.Id);
    });

    // Ann starts the guild boss, and Ben takes part. Both get a share of the rewards.
    [Fact]
    public void Two_members_beat_the_guild_boss() => Fresh.Run(static () =>
    {
        using var player = new Player();
        Begin(player, (Ann, "Ann"), (Ben, "Ben"));
        using var guest = new SecondClient(player, "Ben");
        WindowCenter.Instance.Open<FairyBoss>();
        player.Play.Wait(0.5).Click("beginBtn").Wait(0.5).Click("popConfirmBtn");
        Assert.True(player.Sees(static () => Guild.IsBossOpen != 0, 5));
        player.Play.Wait(0.5).Click("beginBtn");
        Assert.True(player.Sees(static () => PlayerDatas.Instance.baseData.MapID == GuildBossMap && !StageLoad.Instance.isLoading, 40));
        Assert.Equal("there", guest.Run(player, $"into {GuildBossMap}", 60));
        Assert.True(player.Sees(static () => SecondClient.Describe(GAMgr.Instance.GetBySID(Ben)).StartsWith("Ben wears"), 5));

        // The fight would take eight minutes, so the test deals most of the damage.
        Assert.True(player.Sees(() =>
        {
            player.World.RunAndWait(() => { foreach (var hero in player.World.Heroes.ToArray()) player.World.Get<Monsters>().AttackTarget(hero, Ben, 4); });
            return Dungeons.dungeonResult.dataMapID == GuildBossMap;
        }, 200));
        Assert.Equal(1, Dungeons.dungeonResult.isPass);
        Assert.Equal("1", guest.Run(player, $"has {GuildItemId}"));
        Assert.True(player.Sees(static () => Has(GuildItemId) == 1, 5));
        Assert.True(player.Sees(static () => PlayerDatas.Instance.baseData.MapID != GuildBossMap && !StageLoad.Instance.isLoading, 60));
    });

    // Ann puts diamonds into a red packet and Ben takes a share. After two midnights the rest returns to Ann.
    [Fact]
    public void A_red_packet_is_shared_and_the_rest_returns() => Fresh.Run(static () =>
    {
        const int diamonds = 150;
        using var player = new Player();
        Begin(player, (Ann, "Ann"), (Ben, "Ben"));
        PracticeWorld.Hero ben = player.World.Accounts.GetOrCreate("Ben").Hero!, ann = player.World.Accounts.GetOrCreate("Ann").Hero!;
        using var guest = new SecondClient(player, "Ben");
        player.World.RunAndWait(() =>
        {
            while (Vip.Rank(ann) < RedPackConfig.MinVipLevel) player.World.Get<Vip>().GrantFullDay(ann);
            player.World.Get<Wallet>().Add(ann, Money.Diamonds, diamonds);
        });
        // The new VIP level opens windows.
        player.Play.Wait(8);
        WindowCenter.Instance.CloseAll(WindowCenter.CloseAllIgnoreType.BaseAndCustom);
        GiveRedBagTipsWin.IsPaid = true;
        WindowCenter.Instance.Open<GiveRedBagTipsWin>();
        // More shares than diamonds raise the amount, unless the player cancels.
        player.Play.Wait(1).Click("m_DotImg2").Key(Key.N8).Click("Cancel");
        Assert.Equal("1", UITestDriver.Find("_DotText1")!.Get<Label>()!.Text);
        // The guild has fewer than 99 members. The number pad shows the same number as the field.
        player.Play.Click("m_DotImg2").Key(Key.N9).Key(Key.N9);
        Assert.Equal(UITestDriver.Find("_DotText2")!.Get<Label>()!.Text, UITestDriver.Find("Shown")!.Get<Label>()!.Text);
        player.Play.Click("Cancel").Click("m_DotImg2").Key(Key.N8).Click("m_DotImg1").Key(Key.N1).Key(Key.N5).Key(Key.N0).Click("_GiveBtn").Wait(1);
        uint had = Wallet.GetAmount(ben, Money.Diamonds);
        Assert.Equal("True", guest.Run(player, "opens RedBagTipsWin"));
        Assert.Equal("", guest.Run(player, "press Good luck!"));
        Assert.Equal("", guest.Run(player, "press _OpenBtn"));
        Assert.True(player.Sees(() => Wallet.GetAmount(ben, Money.Diamonds) > had, 5));
        uint others = 0;
        player.World.RunAndWait(() => others =
            (uint)player.World.Get<RedPackets>().Packets.Single(static packet => packet.Type == RedPackConfig.PaidByPlayer)
            .Shares.Sum(static share => share.Amount));
        player.Play.Host.Clock.Start = player.Play.Host.Clock.Start.AddDays(2);
        player.Play.Wait(3);
        WindowCenter.Instance.Open("MailWin");
        Assert.True(player.Sees(static () => UITestDriver.Find("Your red packet has expired") is not null, 10));
        Assert.Equal(diamonds - others, ann.Saved<Mail.Mailbox>().Mails.Single(static letter => letter.Text.Contains("RedLetter_Rest")).Diamonds);
    });

    // The connection breaks while Ann thinks of a wish for a packet that she has earned. She presses "Give" afterwards.
    [Fact]
    public void A_red_packet_can_be_given_after_a_reconnect() => Fresh.Run(static () =>
    {
        using var player = new Player();
        Begin(player, (Ann, "Ann"));
        var packets = player.World.Get<RedPackets>();
        player.World.RunAndWait(() => packets.CreateForGuild(player.World.Get<Guilds>().All[0], RedPackets.GuildBossDefeated));
        WindowCenter.Instance.Open<RedBagTipsWin>();
        player.Play.Wait(2).Click(RedPackConfig.GetName(RedPackets.GuildBossDefeated)).Wait(1);
        NetworkFaults.Drop(player.World);
        player.Until(GameNetSystem.NetState.AccountLogin);
        player.Until(GameNetSystem.NetState.Connected, 20);
        player.Play.Wait(1).Click("_GiveBtn").Wait(1);
        Assert.True(packets.Packets.Single().Given);
    });

    // Ann sits down with Ben at the guild feast. Both clients show it, and both heroes gain from it.
    [Fact]
    public void Two_players_sit_together_at_the_guild_feast() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.Play.Host.Clock.Start = player.Play.Host.Clock.Start.Date.AddHours(20.55);
        Begin(player, (Ann, "Ann"), (Ben, "Ben"));
        using var guest = new SecondClient(player, "Ben");
        Dungeons.SingleChallenge(FairyFeastModel.FeastMap, 0);
        Assert.True(player.Sees(static () => PlayerDatas.Instance.baseData.MapID == FairyFeastModel.FeastMap && !StageLoad.Instance.isLoading, 40));
        Assert.Equal("there", guest.Run(player, $"into {FairyFeastModel.FeastMap}", 60));
        GameNetSystem.Instance.SendInfo(new C0F07_tagCGetFamilyInfo());
        static PlayerFairyData.FairyMember? Partner() => Guild.fairy!.Member.Find(static member => member is { PlayerID: Ben, Exattr2: 0 });
        Assert.True(player.Sees(static () => FairyFeastModel.Instance.fairyFeastPlayers.Contains(Ben) && Partner() is not null, 5));
        PracticeWorld.Hero ben = player.World.Accounts.GetOrCreate("Ben").Hero!, ann = player.World.Accounts.GetOrCreate("Ann").Hero!;
        player.World.RunAndWait(() => ben.X += 10);
        uint Tokens() => Wallet.GetAmount(ben, Money.GuildTokens);
        uint had = Tokens();
        FairyFeastModel.Instance.Transmit(Partner()!);
        Assert.Equal("True", guest.Run(player, "reads Ann has sat down to eat with you."));
        Assert.InRange(PracticeWorld.Place.Of(ann).DistanceTo(PracticeWorld.Place.Of(ben)), 2, 4);
        Assert.True(player.Sees(static () => !FairyFeastTransmitShow.Instance.IsOpen && Dungeons.mission.hasSit == 1, 15));
        Assert.Equal(had + 2, Tokens());
    });

    // The feast begins at half past eight. The player sits down beside an NPC, gains experience and eats.
    [Fact]
    public void A_player_takes_part_in_the_guild_feast() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.Play.Host.Clock.Start = player.Play.Host.Clock.Start.Date.AddHours(20.55);
        Begin(player, (Ann, "Ann"));
        Dungeons.SingleChallenge(FairyFeastModel.FeastMap, 0);
        Assert.True(player.Sees(static () => PlayerDatas.Instance.baseData.MapID == FairyFeastModel.FeastMap && !StageLoad.Instance.isLoading, 40));
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<DungeonFairyFeastHintWin>()
            && UITestDriver.CanClick("m_OpenTransmit"), 10));
        player.Play.Click("m_OpenTransmit").Wait(1);
        player.Play.Click(new Vector2(977, 490));
        Assert.True(player.Sees(static () => FairyFeastTransmitShow.Instance.IsOpen, 5));
        // While the interface is hidden, Escape opens no question behind the scene.
        player.Play.Key(Key.Escape).Wait(4);
        Assert.False(WindowCenter.Instance.IsOpen<ExitGameWin>());
        Assert.True(player.Sees(static () => !FairyFeastTransmitShow.Instance.IsOpen && Dungeons.mission.hasSit == 1, 10));
        player.Play.Wait(1);

        player.Play.Click("m_GotoFeast");
        Assert.True(player.Sees(static () => Dungeons.mission.hasCollect == 1, 60));
    });

    static int InRing() => TaskAllocation.Instance.FairyAuNumber();

    static void BeginErrands(Player player)
    {
        player.World.RunAndWait(() =>
        {
            var ann = player.World.Heroes.First();
            player.World.Get<Wallet>().Add(ann, Money.Diamonds, 200);
            player.World.Get<GuildTasks>().TryTalk(ann, 9201);
        });
        GameNetSystem.Instance.SendInfo(new C0802_tagCNPCAnswer { Answer = "OK" });
    }

    [Fact]
    public void An_errand_that_ends_while_the_player_is_asked_for_diamonds_costs_none() => Fresh.Run(static () =>
    {
        using var player = new Player();
        Begin(player, (Ann, "Ann"));
        BeginErrands(player);
        Assert.True(player.Sees(static () => TaskModel.Instance.FairyAuDic.Count == 1, 5));
        WindowCenter.Instance.Open<FairyAuTaskWin>();
        player.Play.Wait(0.5).Click("Btn_Finish").Wait(0.5);
        TaskModel.Instance.CompletionOfTask(TaskModel.Instance.FairyAuDic.Keys.First());
        Assert.True(player.Sees(static () => InRing() == 1, 5));
        player.Play.Wait(0.5).Click("m_ConfirmBtn").Wait(1);
        Assert.Equal(1, InRing());
        Assert.NotNull(UITestDriver.Find("Nothing was charged"));

        // The window closes when the hero dies, but the question stays. Later the hero must still continue his errands.
        player.Play.Click("Btn_Finish").Wait(0.5);
        WindowCenter.Instance.CloseImmediately(nameof(FairyAuTaskWin));
        player.Play.Wait(0.5).Click("m_ConfirmBtn").Wait(1);
        Assert.Equal((2, false), (InRing(), TaskModel.Instance.FairyAuBool));

        // The player has turned the question off. After the first click of a double click, the button already offers to finish the next errand.
        PlayerMainDate.Instance.IsBoolFairyAuTask = true;
        WindowCenter.Instance.Open<FairyAuTaskWin>();
        player.Play.Wait(0.5).Click("Btn_Finish").Wait(0.2).Click("Btn_Finish").Wait(1);
        Assert.Equal(3, InRing());
    });

    [Fact]
    public void The_leader_is_told_that_he_has_no_more_gifts_of_the_champions_to_give() => Fresh.Run(static () =>
    {
        using var player = new Player();
        Begin(player, (Ann, "Ann"));
        WindowCenter.Instance.Open<KingFairyAllotWin>();
        player.Play.Wait(1);
        // Another guild has won the cup meanwhile.
        Assert.False(KingFairyModel.Instance.IsSelfInKingFairy());
        KingFairyModel.Instance.AllotMultipleWinAward((int)Ann);
        player.Play.Wait(1);
        Assert.NotNull(UITestDriver.Find("Only members of the champion guild can claim this reward."));
        Assert.False(WindowCenter.Instance.IsOpen<KingFairyAllotWin>());
    });

    // Two rings of errands are possible in a day. The player pays for all of them and collects both rewards.
    [Fact]
    public void The_reward_for_the_last_ring_of_errands_can_be_collected() => Fresh.Run(static () =>
    {
        using var player = new Player();
        Begin(player, (Ann, "Ann"));
        var quests = TaskModel.Instance.FairyAuDic;
        BeginErrands(player);
        for (int ring = 1; ring <= 2; ring++)
        {
            for (int done = 1; done <= 10; done++)
            {
                Assert.True(player.Sees(() => quests.Count == 1, 5), $"ring {ring}, errand {done}");
                TaskModel.Instance.CompletionOfTask(quests.Keys.First());
                Assert.True(player.Sees(() => InRing() == done, 5), $"ring {ring}, errand {done}");
            }
            WindowCenter.Instance.Open<FairyAuTaskWin>();
            player.Play.Wait(0.5).Click("Btn_Receive");
            Assert.True(player.Sees(() => InRing() == 0, 5), $"ring {ring}");
            WindowCenter.Instance.Close<FairyAuTaskWin>();
        }
    });
}
