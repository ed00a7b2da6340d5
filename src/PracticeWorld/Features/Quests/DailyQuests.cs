using System.Text.Json.Serialization;

namespace PracticeWorld.Features;

/// <summary>
/// Daily activities: how often each was done, the activity points for them, and the rewards for those points. The hero can also spend the same
/// number of points.
/// </summary>
sealed class DailyQuests : Feature
{
    internal const int DungeonType = 2;
    const int FullPoints = 100;
    const GotServerRewardType RewardType = GotServerRewardType.Def_RewardType_Activity;

    sealed class DailyProgress
    {
        /// <summary>By action id.</summary>
        public Dictionary<int, int> Done = [], Bought = [];
        public int Spent;
        /// <summary>Additional points from a campaign.</summary>
        [JsonPropertyName("More")] public int ExtraPoints;
        /// <summary>The number of points for which additional ones were already added.</summary>
        [JsonPropertyName("Settled")] public int CountedPoints;
        public bool Full;
    }

    /// <summary>Here the key of each gift is the index of its reward, so that it can be removed when the hero claims it.</summary>
    sealed class UnclaimedGifts : UnclaimedRewards;

    /// <summary>Ids of the daily actions for these activities.</summary>
    static readonly Dictionary<HeroActivity, int> actions = new()
    {
        [HeroActivity.AnsweredLetter] =
            1, [HeroActivity.SatAtGuildFeast] = 3, [HeroActivity.ThrewDice] = 7, [HeroActivity.SweptRuneTower] = 11, [HeroActivity.JoinedLeague] = 13,
        [HeroActivity.Prayed] = 15,
        [HeroActivity.RanErrand] = 18, [HeroActivity.LookedAtAuction] = 19, [HeroActivity.KilledBossHomeBoss] = 24, [HeroActivity.OpenedHazyRegion] =
            25, [HeroActivity.KilledMonster] = 28, [HeroActivity.Helped] = 29,
        [HeroActivity.FoughtDuel] = 31, [HeroActivity.FinishedSearch] = 41, [HeroActivity.ClearedSkyTower] = 36,
    };
    const int WorldBossAction = 9;

    /// <summary>Rewards in the order of their bits in the record.</summary>
    static readonly Lazy<DailyLivenessRewardConfig[]> gifts =
        new(static () => [.. ServerTables<DailyLivenessRewardConfig>.All.OrderBy(static row => row.id)]);

    static DailyProgress GetProgress(Hero hero) => hero.SavedToday<DailyProgress>();
    internal static int GetDoneCount(Hero hero, int action) => GetProgress(hero).Done.GetValueOrDefault(action);

    /// <summary>How often the action counts today, including bought repetitions.</summary>
    internal static int GetMaxCount(Hero hero, int action) =>
        (ServerTables<DailyQuestOpenTimeConfig>.Get(action)?.DayTimes ?? 0) + GetProgress(hero).Bought.GetValueOrDefault(action);

    /// <summary>How often an activity can give points in a day.</summary>
    internal static int GetMaxTurns(DailyQuestConfig row) => row.OnceActivity > 0 ? row.TotalActiveValue / row.OnceActivity : 0;
    /// <summary>How often an activity has already given points today.</summary>
    internal static int GetTurnsDone(Hero hero, DailyQuestConfig row) => row.OnceActivity > 0 ? GetPointsOf(hero, row) / row.OnceActivity : 0;

    static int GetPointsOf(Hero hero, DailyQuestConfig row)
    {
        if (row.OnceActivityTime < 1) return 0;
        int done = row.RelatedType == DungeonType ? Dungeons.GetEnteredToday(hero, row.RelatedID) : GetDoneCount(hero, row.RelatedID);
        return Math.Min(row.TotalActiveValue, done / row.OnceActivityTime * row.OnceActivity);
    }

    static int GetPoints(Hero hero) => ServerTables<DailyQuestConfig>.All.Sum(row => GetPointsOf(hero, row));
    internal static int GetPointsLeft(Hero hero) => GetPoints(hero) + GetProgress(hero).ExtraPoints - GetProgress(hero).Spent;

    /// <summary>Returns false, and takes nothing, if the hero has too few points left.</summary>
    internal bool TrySpend(Hero hero, int points)
    {
        if (points <= 0 || GetPointsLeft(hero) < points) return false;
        GetProgress(hero).Spent += points;
        SendPoints(hero);
        return true;
    }

    /// <summary>Sends counts of 0 too, because the client needs one for every action.</summary>
    public override void OnLogin(Hero hero)
    {
        GetUnclaimed(hero);
        SendCounts(hero, ServerTables<DailyQuestOpenTimeConfig>.All.Select(static row => row.ID));
        SendPoints(hero);
    }

    public override void OnNewDay(Hero hero) => OnLogin(hero);

    internal static void SendCounts(Hero hero, IEnumerable<int> actionIds) => hero.Send(new HA315_tagMCDailyActionCnt
    {
        ActionInfo = [.. actionIds.Select(action => new HA315_tagMCDailyActionCnt.tagMCDailyActionInfo
        {
            ActionID = (uint)action, DayFinishCnt = (ushort)Math.Min(GetDoneCount(hero, action), ushort.MaxValue),
            DayBuyTimes = (byte)GetProgress(hero).Bought.GetValueOrDefault(action),
        })],
    });

    /// <summary>Buys one more repetition of an action for today.</summary>
    void Answer(Hero hero, CA525_tagCMBuyDailyActionCnt request)
    {
        var (action, bought) = ((int)request.ActionID, GetProgress(hero).Bought);
        if (ServerTables<DailyQuestOpenTimeConfig>.Get(action) is not { } row
            || !row.CanBuy(bought.GetValueOrDefault(action), Vip.GetPrivilege(hero, row.BuyTimesPrivilegeID))
            || !World.Get<Wallet>().Pay(hero, Money.Diamonds, (uint)row.BuyNeedMoney)) return;
        bought[action] = bought.GetValueOrDefault(action) + 1;
        SendCounts(hero, [action]);
    }

    void SendPoints(Hero hero) => hero.Send(new HA333_tagMCDailyActivityInfoList
    {
        CurValue = (uint)GetPoints(hero), UsableActivePoint = (uint)Math.Max(0, GetPointsLeft(hero)), StageIndex = (byte)GetStage(hero),
        AwardRecord = RewardClaims.GetBits(hero, RewardType, daily: true), ExtraPoint = (uint)World.Get<MultipleRealmPoint>().GetExtraPoints(hero),
    });

    /// <summary>Rewards depend on the hero's realm. This is the index of his reward stage.</summary>
    static int GetStage(Hero hero) => Math.Max(0, gifts.Value[0].StageLV.Count(realm => realm <= Realms.GetRealm(hero)) - 1);

    public override void OnActivity(Hero hero, HeroActivity activity, int times, int targetId)
    {
        // Some world bosses also wait in dungeons. Those don't count.
        if (activity == HeroActivity.KilledBoss && hero.InstanceId == 0 && WorldBosses.IsWorldBoss(targetId)) Count(hero, WorldBossAction, times);
        else if (activity == HeroActivity.ClearedSkyTower) Count(hero, actions[activity], 1);
        else if (actions.TryGetValue(activity, out int action)) Count(hero, action, times);
    }

    /// <summary>Today's unclaimed rewards. Those of an earlier day are sent by mail.</summary>
    Dictionary<int, int[]> GetUnclaimed(Hero hero)
    {
        var unclaimed = hero.Saved<UnclaimedGifts>();
        World.Get<RewardClaims>().MailUnclaimed(hero, unclaimed);
        return unclaimed.Gifts;
    }

    static int[] GetReward(Hero hero, DailyLivenessRewardConfig gift)
    {
        int stage = GetStage(hero);
        return [gift.ItemID[stage], gift.ItemCount[stage]];
    }

    void Count(Hero hero, int action, int times)
    {
        int before = GetPoints(hero);
        GetProgress(hero).Done[action] = GetDoneCount(hero, action) + times;
        SendCounts(hero, [action]);
        if (GetPoints(hero) != before) UpdatePoints(hero);
    }

    /// <summary>Called when the hero may have got points, by an action or a visit to a dungeon.</summary>
    internal void UpdatePoints(Hero hero)
    {
        var (today, points) = (GetProgress(hero), GetPoints(hero));
        // Points fall when a visit to a dungeon is returned. The next visit brings them back, but earns nothing a second time.
        int earned = Math.Max(0, points - today.CountedPoints);
        World.ReportActivity(hero, HeroActivity.EarnedPoints, earned);
        today.ExtraPoints += World.Get<MultipleRealmPoint>().TakeExtraPoints(hero, earned);
        today.CountedPoints += earned;
        foreach (var (index, gift) in gifts.Value.Index())
            if (points >= gift.Liveness && !RewardClaims.IsTaken(hero, RewardType, index, daily: true))
                GetUnclaimed(hero).TryAdd(index, GetReward(hero, gift));
        SendPoints(hero);
        if (GetProgress(hero).Full || GetPoints(hero) < FullPoints) return;
        GetProgress(hero).Full = true;
        World.ReportActivity(hero, HeroActivity.ReachedFullPoints);
        World.Get<Vip>().GrantFullDay(hero);
    }

    void Answer(Hero hero, CA504_tagCMPlayerGetReward request)
    {
        if (request.RewardType != (byte)RewardType || request.DataEx >= gifts.Value.Length || gifts.Value[request.DataEx] is not { } gift
            || GetPoints(hero) < gift.Liveness)
            return;
        World.Get<RewardClaims>().TryClaim(hero, RewardType, (int)request.DataEx, Gift.FromItems([GetReward(hero, gift)]), daily: true);
        GetUnclaimed(hero).Remove((int)request.DataEx);
        SendPoints(hero);
    }
}
