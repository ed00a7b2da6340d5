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

    public Item GetReward(bool isFirstRound, int rank = 0)
    {
        var thing = ReadReward(ItemID, OrdinaryNum, isFirstRound);
        return HasVipBonus && rank >= VipLv ? thing with { count = thing.count * VipMultiple } : thing;
    }

    /// <summary>Picks the values for the first or for later rounds. Lists with one value hold for all rounds.</summary>
    internal static Item ReadReward(int[]? things, int[]? counts, bool isFirstRound)
    {
        int place = !isFirstRound && things is { Length: > 1 } ? 1 : 0;
        return new(things?.ElementAtOrDefault(place) ?? 0, counts?.ElementAtOrDefault(place) ?? 0);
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
        var thing = SignInConfig.ReadReward(ItemID, ItemNum, isFirstRound);
        return JobItemList?.Contains(thing.id) == true && job >= 1 && job <= JobItemList.Length ? thing with { id = JobItemList[job - 1] } : thing;
    }
}
