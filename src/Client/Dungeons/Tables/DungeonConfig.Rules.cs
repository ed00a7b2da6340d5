public partial class DungeonConfig
{
    /// <summary>This many levels above the dungeon's level, the hero wins alone and needn't avoid the boss's skills.</summary>
    const int OutgrownLevels = 10;

    /// <summary>Seconds until the fight begins, and seconds that it lasts.</summary>
    public int[] StepSeconds => field ??= ReadNumbers(StepTime);
    /// <summary>The NPCs of the dungeon. What their order means depends on the kind of dungeon.</summary>
    public int[] NpcIds => field ??= ReadNumbers(RefreshNPC);

    static int[] ReadNumbers(string json) => string.IsNullOrEmpty(json) ? [] : RecordReading.ReadStrict<int[]>(json);

    bool HasOutgrown(int level) => level >= LVLimitMin + OutgrownLevels;

    /// <summary>True if a hero of this level should enter with a team.</summary>
    public bool NeedsTeam(int level) => Company != 0 && !HasOutgrown(level);

    /// <summary>True if a hero of this level will lose to the boss when he stays inside the areas that the boss marks for his skills.</summary>
    public bool NeedsDodging(int level) => BossActorID is [> 0, ..] && !HasOutgrown(level);
}
