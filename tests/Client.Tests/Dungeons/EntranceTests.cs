using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Dungeons;

public class EntranceTests
{
    const int ChestId = 3302, ChoiceBox = 3306, Guard = 1801;

    static DungeonAssistModel Help => DungeonAssistModel.Instance;
    static PackModel Bag => PackModel.Instance;
    static DungeonModel Dungeons => DungeonModel.Instance;

    static void Press(Player player, string button, string window)
    {
        Assert.True(player.Sees(() => WindowCenter.Instance.Get(window).IfAlive() is { IsShown: true } && UITestDriver.Find(button) is not null, 20),
            $"{window} has no {button}");
        // A press where a button of another window has just vanished hits nothing.
        player.Play.Wait(0.8).Click(button);
    }

    static void OpenGroveEntrance(Player player)
    {
        const string row = "DailyQuestBehaviour_6";
        Assert.True(player.Sees(static () => UITestDriver.Find(row) is not null, 20));
        player.Play.Wait(0.6);
        UITestDriver.Find(row)!.Find("m_Goto")!.Get<PressButton>()!.OnClick(new());
    }

    /// <summary>The player is asked for diamonds for one helper. Meanwhile a new list arrives, with another helper in the same place.</summary>
    [Fact]
    public void The_player_pays_only_for_the_helper_he_has_chosen() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome();
        PlayerDatas.Instance.baseData.bindDiamond = 1000;
        static void Offer(uint helper) =>
            Help.UpdateAssistList(new() { HelpPlayerList = [new() { PlayerID = helper, Name = "Mei", Job = 1, LV = 30, IsNeedGold = 1 }] });
        static bool IsCalled() => UITestDriver.Find("Your helper is on the way.") is not null;
        Offer(500);
        Press(player, "goldHelpBtn", nameof(DungeonAssistPlayerWin));
        Offer(501);
        Press(player, "popConfirmBtn", nameof(PopConfirmWin));
        Assert.False(player.Sees(IsCalled, 0.5));
        Press(player, "goldHelpBtn", nameof(DungeonAssistPlayerWin));
        Press(player, "popConfirmBtn", nameof(PopConfirmWin));
        Assert.True(player.Sees(IsCalled, 1));
    });

    [Fact]
    public void The_question_about_a_paid_helper_closes_when_three_are_there() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome();
        Help.UpdateAssistList(new() { HelpPlayerList = [.. Enumerable.Range(500, 4).Select(static id =>
            new HB207_tagMCHelpBattleList.tagHelpPlayer { PlayerID = (uint)id, Name = "Mei", Job = 1, LV = 30, IsNeedGold = (byte)(id == 503 ? 1 : 0) })] });
        Press(player, "goldHelpBtn", nameof(DungeonAssistPlayerWin));
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<PopConfirmWin>(), 1));
        for (uint id = 500; id < 503; id++) Help.UpdataAssistPlayer(new() { ObjID = id, PlayerID = id, Job = 1 });
        Assert.True(player.Sees(static () => !WindowCenter.Instance.IsOpen<PopConfirmWin>(), 1));
    });

    [Fact]
    public void A_sweep_follows_the_items_that_it_costs() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(60);
        Dungeons.currentDungeon = new(MapIds.FairyLand, 0);
        int price = Dungeons.GetSweepCost(Dungeons.currentDungeon).id;
        WindowCenter.Instance.Open<DungeonSweepWin>();
        Assert.True(player.Sees(static () => UITestDriver.Find("Clear this dungeon once to unlock sweeps.") is not null, 5));
        DungeonShow.Clear(MapIds.FairyLand);
        WindowCenter.Instance.Get<DungeonSweepWin>()!.CloseClick();
        WindowCenter.Instance.Open<DungeonSweepWin>();
        const string withoutBroom = "You have no Broom, so a sweep costs 1 entry and 10\u00a0diamonds.\nEntries left today: 1";
        Assert.True(player.Sees(static () => UITestDriver.Find(withoutBroom) is not null, 5));
        player.World.RunAndWait(() => player.World.Get<Packs>().TryAdd(player.World.Heroes.First(), price, 3));
        Assert.True(player.Sees(static () => UITestDriver.Find("3/1") is not null, 5));
        Assert.NotNull(UITestDriver.Find("A sweep costs 1 entry and 1 Broom.\nEntries left today: 1"));
    });

    static System.Drawing.RectangleF GetArea(TreeObject part)
    {
        var corners = new Vector3[4];
        part.Get<UIRect>()!.GetCorners(corners);
        return System.Drawing.RectangleF.FromLTRB(corners[0].X, corners[0].Y, corners[2].X, corners[2].Y);
    }

    // From the main interface to the list of activities, to the dungeon's window, and in.
    [Fact]
    public void A_player_enters_a_dungeon_through_the_windows() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.World.RunAndWait(() =>
            player.World.Accounts.GetOrCreate("Ann").Hero =
                new() { ID = 7, Name = "Lin", Job = 1, Level = 22, StartLevel = 22, MapID = 10020, X = 180, Y = 44 });
        player.Play.FrameLength = 0.05;
        player.TypeAccount();
        Press(player, "m_Begin", "SelectRoleWin");
        Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen<MainInterfaceWin>(), 30));
        player.World.RunAndWait(() =>
        {
            foreach (int item in (int[])[Guard, ChoiceBox]) player.World.Get<Packs>().TryAdd(player.World.Heroes.First(), item);
        });

        Press(player, "DailyBtn", "MainInterfaceWin");
        OpenGroveEntrance(player);
        Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen<NormalDungeonEntranceWin>(), 5));
        WindowCenter.Instance.Get<NormalDungeonEntranceWin>()!.CloseClick();
        Press(player, "Btn_Close", "DailyQuestWin");
        Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen<MainInterfaceWin>() && !WindowCenter.Instance.IsOpen<DailyQuestWin>(), 5));

        Press(player, "DailyBtn", "MainInterfaceWin");
        OpenGroveEntrance(player);
        Press(player, "m_SingleStart", "NormalDungeonEntranceWin");
        Assert.True(player.Sees(() => PlayerDatas.Instance.baseData.MapID == 31080 && !StageLoad.Instance.isLoading, 40));
        Assert.Equal(1, Dungeons.GetEnterTimes(31080));
        // At the first visit he sees the place from above.
        Assert.True(player.Sees(static () => BossShowModel.BossShowing, 1));
        Assert.True(player.Sees(static () => !BossShowModel.BossShowing, 5));

        // Before the fight the player chooses helpers.
        Press(player, "oneKeyHelpBtn", "DungeonAssistPlayerWin");
        Assert.True(player.Sees(() => Help.GetAlreadyAssistNum() == 3, 5));
        Assert.True(Help.GetAssistPlayerInfos().TrueForAll(static one => !one.IsAssist || GAMgr.Instance.GetBySID(one.ObjID) is GActorPlayerBase));
        Assert.True(player.Sees(() => Dungeons.dungeonFightStage == DungeonFightStage.Normal, 8));

        Assert.True(player.Sees(() => Help.GetAssistPlayerInfos()
            .Exists(static one => GAMgr.Instance.GetBySID(one.ObjID) is GActorPlayerBase { SelectTarget: GActorNpcFight }), 40));

        // The monkey at the entrance looks like somebody who talks, so players click on it.
        ((IOtherSelectable)GAMgr.Instance.GetCloserNPC(PlayerDatas.Instance.hero!.Pos, GA_NpcFunc.WaveMarkerId)!).OnClick();
        Assert.True(player.Sees(static () => ScreenProbe.Texts.Any(static text => text.Text.Contains("The monkey is asleep")), 2));

        // The hero is reminded of a guard who would help him here. The card for another item comes afterwards, below the buttons of the dungeon.
        Press(player, "m_GuardEquip", "MainInterfaceWin");
        Assert.True(player.Sees(static () => Bag.GetItemByID(PackType.Equip, Guard) is not null, 5));
        Assert.True(player.Sees(static () => UITestDriver.CanClick("m_Use"), 5));
        var card = GetArea(UITestDriver.Find("m_PreciousItem")!);
        var texts = WindowCenter.Instance.Get<DungeonFightWin>()!.Owner.FindAllBelow<Label>();
        Assert.DoesNotContain(texts, text => GetArea(text.Owner).IntersectsWith(card));
    });

    // All dungeons of the list of activities, except the wall, to which only guilds of a higher level go.
    [Fact]
    public void A_player_who_reads_for_a_while_still_enters_every_dungeon() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(120);
        static bool IsOn(int map) => PlayerDatas.Instance.baseData.MapID == map && !StageLoad.Instance.isLoading;
        var plans = PracticeWorld.Dungeons.DungeonPlan.All.Select(static plan => plan.Map).Except([MapIds.GuardSky]);
        foreach (var activity in DailyQuestConfig.GetValues().Where(row => plans.Contains(row.RelatedID)))
        {
            DailyQuestModel.Instance.GotoDailyQuest(activity.ID);
            if (activity.RelatedID == MapIds.Trial)
            {
                Dungeons.selectedTrialDungeon = new(MapIds.Trial, 0);
                WindowCenter.Instance.Open<TrialDungeonEntranceWin>();
            }
            player.Play.FrameLength = 0.33;
            player.Play.Wait(20);
            player.Play.FrameLength = 0.05;
            player.Play.Click(UITestDriver.CanClick("m_SingleStart") ? "m_SingleStart" : "m_ChallengeButton");
            Assert.True(player.Sees(() => IsOn(activity.RelatedID), 20), activity.Title);
            Dungeons.ExitCurrentDungeon();
            Assert.True(player.Sees(static () => IsOn(MapIds.Village), 20), activity.Title);
            // The ice vein's window opens again.
            player.Play.Wait(2);
        }
    });

    // A simulated player asks for help, gets it and sends thanks.
    [Fact]
    public void A_helper_receives_thanks() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.World.RunAndWait(() =>
            player.World.Accounts.GetOrCreate("Ann").Hero =
                new() { ID = 7, Name = "Lin", Job = 1, Level = 24, StartLevel = 24, MapID = 10020, X = 180, Y = 44 });
        player.Play.FrameLength = 0.05;
        player.TypeAccount();
        Press(player, "m_Begin", "SelectRoleWin");
        Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen<MainInterfaceWin>(), 30));

        WindowCenter.Instance.Open<DungeonAssistWin>();
        Press(player, "assistBtn", "DungeonAssistWin");
        Press(player, "m_OKButton", "AssistConfirmwin");
        Assert.True(player.Sees(() => Help.assistGUID != "", 5));
        int beast = (int)Help.assistInfoDict[Help.assistGUID].npcID;
        player.World.RunAndWait(() => player.World.Get<BossAssist>().OnNpcKilled(player.World.Accounts.GetOrCreate("Ann").Hero!, beast));
        Assert.True(player.Sees(() => Help.ThanksGiftCount == 1 && Help.assistGUID == "", 5));

        int chests = Bag.GetItemCountByID(PackType.Item, ChestId);
        Help.GetAssistThanksGift(1);
        Press(player, "Thanks", "ReceiveAssistThanksWin");
        Assert.True(player.Sees(() => Help.ThanksGiftCount == 0 && Bag.GetItemCountByID(PackType.Item, ChestId) == chests + 1, 5));
    });

    // A sweep of the ice vein earns all stars of the day, and their reward can be claimed once. The Kylin halls can be swept, bought and entered
    // by difficulty.
    [Fact]
    public void Stars_from_a_sweep_earn_one_reward() => Fresh.Run(static () =>
    {
        const int coin = 150, mostStars = 3;
        using var player = new Player();
        player.World.RunAndWait(() =>
            player.World.Accounts.GetOrCreate("Ann").Hero =
                new() { ID = 7, Name = "Lin", Job = 1, Level = 120, StartLevel = 120, MapID = 10020, X = 180, Y = 44 });
        player.Play.FrameLength = 0.05;
        player.TypeAccount();
        Press(player, "m_Begin", "SelectRoleWin");
        Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen<MainInterfaceWin>(), 30));

        var vein = IceCrystalVeinModel.Instance;
        uint had = PlayerDatas.Instance.baseData.diamond;
        // The second request is sent before the answer to the first. Only the first sweep is free, and the second must not be charged.
        for (int press = 0; press < 2; press++) Dungeons.RequestSweep(new(IceCrystalVeinModel.ICECRYSTALVEIN_MAPID, 0));
        // The rewards come just after the window.
        Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen<DungeonSweepResultWin>() && vein.GetAllStar() == 9
            && Bag.GetItemCountByID(PackType.Item, coin) > 0, 5));
        int coins = Bag.GetItemCountByID(PackType.Item, coin);
        vein.SendGetAward(mostStars);
        Assert.True(player.Sees(() => Bag.GetItemCountByID(PackType.Item, coin) == coins + 40, 5));
        Assert.True(vein.IsCollected(vein.IceLodeStarAwardList[mostStars]));
        Assert.Equal(had, PlayerDatas.Instance.baseData.diamond);
        WindowCenter.Instance.Get<DungeonSweepResultWin>()!.CloseClick();

        // A difficulty that was won once can be swept. Missing sweep items are paid with diamonds.
        player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.Dungeons>()
            .SaveVictory(player.World.Accounts.GetOrCreate("Ann").Hero!, 31190, 0));
        Assert.True(player.Sees(() => Dungeons.GetGrade(new(31190, 0)) > 0, 5));
        uint diamonds = PlayerDatas.Instance.baseData.diamond;
        Dungeons.selectedKylinDungeon = new(31190, 0);
        DungeonSweepWin.AskOrSweep(new(31190, 0));
        Press(player, "m_Confirm", "DungeonSweepWin");
        Press(player, "popConfirmBtn", "PopConfirmWin");
        Assert.True(player.Sees(() =>
            WindowCenter.Instance.IsOpen<DungeonSweepResultWin>() && PlayerDatas.Instance.baseData.diamond == diamonds - 10, 5));
        WindowCenter.Instance.Get<DungeonSweepResultWin>()!.CloseClick();

        WindowCenter.Instance.Open<DungeonBuyTimesWin>();
        Press(player, "m_BuyTimes", "DungeonBuyTimesWin");
        Assert.True(player.Sees(() => Dungeons.GetBoughtTimes(31190) == 1 && PlayerDatas.Instance.baseData.diamond == diamonds - 30, 5));
        WindowCenter.Instance.Get<DungeonBuyTimesWin>()!.CloseClick();

        // Midnight has restored the entries for the personal bosses while the window was open.
        Dungeons.currentDungeon = new(MapIds.PersonalBoss, 0);
        WindowCenter.Instance.Open<DungeonBuyTimesWin>();
        Press(player, "m_BuyTimes", "DungeonBuyTimesWin");
        player.Play.Wait(1);
        Assert.Equal(0, Dungeons.GetBoughtTimes(MapIds.PersonalBoss));
        WindowCenter.Instance.Get<DungeonBuyTimesWin>()!.CloseClick();

        // The halls' window ignores that a dungeon of another window was selected last.
        Dungeons.selectedKylinDungeon = new(MapIds.IceVein, 0);
        WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.Kylin);
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<MultipleDifficultyDungeonWin>(), 5));
        Assert.Equal(MapIds.KylinHalls, Dungeons.selectedKylinDungeon.mapId);
        WindowCenter.Instance.Get<MultipleDifficultyDungeonWin>()!.CloseClick();

        // A bought entry counts at once in the window of a trial.
        Dungeons.selectedTrialDungeon = new(MapIds.Trial, 0);
        WindowCenter.Instance.Open<TrialDungeonEntranceWin>();
        player.Play.Wait(0.6);
        Dungeons.RequestBuyEnterCount(MapIds.Trial);
        Assert.True(player.Sees(static () => UITestDriver.Find("m_ChallengeTimes")?.Get<Label>()?.Text.Contains("/ 3") == true, 5));
        WindowCenter.Instance.Get<TrialDungeonEntranceWin>()!.CloseClick();

        DailyQuestModel.Instance.GotoDailyQuest(5);
        Press(player, "m_SingleStart", "MultipleDifficultyDungeonWin");
        Assert.True(player.Sees(() => PlayerDatas.Instance.baseData.MapID == 31190 && !StageLoad.Instance.isLoading, 40));
        // The hero is in the instance of the selected difficulty.
        Assert.Equal(1, PlayerDatas.Instance.baseData.dungeonLineId);
    });
}
