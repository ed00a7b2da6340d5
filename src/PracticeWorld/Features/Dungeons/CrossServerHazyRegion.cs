namespace PracticeWorld.Features;

/// <summary>
/// The parts of the hazy region that are on the cross-server: the demon king and two meadows. All visitors share one room, but each has his own
/// time limit and result.
/// </summary>
sealed partial class CrossServerHazyRegion : Feature
{
    const int FirstHall = 3_100_000;
    const double Stays = 10;

    /// <summary>A hero's visit to one of these rooms.</summary>
    sealed class Visit(int incident, int map)
    {
        internal readonly int Incident = incident, Map = map;
        internal readonly double Began = Clocks.ExactReal;
        internal bool Arrived, Over;
        /// <summary>When the visit's time is over. After the result it is the time at which the hero is sent home.</summary>
        internal double Ends;
        internal readonly Dictionary<int, int> Picked = [];
        internal readonly List<Gift> Basket = [];
    }

    static readonly Dictionary<int, (int X, int Y)> doors = new()
    {
        [MapIds.KingsHallCrossServer] = (76, 62), [MapIds.MoonMeadowCrossServer] = (120, 70), [MapIds.LastMeadowCrossServer] = (228, 68),
    };

    readonly Dictionary<uint, Visit> inside = [];

    static int HallOf(int map) => FirstHall + map;
    static Place At(int map, int x, int y) => new((ushort)map, x, y) { InstanceId = HallOf(map) };
    bool IsIn(Hero hero, out Visit stay) => inside.TryGetValue(hero.ID, out stay!) && hero.InstanceId == HallOf(stay.Map);
    IEnumerable<Hero> In(int map) => World.HeroesOn(At(map, 0, 0));

    void Answer(Hero hero, CC105_tagCMEnterCrossServer wish)
    {
        int map = (int)wish.DataMapID;
        if (!doors.TryGetValue(map, out var door)) return;
        if (HazyRegion.At(hero, map, wish.LineID) is not (> 0 and var incident) || World.Get<HeroHealth>().IsDead(hero) || hero.InstanceId != 0)
        {
            Notices.Send(hero, "DungeonNoGO");
            hero.Send(new HC106_tagMCEnterCrossServerError());
            return;
        }
        inside[hero.ID] = new(incident, map);
        World.Get<CrossServer>().Call(hero, At(map, door.X, door.Y), map);
    }

    public override void OnMapEntered(Hero hero)
    {
        if (!IsIn(hero, out var stay)) return;
        if (!stay.Arrived) (stay.Arrived, stay.Ends) = (true, Clocks.ExactReal + Lasts(stay.Map));
        PeopleOf(stay.Map).Show(hero);
        hero.SendCountdown(stay.Over ? DungeonCoolDownType.LeaveMap : DungeonCoolDownType.FightStart, stay.Ends - Clocks.ExactReal);
        if (stay.Map == MapIds.KingsHallCrossServer) MeetKing(hero); else MeetMeadow(hero, stay);
    }

    static double Lasts(int map) => Dungeons.FindConfig(map, 0)!.StepSeconds[1];

    public override void OnUpdate(double seconds)
    {
        double now = Clocks.ExactReal;
        foreach (var (id, stay) in inside.ToArray())
        {
            if (World.OnlineHeroes.FirstOrDefault(one => one.ID == id) is not { } hero || stay.Arrived && hero.InstanceId != HallOf(stay.Map)) Forget(id, stay);
            else if (!stay.Arrived || now < stay.Ends) continue;
            else if (stay.Over) World.Get<CrossServer>().SendHome(hero);
            else End(hero, stay, won: stay.Picked.Count > 0);
        }
        foreach (int map in doors.Keys) if (In(map).Any()) PeopleOf(map).Move(seconds);
        Reign(now);
        Grow(now);
    }

    /// <summary>The hero has left before the end. If he gathered anything, the event counts as completed.</summary>
    void Forget(uint id, Visit stay)
    {
        inside.Remove(id);
        if (stay is { Over: false, Picked.Count: > 0 } && World.Accounts.Heroes.FirstOrDefault(one => one.ID == id) is { } hero)
            World.Get<HazyRegion>().Finish(hero, stay.Incident);
    }

    void End(Hero hero, Visit stay, bool won, string owner = "")
    {
        double now = Clocks.ExactReal;
        uint exp = won ? HazyRegion.Teaches(hero, stay.Incident) : 0;
        Gift[] left = won ? [.. World.Get<HazyRegion>().Finish(hero, stay.Incident)] : [];
        (stay.Over, stay.Ends) = (true, now + Stays + 5);
        hero.SendCountdown(DungeonCoolDownType.LeaveMap, Stays);
        hero.SendResult(new()
        {
            ["dataMapID"] = stay.Map, ["lineID"] = 0, ["isPass"] = won ? 1 : 0, ["costTime"] = (int)((now - stay.Began) * 1000),
            ["itemInfo"] = Dungeons.Things([.. left, .. stay.Basket]),
            ["exp"] = exp, ["ownerName"] = owner,
        });
        World.Get<Mail>().GiveOrMail(hero, left);
        if (exp > 0) World.Get<Experience>().AddExp(hero, exp);
        World.Get<Gatherings>().UpdateFor(hero);
    }

    readonly Dictionary<int, CrossServerNpcs> people = [];

    CrossServerNpcs PeopleOf(int map) => people.TryGetValue(map, out var known) ? known : people[map] = map switch
    {
        MapIds.KingsHallCrossServer => new(World, Person(9311, "Somebody's Sister", 1, map, 72, 74), Person(9312, "Ivo Who Waits", 2, map, 84, 80)),
        MapIds.MoonMeadowCrossServer => new(World, Person(9313, "Marta With the Basket", 2, map, 100, 96), Person(9314, "Old Reed", 1, map, 140, 96),
            Person(9315, "Pim", 1, map, 120, 120)),
        _ => new(World, Person(9316, "Careful Jo", 2, map, 200, 88), Person(9317, "Jo's Brother", 1, map, 188, 98)),
    };

    static CrossServerNpc Person(uint id, string name, byte job, int map, int x, int y) =>
        new(id, name, job, (ushort)(100 + id % 7 * 5), job == 1 ? [11921, 11922, 11924] : [12921, 12922, 12924], At(map, x, y));
}
