namespace PracticeWorld.Features;

/// <summary>
/// What is given once for something done: a chest of the day, a step of a stair, a gift of a guild. Each kind counts its places from 0,
/// and clients are told a bit for each. Whoever offers something checks first whether it is due; that nobody takes it twice is looked after here.
/// </summary>
public sealed class RewardClaims : Feature
{
    sealed class AllClaims { public Dictionary<GotServerRewardType, HashSet<int>> Taken = []; }
    sealed class DailyClaims { public Dictionary<GotServerRewardType, HashSet<int>> Taken = []; }

    static HashSet<int> Of(Hero hero, GotServerRewardType kind, bool daily)
    {
        var all = daily ? hero.SavedToday<DailyClaims>().Taken : hero.Saved<AllClaims>().Taken;
        return all.TryGetValue(kind, out var taken) ? taken : all[kind] = [];
    }

    /// <summary>True when he had not taken it before; then it is his, by letter if his bag is full. Daily: again tomorrow.</summary>
    public bool TryClaim(Hero hero, GotServerRewardType kind, int place, IEnumerable<Gift> things, bool daily = false)
    {
        if (!Of(hero, kind, daily).Add(place)) return false;
        World.Get<Mail>().GiveOrMail(hero, things);
        return true;
    }

    public static bool IsTaken(Hero hero, GotServerRewardType kind, int place, bool daily = false) => Of(hero, kind, daily).Contains(place);

    /// <summary>A bit for each place that he has taken, as records tell it.</summary>
    /// <param name="first">The place of the lowest bit.</param>
    public static uint Bits(Hero hero, GotServerRewardType kind, bool daily = false, int first = 0) =>
        Of(hero, kind, daily).Where(place => place >= first && place < first + 32).Aggregate(0u, (bits, place) => bits | 1u << place - first);
}
