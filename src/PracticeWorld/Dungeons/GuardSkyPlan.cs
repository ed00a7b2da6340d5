namespace PracticeWorld.Dungeons;

/// <summary>Defence dungeon below the Red Terraces: waves from three directions attack three NPCs.</summary>
sealed class GuardSkyPlan : IDungeonPlans
{
    const int Carrier = 87010, Goat = 87011, RoofWalker = 87012, Seller = 87013;

    // The three directions from which waves come.
    static MonsterWave FromWest(params (int, int)[] monsters) => new(66, 140, monsters);
    static MonsterWave FromEast(params (int, int)[] monsters) => new(174, 140, monsters);
    static MonsterWave FromSouth(params (int, int)[] monsters) => new(120, 110, monsters);

    public IEnumerable<DungeonPlan> Plans =>
    [
        new(MapIds.GuardSky, 0, 420, 9000,
        [
            FromWest((Carrier, 6)), FromEast((Goat, 6)), FromSouth((Carrier, 5), (RoofWalker, 1)),
            FromWest((Carrier, 4)) with { OtherGroups = [FromEast((Goat, 5))] },
            FromWest((Carrier, 4)) with { OtherGroups = [FromEast((Goat, 4)), FromSouth((RoofWalker, 2))] }, FromSouth((Seller, 1), (Carrier, 4)),
        ])
        {
            Name = "hold", Guarded = [new(87001, 104, 158), new(87002, 120, 154), new(87003, 136, 158)],
        },
    ];
}
