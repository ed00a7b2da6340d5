namespace PracticeWorld.Features;

/// <summary>A pet or summoned helper that follows its master and attacks his target.</summary>
sealed class Companion(uint id, Hero master, float share, double strikesEvery)
{
    const ushort Run = 100;
    /// <summary>
    /// In server cells: the distance at which it follows its master, where it stops, where it makes room for him, and its attack distance.
    /// </summary>
    const float FollowDistance = 6, StopDistance = 3, TooNearDistance = 1.5f, Close = 4;
    const double Steps = 0.4;

    internal uint ID { get; } = id;
    internal Hero Master { get; } = master;
    internal Place Position = Place.Of(master);
    Place goal;
    double nextMoveAt, nextAttackAt;

    internal void Update(PracticeServer world, float seconds, double now)
    {
        var home = Place.Of(Master);
        if (Position.Map != home.Map || Position.InstanceId != home.InstanceId) (Position, goal) = (home, home);
        if (goal.Map != Position.Map) goal = Position;
        Position = Position.MoveTowards(goal, 1000f / Run * seconds);
        if (world.Get<Monsters>().TargetOf(Master) is { } prey)
        {
            if (Position.DistanceTo(prey) > Close) MoveTo(world, prey, Close * 0.6f, now);
            else if (now >= nextAttackAt)
            {
                nextAttackAt = now + strikesEvery;
                world.Get<Monsters>().AttackTarget(Master, ID, share);
            }
        }
        else if (Position.DistanceTo(home) > FollowDistance) MoveTo(world, home, StopDistance, now);
        else if (Position.DistanceTo(home) < TooNearDistance) MoveTo(world, home.RandomNear(StopDistance), 0, now);
    }

    void MoveTo(PracticeServer world, Place to, float keeps, double now)
    {
        if (now < nextMoveAt) return;
        nextMoveAt = now + Steps;
        goal = Position.MoveTowards(to, Math.Max(0, Position.DistanceTo(to) - keeps));
        var step = new H0501_tagObjMove
        {
            ObjID = ID, ObjType = (byte)GameObjType.gotNPC, Speed = Run, StartPosX = Position.CellX, StartPosY = Position.CellY,
            DestPosX = goal.CellX, DestPosY = goal.CellY,
        };
        foreach (var hero in world.HeroesOn(Position)) hero.Send(step);
    }
}
