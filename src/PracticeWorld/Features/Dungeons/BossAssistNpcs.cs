using Vexal.UI;

namespace PracticeWorld.Features;

/// <summary>
/// Simulated friends and guild members who help against a boss. They arrive after some seconds, attack the boss until it is dead, and disappear.
/// They wait while the boss can't attack their hero, for example because he is dead. It doesn't attack them, so they would win without him.
/// </summary>
sealed class BossAssistNpcs : Feature
{
    const int MaxHelpersPerBoss = 2;
    const float MaxCallerDistance = 48, ArrivalDistance = 12, AttackRange = 5, DamageFactor = 0.3f;
    const ushort MillisecondsPerCell = 100;

    sealed class AssistNpc(uint id, PersonInfo person, Hero caller, uint bossObjectId)
    {
        internal readonly uint ID = id, BossObjectId = bossObjectId;
        internal readonly PersonInfo Person = person;
        internal readonly Hero Caller = caller;
        internal Place Position, Destination;
        internal double ArrivesAt, NextActionAt;
        internal bool IsHere;
    }

    readonly List<AssistNpc> npcs = [];
    uint lastObjectId = ObjectIds.BossHelpers.First;

    internal string? GetName(uint id) => npcs.Find(one => one.ID == id)?.Person.Name;

    /// <summary>Calls helpers to the boss. Returns how many are on their way or already there.</summary>
    internal int CallHelpers(Hero caller, Monsters.Monster monster)
    {
        var available = GetAvailableHelpers(caller).OrderBy(static _ => Chance.Int(0, 1000)).ToArray();
        int calledCount = npcs.Count(one => one.BossObjectId == monster.ID);
        foreach (var person in available.Take(MaxHelpersPerBoss - calledCount))
            npcs.Add(new(++lastObjectId, person, caller, monster.ID) { ArrivesAt = Clocks.ExactReal + Chance.Float(3, 8) });
        return npcs.Count(one => one.BossObjectId == monster.ID);
    }

    IEnumerable<PersonInfo> GetAvailableHelpers(Hero caller) =>
        World.Get<PlayerDirectory>().GetAll(caller)
            .Where(one => one is { IsSimulated: true, IsOnline: true } && !npcs.Exists(other => other.Person.ID == one.ID)
        && (Friends.IsInList(caller, GroupType.Friend, one.ID) || World.Get<Guilds>().GetGuild(caller)?.GetMember(one.ID) is not null));

    public override void OnMapEntered(Hero hero)
    {
        foreach (var npc in npcs) if (npc.IsHere && npc.Position.Map == hero.MapID && npc.Position.InstanceId == hero.InstanceId) Show(hero, npc);
    }

    static void Show(Hero hero, AssistNpc npc) =>
        hero.Send(NearbyPlayers.CreatePlayerRecord(npc.ID, npc.Person.Name, npc.Person.Job, npc.Person.Level,
            npc.Person.Power, MillisecondsPerCell, npc.Position, GuildDungeon.DefaultEquipment(npc.Person.Job)));

    public override void OnUpdate(double seconds)
    {
        double now = Clocks.ExactReal;
        foreach (var npc in npcs.ToArray())
        {
            var monster = World.Get<Monsters>().Find(npc.BossObjectId);
            if (monster is null || !IsAtBoss(npc.Caller, monster) && !monster.HasDefeatedHero) RemoveHelper(npc);
            else if (!World.Get<Monsters>().CanBeTarget(monster, npc.Caller)) continue;
            else if (npc.IsHere) Act(npc, monster, (float)seconds, now);
            else if (now >= npc.ArrivesAt)
            {
                (npc.IsHere, npc.Position) = (true, Place.Of(npc.Caller).RandomNear(ArrivalDistance));
                npc.Destination = npc.Position;
                foreach (var hero in World.HeroesOn(npc.Position)) Show(hero, npc);
            }
        }
    }

    /// <summary>In a dungeon the hero can call from its entrance, which may be far from the boss.</summary>
    static bool IsAtBoss(Hero caller, Monsters.Monster monster) => caller.IsInWorld && caller.InstanceId == monster.Home.InstanceId
        && (caller.InstanceId != 0 || Place.Of(caller).DistanceTo(monster.Position) <= MaxCallerDistance);

    void Act(AssistNpc npc, Monsters.Monster monster, float seconds, double now)
    {
        npc.Position = npc.Position.MoveTowards(npc.Destination, 1000f / MillisecondsPerCell * seconds);
        if (now < npc.NextActionAt) return;
        npc.NextActionAt = now + Chance.Float(1, 1.8f);
        if (npc.Position.DistanceTo(monster.Position) <= AttackRange + 1)
            World.Get<Monsters>().AttackTarget(npc.Caller, monster, npc.ID, DamageFactor, npc.Person.Job);
        else
        {
            npc.Destination = npc.Position.MoveTowards(monster.Position, npc.Position.DistanceTo(monster.Position) - AttackRange);
            foreach (var hero in World.HeroesOn(npc.Position))
                hero.Send(NearbyPlayers.CreateMoveRecord(npc.ID, MillisecondsPerCell, npc.Position, npc.Destination));
        }
    }

    void RemoveHelper(AssistNpc npc)
    {
        npcs.Remove(npc);
        if (npc.IsHere) foreach (var hero in World.HeroesOn(npc.Position)) hero.Send(new H0405_tagPlayerDisappear { Players = [npc.ID] });
    }
}
