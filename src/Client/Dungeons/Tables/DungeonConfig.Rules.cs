public partial class DungeonConfig
{
    /// <summary>This many levels above the dungeon's level, the hero wins alone and needn't avoid the boss's skills.</summary>
    const int OutgrownLevels = 10;

    bool HasOutgrown(int level) => level >= LVLimitMin + OutgrownLevels;

    /// <summary>True if a hero of this level should enter with a team.</summary>
    public bool NeedsTeam(int level) => Company != 0 && !HasOutgrown(level);

    /// <summary>True if a hero of this level will lose to the boss when he stays inside the areas that the boss marks for his skills.</summary>
    public bool NeedsDodging(int level) => BossActorID is [> 0, ..] && !HasOutgrown(level);
}
