using Vexal.UI;

namespace PracticeWorld.Features;

/// <summary>
/// Simulated friends and guild members who help against a boss. They arrive after some seconds, attack the boss until it is dead, and disappear.
/// </summary>
sealed class BossAssistNpcs : Feature
{
    const uint FirstId = 3_980_000;
    const int Most = 2;
    const float Far = 24, Close = 5, Share = 0.3f;
    const ushort Run = 100;

    sealed class AssistNpc(uint id, PersonInfo who, Hero caller, uint beast)
    {
        internal readonly uint ID = id, Beast = beast;
        internal readonly PersonInfo Who = who;
        internal readonly Hero Caller = caller;
        internal Place At, Goal;
        internal double Comes, Acts;
        internal bool IsHere;
    }

    readonly List<AssistNpc> all = [];
    uint last = FirstId;

    internal string? NameOf(uint id) => all.Find(one => one.ID == id)?.Who.Name;

    /// <summary>Calls helpers to the boss. Returns how many are on their way or already there.</summary>
    internal int Come(Hero caller, Monsters.Monster beast)
    {
        var free = Free(caller).OrderBy(static _ => Chance.Int(0, 1000)).ToArray();
        int there = all.Count(one => one.Beast == beast.ID);
        foreach (var who in free.Take(Most - there))
            all.Add(new(++last, who, caller, beast.ID) { Comes = Clocks.ExactReal + Chance.Float(3, 8) });
        return all.Count(one => one.Beast == beast.ID);
    }

    IEnumerable<PersonInfo> Free(Hero caller) => World.Get<PlayerDirectory>().GetAll(caller).Where(one => one is { IsNeighbour: true, IsHere: true } && !all.Exists(other => other.Who.ID == one.ID)
        && (Friends.Is(caller, GroupType.Friend, one.ID) || World.Get<Guilds>().Of(caller)?.Of(one.ID) is not null));

    public override void OnMapEntered(Hero hero) { foreach (var one in all) if (one.IsHere && one.At.Map == hero.MapID && one.At.InstanceId == hero.InstanceId) Show(hero, one); }

    static void Show(Hero hero, AssistNpc one) =>
        hero.Send(NearbyPlayers.Appears(one.ID, one.Who.Name, one.Who.Job, one.Caller.Level, HeroHealth.PowerAtLevel(one.Caller.Level), Run, one.At, GuildDungeon.DefaultEquipment(one.Who.Job)));

    public override void OnUpdate(double seconds)
    {
        double now = Clocks.ExactReal;
        foreach (var one in all.ToArray())
        {
            var beast = World.Get<Monsters>().Find(one.Beast);
            if (beast is null || !one.Caller.IsInWorld || Place.Of(one.Caller).DistanceTo(beast.At) > Far * 2) Go(one);
            else if (one.IsHere) Act(one, beast, (float)seconds, now);
            else if (now >= one.Comes)
            {
                (one.IsHere, one.At) = (true, Place.Of(one.Caller).RandomNear(Far / 2));
                one.Goal = one.At;
                foreach (var hero in World.HeroesOn(one.At)) Show(hero, one);
            }
        }
    }

    void Act(AssistNpc one, Monsters.Monster beast, float seconds, double now)
    {
        one.At = one.At.MoveTowards(one.Goal, 1000f / Run * seconds);
        if (now < one.Acts) return;
        one.Acts = now + Chance.Float(1, 1.8f);
        if (one.At.DistanceTo(beast.At) <= Close + 1) World.Get<Monsters>().AttackTarget(one.Caller, beast, one.ID, Share);
        else
        {
            one.Goal = one.At.MoveTowards(beast.At, one.At.DistanceTo(beast.At) - Close);
            foreach (var hero in World.HeroesOn(one.At)) hero.Send(NearbyPlayers.Walks(one.ID, Run, one.At, one.Goal));
        }
    }

    void Go(AssistNpc one)
    {
        all.Remove(one);
        if (one.IsHere) foreach (var hero in World.HeroesOn(one.At)) hero.Send(new H0405_tagPlayerDisappear { Players = [one.ID] });
    }
}
