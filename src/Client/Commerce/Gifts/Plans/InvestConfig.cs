/// <summary>One reward of an investment plan, for a day of the plan or a level of the hero.</summary>
public partial class InvestConfig : TableRow<InvestConfig>
{
    public int id, type, needDay, needLV;
    /// <summary>JSON object of items. The keys are the tier of the investment (1 is the lowest amount), or the level range of the hero.</summary>
    public string award;
}

/// <summary>One item of the seven-day plan.</summary>
public record struct InvestReward(int id, ulong count, int isBind);

/// <summary>State of a reward of an investment plan.</summary>
public enum PlanState { None, NotReached, Claimable, Claimed, Missed }

public partial class InvestConfig
{
    const int IdsPerPlan = 100;

    Dictionary<int, List<Item>>? rewardsByKey;

    /// <summary>Index of the reward within its plan, as the server uses it.</summary>
    public int RewardIndex => id % IdsPerPlan;

    /// <param name="key">Tier of the investment, or index of the hero's level range.</param>
    public List<Item> GetRewards(int key) => (rewardsByKey ??= ItemCells.ReadByJob(award)).GetValueOrDefault(key) ?? [];

    /// <summary>State in a plan that pays by day.</summary>
    public PlanState GetStateByDay(int day, bool isClaimed) =>
        isClaimed ? PlanState.Claimed : day < needDay ? PlanState.NotReached : day == needDay ? PlanState.Claimable : PlanState.Missed;

    /// <summary>State in a plan that pays by level. After a raise, the difference can be claimed.</summary>
    /// <param name="tier">Tier of the current investment; 0 if nothing is invested.</param>
    /// <param name="claimedTier">Tier at which the reward was last claimed; 0 if never.</param>
    public PlanState GetStateByLevel(int level, int tier, int claimedTier) => level < needLV ? PlanState.NotReached
        : tier == 0 ? PlanState.None
        : claimedTier == 0 || GetRewardCount(tier) > GetRewardCount(claimedTier) ? PlanState.Claimable : PlanState.Claimed;

    /// <summary>Items that the higher tier gives in addition to those of the lower one.</summary>
    public List<Item> GetDifference(int lowerTier, int tier) =>
        [.. GetRewards(tier).Select((one, at) => one with { count = one.count - GetRewards(lowerTier).ElementAtOrDefault(at).count })
            .Where(static one => one.count > 0)];

    int GetRewardCount(int tier) => GetRewards(tier).FirstOrDefault().count;
}
