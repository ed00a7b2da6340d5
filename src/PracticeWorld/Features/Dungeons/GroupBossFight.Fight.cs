namespace PracticeWorld.Features;

// The fight itself: simulated players attack the boss, dodge its skills and appear in the damage ranking like heroes.
abstract partial class GroupBossFight
{
    const ushort Run = 100;
    const float Sight = 60, Ring = 7, Strays = 3, Aside = 12;
    const double TellsEvery = 1;
    /// <summary>Damage of the best simulated player compared to a hero of the same level, and the factor for each following one.</summary>
    const float BestArm = 2, NextArm = 0.8f;

    protected override Place GetGuestPosition(int guest) => Around(BossPosition, guest);

    /// <summary>The place of a simulated player in the circle around the boss.</summary>
    static Place Around(Place middle, int guest)
    {
        var (sin, cos) = MathF.SinCos(guest * 2.4f);
        return middle with { X = middle.X + sin * Ring, Y = middle.Y + cos * Ring };
    }

    protected override void OnInstanceUpdate(Instance meeting, double now)
    {
        var hunt = fights[meeting.Key];
        var heroes = HeroesIn(meeting).ToArray();
        if (heroes.Length == 0 || now < hunt.Wakes || hunt.Boss is not { Alive: true } beast) return;
        foreach (var hero in heroes) if (!World.Get<HeroHealth>().IsDead(hero)) World.Get<Monsters>().Wake(hero, Sight);
        var like = heroes.MaxBy(static hero => hero.Level)!;
        for (int i = 0; i < meeting.Guests.Length && beast.Alive; i++)
            if (now >= meeting.Guests[i].Acts) Act(meeting, beast, i, like, now);
        if (meeting.Over || now < hunt.Tells) return;
        hunt.Tells = now + TellsEvery;
        SendMission(meeting);
    }

    void Act(Instance meeting, Monsters.Monster beast, int number, Hero like, double now)
    {
        var guest = meeting.Guests[number];
        if (Monsters.Threatens(beast, guest.At)) Go(meeting, guest, SafePlace(beast, guest.At), now);
        else if (guest.At.DistanceTo(Around(beast.At, number)) > Strays) Go(meeting, guest, Around(beast.At, number), now);
        else
        {
            guest.Acts = now + Chance.Float(1.2f, 2);
            int[] blows = ServerTables<JobSetupConfig>.Get(guest.Who.Job)!.ComAtkIdList;
            World.Get<Monsters>().Join(beast, like, guest.Object, blows[Chance.Int(0, blows.Length)], BestArm * MathF.Pow(NextArm, number));
        }
    }

    static Place SafePlace(Monsters.Monster beast, Place from)
    {
        for (int tries = 0; tries < 12; tries++) if (from.RandomNear(Aside) is var next && !Monsters.Threatens(beast, next)) return next;
        return from;
    }

    void Go(Instance meeting, NpcGuest guest, Place goal, double now)
    {
        SendToAll(meeting, NearbyPlayers.Walks(guest.Object, Run, guest.At, goal));
        guest.Acts = now + Math.Max(0.3, guest.At.DistanceTo(goal) * Run / 1000);
        guest.At = goal;
    }

    /// <summary>Damage by side, highest first. A hero who has left his guild belongs to no side.</summary>
    protected KeyValuePair<uint, long>[] Ranking(Instance meeting) =>
        [.. fights[meeting.Key].DamageByPlayer.GroupBy(one => GetSide(meeting, PersonOf(meeting, one.Key)))
            .Select(static side => KeyValuePair.Create(side.Key, side.Sum(static one => one.Value)))
            .Where(static one => one.Key != 0).OrderByDescending(static one => one.Value)];

    /// <summary>Simulated players do damage under their object id; this returns their player id.</summary>
    static uint PersonOf(Instance meeting, uint who) => Array.Find(meeting.Guests, guest => guest.Object == who)?.Who.ID ?? who;

    /// <summary>The rank of the hero's side, from 1; 0 if it did no damage.</summary>
    protected int RankOf(Instance meeting, Hero hero) => Array.FindIndex(Ranking(meeting), one => one.Key == GetSide(meeting, hero.ID)) + 1;

    protected override Dictionary<string, object> GetMissionData(Instance meeting, Hero hero)
    {
        const int higher = 100_000_000;
        var ranking = Ranking(meeting);
        long own = ranking.FirstOrDefault(one => one.Key == GetSide(meeting, hero.ID)).Value;
        return new()
        {
            ["lineID"] = meeting.Key, ["step"] = 1, ["remainHPPer"] = fights[meeting.Key].Health,
            ["myHurt"] = (int)(own % higher), ["myHurtEx"] = (int)(own / higher), ["myRank"] = RankOf(meeting, hero),
            ["hurtInfo"] = ranking.Take(Listed).Select((one, i) => new Dictionary<string, object>
            {
                ["playerName"] = GetSideName(meeting, one.Key), ["rank"] = i + 1,
                ["hurt"] = (int)(one.Value % higher), ["hurtEx"] = (int)(one.Value / higher),
            }).ToArray(),
        };
    }

    /// <summary>Buys the attack buff for the hero and everybody on his side.</summary>
    protected void Answer(Hero hero, CA508_tagCMDoFBAction wish)
    {
        if (wish.ActionType != DungeonInspire.Taken || InstanceOf(hero) is not { Over: false } meeting || !MayTakeHeart(meeting, hero)) return;
        var courage = fights[meeting.Key].Of(hero);
        if (!courage.Buy(World, hero, wish.ActionInfo, Dearer(hero))) return;
        TookHeart(meeting, hero);
        foreach (var one in HeroesIn(meeting).Where(one => GetSide(meeting, one.ID) == GetSide(meeting, hero.ID))) courage.Tell(one);
        SendMission(meeting);
    }

    /// <summary>Price factor of the attack buff for this hero.</summary>
    protected virtual uint Dearer(Hero hero) => 1;
    protected virtual bool MayTakeHeart(Instance meeting, Hero hero) => true;
    protected virtual void TookHeart(Instance meeting, Hero hero) { }

    public override void OnMapEntered(Hero hero)
    {
        base.OnMapEntered(hero);
        if (InstanceOf(hero) is { } meeting) fights[meeting.Key].Of(hero).Tell(hero);
    }
}
