// Events with rewards for purchased or spent diamonds, in steps.

/// <summary>Rewards for purchased diamonds, counted over the whole event or day by day.</summary>
public class OperationAccumulateRecharge : DatedOperation
{
    /// <summary>Number of the event; 1 for <see cref="Operation.AccumulateRecharge"/>.</summary>
    public byte ActNum;
    /// <summary>
    /// One entry for each day in the server's record, in the same order. GetReward looks up the
    /// entry for a time.
    /// </summary>
    public readonly List<Reward> rewards = [];

    public class Reward { public readonly List<Recharge> recharges = []; }

    public class Recharge
    {
        public int index, requireGold;
        public readonly List<Item> items = [];
    }

    public record struct Item(int id, int bind, int count);

    /// <summary>
    /// Copies days, steps and items into own objects. It only appends, so Reset has to run first,
    /// as UpdateOperation ensures. Missing arrays count as empty, and a day without steps still
    /// gets a Reward: if the second of three days is empty, the third keeps index 2.
    /// </summary>
    public void ParseAccumulateRecharge(HAA1D_tagMCActTotalRechargeInfo package)
    {
        foreach (var day in package.AwardDayInfo ?? [])
        {
            var reward = new Reward();
            foreach (var step in day.AwardInfo ?? [])
            {
                var recharge = new Recharge { index = step.AwardIndex, requireGold = (int)step.NeedGold };
                foreach (var item in step.AwardItem ?? []) recharge.items.Add(new((int)item.ItemID, item.IsBind, item.ItemCount));
                reward.recharges.Add(recharge);
            }
            rewards.Add(reward);
        }
    }

    /// <summary>
    /// Null if GetForDay finds no entry for this time, so callers have to check.
    /// </summary>
    public Reward? GetReward(DateTime time) => GetForDay(rewards, time);

    public override void Reset()
    {
        base.Reset();
        // Removes the old days, because the next ParseAccumulateRecharge adds to this list.
        rewards.Clear();
    }
}

/// <summary>Some products bring additional diamonds. CTGID is the id of the product.</summary>
public class OperationMultiRecharge : DatedOperation
{
    public readonly List<Reward> rewards = [];

    public class Reward { public readonly List<Recharge> recharges = []; }

    public class Recharge
    {
        public int CTGID, GoldPrize;
        public byte PrizeCountLimit;
    }

    /// <summary>
    /// Works like ParseAccumulateRecharge: it appends, and a day without prizes keeps its place as
    /// an empty Reward.
    /// </summary>
    public void ParseMultiRecharge(HAA27_tagMCActRechargePrizeInfo package)
    {
        foreach (var day in package.PrizeDayInfo ?? [])
        {
            var reward = new Reward();
            foreach (var prize in day.PrizeInfo ?? [])
                reward.recharges.Add(new() { CTGID = prize.CTGID, GoldPrize = (int)prize.GoldPrize, PrizeCountLimit = prize.PrizeCountLimit });
            rewards.Add(reward);
        }
    }

    public Reward? GetReward(DateTime time) => GetForDay(rewards, time);

    public override void Reset()
    {
        base.Reset();
        rewards.Clear();
    }
}

/// <summary>Rewards for spent diamonds.</summary>
public class OperationConsumeRebate : DatedOperation
{
    public readonly List<Rebate> rebates = [];

    public class Rebate { public readonly List<RebateGrade> rebateGrades = []; }

    public class RebateGrade
    {
        public int needGold, index;
        public readonly List<Item> items = [];
    }

    public record struct Item(int itemId, int count);

    /// <summary>
    /// Appends one Rebate for each day, even for a day without steps, so that the position in the
    /// list stays that of the day in the server's record. Reset must have emptied the list before.
    /// </summary>
    public void ParseRebate(HAA09_tagMCCostRebateInfo package)
    {
        foreach (var day in package.AwardDayInfo ?? [])
        {
            var rebate = new Rebate();
            foreach (var step in day.AwardInfo ?? [])
            {
                var grade = new RebateGrade { needGold = (int)step.NeedGold, index = step.AwardIndex };
                foreach (var item in step.AwardItem ?? []) grade.items.Add(new((int)item.ItemID, (int)item.ItemCount));
                rebate.rebateGrades.Add(grade);
            }
            rebates.Add(rebate);
        }
    }

    public Rebate? GetRebate(DateTime time) => GetForDay(rebates, time);

    public override void Reset()
    {
        base.Reset();
        rebates.Clear();
    }
}

/// <summary>Packages that can only be bought one after the other. There is no minimum level.</summary>
public class OperationCZBM : OperationBase
{
    /// <summary>
    /// One entry for each group, in the server's order. The groups do not belong to days, so there
    /// is no lookup by time.
    /// </summary>
    public readonly List<CZBMBuyInfo> CZBMGiftInfo = [];

    public class CZBMBuyInfo
    {
        public byte PlayerBuyIndex;
        public readonly List<uint> ctgList = [];
    }

    public void ParseGrowupBuyInfo(HAA31_tagMCActGrowupBuyInfo package)
    {
        // This class does not override Reset, so the old groups are removed here. Without this
        // line each new record would add its groups to the earlier ones.
        CZBMGiftInfo.Clear();
        foreach (var group in package.GroupList ?? [])
        {
            var info = new CZBMBuyInfo { PlayerBuyIndex = group.PlayerBuyIndex };
            // The ids are copied into the entry's own list, so the server's array is not kept. A
            // missing array leaves the list empty.
            info.ctgList.AddRange(group.BuyCTGIDList ?? []);
            CZBMGiftInfo.Add(info);
        }
    }

    /// <summary>
    /// Since limitLv is ignored, OperationTimeHepler reports the start of this event to heroes of
    /// every level.
    /// </summary>
    public override bool SatisfyOpenCondition() => true;
}
