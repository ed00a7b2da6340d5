using PracticeWorld.Features;

namespace PracticeWorld.Dungeons;

/// <summary>Dungeons that belong together. Each such class is found by itself.</summary>
interface IDungeonPlans
{
    IEnumerable<DungeonPlan> Plans { get; }
}

/// <summary>
/// How a line of a dungeon goes: who waits where, wave after wave, and how long there is time. One with rules of its own derives from this:
/// whom it admits, who waits for that hero, what he has won, and where the way leads on.
/// </summary>
record DungeonPlan(int Map, int Line, int Seconds, int Exp, MonsterWave[] Waves)
{
    /// <summary>What the story calls the dungeon.</summary>
    internal string Name { get; init; } = "";
    /// <summary>What it counts for, beside being a dungeon that was won.</summary>
    internal HeroActivity? CountsAs { get; init; }
    /// <summary>Whom the hero guards. Beasts come for them, and the dungeon is lost with the last one.</summary>
    internal GuardedNpc[] Guarded { get; init; } = [];
    /// <summary>The hero sets up watchmen and calls each wave himself.</summary>
    internal bool PlacesGuards { get; init; }
    /// <summary>Heroes contend for the highest score; there are no grades, and what it brought is told at home.</summary>
    internal bool HasRival { get; init; }
    /// <summary>A floor of a house: the room in which the hero arrives, and where all of it happens.</summary>
    internal (int X, int Y)? RoomCentre { get; init; }
    /// <summary>Where one arrives, if not where the map says. Nobody marks the way then.</summary>
    internal (int X, int Y)? EntryPoint { get; init; }
    /// <summary>What it brings lies on the ground for a while, and nobody counts it.</summary>
    internal bool DropsRewards { get; init; }
    /// <summary>Going in takes a visit of the day and its tickets; whoever loses his line inside has them back.</summary>
    internal bool CostsVisit { get; init; } = true;
    internal bool RefundsVisit { get; init; } = true;
    /// <summary>Shares of the time within which a run is worth a grade, from the best on.</summary>
    internal float[] Grades { get; init; } = [0.4f, 0.55f, 0.7f, 0.85f];

    /// <summary>From 1, the lowest; 0 where there are none.</summary>
    internal int GetGrade(double seconds) => Grades.Length == 0 ? 0 : Grades.Length + 1 - Grades.Count(share => seconds > Seconds * share);
    /// <summary>After how many seconds that grade falls; none for the lowest.</summary>
    internal double? SecondsForGrade(int grade) => grade > 1 ? Seconds * Grades[Grades.Length + 1 - grade] : null;

    /// <summary>Whether it is his turn there. His level, visits and tickets are looked up in the dungeon's row.</summary>
    internal virtual bool CanEnter(PracticeServer world, Hero hero) => true;
    internal virtual MonsterWave[] GetWaves(PracticeServer world, Hero hero) => Waves;
    /// <summary>
    /// The monster's row for this hero and a team of that size. No monster has a higher level than the hero, so a dungeon can be won at its door.
    /// </summary>
    internal virtual NPCConfig ScaleMonster(NPCConfig row, Hero hero, double heads) =>
        row.NPCLV > hero.Level ? MonsterScaling.ScaleTo(hero.Level, row) : row;
    internal virtual DungeonMechanic? CreateMechanic(PracticeServer world, Hero hero, int hall) => null;
    /// <summary>He has won, and nothing is counted yet. What his windows are to read may be told along.</summary>
    internal virtual void OnWon(PracticeServer world, Hero hero, Dictionary<string, object> told) { }
    /// <summary>What he learns there, beside what each beast teaches.</summary>
    internal virtual uint GetExp(Hero hero, int grade) => (uint)(Exp * (hero.Level + 5) / 20 * (grade + 5) / 10);
    /// <summary>What he takes home; also whoever only sends his shadow.</summary>
    internal virtual IEnumerable<Gift> GetRewards(PracticeServer world, Hero hero, int grade) => Features.Dungeons.GetShownRewards(hero, this);

    /// <summary>Where the way leads on without another visit, now that he has won or lost.</summary>
    internal virtual DungeonPlan? GetNextPlan(PracticeServer world, Hero hero, bool won) => null;
    /// <summary>The next fight comes to the hero, who stays where he is.</summary>
    internal virtual bool NextFightIsHere => false;
    /// <summary>How a client asks for this one as the next.</summary>
    internal virtual bool IsRequestedBy(CA508_tagCMDoFBAction wish) => wish.ActionType == 1 && wish.ActionInfo == Line;

    internal DungeonPlan ForHero(PracticeServer world, Hero hero) => this with { Waves = GetWaves(world, hero) };
    internal static DungeonPlan? Find(int map, int line) => Array.Find(All, plan => plan.Map == map && plan.Line == line);

    internal static readonly DungeonPlan[] All =
    [
        .. from type in typeof(DungeonPlan).Assembly.GetTypes()
           where type.IsClass && type.IsAssignableTo(typeof(IDungeonPlans))
           orderby type.Name
           from plan in ((IDungeonPlans)Activator.CreateInstance(type, nonPublic: true)!).Plans
           select plan,
    ];
}

/// <summary>Somebody who stands still and hopes.</summary>
sealed record GuardedNpc(int Npc, int X, int Y);

/// <summary>In the server's cells. Somebody asleep marks the place.</summary>
sealed record MonsterWave(int X, int Y, params (int Kind, int Count)[] Who)
{
    /// <summary>They come at the same time from elsewhere.</summary>
    internal MonsterWave[] Others { get; init; } = [];
    internal int Count => Who.Sum(static one => one.Count) + Others.Sum(static other => other.Count);
}
