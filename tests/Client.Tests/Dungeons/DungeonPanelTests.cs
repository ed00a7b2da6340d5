using Client.Tests.World;
using Vexal.UI;

namespace Client.Tests.Dungeons;

public class DungeonPanelTests
{
    const int Wall = 31170;

    static DungeonModel Dungeons => DungeonModel.Instance;

    /// <summary>Makes the client believe that the hero is on that map.</summary>
    static void Enter(int map)
    {
        TestClient.Begin();
        ModelCenter.Instance.Init();
        TestClient.Data.baseData.MapID = (ushort)map;
    }

    static T CreateFromLayout<T>(string layout) where T : Component
    {
        var made = Layouts.GetTemplate(layout)!.Copy();
        made.Active = true;
        return made.Get<T>()!;
    }

    static string[] Texts(Component of) => [.. of.Owner.FindAllBelow<Label>().Where(static text => text.Owner.IsActiveInTree && text.Text.Length > 0)
        .Select(static text => text.Text)];

    [Fact]
    public void A_dungeon_that_gives_help_points_says_how_many() => Fresh.Run(static () =>
    {
        Enter(Wall);
        WindowCenter.Instance.Open<DungeonFightWin>();
        new UITestDriver().Run(5);
        foreach (var (points, said) in ((int, string[])[])[(30, ["Help points for this dungeon: 30\nVIP bonus: None"]), (0, [])])
        {
            DungeonOpenTimeConfig.Get(Wall)!.FBPoint = points;
            Dungeons.UpdateMission("""{"step":1}""");
            Assert.Equal(said, Texts(WindowCenter.Instance.Get(nameof(DungeonFightWin))!).Where(static text => text.Contains("Help points")));
        }
    });

    // When the stage is beyond the end of the list, the panel starts over with the first text, and the window keeps the last one.
    [Theory]
    [InlineData(0, false, "a")]
    [InlineData(1, false, "b")]
    [InlineData(3, false, "a")]
    [InlineData(3, true, "b")]
    public void Aim_texts_continue_beyond_the_end_of_their_list(int stage, bool lastStays, string expected) =>
        Assert.Equal(expected, DungeonGoal.GetForStage(["a", "b"], stage, lastStays));

    [Fact]
    public void The_aims_panel_follows_the_mission() => Fresh.Run(static () =>
    {
        Enter(Wall);
        Dungeons.UpdateMission("""{"step":2,"wheel":2,"npcTotal":9}""");
        var panel = CreateFromLayout<DungeonTargetBehaviour>(nameof(DungeonTargetBehaviour));
        panel.Init(Wall, 0);
        Assert.Equal(["9/42", "2/6"], Texts(panel).Where(static text => text.Contains('/')));
        Dungeons.UpdateMission("""{"step":9,"wheel":6,"npcTotal":42}""");
        Assert.Contains("42/42", Texts(panel));
    });

    // A hero below the visible rows is found by his name. If he is not in the ranking, no other player is shown as him.
    [Fact]
    public void The_damage_ranking_shows_the_heros_own_place() => Fresh.Run(static () =>
    {
        Enter(Wall);
        TestClient.Data.baseData.PlayerName = "Lin";
        foreach (var (ninth, place, damage) in ((string, string, string)[])[("Lin", "9：", "300"), ("Bao", "Unranked", "0")])
        {
            Dungeons.UpdateMission($$"""{"hurtInfo":[{"playerName":"<b>Mei","hurt":5,"hurtEx":1,"rank":1},{"playerName":"{{ninth}}","hurt":300,"rank":9}]}""");
            var list = CreateFromLayout<DungeonRankBehaviour>(nameof(DungeonRankBehaviour));
            list.Init(Wall);
            var texts = Texts(list);
            Assert.Equal((place, damage), (texts[^3], texts[^1]));
            Assert.Contains(UIHelper.FormatPlayerText("<b>Mei"), texts);
        }
    });

    [Theory]
    [InlineData(new[] { 200, 170, 140, 120, 100 }, 5, 2)]
    [InlineData(new[] { 200, 170, 140, 120, 100 }, 1, 1)]
    [InlineData(new[] { 200, 175, 140, 120 }, 4, 1.8f)]
    [InlineData(new[] { 200, 170, 140, 120 }, 1, 1)]
    [InlineData(new[] { 200 }, 5, 1)]
    public void The_reward_rate_depends_on_the_grade(int[] rates, int grade, float expected) =>
        Assert.Equal(expected, DungenWHYJ.GetRating(rates, grade));

    [Theory]
    [InlineData(new[] { 1500, 800 }, 800)]
    [InlineData(new[] { 0, 1200 }, 1200)]
    [InlineData(new int[0], 0)]
    public void The_smallest_bonus_is_shown(int[] values, int expected) => Assert.Equal(expected, DungeonGuardSkyBehaviour.GetSmallest(values));

    [Fact]
    public void A_collected_item_flies_to_its_counter_before_it_counts() => Fresh.Run(static () =>
    {
        Enter(31190);
        var counter = CreateFromLayout<DungeonItemCollect>(nameof(DungeonItemCollect));
        counter.Init(2201);
        DungeonItemCollectFlyObjectPool.Require()!.Begin(new(5, 5, 0), new(50, 90, 0), counter.OnCollect);
        Assert.Equal(0, counter.collectCount);
        TestClient.Play.Wait(2);
        Assert.Equal(1, counter.collectCount);
        Assert.Contains("X1", Texts(counter));
    });

    [Fact]
    public void Every_dungeon_that_sells_entries_has_a_price() => Fresh.Run(static () =>
    {
        Enter(Wall);
        Assert.All(DungeonOpenTimeConfig.GetValues().Where(static one => one.BuyTimesID != 0),
            static one => Assert.True(Dungeons.TryGetBuyCountCost(one.DataMapID, out _), one.FBName));
    });

    // Otherwise only the captain enters, and his friends stay outside.
    [Fact]
    public void A_dungeon_that_offers_to_go_with_friends_takes_the_whole_team() => Fresh.Run(static () =>
    {
        Enter(Wall);
        const int both = 2;
        Assert.All(DungeonOpenTimeConfig.GetValues().Where(static one => one.FBType >= both),
            static one => Assert.Equal((one.FBName, both), (one.FBName, MapConfig.Get(one.DataMapID)?.MapFBType)));
    });

    // The window must recognise the buff of every potion that the dungeon sells.
    [Fact]
    public void The_active_potion_is_recognised_by_its_buff() => Fresh.Run(static () =>
    {
        Enter(31080);
        var draughts = DungeonLiquidModel.Instance;
        Assert.NotEmpty(draughts.liquidItems);
        foreach (int item in draughts.liquidItems.AsEnumerable().Reverse())
        {
            int blessing = DungeonLiquidModel.GetBuffSkill(item);
            TestClient.Receive(new H0605_tagObjAddBuff { ObjID = TestClient.Data.PlayerId, ObjType = 1, SkillID = (ushort)blessing,
                LastTime = 60_000 });
            Assert.Equal(blessing, draughts.ActiveBuff);
        }
    });

    // A player who calls the boss for all remaining waves sees their total price. Before he ticks the box, he sees what they would cost.
    [Theory]
    [InlineData(0, 0, 0, false, 0)]
    [InlineData(0, 0, 0, true, 4)]
    [InlineData(1, 0, 0, true, 3)]
    [InlineData(1, 1, 1, true, 0)]
    [InlineData(1, 0, 1, true, 0)]
    [InlineData(0, 0, 1, true, 0)]
    public void Calling_the_boss_shows_the_price_for_all_waves(int here, int always, int paid, bool ticked, int waves) => Fresh.Run(() =>
    {
        Enter(31340);
        GatherSoulDungeonModel.Instance
            .OnReceiveDungeonMessage($$"""{"wheel":2,"step":2,"isAuto":{{always}},"hasRefreshBoss":{{here}},"isPaid":{{paid}}}""");
        WindowCenter.Instance.Open<GatherSoulGenerateBossWin>();
        new UITestDriver().Run(5);
        var window = WindowCenter.Instance.Get(nameof(GatherSoulGenerateBossWin))!;
        window.Owner.FindAllBelow<TickBox>().First().IsOn = ticked;
        string? price = !ticked ? Language.Get("GatherSoulBossLater", 3, 3 * 15)
            : waves > 0 ? Language.Get("GatherSoulBossSum", waves, waves * 15) : null;
        Assert.Equal(price, UITestDriver.Find("m_Sum")?.Get<Label>()?.Text);
    });

    // The player reads until the wave is over. The boss can't be called then, but the calls for every wave can still be cancelled.
    [Theory, InlineData(false), InlineData(true)]
    public void An_answer_about_the_boss_also_counts_after_the_wave(bool cancels) => Fresh.Run(() =>
    {
        Enter(31340);
        Sent.Begin();
        TestClient.Data.baseData.diamond = 100;
        int isAuto = cancels ? 1 : 0;
        GatherSoulDungeonModel.Instance.OnReceiveDungeonMessage($$"""{"wheel":2,"step":2,"isAuto":{{isAuto}},"hasRefreshBoss":{{isAuto}}}""");
        WindowCenter.Instance.Open<GatherSoulGenerateBossWin>();
        TestClient.Play.Wait(1);
        GatherSoulDungeonModel.Instance.OnReceiveDungeonMessage($$"""{"wheel":3,"step":1,"isAuto":{{isAuto}}}""");
        TestClient.Play.Wait(12);
        WindowCenter.Instance.Get<GatherSoulGenerateBossWin>()!.Owner.FindAllBelow<TickBox>().First().IsOn = false;
        TestClient.Play.Click("m_Confirm").Wait(0.3);
        Assert.Equal((!cancels, cancels), (ScreenProbe.Find("Start the wave first") is not null, Sent.Commands.Contains("A508")));
    });

    // If the hero is strong enough for the next boss of a demon treasure, he goes on to it when the countdown ends.
    [Theory, InlineData(90_000, "Next boss"), InlineData(10, "Leave")]
    public void The_countdown_is_on_the_button_that_it_presses(uint power, string expected) => Fresh.Run(() =>
    {
        Enter(MapIds.TreasureHall);
        TestClient.Data.baseData.FightPoint = power;
        Dungeons.dungeonResult = new() { dataMapID = MapIds.TreasureHall, lineID = 10, wheel = 1, isPass = 1 };
        Dungeons.UpdateCoolDown(DungeonCoolDownType.LeaveMap, 30_000);
        WindowCenter.Instance.Open<DemonTreasureDungeonVictoryWin>();
        TestClient.Play.Wait(3);
        var counting = Texts(WindowCenter.Instance.Get<DemonTreasureDungeonVictoryWin>()!).Where(static text => text.TrimEnd(')').EndsWith(" s"));
        Assert.StartsWith(expected, Assert.Single(counting));
    });

    [Fact]
    public void Souls_and_items_are_counted_by_wave() => Fresh.Run(static () =>
    {
        Enter(31340);
        var souls = GatherSoulDungeonModel.Instance;
        souls.OnReceiveDungeonMessage(
            """{"wheel":2,"step":1,"npc":[{"NPCID":5,"killCnt":2},{"NPCID":5,"killCnt":9}],"gsItemInfo":{"1":[{"ItemID":3005,"Count":2}],"2":null,"x":[]}}""");
        Assert.Equal(2, souls.GetDefendNpcCount(5));
        Assert.True(souls.TryGetDungeonItems(1, out var first) && first.Count == 1 && souls.TryGetDungeonItems(2, out var second)
            && second.Count == 0);
        int called = 0;
        souls.monsterAppearEvent += () => called++;
        souls.clickGenerateMonster = true;
        Assert.ThrowsAny<Exception>(() => souls.OnReceiveDungeonMessage("""{"step":"two"}"""));
        Assert.Equal((0, 1), (called, souls.mission.step));
        souls.OnReceiveDungeonMessage("""{"step":2}""");
        souls.OnReceiveDungeonMessage("""{"step":2}""");
        Assert.Equal(1, called);
        Assert.False(souls.TryGetDungeonItems(1, out _));
    });

    [Fact]
    public void A_defeat_closes_the_grade() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(60);
        WindowCenter.Instance.Open<DungeonGradeWin>();
        player.Play.Wait(0.5);
        DungeonModel.Instance.UpdateCoolDown(DungeonCoolDownType.LeaveMap, 30_000);
        DungeonModel.Instance.ProcessResult($$"""{"isPass":0,"dataMapID":{{MapIds.FairyLand}}}""");
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<DungeonDefeatedWin>(), 10));
        Assert.True(player.Sees(static () => !WindowCenter.Instance.IsOpen<DungeonGradeWin>(), 2));
    });
}
