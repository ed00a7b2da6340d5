namespace PracticeWorld.Dungeons;

/// <summary>Defence dungeon below the Red Terraces: waves from three directions attack three NPCs.</summary>
sealed class GuardSkyPlan : IDungeonPlans
{
    const int Carrier = 87010, Goat = 87011, RoofWalker = 87012, Seller = 87013;

    /// <summary>The three directions from which waves come.</summary>
    static MonsterWave FromTea(params (int, int)[] who) => new(66, 140, who);
    static MonsterWave FromPots(params (int, int)[] who) => new(174, 140, who);
    static MonsterWave UpThePath(params (int, int)[] who) => new(120, 110, who);

    public IEnumerable<DungeonPlan> Plans =>
    [
        new(MapIds.GuardSky, 0, 420, 9000,
        [
            FromTea((Carrier, 6)), FromPots((Goat, 6)), UpThePath((Carrier, 5), (RoofWalker, 1)),
            FromTea((Carrier, 4)) with { Others = [FromPots((Goat, 5))] },
            FromTea((Carrier, 4)) with { Others = [FromPots((Goat, 4)), UpThePath((RoofWalker, 2))] }, UpThePath((Seller, 1), (Carrier, 4)),
        ])
        {
            Name = "hold", Guarded = [new(87001, 104, 158), new(87002, 120, 154), new(87003, 136, 158)],
        },
    ];
}
