namespace PracticeWorld.Features;

/// <summary>
/// Scenes that the client simulates for its own hero. The server admits the hero, counts the damage to monsters and pays the reward. Meanwhile
/// the hero is hidden from other players. Scenes that cost no visit pay once a day; those of the hazy region pay once per event.
/// </summary>
sealed partial class CustomScenes : Feature
{
    const int Keeper = 86001;
    const int Adventure = 0;
    const int SingingJar = 86021;
    const byte AdventureGoes = 27, SatDown = 2, Heard = 3;

    /// <summary>Scenes without an event, by map: the boss that must be defeated there, or 0 if the scene ends in another way.</summary>
    static readonly Dictionary<int, int> rooms = new()
    {
        [MapIds.GourdCourt] = 0, [MapIds.SealedCourt] = 86020, [MapIds.DemonJar] = 0, [MapIds.PersonalBoss] = 86040, [MapIds.KingsHallClient] = 86050,
        [MapIds.MoonMeadow] = 0, [MapIds.StrawJail] = 0, [MapIds.DuelRoom] = 0, [Adventure] = 0,
    };
    static readonly int[] herbs = [86060, 86061, 86062];

    sealed class Scene(int map, int line)
    {
        internal readonly int Map = map, Line = line;
        internal readonly double Began = Clocks.ExactReal;
        /// <summary>Health that the monsters had left when the player lost his connection.</summary>
        internal readonly Dictionary<int, uint> Hurt = [];
        internal readonly HashSet<int> Gathered = [];
        /// <summary>Items that the hero has received during the scene. The result window shows them again.</summary>
        internal readonly List<Gift> Basket = [];
        internal bool Fell, Over;
        /// <summary>Id of the hazy region event; 0 for other scenes.</summary>
        internal int Incident;
    }

    /// <summary>Scenes that have paid their daily reward, and herbs that were gathered today.</summary>
    sealed class DailyRewards { public HashSet<int> Rooms = [], Herbs = []; }

    internal class HF002_tagMCSideDoors : GameNetPackBasic;

    readonly Dictionary<uint, Scene> inside = [];
    Monsters Beasts => World.Get<Monsters>();

    static PersonalBossConfig? DenOf(int map, int line) =>
        map == MapIds.PersonalBoss ? ServerTables<PersonalBossConfig>.All.FirstOrDefault(row => row.lineId == line) : null;

    /// <summary>NPC ids from the dungeon's row: the guardian and what it guards, or all plants of a meadow.</summary>
    static int[] WhoIsIn(Scene room) => Dungeons.FindConfig(room.Map, room.Line)?.NpcIds ?? [];
    static int FoeOf(Scene room) => room.Incident > 0 ? WhoIsIn(room).FirstOrDefault() : DenOf(room.Map, room.Line)?.NPCID ?? rooms[room.Map];
    static int FindOf(Scene room) => room.Incident > 0 ? WhoIsIn(room).ElementAtOrDefault(1) : SingingJar;
    static bool IsMeadow(Scene room) => room.Map is MapIds.MoonMeadow or MapIds.LastMeadow;
    static bool TakesVisit(Scene room) => DenOf(room.Map, room.Line) is not null || room is { Map: MapIds.DemonJar, Line: > 0 };

    static int HallOf(Hero hero) => -(int)hero.ID;
    internal bool Holds(Hero hero) => hero.InstanceId == HallOf(hero);
    /// <summary>True if the hero is in a scene. This includes conversations of the hazy region, during which he stays on the map.</summary>
    internal bool IsInside(Hero hero) => inside.ContainsKey(hero.ID);
    internal bool IsIn(Hero hero, int map) => Holds(hero) && inside.GetValueOrDefault(hero.ID)?.Map == map;

    public override bool TryTalk(Hero hero, int npc)
    {
        if (npc == Keeper) hero.Send(new HF002_tagMCSideDoors());
        return npc == Keeper;
    }

    public override void FillRecord(Hero hero, H0102_tagCDBPlayer record)
    {
        if (!inside.TryGetValue(hero.ID, out var room) || room.Map == Adventure) return;
        record.ExAttr14 = (uint)(room.Map * 1000 + room.Line);
        Hide(hero);
    }

    /// <summary>Starts a scene. If the same scene was interrupted by a lost connection, it continues where it was.</summary>
    void Answer(Hero hero, CA231_tagCMClientStartCustomScene wish)
    {
        // Duels are requested without a map id.
        int map = wish.MapID == Adventure && World.Get<CrossServerArena>().Expects(hero) ? MapIds.DuelRoom : (int)wish.MapID, line = wish.FuncLineID;
        bool again = inside.TryGetValue(hero.ID, out var room) && room.Map == map && room.Line == line && !room.Over;
        bool opens = !World.Get<HeroHealth>().IsDead(hero) && (hero.InstanceId == 0 || Holds(hero)) && (again || Admits(hero, map, line));
        if (opens && !again) inside[hero.ID] = new(map, line) { Incident = HazyRegion.At(hero, map, line) };
        if (opens && map != Adventure) Hide(hero);
        hero.Send(new HB216_tagMCStartCustomSceneResult { MapID = wish.MapID, FuncLineID = wish.FuncLineID, Result = (byte)(opens ? 1 : 0) });
        if (opens && IsMeadow(inside[hero.ID])) TellGathered(hero, inside[hero.ID]);
    }

    /// <summary>Ordinary scenes are always open, those of the hazy region only during their event. Scenes with several lines cost a visit.</summary>
    bool Admits(Hero hero, int map, int line) => HazyRegion.At(hero, map, line) > 0 || rooms.ContainsKey(map) && map switch
    {
        MapIds.PersonalBoss => World.Get<Dungeons>().EntersDen(hero, line),
        MapIds.DemonJar when line > 0 => DemonJar.IsOwn(line) && World.Get<DemonJar>().Admits(hero, line),
        MapIds.DuelRoom => World.Get<CrossServerArena>().Expects(hero),
        _ => line == 0,
    };

    void Hide(Hero hero)
    {
        if (Holds(hero)) return;
        World.Get<NearbyPlayers>().OnDisconnected(hero);
        Beasts.OnDisconnected(hero);
        hero.InstanceId = HallOf(hero);
    }

    /// <summary>When the client leaves a scene, it requests all objects on the map again.</summary>
    void Answer(Hero hero, CA233_tagCMClientExitCustomScene exit)
    {
        // If the hero gathered anything, the event counts as completed.
        if (inside.Remove(hero.ID, out var room) && room is { Incident: > 0, Over: false, Gathered.Count: > 0 })
            World.Get<HazyRegion>().Finish(hero, room.Incident);
        if (room?.Map == MapIds.DuelRoom) World.Get<CrossServerArena>().Leave(hero);
        if (!Holds(hero)) return;
        Beasts.Clear(hero.InstanceId);
        hero.InstanceId = 0;
    }

    public override void OnDisconnected(Hero hero)
    {
        if (inside.GetValueOrDefault(hero.ID) is { Over: true }) inside.Remove(hero.ID);
        if (!Holds(hero)) return;
        if (inside.TryGetValue(hero.ID, out var room)) foreach (var (kind, health) in Beasts.LeftIn(hero.InstanceId)) room.Hurt[kind] = health;
        Beasts.Clear(hero.InstanceId);
        hero.InstanceId = 0;
    }

    void Answer(Hero hero, CB40C_tagCMSummonPriWoodPile wish)
    {
        if (!Holds(hero) || !inside.TryGetValue(hero.ID, out var room) || Beasts.Left(hero.InstanceId) > 0) return;
        if (room.Map == MapIds.DuelRoom && wish.NPCID == ClientCrossServerOneVsOne.OpponentNpc) World.Get<CrossServerArena>().Summon(hero, wish.HP);
        if (room.Fell || IsMeadow(room) || wish.NPCID != FoeOf(room) || ServerTables<NPCConfig>.Get((int)wish.NPCID) is not { } row) return;
        Beasts.AddClientMonster(hero, room.Incident > 0 ? MonsterScaling.ScaleTo(hero.Level, row) : row, room.Hurt.Remove(row.NPCID, out uint left) ? left : null);
    }

    void Answer(Hero hero, CB40F_tagCMRecyclePriWoodPile back)
    {
        if (!Holds(hero)) return;
        World.Get<CrossServerArena>().Dismiss(hero);
        Beasts.Clear(hero.InstanceId);
    }

    /// <summary>The client reports damage to its own hero. It can't kill him.</summary>
    void Answer(Hero hero, CB40E_tagCMRoleLostHP lost)
    {
        if (Holds(hero) && World.Get<HeroHealth>().HealthOf(hero) is > 1 and var health) World.Get<HeroHealth>().Damage(hero, Math.Min(lost.LostHP, health - 1));
    }

    public override void OnNpcKilled(Hero hero, int npc)
    {
        if (!Holds(hero) || !inside.TryGetValue(hero.ID, out var room) || npc != FoeOf(room)) return;
        room.Fell = true;
        if (room.Map is MapIds.PersonalBoss or MapIds.KingsHallClient) End(hero, room);
    }

    /// <summary>The hero has gathered an object: a plant, or the object that the boss guarded, which ends the scene.</summary>
    void Answer(Hero hero, CA234_tagCMGetCustomSceneCollectAward found)
    {
        if (!inside.TryGetValue(hero.ID, out var room) || room.Over) return;
        if (IsMeadow(room)) Pick(hero, room, (int)found.NPCID);
        else if (room is { Map: MapIds.SealedCourt, Fell: true } && found.NPCID == FindOf(room)) End(hero, room);
    }

    void Answer(Hero hero, CA50E_tagCMOpenMagicWeapon wish)
    {
        if (wish.MWID != Treasures.Gourd || !inside.TryGetValue(hero.ID, out var room) || room is not { Map: MapIds.GourdCourt, Over: false }) return;
        if (!Treasures.Has(hero, Treasures.Gourd) && Treasures.IsFound(hero, Treasures.Gourd)) World.Get<Treasures>().Win(hero, Treasures.Gourd);
        End(hero, room);
    }

    /// <summary>
    /// The client reports the end of a scene. It is accepted only if enough time has passed, or if the hero has gathered something in a meadow.
    /// </summary>
    void Answer(Hero hero, CB101_tagCMClientEndFB over)
    {
        const double jail = 5, most = 0.75;
        if (!inside.TryGetValue(hero.ID, out var room) || room.Over || room.Map != over.MapID) return;
        double lasted = Clocks.ExactReal - room.Began;
        if (room.Map switch
        {
            MapIds.DemonJar => lasted >= (DemonJar.Of(room.Line)?.Time ?? 0) * most,
            MapIds.StrawJail => lasted >= jail,
            _ => IsMeadow(room) && room is { Incident: > 0, Gathered.Count: > 0 },
        }) End(hero, room, over.Data1);
    }

    /// <summary>Progress of a conversation with a guest of the hazy region. The player can skip it.</summary>
    void Answer(Hero hero, CA504_tagCMPlayerGetReward step)
    {
        if (step.RewardType != AdventureGoes || !byte.TryParse(step.DataExStr, out byte state)) return;
        if (!inside.TryGetValue(hero.ID, out var room) || room is not { Map: Adventure, Over: false }) return;
        int guest = (int)Math.Min(step.DataEx, int.MaxValue);
        bool waits = HazyRegion.IsWaiting(hero, guest) && ServerTables<HazyRegionConfig>.Get(guest)?.incidentType == HazyRegionConfig.Adventure;
        if (state == SatDown && waits) HazyRegion.Begins(hero, guest);
        if (state != Heard) return;
        room.Incident = waits ? guest : 0;
        End(hero, room);
    }

    void End(Hero hero, Scene room, uint rank = 0)
    {
        room.Over = true;
        if (TakesVisit(room)) World.Get<Dungeons>().WonOwn(hero, room.Map, room.Line);
        uint exp = room.Incident > 0 ? HazyRegion.Teaches(hero, room.Incident) : 0;
        TellEnd(hero, room, [.. Brings(hero, room, rank)], exp, rank);
        if (exp > 0) World.Get<Experience>().AddExp(hero, exp);
    }

    IEnumerable<Gift> Brings(Hero hero, Scene room, uint rank)
    {
        if (room.Incident > 0) return World.Get<HazyRegion>().Finish(hero, room.Incident);
        if (room is { Map: MapIds.DemonJar, Line: > 0 }) return World.Get<DemonJar>().Brings(hero, room.Line, rank == 1);
        if (TakesVisit(room)) return Dungeons.Promised(room.Map, room.Line).Select(static one => new Gift(one.Item, one.Count));
        return hero.SavedToday<DailyRewards>().Rooms.Add(room.Map) ? Loot.Roll(hero, 2, 0, hero.MapID).Select(static one => new Gift(one.Item, one.Count)) : [];
    }

    /// <summary>Sweeps a personal boss: gives the rewards without a fight.</summary>
    internal void SweepDen(Hero hero, int line)
    {
        if (DenOf(MapIds.PersonalBoss, line) is null || inside.ContainsKey(hero.ID) || !World.Get<Dungeons>().SweepsDen(hero, line)) return;
        var room = new Scene(MapIds.PersonalBoss, line);
        TellEnd(hero, room, [.. Brings(hero, room, 0)], 0, 0, swept: true);
    }

    void TellEnd(Hero hero, Scene room, Gift[] left, uint exp, uint rank, bool swept = false)
    {
        var gifts = Dungeons.Things([.. left, .. room.Basket]);
        var told = new Dictionary<string, object>
        {
            ["dataMapID"] = room.Map == MapIds.GourdCourt ? MapIds.TreasureHall : room.Map, ["lineID"] = room.Line, ["isPass"] = 1,
            ["costTime"] = (int)((Clocks.ExactReal - room.Began) * 1000), ["itemInfo"] = gifts, ["exp"] = exp, ["rank"] = rank,
        };
        if (swept) told["isSweep"] = 1;
        hero.SendResult(told);
        World.Get<Mail>().GiveOrMail(hero, left);
    }
}
