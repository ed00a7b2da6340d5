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
    protected virtual uint GetRequirement(int index) => Milestones[index];
    protected static Gift GetGift(int day, int index) => gifts[(day + index) % gifts.Length];

    protected abstract GameNetPackBasic CreateProgressRecord(uint total, uint claimedBits);
    protected abstract bool IsForThisCampaign(CA504_tagCMPlayerGetReward request);

    public override void OnLogin(Hero hero) => SendProgress(hero);
    public override void OnNewDay(Hero hero) => SendProgress(hero);

    void SendProgress(Hero hero)
    {
        if (GetProgress(hero) is { } run)
            hero.Send(CreateProgressRecord(run.Total, run.Taken.Aggregate(0u, static (bits, index) => bits | 1u << index % BitsPerNumber)));
    }

    /// <summary>The hero's current progress, or null if the campaign isn't open for him.</summary>
    Progress? GetProgress(Hero hero)
    {
        var (runs, day) = (hero.Saved<HeroData>().Runs, daily ? CurrentRun.Day : 0);
        var begun = CurrentRun.First?.AddDays(day) ?? default;
        if (runs.TryGetValue(Operation, out var run) && IsOnFor(hero) && run.Begun == begun) return run;
        if (run is not null) MailUnclaimed(hero, run);
        runs.Remove(Operation);
        return IsOnFor(hero) ? runs[Operation] = new() { Begun = begun, Day = day } : null;
    }

    void MailUnclaimed(Hero hero, Progress run)
    {
        Gift[] unclaimed = [.. Enumerable.Range(0, Milestones.Length).Where(index => run.Total >= GetRequirement(index) && !run.Taken.Contains(index))
            .Select(index => GetGift(run.Day, index))];
        World.Get<Mail>().MailLeftItems(hero, unclaimed);
    }

    protected void AddAmount(Hero hero, uint amount)
    {
        if (GetProgress(hero) is not { } run) return;
        run.Total += amount;
        SendProgress(hero);
    }

    protected void Answer(Hero hero, CA504_tagCMPlayerGetReward request)
    {
        if (!IsForThisCampaign(request) || request.DataEx >= Milestones.Length || GetProgress(hero) is not { } run) return;
        int index = (int)request.DataEx;
        if (run.Total < GetRequirement(index) || !run.Taken.Add(index)) return;
        World.Get<Mail>().GiveOrMail(hero, [GetGift(run.Day, index)]);
        SendProgress(hero);
    }
}

/// <summary>Counts purchases for real money. Two such campaigns can run at once; records tell them apart by their number.</summary>
abstract class RechargeCampaign(Operation kind, byte number, bool daily) : MilestoneCampaign(kind, 30, daily)
{
    /// <summary>In hundredths of the currency unit.</summary>
    const uint PriceOfDiamond = 10;

    protected override uint GetRequirement(int index) => Milestones[index] * PriceOfDiamond;
    protected override GameNetPackBasic CreateProgressRecord(uint total, uint claimedBits) =>
        new HAA1C_tagMCTotalRechargePlayerInfo { ActNum = number, GoldTotal = total, AwardRecord = claimedBits };
    protected override bool IsForThisCampaign(CA504_tagCMPlayerGetReward request) =>
        request.RewardType == (byte)GotServerRewardType.Def_RewardType_TotalRecharge && request.DataExStr == $"{number}";

    public override void OnPurchase(Hero hero, CTGConfig product, uint price) => AddAmount(hero, price);

    internal override GameNetPackBasic CreateRecord(Hero hero, CampaignDays span) => new HAA1D_tagMCActTotalRechargeInfo
    {
        ActNum = number, StartDate = span.From, EndtDate = span.To, LimitLV = span.LimitLV, IsDayReset = (byte)(IsDaily ? 1 : 0),
        AwardDayInfo = span.EachDay(day => new HAA1D_tagMCActTotalRechargeInfo.tagMCTotalRechargeAwardDay
        {
            AwardInfo = [.. Milestones.Select((_, index) => new HAA1D_tagMCActTotalRechargeInfo.tagMCTotalRechargeAward
            {
                AwardIndex = (byte)index, NeedGold = GetRequirement(index),
                AwardItem = [new() { ItemID = (uint)GetGift(day, index).Item, ItemCount = (ushort)GetGift(day, index).Count }],
            })],
        }),
    };
}

sealed class AccumulateRecharge() : RechargeCampaign(Operation.AccumulateRecharge, 1, daily: false);
sealed class DaysAccumulateRecharge() : RechargeCampaign(Operation.DaysAccumulateRecharge, 2, daily: true);

/// <summary>Counts diamonds that the hero has spent.</summary>
sealed class ConsumeRebate() : MilestoneCampaign(Operation.ConsumeRebate, 40, daily: true)
{
    protected override GameNetPackBasic CreateProgressRecord(uint total, uint claimedBits) =>
        new HAA10_tagMCCostRebatePlayerInfo { CostGoldTotal = total, AwardRecord = claimedBits };
    protected override bool IsForThisCampaign(CA504_tagCMPlayerGetReward request) =>
        request.RewardType == (byte)GotServerRewardType.Def_RewardType_ConsumeRebate;

    public override void OnDiamondsSpent(Hero hero, uint diamonds) => AddAmount(hero, diamonds);

    internal override GameNetPackBasic CreateRecord(Hero hero, CampaignDays span) => new HAA09_tagMCCostRebateInfo
    {
        StartDate = span.From, EndtDate = span.To, LimitLV = span.LimitLV, IsDayReset = 1,
        AwardDayInfo = span.EachDay(day => new HAA09_tagMCCostRebateInfo.tagMCCostRebateAwardDay
        {
            AwardInfo = [.. Milestones.Select((amount, index) => new HAA09_tagMCCostRebateInfo.tagMCCostRebateAward
            {
                AwardIndex = (byte)index, NeedGold = amount,
                AwardItem = [new() { ItemID = (uint)GetGift(day, index).Item, ItemCount = (uint)GetGift(day, index).Count }],
            })],
        }),
    };
}
