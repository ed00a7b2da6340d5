namespace PracticeWorld.Features;

/// <summary>
/// Scenes that the client simulates for its own hero. The server admits the hero, counts the damage to monsters and pays the reward. Meanwhile
/// the hero is hidden from other players. Scenes that cost no visit pay once a day; those of the hazy region pay once per event.
/// </summary>
sealed partial class CustomScenes : Feature
{
    const int DoorkeeperNpc = 86001;
    const int Adventure = 0;
    /// <summary>NPC id of the jar that the boss guards in scenes without an event. The scene ends when the hero opens it.</summary>
    const int SingingJar = 86021;
    const byte AdventureRewardType = 27, AdventureStarted = 2, AdventureFinished = 3;

    /// <summary>Scenes without an event, by map: the boss that must be defeated there, or 0 if the scene ends in another way.</summary>
    static readonly Dictionary<int, int> bossByMap = new()
    {
        [MapIds.TreasureDungeonClient] =
            0, [MapIds.HazyPreciousDungeon] = 86020, [MapIds.DemonJar] = 0, [MapIds.PersonalBoss] = 86040, [MapIds.HazyDemonKingClient] = 86050,
        [MapIds.HazyHerbField1Client] = 0, [MapIds.GuardDungeon] = 0, [MapIds.DuelClient] = 0, [Adventure] = 0,
    };
    static readonly int[] herbNpcs = [86060, 86061, 86062];

    sealed class Scene(int map, int line)
    {
        internal readonly int Map = map, Line = line;
        internal readonly double Began = Clocks.ExactReal;
        /// <summary>Health that the monsters had left when the player lost his connection.</summary>
        internal readonly Dictionary<int, uint> HealthLeft = [];
        internal readonly HashSet<int> Gathered = [];
        /// <summary>Items that the hero has received during the scene. The result window shows them again.</summary>
        internal readonly List<Gift> ReceivedItems = [];
        internal bool IsBossDefeated, Over, IsInterrupted;
        /// <summary>Id of the hazy region event; 0 for other scenes.</summary>
        internal int Incident;
    }

    /// <summary>Scenes that have paid their daily reward, and herbs that were gathered today.</summary>
    sealed class DailyRewards { public HashSet<int> Rooms = [], Herbs = []; }

    /// <summary>
    /// The scene for which the hero has paid a visit today and which isn't over; the map is 0 if there is none. It is saved, because the server may
    /// be stopped while he is inside.
    /// </summary>
    sealed class PaidScene { public int Map, Line; }

    internal class HF002_tagMCSideDoors : GameNetPackBasic;

    readonly Dictionary<uint, Scene> scenes = [];
    Monsters Monsters => World.Get<Monsters>();

    static PersonalBossConfig? GetPersonalBoss(int map, int line) =>
        map == MapIds.PersonalBoss ? ServerTables<PersonalBossConfig>.All.FirstOrDefault(row => row.lineId == line) : null;

    /// <summary>NPC ids from the dungeon's row: the guardian and what it guards, or all plants of a meadow.</summary>
    static int[] GetNpcs(Scene scene) => Dungeons.FindConfig(scene.Map, scene.Line)?.NpcIds ?? [];
    static int GetBoss(Scene scene) =>
        scene.Incident > 0 ? GetNpcs(scene).FirstOrDefault() : GetPersonalBoss(scene.Map, scene.Line)?.NPCID ?? bossByMap[scene.Map];
    static int GetGuardedObject(Scene scene) => scene.Incident > 0 ? GetNpcs(scene).ElementAtOrDefault(1) : SingingJar;
    static bool IsMeadow(Scene scene) => scene.Map is MapIds.HazyHerbField1Client or MapIds.HazyHerbField2Client;
    static bool CostsVisit(Scene scene) => GetPersonalBoss(scene.Map, scene.Line) is not null || scene is { Map: MapIds.DemonJar, Line: > 0 };

    static int GetInstanceId(Hero hero) => -(int)hero.ID;
    internal bool IsHidden(Hero hero) => hero.InstanceId == GetInstanceId(hero);
    /// <summary>True if the hero is in a scene. This includes conversations of the hazy region, during which he stays on the map.</summary>
    internal bool IsInside(Hero hero) => scenes.ContainsKey(hero.ID);
    /// <summary>True during a conversation of the hazy region. After a disconnect it is false, because the player may have closed the game.</summary>
    internal bool IsTalking(Hero hero) => scenes.GetValueOrDefault(hero.ID) is { Map: Adventure, IsInterrupted: false };
    internal bool IsIn(Hero hero, int map) => IsHidden(hero) && scenes.GetValueOrDefault(hero.ID)?.Map == map;

    public override bool TryTalk(Hero hero, int npc)
    {
        if (npc == DoorkeeperNpc) hero.Send(new HF002_tagMCSideDoors());
        return npc == DoorkeeperNpc;
    }

    public override void FillRecord(Hero hero, H0102_tagCDBPlayer record)
    {
        if (!scenes.TryGetValue(hero.ID, out var scene) || scene.Map == Adventure) return;
        record.ExAttr14 = (uint)(scene.Map * 1000 + scene.Line);
        Hide(hero);
    }

    /// <summary>Starts a scene. If the same scene was interrupted by a lost connection, it continues where it was.</summary>
    void Answer(Hero hero, CA231_tagCMClientStartCustomScene request)
    {
        // Duels are requested without a map id.
        int map = request.MapID == Adventure && World.Get<CrossServerArena>().HasClientMatch(hero) ? MapIds.DuelClient
            : (int)request.MapID, line = request.FuncLineID;
        bool isResumed = scenes.TryGetValue(hero.ID, out var scene) && scene.Map == map && scene.Line == line && !scene.Over;
        int visits = Dungeons.GetEnteredToday(hero, map);
        bool isAdmitted = !World.Get<HeroHealth>().IsDead(hero) && (hero.InstanceId == 0 || IsHidden(hero))
            && (isResumed || TryAdmit(hero, map, line));
        if (isAdmitted && !isResumed)
        {
            scenes[hero.ID] = new(map, line) { Incident = HazyRegion.GetIncidentIn(hero, map, line) };
            SavePaidScene(hero, Dungeons.GetEnteredToday(hero, map) > visits ? map : 0, line);
        }
        if (isAdmitted) scenes[hero.ID].IsInterrupted = false;
        if (isAdmitted && map != Adventure) Hide(hero);
        hero.Send(new HB216_tagMCStartCustomSceneResult { MapID = request.MapID, FuncLineID = request.FuncLineID,
            Result = (byte)(isAdmitted ? 1 : 0) });
        // The client requests adventures and duels itself, not the player. A dead hero sees the window in which he can revive.
        if (!isAdmitted && request.MapID != Adventure && !World.Get<HeroHealth>().IsDead(hero)) Notices.Send(hero, GetRefusalReason(hero, map, line));
        if (isAdmitted && IsMeadow(scenes[hero.ID])) SendGathered(hero, scenes[hero.ID]);
    }

    /// <summary>Ordinary scenes are always open, those of the hazy region only during their event. Scenes with several lines cost a visit.</summary>
    bool TryAdmit(Hero hero, int map, int line) => HazyRegion.GetIncidentIn(hero, map, line) > 0 || bossByMap.ContainsKey(map) && map switch
    {
        MapIds.PersonalBoss => World.Get<Dungeons>().TryEnterPersonalBoss(hero, line),
        MapIds.DemonJar when line > 0 => DemonJar.IsSoloBoss(line) && World.Get<DemonJar>().TryEnter(hero, line),
        MapIds.DuelClient => World.Get<CrossServerArena>().HasClientMatch(hero),
        _ => line == 0,
    };

    string GetRefusalReason(Hero hero, int map, int line) => hero.InstanceId != 0 && !IsHidden(hero) ? "DungeonNoGO"
        : HazyRegion.HasEventsIn(map) ? "Mist_NotToday"
        : Dungeons.FindConfig(map, line) is { } row && Dungeons.GetPaymentError(hero, row) is { } missing ? missing : "Dungeon_NotThisFloor";

    static void SavePaidScene(Hero hero, int map, int line = 0)
    {
        var paid = hero.SavedToday<PaidScene>();
        (paid.Map, paid.Line) = (map, line);
    }

    /// <summary>If the server was stopped during a scene, it can't continue, and the hero gets his visit back.</summary>
    public override void OnLogin(Hero hero)
    {
        var paid = hero.SavedToday<PaidScene>();
        var (map, line) = (paid.Map, paid.Line);
        if (TakeLostVisit(hero, map)) World.Get<Dungeons>().RefundLostVisit(hero, map, line);
    }

    /// <summary>Returns true, once, if the hero has paid for a scene on this map that ended with the server.</summary>
    internal bool TakeLostVisit(Hero hero, int map)
    {
        if (map == 0 || scenes.ContainsKey(hero.ID) || hero.SavedToday<PaidScene>().Map != map) return false;
        SavePaidScene(hero, 0);
        return true;
    }

    /// <summary>Other players and the monsters of his map no longer see the hero, and he doesn't see them.</summary>
    internal void Hide(Hero hero)
    {
        if (IsHidden(hero)) return;
        World.Get<NearbyPlayers>().OnDisconnected(hero);
        Monsters.OnDisconnected(hero);
        hero.InstanceId = GetInstanceId(hero);
    }

    /// <summary>When the client leaves a scene, it requests all objects on the map again.</summary>
    void Answer(Hero hero, CA233_tagCMClientExitCustomScene exit) => Leave(hero);

    internal void Leave(Hero hero)
    {
        SavePaidScene(hero, 0);
        // If the hero gathered anything, the event counts as completed.
        if (scenes.Remove(hero.ID, out var scene) && scene is { Incident: > 0, Over: false, Gathered.Count: > 0 })
        {
            var region = World.Get<HazyRegion>();
            // If the hero left while the line was broken, the client's report of the end may be lost.
            if (scene.IsInterrupted) region.FinishByMail(hero, scene.Incident); else region.Finish(hero, scene.Incident);
        }
        if (scene?.Map == MapIds.DuelClient) World.Get<CrossServerArena>().Leave(hero);
        if (!IsHidden(hero)) return;
        Monsters.Clear(hero.InstanceId);
        hero.InstanceId = 0;
    }

    public override void OnDisconnected(Hero hero)
    {
        if (scenes.GetValueOrDefault(hero.ID) is { Over: true }) scenes.Remove(hero.ID);
        if (scenes.TryGetValue(hero.ID, out var scene)) scene.IsInterrupted = true;
        if (!IsHidden(hero)) return;
        if (scene is not null)
            foreach (var (kind, health) in Monsters.GetLivingIn(hero.InstanceId)) scene.HealthLeft[kind] = health;
        Monsters.Clear(hero.InstanceId);
        hero.InstanceId = 0;
    }

    void Answer(Hero hero, CB40C_tagCMSummonPriWoodPile request)
    {
        if (!IsHidden(hero) || !scenes.TryGetValue(hero.ID, out var scene) || Monsters.CountLiving(hero.InstanceId) > 0) return;
        if (scene.Map == MapIds.DuelClient && request.NPCID == ClientCrossServerOneVsOne.OpponentNpc)
            World.Get<CrossServerArena>().AddOpponent(hero, request.HP);
        if (scene.IsBossDefeated || IsMeadow(scene) || request.NPCID != GetBoss(scene)
            || ServerTables<NPCConfig>.Get((int)request.NPCID) is not { } row)
            return;
        Monsters.AddClientMonster(hero, scene.Incident > 0 ? MonsterScaling.ScaleTo(hero.Level, row) : row,
            scene.HealthLeft.Remove(row.NPCID, out uint left)
            ? left : null);
    }

    void Answer(Hero hero, CB40F_tagCMRecyclePriWoodPile back)
    {
        if (!IsHidden(hero)) return;
        World.Get<CrossServerArena>().RemoveOpponent(hero);
        Monsters.Clear(hero.InstanceId);
    }

    /// <summary>The client reports damage to its own hero. It can't kill him.</summary>
    void Answer(Hero hero, CB40E_tagCMRoleLostHP lost)
    {
        if (!IsHidden(hero) || World.Get<HeroHealth>().GetHealth(hero) is not (> 1 and var health)) return;
        World.Get<HeroHealth>().Damage(hero, Math.Min(lost.LostHP, health - 1));
        // In these scenes the client ignores health in a list of attributes. In a duel it counts the hero's health itself.
        if (!IsIn(hero, MapIds.DuelClient)) hero.SendValue(PlayerDataType.HP, World.Get<HeroHealth>().GetHealth(hero));
    }

    public override void OnNpcKilled(Hero hero, int npc)
    {
        if (!IsHidden(hero) || !scenes.TryGetValue(hero.ID, out var scene) || npc != GetBoss(scene)) return;
        scene.IsBossDefeated = true;
        if (scene.Map is MapIds.PersonalBoss or MapIds.HazyDemonKingClient) End(hero, scene);
    }

    /// <summary>The hero has gathered an object: a plant, or the object that the boss guarded, which ends the scene.</summary>
    void Answer(Hero hero, CA234_tagCMGetCustomSceneCollectAward found)
    {
        if (!scenes.TryGetValue(hero.ID, out var scene) || scene.Over) return;
        if (IsMeadow(scene)) Gather(hero, scene, (int)found.NPCID);
        else if (scene is { Map: MapIds.HazyPreciousDungeon, IsBossDefeated: true } && found.NPCID == GetGuardedObject(scene)) End(hero, scene);
    }

    void Answer(Hero hero, CA50E_tagCMOpenMagicWeapon request)
    {
        if (request.MWID != Treasures.Gourd || !scenes.TryGetValue(hero.ID, out var scene)
            || scene is not { Map: MapIds.TreasureDungeonClient, Over: false }) return;
        if (!Treasures.Has(hero, Treasures.Gourd) && Treasures.HasFinishedClues(hero, Treasures.Gourd))
            World.Get<Treasures>().AddTreasure(hero, Treasures.Gourd);
        End(hero, scene);
    }

    /// <summary>
    /// The client reports the end of a scene. It is accepted only if enough time has passed, or if the hero has gathered something in a meadow.
    /// </summary>
    void Answer(Hero hero, CB101_tagCMClientEndFB over)
    {
        const double jailSeconds = 5, minTimeShare = 0.75;
        if (!scenes.TryGetValue(hero.ID, out var scene) || scene.Over || scene.Map != over.MapID) return;
        double seconds = Clocks.ExactReal - scene.Began;
        if (scene.Map switch
        {
            MapIds.DemonJar => seconds >= (DemonJar.GetRow(scene.Line)?.Time ?? 0) * minTimeShare,
            MapIds.GuardDungeon => seconds >= jailSeconds,
            _ => IsMeadow(scene) && scene is { Incident: > 0, Gathered.Count: > 0 },
        }) End(hero, scene, over.Data1);
    }

    /// <summary>Progress of a conversation with a guest of the hazy region. The player can skip it.</summary>
    void Answer(Hero hero, CA504_tagCMPlayerGetReward step)
    {
        if (step.RewardType != AdventureRewardType || !byte.TryParse(step.DataExStr, out byte state)) return;
        if (!scenes.TryGetValue(hero.ID, out var scene) || scene is not { Map: Adventure, Over: false }) return;
        int guest = (int)Math.Min(step.DataEx, int.MaxValue);
        bool isAvailable = HazyRegion.IsAvailable(hero, guest)
            && ServerTables<HazyRegionConfig>.Get(guest)?.incidentType == HazyRegionConfig.Adventure;
        if (state == AdventureStarted && isAvailable) HazyRegion.StartConversation(hero, guest);
        if (state != AdventureFinished) return;
        scene.Incident = isAvailable ? guest : 0;
        End(hero, scene);
    }

    void End(Hero hero, Scene scene, uint rank = 0)
    {
        scene.Over = true;
        SavePaidScene(hero, 0);
        if (CostsVisit(scene)) World.Get<Dungeons>().SaveSoloVictory(hero, scene.Map, scene.Line);
        uint exp = scene.Incident > 0 ? HazyRegion.GetExp(hero, scene.Incident) : 0;
        SendResult(hero, scene, [.. GetRewards(hero, scene, rank)], exp, rank);
        if (exp > 0) World.Get<Experience>().AddExp(hero, exp);
    }

    IEnumerable<Gift> GetRewards(Hero hero, Scene scene, uint rank)
    {
        if (scene.Incident > 0) return World.Get<HazyRegion>().Finish(hero, scene.Incident);
        if (scene is { Map: MapIds.DemonJar, Line: > 0 }) return World.Get<DemonJar>().GetRewards(hero, scene.Line, rank == 1);
        if (GetPersonalBoss(scene.Map, scene.Line) is { } boss) return RollBossRewards(hero, boss);
        return hero.SavedToday<DailyRewards>().Rooms.Add(scene.Map)
            ? Loot.Roll(hero, 2, 0, hero.MapID).Select(static one => new Gift(one.Item, one.Count)) : [];
    }

    /// <summary>Rewards of a personal boss: those of its dungeon, and sometimes one of the rare items that its window shows.</summary>
    internal static IEnumerable<Gift> RollBossRewards(Hero hero, PersonalBossConfig boss)
    {
        const int rareItemOdds = 4;
        foreach (var (item, count) in Dungeons.RollListedRewards(MapIds.PersonalBoss, boss.lineId)) yield return new(item, count);
        int[] rareItems = [.. WorldBosses.GetItemsForJob(hero, boss.RareItemID)];
        if (Chance.Int(0, rareItemOdds) == 0) yield return new(rareItems[Chance.Int(0, rareItems.Length)]);
    }

    /// <summary>
    /// Sweeps a personal boss: gives the rewards without a fight. It counts as a victory, because a hero who can sweep the boss can't fight it any
    /// more.
    /// </summary>
    internal void SweepPersonalBoss(Hero hero, int line)
    {
        if (GetPersonalBoss(MapIds.PersonalBoss, line) is not { } boss || scenes.ContainsKey(hero.ID)
            || !World.Get<Dungeons>().TrySweepPersonalBoss(hero, line)) return;
        var scene = new Scene(MapIds.PersonalBoss, line);
        SendResult(hero, scene, [.. GetRewards(hero, scene, 0)], 0, 0, swept: true);
        World.ReportActivity(hero, HeroActivity.KilledBoss, targetId: boss.NPCID);
    }

    void SendResult(Hero hero, Scene scene, Gift[] rewards, uint exp, uint rank, bool swept = false)
    {
        var gifts = Dungeons.ToItemInfo([.. rewards, .. scene.ReceivedItems]);
        var dictionary = new Dictionary<string, object>
        {
            ["dataMapID"] = scene.Map == MapIds.TreasureDungeonClient ? MapIds.TreasureHall : scene.Map, ["lineID"] = scene.Line, ["isPass"] = 1,
            ["costTime"] = (int)((Clocks.ExactReal - scene.Began) * 1000), ["itemInfo"] = gifts, ["exp"] = exp, ["rank"] = rank,
        };
        if (swept) dictionary["isSweep"] = 1;
        hero.SendResult(dictionary);
        if (scene.IsBossDefeated) ShowDrops(hero, rewards);
        World.Get<Mail>().GiveOrMail(hero, rewards);
    }

    /// <summary>
    /// Shows items falling where the last monster has died, or where the hero has gathered something. After two seconds they fly to him. He gets them
    /// in another way.
    /// </summary>
    internal static void ShowDrops(Hero hero, IEnumerable<Gift> items)
    {
        foreach (var (item, _) in items) hero.Send(new HA813_tagMCVirtualItemDrop { ItemTypeID = (uint)item });
    }
}
