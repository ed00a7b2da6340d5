/// <summary>Reward for signing in, one row for each day of a round. A new round starts when all days are done.</summary>
public class SignInConfig : TableRow<SignInConfig>
{
    public int RewardID;
    /// <summary>Item of the first round, and of all later ones.</summary>
    public int[] ItemID;
    public int IsBind;
    /// <summary>From this VIP level on the reward is multiplied by VipMultiple.</summary>
    public int VipLv;
    public int[] OrdinaryNum;
    public int VipMultiple;

    public bool HasVipBonus => VipLv > 0 && VipMultiple > 1;

    public Item GetReward(bool isFirstRound, int vipLevel = 0)
    {
        var reward = ReadReward(ItemID, OrdinaryNum, isFirstRound);
        return HasVipBonus && vipLevel >= VipLv ? reward with { count = reward.count * VipMultiple } : reward;
    }

    /// <summary>Picks the values for the first or for later rounds. Lists with one value hold for all rounds.</summary>
    internal static Item ReadReward(int[]? items, int[]? counts, bool isFirstRound)
    {
        int index = !isFirstRound && items is { Length: > 1 } ? 1 : 0;
        return new(items?.ElementAtOrDefault(index) ?? 0, counts?.ElementAtOrDefault(index) ?? 0);
    }
}

/// <summary>Additional reward for a number of days in a round.</summary>
public class ContinueSignInConfig : TableRow<ContinueSignInConfig>
{
    public int ContineDay;
    public int[] ItemID;
    public int IsBind;
    public int[] ItemNum;
    /// <summary>Versions of the item for each job, if there are any.</summary>
    public int[] JobItemList;

    public Item GetReward(bool isFirstRound, int job)
    {
        var reward = SignInConfig.ReadReward(ItemID, ItemNum, isFirstRound);
        return JobItemList?.Contains(reward.id) == true && job >= 1 && job <= JobItemList.Length ? reward with { id = JobItemList[job - 1] } : reward;
    }
}
