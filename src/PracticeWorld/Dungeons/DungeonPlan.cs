namespace PracticeWorld.Dungeons;

/// <summary>How a line of a dungeon goes: who waits where, wave after wave, and how long there is time.</summary>
sealed record DungeonPlan(int Map, int Line, int Seconds, int Exp, Wave[] Waves)
{
    /// <summary>What the story calls the dungeon.</summary>
    internal string Name { get; init; } = "";
    /// <summary>Whom the hero guards. Beasts come for them, and the dungeon is lost with the last one.</summary>
    internal Guarded[] Guarded { get; init; } = [];
    /// <summary>The hero sets up watchmen and calls each wave himself.</summary>
    internal bool Builds { get; init; }
    /// <summary>Heroes contend for the highest score; there are no grades, and what it brought is told at home.</summary>
    internal bool Contested { get; init; }
    /// <summary>A floor of a house: the room in which the hero arrives, and where all of it happens.</summary>
    internal (int X, int Y)? Room { get; init; }
    /// <summary>Given once, to whoever wins for the first time.</summary>
    internal int Gift { get; init; }
    /// <summary>What it brings lies on the ground for a while, and nobody counts it.</summary>
    internal bool Spills { get; init; }
    /// <summary>Shares of the time within which a run is worth a grade, from the best on.</summary>
    internal float[] Grades { get; init; } = [0.4f, 0.55f, 0.7f, 0.85f];

    internal int Grade(double seconds) => Grades.Length + 1 - Grades.Count(share => seconds > Seconds * share);
    /// <summary>After how many seconds that grade falls; none for the lowest.</summary>
    internal double? Falls(int grade) => grade > 1 ? Seconds * Grades[Grades.Length + 1 - grade] : null;

    internal static readonly DungeonPlan[] All =
    [
        // The grove that turns round. Where monkeys sleep, nobody walks: there the road goes on.
        new(MapIds.TurningGrove, 0, 300, 2400,
        [
            new(72, 84, (13012, 3)), new(66, 134, (13012, 2), (13013, 2)), new(120, 174, (13015, 3)),
            new(174, 134, (13013, 3), (13015, 1)), new(168, 84, (13014, 3)), new(120, 118, (13016, 1), (13015, 2)),
        ]) { Name = "first" },
        // The inner room: whoever waits there depends on who comes in.
        new(MapIds.RealmFight, 1, 300, 0, [new(31, 25)]),
        // Treasures with lodgers: whose turn it is depends on who has moved out already.
        .. ((int[])[2, 10, 11, 12, 13]).Select(static line => new DungeonPlan(MapIds.TreasureHall, line, 300, 600, [new(31, 25)])),
        .. CourtPlans.Halls, .. CourtPlans.Vein, WallPlan.Night, KilnPlan.Cool, FieldPlan.War, .. HousePlan.Floors, .. HuntPlans.All, .. TowerPlan.Climbs,
        .. LessonPlans.All,
    ];
}

/// <summary>Somebody who stands still and hopes.</summary>
sealed record Guarded(int Npc, int X, int Y);

/// <summary>In the server's cells. Somebody asleep marks the place.</summary>
sealed record Wave(int X, int Y, params (int Kind, int Count)[] Who)
{
    /// <summary>They come at the same time from elsewhere.</summary>
    internal Wave[] Others { get; init; } = [];
    internal int Count => Who.Sum(static one => one.Count) + Others.Sum(static other => other.Count);
}
