namespace PracticeWorld.Features;

// The boss that comes to the festival. It stands on a meadow near the village; simulated players help, and everybody nearby sees the damage
// ranking.
sealed partial class BossReborn
{
    const float RankingDistance = 40, NpcDamageFactor = 1.2f, NpcAttackDistance = 5;
    /// <summary>Seconds for which a simulated player stays at the boss before he may walk on.</summary>
    const double NpcStaySeconds = 5;
    const byte PlayerSide = 1;
    /// <summary>Rows of the damage ranking, and the divisor of the boss's health. Its health is made for a larger group than usually comes.</summary>
    const int MaxRows = 10, HealthDivisor = 2;
    const uint HighPartUnit = 100_000_000;
    /// <summary>Seconds between the announcement and the boss's arrival, so that players can get there.</summary>
    const double ArrivalSeconds = 20;

    /// <summary>Object id of the boss; 0 while it isn't there.</summary>
    uint bossObjectId;
    double nextRankingAt, arrivesAt;
    bool hasNewDamage;
    readonly Dictionary<uint, (string Name, long Damage)> damageByPlayer = [];
    readonly Dictionary<uint, double> npcRestsUntil = [];

    static int BossNpcId => ServerTables.Number("BossRebornServerBoss", 3);
    static Place BossPosition =>
        ServerTables<MonsterRefreshPointConfig>.Get(BossNpcId) is { } row ? new((ushort)row.MapId, row.Position.X, row.Position.Y) : default;

    /// <summary>Announces the boss if there are enough points and it isn't there yet.</summary>
    void AnnounceBoss()
    {
        if (CurrentProgress.IsBossHere || CurrentProgress.Points < PointsPerBoss) return;
        (CurrentProgress.IsBossHere, CurrentProgress.Points) = (true, 0);
        CurrentProgress.BossCount++;
        arrivesAt = Clocks.ExactReal + ArrivalSeconds;
        World.Get<Notices>().SendToAll("Feast_Comes");
    }

    /// <summary>Adds the boss when it is due, also after a restart. Then it has full health again.</summary>
    void UpdateBoss(double now)
    {
        var monsters = World.Get<Monsters>();
        if (bossObjectId == 0)
        {
            if (now < arrivesAt) return;
            int level = World.Heroes.Where(IsOnFor).Select(static hero => (int)hero.Level)
                .DefaultIfEmpty(ServerTables<NPCConfig>.Get(BossNpcId)!.NPCLV).Max();
            var scaled = MonsterScaling.ScaleTo(level, ServerTables<NPCConfig>.Get(BossNpcId)!);
            scaled.DHP /= HealthDivisor;
            bossObjectId = monsters.Spawn(scaled, BossPosition);
            foreach (var hero in World.OnlineHeroes) SendBossState(hero);
        }
        if (monsters.IsUnhurt(bossObjectId)) damageByPlayer.Clear();
        if (World.HeroesOn(BossPosition).Any(IsNear)) UpdateSimulatedPlayers(now, CurrentPosition);
        if (now < nextRankingAt || !hasNewDamage) return;
        (nextRankingAt, hasNewDamage) = (now + 1, false);
        SendRanking();
    }

    /// <summary>Current position of the boss, which follows its attackers.</summary>
    Place CurrentPosition => World.Get<Monsters>().GetPosition(bossObjectId) ?? BossPosition;
    bool IsNear(Hero hero) => Place.Of(hero).DistanceTo(CurrentPosition) <= RankingDistance;

    /// <summary>Simulated players run to the boss and attack it while a hero is near.</summary>
    void UpdateSimulatedPlayers(double now, Place bossPosition)
    {
        foreach (var simulatedPlayer in World.Get<SimulatedPlayers>().People.Where(static one => one.Position.Map == BossPosition.Map))
        {
            if (simulatedPlayer.Goal.DistanceTo(bossPosition) > NpcAttackDistance * 2) World.Get<SimulatedPlayers>().MoveTo(simulatedPlayer,
                bossPosition.RandomNear(NpcAttackDistance));
            simulatedPlayer.NextMoveAt = now + NpcStaySeconds;
            if (simulatedPlayer.Position.DistanceTo(bossPosition) > NpcAttackDistance * 2
                || now < npcRestsUntil.GetValueOrDefault(simulatedPlayer.Id)) continue;
            if (World.HeroesOn(BossPosition)
                .Any(hero => World.Get<Monsters>().AttackTarget(hero, simulatedPlayer.Id, NpcDamageFactor, simulatedPlayer.Job)))
                npcRestsUntil[simulatedPlayer.Id] = now + Chance.Float(1.2f, 2);
        }
    }

    /// <summary>Adds a hit to the ranking if it was against this boss. Damage by a pet counts for its owner.</summary>
    internal void AddDamage(Hero hero, uint attacker, uint monster, uint damage)
    {
        if (monster != bossObjectId || bossObjectId == 0) return;
        var simulatedPlayer = Array.Find(World.Get<SimulatedPlayers>().People, one => one.Id == attacker);
        var (id, name) = simulatedPlayer is null ? (hero.ID, hero.Name) : (attacker, simulatedPlayer.Name);
        damageByPlayer[id] = (name, damageByPlayer.GetValueOrDefault(id).Damage + damage);
        hasNewDamage = true;
    }

    void SendRanking()
    {
        var record = new HB415_tagMCBossHurtValueRankInfo
        {
            ObjID = bossObjectId,
            HurtValueList = [.. damageByPlayer.OrderByDescending(static one => one.Value.Damage).Take(MaxRows)
                .Select(static one => new HB415_tagMCBossHurtValueRankInfo.tagHurtValue
            {
                HurtType = PlayerSide, HurtID = one.Key, HurtName = one.Value.Name,
                HurtValue = (uint)(one.Value.Damage % HighPartUnit), HurtValueEx = (uint)(one.Value.Damage / HighPartUnit),
            })],
        };
        foreach (var hero in World.HeroesOn(BossPosition).Where(IsNear)) hero.Send(record);
    }

    /// <summary>Counts the boss as defeated for all heroes who damaged it.</summary>
    public override void OnNpcKilled(Hero hero, int npc)
    {
        if (npc != BossNpcId || bossObjectId == 0) return;
        var winners = World.Accounts.Heroes.Where(one => damageByPlayer.ContainsKey(one.ID)).ToArray();
        World.Get<Notices>().SendToAll("Feast_Beaten", hero.Name);
        ClearBoss();
        foreach (var one in winners) CountTask(one, FestivalBossTask, 1);
    }

    /// <summary>Removes the boss when the festival is over.</summary>
    void EndFight()
    {
        World.Get<Monsters>().RemoveMonster(bossObjectId);
        ClearBoss();
    }

    void ClearBoss()
    {
        (bossObjectId, CurrentProgress.IsBossHere) = (0, false);
        damageByPlayer.Clear();
        foreach (var hero in World.OnlineHeroes) SendBossState(hero);
        AnnounceBoss();
    }

    void SendBossState(Hero hero) => hero.Send(new HA902_tagGCGameWorldBossInfo
    {
        BossInfoList = [new() { BossID = (uint)BossNpcId, IsAlive = (byte)(bossObjectId != 0 ? 1 : 0), KillRecord = "" }],
    });
}
