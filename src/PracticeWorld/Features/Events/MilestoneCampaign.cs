namespace PracticeWorld.Features;

/// <summary>
/// A campaign that counts what a hero buys or spends, with a reward for each milestone. Unclaimed rewards are sent by mail afterwards.
/// </summary>
/// <param name="kind">The kind of campaign, as the client's tables name it.</param>
/// <param name="level">The minimum level of heroes who see it.</param>
/// <param name="daily">True if each day counts separately.</param>
abstract class MilestoneCampaign(Operation kind, int level, bool daily) : Campaign(kind, level)
{
    const int BitsPerNumber = 32;

    /// <summary>Milestones in diamonds.</summary>
    protected static readonly uint[] Milestones = [60, 300, 680];

    // The rewards shift by one with each day.
    static readonly Gift[] gifts = [new(3021, 10), new(3237, 5), new(3022, 2), new(3238, 3), new(3012, 2), new(3239, 2), new(2302)];

    /// <summary>Progress in one run of the campaign, or in one day of it.</summary>
    sealed class Progress { public DateTime Begun; public int Day; public uint Total; public HashSet<int> Taken = []; }
    sealed class HeroData { public Dictionary<Operation, Progress> Runs = []; }

    // The client ignores counts of a campaign that it doesn't know yet, so the campaign's own record must come first.
    protected override int Order => 20;
    protected bool IsDaily => daily;

    /// <summary>The amount that a milestone requires, in the campaign's unit.</summary>
    protected virtual uint GetRequirement(int place) => Milestones[place];
    protected static Gift GetGift(int day, int place) => gifts[(day + place) % gifts.Length];

    protected abstract GameNetPackBasic CreateProgressRecord(uint total, uint marks);
    protected abstract bool IsForThisCampaign(CA504_tagCMPlayerGetReward request);

    public override void OnLogin(Hero hero) => SendProgress(hero);
    public override void OnNewDay(Hero hero) => SendProgress(hero);

    void SendProgress(Hero hero)
    {
        if (GetProgress(hero) is { } run)
            hero.Send(CreateProgressRecord(run.Total, run.Taken.Aggregate(0u, static (bits, place) => bits | 1u << place % BitsPerNumber)));
    }

    /// <summary>The hero's current progress, or null if the campaign isn't open for him.</summary>
    Progress? GetProgress(Hero hero)
    {
        var (runs, day) = (hero.Saved<HeroData>().Runs, daily ? CurrentRun.Day : 0);
        var begun = CurrentRun.First?.AddDays(day) ?? default;
        if (runs.TryGetValue(Operation, out var run) && IsOnFor(hero) && run.Begun == begun) return run;
        if (run is not null) Close(hero, run);
        runs.Remove(Operation);
        return IsOnFor(hero) ? runs[Operation] = new() { Begun = begun, Day = day } : null;
    }

    void Close(Hero hero, Progress run)
    {
        Gift[] left = [.. Enumerable.Range(0, Milestones.Length).Where(place => run.Total >= GetRequirement(place) && !run.Taken.Contains(place))
            .Select(place => GetGift(run.Day, place))];
        World.Get<Mail>().MailLeftItems(hero, left);
    }

    protected void Count(Hero hero, uint more)
    {
        if (GetProgress(hero) is not { } run) return;
        run.Total += more;
        SendProgress(hero);
    }

    protected void Answer(Hero hero, CA504_tagCMPlayerGetReward request)
    {
        if (!IsForThisCampaign(request) || request.DataEx >= Milestones.Length || GetProgress(hero) is not { } run) return;
        int place = (int)request.DataEx;
        if (run.Total < GetRequirement(place) || !run.Taken.Add(place)) return;
        World.Get<Mail>().GiveOrMail(hero, [GetGift(run.Day, place)]);
        SendProgress(hero);
    }
}

/// <summary>Counts purchases for real money. Two such campaigns can run at once; records tell them apart by their number.</summary>
abstract class RechargeCampaign(Operation kind, byte number, bool daily) : MilestoneCampaign(kind, 30, daily)
{
    /// <summary>In hundredths of the currency unit.</summary>
    const uint PriceOfDiamond = 10;

    protected override uint GetRequirement(int place) => Milestones[place] * PriceOfDiamond;
    protected override GameNetPackBasic CreateProgressRecord(uint total, uint marks) =>
        new HAA1C_tagMCTotalRechargePlayerInfo { ActNum = number, GoldTotal = total, AwardRecord = marks };
    protected override bool IsForThisCampaign(CA504_tagCMPlayerGetReward request) =>
        request.RewardType == (byte)GotServerRewardType.Def_RewardType_TotalRecharge && request.DataExStr == $"{number}";

    public override void OnPurchase(Hero hero, CTGConfig product, uint price) => Count(hero, price);

    internal override GameNetPackBasic CreateRecord(Hero hero, CampaignDays span) => new HAA1D_tagMCActTotalRechargeInfo
    {
        ActNum = number, StartDate = span.From, EndtDate = span.To, LimitLV = span.LimitLV, IsDayReset = (byte)(IsDaily ? 1 : 0),
        AwardDayInfo = span.EachDay(day => new HAA1D_tagMCActTotalRechargeInfo.tagMCTotalRechargeAwardDay
        {
            AwardInfo = [.. Milestones.Select((_, place) => new HAA1D_tagMCActTotalRechargeInfo.tagMCTotalRechargeAward
            {
                AwardIndex = (byte)place, NeedGold = GetRequirement(place),
                AwardItem = [new() { ItemID = (uint)GetGift(day, place).Item, ItemCount = (ushort)GetGift(day, place).Count }],
            })],
        }),
    };
}

sealed class AccumulateRecharge() : RechargeCampaign(Operation.AccumulateRecharge, 1, daily: false);
sealed class DaysAccumulateRecharge() : RechargeCampaign(Operation.DaysAccumulateRecharge, 2, daily: true);

/// <summary>Counts diamonds that the hero has spent.</summary>
sealed class ConsumeRebate() : MilestoneCampaign(Operation.ConsumeRebate, 40, daily: true)
{
    protected override GameNetPackBasic CreateProgressRecord(uint total, uint marks) =>
        new HAA10_tagMCCostRebatePlayerInfo { CostGoldTotal = total, AwardRecord = marks };
    protected override bool IsForThisCampaign(CA504_tagCMPlayerGetReward request) =>
        request.RewardType == (byte)GotServerRewardType.Def_RewardType_ConsumeRebate;

    public override void OnDiamondsSpent(Hero hero, uint diamonds) => Count(hero, diamonds);

    internal override GameNetPackBasic CreateRecord(Hero hero, CampaignDays span) => new HAA09_tagMCCostRebateInfo
    {
        StartDate = span.From, EndtDate = span.To, LimitLV = span.LimitLV, IsDayReset = 1,
        AwardDayInfo = span.EachDay(day => new HAA09_tagMCCostRebateInfo.tagMCCostRebateAwardDay
        {
            AwardInfo = [.. Milestones.Select((need, place) => new HAA09_tagMCCostRebateInfo.tagMCCostRebateAward
            {
                AwardIndex = (byte)place, NeedGold = need,
                AwardItem = [new() { ItemID = (uint)GetGift(day, place).Item, ItemCount = (uint)GetGift(day, place).Count }],
            })],
        }),
    };
}
