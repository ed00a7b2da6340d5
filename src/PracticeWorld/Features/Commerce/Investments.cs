namespace PracticeWorld.Features;

/// <summary>Investment plans: the hero pays once and is paid back by day or by level. Daily rewards that he didn't claim are sent by mail.</summary>
sealed class Investments : Feature
{
    static readonly Lazy<InvestRules> rules = new(static () => new(ServerTables<FuncConfigConfig>.Get, ServerTables<InvestConfig>.All));

    sealed class Investment
    {
        public int Paid;
        public DateTime Since;
        /// <summary>Delivered rewards by their index, with the tier for which the hero claimed them, or 0 if they were sent by mail.</summary>
        public Dictionary<int, int> Taken = [];

        internal int Day => (Clocks.Now.Date - Since).Days + 1;
    }

    sealed class HeroData { public Dictionary<int, Investment> Plans = []; }

    static IEnumerable<int> DailyPlans => rules.Value.PlatformPlans.Append(InvestRules.Vip);
    static bool IsByLevel(int type) => Array.Exists(rules.Value.fairyInvestLevelLimits, one => one.Type == type);
    static Investment? GetPlan(Hero hero, int type) => hero.Saved<HeroData>().Plans.GetValueOrDefault(type);
    static int GetFunctionId(int type) =>
        IsByLevel(type) ? FuncIds.LevelInvestment : type == InvestRules.Vip ? FuncIds.VipInvestment : FuncIds.MonthWeekInvestment;
    /// <summary>The index by which requests and records refer to a reward.</summary>
    static int GetRewardIndex(InvestConfig row) => row.type == InvestRules.Vip ? row.needDay : row.RewardIndex;

    public override void OnLogin(Hero hero)
    {
        foreach (int type in DailyPlans) MailMissedRewards(hero, type);
        foreach (int type in DailyPlans.Concat(rules.Value.fairyInvestLevelLimits.Select(static one => one.Type))) SendPlan(hero, type);
    }

    public override void OnNewDay(Hero hero) => OnLogin(hero);

    static void SendPlan(Hero hero, int type)
    {
        var plan = GetPlan(hero, type);
        hero.Send(new HA337_tagMCGoldInvestInfo
        {
            InvestType = (byte)type, CurDay = (uint)(plan?.Day ?? 0), InvestGold = (uint)(plan?.Paid ?? 0),
            InvestRewardList = [.. rules.Value.RowsOf(type).Select(row => new HA337_tagMCGoldInvestInfo.tagMCInvestReward
            {
                RewardIndex = (ushort)GetRewardIndex(row), RewardValue = (byte)(plan?.Taken.GetValueOrDefault(GetRewardIndex(row)) ?? 0),
            })],
        });
    }

    /// <summary>Sends missed daily rewards by mail. After its last day a plan is removed, so that it can be bought again.</summary>
    void MailMissedRewards(Hero hero, int type)
    {
        if (GetPlan(hero, type) is not { } plan) return;
        InvestConfig[] missed = [.. rules.Value.RowsOf(type)
            .Where(row => row.GetStateByDay(plan.Day, plan.Taken.ContainsKey(GetRewardIndex(row))) == PlanState.Missed)];
        foreach (var row in missed) plan.Taken[GetRewardIndex(row)] = 0;
        var items = missed.SelectMany(row => GetRewards(hero, row)).GroupBy(static one => one.Item)
            .Select(static same => new Gift(same.Key, same.Sum(static one => one.Count))).ToArray();
        if (items.Length > 0) World.Get<Mail>().Send(hero, "Plan_Missed", items);
        if (plan.Day > rules.Value.GetMaxDay(type)) hero.Saved<HeroData>().Plans.Remove(type);
    }

    static IEnumerable<Gift> GetRewards(Hero hero, InvestConfig row) =>
        Gift.FromItems(row.GetRewards(row.type == InvestRules.Vip ? rules.Value.GetVipInvestIndex(hero.Level) : 1));

    void Answer(Hero hero, CA540_tagCMGoldInvest request)
    {
        int type = request.InvestType, paid = GetPlan(hero, type)?.Paid ?? 0, total = (int)Math.Min(request.InvestGold, int.MaxValue);
        if (type != InvestRules.Vip && !IsByLevel(type) || !Functions.IsOpen(hero, GetFunctionId(type))
            || Vip.Rank(hero) < rules.Value.GetVipLevelLimit(type)) return;
        if (!rules.Value.CanInvest(type, hero.Level, paid))
        {
            Notices.Send(hero, InvestRules.LevelTooHighNotice);
            return;
        }
        // A daily plan is paid once. A level plan can be raised to a higher amount.
        if (rules.Value.GetInvestGear(type, total) == 0 || total <= paid || type == InvestRules.Vip && paid > 0) return;
        if (!World.Get<Wallet>().Pay(hero, Money.Diamonds, (uint)(total - paid))) return;
        Begin(hero, type, total);
    }

    static void Begin(Hero hero, int type, int paid)
    {
        var plans = hero.Saved<HeroData>().Plans;
        if (plans.TryGetValue(type, out var running)) running.Paid = paid;
        else plans[type] = new() { Paid = paid, Since = Clocks.Now.Date };
        SendPlan(hero, type);
    }

    static int GetPlanType(CTGConfig product) =>
        rules.Value.PlatformPlans.FirstOrDefault(type => rules.Value.GetProductIds(type).Contains(product.RecordID));

    public override void OnPurchase(Hero hero, CTGConfig product, uint price) { if (GetPlanType(product) is > 0 and var type) Begin(hero, type, (int)price); }

    /// <summary>A plan can't be bought again while it runs.</summary>
    public override bool IsProductHidden(Hero hero, CTGConfig product) => GetPlanType(product) is > 0 and var type && GetPlan(hero, type) is not null;

    void Answer(Hero hero, CA541_tagCMGetInvestReward request)
    {
        int type = request.InvestType;
        if (GetPlan(hero, type) is not { } plan
            || rules.Value.RowsOf(type).FirstOrDefault(row => GetRewardIndex(row) == request.RewardIndex) is not { } row) return;
        int taken = plan.Taken.GetValueOrDefault(request.RewardIndex), gear = IsByLevel(type) ? rules.Value.GetInvestGear(type, plan.Paid) : 1;
        var state = IsByLevel(type) ? row.GetStateByLevel(hero.Level, gear, taken)
            : row.GetStateByDay(plan.Day, plan.Taken.ContainsKey(request.RewardIndex));
        if (state != PlanState.Claimable) return;
        plan.Taken[request.RewardIndex] = gear;
        World.Get<Mail>().GiveOrMail(hero, IsByLevel(type) ? row.GetDifference(taken, gear).Select(static one => new Gift(one.id, one.count))
            : GetRewards(hero, row));
        SendPlan(hero, type);
    }
}
