namespace PracticeWorld.Features;

/// <summary>A simulated player from another server, and where he walks.</summary>
sealed record CrossServerNpc(uint Id, string Name, byte Job, ushort Level, uint[] Equipment, Place Home)
{
    internal Place Position = Home, Goal = Home;
    internal ushort MoveSpeed = CrossServerNpcs.WalkSpeed;
    internal double NextMoveAt, NextAttackAt;
}

/// <summary>Simulated players from other servers. They walk around, and help heroes who fight a boss nearby.</summary>
sealed class CrossServerNpcs(PracticeServer world, params CrossServerNpc[] all)
{
    internal const ushort WalkSpeed = 300, Run = 110;
    /// <summary>In server cells: the distance at which they come to help, their attack distance, and how far they walk around.</summary>
    const float HelpDistance = 60, AttackDistance = 5, WalkRadius = 10;
    const double SecondsPerAttack = 2;
    const float DamageFactor = 0.35f;

    internal IReadOnlyList<CrossServerNpc> All => all;

    internal void Show(Hero hero)
    {
        foreach (var one in all) hero.Send(NearbyPlayers.CreatePlayerRecord(one.Id, one.Name, one.Job, one.Level, HeroHealth.PowerAtLevel(one.Level), one.MoveSpeed, one.Position, one.Equipment));
    }

    /// <summary>Moves them only while a hero is on their map.</summary>
    internal void Move(double seconds)
    {
        if (!world.HeroesOn(all[0].Home).Any()) return;
        foreach (var one in all) UpdateNpc(one, (float)seconds, Clocks.ExactReal);
    }

    void UpdateNpc(CrossServerNpc one, float seconds, double now)
    {
        one.Position = one.Position.MoveTowards(one.Goal, 1000f / one.MoveSpeed * seconds);
        var beasts = world.Get<Monsters>();
        if (world.HeroesOn(one.Position).FirstOrDefault(hero => beasts.BossTargetOf(hero) is { } prey && prey.DistanceTo(one.Home) <= HelpDistance) is { } friend)
            Help(one, friend, beasts.BossTargetOf(friend)!.Value, now);
        else if (now >= one.NextMoveAt) MoveNpc(one, one.Home.RandomNear(WalkRadius), WalkSpeed, now + Chance.Float(6, 14));
    }

    void Help(CrossServerNpc one, Hero friend, Place prey, double now)
    {
        if (one.Position.DistanceTo(prey) > AttackDistance)
        {
            if (now >= one.NextMoveAt || one.MoveSpeed == WalkSpeed) MoveNpc(one, one.Position.MoveTowards(prey, one.Position.DistanceTo(prey) - AttackDistance * 0.7f), Run, now + 0.5);
        }
        else if (now >= one.NextAttackAt)
        {
            one.NextAttackAt = now + SecondsPerAttack;
            world.Get<Monsters>().AttackTarget(friend, one.Id, DamageFactor);
        }
    }

    internal void MoveNpc(CrossServerNpc one, Place goal, ushort pace, double until)
    {
        (one.Goal, one.MoveSpeed, one.NextMoveAt) = (goal, pace, until);
        foreach (var hero in world.HeroesOn(one.Position)) hero.Send(NearbyPlayers.CreateMoveRecord(one.Id, pace, one.Position, goal));
    }
}
