using Client.Tests.World;
using PracticeWorld.Features;
using Vexal.UI;
using Halls = PracticeWorld.Features.Dungeons;

namespace Client.Tests.Dungeons.Bosses;

public class DemonJarTests
{
    const int TemperBossId = 14252, ChestId = 2301, EmptyJarId = 7021;

    static DemonJarModel Jars => DemonJarModel.Instance;

    /// <summary>There are three entries a day. The chest goes to the player with the most damage, and arrives by mail if the bag is full.</summary>
    [Fact]
    public void The_first_jar_is_fought_alone_three_times_a_day() => Fresh.Run(static () =>
    {
        const int line = 1;
        using var world = new TestWorld(level: 50);
        int[] Play(uint rank)
        {
            world.Ask(new CA231_tagCMClientStartCustomScene { MapID = MapIds.DemonJar, FuncLineID = line });
            if (world.Last<HB216_tagMCStartCustomSceneResult>()!.Result == 0) return [];
            var end = new CB101_tagCMClientEndFB { MapID = MapIds.DemonJar, LineID = line, Data1 = rank };
            world.Ask(end);
            Assert.Null(world.Last<H0320_tagFBEnd>());
            world.Clock.Move(90);
            world.Ask(end);
            var result = RecordReading.ReadLenient<DungeonResult>(world.Last<H0320_tagFBEnd>()!.Msg);
            world.Ask(new CA233_tagCMClientExitCustomScene());
            return [.. result.itemInfo!.Select(static one => one.ItemID)];
        }
        Assert.Contains(ChestId, Play(rank: 1));
        int[] second = Play(rank: 2);
        Assert.DoesNotContain(ChestId, second);
        Assert.Contains(EmptyJarId, second);
        Assert.NotEmpty(Play(rank: 2));
        Assert.Empty(Play(rank: 1));
    });

    /// <summary>Used entries return one after another, two a day, also while the player is offline. The client can calculate when.</summary>
    [Fact]
    public void Used_entries_return_with_time() => Fresh.Run(static () =>
    {
        const int hour = 3600;
        TestClient.Begin();
        ModelCenter.Instance.Init();
        using var world = new TestWorld(level: 50);
        var dungeons = DungeonModel.Instance;
        bool Enters()
        {
            world.Ask(new CA231_tagCMClientStartCustomScene { MapID = MapIds.DemonJar, FuncLineID = 1 });
            bool opens = world.Last<HB216_tagMCStartCustomSceneResult>()!.Result == 1;
            world.Ask(new CA233_tagCMClientExitCustomScene());
            return opens;
        }
        (int Back, bool More) After(int seconds)
        {
            world.Clock.Move(seconds);
            world.Do(() => world.World.ForEachFeature(static feature => feature.OnUpdate(0)));
            if (world.Last<HB209_tagMCFBCntRegainRemainTime>() is { } record) dungeons.UpdateCountRemaintime(record);
            return (dungeons.GetCoverCountYet(MapIds.DemonJar), dungeons.TryGetCountRemainTime(MapIds.DemonJar, out _));
        }
        Assert.Equal((0, false), After(hour));
        Assert.Equal([true, true, true, false], [Enters(), Enters(), Enters(), Enters()]);
        Assert.Equal((0, true), After(1));
        Assert.Equal((1, true), After(hour));
        Assert.Equal((2, false), After(hour * 5));
        Assert.Equal([true, true, false], [Enters(), Enters(), Enters()]);
        Assert.Equal((2, false), After(hour));
        world.Clock.Move(24 * hour);
        world.Do(() => world.Get<Halls>().OnNewDay(world.Hero));
        Assert.Equal((0, false), After(1));
    });

    [Fact]
    public void Double_rewards_need_a_VIP_rank() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 60);
        int Twice()
        {
            world.Ask(new CB103_tagCMSetFMTDouble { IsDouble = 1 });
            return world.Last<HB201_tagMCFMTDoubleState>()!.IsDouble;
        }
        Assert.Equal(0, Twice());
        world.Do(() => { for (int day = 0; day < 500; day++) world.Get<Vip>().GrantFullDay(world.Hero); });
        Assert.Equal(1, Twice());
    });

    /// <summary>A hero who has paid for a fight can come back until it ends. If he helps somebody against this boss, he hasn't paid.</summary>
    [Theory]
    [InlineData(0, 99, true)]
    [InlineData(0, 101, false)]
    [InlineData(TemperBossId, 99, false)]
    [InlineData(13016, 99, true)]
    public void A_hero_can_return_to_a_fight_until_it_ends(uint helpsAgainst, float secondsAway, bool canReturn) => Fresh.Run(() =>
    {
        TestClient.Begin();
        ModelCenter.Instance.Init();
        var hero = PlayerDatas.Instance.baseData;
        (hero.MapID, hero.dungeonLineId, hero.ExAttr1) = (MapIds.DemonJar, 2, helpsAgainst == 0 ? 0u : 8);
        DungeonAssistModel.Instance.assistInfoDict["call"] = new() { npcID = helpsAgainst };
        DungeonAssistModel.Instance.assistGUID = "call";
        DungeonModel.Instance.UpdateCoolDown(DungeonCoolDownType.FightStart, 100_000);
        TimeUtility.ServerNow = TimeUtility.ServerNow.AddSeconds(secondsAway);
        Assert.Equal(canReturn, Jars.CanReturnTo(TemperBossId));
    });

    /// <summary>The log lists only automatic challenges, and only if the hero has beaten the chosen boss.</summary>
    [Fact]
    public void The_log_lists_automatic_challenges_only() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        ModelCenter.Instance.Init();
        void End(int boss, int line, int pass)
        {
            Jars.autoChallengeBoss = boss;
            Jars.OnFightEnded(new() { lineID = line, isPass = pass, rank = 3 });
            Assert.Equal(0, Jars.autoChallengeBoss);
        }
        End(0, 1, 1);
        End(TemperBossId, 1, 1);
        End(TemperBossId, 2, 0);
        End(TemperBossId, 2, 1);
        var written = Assert.Single(Jars.GetAutoChallengeLogs());
        Jars.OnPlayerLoginOk();
        var read = Assert.Single(Jars.GetAutoChallengeLogs());
        Assert.Equal((TemperBossId, 3, written.time.ToString()), (read.bossId, read.rank, read.time.ToString()));
    });

    [Fact]
    public void Rewards_for_everyone_are_sorted_first() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        ModelCenter.Instance.Init();
        DungeonModel.Instance.dungeonResult = new() { lineID = 1 };
        int[] found = [11521, ChestId, 3238, EmptyJarId], order = [EmptyJarId, 3238, ChestId, 11521];
        var sorted = found.Select(static id => new Item(id, 1)).Order(Comparer<Item>.Create(DemonJarVictoryWin.RewardSort))
            .Select(static one => one.id).ToArray();
        Assert.Equal(order[..2].Order(), sorted[..2].Order());
        Assert.Equal(order[2..], sorted[2..]);
    });
}
