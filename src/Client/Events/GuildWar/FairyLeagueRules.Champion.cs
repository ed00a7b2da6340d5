namespace Vexal.UI;

// Rewards for the champion guild.
public partial class FairyLeagueRules
{
    /// <summary>Daily reward for all its members.</summary>
    public Item[] salaryAwardItems { get; private set; } = [];
    /// <summary>Item that only the leader gets.</summary>
    [Tunable("FamilyMatchDayReward", 3, IsOptional = true)] public int privilegeItemId { get; private set; }
    /// <summary>The first winning streak that brings a reward.</summary>
    [Tunable("FamilyMatchLianWinReward", 2, IsOptional = true)] public int multipleWinStartGet { get; private set; }
    /// <summary>Number of further wins for each next reward.</summary>
    [Tunable("FamilyMatchLianWinReward", 3, IsOptional = true)] public int multipleWinIntervalGet { get; private set; }
    /// <summary>Rewards for winning streaks. After the last one the list starts again.</summary>
    public List<List<Item>> multipleWinRewards { get; } = [];

    [Tunable("FamilyMatchDayReward", IsOptional = true)] void ReadSalary(string cell) => salaryAwardItems = [.. ReadItems(cell)];

    [Tunable("FamilyMatchLianWinReward", 4, IsOptional = true)] void ReadStreakAwards(string cell)
    {
        foreach (var gifts in RecordReading.ReadStrict<int[][][]>(cell)) multipleWinRewards.Add([.. gifts.Select(ToItem)]);
    }

    /// <summary>The reward for exactly this winning streak; null if it brings none.</summary>
    internal List<Item>? GetStreakAward(int wins)
    {
        int further = wins - multipleWinStartGet;
        bool hasReward = further == 0 || further > 0 && multipleWinIntervalGet > 0 && further % multipleWinIntervalGet == 0;
        return hasReward ? GetReachedStreakAward(wins) : null;
    }

    /// <summary>The last reward that the streak has reached, or the first one if it has reached none yet.</summary>
    internal List<Item>? GetReachedStreakAward(int wins) => multipleWinRewards.Count == 0 ? null
        : multipleWinRewards[Math.Max(0, wins - multipleWinStartGet) / Math.Max(1, multipleWinIntervalGet) % multipleWinRewards.Count];
}
