using PracticeWorld.Dungeons;

namespace PracticeWorld.Features;

/// <summary>
/// Dungeons. Each hero or team gets an own copy with its waves and time limit, and returns to the previous place afterwards. <see
/// cref="DungeonPlan"/> describes what is inside.
/// </summary>
sealed partial class Dungeons : Feature
{
    const int MarkerNpcId = GA_NpcFunc.WaveMarkerId, NoInstance = 0;
    static readonly uint MarkerObjectId = ObjectIds.DungeonMarker.First;
    const float Sight = 16;
    /// <summary>
    /// Seconds that are added to the client's countdown before heroes are sent home, so that a player who uses the last second can still
    /// continue.
    /// </summary>
    const double GraceSeconds = 8;
    const double SecondsToFirstWave = 5, LeaveSeconds = 30, RivalLeaveSeconds = 10, NextFloorSeconds = 10;
    /// <summary>
    /// Seconds that a player has for shopping at the entrance before the clock starts, and the distance in server cells at which he has left it.
    /// </summary>
    const double MaxClockWaitSeconds = 60;
    const float EntranceSize = 10;
    const double ClockResetSeconds = 0.5, ClockMarginSeconds = 0.9;
    const int BestGrade = 5, DoorOffset = 3;

    /// <summary>One copy of a dungeon with a hero or a team. The first hero is the captain.</summary>
    sealed class Run(DungeonPlan plan, int hall, Hero hero)
    {
        internal readonly DungeonPlan Plan = plan;
        internal readonly int InstanceId = hall;
        internal readonly List<Hero> Heroes = [hero];
        internal Hero Hero => Heroes[0];
        /// <summary>Each hero's level when he entered, by hero id.</summary>
        internal readonly Dictionary<uint, ushort> EntryLevels = [];
        /// <summary>When the fight begins, and when it ends. After the result the second one is the time at which the heroes are sent home.</summary>
        internal double BeginsAt, EndsAt;
        internal int Wave, Kills, Grade;
        /// <summary>Time until which the clock can wait for the heroes to leave the entrance; 0 if it runs.</summary>
        internal double ClockWaitsUntil;
        /// <summary>Experience from monsters and from the victory, by hero id.</summary>
        internal readonly Dictionary<uint, uint> Exp = [];
        internal bool Over, Won, IsLastBossDead;
        /// <summary>The attack buff that each hero has bought, by hero id.</summary>
        readonly Dictionary<uint, DungeonInspire> inspireByHero = [];
        /// <summary>Health of the protected NPCs in percent.</summary>
        internal readonly float[] GuardedHealth = [.. plan.Guarded.Select(static _ => 100f)];
        /// <summary>Damage to monsters by the id of a hero or helper.</summary>
        internal readonly Dictionary<uint, long> DamageByAttacker = [];
        internal double NextUpdateAt;
        /// <summary>In dungeons with a rival: the hero's score, and the rival's.</summary>
        internal int Score, RivalScore;
        /// <summary>In dungeons with a rival: whether the hero leads, and where the rival is; null before he has come.</summary>
        internal bool IsKing;
        internal Place? RivalPosition;
        internal int KillsInRow;
        internal double LastKillAt;
        internal SoulsDungeonState? SoulsDungeon;
        internal DungeonMechanic? Mechanic;
        /// <summary>In the Stacked House: the rewards of all floors of this visit.</summary>
        internal Dictionary<string, int>[] FloorRewards = [];

        internal int MonsterCount => Plan.Waves.Sum(static wave => wave.Count);
        internal DungeonInspire GetInspire(Hero hero) =>
            inspireByHero.TryGetValue(hero.ID, out var inspire) ? inspire : inspireByHero[hero.ID] = new(Plan.Map);
    }

    /// <summary>Where the hero was before he entered. It is saved, because he can lose his connection inside.</summary>
    sealed class ReturnPosition
    {
        public ushort Map, X, Y;
        /// <summary>Line of the dungeon that the hero is in.</summary>
        public int Line;
        /// <summary>The dungeon for which the hero has paid and in which he hasn't won or lost yet; 0 if there is none.</summary>
        public int VisitedMap;
    }

    readonly Dictionary<uint, Run> runs = [];
    int lastInstanceId = NoInstance;

    // Must run before positions are saved.
    protected override int Order => -200;

    /// <summary>True for the copies that only one hero or team can enter. Other features number their shared rooms from much higher ids.</summary>
    internal bool IsOwnDungeon(int instanceId) => instanceId > NoInstance && instanceId <= lastInstanceId;

    internal static DungeonConfig? FindConfig(int map, int line) =>
        ServerTables<DungeonConfig>.All.FirstOrDefault(row => row.DataMapID == map && row.LineID == line);

    public override bool TryStartTask(Hero hero, IReadOnlyDictionary<string, string> task) =>
        task.TryGetValue("dungeon", out var name) && Array.Exists(DungeonPlan.All, plan => plan.Name == name);

    void Answer(Hero hero, C0321_tagCEnterFbGameEvent request)
    {
        if (World.Get<HeroHealth>().IsDead(hero) || DungeonPlan.Find((int)request.MapID, request.LineID) is not { } plan
            || FindConfig(plan.Map, plan.Line) is not { } row) return;
        // The hero would return to an instance that no longer exists.
        if (runs.ContainsKey(hero.ID) || hero.InstanceId > NoInstance) { Notices.Send(hero, InDungeon); return; }
        if (World.Get<Teams>().TryStartReadyCheck(hero, plan)) return;
        if (GetClosedReason(hero, plan, row) is { } reason) { Notices.Send(hero, reason); return; }
        if (plan.CostsVisit && GetPaymentError(hero, row) is { } missing) { Notices.Send(hero, missing); return; }
        if (plan.CostsVisit && !Pay(hero, row)) return;
        SaveReturnPosition(hero);
        Begin(hero, plan, row);
    }

    string? GetClosedReason(Hero hero, DungeonPlan plan, DungeonConfig row) =>
        !plan.CanEnter(World, hero) ? "Dungeon_NotThisFloor" : hero.Level < row.LVLimitMin ? "Dungeon_TooEarly" : null;

    void Begin(Hero hero, DungeonPlan plan, DungeonConfig row)
    {
        SaveVisit(hero, plan);
        var run = runs[hero.ID] = new(plan.ForHero(World, hero), ++lastInstanceId, hero);
        var map = (ushort)row.MapID;
        run.Mechanic = plan.CreateMechanic(World, hero, run.InstanceId);
        World.Get<Login>().Travel(hero, GetEntrance(plan, map) with { InstanceId = run.InstanceId }, plan.Line);
    }

    static Place GetEntrance(DungeonPlan plan, ushort map) => plan.EntryPoint is { } entryPoint ? new(map, entryPoint.X, entryPoint.Y)
        : plan.RoomCentre is { } room ? new(map, room.X + DoorOffset, room.Y - DoorOffset) : Place.SpawnPoint(map);

    /// <summary>
    /// Where the hero has entered his dungeon, or null if he is in none. Several fights can share a map, so its spawn point may be in another room.
    /// </summary>
    internal Place? FindEntrance(Hero hero) =>
        runs.TryGetValue(hero.ID, out var run) && run.InstanceId == hero.InstanceId ? GetEntrance(run.Plan, hero.MapID) : null;

    public override void OnLogin(Hero hero)
    {
        RefundVisitOfKilledGame(hero);
        SendIceVein(hero);
        SendVisits(hero);
        RegainVisits(hero);
        SendRegainTimes(hero);
    }

    public override void OnNewDay(Hero hero) => OnLogin(hero);

    public override void OnMapEntered(Hero hero)
    {
        if (!runs.TryGetValue(hero.ID, out var run)) { if (runsToRejoin.ContainsKey(hero.ID)) World.RunAfter(RejoinDelaySeconds, () => Rejoin(hero)); return; }
        if (hero.InstanceId != run.InstanceId) { RemoveDisconnected(run, hero); return; }
        run.EntryLevels.TryAdd(hero.ID, hero.Level);
        // The countdown starts again when a member arrives, so that all begin together.
        if (run.Plan.Waves.Length > 0) StartCountdown(run.Hero, SecondsToFirstWave);
        if (hero == run.Hero) StartSoulsDungeon(run);
        run.GetInspire(hero).SendLevels(hero);
        AddWorldLevelBuff(run, hero);
        SendHealTimes(hero);
        if (run is { Over: false, Wave: > 0 }) SendFightState(run, hero, Clocks.ExactReal);
        SendMission(run);
    }

    /// <summary>Starts the countdown to the first wave. Until it ends the hero can choose helpers.</summary>
    internal void StartCountdown(Hero hero, double seconds)
    {
        if (!runs.TryGetValue(hero.ID, out var run) || run.Wave > 0 || run.Over) return;
        run.BeginsAt = Clocks.ExactReal + seconds;
        run.EndsAt = run.BeginsAt + run.Plan.Seconds;
        run.ClockWaitsUntil = run.Plan.ClockWaitsAtEntrance ? run.BeginsAt + MaxClockWaitSeconds : 0;
        foreach (var one in run.Heroes) one.SendCountdown(DungeonCoolDownType.WaitStart, seconds);
    }

    /// <summary>A disconnected hero is moved back to where he was before the dungeon.</summary>
    public override void OnDisconnected(Hero hero)
    {
        if (!runs.TryGetValue(hero.ID, out var run)) return;
        if (run is { Over: false, Heroes.Count: > 1 }) runsToRejoin[hero.ID] = (run, Clocks.ExactReal);
        // The hero can use the returned visit to collect everything again.
        else if (!run.Over && RefundVisit(hero, run, isDisconnected: true)) run.SoulsDungeon?.Gathered.Clear();
        RemoveDisconnected(run, hero);
    }

    void RemoveDisconnected(Run run, Hero hero)
    {
        if (run.SoulsDungeon is { } state) World.Get<Mail>().MailLeftItems(hero, TakeGathered(state));
        RemoveFromRun(run, hero);
        if (hero.InstanceId == run.InstanceId) ReturnOffline(hero);
    }

    void Answer(Hero hero, C0310_tagCExitFB exit) => SendHome(hero);

    void SendHome(Hero hero)
    {
        if (!runs.TryGetValue(hero.ID, out var run)) return;
        if (run.SoulsDungeon is { } state) World.Get<Mail>().GiveOrMail(hero, TakeGathered(state));
        if (!run.Over) RefundVisit(hero, run, isDisconnected: false);
        RemoveFromRun(run, hero);
        ReturnHero(hero);
    }

    /// <summary>Counts a monster of a wave. Those that a boss has called to help aren't part of the dungeon's goal.</summary>
    internal void CountKill(Hero hero)
    {
        // This is called for every team member, but the run counts each kill once.
        if (runs.TryGetValue(hero.ID, out var run) && !run.Over && hero == run.Hero) run.Kills++;
    }

    public override void OnNpcKilled(Hero hero, int npc)
    {
        if (!runs.TryGetValue(hero.ID, out var run) || run.Over || hero != run.Hero) return;
        run.IsLastBossDead |= run.Wave == run.Plan.Waves.Length && run.Plan.Waves is [.., { Monsters: [var (boss, _), ..] }] && npc == boss;
        CollectLoot(run, npc);
        run.Score += OldBattlefieldPlan.GetPoints(npc);
        if (run.Plan.HasRival) CountKillInRow(run);
        SendMission(run);
    }

    /// <summary>Adds experience to the sum that the windows about the dungeon show.</summary>
    internal void AddExpToRun(Hero hero, uint exp)
    {
        if (runs.TryGetValue(hero.ID, out var run)) run.Exp[hero.ID] = run.Exp.GetValueOrDefault(hero.ID) + exp;
    }

    public override void OnActivity(Hero hero, HeroActivity activity, int times, int targetId)
    {
        if (runs.TryGetValue(hero.ID, out var run) && !run.Over) run.Mechanic?.OnActivity(activity, targetId);
    }

    public override IEnumerable<(int Kind, Place At)> GetGatherables(Hero hero) =>
        runs.TryGetValue(hero.ID, out var run) && !run.Over && run.Wave > 0 ? run.Mechanic?.GetGatherables ?? [] : [];

    public override void OnUpdate(double seconds)
    {
        foreach (var run in runs.Values.Distinct().ToArray()) if (run.BeginsAt > 0 && run.Hero.IsInWorld) UpdateRun(run, Clocks.ExactReal);
        foreach (var hero in World.Heroes) if (RegainVisits(hero)) SendRegainTimes(hero);
    }

    void UpdateRun(Run run, double now)
    {
        var monsters = World.Get<Monsters>();
        if (run.Over)
        {
            if (now >= run.EndsAt && !IsNextFloorOpen(run)) foreach (var hero in run.Heroes.ToArray()) SendHome(hero);
        }
        else if (now < run.BeginsAt) return;
        else if (now >= run.EndsAt || !UpdateGuardedNpcs(run, now)) End(run, won: false, now);
        else if (run.SoulsDungeon is { } state)
        {
            if (state.NextWaveAt < 0) StartBuilding(run, state, now);
            else if (!UpdateSoulsDungeon(run, state, now)) End(run, won: true, now);
        }
        else if (monsters.CountLiving(run.InstanceId) > 0) foreach (var hero in run.Heroes)
            monsters.AttackNearby(hero, run.GuardedHealth.Length > 0 ? Sight / 2 : Sight);
        else if (run.Wave == run.Plan.Waves.Length) End(run, won: true, now);
        else SpawnWave(run, now);
        if (run is not { Over: false, Wave: > 0, SoulsDungeon: null }) return;
        if (run.Mechanic?.OnUpdate(now) == true) SendMission(run);
        if (run.Plan.HasRival) UpdateRival(run, now); else UpdateGrade(run, now);
        if (run.ClockWaitsUntil > 0) UpdateWaitingClock(run, now);
    }

    /// <summary>Sets the clock back to the full time again and again, until a hero leaves the entrance or the first monster dies.</summary>
    void UpdateWaitingClock(Run run, double now)
    {
        bool hasBegun = run.Kills > 0 || now > run.ClockWaitsUntil
            || run.Heroes.Exists(hero => FindEntrance(hero)?.DistanceTo(Place.Of(hero)) > EntranceSize);
        if (!hasBegun && now < run.BeginsAt + ClockResetSeconds) return;
        (run.BeginsAt, run.EndsAt) = (now, now + run.Plan.Seconds);
        if (hasBegun) run.ClockWaitsUntil = 0;
        // Without these fractions of a second, the waiting clock would jump between 5 min and 4 min 59 s.
        double margin = hasBegun ? 0 : ClockMarginSeconds;
        foreach (var hero in run.Heroes)
        {
            hero.SendCountdown(DungeonCoolDownType.FightStart, run.Plan.Seconds + margin);
            hero.SendCountdown(DungeonCoolDownType.FlagTake, (run.Plan.SecondsForGrade(run.Grade) ?? 0) + margin);
        }
    }

    /// <summary>Lowers the grade as time passes, and tells the client when the next one is lost.</summary>
    void UpdateGrade(Run run, double now)
    {
        int grade = run.Plan.GetGrade(now - run.BeginsAt);
        if (grade == run.Grade) return;
        run.Grade = grade;
        foreach (var hero in run.Heroes)
            hero.SendCountdown(DungeonCoolDownType.FlagTake, run.Plan.SecondsForGrade(grade) is { } gradeSeconds ? run.BeginsAt + gradeSeconds
                - now : 0);
        SendMission(run);
    }

    void SpawnWave(Run run, double now)
    {
        if (run.Wave == 0) foreach (var hero in run.Heroes) hero.SendCountdown(DungeonCoolDownType.FightStart, run.EndsAt - now);
        var wave = run.Plan.Waves[run.Wave++];
        if (run.Plan.Guarded.Length > 0)
        {
            SpawnAttackers(run, wave);
            SendMission(run);
            return;
        }
        var position = new Place(run.Hero.MapID, wave.X, wave.Y) { InstanceId = run.InstanceId };
        if (run.Plan is { RoomCentre: null, EntryPoint: null }) ShowMarker(run, position);
        foreach (var (kind, count) in wave.Monsters)
            for (int i = 0; i < count && ServerTables<NPCConfig>.Get(kind) is { } row; i++)
                World.Get<Monsters>().SpawnFor(ScaleMonster(run, row), run.Mechanic is null ? position.RandomNear(7) : position, run.Mechanic);
        run.Mechanic?.OnWaveStarted(now);
        foreach (var hero in run.Heroes) World.Get<Gatherings>().UpdateFor(hero);
        SendMission(run);
    }

    NPCConfig ScaleMonster(Run run, NPCConfig row)
    {
        double teamSize = run.Heroes.Count + World.Get<DungeonAssist>().GetHelperStrength(run.Hero);
        var scaled = run.Plan.ScaleMonster(row, run.Hero, teamSize);
        double health = 1 + run.Plan.HealthPerExtraHero * (run.Heroes.Count - 1);
        return health > 1 ? MonsterScaling.ScaleTo(scaled.NPCLV, scaled, health) : scaled;
    }

    static void ShowMarker(Run run, Place position)
    {
        if (run.Wave > 1) Send(run, new H0407_tagNPCDisappear { NPCID = [MarkerObjectId] });
        Send(run, CreateMarker(position));
    }

    static H0406_tagNPCAppear CreateMarker(Place position) =>
        new() { ObjID = MarkerObjectId, NPCID = MarkerNpcId, NPCHP = 1, MaxHP = 1, CurLV = 1, PosX = position.CellX, PosY = position.CellY,
        Speed = 500 };

    /// <summary>Sends the state of the run to the mission windows.</summary>
    void SendMission(Run run)
    {
        var dictionary = new Dictionary<string, object>
        {
            ["lineID"] = run.Plan.Line, ["step"] = Math.Max(1, run.Wave), ["wheel"] = run.Wave, ["passAllCnt"] = run.Plan.Waves.Length,
            ["npcTotal"] = run.Kills, ["npcTotalNeed"] = run.MonsterCount, ["grade"] = run.Grade,
        };
        if (run.Plan.Guarded.Length > 0) FillGuardedNpcs(run, dictionary);
        if (run.SoulsDungeon is { } state) FillSoulsDungeon(run, state, dictionary);
        if (run.Plan.HasRival) FillScores(run, dictionary);
        run.Mechanic?.FillMission(dictionary);
        foreach (var hero in run.Heroes)
        {
            dictionary["exp"] = run.Exp.GetValueOrDefault(hero.ID);
            hero.SendMission(dictionary);
        }
    }

    void End(Run run, bool won, double now)
    {
        double secondsToLeave = run.Plan.HasRival ? RivalLeaveSeconds : LeaveSeconds;
        (run.Over, run.Won, run.EndsAt) = (true, won, now + secondsToLeave + GraceSeconds);
        World.Get<Monsters>().Clear(run.InstanceId);
        Hero[] heroes = won ? [.. run.Heroes, .. TakeDisconnectedHeroes(run, now)] : [.. run.Heroes];
        foreach (var hero in heroes) EndForHero(hero, run, now - run.BeginsAt, secondsToLeave);
        if (won && run.Plan.DropsRewards) DropRewards(run, heroes, now);
        if (won) World.Get<DungeonAssist>().OnWon(run.Hero);
    }

    void EndForHero(Hero hero, Run run, double took, double secondsToLeave)
    {
        var (plan, grade) = (run.Plan, run.Plan.GetGrade(took));
        // A hero who has just lost his connection may be back in the world already, but outside. He gets his reward by mail.
        bool isInside = run.Heroes.Contains(hero);
        hero.Saved<ReturnPosition>().VisitedMap = 0;
        var dictionary = new Dictionary<string, object>
        {
            ["costTime"] = (int)(took * 1000), ["npcTotal"] = run.Kills, ["enterLV"] = run.EntryLevels.GetValueOrDefault(hero.ID, hero.Level),
            ["isPass"] = run.Won ? 1 : 0,
        };
        if (run.Won)
        {
            plan.OnWon(World, hero, dictionary);
            SaveGrade(hero, plan, grade);
        }
        // A victory in the Stacked House may lead to the next floor instead. That is only known when the hero has his experience.
        bool isFloorWon = run is { Won: true, Plan.RoomCentre: not null };
        if (isInside && !isFloorWon) hero.SendCountdown(DungeonCoolDownType.LeaveMap, secondsToLeave);
        if (plan.Guarded.Length > 0) RewardGuard(run, hero, dictionary);
        if (hero == run.Hero && plan.HasRival) RewardKing(run, dictionary);
        if (!run.Won)
        {
            RefundVisit(hero, run, isDisconnected: false);
            SendResult(hero, plan, dictionary);
            return;
        }
        ReportVictory(hero, plan, grade);
        // The other members helped the captain.
        if (hero != run.Hero) World.ReportActivity(hero, HeroActivity.Helped);
        dictionary["upPer"] = UpdateBestTime(hero, plan, took);
        if (!plan.DropsRewards) Reward(hero, plan, grade, dictionary, isInside);
        if (isInside && isFloorWon)
            hero.SendCountdown(GetNextPlan(run) is null ? DungeonCoolDownType.LeaveMap : DungeonCoolDownType.FBAddTime,
                GetNextPlan(run) is null ? secondsToLeave : NextFloorSeconds);
        if (plan.Name.Length > 0) World.Get<Quests>().OnTaskDone(hero, "dungeon", plan.Name);
    }

    void ReportVictory(Hero hero, DungeonPlan plan, int grade)
    {
        World.ReportActivity(hero, HeroActivity.WonDungeon, targetId: plan.Map);
        World.Get<FashionPatternGifts>().OnDungeonWon(hero, plan.Map);
        if (plan.CountsAs is { } activity) World.ReportActivity(hero, activity, targetId: plan.Map);
        if (grade == BestGrade) World.ReportActivity(hero, HeroActivity.GotBestGrade);
    }

    /// <summary>Gives the rewards of the plan, and experience by grade.</summary>
    /// <param name="isShown">False if the hero doesn't see the result and gets the items by mail.</param>
    /// <param name="times">For how many victories the hero is rewarded at once.</param>
    void Reward(Hero hero, DungeonPlan plan, int grade, Dictionary<string, object> dictionary, bool isShown = true, int times = 1)
    {
        int exp = (int)plan.GetExp(hero, grade) * times;
        var run = runs.GetValueOrDefault(hero.ID);
        var gifts = ToItemInfo(run?.SoulsDungeon is { } state ? TakeGathered(state)
            : Enumerable.Range(0, times).SelectMany(_ => plan.GetRewards(World, hero, grade)));
        if (run is not null && hero == run.Hero)
            run.FloorRewards = ToItemInfo(run.FloorRewards.Concat(gifts).Select(static gift => new Gift(gift["ItemID"], gift["Count"])));
        // The windows between floors show no rewards, so the last one lists those of all floors.
        (dictionary["grade"], dictionary["exp"], dictionary["itemInfo"]) =
            (grade, exp, run is { Plan.RoomCentre: not null } ? run.FloorRewards : gifts);
        if (run is not null)
        {
            // The player has seen the experience from monsters in the dungeon's window, so the result contains it.
            AddExpToRun(hero, (uint)exp);
            dictionary["exp"] = run.Exp[hero.ID];
        }
        dictionary["gradeExp"] = grade == 0 ? 0 : exp - (int)plan.GetExp(hero, 0) * times;
        GiveCopper(hero, dictionary, times);
        if (isShown) SendResult(hero, plan, dictionary);
        Gift[] items = [.. gifts.Select(static gift => new Gift(gift["ItemID"], gift["Count"]))];
        if (isShown) World.Get<Mail>().GiveOrMail(hero, items); else World.Get<Mail>().MailLeftItems(hero, items);
        World.Get<Experience>().AddExp(hero, (uint)exp);
    }

    /// <summary>Chance in percent for items whose row says "sometimes" instead of a number.</summary>
    const int OptionalItemChance = 30;

    /// <summary>The rewards that the entry window shows. If it shows none, the ordinary loot of a boss.</summary>
    internal static IEnumerable<Gift> GetShownRewards(Hero hero, DungeonPlan plan) => (FindConfig(plan.Map, plan.Line) is { Rewards.Length: > 0 }
        ? RollListedRewards(plan.Map, plan.Line)
            : Loot.Roll(hero, 2, 0, hero.InstanceId == NoInstance ? hero.MapID : hero.Saved<ReturnPosition>().Map))
            .Select(static one => new Gift(one.Item, one.Count));

    /// <summary>Items in the format of the client's result windows.</summary>
    internal static Dictionary<string, int>[] ToItemInfo(IEnumerable<Gift> gifts) =>
        [.. gifts.GroupBy(static one => one.Item).Select(static one =>
            new Dictionary<string, int> { ["ItemID"] = one.Key, ["Count"] = one.Sum(static gift => gift.Count) })];

    internal static IEnumerable<(int Item, int Count)> RollListedRewards(int map, int line, bool sometimes = true) =>
        FindConfig(map, line) is not { } row ? []
        : row.Rewards.Select((item, index) => (item, Numbers.TryRead(row.RewardCountDescriptions.ElementAtOrDefault(index), out int count)
            ? count : sometimes && Chance.Int(0, 100) < OptionalItemChance ? 1 : 0)).Where(static one => one.Item2 > 0);

    internal static void SendResult(Hero hero, DungeonPlan plan, Dictionary<string, object> dictionary)
    {
        (dictionary["dataMapID"], dictionary["lineID"], dictionary["leaderID"]) = (plan.Map, plan.Line, hero.ID);
        hero.SendResult(dictionary);
    }
}
