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
        /// <summary>The last day on which the player was online, and how often he did each activity on it.</summary>
        public DateTime Day;
        public Dictionary<int, int> Done = [];
        /// <summary>By activity: how often it can still be reclaimed, and how it was reclaimed before.</summary>
        public Dictionary<int, int> Left = [], Had = [];
        /// <summary>Experience and time that the hero lost by dying during offline hunting, and when he died.</summary>
        public long Exp;
        public int Seconds;
        public DateTime Fell;
    }

    // Must run after the features that reset their daily counters.
    protected override int Order => 10;

    internal static IEnumerable<(ResourcesBackConfig Row, DailyQuestConfig Quest)> Activities => ServerTables<ResourcesBackConfig>.All
        .Where(static row => row.ID != OfflineHunting).Select(static row => (row, ServerTables<DailyQuestConfig>.Get(row.RelatedID)!))
        .Where(static one => one.Item2 is not null);

    bool IsOffered(Hero hero, DailyQuestConfig quest) => Functions.IsOpen(hero, quest.UnLockFuncID)
        && (quest.UnLockFuncID is not (FuncIds.Guilds or FuncIds.GuildBeast) || World.Get<Guilds>().GetGuild(hero) is not null)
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
        var (kept, today) = (hero.Saved<HeroData>(), Clocks.Device.Date);
        bool wrongClock = ClockChanges.IsFromWrongClock(kept.Day, today);
        if (kept.Day >= today && !wrongClock) return;
        int days = wrongClock ? DaysKept + 1 : kept.Day == default ? 0 : (today - kept.Day).Days;
        (kept.Left, kept.Had) = ([], []);
        foreach (var (row, quest) in Activities)
        {
            int turns = DailyQuests.GetMaxTurns(quest) * Math.Min(days, DaysKept) - (days <= DaysKept ? kept.Done.GetValueOrDefault(row.ID) : 0);
            if (turns > 0 && IsOffered(hero, quest)) kept.Left[row.ID] = turns;
        }
        (kept.Day, kept.Done) = (today, []);
    }

    public override void OnActivity(Hero hero, HeroActivity deed, int times, int what)
    {
        if (deed != HeroActivity.EarnedPoints) return;
        var done = hero.Saved<HeroData>().Done;
        foreach (var (row, quest) in Activities) done[row.ID] = DailyQuests.GetTurnsDone(hero, quest);
    }

    /// <summary>Called when the hero died during offline hunting, with the experience and time that he lost.</summary>
    internal void OnDiedOffline(Hero hero, long exp, int seconds, DateTime when)
    {
        var kept = hero.Saved<HeroData>();
        (kept.Exp, kept.Seconds, kept.Fell) = (exp, seconds, when);
        SendLostExp(hero);
    }

    static void SendLostExp(Hero hero)
    {
        var kept = hero.Saved<HeroData>();
        hero.Send(new HB410_tagMCTJGDeadPay
        {
            Times = (uint)kept.Seconds, DeadTime = ServerTime.ToTimestamp(kept.Fell),
            Exp = (uint)(kept.Exp % ExpPerHighUnit), Exp1 = (uint)(kept.Exp / ExpPerHighUnit),
        });
    }

    static void SendOffers(Hero hero)
    {
        var kept = hero.Saved<HeroData>();
        if (kept.Exp > 0) SendLostExp(hero);
        hero.Send(new HA349_tagMCRecoverNum
        {
            NumInfo = [.. kept.Left.Keys.Union(kept.Had.Keys).Order().Select(id => new HA349_tagMCRecoverNum.tagNumInfo
            {
                Index = (byte)id, RecoverCnt = (byte)kept.Left.GetValueOrDefault(id), HaveRecover = (byte)kept.Had.GetValueOrDefault(id),
            })],
        });
    }

    static int GetClaimsLeft(Hero hero, int id) =>
        id == OfflineHunting ? hero.Saved<HeroData>().Exp > 0 ? 1 : 0 : hero.Saved<HeroData>().Left.GetValueOrDefault(id);

    /// <summary>Reclaims all requested activities, or none if one of them isn't available or the hero can't pay.</summary>
    void Answer(Hero hero, CA553_tagCMRecoverGain request)
    {
        bool whole = request.Type == PayWithDiamonds;
        var asked = (request.IndexList ?? []).Zip(request.RecoverCntList
            ?? [], static (id, times) => (Row: ServerTables<ResourcesBackConfig>.Get(id), Times: (int)times)).ToArray();
        if (request.Type > PayWithCopper || asked.Length == 0 || asked.DistinctBy(static one => one.Row).Count() < asked.Length
            || !Array.TrueForAll(asked, one => one.Row is not null && one.Times > 0 && one.Times <= GetClaimsLeft(hero, one.Row.ID))) return;
        int seconds = hero.Saved<HeroData>().Seconds;
        long price = asked.Sum(one => (long)one.Times * one.Row!.GetUnits(seconds) * (whole ? one.Row.NormalCostJade : one.Row.CostCopper));
        if (!World.Get<Wallet>().Pay(hero, whole ? Money.Diamonds : Money.Copper, (uint)price)) return;
        // Calculated before anything is given, because experience among the rewards may raise the hero's level.
        var facts = new ResourcesBackConfig.HeroValues(ServerTables<PlayerLVConfig>.Get(hero.Level), hero.Job, Realms.GetRealm(hero),
            hero.Saved<HeroData>().Exp);
        var rewards = asked.SelectMany(one => one.Row!.GetRewards(whole, facts).Select(thing => (thing.Item, Count: thing.Count * one.Times)))
            .ToArray();
        foreach (var (row, times) in asked) CountClaim(hero, row!.ID, times, whole);
        Give(hero, rewards);
        SendOffers(hero);
    }

    static void CountClaim(Hero hero, int id, int times, bool whole)
    {
        var kept = hero.Saved<HeroData>();
        if (id == OfflineHunting)
        {
            (kept.Exp, kept.Seconds) = (0, 0);
            SendLostExp(hero);
            return;
        }
        if ((kept.Left[id] -= times) == 0) kept.Left.Remove(id);
        kept.Had[id] = whole ? ClaimedForDiamonds : ClaimedForCopper;
    }

    void Give(Hero hero, (int Item, long Count)[] rewards)
    {
        long Sum(int sign) => rewards.Where(one => one.Item == sign).Sum(static one => one.Count);
        if (Sum(ResourcesBackConfig.Copper) is > 0 and var copper) World.Get<Wallet>().Add(hero, Money.Copper, (uint)copper);
        World.Get<Mail>().GiveOrMail(hero, rewards.Where(static one => one.Item is not (ResourcesBackConfig.Copper or ResourcesBackConfig.Experience))
            .GroupBy(static one => one.Item).Select(static same => new Gift(same.Key, (int)same.Sum(static one => one.Count))));
        if (Sum(ResourcesBackConfig.Experience) is > 0 and var exp) World.Get<Experience>().AddExp(hero, (uint)Math.Min(exp, uint.MaxValue));
    }
}
