namespace PracticeWorld.Dungeons;

/// <summary>Boss hunts: private copies of open-world maps, in which groups of monsters lead the hero to the boss.</summary>
sealed class BossHuntPlans : IDungeonPlans
{
    /// <summary>The boss that a guild fights in <see cref="MapIds.GuildBoss"/>.</summary>
    const int GuildBossId = 94001;

    public IEnumerable<DungeonPlan> Plans =>
    [
        new(MapIds.HatHunt, 0, 300, 2600,
            [new(178, 112, (13014, 3)), new(152, 96, (13012, 4)), new(124, 132, (13013, 3)), new(132, 180, (13017, 1), (13015, 1))]),
        new(MapIds.FrogHunt, 0, 300, 4600,
            [new(196, 90, (13024, 3)), new(178, 102, (10301, 5)), new(152, 164, (10302, 3)), new(198, 190, (10304, 1), (10302, 1))]),
        new(MapIds.PotHunt, 0, 300, 6800,
            [new(215, 112, (10401, 4)), new(221, 160, (10403, 3)), new(206, 174, (13031, 4)), new(190, 178, (10404, 1), (13032, 1))]),
        new(MapIds.WindsMeet, 0, 360, 9600,
        [
            new(96, 110, (13041, 2), (13042, 2), (13043, 1)), new(146, 116, (13045, 1), (13043, 2), (13042, 1)),
            new(104, 150, (13044, 4), (13041, 1)), new(128, 132, (13048, 1), (13045, 1), (13042, 1)),
        ]),
        new(MapIds.GuildBoss, 0, 240, 5200, [new(30, 24, (GuildBossId, 1))]) { DropsRewards = true },
    ];
}
