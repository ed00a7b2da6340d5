public partial class DungeonConfig
{
    /// <summary>This many levels above the dungeon's level, the hero wins alone and needn't avoid the boss's skills.</summary>
    const int OutgrownLevels = 10;

    /// <summary>Seconds until the fight begins, and seconds that it lasts.</summary>
    public int[] StepSeconds => field ??= ReadNumbers(StepTime);
    /// <summary>The NPCs of the dungeon. What their order means depends on the kind of dungeon.</summary>
    public int[] NpcIds => field ??= ReadNumbers(RefreshNPC);

    static int[] ReadNumbers(string json) => string.IsNullOrEmpty(json) ? [] : RecordReading.ReadStrict<int[]>(json);

    /// <summary>
    /// Tickets for the next entry. The price can rise with each entry of the day and stays at its last value. The id is 0 if the entry is free.
    /// </summary>
    public Item GetTicketCost(int entriesToday) => TicketID > 0 && TicketCostCnt is { Length: > 0 } prices
        ? new(TicketID, prices[Math.Min(entriesToday, prices.Length - 1)]) : default;

    bool HasOutgrown(int level) => level >= LVLimitMin + OutgrownLevels;

    /// <summary>True if a hero of this level should enter with a team.</summary>
    public bool NeedsTeam(int level) => Company != 0 && !HasOutgrown(level);

    /// <summary>True if a hero of this level will lose to the boss when he stays inside the areas that the boss marks for his skills.</summary>
    public bool NeedsDodging(int level) => BossActorID is [> 0, ..] && !HasOutgrown(level);
}
