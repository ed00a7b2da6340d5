using System.Text.Json.Serialization;

namespace PracticeWorld.Features;

/// <summary>
/// Lets players claim rewards for daily activities that they missed during the last three days. Copper buys most of a reward, diamonds all of it.
/// The same applies to experience that was lost because the hero died while he hunted offline.
/// </summary>
sealed class ResourcesBack : Feature
{
    internal const int DaysKept = 3;
    const int OfflineHunting = ResourcesBackConfig.OfflineHangUp;
    const uint ExpPerHighUnit = 100_000_000;
    const byte PayWithDiamonds = 0, PayWithCopper = 1;
    /// <summary>Values in the client's record: the activity was reclaimed for copper, or for diamonds.</summary>
    const int ClaimedForCopper = 1, ClaimedForDiamonds = 2;

    sealed class HeroData
    {
        /// <summary>The last day on which the player was online.</summary>
        public DateTime Day;
        /// <summary>How often the player did each activity on that day.</summary>
        public Dictionary<int, int> Done = [];
        /// <summary>By activity: how often it can still be reclaimed, and how it was reclaimed before.</summary>
        public Dictionary<int, int> Left = [], Had = [];
        /// <summary>By activity: additional visits of the hero's VIP rank that can be reclaimed, but only for diamonds.</summary>
        public Dictionary<int, int> LeftForVip = [];
        /// <summary>Experience that the hero lost by dying during offline hunting.</summary>
        public long Exp;
        /// <summary>Time that the hero lost by dying during offline hunting.</summary>
        public int Seconds;
        /// <summary>When the hero last died during offline hunting.</summary>
        [JsonPropertyName("Fell")] public DateTime DiedAt;
    }

    // Must run after the features that reset their daily counters.
    protected override int Order => 10;

    internal static IEnumerable<(ResourcesBackConfig Row, DailyQuestConfig Quest)> Activities => ServerTables<ResourcesBackConfig>.All
        .Where(static row => row.ID != OfflineHunting).Select(static row => (row, ServerTables<DailyQuestConfig>.Get(row.RelatedID)!))
        .Where(static one => one.Item2 is not null);

    bool IsOffered(Hero hero, DailyQuestConfig quest) => Functions.IsOpen(hero, quest.UnLockFuncID)
        && (quest.UnLockFuncID is not (FuncIds.Guilds or FuncIds.AllianceBoss) || World.Get<Guilds>().GetGuild(hero) is not null)
        && (quest.UnLockFuncID != FuncIds.RuneTower || RuneTower.GetHighestFloor(hero) > 0);

    public override void OnLogin(Hero hero)
    {
        UpdateOffers(hero);
        SendOffers(hero);
    }

    public override void OnNewDay(Hero hero) => OnLogin(hero);

    /// <summary>
    /// On a new day offers the activities that the player missed on the day of his last visit and on the days between. Older offers expire. If
    /// the device's clock was only set back over midnight, everything stays.
    /// </summary>
    void UpdateOffers(Hero hero)
    {
        var (data, today) = (hero.Saved<HeroData>(), Clocks.Now.Date);
        bool wrongClock = ClockChanges.IsFromWrongClock(data.Day, today);
        if (data.Day >= today && !wrongClock) return;
        int days = wrongClock ? DaysKept + 1 : data.Day == default ? 0 : (today - data.Day).Days;
        (data.Left, data.LeftForVip, data.Had) = ([], [], []);
        foreach (var (row, quest) in Activities)
        {
            int missed = DailyQuests.GetMaxTurns(quest) * Math.Min(days, DaysKept) - (days <= DaysKept ? data.Done.GetValueOrDefault(row.ID) : 0);
            if (!IsOffered(hero, quest)) continue;
            if (missed > 0) data.Left[row.ID] = missed;
            if (quest.RelatedType == DailyQuests.DungeonType
                && Dungeons.GetMissedVipVisits(hero, quest.RelatedID, Math.Min(days, DaysKept), days <= DaysKept) is > 0 and var missedVipVisits)
                data.LeftForVip[row.ID] = missedVipVisits;
        }
        (data.Day, data.Done) = (today, []);
    }

    public override void OnActivity(Hero hero, HeroActivity activity, int times, int targetId)
    {
        if (activity != HeroActivity.EarnedPoints) return;
        var done = hero.Saved<HeroData>().Done;
        foreach (var (row, quest) in Activities) done[row.ID] = DailyQuests.GetTurnsDone(hero, quest);
    }

    /// <summary>
    /// Called when the hero died during offline hunting, with the experience and time that he lost. They are added to those of earlier deaths that
    /// he hasn't reclaimed yet.
    /// </summary>
    internal void OnDiedOffline(Hero hero, long exp, int seconds, DateTime time)
    {
        var data = hero.Saved<HeroData>();
        (data.Exp, data.Seconds, data.DiedAt) = (data.Exp + exp, data.Seconds + seconds, time);
        SendLostExp(hero);
    }

    static void SendLostExp(Hero hero)
    {
        var data = hero.Saved<HeroData>();
        hero.Send(new HB410_tagMCTJGDeadPay
        {
            Times = (uint)data.Seconds, DeadTime = ServerTime.ToTimestamp(data.DiedAt),
            Exp = (uint)(data.Exp % ExpPerHighUnit), Exp1 = (uint)(data.Exp / ExpPerHighUnit),
        });
    }

    static void SendOffers(Hero hero)
    {
        var data = hero.Saved<HeroData>();
        if (data.Exp > 0) SendLostExp(hero);
        hero.Send(new HA349_tagMCRecoverNum
        {
            NumInfo = [.. data.Left.Keys.Union(data.LeftForVip.Keys).Union(data.Had.Keys).Order().Select(id => new HA349_tagMCRecoverNum.tagNumInfo
            {
                Index = (byte)id, RecoverCnt = (byte)data.Left.GetValueOrDefault(id), ExtraCnt = (byte)data.LeftForVip.GetValueOrDefault(id),
                HaveRecover = (byte)data.Had.GetValueOrDefault(id),
            })],
        });
    }

    static int GetClaimsLeft(Hero hero, int id) =>
        id == OfflineHunting ? hero.Saved<HeroData>().Exp > 0 ? 1 : 0 : hero.Saved<HeroData>().Left.GetValueOrDefault(id);

    /// <summary>Reclaims all requested activities, or none if one of them isn't available or the hero can't pay.</summary>
    void Answer(Hero hero, CA553_tagCMRecoverGain request)
    {
        bool fullReward = request.Type == PayWithDiamonds;
        var requested = (request.IndexList ?? []).Zip(request.RecoverCntList
            ?? [], static (id, times) => (Row: ServerTables<ResourcesBackConfig>.Get(id), Times: (int)times)).ToArray();
        if (request.Type > PayWithCopper || requested.Length == 0 || requested.DistinctBy(static one => one.Row).Count() < requested.Length
            || !Array.TrueForAll(requested, one => one.Row is { ID: var id } && one.Times > 0
                && one.Times <= GetClaimsLeft(hero, id) + (fullReward ? hero.Saved<HeroData>().LeftForVip.GetValueOrDefault(id) : 0))) return;
        int seconds = hero.Saved<HeroData>().Seconds;
        long price = requested.Sum(one => (long)ResourcesBackConfig.CalculatePrice(one.Times, GetClaimsLeft(hero, one.Row!.ID),
            one.Row.GetUnits(seconds) * (fullReward ? one.Row.NormalCostJade : one.Row.CostCopper), one.Row.VipCostJade));
        if (!World.Get<Wallet>().Pay(hero, fullReward ? Money.Diamonds : Money.Copper, (uint)price)) return;
        // Calculated before anything is given, because experience among the rewards may raise the hero's level.
        var heroValues = new ResourcesBackConfig.HeroValues(ServerTables<PlayerLVConfig>.Get(hero.Level), hero.Job, Realms.GetRealm(hero),
            hero.Saved<HeroData>().Exp);
        var rewards = requested.SelectMany(one =>
            one.Row!.GetRewards(fullReward, heroValues).Select(item => (item.Item, Count: item.Count * one.Times)))
            .ToArray();
        foreach (var (row, times) in requested) CountClaim(hero, row!.ID, times, fullReward);
        GiveRewards(hero, rewards);
        SendOffers(hero);
    }

    static void CountClaim(Hero hero, int id, int times, bool fullReward)
    {
        var data = hero.Saved<HeroData>();
        if (id == OfflineHunting)
        {
            (data.Exp, data.Seconds) = (0, 0);
            SendLostExp(hero);
            return;
        }
        int normal = Math.Min(times, data.Left.GetValueOrDefault(id));
        if (normal > 0 && (data.Left[id] -= normal) == 0) data.Left.Remove(id);
        if (times > normal && (data.LeftForVip[id] -= times - normal) == 0) data.LeftForVip.Remove(id);
        data.Had[id] = fullReward ? ClaimedForDiamonds : ClaimedForCopper;
    }

    void GiveRewards(Hero hero, (int Item, long Count)[] rewards)
    {
        long Sum(int currency) => rewards.Where(one => one.Item == currency).Sum(static one => one.Count);
        if (Sum(ResourcesBackConfig.CopperItem) is > 0 and var copper) World.Get<Wallet>().Add(hero, Money.Copper, (uint)copper);
        World.Get<Mail>().GiveOrMail(hero,
            rewards.Where(static one => one.Item is not (ResourcesBackConfig.CopperItem or ResourcesBackConfig.ExperienceItem))
            .GroupBy(static one => one.Item).Select(static same => new Gift(same.Key, (int)same.Sum(static one => one.Count))));
        if (Sum(ResourcesBackConfig.ExperienceItem) is > 0 and var exp) World.Get<Experience>().AddExp(hero, (uint)Math.Min(exp, uint.MaxValue));
    }
}
