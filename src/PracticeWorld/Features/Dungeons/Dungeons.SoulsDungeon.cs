using PracticeWorld.Dungeons;

namespace PracticeWorld.Features;

// The souls dungeon: the hero places guards, starts each wave and collects what the monsters leave. Monsters that reach the end of the lane
// escape.
sealed partial class Dungeons
{
    const byte BuildAction = 0, WaveAction = 1, BossAction = 2, GatherState = 8;
    const int GuardPositionNpc = 30120;
    const double SecondsBetweenWaves = 30, BuildSeconds = 2, SecondsPerShot = 1.3;
    const float BuildDistance = 12, GuardRange = 18, GuardDamageFactor = 1.4f, EscapeDistance = 3, CornerDistance = 4;
    static int BossPrice => ServerTables.Number("GatherSoulGoldBoss");

    sealed class GuardNpc { internal required uint Id; internal required Place At; internal int Kind; internal double NextShotAt; }

    /// <summary>State of one run of the souls dungeon. <c>IsBossCalled</c> is true once the boss of the current wave is there.</summary>
    sealed class SoulsDungeonState
    {
        internal readonly List<GuardNpc> Guards = [];
        internal readonly Dictionary<int, Dictionary<int, int>> Gathered = [];
        internal bool IsFighting, CallsBossEachWave, IsBossCalled;
        /// <summary>True if the hero has paid diamonds for a boss.</summary>
        internal bool HasPaidBoss;
        /// <summary>True once the hero has paid for the bosses of all waves that were left. He doesn't pay for them again.</summary>
        internal bool HasPaidForAllBosses;
        /// <summary>How many bosses the hero has paid for that haven't come.</summary>
        internal int PaidBosses;
        /// <summary>When the next wave starts by itself (-1 before the first one), and when the guard in progress is finished.</summary>
        internal double NextWaveAt = -1, BuildingDoneAt;
        internal int RequestedGuard, BlueSouls;
        /// <summary>True when the boss of the last wave has given its loot. It does so only once.</summary>
        internal bool HasLootedLastBoss;
        internal GuardNpc? Building;
    }

    static (int Kind, int Max)[] GuardKinds => ServerTables<FuncConfigConfig>.Get("GatherSoulDungeon") is { } kinds
        && ServerTables<FuncConfigConfig>.Get("GatherSoulAttacker") is { } limits
        ? [(int.Parse(kinds.Numerical1), int.Parse(limits.Numerical1)), (int.Parse(kinds.Numerical2), int.Parse(limits.Numerical2))] : [];

    void StartSoulsDungeon(Run run)
    {
        if (!run.Plan.PlacesTowers) return;
        run.SoulsDungeon = new();
        for (int i = 0; i < SoulsDungeonPlan.GuardPositions.Length; i++)
        {
            var stone = new GuardNpc { Id = ObjectIds.SoulsDungeonStones.First + (uint)(run.InstanceId % 1000 * 10 + i),
                At = PlaceAt(run, SoulsDungeonPlan.GuardPositions[i].X, SoulsDungeonPlan.GuardPositions[i].Y) };
            run.SoulsDungeon.Guards.Add(stone);
            ShowGuard(run, stone, GuardPositionNpc);
        }
    }

    static void ShowGuard(Run run, GuardNpc guard, int npc) => run.Hero.Send(new H0406_tagNPCAppear
    {
        ObjID = guard.Id, NPCID = (uint)npc, NPCHP = 1000, MaxHP = 1000, CurLV = 1, PosX = guard.At.CellX, PosY = guard.At.CellY, Speed = 500,
    });

    void HandleAction(Run run, SoulsDungeonState state, CA508_tagCMDoFBAction request)
    {
        int info = (int)request.ActionInfo;
        int missing = GuardKinds.Where(one => one.Kind == info).Sum(static one => one.Max) - state.Guards.Count(guard => guard.Kind == info);
        if (request.ActionType == BuildAction && !state.IsFighting && missing > 0) state.RequestedGuard = info;
        else if (request.ActionType == WaveAction && !state.IsFighting) state.NextWaveAt = 0;
        else if (request.ActionType == BossAction && info == 2) state.CallsBossEachWave = false;
        else if (request.ActionType == BossAction && state.IsFighting)
        {
            int waves = (state.IsBossCalled ? 0 : 1) + (info == 1 ? run.Plan.Waves.Length - run.Wave : 0);
            if (waves == 0 || !TryPayBosses(run.Hero, state, waves, always: info == 1)) return;
            state.HasPaidBoss = true;
            state.CallsBossEachWave = info == 1;
            SpawnBoss(run, state);
        }
        SendMission(run);
    }

    bool TryPayBosses(Hero hero, SoulsDungeonState state, int waves, bool always)
    {
        if (state.HasPaidForAllBosses) return true;
        if (!World.Get<Wallet>().Pay(hero, Money.Diamonds, (uint)(BossPrice * waves))) return false;
        state.PaidBosses += waves;
        state.HasPaidForAllBosses = always;
        return true;
    }

    /// <summary>
    /// Returns the diamonds for bosses that don't come any more, because the hero leaves, the time is over, or he has stopped calling them.
    /// </summary>
    void RefundBosses(Run run, SoulsDungeonState state)
    {
        if (state.PaidBosses > 0) World.Get<Wallet>().Add(run.Hero, Money.Diamonds, (uint)(BossPrice * state.PaidBosses));
    }

    void SpawnBoss(Run run, SoulsDungeonState state)
    {
        if (state.IsBossCalled) return;
        state.IsBossCalled = true;
        state.PaidBosses--;
        SpawnInLane(run, SoulsDungeonPlan.MemoryNpcId);
    }

    Place GetCorner(Run run, int number) => PlaceAt(run, SoulsDungeonPlan.Lane[number].X, SoulsDungeonPlan.Lane[number].Y);
    void SpawnInLane(Run run, int kind) => World.Get<Monsters>().Spawn(kind, GetCorner(run, 0).RandomNear(3), GetCorner(run, 1));

    /// <summary>Stones mark the positions for guards. The hero uses one to place the requested guard there, which takes two seconds.</summary>
    void Answer(Hero hero, C0801_tagCNPCTalk talk)
    {
        if (!runs.TryGetValue(hero.ID, out var run) || run.SoulsDungeon is not { RequestedGuard: > 0, Building: null } state) return;
        if (state.Guards.Find(one => one.Id == talk.NPCID) is not { Kind: 0 } stone || Place.Of(hero).DistanceTo(stone.At) > BuildDistance) return;
        (state.Building, state.BuildingDoneAt) = (stone, Clocks.ExactReal + BuildSeconds);
        hero.Send(new H0812_tagBeginPrepare { PlayerID = hero.ID, PrepareState = GatherState, MaxTime = (uint)(BuildSeconds * 1000),
            PrepareID = GuardPositionNpc });
    }

    void PlaceGuard(Run run, SoulsDungeonState state, GuardNpc stone)
    {
        run.Hero.Send(new H0813_tagPrepareEnd { PlayerID = run.Hero.ID });
        (stone.Kind, state.RequestedGuard, state.Building) = (state.RequestedGuard, 0, null);
        run.Hero.Send(new H0407_tagNPCDisappear { NPCID = [stone.Id] });
        // A new object id, because the client would still treat the old object as a stone to use.
        stone.Id += (uint)SoulsDungeonPlan.GuardPositions.Length;
        ShowGuard(run, stone, stone.Kind);
        SendMission(run);
    }

    /// <summary>Updates guards, monsters and waves. Returns false when all waves are over.</summary>
    bool UpdateSoulsDungeon(Run run, SoulsDungeonState state, double now)
    {
        var monsters = World.Get<Monsters>();
        if (state.Building is { } stone && now >= state.BuildingDoneAt) PlaceGuard(run, state, stone);
        foreach (var guard in state.Guards)
            if (guard.Kind != 0 && now >= guard.NextShotAt
                && monsters.ShootNearest(run.Hero, guard.Id, guard.At, GuardRange, GuardDamageFactor, isSlowing: guard.Kind == GuardKinds[1].Kind))
                guard.NextShotAt = now + SecondsPerShot;
        for (int i = 1; i < SoulsDungeonPlan.Lane.Length - 1; i++)
            monsters.SendToNextCorner(GetCorner(run, i), GetCorner(run, i + 1), CornerDistance);
        monsters.RemoveEscaped(GetCorner(run, SoulsDungeonPlan.Lane.Length - 1), EscapeDistance);
        if (monsters.CountLiving(run.InstanceId) > 0) monsters.AttackNearby(run.Hero, Sight / 3);
        else if (state.IsFighting) EndWave(run, state, now);
        else if (run.Wave == run.Plan.Waves.Length) return false;
        else if (now >= state.NextWaveAt) StartWave(run, state, now);
        return true;
    }

    /// <summary>Gives the hero time to place guards before the first wave.</summary>
    void StartBuilding(Run run, SoulsDungeonState state, double now)
    {
        run.Hero.SendCountdown(DungeonCoolDownType.FightStart, run.EndsAt - now);
        EndWave(run, state, now, SecondsBetweenWaves * 2);
    }

    void EndWave(Run run, SoulsDungeonState state, double now, double seconds = SecondsBetweenWaves)
    {
        (state.IsFighting, state.IsBossCalled, state.NextWaveAt) = (false, false, now + seconds);
        if (run.Wave < run.Plan.Waves.Length) run.Hero.SendCountdown(DungeonCoolDownType.NextRound, seconds);
        SendMission(run);
    }

    void StartWave(Run run, SoulsDungeonState state, double now)
    {
        foreach (var (kind, count) in run.Plan.Waves[run.Wave++].Monsters) for (int i = 0; i < count; i++) SpawnInLane(run, kind);
        state.IsFighting = true;
        run.Hero.SendCountdown(DungeonCoolDownType.NextRound, 0);
        if (state.CallsBossEachWave) SpawnBoss(run, state);
        SendMission(run);
    }

    /// <summary>Adds the loot of a killed monster to what the hero has collected.</summary>
    static void CollectLoot(Run run, int npc)
    {
        if (run.SoulsDungeon is not { } state) return;
        if (!state.Gathered.TryGetValue(run.Wave, out var gathered)) state.Gathered[run.Wave] = gathered = [];
        int material = npc == SoulsDungeonPlan.MemoryNpcId ? 3238 : Chance.Int(0, 4) == 0 ? 3233 : 3149;
        Gift[] loot = [.. RollSouls(run, state, npc).Prepend(new(material))];
        foreach (var gift in loot) gathered[gift.Item] = gathered.GetValueOrDefault(gift.Item) + gift.Count;
        CustomScenes.ShowDrops(run.Hero, loot);
    }

    const int SoulDust = 2128, SoulSplinters = 2129, SoulCore = 2130, Blue = 2, Purple = 3, Orange = 4, Red = 5;
    const int MaxBlueSouls = 2, BaseSoulDust = 750, SoulDustPerLevel = 15, SoulsMinLevel = 85, OrangeMinLevel = 100, RedMinLevel = 130;

    /// <summary>
    /// Souls and soul materials, for heroes who have unlocked souls. Each run gives two blue souls. A boss usually gives a purple one, and the
    /// boss of the last wave sometimes a better one.
    /// </summary>
    static IEnumerable<Gift> RollSouls(Run run, SoulsDungeonState state, int npc)
    {
        int level = run.Hero.Level;
        if (!Functions.IsOpen(run.Hero, FuncIds.Souls)) yield break;
        int potCount = run.Plan.Waves.Sum(static wave => wave.Monsters.Where(static one => one.Kind == SoulsDungeonPlan.PotNpcId)
            .Sum(static one => one.Count));
        if (npc == SoulsDungeonPlan.PotNpcId) yield return new(SoulDust, (BaseSoulDust + SoulDustPerLevel * (level - SoulsMinLevel)) / potCount);
        if (npc == SoulsDungeonPlan.JarNpcId && state.BlueSouls++ < MaxBlueSouls) yield return new(GatherSouls.GetRandomSoul(Blue));
        if (npc != SoulsDungeonPlan.MemoryNpcId) yield break;
        if (Chance.Int(0, 5) > 0) yield return new(GatherSouls.GetRandomSoul(Purple));
        if (run.Wave < run.Plan.Waves.Length || state.HasLootedLastBoss) yield break;
        state.HasLootedLastBoss = true;
        yield return new(SoulSplinters, 10);
        if (Chance.Int(0, 2) == 0) yield return new(SoulCore);
        if (level >= OrangeMinLevel && Chance.Int(0, 6) == 0) yield return new(GatherSouls.GetRandomSoul(Orange));
        if (level >= RedMinLevel && Chance.Int(0, 28) == 0) yield return new(GatherSouls.GetRandomSoul(Red));
    }

    /// <summary>The souls and soul materials of all waves, for a hero who doesn't play them.</summary>
    internal static IEnumerable<Gift> RollSouls(Hero hero, DungeonPlan plan)
    {
        var (run, state) = (new Run(plan, NoInstance, hero), new SoulsDungeonState());
        foreach (var wave in plan.Waves)
        {
            run.Wave++;
            foreach (var (kind, count) in wave.Monsters)
                for (int i = 0; i < count; i++) foreach (var gift in RollSouls(run, state, kind)) yield return gift;
        }
    }

    /// <summary>
    /// True from the second wave on, or if the hero has paid for a boss. If he then loses his connection, he gets what he has collected, and his
    /// visit counts. Before that he gets his visit back instead, if that is still possible.
    /// </summary>
    static bool KeepsGathered(Run run) => run.SoulsDungeon is { } state && (run.Wave > 1 || state.HasPaidBoss);

    /// <summary>Returns everything that the hero has collected and clears the list, so that he gets it once however he leaves.</summary>
    static Gift[] TakeGathered(SoulsDungeonState state)
    {
        Gift[] all = [.. state.Gathered.Values.SelectMany(static wave => wave).Select(static one => new Gift(one.Key, one.Value))];
        state.Gathered.Clear();
        return all;
    }

    static void FillSoulsDungeon(Run run, SoulsDungeonState state, Dictionary<string, object> dictionary)
    {
        (dictionary["step"], dictionary["wheel"]) =
            (state.IsFighting ? 2 : 1, Math.Min(run.Plan.Waves.Length, run.Wave + (state.IsFighting ? 0 : 1)));
        (dictionary["isAuto"], dictionary["hasRefreshBoss"]) = (state.CallsBossEachWave ? 1 : 0, state.IsBossCalled ? 1 : 0);
        dictionary["isPaid"] = state.HasPaidForAllBosses ? 1 : 0;
        dictionary["npc"] = GuardKinds.Select(one => CreateNpcEntry(one.Kind, "killCnt", state.Guards.Count(guard => guard.Kind == one.Kind)))
            .ToArray();
        dictionary["gsItemInfo"] = state.Gathered.ToDictionary(static wave => $"{wave.Key}",
            static wave => ToItemInfo(wave.Value.Select(static one => new Gift(one.Key, one.Value))));
    }
}
