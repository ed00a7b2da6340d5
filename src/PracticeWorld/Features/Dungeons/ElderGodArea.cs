namespace PracticeWorld.Features;

/// <summary>
/// The elder god area: sleeping bosses in one room that all players share. Each kill and each interval of time adds noise. A hero who makes too
/// much noise is killed by an elder god and sent home.
/// </summary>
sealed class ElderGodArea : SharedBossFeature
{
    internal const int SharedInstanceId = 4_100_000;
    const int Function = FuncIds.ElderGods, BossType = 2, ElitesPerKind = 5;
    /// <summary>Seconds between the warning and the hero's death, and between his death and the way home.</summary>
    const double WarningSeconds = 20, SecondsUntilHome = 20;

    /// <summary>
    /// The noise of the hero's current visit. After a lost connection the visit is refunded, and the noise is kept until he returns.
    /// </summary>
    sealed class VisitNoise { public bool Goes; public int Noise; public DateTime Day; }

    sealed class Visitor { internal double Steps, KilledAt, LeavesAt; }

    readonly Dictionary<uint, Visitor> visitors = [];
    bool open;

    protected override int Order => -200;

    internal override int RespawnSeconds => 1800;
    internal override IEnumerable<int> BossIds =>
        ServerTables<ElderGodAreaConfig>.All.Where(static row => row.MonsterType == BossType).Select(static row => row.NPCID);

    static bool IsIn(Hero hero) => hero.InstanceId == SharedInstanceId;

    /// <summary>Noise per interval, the interval in seconds, and the noise at which the hero is killed.</summary>
    static (int Step, int Seconds, int Most) NoiseSettings =>
        ServerTables<FuncConfigConfig>.Get("AngryAdd") is { } row && Numbers.ReadOr<int>(row.Numerical4) is > 0 and var most
            ? (Numbers.ReadOr<int>(row.Numerical2), Math.Max(1, Numbers.ReadOr<int>(row.Numerical3)), most) : (2, 20, 100);

    /// <summary>NPC id of the elder god that kills noisy heroes.</summary>
    static int ElderGodNpcId => ServerTables.Number("ElderGodBigBoss");

    void Answer(Hero hero, C0321_tagCEnterFbGameEvent request)
    {
        if (request.MapID != MapIds.ElderGods || hero.InstanceId != 0 || World.Get<HeroHealth>().IsDead(hero)
            || Dungeons.FindConfig(MapIds.ElderGods, 0) is not { } row) return;
        var stay = hero.Saved<VisitNoise>();
        if (hero.Level < row.LVLimitMin || !Functions.IsOpen(hero, Function)) { Notices.Send(hero, "Dungeon_TooEarly"); return; }
        if (!World.Get<Dungeons>().Pay(hero, row)) { Notices.Send(hero, "Dungeon_EnoughToday"); return; }
        // The noise of an interrupted visit counts only on the same day.
        (stay.Goes, stay.Noise, stay.Day) = (true, stay.Goes && stay.Day == Clocks.Device.Date ? stay.Noise : 0, Clocks.Device.Date);
        Open();
        World.Get<Dungeons>().Enter(hero, Place.SpawnPoint(MapIds.ElderGods) with { InstanceId = SharedInstanceId });
    }

    void Open()
    {
        if (open) return;
        open = true;
        foreach (var row in ServerTables<ElderGodAreaConfig>.All)
        {
            if (ServerTables<MonsterRefreshPointConfig>.Get(row.NPCID) is not { } haunt) continue;
            var home = new Place(MapIds.ElderGods, haunt.Position.X, haunt.Position.Y) { InstanceId = SharedInstanceId };
            for (int i = row.MonsterType == BossType ? 1 : ElitesPerKind; i > 0; i--) World.Get<Monsters>().SpawnBoss(row.NPCID, home);
        }
    }

    public override void OnMapEntered(Hero hero)
    {
        if (!IsIn(hero))
        {
            // The hero has left in another way, for example by a teleport. That ends his visit.
            if (visitors.Remove(hero.ID)) hero.Saved<VisitNoise>().Goes = false;
            return;
        }
        visitors[hero.ID] = new() { Steps = Clocks.ExactReal + NoiseSettings.Seconds };
        SendNoise(hero);
    }

    void Answer(Hero hero, C0310_tagCExitFB exit) { if (IsIn(hero)) SendHome(hero); }

    void SendHome(Hero hero)
    {
        visitors.Remove(hero.ID);
        hero.Saved<VisitNoise>().Goes = false;
        World.Get<Dungeons>().ReturnHero(hero);
    }

    public override void OnDisconnected(Hero hero)
    {
        if (!IsIn(hero)) return;
        visitors.Remove(hero.ID);
        if (hero.Saved<VisitNoise>().Goes && Dungeons.FindConfig(MapIds.ElderGods, 0) is { } row) World.Get<Dungeons>().ReturnVisits(hero, row);
        Dungeons.ReturnOffline(hero);
    }

    public override void OnNpcKilled(Hero hero, int npc)
    {
        if (IsIn(hero) && ServerTables<ElderGodAreaConfig>.Get(npc) is { } row) Add(hero, row.MonsterAnger, row.MonsterType == BossType ? npc : 0);
    }

    void Add(Hero hero, int noise, int fallen = 0)
    {
        if (!visitors.TryGetValue(hero.ID, out var visitor) || visitor.KilledAt > 0) return;
        var stay = hero.Saved<VisitNoise>();
        stay.Noise = Math.Min(NoiseSettings.Most, stay.Noise + noise);
        if (stay.Noise == NoiseSettings.Most)
        {
            // Set now, so that a lost connection doesn't refund this visit any more.
            (stay.Goes, visitor.KilledAt) = (false, Clocks.ExactReal + WarningSeconds);
            hero.SendCountdown(DungeonCoolDownType.ElderGodAreaDeadTime, WarningSeconds);
        }
        SendNoise(hero, fallen);
    }

    static void SendNoise(Hero hero, int fallen = 0) => hero.SendMission(new() { ["score"] = hero.Saved<VisitNoise>().Noise, ["KillBOSS"] = fallen });

    public override void OnUpdate(double seconds)
    {
        double now = Clocks.ExactReal;
        foreach (var hero in World.Heroes.Where(IsIn).ToArray()) if (visitors.TryGetValue(hero.ID, out var visitor))
            UpdateVisitor(hero, visitor, now);
    }

    /// <summary>Adds noise over time. At the limit the hero is killed after a warning, and then sent home.</summary>
    void UpdateVisitor(Hero hero, Visitor visitor, double now)
    {
        var life = World.Get<HeroHealth>();
        if (visitor.LeavesAt > 0) { if (now >= visitor.LeavesAt) SendHome(hero); }
        else if (visitor.KilledAt > 0)
        {
            if (now >= visitor.KilledAt && !life.IsDead(hero)) life.Damage(hero, life.GetHealth(hero), byNpc: ElderGodNpcId);
            if (!life.IsDead(hero)) return;
            visitor.LeavesAt = now + SecondsUntilHome;
            hero.SendCountdown(DungeonCoolDownType.LeaveMap, SecondsUntilHome);
        }
        else if (now >= visitor.Steps)
        {
            visitor.Steps = now + NoiseSettings.Seconds;
            Add(hero, NoiseSettings.Step);
        }
    }

    /// <summary>Each item that the boss's page shows drops with a chance of 1 in 3.</summary>
    internal override IEnumerable<int> GetDrops(Hero hero, int kind) =>
        ServerTables<ElderGodAreaConfig>.Get(kind)!.RareItemID.Where(static _ => Chance.Int(0, 3) == 0);
}
