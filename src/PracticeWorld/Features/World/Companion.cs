namespace PracticeWorld.Features;

/// <summary>Somebody at a hero's side: he keeps up with him, runs to whoever fights with him, and strikes.</summary>
sealed class Companion(uint id, Hero master, float share, double strikesEvery)
{
    const ushort Run = 100;
    /// <summary>Cells: so far he lets the hero go, so near he comes; and how near he must be to strike.</summary>
    const float Strays = 6, Heel = 3, Underfoot = 1.5f, Close = 4;
    const double Steps = 0.4;

    internal uint ID { get; } = id;
    internal Hero Master { get; } = master;
    internal Place At = Place.Of(master);
    Place goal;
    double thinks, strikes;

    internal void Live(PracticeServer world, float seconds, double now)
    {
        var home = Place.Of(Master);
        if (At.Map != home.Map || At.Hall != home.Hall) (At, goal) = (home, home);
        if (goal.Map != At.Map) goal = At;
        At = At.Towards(goal, 1000f / Run * seconds);
        if (world.Get<Monsters>().Prey(Master) is { } prey)
        {
            if (At.To(prey) > Close) Go(world, prey, Close * 0.6f, now);
            else if (now >= strikes)
            {
                strikes = now + strikesEvery;
                world.Get<Monsters>().Help(Master, ID, share);
            }
        }
        else if (At.To(home) > Strays) Go(world, home, Heel, now);
        else if (At.To(home) < Underfoot) Go(world, home.Around(Heel), 0, now);
    }

    void Go(PracticeServer world, Place to, float keeps, double now)
    {
        if (now < thinks) return;
        thinks = now + Steps;
        goal = At.Towards(to, Math.Max(0, At.To(to) - keeps));
        var step = new H0501_tagObjMove
        {
            ObjID = ID, ObjType = (byte)GameObjType.gotNPC, Speed = Run, StartPosX = At.CellX, StartPosY = At.CellY,
            DestPosX = goal.CellX, DestPosY = goal.CellY,
        };
        foreach (var hero in world.HeroesOn(At)) hero.Send(step);
    }
}
