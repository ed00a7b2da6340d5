namespace PracticeWorld.Features;

// The demon king on the cross-server. He can't be hurt while he sits in his chair. He follows heroes who move away, and returns to the chair
// after a while.
sealed partial class CrossServerHazyRegion : IBossFight
{
    const int KingNpcId = 15234, ChairNpcId = 15237;
    static readonly uint ChairObjectId = ObjectIds.DemonKingChair.First;
    /// <summary>
    /// Distances in server cells: to the chair at which he counts as standing, to the chair at which he sits down, and half the width of the way
    /// back that a hero can block.
    /// </summary>
    const float StandingDistance = 10, SittingDistance = 4, BlockingDistance = 6;
    const double InvulnerableBuffSeconds = 600, SecondsUntilReturn = 14, ReturnSeconds = 3;

    static readonly Place chair = PlaceAt(MapIds.HazyDemonKingCrossServer, 60, 90);

    readonly Dictionary<uint, uint> damageByPlayer = [];
    double returnsAt;

    Monsters Monsters => World.Get<Monsters>();
    Statuses Statuses => World.Get<Statuses>();
    Monsters.Monster? LivingKing => Monsters.FindBoss(KingNpcId, chair.InstanceId) is { Alive: true } king ? king : null;

    void ShowKing(Hero hero)
    {
        hero.Send(new H0406_tagNPCAppear { ObjID = ChairObjectId, NPCID = ChairNpcId, NPCHP = 1, MaxHP = 1, CurLV = 1, PosX = chair.CellX,
            PosY = chair.CellY,
            Speed = 500 });
        if (LivingKing is null && ServerTables<NPCConfig>.Get(KingNpcId) is { } row)
        {
            damageByPlayer.Clear();
            SitDown(Monsters.SpawnFor(MonsterScaling.ScaleTo(hero.Level, row, 1.5), chair with { Y = chair.Y - 2 }, this));
        }
        SendKingMission(hero);
        Dungeons.SendHealTimes(hero);
    }

    void SitDown(Monsters.Monster king) =>
        Statuses.Add(king.ID, GameObjType.gotNPC, (ushort)MapIds.HazyDemonKingCrossServer, Statuses.InvulnerableBuff, InvulnerableBuffSeconds);

    void UpdateKing(double now)
    {
        if (LivingKing is not { } king) return;
        if (!GetHeroesOn(MapIds.HazyDemonKingCrossServer).Any()) { Monsters.Clear(chair.InstanceId); return; }
        var (sitting, distance) = (Statuses.Has(king.ID, Statuses.InvulnerableBuff), king.Position.DistanceTo(chair));
        if (sitting && distance > StandingDistance)
        {
            Statuses.Remove(king.ID, Statuses.InvulnerableBuff);
            returnsAt = now + SecondsUntilReturn;
            SendNoticeToAll("Mist_Now_15234");
        }
        else if (!sitting && distance <= SittingDistance)
        {
            SitDown(king);
            SendNoticeToAll("Mist_Sits_15234");
        }
        else if (!sitting && now >= returnsAt && king.PreparedSkill is null) ReturnToChair(king, now);
    }

    /// <summary>Sends the king back to his chair. If a hero stands in the way, he tries again later.</summary>
    void ReturnToChair(Monsters.Monster king, double now)
    {
        returnsAt = now + SecondsUntilReturn;
        if (GetHeroesOn(MapIds.HazyDemonKingCrossServer)
            .Any(hero => king.Position.IsInLane(chair, king.Position.DistanceTo(chair), BlockingDistance, Place.Of(hero)))) return;
        king.NextMoveAt = now + ReturnSeconds;
        Monsters.MoveTo(king, chair);
    }

    void SendNoticeToAll(string notice)
    {
        foreach (var hero in GetHeroesOn(MapIds.HazyDemonKingCrossServer))
        {
            Notices.Send(hero, notice);
            SendKingMission(hero);
        }
    }

    void SendKingMission(Hero hero)
    {
        bool isStanding = LivingKing is { } king && !Statuses.Has(king.ID, Statuses.InvulnerableBuff);
        var npcEntry = new Dictionary<string, int> { ["NPCID"] = KingNpcId, ["killCnt"] = 0 };
        hero.SendMission(new() { ["lineID"] = 0, ["step"] = isStanding ? 2 : 1, ["npc"] = new[] { npcEntry } });
    }

    public float GetDamageFactor(Hero hero) => 1;
    public void OnDamaged(uint attackerId, uint damage) => damageByPlayer[attackerId] = damageByPlayer.GetValueOrDefault(attackerId) + damage;

    /// <summary>Rewards all heroes in the boss room. The hero who did the most damage is shown as the winner.</summary>
    public void OnKilled(Hero killer)
    {
        uint ownerId = damageByPlayer.Count == 0 ? killer.ID : damageByPlayer.MaxBy(static one => one.Value).Key;
        var owner = World.Heroes.FirstOrDefault(hero => hero.ID == ownerId) ?? killer;
        foreach (var hero in GetHeroesOn(MapIds.HazyDemonKingCrossServer).ToArray())
            if (IsVisiting(hero, out var visit) && !visit.Over) End(hero, visit, won: true, owner.Name);
    }
}
