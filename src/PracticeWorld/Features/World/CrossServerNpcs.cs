namespace PracticeWorld.Features;

/// <summary>A simulated player from another server, and where he walks.</summary>
sealed record CrossServerNpc(uint Id, string Name, byte Job, ushort Level, uint[] Worn, Place Home)
{
    internal Place At = Home, Goal = Home;
    internal ushort Pace = CrossServerNpcs.Walk;
    internal double Thinks, Strikes;
}

/// <summary>Simulated players from other servers. They walk around, and help heroes who fight a boss nearby.</summary>
sealed class CrossServerNpcs(PracticeServer world, params CrossServerNpc[] all)
{
    internal const ushort Walk = 300, Run = 110;
    /// <summary>In server cells: the distance at which they come to help, their attack distance, and how far they walk around.</summary>
    const float Hears = 60, Arm = 5, Strolls = 10;
    const double StrikesEvery = 2;
    const float Share = 0.35f;

    internal IReadOnlyList<CrossServerNpc> All => all;

    internal void Show(Hero hero)
    {
        foreach (var one in all) hero.Send(NearbyPlayers.Appears(one.Id, one.Name, one.Job, one.Level, HeroHealth.PowerAtLevel(one.Level), one.Pace, one.At, one.Worn));
    }

    /// <summary>Moves them only while a hero is on their map.</summary>
    internal void Move(double seconds)
    {
        if (!world.HeroesOn(all[0].Home).Any()) return;
        foreach (var one in all) Live(one, (float)seconds, Clocks.ExactReal);
    }

    void Live(CrossServerNpc one, float seconds, double now)
    {
        one.At = one.At.MoveTowards(one.Goal, 1000f / one.Pace * seconds);
        var beasts = world.Get<Monsters>();
        if (world.HeroesOn(one.At).FirstOrDefault(hero => beasts.BossTargetOf(hero) is { } prey && prey.DistanceTo(one.Home) <= Hears) is { } friend)
            Help(one, friend, beasts.BossTargetOf(friend)!.Value, now);
        else if (now >= one.Thinks) Go(one, one.Home.RandomNear(Strolls), Walk, now + Chance.Float(6, 14));
    }

    void Help(CrossServerNpc one, Hero friend, Place prey, double now)
    {
        if (one.At.DistanceTo(prey) > Arm)
        {
            if (now >= one.Thinks || one.Pace == Walk) Go(one, one.At.MoveTowards(prey, one.At.DistanceTo(prey) - Arm * 0.7f), Run, now + 0.5);
        }
        else if (now >= one.Strikes)
        {
            one.Strikes = now + StrikesEvery;
            world.Get<Monsters>().AttackTarget(friend, one.Id, Share);
        }
    }

    internal void Go(CrossServerNpc one, Place goal, ushort pace, double until)
    {
        (one.Goal, one.Pace, one.Thinks) = (goal, pace, until);
        foreach (var hero in world.HeroesOn(one.At)) hero.Send(NearbyPlayers.Walks(one.Id, pace, one.At, goal));
    }
}
