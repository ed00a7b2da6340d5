using System.Globalization;

namespace PracticeWorld.Features;

/// <summary>
/// Campaigns that count what heroes buy or spend and have a gift at each step. What somebody has earned and not taken comes by letter
/// when its days are over.
/// </summary>
sealed class Steps : Feature
{
    const int Marks = 32;

    sealed class Grade { public uint Need; public int Index; public List<int[]> Things = []; }
    /// <summary>How far he is in one run of a campaign, or in one day of it.</summary>
    sealed class Progress { public DateTime Begun; public uint Total; public HashSet<int> Taken = []; public List<Grade> Steps = []; }
    sealed class Owned { public Dictionary<Operation, Progress> Runs = []; }

    static readonly Operation[] bought = [Operation.AccumulateRecharge, Operation.DaysAccumulateRecharge];

    // Clients drop a count of a campaign that they don't know yet.
    protected override int Order => 20;

    Campaigns Calendar => World.Get<Campaigns>();

    public override void AtLogin(Hero hero)
    {
        foreach (var kind in (Operation[])[.. bought, Operation.ConsumeRebate]) if (Of(hero, kind) is { } run) Tell(hero, kind, run);
    }

    public override void Dawns(Hero hero) => AtLogin(hero);

    /// <summary>None while the campaign is not on, or not for him.</summary>
    Progress? Of(Hero hero, Operation kind)
    {
        var (runs, span) = (hero.Keep<Owned>().Runs, Calendar.Of(kind));
        bool isOn = Calendar.IsOn(kind, hero);
        var (steps, daily) = isOn ? Read(Calendar.Describe(hero, span), span) : ([], false);
        var begun = daily ? Clocks.Device.Date : span.First ?? default;
        if (runs.TryGetValue(kind, out var run) && isOn && run.Begun == begun) return run;
        if (run is not null) Close(hero, run);
        runs.Remove(kind);
        return isOn ? runs[kind] = new() { Begun = begun, Steps = steps } : null;
    }

    void Close(Hero hero, Progress run)
    {
        Gift[] left = [.. run.Steps.Where(step => run.Total >= step.Need && !run.Taken.Contains(step.Index))
            .SelectMany(static step => Gift.Of(step.Things))];
        if (left.Length > 0) World.Get<Post>().Send(hero, "SecondTry", left);
    }

    /// <summary>Today's steps as clients are told them, and whether each day counts for itself.</summary>
    static (List<Grade> Steps, bool Daily) Read(GameNetPackBasic told, Campaigns.Span span)
    {
        static T? Today<T>(T[]? days, bool daily, Campaigns.Span span) where T : class =>
            days is { Length: > 0 } ? days[daily ? Math.Clamp((Clocks.Device.Date - span.First!.Value).Days, 0, days.Length - 1) : 0] : null;
        return told switch
        {
            HAA1D_tagMCActTotalRechargeInfo one => ([.. (Today(one.AwardDayInfo, one.IsDayReset == 1, span)?.AwardInfo ?? []).Select(static step =>
                new Grade { Need = step.NeedGold, Index = step.AwardIndex,
                    Things = [.. step.AwardItem.Select(static thing => (int[])[(int)thing.ItemID, thing.ItemCount])] })],
                one.IsDayReset == 1),
            HAA09_tagMCCostRebateInfo one => ([.. (Today(one.AwardDayInfo, one.IsDayReset == 1, span)?.AwardInfo ?? []).Select(static step =>
                new Grade { Need = step.NeedGold, Index = step.AwardIndex,
                    Things = [.. step.AwardItem.Select(static thing => (int[])[(int)thing.ItemID, (int)thing.ItemCount])] })],
                one.IsDayReset == 1),
            _ => ([], false),
        };
    }

    static void Tell(Hero hero, Operation kind, Progress run)
    {
        uint marks = run.Taken.Aggregate(0u, static (bits, index) => bits | 1u << index % Marks);
        if (kind == Operation.ConsumeRebate) hero.Send(new HAA10_tagMCCostRebatePlayerInfo { CostGoldTotal = run.Total, AwardRecord = marks });
        else hero.Send(new HAA1C_tagMCTotalRechargePlayerInfo { ActNum = NumberOf(kind), GoldTotal = run.Total, AwardRecord = marks });
    }

    static byte NumberOf(Operation kind) => (byte)(kind == Operation.AccumulateRecharge ? 1 : 2);

    public override void Bought(Hero hero, CTGConfig product, uint price) { foreach (var kind in bought) Count(hero, kind, price); }
    public override void Spent(Hero hero, uint diamonds) => Count(hero, Operation.ConsumeRebate, diamonds);

    void Count(Hero hero, Operation kind, uint more)
    {
        if (Of(hero, kind) is not { } run) return;
        run.Total += more;
        Tell(hero, kind, run);
    }

    void Answer(Hero hero, CA504_tagCMPlayerGetReward ask)
    {
        bool rebate = ask.RewardType == (byte)GotServerRewardType.Def_RewardType_ConsumeRebate;
        if (!rebate && ask.RewardType != (byte)GotServerRewardType.Def_RewardType_TotalRecharge) return;
        var kind = rebate
            ? Operation.ConsumeRebate
            : ask.DataExStr == NumberOf(bought[0]).ToString(CultureInfo.InvariantCulture) ? bought[0] : bought[1];
        if (Of(hero, kind) is not { } run) return;
        // The rebate names a step by its place, the others by its mark.
        var step = rebate ? run.Steps.ElementAtOrDefault((int)Math.Min(ask.DataEx, Marks)) : run.Steps.Find(one => one.Index == ask.DataEx);
        if (step is null || run.Total < step.Need || !run.Taken.Add(step.Index)) return;
        World.Get<Post>().Hand(hero, Gift.Of(step.Things));
        Tell(hero, kind, run);
    }
}
