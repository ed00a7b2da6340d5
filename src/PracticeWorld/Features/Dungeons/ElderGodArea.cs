using System.Text.Json.Serialization;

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
    sealed class VisitNoise
    {
        [JsonPropertyName("Goes")] public bool IsInside;
        /// <summary>False once the visit was refunded.</summary>
        public bool IsPaid;
        public int Noise;
        public DateTime Day;
    }

    sealed class Visitor { internal double NextNoiseAt, DiesAt, LeavesAt; }

    readonly Dictionary<uint, Visitor> visitors = [];
    bool isOpen;

    protected override int Order => -200;

    internal override int RespawnSeconds => 1800;
    internal override IEnumerable<int> BossIds =>
        ServerTables<ElderGodAreaConfig>.All.Where(static row => row.MonsterType == BossType).Select(static row => row.NPCID);

    static bool IsIn(Hero hero) => hero.InstanceId == SharedInstanceId;

    /// <summary>Noise per interval, the interval in seconds, and the noise at which the hero is killed.</summary>
    static (int Step, int Seconds, int Max) NoiseSettings =>
        ServerTables<FuncConfigConfig>.Get("AngryAdd") is { } row && Numbers.ReadOr<int>(row.Numerical4) is > 0 and var max
            ? (Numbers.ReadOr<int>(row.Numerical2), Math.Max(1, Numbers.ReadOr<int>(row.Numerical3)), max) : (2, 20, 100);

    /// <summary>NPC id of the elder god that kills noisy heroes.</summary>
    static int ElderGodNpcId => ServerTables.Number("ElderGodBigBoss");

    void Answer(Hero hero, C0321_tagCEnterFbGameEvent request)
    {
        if (request.MapID != MapIds.ElderGods || World.Get<HeroHealth>().IsDead(hero)
            || Dungeons.FindConfig(MapIds.ElderGods, 0) is not { } row) return;
        if (hero.InstanceId != 0) { Notices.Send(hero, Dungeons.InDungeon); return; }
        var visit = hero.Saved<VisitNoise>();
        if (hero.Level < row.LVLimitMin || !Functions.IsOpen(hero, Function)) { Notices.Send(hero, "Dungeon_TooEarly"); return; }
        if (Dungeons.GetPaymentError(hero, row) is { } missing) { Notices.Send(hero, missing); return; }
        World.Get<Dungeons>().Pay(hero, row);
        // The noise of an interrupted visit counts only on the same day.
        (visit.IsInside, visit.Noise, visit.Day) = (true, visit.IsInside && visit.Day == Clocks.Now.Date ? visit.Noise : 0, Clocks.Now.Date);
        visit.IsPaid = true;
        Open();
        World.Get<Dungeons>().Enter(hero, Place.SpawnPoint(MapIds.ElderGods) with { InstanceId = SharedInstanceId });
    }

    void Open()
    {
        if (isOpen) return;
        isOpen = true;
        foreach (var row in ServerTables<ElderGodAreaConfig>.All)
        {
            if (ServerTables<MonsterRefreshPointConfig>.Get(row.NPCID) is not { } refreshPoint) continue;
            var home = new Place(MapIds.ElderGods, refreshPoint.Position.X, refreshPoint.Position.Y) { InstanceId = SharedInstanceId };
            for (int i = row.MonsterType == BossType ? 1 : ElitesPerKind; i > 0; i--) World.Get<Monsters>().SpawnBoss(row.NPCID, home);
        }
    }

    public override void OnMapEntered(Hero hero)
    {
        if (!IsIn(hero))
        {
            // The hero has left in another way, for example by a teleport. That ends his visit.
            if (visitors.Remove(hero.ID)) hero.Saved<VisitNoise>().IsInside = false;
            return;
        }
        visitors[hero.ID] = new() { NextNoiseAt = Clocks.ExactReal + NoiseSettings.Seconds };
        SendNoise(hero);
    }

    void Answer(Hero hero, C0310_tagCExitFB exit) { if (IsIn(hero)) SendHome(hero); }

    void SendHome(Hero hero)
    {
        visitors.Remove(hero.ID);
        hero.Saved<VisitNoise>().IsInside = false;
        World.Get<Dungeons>().ReturnHero(hero);
    }

    public override void OnDisconnected(Hero hero)
    {
        if (!IsIn(hero)) return;
        visitors.Remove(hero.ID);
        RefundVisit(hero);
        Dungeons.ReturnOffline(hero);
    }

    /// <summary>If the game was killed during the visit, it hasn't been refunded yet.</summary>
    public override void OnLogin(Hero hero) { if (!IsIn(hero)) RefundVisit(hero); }

    void RefundVisit(Hero hero)
    {
        var visit = hero.Saved<VisitNoise>();
        if (visit is { IsInside: true, IsPaid: true } && Dungeons.FindConfig(MapIds.ElderGods, 0) is { } row)
            World.Get<Dungeons>().ReturnVisits(hero, row);
        visit.IsPaid = false;
    }

    public override void OnNpcKilled(Hero hero, int npc)
    {
        if (IsIn(hero) && ServerTables<ElderGodAreaConfig>.Get(npc) is { } row)
            AddNoise(hero, row.MonsterAnger, row.MonsterType == BossType ? npc : 0);
    }

    void AddNoise(Hero hero, int noise, int killedBoss = 0)
    {
        if (!visitors.TryGetValue(hero.ID, out var visitor) || visitor.DiesAt > 0) return;
        var visit = hero.Saved<VisitNoise>();
        visit.Noise = Math.Min(NoiseSettings.Max, visit.Noise + noise);
        if (visit.Noise == NoiseSettings.Max)
        {
            // Set now, so that a lost connection doesn't refund this visit any more.
            (visit.IsInside, visitor.DiesAt) = (false, Clocks.ExactReal + WarningSeconds);
            hero.SendCountdown(DungeonCoolDownType.ElderGodAreaDeadTime, WarningSeconds);
        }
        SendNoise(hero, killedBoss);
    }

    static void SendNoise(Hero hero, int killedBoss = 0) =>
        hero.SendMission(new() { ["score"] = hero.Saved<VisitNoise>().Noise, ["KillBOSS"] = killedBoss });

    public override void OnUpdate(double seconds)
    {
        double now = Clocks.ExactReal;
        foreach (var hero in World.Heroes.Where(IsIn).ToArray()) if (visitors.TryGetValue(hero.ID, out var visitor))
            UpdateVisitor(hero, visitor, now);
    }

    /// <summary>Adds noise over time. At the limit the hero is killed after a warning, and then sent home.</summary>
    void UpdateVisitor(Hero hero, Visitor visitor, double now)
    {
        var heroHealth = World.Get<HeroHealth>();
        if (visitor.LeavesAt > 0) { if (now >= visitor.LeavesAt) SendHome(hero); }
        else if (visitor.DiesAt > 0)
        {
            if (now >= visitor.DiesAt && !heroHealth.IsDead(hero)) heroHealth.Damage(hero, heroHealth.GetHealth(hero), byNpc: ElderGodNpcId);
            if (!heroHealth.IsDead(hero)) return;
            visitor.LeavesAt = now + SecondsUntilHome;
            hero.SendCountdown(DungeonCoolDownType.LeaveMap, SecondsUntilHome);
        }
        else if (now >= visitor.NextNoiseAt)
        {
            visitor.NextNoiseAt = now + NoiseSettings.Seconds;
            AddNoise(hero, NoiseSettings.Step);
        }
    }

    /// <summary>Each item that the boss's page shows drops with a chance of 1 in 3.</summary>
    internal override IEnumerable<int> GetDrops(Hero hero, int kind) =>
        ServerTables<ElderGodAreaConfig>.Get(kind)!.RareItemID.Where(static _ => Chance.Int(0, 3) == 0);
}
