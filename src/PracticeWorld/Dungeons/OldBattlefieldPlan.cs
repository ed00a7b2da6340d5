namespace PracticeWorld.Dungeons;

/// <summary>The old battlefield: two clay armies that nobody has told, and somebody else who wants to be king there.</summary>
sealed class OldBattlefieldPlan : IDungeonPlans
{
    const int Soldier = 91001, Bearer = 91002, General = 91003;
    /// <summary>He lays them to rest elsewhere on the field, and never hurries.</summary>
    internal const int RivalId = 9201;
    internal const string RivalName = "Iron Plum";
    internal const float RivalPace = 0.8f;

    /// <summary>What each of them counts for.</summary>
    internal static int Worth(int npc) => npc switch { General => 100, Bearer => 30, _ => 10 };

    public IEnumerable<DungeonPlan> Plans =>
    [
        new(MapIds.OldBattlefield, 0, 420, 7000,
        [
            new(88, 104, (Soldier, 6)), new(152, 112, (Soldier, 6)), new(96, 150, (Soldier, 5), (Bearer, 1)), new(146, 154, (Soldier, 6), (Bearer, 1)),
            new(120, 128, (General, 1), (Soldier, 5)),
        ]) { HasRival = true },
    ];
}
