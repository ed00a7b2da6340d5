using Vexal.UI;

namespace PracticeWorld.Features;

/// <summary>
/// Simulated friends and guild members who help against a boss. They arrive after some seconds, attack the boss until it is dead, and disappear.
/// </summary>
sealed class BossAssistNpcs : Feature
{
    const uint FirstObjectId = 3_980_000;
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
    uint last = FirstObjectId;

    internal string? GetName(uint id) => all.Find(one => one.ID == id)?.Person.Name;

    /// <summary>Calls helpers to the boss. Returns how many are on their way or already there.</summary>
    internal int CallHelpers(Hero caller, Monsters.Monster beast)
    {
        var free = Free(caller).OrderBy(static _ => Chance.Int(0, 1000)).ToArray();
        int there = all.Count(one => one.BossObjectId == beast.ID);
        foreach (var who in free.Take(MaxHelpersPerBoss - there))
            all.Add(new(++last, who, caller, beast.ID) { ArrivesAt = Clocks.ExactReal + Chance.Float(3, 8) });
        return all.Count(one => one.BossObjectId == beast.ID);
    }

    IEnumerable<PersonInfo> Free(Hero caller) => World.Get<PlayerDirectory>().GetAll(caller).Where(one => one is { IsSimulated: true, IsOnline: true } && !all.Exists(other => other.Person.ID == one.ID)
        && (Friends.Is(caller, GroupType.Friend, one.ID) || World.Get<Guilds>().GetGuild(caller)?.GetMember(one.ID) is not null));

    public override void OnMapEntered(Hero hero) { foreach (var one in all) if (one.IsHere && one.Position.Map == hero.MapID && one.Position.InstanceId == hero.InstanceId) Show(hero, one); }

    static void Show(Hero hero, AssistNpc one) =>
        hero.Send(NearbyPlayers.CreatePlayerRecord(one.ID, one.Person.Name, one.Person.Job, one.Caller.Level, HeroHealth.PowerAtLevel(one.Caller.Level), Run, one.Position, GuildDungeon.DefaultEquipment(one.Person.Job)));

    public override void OnUpdate(double seconds)
    {
        double now = Clocks.ExactReal;
        foreach (var one in all.ToArray())
        {
            var beast = World.Get<Monsters>().Find(one.BossObjectId);
            if (beast is null || !one.Caller.IsInWorld || Place.Of(one.Caller).DistanceTo(beast.Position) > MaxStartDistance * 2) RemoveHelper(one);
            else if (one.IsHere) Act(one, beast, (float)seconds, now);
            else if (now >= one.ArrivesAt)
            {
                (one.IsHere, one.Position) = (true, Place.Of(one.Caller).RandomNear(MaxStartDistance / 2));
                one.Destination = one.Position;
                foreach (var hero in World.HeroesOn(one.Position)) Show(hero, one);
            }
        }
    }

    void Act(AssistNpc one, Monsters.Monster beast, float seconds, double now)
    {
        one.Position = one.Position.MoveTowards(one.Destination, 1000f / Run * seconds);
        if (now < one.NextActionAt) return;
        one.NextActionAt = now + Chance.Float(1, 1.8f);
        if (one.Position.DistanceTo(beast.Position) <= Close + 1) World.Get<Monsters>().AttackTarget(one.Caller, beast, one.ID, DamageFactor);
        else
        {
            one.Destination = one.Position.MoveTowards(beast.Position, one.Position.DistanceTo(beast.Position) - Close);
            foreach (var hero in World.HeroesOn(one.Position)) hero.Send(NearbyPlayers.CreateMoveRecord(one.ID, Run, one.Position, one.Destination));
        }
    }

    void RemoveHelper(AssistNpc one)
    {
        all.Remove(one);
        if (one.IsHere) foreach (var hero in World.HeroesOn(one.Position)) hero.Send(new H0405_tagPlayerDisappear { Players = [one.ID] });
    }
}
