using Client.Tests.World;
using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;
using Store = PracticeWorld.Features.Packs;

namespace Client.Tests.Quests;

public class DailyQuestTests
{
    const byte DayGift = 0, SearchReward = 30;
    const int WolfId = 10101, PracticeStone = 5303;

    static int Stones(TestWorld world) => Store.Count(world.Hero, PracticeStone);

    static HA333_tagMCDailyActivityInfoList Points(TestWorld world) => world.Last<HA333_tagMCDailyActivityInfoList>()!;

    /// <summary>Activities give points, each reward is claimed once, and points that were spent on a search are used up.</summary>
    [Fact]
    public void Activities_give_points_for_rewards_and_searches() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(60);
        void Ask(int gift) => world.Ask(new CA504_tagCMPlayerGetReward { RewardType = DayGift, DataEx = (uint)gift });

        world.Do(() => world.Get<Campaigns>().Set(Operation.MultipRealmPoint, 0));
        world.Do(() => world.World.ReportActivity(world.Hero, HeroActivity.AnsweredLetter, 4));
        Assert.Null(world.Last<HA333_tagMCDailyActivityInfoList>());
        world.Do(() => world.World.ReportActivity(world.Hero, HeroActivity.AnsweredLetter, 1));
        Assert.Equal(10u, Points(world).CurValue);
        Ask(0);
        Assert.Equal(0, Stones(world));
        world.Do(() => world.World.ReportActivity(world.Hero, HeroActivity.AnsweredLetter, 95));
        Assert.Equal(20u, Points(world).CurValue);

        world.Do(() => world.World.ReportActivity(world.Hero, HeroActivity.KilledMonster, 50, WolfId));
        Ask(0);
        int given = Stones(world);
        Ask(0);
        Assert.Equal((1u, given), (Points(world).AwardRecord, Stones(world)));
        Assert.True(given > 0);

        world.Ask(new CB027_tagCMActivityPlaceStart());
        Assert.Equal((1, 5u), (world.Last<HB027_tagMCActivityPlaceInfo>()!.PlaceCount, Points(world).UsableActivePoint));
        world.Ask(new CB027_tagCMActivityPlaceStart());
        Assert.Null(world.Last<HB027_tagMCActivityPlaceInfo>());
        world.Ask(new CA504_tagCMPlayerGetReward { RewardType = SearchReward });
        Assert.Null(world.Last<HB027_tagMCActivityPlaceInfo>());
        world.Do(() => world.Get<Store>().TryAdd(world.Hero, 7051));
        world.Ask(new CB028_tagCMActivityPlaceQuickFinish { FinishCount = 9 });
        Assert.Equal(1, world.Last<HB027_tagMCActivityPlaceInfo>()!.RewardCount);
        world.Ask(new CA504_tagCMPlayerGetReward { RewardType = SearchReward });
        Assert.Equal(0, world.Last<HB027_tagMCActivityPlaceInfo>()!.RewardCount);
        Assert.True(Store.Count(world.Hero, 3237) >= 2);
    });

    [Fact]
    public void A_search_ends_on_time() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(60);
        foreach (var activity in (HeroActivity[])[HeroActivity.AnsweredLetter, HeroActivity.KilledMonster])
            world.Do(() => world.World.ReportActivity(world.Hero, activity, 100, WolfId));
        world.Ask(new CB027_tagCMActivityPlaceStart());
        Assert.NotNull(world.Last<HB027_tagMCActivityPlaceInfo>());
        // The experience was last paid a few seconds before the end.
        world.Wait(3595);
        world.Wait(6);
        Assert.Equal(1, world.Last<HB027_tagMCActivityPlaceInfo>()!.RewardCount);
    });

    [Fact]
    public void Who_skips_an_hour_of_searching_keeps_the_minutes_that_have_passed() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(60);
        foreach (var activity in (HeroActivity[])[HeroActivity.AnsweredLetter, HeroActivity.KilledMonster, HeroActivity.RanErrand])
            world.Do(() => world.World.ReportActivity(world.Hero, activity, 100, WolfId));
        world.Do(() => world.Get<Store>().TryAdd(world.Hero, 7051));
        world.Ask(new CB027_tagCMActivityPlaceStart());
        Assert.Equal(2, world.Last<HB027_tagMCActivityPlaceInfo>()!.PlaceCount);
        world.Wait(3000);
        world.Ask(new CB028_tagCMActivityPlaceQuickFinish { FinishCount = 1 });
        world.Wait(601);
        Assert.Equal(2, world.Last<HB027_tagMCActivityPlaceInfo>()!.RewardCount);
    });

    /// <summary>The player reads questions for a while. Meanwhile the hero earns points, or a new day begins.</summary>
    [Fact]
    public void A_late_answer_spends_only_what_the_player_has_read() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(110, prepare: static one => one.Play.Host.Clock.Start = new(2026, 1, 5, 23, 50, 0));
        var (model, clock) = (DailyQuestModel.Instance, player.Play.Host.Clock);
        void Report(params (HeroActivity Activity, int Times)[] activities) => player.World.RunAndWait(() =>
        {
            foreach (var (activity, times) in activities) player.World.ReportActivity(player.World.Heroes.First(), activity, times);
        });
        void Confirm(string reason)
        {
            player.Play.Click("popConfirmBtn");
            Assert.True(player.Sees(() => UITestDriver.Find(reason) is not null, 3), reason);
        }

        // Otherwise this offer opens on the second day.
        AutomaticOffers.Decline(FirstTimeRechargeModel.TrialWindow);
        Report((HeroActivity.AnsweredLetter, 20), (HeroActivity.RanErrand, 20), (HeroActivity.KilledMonster, 50));
        WindowCenter.Instance.Open<ActivityPlaceWin>();
        player.Play.Wait(1).Click("m_Main").Wait(0.5);
        Assert.NotNull(UITestDriver.Find("Spend 50 activity tokens"));
        Report((HeroActivity.Prayed, 2), (HeroActivity.KilledBossHomeBoss, 1), (HeroActivity.ThrewDice, 1));
        player.Play.Wait(0.5);
        Confirm("Spend 75 activity tokens");
        clock.Start = clock.Start.AddMinutes(11);
        player.Play.Wait(2);
        Confirm("You don't have enough activity tokens.");
        Assert.Equal((0, 0), (model.ActivityPlaceInfo.PlaceCount, model.usableActivePoint));

        // The player wants to recover the missed letters of yesterday. At midnight they are replaced by those of today, which he has answered.
        WindowCenter.Instance.Close<ActivityPlaceWin>();
        player.World.RunAndWait(() => player.World.Get<Wallet>().Add(player.World.Heroes.First(), Money.Diamonds, 500));
        WindowCenter.Instance.Open<ResourcesBackWin>();
        player.Play.Wait(1).Click("m_FairyJadeToggle").Wait(0.5).Click("m_FindAKeyBtn").Wait(0.5);
        Report((HeroActivity.ThrewDice, 5));
        uint diamonds = PlayerDatas.Instance.baseData.diamond;
        clock.Start = clock.Start.AddDays(1);
        player.Play.Wait(2);
        Confirm("A new day has begun");
        Assert.Equal(diamonds, PlayerDatas.Instance.baseData.diamond);
    });

    [Fact]
    public void The_preview_of_the_next_realm_shows_every_gift_of_the_day() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(60);
        WindowCenter.Instance.Open<DailyQuestRewardPreviewWin>();
        player.Play.Wait(1);
        Assert.Equal(DailyLivenessRewardConfig.GetValues().Count(),
            WindowCenter.Instance.Get<DailyQuestRewardPreviewWin>()!.Owner.FindAllBelow<ItemBehaviour>().Count);
    });

    [Fact]
    public void An_activity_opens_while_the_player_looks_at_the_list() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(60);
        player.Play.Host.Clock.Start += Clocks.Now.Date.Add(new(12, 29, 40)) - Clocks.Now;
        TimeUtility.SyncServerTime();
        WindowCenter.Instance.Open<DailyQuestWin>(functionOrder: 1);
        static TreeObject? FindRow() => UITestDriver.Find($"DailyQuestBehaviour_{DailyQuestType.RidingPetActivity}");
        Assert.True(player.Sees(static () => FindRow() is not null, 5));
        Assert.False(FindRow()!.FindDeep("m_Goto")!.Active);
        Assert.True(player.Sees(static () => FindRow()!.FindDeep("m_Goto")!.Active, 30));
        // It is open every day, but not always.
        Assert.Equal(["Every day", "All day"], new[] { DailyQuestType.RidingPetActivity, DailyQuestType.FairyLand }.Select(static id =>
            DailyQuestModel.Instance.TryGetOpenTime(id, out var hours) ? hours.ToOpenTimeString() : ""));

        // The rewards follow the points while their list is open, also when a new day takes them back.
        WindowCenter.Instance.Open<LivenessRewardWin>();
        Assert.True(player.Sees(static () => UITestDriver.Find("LivenessRewardCell") is not null, 5));
        foreach (uint points in (uint[])[60, 0])
        {
            DailyQuestModel.Instance.OnDailyQuestActiveValueInfoUpdate(new() { CurValue = points });
            Assert.True(player.Sees(() => WindowCenter.Instance.Get<LivenessRewardWin>()!.Owner.FindAllBelow<PressButton>()
                .Count(static one => one.Owner is { Name: "m_Take", IsActiveInTree: true }) == points / 20, 5), $"{points} points");
        }
        // Only the diamonds are rare enough for a light.
        Assert.Single(WindowCenter.Instance.Get<LivenessRewardWin>()!.Owner.FindAllBelow<UIEffect>(), static one => one.IsPlaying);
    });

    /// <summary>The hero's guild can take part in the league before he is strong enough himself.</summary>
    [Fact]
    public void The_guild_league_is_locked_until_the_hero_can_fight_in_it() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        TestClient.Receive(new H0F03_tagRoleFamilyInfo { FamilyID = 5, FamilyName = "Larks", FamilyLV = 3 });
        foreach (bool canFight in (bool[])[false, true])
        {
            FuncOpen.Instance.UpdateFuncState(new()
            {
                FuncStateList = [.. FuncOpenLVConfig.GetValues().Select(row => new HA302_tagMCFuncOpenStateList.tagMCFuncOpenState
                    { FuncID = (byte)row.FuncId, State = (byte)(canFight || row.FuncId != FuncIds.GuildWar ? 1 : 0) })],
            });
            Assert.Equal(canFight, DailyQuestModel.Instance.IsDailyQuestUnLock(DailyQuestType.FairyLeague));
        }
    });

    [Fact]
    public void The_list_of_activities_counts_what_is_left_of_the_day() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(60);
        WindowCenter.Instance.Open<DailyQuestWin>();
        static TreeObject? FindPoints() => UITestDriver.Find($"DailyQuestBehaviour_{DailyQuestType.DungeonAssist}")?.FindDeep("m_PracticePoint");
        Assert.True(player.Sees(static () => FindPoints() is { Active: true }, 5));
        player.World.RunAndWait(() => player.World.ReportActivity(player.World.Heroes.First(), HeroActivity.Helped));
        Assert.True(player.Sees(static () => FindPoints() is { Active: false }, 5));

        // Two meals share a limit of uses. One of them brings one more rewarded boss, not two.
        const int supper = 1129;
        int kills = DailyQuestModel.Instance.GetDailyQuestTotalTimes(DailyQuestType.WorldBoss);
        player.World.RunAndWait(() => player.World.Get<Store>().TryAdd(player.World.Heroes.First(), supper));
        Assert.True(player.Sees(static () => PackModel.Instance.GetItemByID(PackType.Item, supper) is not null, 5));
        GameNetSystem.Instance.SendInfo(new CA323_tagCMUseItems
            { ItemIndex = (byte)PackModel.Instance.GetItemByID(PackType.Item, supper)!.gridIndex, UseCnt = 1 });
        player.Play.Wait(1);
        Assert.Equal(kills + 1, DailyQuestModel.Instance.GetDailyQuestTotalTimes(DailyQuestType.WorldBoss));

        PlayerDatas.Instance.baseData.VIPLv = 15;
        Assert.Equal(6, DailyQuestModel.Instance.GetDailyQuestTotalTimes(DailyQuestType.BossHome));
    });

    [Fact]
    public void Unclaimed_daily_rewards_are_mailed_the_next_morning() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(60);
        int Letters() => world.Sent.OfType<HA9A1_tagGCQueryCompensationResult>().SelectMany(static one => one.PackList)
            .Sum(static one => one.Items.Length);
        world.Do(() =>
        {
            foreach (var deed in (HeroActivity[])[HeroActivity.AnsweredLetter, HeroActivity.KilledMonster, HeroActivity.RanErrand])
                world.World.ReportActivity(world.Hero, deed, 100, WolfId);
        });
        Assert.InRange(Points(world).CurValue, 50u, 74u);
        world.Ask(new CA504_tagCMPlayerGetReward { RewardType = DayGift, DataEx = 0 });
        foreach (int gifts in (int[])[1, 0])
        {
            world.RunAfter(24 * 3600, () => world.Get<DailyQuests>().OnLogin(world.Hero));
            Assert.Equal(gifts, Letters());
        }
    });

    /// <summary>
    /// While the campaign for more points runs, activities give extra activity tokens, up to a limit. Rewards still require as many normal
    /// points.
    /// </summary>
    [Fact]
    public void The_points_campaign_adds_points_to_spend() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(60);
        var (days, heads) = (world.Get<Campaigns>(), world.Get<MultipleRealmPoint>());
        (uint, uint, uint) After(int letters)
        {
            world.Do(() => world.World.ReportActivity(world.Hero, HeroActivity.AnsweredLetter, letters));
            return Points(world) is var record ? (record.CurValue, record.UsableActivePoint, record.ExtraPoint) : default;
        }
        world.Do(() => days.Set(Operation.MultipRealmPoint, 0));
        Assert.Equal((10u, 10u, 0u), After(5));
        world.Do(() => days.Set(Operation.MultipRealmPoint, 2));
        Assert.Equal((20u, 30u, 10u), After(5));
        Assert.Equal((0, 285), (heads.TakeExtraPoints(world.Hero, 0), heads.TakeExtraPoints(world.Hero, 285)));
        Assert.Equal((5, 0), (heads.TakeExtraPoints(world.Hero, 20), heads.TakeExtraPoints(world.Hero, 20)));
    });

    /// <summary>The hero gets his visit to a dungeon back, and its points with it. His next visit must not fail, and count only once.</summary>
    [Fact]
    public void A_returned_visit_earns_nothing_twice() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(60);
        var quest = ServerTables<DailyQuestConfig>.All.First(static row => row is { RelatedType: 2, OnceActivityTime: 1 });
        world.Do(() => world.Get<Campaigns>().Set(Operation.MultipRealmPoint, 2));
        (uint, uint) Visit()
        {
            world.Do(() => world.Get<PracticeWorld.Features.Dungeons>().CountVisit(world.Hero, quest.RelatedID));
            return (Points(world).CurValue, Points(world).ExtraPoint);
        }
        uint once = (uint)quest.OnceActivity;
        Assert.Equal((once, once), Visit());
        world.Do(() => world.Get<PracticeWorld.Features.Dungeons>().ReturnVisits(world.Hero, quest.RelatedID, 1));
        world.Do(() => world.Get<DailyQuests>().UpdatePoints(world.Hero));
        Assert.Equal((once, once), Visit());
    });

    /// <summary>
    /// Achievements with the same condition share a counter, which never decreases. Each is paid once, and only when it is completed.
    /// </summary>
    [Fact]
    public void Achievements_are_counted_and_paid_once() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(12);
        const uint great = 7055, levelTen = 7005, fifty = 7075, free = 0;
        uint Taken(uint deed, byte pass = 0)
        {
            world.Ask(new CA542_tagMCGetSuccessAward { SuccID = deed, IsPassport = pass });
            return world.Last<HA342_tagMCSuccessFinishAwardRecordList>()?.RecordList[0].Record >> (int)(deed % 31) & 1 ?? 0;
        }
        world.Do(() => world.World.ForEachFeature(feature => feature.OnLogin(world.Hero)));
        Assert.Contains(world.Sent.OfType<HA340_tagMCSuccessInfoList>().SelectMany(static one => one.SuccessInfoList),
            static one => one is { SuccType: 1, Condition: "[0]", CntValue: 12 });
        Assert.Equal((1u, 0u, 0u, 0u), (Taken(levelTen), Taken(levelTen), Taken(fifty), Taken(great)));

        world.Do(() => world.World.ReportActivity(world.Hero, HeroActivity.KilledBoss, 9));
        Assert.Equal(free, Taken(great));
        world.Do(() => world.World.ReportActivity(world.Hero, HeroActivity.KilledBoss));
        Assert.Equal((0u, 1u), (Taken(great, pass: 1), Taken(great)));
        world.Do(() => world.World.ReportActivity(world.Hero, HeroActivity.ClearedSkyTower, 7));
        world.Do(() => world.World.ReportActivity(world.Hero, HeroActivity.ClearedSkyTower, 3));
        Assert.Equal(1u, Taken(7070));
    });

    [Fact]
    public void Daily_activities_have_their_limits() => Trial.RunAll(
        new("a full day honours once", 60, static world =>
        {
            uint Points() { world.Do(() => world.Get<Vip>().OnLogin(world.Hero)); return world.Last<HA604_tagMCVIPInfo>()!.Exp; }
            uint before = Points();
            foreach (var deed in Enum.GetValues<HeroActivity>().Where(static deed => deed != HeroActivity.ReachedFullPoints)
                .Concat([HeroActivity.Prayed, HeroActivity.KilledMonster]))
                world.Do(() => world.World.ReportActivity(world.Hero, deed, 100, WolfId));
            return Points() - before;
        }, 20u),
        new("gifts grow with his realm", 60, static world =>
        {
            int Stage(int realm)
            {
                world.Do(() => { world.Get<Realms>().SetRealm(world.Hero, realm); world.Get<DailyQuests>().OnLogin(world.Hero); });
                return Points(world).StageIndex;
            }
            return (Stage(3), Stage(4));
        }, (0, 1)),
        new("three wishes a day for diamonds, and new ones tomorrow", 60, static world =>
        {
            const byte exp = 14;
            world.Do(() => world.Get<Wallet>().Add(world.Hero, Money.Diamonds, 5000));
            int Wishes()
            {
                for (int i = 0; i < 5; i++) world.Ask(new CA530_tagCMBuySomething { Type = exp });
                world.Do(() => world.Get<Prayer>().OnLogin(world.Hero));
                return world.Last<HA330_tagMCBuySomething>()!.Infos.Single(static one => one.Type == exp).BuyCnt;
            }
            int today = Wishes();
            world.Wait(24 * 3600);
            return (today, Wishes());
        }, (3, 3)));
}
