namespace PracticeWorld.Features;

/// <summary>A pet or summoned helper that follows its master and attacks his target.</summary>
sealed class Companion(uint id, Hero master, float share, double secondsPerAttack)
{
    const ushort MillisecondsPerCell = 100;
    /// <summary>
    /// In server cells: the distance at which it follows its master, where it stops, where it makes room for him, and its attack distance.
    /// </summary>
    const float FollowDistance = 6, StopDistance = 3, TooNearDistance = 1.5f, AttackDistance = 4;
    const double SecondsBetweenSteps = 0.4;

    internal uint ID { get; } = id;
    internal Hero Master { get; } = master;
    internal Place Position = Place.Of(master);
    Place goal;
    double nextMoveAt, nextAttackAt;

    internal void Update(PracticeServer world, float seconds, double now)
    {
        var masterPosition = Place.Of(Master);
        if (Position.Map != masterPosition.Map || Position.InstanceId != masterPosition.InstanceId)
            (Position, goal) = (masterPosition, masterPosition);
        if (goal.Map != Position.Map) goal = Position;
        Position = Position.MoveTowards(goal, 1000f / MillisecondsPerCell * seconds);
        if (world.Get<Monsters>().GetTargetPosition(Master) is { } target)
        {
            if (Position.DistanceTo(target) > AttackDistance) MoveTo(world, target, AttackDistance * 0.6f, now);
            else if (now >= nextAttackAt)
            {
                nextAttackAt = now + secondsPerAttack;
                world.Get<Monsters>().AttackTarget(Master, ID, share);
            }
        }
        else if (Position.DistanceTo(masterPosition) > FollowDistance) MoveTo(world, masterPosition, StopDistance, now);
        else if (Position.DistanceTo(masterPosition) < TooNearDistance) MoveTo(world, masterPosition.RandomNear(StopDistance), 0, now);
    }

    void MoveTo(PracticeServer world, Place to, float distance, double now)
    {
        // In a scene of his own the client leads his companions.
        if (now < nextMoveAt || world.Get<CustomScenes>().IsHidden(Master)) return;
        nextMoveAt = now + SecondsBetweenSteps;
        goal = Position.MoveTowards(to, Math.Max(0, Position.DistanceTo(to) - distance));
        var step = new H0501_tagObjMove
        {
            ObjID = ID, ObjType = (byte)GameObjType.gotNPC, Speed = MillisecondsPerCell, StartPosX = Position.CellX, StartPosY = Position.CellY,
            DestPosX = goal.CellX, DestPosY = goal.CellY,
        };
        foreach (var hero in world.HeroesOn(Position)) hero.Send(step);
    }
}
