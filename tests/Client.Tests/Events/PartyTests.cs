using Client.Tests.World;
using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;
using Store = PracticeWorld.Features.Packs;

namespace Client.Tests.Events;

public class PartyTests
{
    const int Day = 24 * 3600, LoginTask = 9701, PointsTask = 9702, QuestTask = 9711;
    const byte TaskReward = 25, PointsReward = 26;

    static SpringFestivalModel Festival => SpringFestivalModel.Instance;
    static WindowCenter Windows => WindowCenter.Instance;

    /// <summary>A task that pays several times shows a hint while a reward can be claimed, and is finished when all of them were claimed.</summary>
    [Theory]
    [InlineData(5, 0, "GetReward", false)]
    [InlineData(7, 5, "None", false)]
    [InlineData(10, 5, "GetReward", false)]
    [InlineData(10, 10, "None", true)]
    public void A_task_with_several_rewards_is_finished_when_all_are_claimed(int done, int paid, string dot, bool finished) => Fresh.Run(() =>
    {
        _ = new UITestDriver();
        PackageRegedit.Init();
        TimeUtility.ServerNow = new(2024, 3, 7, 12, 0, 0);
        TestClient.Receive(new HAA20_tagMCFeastWeekPartyInfo
        {
            StartDate = "2024-03-07", EndtDate = "2024-03-10", IsDayReset = 1, ResetType = 1,
            DayInfoList = [new() { TemplateList = [1], PItemInfo = [new() { NeedPoint = 50, ItemID = 9511, ItemCnt = 1 }] }],
            ActionInfo = [new() { TemplateID = 1, TotalTimes = 10, SingleTimes = 5, ItemInfo = [] }],
        });
        TestClient.Receive(new HAA21_tagMCFeastWeekPartyPlayerInfo
        {
            DayInfoList = [new() { Point = 40, TaskList = [new() { TemplateID = 1, CurTimes = (uint)done, GotTimes = (uint)paid }] }],
        });
        Assert.Equal((dot, finished), ($"{Festival.RedPointDic[0].state}", Festival.IsFinished(0, 1)));
    });

    /// <summary>The festival's extra task is listed while the hero has its quest, and afterwards on the day on which he completed it.</summary>
    [Fact]
    public void The_extra_task_is_listed_while_it_can_be_done() => Fresh.Run(static () =>
    {
        const int task = 9741, favour = 9504, fromLevel = 100;
        Items.Bag.Begin(level: fromLevel);
        ModelCenter.Instance.Init();
        string ListedOn(string when, int done = 0)
        {
            TimeUtility.ServerNow = DateTime.Parse("2024-03-" + when);
            TestClient.Receive(new HAA20_tagMCFeastWeekPartyInfo
            {
                StartDate = "2024-03-07", EndtDate = "2024-03-09", IsDayReset = 1, AdvanceMinutes = 600, ActionInfo = [],
                DayInfoList = [.. Enumerable.Repeat(new WeekPartyInfo.tagMCWeekPartyDayInfo { TemplateList = [task], PItemInfo = [] }, 3)],
            });
            TestClient.Receive(new HAA21_tagMCFeastWeekPartyPlayerInfo
            {
                DayInfoList = [.. Enumerable.Range(0, 3).Select(day => new WeekPartyPlayerInfo.tagMCWeekPartyDayPlayerInfo
                {
                    DayIndex = (uint)day, TaskList = [new() { TemplateID = task, CurTimes = (uint)(day == 1 ? done : 0) }],
                })],
            });
            return string.Join(" ", Enumerable.Range(0, 3).Where(static day => Festival.IsTaskListed(day, task)));
        }
        PlayerDatas.Instance.baseData.LV = fromLevel - 1;
        Assert.Equal(["", ""], [ListedOn("06 20:00"), ListedOn("08 12:00")]);
        PlayerDatas.Instance.baseData.LV = fromLevel;
        Assert.Equal("0 1 2", ListedOn("06 20:00"));
        TaskModel.Instance.SideQuestsDic[favour] = new();
        Assert.Equal("1 2", ListedOn("08 12:00"));
        TaskModel.Instance.SideQuestsDic.Remove(favour);
        Assert.Equal("1", ListedOn("08 12:00", done: 1));
    });

    /// <summary>Progress of the last festival must not appear in the next one, which is only announced yet.</summary>
    [Fact]
    public void The_next_festival_begins_without_progress() => Fresh.Run(static () =>
    {
        _ = new UITestDriver();
        PackageRegedit.Init();
        static int GetPointsAfterAnnouncing(string feast, int points = 0)
        {
            TestClient.Receive(new HAA20_tagMCFeastWeekPartyInfo { StartDate = feast, EndtDate = feast,
                DayInfoList = [new() { TemplateList = [], PItemInfo = [] }], ActionInfo = [] });
            if (points > 0) TestClient.Receive(
                new HAA21_tagMCFeastWeekPartyPlayerInfo { DayInfoList = [new() { Point = (uint)points, TaskList = [] }] });
            return Festival.GetPoint(0);
        }
        Assert.Equal([40, 40, 0],
            [GetPointsAfterAnnouncing("2024-03-07", 40), GetPointsAfterAnnouncing("2024-03-07"), GetPointsAfterAnnouncing("2024-03-21")]);
    });

    /// <summary>When the server stops the first-week campaign, it closes, and opens again only if the server starts it.</summary>
    [Fact]
    public void A_campaign_stopped_by_the_server_is_closed() => Fresh.Run(static () =>
    {
        _ = new UITestDriver();
        PackageRegedit.Init();
        var week = OpenServiceAchievementModel.Instance;
        PlayerDatas.Instance.baseData.LV = 20;
        string DescribeCampaignAt(string when, string from = "2024-03-01", string to = "2024-03-08")
        {
            TimeUtility.ServerNow = DateTime.Parse("2024-03-" + when);
            TestClient.Receive(new HAA0A_tagMCWeekPartyInfo
            {
                StartDate = from, EndtDate = to, IsDayReset = 1, ResetType = 1, LimitLV = 12, AdvanceMinutes = 60,
            });
            return $"{(week.IsPreviewTime() ? "soon" : week.IsOpen ? "open" : "shut")} {week.DayNow}";
        }
        Assert.Equal(["shut 0", "soon 0", "open 0", "open 1", "open 6", "shut 6"],
            [DescribeCampaignAt("01 03:59:59"), DescribeCampaignAt("01 04:00:00"), DescribeCampaignAt("02 04:59:59"), DescribeCampaignAt("02 05:00:00"), DescribeCampaignAt("08 04:59:59"), DescribeCampaignAt("08 05:00:00")]);
        Assert.Equal(["open 2", "shut 2", "open 2"],
            [DescribeCampaignAt("03 12:00"), DescribeCampaignAt("03 12:00", "", ""), DescribeCampaignAt("03 12:00")]);
        PlayerDatas.Instance.baseData.LV = 11;
        Assert.Equal("shut 2", DescribeCampaignAt("03 12:00"));
    });

    [Fact]
    public void A_festival_counts_tasks_and_pays_rewards_once() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(60);
        const int dumplings = 9511, firework = 9551, forLookingIn = 3008;
        int CountDumplings() => Store.Count(world.Hero, dumplings);
        void ClaimReward(byte kind, int what, int day = 0) =>
            world.Ask(new CA504_tagCMPlayerGetReward { RewardType = kind, DataEx = (uint)day, DataExStr = $"{what}" });
        bool IsOffered() => PracticeWorld.Features.Quests.GetQuests(world.Hero).Running.ContainsKey(9501);
        int CountMails(string template, int item = 0)
        {
            int count = 0;
            world.Do(() => count = world.Sent.OfType<HA9A1_tagGCQueryCompensationResult>().SelectMany(static one => one.PackList)
                .Where(one => one.Text.Contains(template) && (item == 0 || Array.Exists(one.Items, thing => thing.ItemID == item)))
                .DistinctBy(static one => one.GUID).Count());
            return count;
        }
        void LogInAfter(double later = 0) => world.RunAfter(later, () =>
        {
            world.Get<PracticeWorld.Features.Quests>().OnLogin(world.Hero);
            world.Get<FestivalParty>().OnLogin(world.Hero);
        });

        world.Hero.Created = Clocks.Now;
        LogInAfter();
        Assert.False(IsOffered());
        // On the evening before, the festival is announced by mail, but nothing can be done yet. The test clock starts at noon.
        LogInAfter(later: 6 * Day + 7 * 3600);
        Assert.Equal((1, false), (CountMails("Feast_Boots"), IsOffered()));
        LogInAfter(later: 12 * 3600);
        Assert.Equal((0, true), (CountMails("Feast_Boots"), IsOffered()));

        // Two tasks give fifty points, and a third one is enough for the second reward. Nothing is paid twice or before its day.
        foreach (int task in (int[])[LoginTask, LoginTask, PointsTask]) ClaimReward(TaskReward, task);
        ClaimReward(PointsReward, 30);
        Assert.Equal(0, CountDumplings());
        world.Do(() => world.World.ReportActivity(world.Hero, HeroActivity.EarnedPoints, 120));
        ClaimReward(TaskReward, PointsTask);
        for (int i = 0; i < 2; i++) ClaimReward(PointsReward, 30);
        ClaimReward(PointsReward, 60);
        ClaimReward(TaskReward, LoginTask, day: 1);
        var record = world.Last<HAA21_tagMCFeastWeekPartyPlayerInfo>();
        Assert.Equal((2, null), (CountDumplings(), record));
        world.Do(() => world.World.ReportActivity(world.Hero, HeroActivity.DidQuest, targetId: 9501));
        var tasks = world.Last<HAA21_tagMCFeastWeekPartyPlayerInfo>()!.DayInfoList[0].TaskList;
        Assert.Equal(1u, tasks.Single(static one => one.TemplateID == QuestTask).CurTimes);

        // After the festival, unclaimed rewards come by mail. A hero who misses the whole next festival gets a small consolation, once.
        LogInAfter(later: 4 * Day);
        Assert.Equal((1, 0, 0), (CountMails("SecondTry", firework), CountMails("SecondTry", forLookingIn), CountMails("Feast_Share")));
        LogInAfter(later: 6 * Day);
        Assert.Equal(1, CountMails("Feast_Share"));
        LogInAfter();
        Assert.Equal(0, CountMails("Feast_Share"));
        // A hero who has taken part gets no consolation, also after the next festival has begun.
        foreach (int days in (int[])[4, 6]) LogInAfter(days * Day);
        LogInAfter();
        Assert.Equal(0, CountMails("Feast_Share"));
    });

    /// <summary>
    /// A player who is online at five in the morning gets the login task of the new day at once, and the unclaimed rewards of the campaign's last
    /// day by mail.
    /// </summary>
    [Fact]
    public void The_daily_reset_at_five_reaches_online_players() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(60);
        void WaitFor(int day, double hour) => world.Wait((Clocks.Now.Date.AddDays(day).AddHours(hour) - Clocks.Now).TotalSeconds);
        world.Do(() => world.Get<FirstWeekParty>().OnLogin(world.Hero));
        WaitFor(1, 4.99);
        world.Do(world.Sent.Clear);
        WaitFor(0, 5.01);
        Assert.Equal([1u, 1u, 0u], world.Last<HAA0B_tagMCWeekPartyPlayerInfo>()!.DayInfoList.Take(3).Select(static one => one.TaskList[0].CurTimes));
        WaitFor(6, 4.99);
        world.Do(world.Sent.Clear);
        WaitFor(0, 5.01);
        Assert.Contains(world.Sent.OfType<HA9A1_tagGCQueryCompensationResult>().SelectMany(static one => one.PackList),
            static one => one.Text.Contains("SecondTry"));
    });

    /// <summary>The forge opens some levels before the first week does.</summary>
    [Fact]
    public void The_first_week_counts_what_the_hero_did_before_he_saw_it() => Fresh.Run(static () =>
    {
        const int strengthen = 9604, times = 4;
        using var world = new TestWorld(11);
        world.Do(() => world.World.ReportActivity(world.Hero, HeroActivity.Strengthened, times));
        Assert.Null(world.Last<HAA0B_tagMCWeekPartyPlayerInfo>());
        world.Hero.Level = 12;
        world.Do(() => world.Get<FirstWeekParty>().OnLevelUp(world.Hero));
        var tasks = world.Last<HAA0B_tagMCWeekPartyPlayerInfo>()!.DayInfoList[0].TaskList;
        Assert.Equal((uint)times, Array.Find(tasks, static one => one.TemplateID == strengthen)!.CurTimes);
    });

    [Fact]
    public void The_first_week_counts_strengthening_of_earlier_days() => Fresh.Run(static () =>
    {
        const int strengthen = 9604, day = 3, times = 10;
        using var world = new TestWorld(60);
        world.Do(() =>
        {
            world.Get<Wallet>().Add(world.Hero, Money.Copper, 1_000_000);
            world.Get<Packs>().TryAdd(world.Hero, 3021, 90);
        });
        foreach (int grid in Packs.GetPack(world.Hero, PackType.Equip).Where(static piece => piece.Value.Row.EquipPlace is 1 or 4).Select(
            static piece => piece.Key).Take(2))
            for (int i = 0; i < times; i++) world.Ask(new CA301_tagEquipPlus { PackType = (byte)PackType.Equip, ItemIndex = (byte)grid });
        world.Wait((Clocks.Now.Date.AddDays(day).AddHours(6) - Clocks.Now).TotalSeconds);
        var tasks = world.Last<HAA0B_tagMCWeekPartyPlayerInfo>()!.DayInfoList[day].TaskList;
        Assert.Equal(2u * times, Array.Find(tasks, static one => one.TemplateID == strengthen)!.CurTimes);
    });

    [Fact]
    public void Each_souvenir_is_kept_once_and_four_earn_a_title() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(110);
        const int title = 9501;
        world.Do(() =>
        {
            var feasts = world.Get<FestivalParty>();
            Assert.Equal([true, true, true, true, false],
                ((int[])[9521, 9522, 9523, 3006, 9521]).Select(item => feasts.TryAddSouvenir(world.Hero, item)));
            Assert.False(Titles.Has(world.Hero, title));
            Assert.True(feasts.TryAddSouvenir(world.Hero, 9524) && Titles.Has(world.Hero, title));
        });
    });

    /// <summary>The player sees the festival announced on the evening before, takes part, and sees it closed afterwards.</summary>
    [Fact]
    public void A_player_takes_part_in_a_festival() => Fresh.Run(static () =>
    {
        using var player = Quests.StoryTests.Begin(60, TimeSpan.FromDays(6) + TimeSpan.FromHours(7));
        var clock = player.Play.Host.Clock;
        Assert.True(player.Sees(static () => Festival.IsPreview, 10), $"nobody tells of it, {Clocks.Now}");
        Assert.False(Festival.IsOpen);
        void GoTo(int days, double hour) => clock.Start += Clocks.Now.Date.AddDays(days).AddHours(hour) - Clocks.Now;
        GoTo(1, 6);
        Assert.True(player.Sees(static () => Festival.IsOpen && Festival.WeekPartyDayInfoDic.Count == 3, 30), "no feast");
        Windows.Open<AchievementActivityWin>();
        Assert.True(player.Sees(static () => Windows.IsOpen<SpringFestivalWin>()));
        Assert.Same(UILoader.LoadSprite("OneLevelTitle_27"), UITestDriver.Find("Img_Title")!.Get<Picture>()!.Override);
        player.Play.Wait(0.5).Click("Claim");
        Assert.True(player.Sees(static () => Festival.GetPoint(0) == 20, 5));
        GoTo(3, 6);
        Assert.True(player.Sees(static () => !Festival.IsOpenFeatures(), 30), "it goes on");
    });
}
