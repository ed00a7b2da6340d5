using PracticeWorld.Features;

namespace PracticeWorld.Dungeons;

/// <summary>
/// Boss fights of the hazy region. Each demon king is invulnerable until its own condition is met; the giant hen is a fight for teams.
/// </summary>
sealed class HazyRegionPlans : IDungeonPlans
{
    public IEnumerable<DungeonPlan> Plans =>
    [
        new DemonKingFight(0, [new(150, 150, (DemonKingFight.ClockKingNpcId, 1))],
        static (world, hero, instanceId) => new ClockKing(world, hero, instanceId))
        {
            EntryPoint = (150, 108),
        },
        new DemonKingFight(1, [new(164, 188, (DemonKingFight.CupKingNpcId, 1))],
            static (world, hero, instanceId) => new CupKing(world, hero, instanceId)) { EntryPoint = (180, 168) },
        new DemonKingFight(2, [new(230, 246, (DemonKingFight.CoatKingNpcId, 1))],
            static (world, hero, instanceId) => new CoatKing(world, hero, instanceId)) { EntryPoint = (216, 208) },
        new GiantHenFight(),
    ];
}

/// <summary>
/// A fight of the hazy region. The hero can enter while today's event for it is open. It gives its rewards once, and its monsters give no
/// experience.
/// </summary>
abstract record HazyRegionPlan : DungeonPlan
{
    protected HazyRegionPlan(int map, int line, int seconds, MonsterWave[] waves) : base(map, line, seconds, 0, waves) =>
        (CostsVisit, RefundsVisit, Grades) = (false, false, []);

    protected int GetIncidentId(Hero hero) => HazyRegion.GetIncidentIn(hero, Map, Line);

    internal override bool CanEnter(PracticeServer world, Hero hero) => GetIncidentId(hero) > 0;
    internal override NPCConfig ScaleMonster(NPCConfig row, Hero hero, double teamSize) => MonsterScaling.ScaleTo(hero.Level, row);
    internal override uint GetExp(Hero hero, int grade) => HazyRegion.GetExp(hero, GetIncidentId(hero));
    internal override IEnumerable<Gift> GetRewards(PracticeServer world, Hero hero, int grade) =>
        world.Get<HazyRegion>().Finish(hero, GetIncidentId(hero));
}

sealed record DemonKingFight(int Line, MonsterWave[] Waves, Func<PracticeServer, Hero, int, DungeonMechanic> MechanicFactory)
    : HazyRegionPlan(MapIds.HazyDemonKing, Line, 300, Waves)
{
    internal const int ClockKingNpcId = 15231, CupKingNpcId = 15232, CoatKingNpcId = 15233;

    internal override DungeonMechanic? CreateMechanic(PracticeServer world, Hero hero, int instanceId) => MechanicFactory(world, hero, instanceId);
    internal override void OnWon(PracticeServer world, Hero hero, Dictionary<string, object> dictionary) => dictionary["ownerName"] = hero.Name;
}

/// <summary>The hen gets stronger with each team member. Players without a hen event of their own can help in a friend's team.</summary>
sealed record GiantHenFight() : HazyRegionPlan(MapIds.HazyIncident, 0, 480, [new(120, 108, (HenNpcId, 1))])
{
    const int HenNpcId = 15241;
    const double HealthPerExtraPlayer = 0.7;

    internal override bool CanEnter(PracticeServer world, Hero hero) => base.CanEnter(world, hero)
        || world.Get<Teams>().GetTeam(hero) is { Members.Count: > 1 } team && team.Leader != hero.ID;
    internal override NPCConfig ScaleMonster(NPCConfig row, Hero hero, double teamSize) =>
        MonsterScaling.ScaleTo(hero.Level, row, 1 + HealthPerExtraPlayer * (teamSize - 1));
    internal override DungeonMechanic? CreateMechanic(PracticeServer world, Hero hero, int instanceId) => new(world, hero, instanceId);
    internal override void OnWon(PracticeServer world, Hero hero, Dictionary<string, object> dictionary) => Notices.Send(hero, "Mist_Morning");
}

/// <summary>A boss that can't be hurt until its condition is met. Each derived class has another condition.</summary>
abstract class InvulnerableKing(PracticeServer world, Hero hero, int instanceId, int npcId) : DungeonMechanic(world, hero, instanceId)
{
    const double InvulnerableBuffSeconds = 600;

    protected bool IsVulnerable { get; private set; }
    protected int Progress { get; set; }
    bool isMissionSent = true;

    protected Monsters.Monster? King => Monsters.FindBoss(npcId, instanceId);
    /// <summary>The NPC id that the client shows as the goal of the first step.</summary>
    protected virtual int GoalNpcId => npcId;
    protected abstract bool IsConditionMet(double now);

    internal override void OnWaveStarted(double now)
    {
        if (King is { } king)
            world.Get<Statuses>().Add(king.ID, GameObjType.gotNPC, hero.MapID, Features.Statuses.InvulnerableBuff, InvulnerableBuffSeconds);
    }

    protected void RequestMissionUpdate() => isMissionSent = false;

    internal override bool OnUpdate(double now)
    {
        if (!IsVulnerable && King is { } king && IsConditionMet(now))
        {
            (IsVulnerable, isMissionSent) = (true, false);
            world.Get<Statuses>().Remove(king.ID, Features.Statuses.InvulnerableBuff);
            Notices.Send(hero, $"Mist_Now_{npcId}");
            OnVulnerable(king);
        }
        (bool isChanged, isMissionSent) = (!isMissionSent, true);
        return isChanged;
    }

    /// <summary>Called when the boss can be hurt from now on.</summary>
    protected virtual void OnVulnerable(Monsters.Monster king) { }

    internal override void FillMission(Dictionary<string, object> dictionary)
    {
        dictionary["step"] = IsVulnerable ? 2 : 1;
        dictionary["npc"] = new[] { new Dictionary<string, int> { ["NPCID"] = GoalNpcId, ["killCnt"] = IsVulnerable ? 0 : Progress } };
    }
}

/// <summary>Can be hurt after the hero has wound three clocks.</summary>
sealed class ClockKing(PracticeServer world, Hero hero, int instanceId) : InvulnerableKing(world, hero, instanceId, DemonKingFight.ClockKingNpcId)
{
    const int ClockNpcId = 15236;
    readonly List<(int X, int Y)> clocksToWind = [(168, 160), (140, 124), (156, 186)];

    protected override int GoalNpcId => ClockNpcId;
    internal override IEnumerable<(int Kind, Place At)> GetGatherables =>
        IsVulnerable ? [] : clocksToWind.Select(place => (ClockNpcId, PlaceAt(place.X, place.Y)));

    internal override void OnActivity(HeroActivity activity, int targetId)
    {
        if (activity != HeroActivity.Gathered || targetId != ClockNpcId || clocksToWind.Count == 0) return;
        clocksToWind.Remove(clocksToWind.MinBy(place => PlaceAt(place.X, place.Y).DistanceTo(Place.Of(hero))));
        Progress++;
        RequestMissionUpdate();
        world.Get<Gatherings>().UpdateFor(hero);
    }

    protected override bool IsConditionMet(double now) => clocksToWind.Count == 0;
}

/// <summary>Can be hurt after the hero has dodged its attack three times.</summary>
sealed class CupKing(PracticeServer world, Hero hero, int instanceId) : InvulnerableKing(world, hero, instanceId, DemonKingFight.CupKingNpcId)
{
    const int RequiredDodges = 3;

    internal override void OnActivity(HeroActivity activity, int targetId)
    {
        if (activity != HeroActivity.DodgedSkill || targetId != DemonKingFight.CupKingNpcId || IsVulnerable) return;
        Progress++;
        RequestMissionUpdate();
        if (Progress < RequiredDodges) Notices.Send(hero, "Mist_Cup", $"{RequiredDodges - Progress}");
    }

    protected override bool IsConditionMet(double now) => Progress >= RequiredDodges;
}

/// <summary>
/// At first the boss is only a coat that throws luggage. It can be hurt after 40 seconds, or when its herald is dead. Each time the hero
/// interrupts the herald, that takes 10 seconds less.
/// </summary>
sealed class CoatKing(PracticeServer world, Hero hero, int instanceId) : InvulnerableKing(world, hero, instanceId, DemonKingFight.CoatKingNpcId)
{
    const int HeraldNpcId = 15235, ThrowSkill = 9721;
    const double HeraldSeconds = 40, SecondsPerInterrupt = 10;
    double vulnerableAt;
    uint heraldObjectId;

    protected override int GoalNpcId => HeraldNpcId;

    internal override void OnWaveStarted(double now)
    {
        base.OnWaveStarted(now);
        vulnerableAt = now + HeraldSeconds;
        if (King is { } coat) (coat.Config.Skill2, coat.Config.Skill3, coat.Config.Skill4) = (ThrowSkill, 0, 0);
        if (ServerTables<NPCConfig>.Get(HeraldNpcId) is { } row)
            heraldObjectId = Monsters.SpawnFor(MonsterScaling.ScaleTo(hero.Level, row), PlaceAt(226, 242), this).ID;
    }

    internal override void OnActivity(HeroActivity activity, int targetId)
    {
        if (activity == HeroActivity.Interrupted && targetId == HeraldNpcId) vulnerableAt -= SecondsPerInterrupt;
    }

    protected override bool IsConditionMet(double now) => now >= vulnerableAt || Monsters.Find(heraldObjectId) is null;

    protected override void OnVulnerable(Monsters.Monster king)
    {
        var originalRow = ServerTables<NPCConfig>.Get(DemonKingFight.CoatKingNpcId)!;
        (king.Config.Skill2, king.Config.Skill3, king.Config.Skill4) = (originalRow.Skill2, originalRow.Skill3, originalRow.Skill4);
    }
}
