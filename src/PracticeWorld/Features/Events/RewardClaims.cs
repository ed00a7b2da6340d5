namespace PracticeWorld.Features;

/// <summary>
/// Rewards that a hero has earned in one day and not claimed, as item id and count. A feature with such rewards derives a saved class from this.
/// </summary>
abstract class UnclaimedRewards { public DateTime Day; public Dictionary<int, int[]> Gifts = []; }

/// <summary>
/// Rewards that can be claimed once, or once a day. The rewards of each type are numbered from 0, and the client gets one bit for each. The
/// calling feature checks whether a reward is due; this class only prevents a second claim.
/// </summary>
public sealed class RewardClaims : Feature
{
    sealed class AllClaims { public Dictionary<GotServerRewardType, HashSet<int>> Taken = []; }
    sealed class DailyClaims { public Dictionary<GotServerRewardType, HashSet<int>> Taken = []; }

    static HashSet<int> GetClaimed(Hero hero, GotServerRewardType kind, bool daily)
    {
        var all = daily ? hero.SavedToday<DailyClaims>().Taken : hero.Saved<AllClaims>().Taken;
        return all.TryGetValue(kind, out var taken) ? taken : all[kind] = [];
    }

    /// <summary>
    /// Gives the reward and returns true if it was not claimed before. Items that don't fit into the bag are sent by mail. Daily rewards can be
    /// claimed again the next day.
    /// </summary>
    public bool TryClaim(Hero hero, GotServerRewardType kind, int index, IEnumerable<Gift> items, bool daily = false)
    {
        if (!GetClaimed(hero, kind, daily).Add(index)) return false;
        World.Get<Mail>().GiveOrMail(hero, items);
        return true;
    }

    /// <summary>Mails the rewards that the hero earned on an earlier day and didn't claim, and returns them.</summary>
    internal Gift[] MailUnclaimed(Hero hero, UnclaimedRewards unclaimed)
    {
        if (!ClockChanges.IsNewDay(unclaimed.Day, Clocks.Now.Date)) return [];
        Gift[] left = [.. Gift.FromItems(unclaimed.Gifts.Values)];
        (unclaimed.Day, unclaimed.Gifts) = (Clocks.Now.Date, []);
        World.Get<Mail>().MailLeftItems(hero, left);
        return left;
    }

    /// <summary>Saves which of today's rewards can be claimed. Mails those of an earlier day, and returns them.</summary>
    /// <param name="getClaimable">Called after the mail, when the counts of the earlier day are no longer valid.</param>
    internal Gift[] UpdateUnclaimed(Hero hero, UnclaimedRewards unclaimed, Func<IEnumerable<Gift>> getClaimable)
    {
        var mailed = MailUnclaimed(hero, unclaimed);
        unclaimed.Gifts = getClaimable().Index().ToDictionary(static one => one.Index, static one => (int[])[one.Item.Item, one.Item.Count]);
        return mailed;
    }

    public static bool IsTaken(Hero hero, GotServerRewardType kind, int index, bool daily = false) => GetClaimed(hero, kind, daily).Contains(index);

    /// <summary>Claimed rewards as bits, for records.</summary>
    /// <param name="first">The number of the reward that is the lowest bit.</param>
    public static uint GetBits(Hero hero, GotServerRewardType kind, bool daily = false, int first = 0) =>
        GetClaimed(hero, kind, daily).Where(index => index >= first && index < first + 32).Aggregate(0u, (bits, index) => bits | 1u << index - first);
}
