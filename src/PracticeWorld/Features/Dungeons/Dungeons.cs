using PracticeWorld.Dungeons;

namespace PracticeWorld.Features;

/// <summary>
/// Dungeons. Each hero or team gets an own copy with its waves and time limit, and returns to the previous place afterwards. <see
/// cref="DungeonPlan"/> describes what is inside.
/// </summary>
sealed partial class Dungeons : Feature
{
    const int Sleeper = 81001, SafeHall = 0;
    const uint SleeperId = 3_950_000;
    const float Sight = 16;
    /// <summary>
    /// Seconds that are added to the client's countdown before heroes are sent home, so that a player who uses the last second can still
    /// continue.
    /// </summary>
    const double Grace = 8;
    const double Wait = 5, LeaveAfter = 30, LeaveField = 10, BasketWaits = 10;
    const int BestGrade = 5, DoorOfRoom = 3;

    /// <summary>One copy of a dungeon with a hero or a team. The first hero is the captain.</summary>
    sealed class Run(DungeonPlan plan, int hall, Hero hero)
    {
        internal readonly DungeonPlan Plan = plan;
        internal readonly int Hall = hall;
        internal readonly List<Hero> Company = [hero];
        internal Hero Hero => Company[0];
        internal readonly ushort Level = hero.Level;
        /// <summary>When the fight begins, and when it ends. After the result the second one is the time at which the heroes are sent home.</summary>
        internal double Begins, Ends;
        internal int Wave, Felled, Grade;
        /// <summary>Experience from monsters so far, by hero id.</summary>
        internal readonly Dictionary<uint, uint> Exp = [];
        internal bool Over, Won;
        internal readonly DungeonInspire Courage = new(plan.Map);
        /// <summary>Health of the protected NPCs in percent, and the damage to monsters by hero or helper (0 is the hero himself).</summary>
        internal readonly float[] Guarded = [.. plan.Guarded.Select(static _ => 100f)];
        internal readonly Dictionary<uint, long> Hurt = [];
        internal double Counts;
        /// <summary>In dungeons with a rival: the hero's score, the rival's score, and whether the hero leads.</summary>
        internal int Score, Rival;
        internal bool IsKing;
        internal SoulsDungeonState? Kiln;
        internal DungeonMechanic? Twist;
        /// <summary>In the Stacked House: the rewards of all floors of this visit.</summary>
        internal Dictionary<string, int>[] Found = [];

        internal int Need => Plan.Waves.Sum(static wave => wave.Count);
    }

    /// <summary>Where the hero was before he entered. It is saved, because he can lose his connection inside.</summary>
    sealed class ReturnPosition
    {
        public ushort Map, X, Y;
        /// <summary>Line of the dungeon that the hero is in.</summary>
        public int Line;
    }

    readonly Dictionary<uint, Run> runs = [];
    int lastHall = SafeHall;

    // Must run before positions are saved.
    protected override int Order => -200;

    internal static DungeonConfig? FindConfig(int map, int line) =>
        ServerTables<DungeonConfig>.All.FirstOrDefault(row => row.DataMapID == map && row.LineID == line);

    public override bool TryStartTask(Hero hero, IReadOnlyDictionary<string, string> what) =>
        what.TryGetValue("dungeon", out var name) && Array.Exists(DungeonPlan.All, plan => plan.Name == name);

    void Answer(Hero hero, C0321_tagCEnterFbGameEvent wish)
    {
        if (runs.ContainsKey(hero.ID) || World.Get<HeroHealth>().IsDead(hero) || DungeonPlan.Find((int)wish.MapID, wish.LineID) is not { } plan
            || FindConfig(plan.Map, plan.Line) is not { } row) return;
        // The hero would return to an instance that no longer exists.
        if (hero.InstanceId > SafeHall) { Notices.Send(hero, "DungeonNoGO"); return; }
        if (World.Get<Teams>().Gathers(hero, plan)) return;
        if (WhyClosed(hero, plan, row) is { } reason) { Notices.Send(hero, reason); return; }
        if (plan.CostsVisit && !Pay(hero, row)) { Notices.Send(hero, EnoughToday); return; }
        Remember(hero);
        Begin(hero, plan, row);
    }

    string? WhyClosed(Hero hero, DungeonPlan plan, DungeonConfig row) =>
        !plan.CanEnter(World, hero) ? "Dungeon_NotThisFloor" : hero.Level < row.LVLimitMin ? "Dungeon_TooEarly" : null;

    void Begin(Hero hero, DungeonPlan plan, DungeonConfig row)
    {
        hero.Saved<ReturnPosition>().Line = plan.Line;
        var run = runs[hero.ID] = new(plan.ForHero(World, hero), ++lastHall, hero);
        var map = (ushort)row.MapID;
        run.Twist = plan.CreateMechanic(World, hero, run.Hall);
        var door = plan.EntryPoint is { } own ? new(map, own.X, own.Y)
            : plan.RoomCentre is { } room ? new(map, room.X + DoorOfRoom, room.Y - DoorOfRoom) : Place.SpawnPoint(map);
        World.Get<Login>().Travel(hero, door with { InstanceId = run.Hall }, plan.Line);
    }

    public override void OnLogin(Hero hero)
    {
        TellVein(hero);
        TellVisits(hero);
        BringBackVisits(hero);
        TellRegained(hero);
    }

    public override void OnNewDay(Hero hero) => OnLogin(hero);

    public override void OnMapEntered(Hero hero)
    {
        if (!runs.TryGetValue(hero.ID, out var run)) { if (leftOpen.ContainsKey(hero.ID)) World.RunAfter(FindsDoor, () => Return(hero)); return; }
        if (hero.InstanceId != run.Hall) { Close(run, hero); return; }
        // The countdown starts again when a member arrives, so that all begin together.
        if (run.Plan.Waves.Length > 0) BeginIn(run.Hero, Wait);
        if (hero == run.Hero) OpenKiln(run);
        run.Courage.Tell(run.Hero);
        TellHealing(hero);
        if (run is { Over: false, Wave: > 0 }) ShowFight(run, hero, Clocks.ExactReal);
        Tell(run);
    }

    /// <summary>Starts the countdown to the first wave. Until it ends the hero can choose helpers.</summary>
    internal void BeginIn(Hero hero, double seconds)
    {
        if (!runs.TryGetValue(hero.ID, out var run) || run.Wave > 0 || run.Over) return;
        run.Begins = Clocks.ExactReal + seconds;
        run.Ends = run.Begins + run.Plan.Seconds;
        foreach (var one in run.Company) one.SendCountdown(DungeonCoolDownType.WaitStart, seconds);
    }

    /// <summary>A disconnected hero is moved back to where he was before the dungeon.</summary>
    public override void OnDisconnected(Hero hero)
    {
        if (!runs.TryGetValue(hero.ID, out var run)) return;
        if (run is { Over: false, Company.Count: > 1 }) leftOpen[hero.ID] = (run, Clocks.ExactReal);
        else if (!run.Over) Spare(hero, run.Plan);
        Close(run, hero);
    }

    void Close(Run run, Hero hero)
    {
        Part(run, hero);
        if (hero.InstanceId == run.Hall) ReturnOffline(hero);
    }

    void Answer(Hero hero, C0310_tagCExitFB exit) => GoHome(hero);

    void GoHome(Hero hero)
    {
        if (!runs.TryGetValue(hero.ID, out var run)) return;
        if (run.Kiln is { } kiln) World.Get<Mail>().GiveOrMail(hero, TakeGathered(kiln));
        Part(run, hero);
        GoBack(hero);
    }

    public override void OnNpcKilled(Hero hero, int npc)
    {
        // This is called for every team member, but the run counts each kill once.
        if (!runs.TryGetValue(hero.ID, out var run) || run.Over || hero != run.Hero) return;
        run.Felled++;
        Gather(run, npc);
        run.Score += OldBattlefieldPlan.Worth(npc);
        Tell(run);
    }

    /// <summary>Adds experience from a monster to the sum that the mission window shows.</summary>
    internal void NoteExp(Hero hero, uint exp)
    {
        if (runs.TryGetValue(hero.ID, out var run)) run.Exp[hero.ID] = run.Exp.GetValueOrDefault(hero.ID) + exp;
    }

    public override void OnActivity(Hero hero, HeroActivity deed, int times, int what)
    {
        if (runs.TryGetValue(hero.ID, out var run) && !run.Over) run.Twist?.OnActivity(deed, what);
    }

    public override IEnumerable<(int Kind, Place At)> GetGatherables(Hero hero) =>
        runs.TryGetValue(hero.ID, out var run) && !run.Over && run.Wave > 0 ? run.Twist?.GetGatherables ?? [] : [];

    public override void OnUpdate(double seconds)
    {
        foreach (var run in runs.Values.Distinct().ToArray()) if (run.Begins > 0 && run.Hero.IsInWorld) Go(run, Clocks.ExactReal);
        foreach (var hero in World.Heroes) if (BringBackVisits(hero)) TellRegained(hero);
    }

    void Go(Run run, double now)
    {
        var beasts = World.Get<Monsters>();
        if (run.Over) { if (now >= run.Ends) foreach (var hero in run.Company.ToArray()) GoHome(hero); }
        else if (now < run.Begins) return;
        else if (now >= run.Ends || !Stand(run, now)) End(run, won: false, now);
        else if (run.Kiln is { } kiln)
        {
            if (kiln.Calls < 0) BeginKiln(run, kiln, now);
            else if (!Tend(run, kiln, now)) End(run, won: true, now);
        }
        else if (beasts.Left(run.Hall) > 0) foreach (var hero in run.Company) beasts.Wake(hero, run.Guarded.Length > 0 ? Sight / 2 : Sight);
        else if (run.Wave == run.Plan.Waves.Length) End(run, won: true, now);
        else SendWave(run, now);
        if (run is not { Over: false, Wave: > 0, Kiln: null }) return;
        if (run.Twist?.OnUpdate(now) == true) Tell(run);
        if (run.Plan.HasRival) Contend(run, now); else Grade(run, now);
    }

    /// <summary>Lowers the grade as time passes, and tells the client when the next one is lost.</summary>
    void Grade(Run run, double now)
    {
        int grade = run.Plan.GetGrade(now - run.Begins);
        if (grade == run.Grade) return;
        run.Grade = grade;
        foreach (var hero in run.Company) hero.SendCountdown(DungeonCoolDownType.FlagTake, run.Plan.SecondsForGrade(grade) is { } falls ? run.Begins + falls - now : 0);
        Tell(run);
    }

    void SendWave(Run run, double now)
    {
        if (run.Wave == 0) foreach (var hero in run.Company) hero.SendCountdown(DungeonCoolDownType.FightStart, run.Ends - now);
        var wave = run.Plan.Waves[run.Wave++];
        if (run.Plan.Guarded.Length > 0)
        {
            Storm(run, wave);
            Tell(run);
            return;
        }
        var at = new Place(run.Hero.MapID, wave.X, wave.Y) { InstanceId = run.Hall };
        if (run.Plan is { RoomCentre: null, EntryPoint: null }) ShowSleeper(run, at);
        double heads = run.Company.Count + World.Get<DungeonAssist>().With(run.Hero);
        foreach (var (kind, count) in wave.Who)
            for (int i = 0; i < count && ServerTables<NPCConfig>.Get(kind) is { } row; i++)
                World.Get<Monsters>().SpawnFor(run.Plan.ScaleMonster(row, run.Hero, heads), run.Twist is null ? at.RandomNear(7) : at, run.Twist);
        run.Twist?.OnWaveStarted(now);
        foreach (var hero in run.Company) World.Get<Gatherings>().UpdateFor(hero);
        Tell(run);
    }

    static void ShowSleeper(Run run, Place at)
    {
        if (run.Wave > 1) Send(run, new H0407_tagNPCDisappear { NPCID = [SleeperId] });
        Send(run, SleeperAt(at));
    }

    static H0406_tagNPCAppear SleeperAt(Place at) =>
        new() { ObjID = SleeperId, NPCID = Sleeper, NPCHP = 1, MaxHP = 1, CurLV = 1, PosX = at.CellX, PosY = at.CellY, Speed = 500 };

    /// <summary>Sends the state of the run to the mission windows.</summary>
    void Tell(Run run)
    {
        var told = new Dictionary<string, object>
        {
            ["lineID"] = run.Plan.Line, ["step"] = Math.Max(1, run.Wave), ["wheel"] = run.Wave, ["passAllCnt"] = run.Plan.Waves.Length,
            ["npcTotal"] = run.Felled, ["npcTotalNeed"] = run.Need, ["grade"] = run.Grade,
        };
        if (run.Plan.Guarded.Length > 0) TellGuarded(run, told);
        if (run.Kiln is { } kiln) TellKiln(run, kiln, told);
        if (run.Plan.HasRival) TellField(run, told);
        run.Twist?.FillMission(told);
        foreach (var hero in run.Company)
        {
            told["exp"] = run.Exp.GetValueOrDefault(hero.ID);
            hero.SendMission(told);
        }
    }

    void End(Run run, bool won, double now)
    {
        double leaves = run.Plan.HasRival ? LeaveField : LeaveAfter;
        (run.Over, run.Won, run.Ends) = (true, won, now + leaves + Grace);
        World.Get<Monsters>().Clear(run.Hall);
        Hero[] heroes = won ? [.. run.Company, .. TakeCutOff(run, now)] : [.. run.Company];
        foreach (var hero in heroes) EndFor(hero, run, now - run.Begins, leaves);
        if (won && run.Plan.DropsRewards) DropRewards(run, heroes, now);
        if (won) World.Get<DungeonAssist>().Won(run.Hero);
    }

    void EndFor(Hero hero, Run run, double took, double leaves)
    {
        var (plan, grade) = (run.Plan, run.Plan.GetGrade(took));
        var told = new Dictionary<string, object>
        {
            ["costTime"] = (int)(took * 1000), ["npcTotal"] = run.Felled, ["enterLV"] = hero == run.Hero ? run.Level : hero.Level,
            ["isPass"] = run.Won ? 1 : 0,
        };
        if (run.Won)
        {
            plan.OnWon(World, hero, told);
            NoteGrade(hero, plan, grade);
        }
        // In the Stacked House this countdown leads to the next floor. Elsewhere it ends with leaving the dungeon.
        if (Next(run) is { RoomCentre: not null }) hero.SendCountdown(DungeonCoolDownType.FBAddTime, BasketWaits); else hero.SendCountdown(DungeonCoolDownType.LeaveMap, leaves);
        if (hero == run.Hero && plan.Guarded.Length > 0) RewardGuards(run, told);
        if (hero == run.Hero && plan.HasRival) RewardKing(run, told);
        if (!run.Won) { SendEnd(hero, plan, told); return; }
        CountWon(hero, plan, grade);
        // The other members helped the captain.
        if (hero != run.Hero) World.ReportActivity(hero, HeroActivity.Helped);
        told["upPer"] = Quicker(hero, plan, took);
        if (!plan.DropsRewards) Reward(hero, plan, grade, told);
        if (plan.Name.Length > 0) World.Get<Quests>().Fulfilled(hero, "dungeon", plan.Name);
    }

    void CountWon(Hero hero, DungeonPlan plan, int grade)
    {
        World.ReportActivity(hero, HeroActivity.WonDungeon, what: plan.Map);
        World.Get<FashionPatternGifts>().Won(hero, plan.Map);
        if (plan.CountsAs is { } deed) World.ReportActivity(hero, deed, what: plan.Map);
        if (grade == BestGrade) World.ReportActivity(hero, HeroActivity.WonBest);
    }

    /// <summary>Gives the rewards of the plan, and experience by grade.</summary>
    void Reward(Hero hero, DungeonPlan plan, int grade, Dictionary<string, object> told)
    {
        int exp = (int)plan.GetExp(hero, grade);
        var run = runs.GetValueOrDefault(hero.ID);
        var gifts = Things(run?.Kiln is { } kiln ? TakeGathered(kiln) : plan.GetRewards(World, hero, grade));
        if (run is not null && hero == run.Hero)
            run.Found = Things(run.Found.Concat(gifts).Select(static gift => new Gift(gift["ItemID"], gift["Count"])));
        // The windows between floors show no rewards, so the last one lists those of all floors.
        (told["grade"], told["exp"], told["itemInfo"]) = (grade, exp, run is { Plan.RoomCentre: not null } ? run.Found : gifts);
        told["gradeExp"] = grade == 0 ? 0 : exp - (int)plan.GetExp(hero, 0);
        GivePurse(hero, told);
        SendEnd(hero, plan, told);
        Gift[] things = [.. gifts.Select(static gift => new Gift(gift["ItemID"], gift["Count"]))];
        // A hero who was cut off doesn't see the result, but he can read a mail.
        if (hero.IsOnline) World.Get<Mail>().GiveOrMail(hero, things); else World.Get<Mail>().MailLeftItems(hero, things);
        World.Get<Experience>().AddExp(hero, (uint)exp);
    }

    /// <summary>Chance in percent for items whose row says "sometimes" instead of a number.</summary>
    const int Sometimes = 30;

    /// <summary>The rewards that the entry window shows. If it shows none, the ordinary loot of a boss.</summary>
    internal static IEnumerable<Gift> GetShownRewards(Hero hero, DungeonPlan plan) => (FindConfig(plan.Map, plan.Line) is { Rewards.Length: > 0 }
        ? Promised(plan.Map, plan.Line) : Loot.Roll(hero, 2, 0, hero.InstanceId == SafeHall ? hero.MapID : hero.Saved<ReturnPosition>().Map))
            .Select(static one => new Gift(one.Item, one.Count));

    /// <summary>Items in the format of the client's result windows.</summary>
    internal static Dictionary<string, int>[] Things(IEnumerable<Gift> gifts) =>
        [.. gifts.GroupBy(static one => one.Item).Select(static one =>
            new Dictionary<string, int> { ["ItemID"] = one.Key, ["Count"] = one.Sum(static part => part.Count) })];

    internal static IEnumerable<(int Item, int Count)> Promised(int map, int line, bool sometimes = true) => FindConfig(map, line) is not { } row ? []
        : row.Rewards.Select((item, at) => (item, Numbers.TryRead(row.RewardCountDescriptions.ElementAtOrDefault(at), out int count)
            ? count : sometimes && Chance.Int(0, 100) < Sometimes ? 1 : 0)).Where(static one => one.Item2 > 0);

    internal static void SendEnd(Hero hero, DungeonPlan plan, Dictionary<string, object> told)
    {
        (told["dataMapID"], told["lineID"], told["leaderID"]) = (plan.Map, plan.Line, hero.ID);
        hero.SendResult(told);
    }
}
