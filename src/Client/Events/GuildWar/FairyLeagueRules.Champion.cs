namespace Vexal.UI;

// What the champion guild has of it.
public partial class FairyLeagueRules
{
    /// <summary>Its members' gift of every day, and the thing that its leader keeps.</summary>
    public Item[] salaryAwardItems { get; private set; } = [];
    [Tunable("FamilyMatchDayReward", 3, Optional = true)] public int privilegeItemId { get; private set; }
    /// <summary>After so many wars won in a row it has something to give away, and again after each so many.</summary>
    [Tunable("FamilyMatchLianWinReward", 2, Optional = true)] public int multipleWinStartGet { get; private set; }
    [Tunable("FamilyMatchLianWinReward", 3, Optional = true)] public int multipleWinIntervalGet { get; private set; }
    /// <summary>They follow each other in a ring.</summary>
    public List<List<Item>> multipleWinRewards { get; } = [];

    [Tunable("FamilyMatchDayReward", Optional = true)] void ReadSalary(string cell) => salaryAwardItems = [.. Items(cell)];

    [Tunable("FamilyMatchLianWinReward", 4, Optional = true)] void ReadStreakGifts(string cell)
    {
        foreach (var gifts in RecordReading.Strict<int[][][]>(cell)) multipleWinRewards.Add([.. gifts.Select(Thing)]);
    }

    /// <summary>What that many in a row bring; none between two gifts.</summary>
    internal List<Item>? StreakGift(int wins)
    {
        int further = wins - multipleWinStartGet;
        bool gives = further == 0 || further > 0 && multipleWinIntervalGet > 0 && further % multipleWinIntervalGet == 0;
        return gives ? StreakGiftAfter(wins) : null;
    }

    /// <summary>The one that was last reached, or comes first.</summary>
    internal List<Item>? StreakGiftAfter(int wins) => multipleWinRewards.Count == 0 ? null
        : multipleWinRewards[Math.Max(0, wins - multipleWinStartGet) / Math.Max(1, multipleWinIntervalGet) % multipleWinRewards.Count];
}
