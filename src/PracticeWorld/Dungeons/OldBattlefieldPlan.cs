namespace PracticeWorld.Dungeons;

/// <summary>The old battlefield: the hero and a simulated rival compete for the higher score by defeating clay soldiers.</summary>
sealed class OldBattlefieldPlan : IDungeonPlans
{
    const int Soldier = 91001, Bearer = 91002, General = 91003;
    /// <summary>Player id of the simulated rival.</summary>
    internal const int RivalId = 9291;
    internal const string RivalName = "Iron Plum";
    /// <summary>Points that the simulated rival gets per second.</summary>
    internal const float RivalPace = 0.8f;

    /// <summary>Points for each kind of soldier.</summary>
    internal static int GetPoints(int npc) => npc switch { General => 100, Bearer => 30, _ => 10 };

    public IEnumerable<DungeonPlan> Plans =>
    [
        new(MapIds.OldBattlefield, 0, 420, 7000,
        [
            new(88, 104, (Soldier, 6)), new(152, 112, (Soldier, 6)), new(96, 150, (Soldier, 5), (Bearer, 1)),
            new(146, 154, (Soldier, 6), (Bearer, 1)),
            new(120, 128, (General, 1), (Soldier, 5)),
        ]) { HasRival = true },
    ];
}
