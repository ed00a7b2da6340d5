namespace PracticeWorld.Features;

/// <summary>A simulated player from another server, and where he walks.</summary>
sealed record CrossServerNpc(uint Id, string Name, byte Job, ushort Level, uint[] Equipment, Place Home)
{
    internal Place Position = Home, Goal = Home;
    internal ushort MillisecondsPerCell = CrossServerNpcs.WalkMillisecondsPerCell;
    internal double NextMoveAt, NextAttackAt;
}

/// <summary>Simulated players from other servers. They walk around, and help heroes who fight a boss nearby.</summary>
sealed class CrossServerNpcs(PracticeServer world, params CrossServerNpc[] all)
{
    internal const ushort WalkMillisecondsPerCell = 300, RunMillisecondsPerCell = 110;
    /// <summary>In server cells: the distance at which they come to help, their attack distance, and how far they walk around.</summary>
    const float HelpDistance = 60, AttackDistance = 5, WalkRadius = 10;
    const double SecondsPerAttack = 2;
    const float DamageFactor = 0.35f;

    internal IReadOnlyList<CrossServerNpc> All => all;

    internal void Show(Hero hero)
    {
        foreach (var npc in all)
            hero.Send(NearbyPlayers.CreatePlayerRecord(npc.Id, npc.Name, npc.Job, npc.Level,
                PlayerDirectory.Describe(npc.Id, npc.Name, npc.Job, npc.Level, isOnline: true).Power, npc.MillisecondsPerCell,
                npc.Position, npc.Equipment));
    }

    /// <summary>Moves them only while a hero is on their map.</summary>
    internal void Move(double seconds)
    {
        if (!world.HeroesOn(all[0].Home).Any()) return;
        foreach (var npc in all) UpdateNpc(npc, (float)seconds, Clocks.ExactReal);
    }

    void UpdateNpc(CrossServerNpc npc, float seconds, double now)
    {
        npc.Position = npc.Position.MoveTowards(npc.Goal, 1000f / npc.MillisecondsPerCell * seconds);
        var monsters = world.Get<Monsters>();
        if (world.HeroesOn(npc.Position)
            .FirstOrDefault(hero => monsters.GetBossPosition(hero) is { } target && target.DistanceTo(npc.Home) <= HelpDistance) is { } friend)
            Help(npc, friend, monsters.GetBossPosition(friend)!.Value, now);
        else if (now >= npc.NextMoveAt) MoveNpc(npc, npc.Home.RandomNear(WalkRadius), WalkMillisecondsPerCell, now + Chance.Float(6, 14));
    }

    void Help(CrossServerNpc npc, Hero friend, Place target, double now)
    {
        if (npc.Position.DistanceTo(target) > AttackDistance)
        {
            if (now >= npc.NextMoveAt || npc.MillisecondsPerCell == WalkMillisecondsPerCell)
                MoveNpc(npc, npc.Position.MoveTowards(target, npc.Position.DistanceTo(target) - AttackDistance * 0.7f),
                    RunMillisecondsPerCell, now + 0.5);
        }
        else if (now >= npc.NextAttackAt)
        {
            npc.NextAttackAt = now + SecondsPerAttack;
            world.Get<Monsters>().AttackTarget(friend, npc.Id, DamageFactor, npc.Job);
        }
    }

    internal void MoveNpc(CrossServerNpc npc, Place goal, ushort millisecondsPerCell, double until)
    {
        (npc.Goal, npc.MillisecondsPerCell, npc.NextMoveAt) = (goal, millisecondsPerCell, until);
        foreach (var hero in world.HeroesOn(npc.Position)) hero.Send(NearbyPlayers.CreateMoveRecord(npc.Id, millisecondsPerCell, npc.Position, goal));
    }
}
