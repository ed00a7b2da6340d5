public partial class DungeonConfig
{
    /// <summary>So many levels above the entrance level a hero has outgrown the dungeon: he wins alone, and even if he stands in marked ground.</summary>
    const int OutgrownAfter = 10;

    bool HasOutgrown(int level) => level >= LVLimitMin + OutgrownAfter;

    /// <summary>A hero of this level should take friends along.</summary>
    public bool IsTooMuchAlone(int level) => Company != 0 && !HasOutgrown(level);

    /// <summary>A boss waits here, and a hero of this level loses if he ignores the ground that the boss marks.</summary>
    public bool IsTooMuchStandingStill(int level) => BossActorID is [> 0, ..] && !HasOutgrown(level);
}
