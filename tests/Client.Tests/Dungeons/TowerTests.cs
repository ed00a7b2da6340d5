using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Dungeons;

public class TowerTests
{
    const ushort VillageMap = 10010;

    static DungeonModel Dungeons => DungeonModel.Instance;
    static SkyTowerModel Tower => SkyTowerModel.Instance;
    static TaiChiModel Dice => TaiChiModel.Instance;
    static WindowCenter Windows => WindowCenter.Instance;

    static void Enter(Player player, ushort level)
    {
        player.World.RunAndWait(() => player.World.Accounts.GetOrCreate("Ann").Hero = new()
            { ID = 7, Name = "Lin", Job = 1, Level = level, StartLevel = level, MapID = VillageMap, X = 150, Y = 134 });
        player.Play.FrameLength = 0.05;
        player.TypeAccount();
        Assert.True(player.Sees(() => Windows.IsOpen<SelectRoleWin>()));
        player.Play.Wait(0.5).Click("m_Begin");
        Assert.True(player.Sees(() => Windows.IsOpen<MainInterfaceWin>(), 30));
    }

    // From the list of activities to the tower. The player looks at a gift beside the floors, then goes up two floors without leaving in between.
    // The progress is kept.
    [Fact]
    public void Winning_a_tower_floor_leads_to_the_next_one() => Fresh.Run(static () =>
    {
        using var player = new Player();
        Enter(player, 120);
        DailyQuestModel.Instance.GotoDailyQuest(36);
        Assert.True(player.Sees(() => Windows.IsOpen<SkyTowerWin>(), 5));
        player.Play.Wait(0.5);
        var gift = Windows.Get(nameof(SkyTowerWin))!.Owner.FindBelow<SkyTowerBehaviour>()!.Owner.FindBelow<ItemBehaviour>()!;
        player.Play.Click(UITestDriver.GetClickPoint(gift.Owner, "the gift"));
        Assert.True(player.Sees(() => Windows.IsOpen<PeerlessChestTipWin>(), 5));
        Windows.Close<PeerlessChestTipWin>();
        player.Play.Wait(0.5).Click("m_Challenge");
        for (int floor = 1; floor <= 2; floor++)
        {
            Assert.True(player.Sees(static () => UITestDriver.Find("surplusTime")?.Get<Label>()!.Text.StartsWith("Grade A in ") ?? false, 30),
                $"The time until the grade drops isn't shown on floor {floor}");
            Assert.True(player.Sees(() => Tower.highestPassFloor == floor && Dungeons.dungeonResult.isPass == 1, 200),
                $"floor {floor}, {Dungeons.dungeonFightStage}");
            Assert.True(player.Sees(() => Windows.IsOpen<SkyTowerVictoryWin>(), 5));
            Assert.NotEmpty(Dungeons.dungeonResult.itemInfo!);
            var way = floor == 1 ? "m_NextLevel" : "m_Exit";
            Assert.True(player.Sees(() => UITestDriver.Find(way) is not null, 8),
                $"{Tower.GetErrorOfChallenge()} {PlayerDatas.Instance.baseData.FightPoint}");
            player.Play.Wait(0.5).Click(way);
        }
        Assert.True(player.Sees(() => PlayerDatas.Instance.baseData.MapID == VillageMap && !StageLoad.Instance.isLoading, 40));
        Assert.Equal(3, Tower.currentFloor);
        Assert.True(player.Sees(static () => Windows.IsOpen<TowerWin>(), 3));
    });

    // The towers opened half a minute after a player had left them, while he was already fishing.
    [Fact]
    public void The_window_of_a_dungeon_opens_at_once_when_the_hero_is_back() => Fresh.Run(static () =>
    {
        using var player = World.HeroControlTests.Begin(128, 68, 90);
        HeroControl.Instance.PauseQuests();
        DungeonModel.Instance.SingleChallenge(new(MapIds.SoulsDungeon, 0));
        Assert.True(player.Sees(static () => IsOn(MapIds.SoulsDungeon), 60));
        PopupWindowsProcessor.Instance.Add(nameof(MailFrameWin));
        player.Play.Wait(20);
        player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.Login>().Travel(player.World.Heroes.Single(), new(MapIds.Village, 128, 68)));
        Assert.True(player.Sees(static () => IsOn(MapIds.Village), 40));
        Assert.True(player.Sees(static () => Windows.IsOpen<MailFrameWin>(), 2));

        static bool IsOn(int map) => PlayerDatas.Instance.baseData.MapID == map && !StageLoad.Instance.isLoading && Windows.IsOpen<MainInterfaceWin>();
    });

    // The player was asked to pay for another sweep, and read until after midnight.
    [Fact]
    public void The_first_sweep_of_a_day_is_free_for_a_player_without_diamonds() => Fresh.Run(static () =>
    {
        using var player = new Player();
        Enter(player, 120);
        PlayerDatas.Instance.baseData.diamond = 0;
        Windows.Open<RuneTowerSweepBuyWin>();
        player.Play.Wait(0.5).Click("m_Buy");
        Assert.True(player.Sees(static () => DailyQuestModel.Instance.GetDailyQuestCompletedTimes(DailyQuestType.RuneTowerSweep) == 1, 5));
    });

    // The player rolls, rolls again, keeps the sixes and takes the reward.
    [Fact]
    public void Dice_results_appear_after_the_roll() => Fresh.Run(static () =>
    {
        using var player = new Player();
        Enter(player, 60);
        DailyQuestModel.Instance.GotoDailyQuest(TaiChiModel.TaiChiDailyTaskID);
        Assert.True(player.Sees(() => Windows.IsOpen<TaiChilDungeonEntranceWin>(), 5));
        player.Play.Wait(0.5).Click("m_SingleStart").Wait(0.5).Click("startBtn");
        Assert.True(player.Sees(() => Dice.HasThrown, 3));
        Assert.Null(UITestDriver.Find("getRewardBtn"));
        Assert.True(player.Sees(() => UITestDriver.Find("getRewardBtn") is not null, 5));
        var before = Dice.taiChiResultNum;
        // A late result must not tempt the player to throw again before he has seen it.
        player.World.Faults.Delay = 2.5;
        player.Play.Click("freeBtn").Wait(3);
        Assert.False(UITestDriver.Find("freeBtn")!.Get<PressButton>()!.CanAct);
        Assert.True(player.Sees(() => Dice.useFreeCnt == 1, 5));
        player.World.Faults.Delay = 0;
        Assert.All(before.Zip(Dice.taiChiResultNum), static die => Assert.True(die.First != '6' || die.Second == '6'));
        player.Play.Wait(3).Click("getRewardBtn");
        Assert.True(player.Sees(() => Windows.IsOpen<TaichiGetRewardWin>(), 5));
        Assert.False(Dice.HasThrown);
    });

    // A game counts when the dice are thrown, so no games are left while the last dice of the day are on the table.
    [Fact]
    public void The_last_dice_of_the_day_can_be_collected() => Fresh.Run(static () =>
    {
        using var player = new Player();
        Enter(player, 60);
        foreach (var wish in (DiceRequest[])[DiceRequest.Throw, DiceRequest.Collect, DiceRequest.Throw]) TaiChiModel.SendQuest(wish);
        Assert.True(player.Sees(static () => Dice.diceType == 0 && Dice.HasThrown, 5));
        DailyQuestModel.Instance.GotoDailyQuest(TaiChiModel.TaiChiDailyTaskID);
        player.Play.Wait(1).Click("m_SingleStart").Wait(1);
        Dice.RefreshDailyQuestState();
        player.Play.Wait(1).Click("getRewardBtn").Wait(1);
        Assert.False(Dice.HasThrown);
        Assert.True(TaiChiModel.CheckEnterError(out _));
    });
}

/// <summary>The server's rules of the dice game, without a client.</summary>
public class DiceRuleTests
{
    static void Wish(TestWorld world, DiceRequest wish) => world.Ask(new CAB0C_tagCMDiceEx { Type = (byte)wish });
    static HAB22_tagMCDiceExResult? LastResult(TestWorld world) => world.Last<HAB22_tagMCDiceExResult>();

    [Fact]
    public void Rolls_are_limited_and_rewards_are_paid_once() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(60);
        Wish(world, DiceRequest.Collect);
        Assert.Null(LastResult(world));
        for (int day = 1; day <= 2; day++)
        {
            Wish(world, DiceRequest.Throw);
            Assert.Equal(6, $"{LastResult(world)!.ResultNum}".Length);
            Wish(world, DiceRequest.Throw);
            Assert.Null(LastResult(world));
            Wish(world, DiceRequest.Collect);
            Assert.Equal(0u, LastResult(world)!.ResultNum);
            Assert.NotNull(world.Last<HAB23_tagMCDiceAward>());
            Wish(world, DiceRequest.Collect);
            Assert.Null(world.Last<HAB23_tagMCDiceAward>());
        }
        Wish(world, DiceRequest.Throw);
        Assert.Null(LastResult(world));
    });

    /// <summary>
    /// A hero does about two and a half times his attack as damage per second. A monster that heals itself by more than half of that could not be
    /// beaten within the time limit by a hero of its level.
    /// </summary>
    [Fact]
    public void No_monster_of_a_tower_heals_itself_faster_than_a_hero_can_fight()
    {
        const int healEffect = 1118;
        const double maxShareOfAttack = 1.25;
        using var world = new TestWorld();
        double GetAttack(int level)
        {
            int attack = 0;
            var hero = world.Add($"Hero of {level}", (ushort)level);
            world.Do(() => attack = world.Get<HeroHealth>().GetAttributes(hero)[HeroAttributes.Attack]);
            return attack;
        }
        var healers = from boss in ServerTables<SkyTowerConfig>.All.Select(static floor => floor.bossId)
                          .Concat(ServerTables<RuneTowerFloorConfig>.All.Select(static floor => floor.BossId)).Distinct()
                      let row = ServerTables<NPCConfig>.Get(boss)
                      from skill in (int[])[row.Skill2, row.Skill3, row.Skill4, row.Skill5]
                      let move = ServerTables<SkillConfig>.Get(skill)
                      let heal = Monsters.GetEffect(move, healEffect)
                      where heal is { Value2: 0 }
                      select (Row: row, PerSecond: row.DHP * (heal.Value.Value1 / 10000.0) / (move.CoolDownTime / 1000.0));
        Assert.NotEmpty(healers);
        Assert.Empty(healers.Where(one => one.PerSecond > GetAttack(one.Row.NPCLV) * maxShareOfAttack)
            .Select(static one => $"{one.Row.charName} heals {one.PerSecond:0} a second"));
    }
}
