using Newtonsoft.Json.Linq;

/// <summary>The parts of a ceremony.</summary>
public enum CeremonyType { Recharge = 1, Fire, WholePeople, OutOfPrint }

/// <summary>
/// The rewards of a ceremony. They depend on the server's world level when the ceremony began. Client and practice world each create
/// one from their own tables.
/// </summary>
/// <param name="prefix">Prefix of its keys in FuncConfig: "Ceremony" or "NewCeremony".</param>
public sealed class CeremonyRules(string prefix, Func<string, FuncConfigConfig?> tunable, IEnumerable<CeremonyTask> tasks,
    IEnumerable<CeremonyAward> awards, IEnumerable<CeremonyRankReward> rankRewards)
{
    /// <param name="Store">Id of the store row that sells it.</param>
    /// <param name="Gifts">Job → items that it can bring.</param>
    public record Firework(int Store, Dictionary<int, List<Item>> Gifts);

    /// <summary>For each part of the ceremony, the lowest and highest world level of each band.</summary>
    readonly OrderedDictionary<int, int[][]> typeLvDict = KeyedCells.Read(tunable(prefix + "WorldLv")?.Numerical1,
        static levels => levels.Select(KeyedCells.ParseIntegers).Where(static one => one.Length == 2).ToArray());
    readonly OrderedDictionary<int, List<Item>> rechargeAwardDict =
        KeyedCells.Read(tunable(prefix + "Recharge")?.Numerical1, static things => ItemCells.Read(things.ToString()));
    readonly OrderedDictionary<int, int[]> fireDict =
        KeyedCells.Read(tunable(prefix + "FireParty")?.Numerical1, static one => KeyedCells.ParseIntegers(one as JArray ?? [one]));
    readonly OrderedDictionary<int, Dictionary<int, List<Item>>>[] fireGiftsDict =
    [
        .. new[] { tunable(prefix + "FireAward")?.Numerical1, tunable(prefix + "FireAward")?.Numerical2 }
            .Select(static cell => KeyedCells.Read(cell, static jobs => ItemCells.ReadByJob(jobs.ToString()))),
    ];

    public List<CeremonyTask> allPeoples { get; } = [.. tasks];
    readonly CeremonyAward[] allPeopleAwards = [.. awards];
    readonly CeremonyRankReward[] rankRewards = [.. rankRewards];

    /// <summary>Index of the first band that contains the world level; -1 if there is none.</summary>
    public int GetWorldLvIndex(CeremonyType part, int world) =>
        Array.FindIndex(typeLvDict.GetValueOrDefault((int)part) ?? [], levels => levels[0] <= world && world <= levels[1]);

    /// <summary>The free gift for everybody who opens the page.</summary>
    public List<Item> GetGift(int world) => rechargeAwardDict.GetValueOrDefault(GetWorldLvIndex(CeremonyType.Recharge, world)) ?? [];

    public IReadOnlyList<Firework> GetFireworks(int world)
    {
        int band = GetWorldLvIndex(CeremonyType.Fire, world);
        return [.. (fireDict.GetValueOrDefault(band) ?? [])
            .Select((good, place) => new Firework(good, fireGiftsDict.ElementAtOrDefault(place)?.GetValueOrDefault(band) ?? []))];
    }

    /// <summary>Rewards for party points, sorted by the bits that mark them as claimed.</summary>
    public List<CeremonyAward> GetPartyAwards(int world) => GetWorldLvIndex(CeremonyType.WholePeople, world) is var band
        ? [.. allPeopleAwards.Where(one => one.Band == band).OrderBy(static one => one.Index)] : [];

    public List<Item> GetRankAward(int world, int rank, int job) =>
        GetItemsForJob(Array.Find(rankRewards, one => one.Band == GetWorldLvIndex(CeremonyType.OutOfPrint, world) && one.Rank == rank)?.Award, job);

    public static List<Item> GetItemsForJob(string? byJob, int job) => ItemCells.ReadByJob(byJob).GetValueOrDefault(job) ?? [];
}
