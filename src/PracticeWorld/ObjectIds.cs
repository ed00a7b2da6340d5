namespace PracticeWorld;

/// <summary>A range of object ids.</summary>
readonly record struct IdRange(uint First, uint Count);

/// <summary>
/// The object ids that each feature uses. A client knows an object only by its id, so two features must never use the same one. Players and their
/// pets have lower ids.
/// </summary>
static class ObjectIds
{
    // These objects always have the same id.
    internal static readonly IdRange Npcs = new(3_000_000, 100_000), TouchNpcs = new(3_100_000, 1000), BossStones = new(3_200_000, 100_000),
        SoulsDungeonStones = new(3_300_000, 10_000), DungeonMarker = new(3_400_000, 1), DemonKingChair = new(3_400_001, 1);

    // A new object gets the next id, and so does a monster that respawns. No id is used again while the world is running.
    internal static readonly IdRange Gatherings = new(10_000_000, 10_000_000), Summons = new(20_000_000, 10_000_000),
        DungeonHelpers = new(30_000_000, 10_000_000), BossHelpers = new(40_000_000, 10_000_000), GroupDungeonGuests = new(50_000_000, 10_000_000),
        Fighters = new(60_000_000, 10_000_000), LeagueObjects = new(70_000_000, 10_000_000), Monsters = new(100_000_000, 1_000_000_000);
}
