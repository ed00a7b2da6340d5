using Client.Tests.World;
using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Events;

public class RankRaceTests
{
    const int Day = 24 * 3600, StrengtheningRace = 1, RealmRace = 5, Power = 6;
    const byte Place = 1, GoalReward = 2;

    /// <summary>
    /// The first race after the server's opening lasts two days. Rewards for goals can be claimed at once, those for places when it is over, and
    /// heroes created later get none.
    /// </summary>
    [Theory]
    [InlineData(0, 130, false, 0, 1, "5 6")]  // the race is running: two goals reached, no places yet
    [InlineData(0, 130, false, 3, 1, "")]
    [InlineData(2, 130, false, 3, 1, "1")]
    [InlineData(2, 130, true, 3, 1, "")]
    [InlineData(2, 130, false, 3, 0, "")]  // the hero was created on the third day
    [InlineData(8, 130, false, 0, 1, "")]  // the opening campaign is over, and unclaimed rewards were mailed
    public void Race_rewards_can_be_claimed_when_earned(int today, int value, bool taken, int bits, int came, string waits) => Fresh.Run(() =>
    {
        _ = new UITestDriver();
        PackageRegedit.Init();
        ConfigInitiator.SyncInit();
        foreach (var table in (string[])["FuncConfig", "OSCBillRankAward", "OSCBillTagAward", "FuncOpenLV"]) TableClass.Find(table)!.Init(true);
        PlayerDatas.Instance.baseData.PlayerID = 7;
        var model = ImpactRankModel.Instance;
        FuncOpen.Instance.UpdateFuncState(new HA302_tagMCFuncOpenStateList { FuncStateList = [new() { FuncID = FuncIds.RankRace, State = 1 }] });
        TimeUtility.OnRefreshServerOpenDay(new() { Day = (ushort)today, NowYear = 2026, NowMonth = 12, NowDay = (byte)(10 + today) });
        TimeUtility.OnRefreshCreateRoleTime(new() { CreateRoleTime = $"2026-12-{10 + (came == 1 ? 0 : today)} 12:00:00" });
        RankModel.Instance.ReceivePackage(new()
        {
            Type = (byte)RankType.OpenServerStrengthen,
            Billboard = [new() { ID = 3, Name1 = "Ben", Name2 = "" }, new() { ID = 7, Name1 = "Ann", Name2 = "" }],
        });
        TestClient.Receive(new HAB17_tagMCOpenServerCampaignAwardList
        {
            OSCAwardList =
            [
                new()
                {
                    CampaignType = StrengtheningRace, BillAwardRecord = (byte)(taken ? 1 : 0), TagAwardRecord = (uint)bits, RecordData = (uint)value,
                },
            ],
        });
        var ready = Enumerable.Range(0, model.GetAllBillCfgCount(StrengtheningRace)).Where(index => model.IsReady(StrengtheningRace, index));
        Assert.Equal(waits, string.Join(' ', ready));
    });

    /// <summary>Two heroes with the same result are listed in the order in which they were rewarded, the stronger one first.</summary>
    [Fact]
    public void Equal_results_keep_their_order_after_the_race() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(60);
        var ben = world.Add("Ben", 70);
        world.Do(() => world.Hero.Saved<Mounts.HeroData>().Level = ben.Saved<Mounts.HeroData>().Level = 60);
        string[] Order()
        {
            world.Ask(new C1001_tagCWatchBillboard { Type = (byte)RankType.OpenServerMount });
            return [.. world.Last<H1001_tagBillboard>()!.Billboard.Take(2).Select(static one => one.Name1)];
        }
        // The second race ends with the third day.
        world.Clock.Move(2 * Day);
        Assert.Equal(["Ben", "Ann"], Order());
        world.Clock.Move(2 * Day);
        Assert.Equal(["Ben", "Ann"], Order());
    });

    [Theory, InlineData(-1, false), InlineData(0, true)]
    public void A_race_goal_is_reached_at_its_exact_value(int beyond, bool paid) => Fresh.Run(() =>
    {
        const int mounts = 2;
        using var world = new TestWorld(60);
        world.Hero.Created = Clocks.Now;
        world.Hero.Saved<Mounts.HeroData>().Level =
            OSCBillTagAwardConfig.GetSorted(ServerTables<OSCBillTagAwardConfig>.All, mounts)[0].Condition + beyond;
        world.Clock.Move(Day);
        world.Do(() => world.Get<RankRaces>().OnLogin(world.Hero));
        world.Ask(new CAB11_tagCMOpenServerCampaignAward { CampaignType = mounts, AwardType = GoalReward });
        Assert.Equal(paid, world.Last<HAB17_tagMCOpenServerCampaignAwardList>() is not null);
    });

    [Fact]
    public void Goals_and_places_of_races_are_paid_once() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(60);
        const int book = 3131;
        world.Hero.Created = Clocks.Now;
        int Books() => PracticeWorld.Features.Packs.Count(world.Hero, book);
        int Take(int race, byte kind, byte index)
        {
            int before = Books();
            world.Ask(new CAB11_tagCMOpenServerCampaignAward { CampaignType = (uint)race, AwardType = kind, AwardIndex = index });
            return Books() - before;
        }
        world.Do(() => world.Get<RankRaces>().OnLogin(world.Hero));
        Assert.Equal([1, 0, 0, 0], [Take(Power, GoalReward, 0), Take(Power, GoalReward, 0), Take(Power, GoalReward, 200), Take(Power, Place, 0)]);
        // On the eighth day all races are over, and rewards can still be claimed.
        world.Clock.Move(7 * Day);
        int won = Take(Power, Place, 0);
        Assert.True(won > 0, "no gift for his place");
        Assert.Equal([0, 0], [Take(Power, Place, 0), Take(RealmRace, GoalReward, 31)]);
        // Unclaimed rewards are mailed once.
        foreach (int letters in (int[])[1, 0])
        {
            world.RunAfter(Day, () => world.Get<RankRaces>().OnLogin(world.Hero));
            Assert.Equal(letters, Math.Min(1, world.Sent.OfType<HA9A1_tagGCQueryCompensationResult>().Count()));
        }
    });

    [Fact]
    public void A_link_opens_the_race_that_it_names() => Fresh.Run(static () =>
    {
        using var player = Quests.StoryTests.Begin(60);
        var races = ImpactRankModel.Instance;
        Assert.NotEqual(StrengtheningRace, races.GetDefaultSelectType());
        races.gotoImpactRankType = StrengtheningRace;
        WindowCenter.Instance.Open<OpenServerActivityRankWin>();
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<ImpactRankWin>(), 5));
        Assert.Equal(StrengtheningRace, races.presentSelectType);
    });

    [Fact]
    public void The_race_button_shines_until_its_window_opens() => Fresh.Run(static () =>
    {
        using var player = Quests.StoryTests.Begin(60);
        static bool Shines() => UITestDriver.Find("RaceShine")?.Get<UIEffect>() is { IsPlaying: true };
        Assert.False(Shines());
        ImpactRankModel.Instance.OSCEffectOpen = true;
        Assert.True(player.Sees(Shines, 2), "dark");
        // The main screen is closed and opened again.
        WindowCenter.Instance.Close<MainInterfaceWin>();
        player.Play.Wait(1);
        WindowCenter.Instance.Open<MainInterfaceWin>();
        Assert.True(player.Sees(Shines, 5), "dark when the main screen is back");
        WindowCenter.Instance.Open<OpenServerActivityRankWin>();
        Assert.True(player.Sees(static () => !ImpactRankModel.Instance.OSCEffectOpen && !Shines(), 5), "it still shines");
    });
}
