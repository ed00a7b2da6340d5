using PracticeWorld.Dungeons;

namespace PracticeWorld.Features;

// The souls dungeon: the hero places guards, starts each wave and collects what the monsters leave. Monsters that reach the end of the lane
// escape.
sealed partial class Dungeons
{
    const byte Builds = 0, CallsWave = 1, CallsBoss = 2, Gathers = 8;
    const int StoneNpc = 30120, BossPrice = 15;
    const uint StoneIds = 3_970_000;
    const double BuildTime = 30, Work = 2, Shoots = 1.3;
    const float Near = 12, Reach = 18, Share = 1.4f, Gone = 3, Turns = 4;

    sealed class GuardNpc { internal required uint Id; internal required Place At; internal int Kind; internal double Strikes; }

    /// <summary>State of one run of the souls dungeon.</summary>
    sealed class SoulsDungeonState
    {
        internal readonly List<GuardNpc> Watchmen = [];
        internal readonly Dictionary<int, Dictionary<int, int>> Gathered = [];
        internal bool Fights, Always, Boss;
        /// <summary>When the next wave starts by itself (-1 before the first one), and when the guard in progress is finished.</summary>
        internal double Calls = -1, Done;
        internal int Wants, BlueSouls;
        /// <summary>True when the boss of the last wave has given its loot. It does so only once.</summary>
        internal bool Emptied;
        internal GuardNpc? Building;
    }

    static (int Kind, int Most)[] Kinds => ServerTables<FuncConfigConfig>.Get("GatherSoulDungeon") is { } kinds
        && ServerTables<FuncConfigConfig>.Get("GatherSoulAttacker") is { } most
        ? [(int.Parse(kinds.Numerical1), int.Parse(most.Numerical1)), (int.Parse(kinds.Numerical2), int.Parse(most.Numerical2))] : [];

    void OpenKiln(Run run)
    {
        if (!run.Plan.PlacesGuards) return;
        run.Kiln = new();
        for (int i = 0; i < SoulsDungeonPlan.Stones.Length; i++)
        {
            var stone = new GuardNpc { Id = StoneIds + (uint)(run.Hall % 1000 * 10 + i),
                At = PlaceOf(run, SoulsDungeonPlan.Stones[i].X, SoulsDungeonPlan.Stones[i].Y) };
            run.Kiln.Watchmen.Add(stone);
            ShowWatchman(run, stone, StoneNpc);
        }
    }

    static void ShowWatchman(Run run, GuardNpc one, int npc) => run.Hero.Send(new H0406_tagNPCAppear
    {
        ObjID = one.Id, NPCID = (uint)npc, NPCHP = 1000, MaxHP = 1000, CurLV = 1, PosX = one.At.CellX, PosY = one.At.CellY, Speed = 500,
    });

    void Act(Run run, SoulsDungeonState kiln, CA508_tagCMDoFBAction wish)
    {
        int info = (int)wish.ActionInfo;
        int missing = Kinds.Where(one => one.Kind == info).Sum(static one => one.Most) - kiln.Watchmen.Count(man => man.Kind == info);
        if (wish.ActionType == Builds && !kiln.Fights && missing > 0) kiln.Wants = info;
        else if (wish.ActionType == CallsWave && !kiln.Fights) kiln.Calls = 0;
        else if (wish.ActionType == CallsBoss && info == 2) kiln.Always = false;
        else if (wish.ActionType == CallsBoss && kiln.Fights)
        {
            int waves = (kiln.Boss ? 0 : 1) + (info == 1 ? run.Plan.Waves.Length - run.Wave : 0);
            if (waves == 0 || !World.Get<Wallet>().Pay(run.Hero, Money.Diamonds, (uint)(BossPrice * waves))) return;
            kiln.Always = info == 1;
            CallMemory(run, kiln);
        }
        Tell(run);
    }

    void CallMemory(Run run, SoulsDungeonState kiln)
    {
        if (kiln.Boss) return;
        kiln.Boss = true;
        Send(run, SoulsDungeonPlan.Memory);
    }

    Place Corner(Run run, int number) => PlaceOf(run, SoulsDungeonPlan.Lane[number].X, SoulsDungeonPlan.Lane[number].Y);
    void Send(Run run, int kind) => World.Get<Monsters>().Spawn(kind, Corner(run, 0).RandomNear(3), Corner(run, 1));

    /// <summary>The hero uses a stone to place the requested guard on it. That takes two seconds.</summary>
    void Answer(Hero hero, C0801_tagCNPCTalk talk)
    {
        if (!runs.TryGetValue(hero.ID, out var run) || run.Kiln is not { Wants: > 0, Building: null } kiln) return;
        if (kiln.Watchmen.Find(one => one.Id == talk.NPCID) is not { Kind: 0 } stone || Place.Of(hero).DistanceTo(stone.At) > Near) return;
        (kiln.Building, kiln.Done) = (stone, Clocks.ExactReal + Work);
        hero.Send(new H0812_tagBeginPrepare { PlayerID = hero.ID, PrepareState = Gathers, MaxTime = (uint)(Work * 1000), PrepareID = StoneNpc });
    }

    void Build(Run run, SoulsDungeonState kiln, GuardNpc stone)
    {
        run.Hero.Send(new H0813_tagPrepareEnd { PlayerID = run.Hero.ID });
        (stone.Kind, kiln.Wants, kiln.Building) = (kiln.Wants, 0, null);
        run.Hero.Send(new H0407_tagNPCDisappear { NPCID = [stone.Id] });
        // A new object id, because the client would still treat the old object as a stone to use.
        stone.Id += (uint)SoulsDungeonPlan.Stones.Length;
        ShowWatchman(run, stone, stone.Kind);
        Tell(run);
    }

    /// <summary>Updates guards, monsters and waves. Returns false when all waves are over.</summary>
    bool Tend(Run run, SoulsDungeonState kiln, double now)
    {
        var beasts = World.Get<Monsters>();
        if (kiln.Building is { } stone && now >= kiln.Done) Build(run, kiln, stone);
        foreach (var man in kiln.Watchmen)
            if (man.Kind != 0 && now >= man.Strikes && beasts.Shoot(run.Hero, man.Id, man.At, Reach, Share, slows: man.Kind == Kinds[1].Kind))
                man.Strikes = now + Shoots;
        for (int i = 1; i < SoulsDungeonPlan.Lane.Length - 1; i++)
            beasts.SendOn(Corner(run, i), Corner(run, i + 1), Turns);
        beasts.LetOut(Corner(run, SoulsDungeonPlan.Lane.Length - 1), Gone);
        if (beasts.Left(run.Hall) > 0) beasts.Wake(run.Hero, Sight / 3);
        else if (kiln.Fights) EndWave(run, kiln, now);
        else if (run.Wave == run.Plan.Waves.Length) return false;
        else if (now >= kiln.Calls) CallWave(run, kiln, now);
        return true;
    }

    /// <summary>Gives the hero time to place guards before the first wave.</summary>
    void BeginKiln(Run run, SoulsDungeonState kiln, double now)
    {
        run.Hero.SendCountdown(DungeonCoolDownType.FightStart, run.Ends - now);
        EndWave(run, kiln, now, BuildTime * 2);
    }

    void EndWave(Run run, SoulsDungeonState kiln, double now, double builds = BuildTime)
    {
        (kiln.Fights, kiln.Boss, kiln.Calls) = (false, false, now + builds);
        if (run.Wave < run.Plan.Waves.Length) run.Hero.SendCountdown(DungeonCoolDownType.NextRound, builds);
        Tell(run);
    }

    void CallWave(Run run, SoulsDungeonState kiln, double now)
    {
        foreach (var (kind, count) in run.Plan.Waves[run.Wave++].Who) for (int i = 0; i < count; i++) Send(run, kind);
        kiln.Fights = true;
        run.Hero.SendCountdown(DungeonCoolDownType.NextRound, 0);
        if (kiln.Always) CallMemory(run, kiln);
        Tell(run);
    }

    /// <summary>Adds the loot of a killed monster to what the hero has collected.</summary>
    static void Gather(Run run, int npc)
    {
        if (run.Kiln is not { } kiln) return;
        if (!kiln.Gathered.TryGetValue(run.Wave, out var found)) kiln.Gathered[run.Wave] = found = [];
        int glaze = npc == SoulsDungeonPlan.Memory ? 3238 : Chance.Int(0, 4) == 0 ? 3233 : 3149;
        foreach (var one in Kept(run, kiln, npc).Prepend(new(glaze)).ToArray()) found[one.Item] = found.GetValueOrDefault(one.Item) + one.Count;
    }

    const int SoulDust = 2128, SoulSplinters = 2129, SoulCore = 2130, Blue = 2, Purple = 3, Orange = 4, Red = 5;
    const int BlueOnes = 2, DustOfKiln = 750, DustOfLevel = 15, FirstLevel = 85, OrangeFrom = 100, RedFrom = 130;

    /// <summary>
    /// Souls and soul materials, for heroes who have unlocked souls. Each run gives two blue souls. A boss usually gives a purple one, and the
    /// boss of the last wave sometimes a better one.
    /// </summary>
    static IEnumerable<Gift> Kept(Run run, SoulsDungeonState kiln, int npc)
    {
        int level = run.Hero.Level;
        if (!Functions.IsOpen(run.Hero, FuncIds.Souls)) yield break;
        int pots = run.Plan.Waves.Sum(static wave => wave.Who.Where(static one => one.Kind == SoulsDungeonPlan.Pot).Sum(static one => one.Count));
        if (npc == SoulsDungeonPlan.Pot) yield return new(SoulDust, (DustOfKiln + DustOfLevel * (level - FirstLevel)) / pots);
        if (npc == SoulsDungeonPlan.Jar && kiln.BlueSouls++ < BlueOnes) yield return new(GatherSouls.Any(Blue));
        if (npc != SoulsDungeonPlan.Memory) yield break;
        if (Chance.Int(0, 5) > 0) yield return new(GatherSouls.Any(Purple));
        if (run.Wave < run.Plan.Waves.Length || kiln.Emptied) yield break;
        kiln.Emptied = true;
        yield return new(SoulSplinters, 10);
        if (Chance.Int(0, 2) == 0) yield return new(SoulCore);
        if (level >= OrangeFrom && Chance.Int(0, 6) == 0) yield return new(GatherSouls.Any(Orange));
        if (level >= RedFrom && Chance.Int(0, 28) == 0) yield return new(GatherSouls.Any(Red));
    }

    /// <summary>Returns everything that the hero has collected and clears the list. He gets it however he leaves.</summary>
    static Gift[] TakeGathered(SoulsDungeonState kiln)
    {
        Gift[] all = [.. kiln.Gathered.Values.SelectMany(static wave => wave).Select(static one => new Gift(one.Key, one.Value))];
        kiln.Gathered.Clear();
        return all;
    }

    static void TellKiln(Run run, SoulsDungeonState kiln, Dictionary<string, object> told)
    {
        (told["step"], told["wheel"]) = (kiln.Fights ? 2 : 1, Math.Min(run.Plan.Waves.Length, run.Wave + (kiln.Fights ? 0 : 1)));
        (told["isAuto"], told["hasRefreshBoss"]) = (kiln.Always ? 1 : 0, kiln.Boss ? 1 : 0);
        told["npc"] = Kinds.Select(one => Fact(one.Kind, "killCnt", kiln.Watchmen.Count(man => man.Kind == one.Kind))).ToArray();
        told["gsItemInfo"] = kiln.Gathered.ToDictionary(static wave => $"{wave.Key}",
            static wave => Things(wave.Value.Select(static one => new Gift(one.Key, one.Value))));
    }
}
