namespace PracticeWorld.Features;

/// <summary>
/// The parts of the hazy region that are on the cross-server: the demon king and two meadows. All visitors share one room, but each has his own
/// time limit and result.
/// </summary>
sealed partial class CrossServerHazyRegion : Feature
{
    const int FirstInstanceId = 3_100_000;
    const double SecondsAfterEnd = 10;

    /// <summary>A hero's visit to one of these rooms. Incident is the id of the hazy region's event that he completes there.</summary>
    sealed class Visit(int incident, int map)
    {
        internal readonly int Incident = incident, Map = map;
        internal readonly double BeganAt = Clocks.ExactReal;
        internal bool Arrived, Over;
        /// <summary>When the visit's time is over. After the result it is the time at which the hero is sent home.</summary>
        internal double EndsAt;
        internal readonly Dictionary<int, int> Gathered = [];
        internal readonly List<Gift> ReceivedItems = [];
    }

    static readonly Dictionary<int, (int X, int Y)> entryPoints = new()
    {
        [MapIds.HazyDemonKingCrossServer] = (76, 62), [MapIds.HazyHerbField1] = (120, 70), [MapIds.HazyHerbField2] = (228, 68),
    };

    readonly Dictionary<uint, Visit> visits = [];

    // Must run before the cross-server sends a disconnected hero home.
    protected override int Order => -201;

    static int GetInstanceId(int map) => FirstInstanceId + map;
    static Place PlaceAt(int map, int x, int y) => new((ushort)map, x, y) { InstanceId = GetInstanceId(map) };
    bool IsVisiting(Hero hero, out Visit visit) => visits.TryGetValue(hero.ID, out visit!) && hero.InstanceId == GetInstanceId(visit.Map);
    IEnumerable<Hero> GetHeroesOn(int map) => World.HeroesOn(PlaceAt(map, 0, 0));

    void Answer(Hero hero, CC105_tagCMEnterCrossServer request)
    {
        int map = (int)request.DataMapID;
        if (!entryPoints.TryGetValue(map, out var entryPoint)) return;
        int incident = HazyRegion.GetIncidentIn(hero, map, request.LineID);
        if (incident == 0 || World.Get<HeroHealth>().IsDead(hero) || hero.InstanceId != 0)
        {
            Notices.Send(hero, incident == 0 ? "Mist_NotToday" : "DungeonNoGO");
            hero.Send(new HC106_tagMCEnterCrossServerError());
            return;
        }
        visits[hero.ID] = new(incident, map);
        World.Get<CrossServer>().SendHero(hero, PlaceAt(map, entryPoint.X, entryPoint.Y), map);
    }

    public override void OnMapEntered(Hero hero)
    {
        if (!IsVisiting(hero, out var visit)) return;
        if (!visit.Arrived) (visit.Arrived, visit.EndsAt) = (true, Clocks.ExactReal + GetTimeLimit(visit.Map));
        GetNpcs(visit.Map).Show(hero);
        hero.SendCountdown(visit.Over ? DungeonCoolDownType.LeaveMap : DungeonCoolDownType.FightStart, visit.EndsAt - Clocks.ExactReal);
        if (visit.Map == MapIds.HazyDemonKingCrossServer) ShowKing(hero); else ShowMeadow(hero, visit);
    }

    static double GetTimeLimit(int map) => Dungeons.FindConfig(map, 0)!.StepSeconds[1];

    public override void OnUpdate(double seconds)
    {
        double now = Clocks.ExactReal;
        foreach (var (id, visit) in visits.ToArray())
        {
            if (World.OnlineHeroes.FirstOrDefault(one => one.ID == id) is not { } hero || visit.Arrived
                && hero.InstanceId != GetInstanceId(visit.Map)) RemoveVisit(id, visit);
            else if (!visit.Arrived || now < visit.EndsAt) continue;
            else if (visit.Over) World.Get<CrossServer>().SendHome(hero);
            else End(hero, visit, won: visit.Gathered.Count > 0);
        }
        foreach (int map in entryPoints.Keys) if (GetHeroesOn(map).Any()) GetNpcs(map).Move(seconds);
        UpdateKing(now);
        UpdateMeadows(now);
    }

    /// <summary>
    /// A hero who loses his connection after he has gathered something can't continue. The event is completed, and he gets its rewards by mail.
    /// </summary>
    public override void OnDisconnected(Hero hero)
    {
        if (!IsVisiting(hero, out var visit) || visit is not { Over: false, Gathered.Count: > 0 }) return;
        visits.Remove(hero.ID);
        World.Get<HazyRegion>().FinishByMail(hero, visit.Incident);
    }

    public override void OnCrossServerDisconnected(Hero hero) => OnDisconnected(hero);

    /// <summary>The hero has left before the end. If he gathered anything, the event counts as completed.</summary>
    void RemoveVisit(uint id, Visit visit)
    {
        visits.Remove(id);
        if (visit is { Over: false, Gathered.Count: > 0 } && World.Accounts.Heroes.FirstOrDefault(one => one.ID == id) is { } hero)
            World.Get<HazyRegion>().Finish(hero, visit.Incident);
    }

    void End(Hero hero, Visit visit, bool won, string owner = "")
    {
        double now = Clocks.ExactReal;
        uint exp = won ? HazyRegion.GetExp(hero, visit.Incident) : 0;
        Gift[] rewards = won ? [.. World.Get<HazyRegion>().Finish(hero, visit.Incident)] : [];
        (visit.Over, visit.EndsAt) = (true, now + SecondsAfterEnd + 5);
        hero.SendCountdown(DungeonCoolDownType.LeaveMap, SecondsAfterEnd);
        hero.SendResult(new()
        {
            ["dataMapID"] = visit.Map, ["lineID"] = 0, ["isPass"] = won ? 1 : 0, ["costTime"] = (int)((now - visit.BeganAt) * 1000),
            ["itemInfo"] = Dungeons.ToItemInfo([.. rewards, .. visit.ReceivedItems]),
            ["exp"] = exp, ["ownerName"] = owner,
        });
        World.Get<Mail>().GiveOrMail(hero, rewards);
        if (exp > 0) World.Get<Experience>().AddExp(hero, exp);
        World.Get<Gatherings>().UpdateFor(hero);
    }

    readonly Dictionary<int, CrossServerNpcs> npcsByMap = [];

    CrossServerNpcs GetNpcs(int map) => npcsByMap.TryGetValue(map, out var known) ? known : npcsByMap[map] = map switch
    {
        MapIds.HazyDemonKingCrossServer =>
            new(World, CreateNpc(9311, "Somebody's Sister", 1, map, 72, 74), CreateNpc(9312, "Ivo Who Waits", 2, map, 84, 80)),
        MapIds.HazyHerbField1 =>
            new(World, CreateNpc(9313, "Marta With the Basket", 2, map, 100, 96), CreateNpc(9314, "Old Reed", 1, map, 140, 96),
            CreateNpc(9315, "Pim", 1, map, 120, 120)),
        _ => new(World, CreateNpc(9316, "Careful Jo", 2, map, 200, 88), CreateNpc(9317, "Jo's Brother", 1, map, 188, 98)),
    };

    static CrossServerNpc CreateNpc(uint id, string name, byte job, int map, int x, int y) =>
        new(id, name, job, (ushort)(100 + id % 7 * 5), job == 1 ? [11921, 11922, 11924] : [12921, 12922, 12924], PlaceAt(map, x, y));
}
