namespace PracticeWorld.Features;

/// <summary>A pet or summoned helper that follows its master and attacks his target.</summary>
sealed class Companion(uint id, Hero master, float share, double strikesEvery)
{
    const ushort Run = 100;
    /// <summary>
    /// In server cells: the distance at which it follows its master, where it stops, where it makes room for him, and its attack distance.
    /// </summary>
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
        if (At.Map != home.Map || At.InstanceId != home.InstanceId) (At, goal) = (home, home);
        if (goal.Map != At.Map) goal = At;
        At = At.MoveTowards(goal, 1000f / Run * seconds);
        if (world.Get<Monsters>().TargetOf(Master) is { } prey)
        {
            if (At.DistanceTo(prey) > Close) Go(world, prey, Close * 0.6f, now);
            else if (now >= strikes)
            {
                strikes = now + strikesEvery;
                world.Get<Monsters>().AttackTarget(Master, ID, share);
            }
        }
        else if (At.DistanceTo(home) > Strays) Go(world, home, Heel, now);
        else if (At.DistanceTo(home) < Underfoot) Go(world, home.RandomNear(Heel), 0, now);
    }

    void Go(PracticeServer world, Place to, float keeps, double now)
    {
        if (now < thinks) return;
        thinks = now + Steps;
        goal = At.MoveTowards(to, Math.Max(0, At.DistanceTo(to) - keeps));
        var step = new H0501_tagObjMove
        {
            ObjID = ID, ObjType = (byte)GameObjType.gotNPC, Speed = Run, StartPosX = At.CellX, StartPosY = At.CellY,
            DestPosX = goal.CellX, DestPosY = goal.CellY,
        };
        foreach (var hero in world.HeroesOn(At)) hero.Send(step);
    }
}
