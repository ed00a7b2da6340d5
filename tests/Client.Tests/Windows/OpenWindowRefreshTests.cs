using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Windows;

public class OpenWindowRefreshTests
{
    static bool Shows(string window, string text) =>
        WindowCenter.Instance.Get(window)!.Owner.FindAllBelow<Label>(false).Any(label => label.Text.Contains(text));

    /// <summary>An open window must not go on showing the old level, attack or number of items.</summary>
    [Fact]
    public void Open_windows_follow_the_heros_level_and_items() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(120);
        int resetItem = ReikiRootModel.Instance.resetCostItemIds[0];
        foreach (var window in (string[])[nameof(MyTeamWin), nameof(CrossServerOneVsOneWin), nameof(ReikiRootResetWin), nameof(RoleAttrWin),
            nameof(SkyTowerWin)])
        {
            int level = PlayerDatas.Instance.baseData.LV, attack = 0;
            WindowCenter.Instance.Open(window);
            Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen(window), 5), window);
            player.Play.Wait(1);
            player.World.RunAndWait(() =>
            {
                var hero = player.World.Heroes.First();
                player.World.Get<Mail>().GiveOrMail(hero, resetItem);
                player.World.Get<Experience>().AddExp(hero, (uint)PracticeWorld.ServerTables<PlayerLVConfig>.Get(hero.Level)!.EXP2);
                attack = player.World.Get<HeroHealth>().GetAttributes(hero)[PracticeWorld.HeroAttributes.Attack] * 11 / 10;
            });
            string GetExpectedText() => window switch
            {
                nameof(ReikiRootResetWin) => Language.Get("Companion_Held", 3), nameof(SkyTowerWin) => $"{PlayerDatas.Instance.baseData.FightPoint}",
                nameof(RoleAttrWin) => $"-{UIHelper.ReplaceLargeNum(attack)}<", _ => Language.Get("Z1024", level + 1),
            };
            Assert.True(player.Sees(() => Shows(window, GetExpectedText()), 5), window);
            WindowCenter.Instance.Close(window);
        }
    });

    [Fact]
    public void A_window_shows_what_changes_while_it_opens() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(120);
        WindowCenter.Instance.Open<DayQuestDetailsWin>();
        while (WindowCenter.Instance.Get<DayQuestDetailsWin>() is not { IsShown: true }) player.Play.Run();
        DailyQuestModel.Instance.usableActivePoint = 4321;
        player.Play.Wait(1);
        Assert.True(Shows(nameof(DayQuestDetailsWin), "4321"));
        const int scroll = 3012;
        ItemTipUtility.Show(scroll);
        while (WindowCenter.Instance.Get<ItemTipWin>() is not { IsShown: true }) player.Play.Run();
        PackModel.Instance.UpdateItemUseCnt(new() { ItemUseCntList = [new() { ItemID = scroll, UseCnt = 7 }] });
        player.Play.Wait(1);
        Assert.True(Shows(nameof(ItemTipWin), "7/10"));
    });

    /// <summary>After the change, an open window must show the same as if it were opened again.</summary>
    [Fact]
    public void Open_windows_follow_the_heros_progress() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(120);
        CheckOpenWindows(player, [nameof(TaskWin)],
            hero => player.World.Get<Experience>().AddExp(hero, (uint)PracticeWorld.ServerTables<PlayerLVConfig>.Get(hero.Level)!.EXP2));
        CheckOpenWindows(player, [nameof(BossHomeWin), nameof(EquipGemWin), nameof(PrivateSetWin)],
            hero => player.World.Get<Vip>().OnPurchase(hero, CTGConfig.GetValues()[0], 100_000_000));
        player.World.RunAndWait(() => player.World.Get<Realms>().SetRealm(player.World.Heroes.First(), 5));
        Assert.True(player.Sees(static () => PlayerDatas.Instance.baseData.realmLevel == 5, 5));
        CheckOpenWindows(player, [nameof(EquipStrengthWin), nameof(EquipGemWin), nameof(EquipStarWin), nameof(EquipTrainWin)],
            hero => player.World.Get<Realms>().SetRealm(hero, 6));
    });

    static void CheckOpenWindows(Player player, string[] windows, Action<PracticeWorld.Hero> change)
    {
        string[] OpenAndRead()
        {
            foreach (var window in windows) WindowCenter.Instance.Open(window);
            Assert.True(player.Sees(() => Array.TrueForAll(windows, WindowCenter.Instance.IsOpen), 5));
            player.Play.Wait(1);
            return Read();
        }
        string[] Read() => Array.ConvertAll(windows, static window => window + ": " + string.Join(" | ", WindowCenter.Instance.Get(window)!.Owner
            .FindAllBelow<Label>().Where(static label => label.IsActiveAndEnabled).Select(static label => label.Text)));
        var before = OpenAndRead();
        player.World.RunAndWait(() => change(player.World.Heroes.First()));
        player.Play.Wait(2);
        var after = Read();
        foreach (var window in windows) WindowCenter.Instance.Close(window);
        Assert.True(player.Sees(() => !Array.Exists(windows, WindowCenter.Instance.IsOpen), 5));
        Assert.Equal(OpenAndRead(), after);
        Assert.Empty(before.Intersect(after));
        foreach (var window in windows) WindowCenter.Instance.Close(window);
    }

    [Fact]
    public void An_open_crafting_page_unlocks_a_recipe_at_the_heros_new_level() => Fresh.Run(static () =>
    {
        const int level = 105;
        using var player = Player.AtHome(level - 1, prepare: static _ => ModelCenter.Instance.Init());
        var recipe = ItemCompoundConfig.GetValues().Find(static row => row is { firstType: ComposeWinModel.Tools, levelNeed: level })!;
        ComposeWinModel.Instance.SetJumpToModel(recipe.firstType, recipe.secondType, recipe.thirdType);
        WindowCenter.Instance.Open<ComposeToolsWin>();
        string locked = Language.Get("Z1024", level);
        Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen<ComposeToolsWin>() && Shows(nameof(ComposeToolsWin), locked), 5));
        player.World.RunAndWait(() => player.World.Get<Experience>().AddExp(player.World.Heroes.First(),
            (uint)PracticeWorld.ServerTables<PlayerLVConfig>.Get(level - 1)!.EXP2));
        Assert.True(player.Sees(() => !Shows(nameof(ComposeToolsWin), locked), 5));
    });

    [Fact]
    public void An_open_boss_list_unlocks_a_boss_at_the_heros_new_level() => Fresh.Run(static () =>
    {
        const int boss = 14252, level = 58;
        using var player = Player.AtHome(level - 1);
        player.World.RunAndWait(() => player.World.Get<Realms>().SetRealm(player.World.Heroes.First(), NPCConfig.Get(boss)!.Realm));
        WindowCenter.Instance.Open<DemonJarWin>();
        string locked = Language.Get("DemonJarBossUnlockCondition2", level);
        Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen<DemonJarWin>() && Shows(nameof(DemonJarWin), locked), 5));
        player.World.RunAndWait(() => player.World.Get<Experience>().AddExp(player.World.Heroes.First(),
            (uint)PracticeWorld.ServerTables<PlayerLVConfig>.Get(level - 1)!.EXP2));
        Assert.True(player.Sees(() => !Shows(nameof(DemonJarWin), locked), 5));
    });

    [Fact]
    public void The_open_plan_gives_way_to_that_for_the_heros_new_level() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(80);
        var lastRow = Language.Get("Plan_AtLevel", 140);
        WindowCenter.Instance.Open<FairyJadeInvestmentWin>();
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<FairyJadeInvestmentWin>(), 5));
        Assert.False(Shows(nameof(FairyJadeInvestmentWin), lastRow));
        var model = FairyJadeInvestmentModel.Instance;
        model.selectInvestMoney = model.GetMaxInvestAmount();
        player.World.RunAndWait(() => player.World.Get<Experience>().AddExp(player.World.Heroes.First(),
            (uint)PracticeWorld.ServerTables<PlayerLVConfig>.Get(80)!.EXP2));
        Assert.True(player.Sees(() => Shows(nameof(FairyJadeInvestmentWin), lastRow), 5));
        // The player has chosen the highest amount for the old plan only.
        Assert.Equal(model.Amounts[0], model.selectInvestMoney);
    });

    [Fact]
    public void The_open_trials_follow_the_heros_level_and_visits() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(61);
        DungeonModel.Instance.currentDungeon = DungeonModel.Instance.selectedTrialDungeon = new(MapIds.Trial, 0);
        WindowCenter.Instance.Open<TrialDungeonSelectWin>();
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<TrialDungeonSelectWin>(), 5));
        // The list stays where the player has scrolled it.
        var trials = WindowCenter.Instance.Get<TrialDungeonSelectWin>()!.Owner.FindBelow<CyclicScroll>()!;
        trials.MoveToCenter(trials.dataCount - 1);
        player.Play.Wait(1);
        Assert.Equal(1, trials.normalizedPosition, 0.01f);
        player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.Dungeons>().CountVisit(player.World.Heroes.First(), MapIds.Trial));
        Assert.True(player.Sees(static () => DungeonModel.Instance.GetEnterTimes(MapIds.Trial) == 1, 5));
        Assert.Equal(1, trials.normalizedPosition, 0.01f);

        WindowCenter.Instance.Open<TrialDungeonEntranceWin>();
        var asks = Language.Get("Trial_AsksLevel", 62);
        Assert.True(player.Sees(() => UITestDriver.Find(asks) is not null, 5));
        player.World.RunAndWait(() => player.World.Get<Experience>().AddExp(player.World.Heroes.First(),
            (uint)PracticeWorld.ServerTables<PlayerLVConfig>.Get(61)!.EXP2));
        Assert.True(player.Sees(() => UITestDriver.Find(asks) is null, 5));
    });

    [Fact]
    public void The_open_guild_store_sells_what_a_new_guild_level_unlocks() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(60);
        JoinGuild(player).Funds = (uint)PracticeWorld.ServerTables<FamilyConfig>.Get(1)!.needMoney;
        WindowCenter.Instance.Open<UnionStoreWin>();
        var locked = Language.Get("FairyStore101", 2);
        Assert.True(player.Sees(() => UITestDriver.Find(locked) is not null, 5));
        Player.Net.SendInfo(new CA407_tagCGFamilyLVUp());
        Assert.True(player.Sees(() => UITestDriver.Find(locked) is null, 5));
    });

    /// <summary>These lists keep their scroll position when they are only updated.</summary>
    [Theory]
    [InlineData(nameof(RoleTitle), "m_Controller", "m_AchieveTitleBtn", "m_VipTitleBtn")]
    [InlineData(nameof(XBStoreWin), "_shopCtrl", "Gear", "Runes")]
    public void Another_tab_is_listed_from_its_start(string window, string listName, string firstTab, string secondTab) => Fresh.Run(() =>
    {
        using var player = Player.AtHome(150);
        WindowCenter.Instance.Open(window);
        Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen(window), 5));
        player.Play.Wait(0.5).Click(firstTab).Wait(0.3);
        var list = WindowCenter.Instance.Get(window)!.Owner.FindDeep(listName)!.Get<ScrollerController>()!;
        list.JumpIndex(list.GetNumberOfCells() - 1);
        Assert.NotEqual(0, list.m_Scorller.Position);
        player.Play.Click(secondTab).Wait(0.3);
        Assert.Equal(0, list.m_Scorller.Position);
    });

    /// <summary>While the player reads a list, the hero finds items and gets rewards. Each of them changes the list.</summary>
    [Fact]
    public void A_list_that_changes_stays_where_the_player_has_scrolled_it() => Fresh.Run(static () =>
    {
        const int blade = 11321, scrolled = 60;
        using var player = Player.AtHome(120);
        void Find(int count) => player.World.RunAndWait(() =>
        {
            for (int i = 0; i < count; i++) player.World.Get<PracticeWorld.Features.Packs>().TryAdd(player.World.Heroes.First(), blade);
        });
        void Check(string window, string listName, Action change, int tab = -1)
        {
            RecyclingList Open()
            {
                WindowCenter.Instance.Open(window);
                Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen(window), 5), window);
                if (tab >= 0) WindowCenter.Instance.Get(window)!.Owner.FindAllBelow<TickBox>()[tab].IsOn = true;
                player.Play.Wait(0.5);
                return WindowCenter.Instance.Get(window)!.Owner.FindDeep(listName)!.Get<ScrollerController>()!.m_Scorller;
            }
            var list = Open();
            list.Position = scrolled;
            change();
            player.Play.Wait(1);
            Assert.Equal((window, scrolled), (window, list.Position));
            WindowCenter.Instance.CloseImmediately(window);
            Assert.Equal((window, 0), (window, Open().Position));
            WindowCenter.Instance.CloseImmediately(window);
        }
        Find(30);
        Check(nameof(ChatExtentWin), "m_BagControl", () => Find(1), tab: 2);
        Check(nameof(AchievementsWin), "m_Deeds", () =>
        {
            var reached = AchievementModel.Instance.All.First(static one => one is { completed: false, IsReached: true });
            AchievementModel.Instance.GetAchievementReward(reached.id);
            Assert.True(player.Sees(() => reached.completed));
        });
    });

    /// <summary>When the selected side quest ends, the button continues the first one. The texts beside it must be of that quest, too.</summary>
    [Fact]
    public void A_scrolled_list_of_side_quests_shows_the_first_one_when_the_selected_one_ends() => Fresh.Run(static () =>
    {
        const int first = 900, count = 20;
        using var player = Player.AtHome();
        var quests = TaskModel.Instance.SideQuestsDic;
        quests.Clear();
        foreach (var (i, text) in TASKINFOConfig.GetValues().Take(count).Index())
            quests[first + i] = new() { ID = first + i, MissionState = 1, Name = text.code };
        WindowCenter.Instance.Open<TaskWin>(functionOrder: 2);
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<TaskWin>()));
        player.Play.Wait(1);
        var page = WindowCenter.Instance.Get<TaskWin>()!.Owner.FindBelow<SideMission>()!.Owner;
        var (list, title) = (page.FindBelow<RecyclingList>()!, page.FindDeep("_Text_TaskName")!.Get<Label>()!);
        var firstTitle = title.Text;
        list.Position = list.ScrollLength;
        list.VisibleCells[^1].Owner.FindBelow<PressButton>()!.OnClick(new());
        Assert.NotEqual(firstTitle, title.Text);
        TaskModel.Instance.DelMission(first + count - 1);
        Assert.Equal(firstTitle, title.Text);
    });

    [Fact]
    public void A_window_for_a_new_name_does_not_keep_the_last_one() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(60);
        JoinGuild(player);
        foreach (var window in (string[])[nameof(RoleRenameWin), nameof(FamilyChangeNameWin)])
        {
            TextEntry Open()
            {
                WindowCenter.Instance.Open(window);
                Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen(window), 5), window);
                return WindowCenter.Instance.Get(window)!.Owner.FindAllBelow<TextEntry>().Single();
            }
            Open().Text = "Linden";
            WindowCenter.Instance.Close(window);
            Assert.True(player.Sees(() => !WindowCenter.Instance.IsOpen(window), 5), window);
            Assert.Equal("", Open().Text);
        }
    });

    /// <summary>Makes the hero the leader of a new guild of level 1.</summary>
    static GuildData JoinGuild(Player player)
    {
        var (guilds, hero) = (player.World.Get<Guilds>(), player.World.Heroes.First());
        player.World.RunAndWait(() => player.World.Handle(hero, new CA404_tagCGPyCreatFamily { Name = "Larks" }));
        Assert.True(player.Sees(static () => PlayerDatas.Instance.fairyData is { HasFairy: true, mine: not null }, 5));
        return guilds.GetGuild(hero)!;
    }

    /// <summary>Adds another player's hero, who acts without a client.</summary>
    static PracticeWorld.Hero AddBen(Player player)
    {
        PracticeWorld.Hero ben = new() { ID = 8, Name = "Ben", Job = 1, Level = 60, MapID = MapIds.Village, IsInWorld = true };
        player.World.RunAndWait(() => player.World.Accounts.GetOrCreate("Ben").Hero = ben);
        return ben;
    }

    [Fact]
    public void An_open_chat_shows_the_partners_new_name() => Fresh.Run(static () =>
    {
        const int renameCard = 953;
        using var player = Player.AtHome(60);
        var ben = AddBen(player);
        player.World.RunAndWait(() =>
        {
            player.World.Handle(ben, new CB301_tagCGAddFriend { TagName = "", TagID = PlayerDatas.Instance.PlayerId });
            player.World.Handle(player.World.Heroes.First(), new CB303_tagCGJoinFriendAnswer { TagID = ben.ID, Answer = 1 });
        });
        Assert.True(player.Sees(() => FriendsModel.Instance.GetFirendInfo((int)ben.ID) is not null));
        WindowCenter.Instance.Open<SocialWin>(functionOrder: (int)SocialModel.SocialType.XianYuan);
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<SocialWin>()));
        Assert.True(player.Sees(static () => Shows(nameof(SocialWin), Language.Get("Friend107", "Ben"))));
        player.World.RunAndWait(() =>
        {
            player.World.Get<PracticeWorld.Features.Packs>().TryAdd(ben, renameCard);
            player.World.Handle(ben, new CA122_tagUpdatePlayerName { NewName = "Benno" });
        });
        Assert.True(player.Sees(static () => Shows(nameof(SocialWin), Language.Get("Friend107", "Benno")), 5));
    });

    /// <summary>The pool grows each minute without a record from the server. The player gets what it holds when he presses the button.</summary>
    [Fact]
    public void The_open_experience_pool_fills_with_time() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(120);
        player.World.RunAndWait(() => player.World.Get<Realms>().SetRealm(player.World.Heroes.First(), 6));
        WindowCenter.Instance.Open<RealmTakeExpWin>();
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<RealmTakeExpWin>(), 5));
        player.Play.Wait(1);
        long before = RealmModel.Instance.PoolAmount;
        Assert.True(player.Sees(() => RealmModel.Instance.PoolAmount > before, 70));
        player.Play.Wait(1.5);
        var amount = WindowCenter.Instance.Get<RealmTakeExpWin>()!.Owner.FindDeep("m_Amount")!.Get<Label>()!;
        Assert.Equal(UIHelper.ReplaceLargeNum(RealmModel.Instance.PoolAmount), amount.Text);
    });

    [Fact]
    public void The_open_list_of_guilds_follows_what_others_found_and_dissolve() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(60);
        var ben = AddBen(player);
        WindowCenter.Instance.Open<UnionPanel>();
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<FairyApplyWin>() && FairyModel.Instance.fairyList.Count > 0));
        player.World.RunAndWait(() => player.World.Handle(ben, new CA404_tagCGPyCreatFamily { Name = "Larks" }));
        Assert.True(player.Sees(static () => FairyModel.Instance.fairyList.Exists(static one => one.FamilyName == "Larks"), 5));
        player.World.RunAndWait(() => player.World.Handle(ben, new C0F0A_tagCLeaveFamily()));
        Assert.True(player.Sees(static () => !FairyModel.Instance.fairyList.Exists(static one => one.FamilyName == "Larks"), 5));
    });
}
