namespace PracticeWorld.Features;

// The fight itself: simulated players attack the boss, dodge its skills and appear in the damage ranking like heroes.
abstract partial class GroupBossFight
{
    const ushort MillisecondsPerCell = 100;
    const float Sight = 60, CircleRadius = 7, MaxGuestOffset = 3, DodgeDistance = 12;
    const double MissionUpdateSeconds = 1;
    /// <summary>Damage of the best simulated player compared to a hero of the same level, and the factor for each following one.</summary>
    const float BestGuestDamage = 2, GuestDamageStep = 0.8f;

    protected override Place GetGuestPosition(int guest) => GetCirclePosition(BossPosition, guest);

    /// <summary>The place of a simulated player in the circle around the boss.</summary>
    static Place GetCirclePosition(Place middle, int guest)
    {
        var (sin, cos) = MathF.SinCos(guest * 2.4f);
        return middle with { X = middle.X + sin * CircleRadius, Y = middle.Y + cos * CircleRadius };
    }

    protected override void OnInstanceUpdate(Instance instance, double now)
    {
        var fight = fights[instance.Key];
        var heroes = GetHeroes(instance).ToArray();
        if (heroes.Length == 0 || now < fight.AwakeAt || fight.Boss is not { Alive: true } monster) return;
        foreach (var hero in heroes) if (!World.Get<HeroHealth>().IsDead(hero)) World.Get<Monsters>().AttackNearby(hero, Sight);
        var strongest = heroes.MaxBy(static hero => hero.Level)!;
        for (int i = 0; i < instance.Guests.Length && monster.Alive; i++)
            if (now >= instance.Guests[i].NextActionAt) UpdateGuest(instance, monster, i, strongest, now);
        if (instance.Over || now < fight.NextMissionAt) return;
        fight.NextMissionAt = now + MissionUpdateSeconds;
        SendMission(instance);
    }

    void UpdateGuest(Instance instance, Monsters.Monster monster, int number, Hero strongest, double now)
    {
        var guest = instance.Guests[number];
        if (Monsters.WillHit(monster, guest.Position)) MoveGuest(instance, guest, FindSafePlace(monster, guest.Position), now);
        else if (guest.Position.DistanceTo(GetCirclePosition(monster.Position, number)) > MaxGuestOffset) MoveGuest(instance, guest,
            GetCirclePosition(monster.Position, number), now);
        else
        {
            guest.NextActionAt = now + Chance.Float(1.2f, 2);
            int[] skills = ServerTables<JobSetupConfig>.Get(guest.Person.Job)!.ComAtkIdList;
            World.Get<Monsters>().AttackBoss(monster, strongest, guest.ObjectId, skills[Chance.Int(0, skills.Length)],
                BestGuestDamage * MathF.Pow(GuestDamageStep, number) * fights[instance.Key].GetInspire(guest.Person.ID).DamageFactor);
        }
    }

    static Place FindSafePlace(Monsters.Monster monster, Place from)
    {
        for (int tries = 0; tries < 12; tries++) if (from.RandomNear(DodgeDistance) is var next && !Monsters.WillHit(monster, next)) return next;
        return from;
    }

    void MoveGuest(Instance instance, NpcGuest guest, Place goal, double now)
    {
        SendToAll(instance, NearbyPlayers.CreateMoveRecord(guest.ObjectId, MillisecondsPerCell, guest.Position, goal));
        guest.NextActionAt = now + Math.Max(0.3, guest.Position.DistanceTo(goal) * MillisecondsPerCell / 1000);
        guest.Position = goal;
    }

    /// <summary>Damage by side, highest first. A hero who has left his guild belongs to no side.</summary>
    protected KeyValuePair<uint, long>[] GetDamageRanking(Instance instance) =>
        [.. fights[instance.Key].DamageByPlayer.GroupBy(one => GetSide(instance, GetPlayerId(instance, one.Key)))
            .Select(static side => KeyValuePair.Create(side.Key, side.Sum(static one => one.Value)))
            .Where(static one => one.Key != 0).OrderByDescending(static one => one.Value)];

    /// <summary>Simulated players do damage under their object id; this returns their player id.</summary>
    static uint GetPlayerId(Instance instance, uint id) => Array.Find(instance.Guests, guest => guest.ObjectId == id)?.Person.ID ?? id;

    /// <summary>The rank of the hero's side, from 1; 0 if it did no damage.</summary>
    protected int GetRank(Instance instance, Hero hero) =>
        Array.FindIndex(GetDamageRanking(instance), one => one.Key == GetSide(instance, hero.ID)) + 1;

    protected override Dictionary<string, object> GetMissionData(Instance instance, Hero hero)
    {
        const int higher = 100_000_000;
        var ranking = GetDamageRanking(instance);
        long ownDamage = ranking.FirstOrDefault(one => one.Key == GetSide(instance, hero.ID)).Value;
        return new()
        {
            ["lineID"] = instance.Key, ["step"] = 1, ["remainHPPer"] = fights[instance.Key].Health,
            ["myHurt"] = (int)(ownDamage % higher), ["myHurtEx"] = (int)(ownDamage / higher), ["myRank"] = GetRank(instance, hero),
            ["hurtInfo"] = ranking.Take(ShownRanks).Select((one, i) => new Dictionary<string, object>
            {
                ["playerName"] = GetSideName(instance, one.Key), ["rank"] = i + 1,
                ["hurt"] = (int)(one.Value % higher), ["hurtEx"] = (int)(one.Value / higher),
            }).ToArray(),
        };
    }

    /// <summary>Buys the attack buff for the hero and everybody on his side.</summary>
    protected void Answer(Hero hero, CA508_tagCMDoFBAction request)
    {
        if (request.ActionType != DungeonInspire.BuyAction || GetInstance(hero) is not { Over: false } instance
            || !CanInspire(instance, hero)) return;
        var inspire = fights[instance.Key].GetInspire(hero);
        if (!inspire.Buy(World, hero, request.ActionInfo, GetInspirePriceFactor(hero))) return;
        OnInspired(instance, hero);
        foreach (var one in GetHeroes(instance).Where(one => GetSide(instance, one.ID) == GetSide(instance, hero.ID))) inspire.SendLevels(one);
        SendMission(instance);
    }

    /// <summary>Price factor of the attack buff for this hero.</summary>
    protected virtual uint GetInspirePriceFactor(Hero hero) => 1;
    protected virtual bool CanInspire(Instance instance, Hero hero) => true;
    protected virtual void OnInspired(Instance instance, Hero hero) { }

    public override void OnMapEntered(Hero hero)
    {
        base.OnMapEntered(hero);
        if (GetInstance(hero) is { } instance) fights[instance.Key].GetInspire(hero).SendLevels(hero);
    }
}
