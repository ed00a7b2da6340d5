namespace PracticeWorld.Features;

// The fight itself: simulated players attack the boss, dodge its skills and appear in the damage ranking like heroes.
abstract partial class GroupBossFight
{
    const ushort Run = 100;
    const float Sight = 60, Ring = 7, MaxGuestOffset = 3, DodgeDistance = 12;
    const double MissionUpdateSeconds = 1;
    /// <summary>Damage of the best simulated player compared to a hero of the same level, and the factor for each following one.</summary>
    const float BestGuestDamage = 2, GuestDamageStep = 0.8f;

    protected override Place GetGuestPosition(int guest) => GetCirclePosition(BossPosition, guest);

    /// <summary>The place of a simulated player in the circle around the boss.</summary>
    static Place GetCirclePosition(Place middle, int guest)
    {
        var (sin, cos) = MathF.SinCos(guest * 2.4f);
        return middle with { X = middle.X + sin * Ring, Y = middle.Y + cos * Ring };
    }

    protected override void OnInstanceUpdate(Instance meeting, double now)
    {
        var hunt = fights[meeting.Key];
        var heroes = GetHeroes(meeting).ToArray();
        if (heroes.Length == 0 || now < hunt.AwakeAt || hunt.Boss is not { Alive: true } beast) return;
        foreach (var hero in heroes) if (!World.Get<HeroHealth>().IsDead(hero)) World.Get<Monsters>().AttackNearby(hero, Sight);
        var like = heroes.MaxBy(static hero => hero.Level)!;
        for (int i = 0; i < meeting.Guests.Length && beast.Alive; i++)
            if (now >= meeting.Guests[i].NextActionAt) UpdateGuest(meeting, beast, i, like, now);
        if (meeting.Over || now < hunt.NextMissionAt) return;
        hunt.NextMissionAt = now + MissionUpdateSeconds;
        SendMission(meeting);
    }

    void UpdateGuest(Instance meeting, Monsters.Monster beast, int number, Hero like, double now)
    {
        var guest = meeting.Guests[number];
        if (Monsters.Threatens(beast, guest.At)) MoveGuest(meeting, guest, FindSafePlace(beast, guest.At), now);
        else if (guest.At.DistanceTo(GetCirclePosition(beast.Position, number)) > MaxGuestOffset) MoveGuest(meeting, guest,
            GetCirclePosition(beast.Position, number), now);
        else
        {
            guest.NextActionAt = now + Chance.Float(1.2f, 2);
            int[] blows = ServerTables<JobSetupConfig>.Get(guest.Who.Job)!.ComAtkIdList;
            World.Get<Monsters>().AttackBoss(beast, like, guest.Object, blows[Chance.Int(0, blows.Length)],
                BestGuestDamage * MathF.Pow(GuestDamageStep, number));
        }
    }

    static Place FindSafePlace(Monsters.Monster beast, Place from)
    {
        for (int tries = 0; tries < 12; tries++) if (from.RandomNear(DodgeDistance) is var next && !Monsters.Threatens(beast, next)) return next;
        return from;
    }

    void MoveGuest(Instance meeting, NpcGuest guest, Place goal, double now)
    {
        SendToAll(meeting, NearbyPlayers.CreateMoveRecord(guest.Object, Run, guest.At, goal));
        guest.NextActionAt = now + Math.Max(0.3, guest.At.DistanceTo(goal) * Run / 1000);
        guest.At = goal;
    }

    /// <summary>Damage by side, highest first. A hero who has left his guild belongs to no side.</summary>
    protected KeyValuePair<uint, long>[] GetDamageRanking(Instance meeting) =>
        [.. fights[meeting.Key].DamageByPlayer.GroupBy(one => GetSide(meeting, GetPlayerId(meeting, one.Key)))
            .Select(static side => KeyValuePair.Create(side.Key, side.Sum(static one => one.Value)))
            .Where(static one => one.Key != 0).OrderByDescending(static one => one.Value)];

    /// <summary>Simulated players do damage under their object id; this returns their player id.</summary>
    static uint GetPlayerId(Instance meeting, uint who) => Array.Find(meeting.Guests, guest => guest.Object == who)?.Who.ID ?? who;

    /// <summary>The rank of the hero's side, from 1; 0 if it did no damage.</summary>
    protected int GetRank(Instance meeting, Hero hero) => Array.FindIndex(GetDamageRanking(meeting), one => one.Key == GetSide(meeting, hero.ID)) + 1;

    protected override Dictionary<string, object> GetMissionData(Instance meeting, Hero hero)
    {
        const int higher = 100_000_000;
        var ranking = GetDamageRanking(meeting);
        long own = ranking.FirstOrDefault(one => one.Key == GetSide(meeting, hero.ID)).Value;
        return new()
        {
            ["lineID"] = meeting.Key, ["step"] = 1, ["remainHPPer"] = fights[meeting.Key].Health,
            ["myHurt"] = (int)(own % higher), ["myHurtEx"] = (int)(own / higher), ["myRank"] = GetRank(meeting, hero),
            ["hurtInfo"] = ranking.Take(ShownRanks).Select((one, i) => new Dictionary<string, object>
            {
                ["playerName"] = GetSideName(meeting, one.Key), ["rank"] = i + 1,
                ["hurt"] = (int)(one.Value % higher), ["hurtEx"] = (int)(one.Value / higher),
            }).ToArray(),
        };
    }

    /// <summary>Buys the attack buff for the hero and everybody on his side.</summary>
    protected void Answer(Hero hero, CA508_tagCMDoFBAction wish)
    {
        if (wish.ActionType != DungeonInspire.BuyAction || GetInstance(hero) is not { Over: false } meeting || !CanInspire(meeting, hero)) return;
        var courage = fights[meeting.Key].GetInspire(hero);
        if (!courage.Buy(World, hero, wish.ActionInfo, GetInspirePriceFactor(hero))) return;
        OnInspired(meeting, hero);
        foreach (var one in GetHeroes(meeting).Where(one => GetSide(meeting, one.ID) == GetSide(meeting, hero.ID))) courage.SendLevels(one);
        SendMission(meeting);
    }

    /// <summary>Price factor of the attack buff for this hero.</summary>
    protected virtual uint GetInspirePriceFactor(Hero hero) => 1;
    protected virtual bool CanInspire(Instance meeting, Hero hero) => true;
    protected virtual void OnInspired(Instance meeting, Hero hero) { }

    public override void OnMapEntered(Hero hero)
    {
        base.OnMapEntered(hero);
        if (GetInstance(hero) is { } meeting) fights[meeting.Key].GetInspire(hero).SendLevels(hero);
    }
}
