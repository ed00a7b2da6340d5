using Vexal.UI;

namespace PracticeWorld.Features;

/// <summary>
/// Simulated friends and guild members who help against a boss. They arrive after some seconds, attack the boss until it is dead, and disappear.
/// </summary>
sealed class BossAssistNpcs : Feature
{
    const int MaxHelpersPerBoss = 2;
    const float MaxStartDistance = 24, Close = 5, DamageFactor = 0.3f;
    const ushort Run = 100;

    sealed class AssistNpc(uint id, PersonInfo who, Hero caller, uint beast)
    {
        internal readonly uint ID = id, BossObjectId = beast;
        internal readonly PersonInfo Person = who;
        internal readonly Hero Caller = caller;
        internal Place Position, Destination;
        internal double ArrivesAt, NextActionAt;
        internal bool IsHere;
    }

    readonly List<AssistNpc> all = [];
    uint last = ObjectIds.BossHelpers.First;

    internal string? GetName(uint id) => all.Find(one => one.ID == id)?.Person.Name;

    /// <summary>Calls helpers to the boss. Returns how many are on their way or already there.</summary>
    internal int CallHelpers(Hero caller, Monsters.Monster monster)
    {
        var free = Free(caller).OrderBy(static _ => Chance.Int(0, 1000)).ToArray();
        int there = all.Count(one => one.BossObjectId == monster.ID);
        foreach (var who in free.Take(MaxHelpersPerBoss - there))
            all.Add(new(++last, who, caller, monster.ID) { ArrivesAt = Clocks.ExactReal + Chance.Float(3, 8) });
        return all.Count(one => one.BossObjectId == monster.ID);
    }

    IEnumerable<PersonInfo> Free(Hero caller) =>
        World.Get<PlayerDirectory>().GetAll(caller)
            .Where(one => one is { IsSimulated: true, IsOnline: true } && !all.Exists(other => other.Person.ID == one.ID)
        && (Friends.Is(caller, GroupType.Friend, one.ID) || World.Get<Guilds>().GetGuild(caller)?.GetMember(one.ID) is not null));

    public override void OnMapEntered(Hero hero) { foreach (var npc in all) if (npc.IsHere && npc.Position.Map == hero.MapID && npc.Position.InstanceId == hero.InstanceId) Show(hero, npc); }

    static void Show(Hero hero, AssistNpc npc) =>
        hero.Send(NearbyPlayers.CreatePlayerRecord(npc.ID, npc.Person.Name, npc.Person.Job, npc.Caller.Level,
            HeroHealth.PowerAtLevel(npc.Caller.Level), Run, npc.Position, GuildDungeon.DefaultEquipment(npc.Person.Job)));

    public override void OnUpdate(double seconds)
    {
        double now = Clocks.ExactReal;
        foreach (var npc in all.ToArray())
        {
            var monster = World.Get<Monsters>().Find(npc.BossObjectId);
            if (monster is null || !npc.Caller.IsInWorld
                || Place.Of(npc.Caller).DistanceTo(monster.Position) > MaxStartDistance * 2) RemoveHelper(npc);
            else if (npc.IsHere) Act(npc, monster, (float)seconds, now);
            else if (now >= npc.ArrivesAt)
            {
                (npc.IsHere, npc.Position) = (true, Place.Of(npc.Caller).RandomNear(MaxStartDistance / 2));
                npc.Destination = npc.Position;
                foreach (var hero in World.HeroesOn(npc.Position)) Show(hero, npc);
            }
        }
    }

    void Act(AssistNpc npc, Monsters.Monster monster, float seconds, double now)
    {
        npc.Position = npc.Position.MoveTowards(npc.Destination, 1000f / Run * seconds);
        if (now < npc.NextActionAt) return;
        npc.NextActionAt = now + Chance.Float(1, 1.8f);
        if (npc.Position.DistanceTo(monster.Position) <= Close + 1) World.Get<Monsters>().AttackTarget(npc.Caller, monster, npc.ID, DamageFactor);
        else
        {
            npc.Destination = npc.Position.MoveTowards(monster.Position, npc.Position.DistanceTo(monster.Position) - Close);
            foreach (var hero in World.HeroesOn(npc.Position)) hero.Send(NearbyPlayers.CreateMoveRecord(npc.ID, Run, npc.Position, npc.Destination));
        }
    }

    void RemoveHelper(AssistNpc npc)
    {
        all.Remove(npc);
        if (npc.IsHere) foreach (var hero in World.HeroesOn(npc.Position)) hero.Send(new H0405_tagPlayerDisappear { Players = [npc.ID] });
    }
}
