/// <summary>What a hero finds on each day on which he looks in: a row a day, one round after the other.</summary>
public class SignInConfig : TableRow<SignInConfig>
{
    public int RewardID;
    /// <summary>The thing of the first round, and that of all later ones.</summary>
    public int[] ItemID;
    public int IsBind;
    /// <summary>From that rank on guests of honour get several times as much.</summary>
    public int VipLv;
    public int[] OrdinaryNum;
    public int VipMultiple;

    public bool IsMoreForGuests => VipLv > 0 && VipMultiple > 1;

    public Item ThingFor(bool isFirstRound, int rank = 0)
    {
        var thing = ThingOf(ItemID, OrdinaryNum, isFirstRound);
        return IsMoreForGuests && rank >= VipLv ? thing with { count = thing.count * VipMultiple } : thing;
    }

    /// <summary>A list of one holds for every round.</summary>
    internal static Item ThingOf(int[]? things, int[]? counts, bool isFirstRound)
    {
        int place = !isFirstRound && things is { Length: > 1 } ? 1 : 0;
        return new(things?.ElementAtOrDefault(place) ?? 0, counts?.ElementAtOrDefault(place) ?? 0);
    }
}

/// <summary>What comes on top when so many days of a round are signed.</summary>
public class ContinueSignInConfig : TableRow<ContinueSignInConfig>
{
    public int ContineDay;
    public int[] ItemID;
    public int IsBind;
    public int[] ItemNum;
    /// <summary>The forms of the thing, where each job has one of its own.</summary>
    public int[] JobItemList;

    public Item ThingFor(bool isFirstRound, int job)
    {
        var thing = SignInConfig.ThingOf(ItemID, ItemNum, isFirstRound);
        return JobItemList?.Contains(thing.id) == true && job >= 1 && job <= JobItemList.Length ? thing with { id = JobItemList[job - 1] } : thing;
    }
}
