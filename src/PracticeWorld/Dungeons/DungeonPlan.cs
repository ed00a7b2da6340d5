using PracticeWorld.Features;

namespace PracticeWorld.Dungeons;

/// <summary>Plans of related dungeons. <see cref="DungeonPlan.All"/> finds all classes that implement this.</summary>
interface IDungeonPlans
{
    IEnumerable<DungeonPlan> Plans { get; }
}

/// <summary>
/// How one line (variant) of a dungeon runs: its waves of monsters, its time limit in seconds and its experience. Dungeons with rules of their
/// own derive from this and override who can enter, who the monsters are, what the rewards are and which fight comes next.
/// </summary>
record DungeonPlan(int Map, int Line, int Seconds, int Exp, MonsterWave[] Waves)
{
    /// <summary>The name by which quests refer to the dungeon. Empty if no quest needs it.</summary>
    internal string Name { get; init; } = "";
    /// <summary>An additional activity that a victory counts as.</summary>
    internal HeroActivity? CountsAs { get; init; }
    /// <summary>NPCs that the hero protects. Monsters attack them, and the dungeon is lost when all of them are dead.</summary>
    internal GuardedNpc[] Guarded { get; init; } = [];
    /// <summary>The hero places guards and starts each wave himself.</summary>
    internal bool PlacesTowers { get; init; }
    /// <summary>The hero competes with a rival for the higher score. There are no grades, and the result is shown after the hero has left.</summary>
    internal bool HasRival { get; init; }
    /// <summary>Centre of the room in which the whole fight takes place, or null if the dungeon is larger than one room.</summary>
    internal (int X, int Y)? RoomCentre { get; init; }
    /// <summary>Where the hero enters, if not at the map's spawn point. Such dungeons show no markers on the way to the next wave.</summary>
    internal (int X, int Y)? EntryPoint { get; init; }
    /// <summary>Rewards are dropped on the ground instead of being listed in the result window.</summary>
    internal bool DropsRewards { get; init; }
    /// <summary>Whether entering costs one of the day's visits and a ticket.</summary>
    internal bool CostsVisit { get; init; } = true;
    /// <summary>Whether a player who loses his connection inside gets his visit and ticket back.</summary>
    internal bool RefundsVisit { get; init; } = true;
    /// <summary>
    /// Additional health of the monsters for each further hero of a team, as a share. The simulated helpers of a single hero don't count.
    /// </summary>
    internal double HealthPerExtraHero { get; init; }
    /// <summary>The player can shop at the entrance: the clock starts when a hero leaves it.</summary>
    internal bool ClockWaitsAtEntrance { get; init; }
    /// <summary>Time limits of the grades as shares of <see cref="Seconds"/>, the best grade first.</summary>
    internal float[] Grades { get; init; } = [0.4f, 0.55f, 0.7f, 0.85f];

    /// <summary>The grade for a run of that many seconds. 1 is the lowest; 0 if the dungeon has no grades.</summary>
    internal int GetGrade(double seconds) => Grades.Length == 0 ? 0 : Grades.Length + 1 - Grades.Count(share => seconds > Seconds * share);
    /// <summary>The time after which this grade can't be reached any more, or null for the lowest grade.</summary>
    internal double? SecondsForGrade(int grade) => grade > 1 ? Seconds * Grades[Grades.Length + 1 - grade] : null;

    /// <summary>Conditions of this dungeon beyond its table row. The caller checks level, visits and tickets.</summary>
    internal virtual bool CanEnter(PracticeServer world, Hero hero) => true;
    internal virtual MonsterWave[] GetWaves(PracticeServer world, Hero hero) => Waves;
    /// <summary>
    /// Adapts a monster to the hero and the size of his team. Monsters never have a higher level than the hero, so he can win at the level at
    /// which he may first enter.
    /// </summary>
    internal virtual NPCConfig ScaleMonster(NPCConfig row, Hero hero, double teamSize) =>
        row.NPCLV > hero.Level ? MonsterScaling.ScaleTo(hero.Level, row) : row;
    internal virtual DungeonMechanic? CreateMechanic(PracticeServer world, Hero hero, int instanceId) => null;
    /// <summary>
    /// Called after a victory, before it is counted. The dictionary becomes the result record; entries that are added here reach the client's
    /// result window.
    /// </summary>
    internal virtual void OnWon(PracticeServer world, Hero hero, Dictionary<string, object> dictionary) { }
    /// <summary>Experience for the victory, in addition to that of each monster.</summary>
    internal virtual uint GetExp(Hero hero, int grade) => (uint)(Exp * (hero.Level + 5) / 20 * (grade + 5) / 10);
    /// <summary>Rewards of a victory. Heroes who clear the dungeon without playing it (sweep) get them too.</summary>
    internal virtual IEnumerable<Gift> GetRewards(PracticeServer world, Hero hero, int grade) => Features.Dungeons.GetShownRewards(hero, this);

    /// <summary>The fight that can follow without another visit, or null.</summary>
    internal virtual DungeonPlan? GetNextPlan(PracticeServer world, Hero hero, bool won) => null;
    /// <summary>The next fight takes place in the same room, so the hero isn't moved.</summary>
    internal virtual bool NextFightIsHere => false;
    /// <summary>Whether the client's request asks for this plan as the next fight.</summary>
    internal virtual bool IsRequestedBy(CA508_tagCMDoFBAction request) => request.ActionType == 1 && request.ActionInfo == Line;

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

/// <summary>An NPC that the hero protects, and its position.</summary>
sealed record GuardedNpc(int Npc, int X, int Y);

/// <summary>
/// One wave of monsters with its position in server cells. The client gets a marker NPC at that position, to which it leads the hero.
/// </summary>
sealed record MonsterWave(int X, int Y, params (int Kind, int Count)[] Monsters)
{
    /// <summary>Groups that appear at the same time at other positions.</summary>
    internal MonsterWave[] OtherGroups { get; init; } = [];
    internal int Count => Monsters.Sum(static one => one.Count) + OtherGroups.Sum(static other => other.Count);
}
