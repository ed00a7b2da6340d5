using System.Text.Json.Serialization;
using PracticeWorld.Story;

namespace PracticeWorld.Features;

/// <summary>
/// World bosses. They are shared by all players, and their respawn timers continue after a restart. A gravestone marks each dead boss. A hero
/// gets loot only for his first few kills of a day.
/// </summary>
sealed class WorldBosses : Feature
{
    internal const int RespawnSeconds = 720;
    const int MaxKillRecords = 5, ExtraRewardEffect = 3105;
    /// <summary>Distance in server cells at which a hero sees a boss's entrance. It is shorter in rooms, where he arrives near the boss.</summary>
    const float Sight = 45, EntranceDistanceInRoom = 20;
    const byte WorldBossKind = 0, RareDropsRecordType = 25;

    /// <summary>By NPC id: when the boss reappears, and its last kills in the client's format "time_name_damage". Also the last rare drops.</summary>
    sealed class BossHistory
    {
        [JsonPropertyName("Wakes")] public Dictionary<int, DateTime> RespawnTimes = [];
        [JsonPropertyName("Falls")] public Dictionary<int, List<string>> Kills = [];
        [JsonPropertyName("Finds")] public List<RareDrop> RareDrops = [];
    }

    sealed class RareDrop { public uint Time, Player, Rarity; public string Name = ""; public int Map, Beast, Item, Level; }
    sealed class DailyKills : DailyBossKills { [JsonPropertyName("More")] public int ExtraRewards; }

    sealed class HeroData
    {
        public Dictionary<int, byte> Followed = [];
        [JsonPropertyName("Met")] public HashSet<int> SeenEntrances = [];
    }

    protected override int Order => -5;

    internal static bool IsWorldBoss(int kind) => ServerTables<WorldBossConfig>.Get(kind) is not null;
    SharedBossFeature? GetFeature(int kind) => World.GetAll<SharedBossFeature>().FirstOrDefault(feature => feature.BossIds.Contains(kind));
    bool IsSharedBoss(int kind) => IsWorldBoss(kind) || GetFeature(kind) is not null;
    IEnumerable<int> AllBossIds =>
        ServerTables<WorldBossConfig>.All.Select(static row => row.NPCID)
            .Concat(World.GetAll<SharedBossFeature>().SelectMany(static feature => feature.BossIds));
    static uint GetStoneObjectId(int kind) => ObjectIds.BossStones.First + (uint)kind % ObjectIds.BossStones.Count;
    BossHistory History => World.Saved<BossHistory>();
    static int RewardedKillsPerDay => ConfigParse.GetDic<int, int>(ServerTables.Text("KillBossCntLimit", 2))?.GetValueOrDefault(WorldBossKind) ?? 5;

    /// <summary>
    /// Seconds until the boss reappears. In the story some bosses become friends when they are defeated, so they mustn't be back during the talk.
    /// </summary>
    internal double GetRespawnSeconds(int kind, double commonSeconds) =>
        GetFeature(kind)?.RespawnSeconds ?? (IsWorldBoss(kind) ? RespawnSeconds : commonSeconds);

    /// <summary>
    /// A dead boss reappears sooner if a hero on its map needs it for a quest. He may have killed it himself just before that step.
    /// </summary>
    /// <returns>True if the boss now reappears after the time of common monsters.</returns>
    internal bool TryRespawnSooner(int kind, Place home, double commonSeconds)
    {
        if (!IsWorldBoss(kind) || IsDungeonCopy(kind, home) || GetFeature(kind) is not null) return false;
        if (!World.HeroesOn(home).Any(hero => Quests.IsNpcWanted(hero, kind))) return false;
        History.RespawnTimes[kind] = Clocks.Now.AddSeconds(commonSeconds);
        foreach (var hero in World.OnlineHeroes) SendStates(hero, [kind]);
        return true;
    }

    /// <summary>Seconds until the boss reappears; 0 if it is alive. This includes time before a restart.</summary>
    internal double GetSecondsUntilRespawn(int kind) =>
        History.RespawnTimes.TryGetValue(kind, out var respawnTime) ? Math.Max(0, (respawnTime - Clocks.Now).TotalSeconds) : 0;

    /// <summary>True if the hero gets loot for the kill that was just counted. Common monsters and bosses in dungeons always give loot.</summary>
    internal bool GivesLoot(Hero hero, int kind, Place at) =>
        GetFeature(kind)?.GivesReward(hero, kind) ?? (!IsWorldBoss(kind) || IsDungeonCopy(kind, at) || hero.SavedToday<DailyKills>().LastGaveReward);
    /// <summary>True if the hero would get loot for killing this boss now.</summary>
    internal bool CanGetLoot(Hero hero, int kind) =>
        GetFeature(kind)?.CanGetReward(hero)
            ?? (!IsWorldBoss(kind) || hero.SavedToday<DailyKills>().IsBelowLimit(RewardedKillsPerDay + hero.SavedToday<DailyKills>().ExtraRewards));

    /// <param name="damage">The hero's own damage, or null if the boss has no damage ranking.</param>
    internal void OnBossKilled(Hero hero, int kind, Place at, double respawnSeconds, long? damage = null)
    {
        if (!IsSharedBoss(kind) || IsDungeonCopy(kind, at)) return;
        if (GetFeature(kind) is { } feature) feature.OnBossKilled(hero, kind);
        else if (hero.SavedToday<DailyKills>() is var kills) kills.CountKill(RewardedKillsPerDay + kills.ExtraRewards);
        SaveKill(kind, hero.Name, damage ?? ServerTables<NPCConfig>.Get(kind)!.DHP, respawnSeconds);
        SendKillCount(hero);
        foreach (var other in World.HeroesOn(at)) ShowStone(other, kind, at);
        GiveLoot(hero, kind, at);
    }

    /// <summary>True for a world boss inside a dungeon. Such a copy doesn't affect the one in the open world.</summary>
    internal static bool IsDungeonCopy(int kind, Place at) => at.InstanceId != 0 && IsWorldBoss(kind);

    /// <summary>Saves a kill with its respawn time, and sends it to all players.</summary>
    internal void SaveKill(int kind, string killerName, long damage, double respawnSeconds)
    {
        History.RespawnTimes[kind] = Clocks.Now.AddSeconds(respawnSeconds);
        var kills = History.Kills.TryGetValue(kind, out var known) ? known : History.Kills[kind] = [];
        kills.Insert(0, $"{ToTimestamp(Clocks.Now)}_{killerName.Replace('|', ' ')}_{damage}");
        if (kills.Count > MaxKillRecords) kills.RemoveRange(MaxKillRecords, kills.Count - MaxKillRecords);
        foreach (var other in World.OnlineHeroes) SendStates(other, [kind]);
    }

    void GiveLoot(Hero hero, int kind, Place at)
    {
        if (!GivesLoot(hero, kind, at)) return;
        int[] items = [.. GetFeature(kind)?.GetDrops(hero, kind) ?? RollDrops(hero, kind)];
        World.Get<Mail>().GiveBossReward(hero, DamageRanks.IsNear(hero, at), kind, items.Select(static item => new Gift(item)));
        foreach (int item in items) SaveRareDrop(hero, kind, item);
    }

    /// <summary>World bosses drop a fashion pattern, sometimes a chest, and rarely a gem. Their other items are common loot.</summary>
    internal static IEnumerable<int> RollDrops(Hero hero, int kind)
    {
        const int pattern = 83, chest = 81, gem = 25, gemOdds = 10;
        return GetItemsForJob(hero, ServerTables<WorldBossConfig>.Get(kind)!.RareItemID).Where(static item => ServerTables<ItemConfig>.Get(item)?.Type
            switch { pattern => true, chest => Chance.Int(0, 2) > 0, gem => Chance.Int(0, gemOdds) == 0, _ => false });
    }

    /// <summary>The items for the hero's job from a table cell that lists items by job.</summary>
    internal static IEnumerable<int> GetItemsForJob(Hero hero, string cell) =>
        RecordReading.TryParse(cell)?[$"{hero.Job}"]?.Select(static one => (int)one!) ?? [];

    internal void SaveRareDrop(Hero hero, int kind, int item)
    {
        const int maxDrops = 30;
        History.RareDrops.Insert(0, new()
        {
            Time = ToTimestamp(Clocks.Now), Player = hero.ID, Name = hero.Name, Map = hero.MapID, Beast = kind, Item = item, Level = hero.Level,
            Rarity = (uint)(ServerTables<ItemConfig>.Get(item)?.ItemColor ?? 0),
        });
        if (History.RareDrops.Count > maxDrops) History.RareDrops.RemoveAt(maxDrops);
    }

    static uint ToTimestamp(DateTime time) => ServerTime.ToTimestamp(time);

    internal void OnRespawned(int kind)
    {
        if (!IsSharedBoss(kind)) return;
        History.RespawnTimes.Remove(kind);
        foreach (var hero in World.Heroes)
        {
            SendStates(hero, [kind]);
            hero.Send(new H0407_tagNPCDisappear { NPCID = [GetStoneObjectId(kind)] });
        }
    }

    static void ShowStone(Hero hero, int kind, Place at)
    {
        if (ServerTables<BossInfoConfig>.Get(kind) is not { StoneNPCID: not 0 } row) return;
        hero.Send(new H0406_tagNPCAppear { ObjID = GetStoneObjectId(kind), NPCID = (uint)row.StoneNPCID, NPCHP = 1, MaxHP = 1, CurLV = 1,
            PosX = at.CellX, PosY = at.CellY, Speed = 500 });
    }

    public override void OnLogin(Hero hero)
    {
        hero.Send(new HA909_tagGCBossAttentionInfo { BossList =
            [.. hero.Saved<HeroData>().Followed.Select(static one => new HA909_tagGCBossAttentionInfo.tagGCBossAttention { BossID = (uint)one.Key, AddState = one.Value })] });
        SendStates(hero, AllBossIds);
        SendKillCount(hero);
    }

    public override void OnNewDay(Hero hero) => SendKillCount(hero);

    public override void OnMapEntered(Hero hero)
    {
        ForgetRequests(hero);
        foreach (var (kind, at) in World.Get<Monsters>().GetDead()
            .Where(one => IsSharedBoss(one.Kind) && one.At.Map == hero.MapID && one.At.InstanceId == hero.InstanceId)) ShowStone(hero, kind, at);
    }

    void SendStates(Hero hero, IEnumerable<int> kinds) => hero.Send(new HA902_tagGCGameWorldBossInfo { BossInfoList = [.. kinds.Select(GetState)] });

    HA902_tagGCGameWorldBossInfo.tagBossInfoObj GetState(int kind)
    {
        int secondsLeft = (int)Math.Ceiling(GetSecondsUntilRespawn(kind));
        return new() { BossID = (uint)kind, IsAlive = (byte)(secondsLeft > 0 ? 0 : 1), RefreshSecond = (uint)secondsLeft,
            RefreshCD = (uint)(GetFeature(kind)?.RespawnSeconds ?? RespawnSeconds),
            KillRecord = string.Join('|', History.Kills.GetValueOrDefault(kind) ?? []) };
    }

    static void SendKillCount(Hero hero)
    {
        var kills = hero.SavedToday<DailyKills>();
        hero.Send(new HA3B7_tagMCBOSSAttactCnt { KillCntInfoList =
            [new() { BossType = WorldBossKind, KillCnt = (uint)kills.RewardedKills, ItemAddCnt = (uint)kills.ExtraRewards }] });
    }

    void Answer(Hero hero, CA904_tagCGQueryBossInfo request)
    {
        var bossIds = request.BossIDList is { Length: > 0 } some ? some.Select(static one => (int)one).Where(IsSharedBoss) : AllBossIds;
        SendStates(hero, bossIds);
    }

    void Answer(Hero hero, CA903_tagCGAttentionBoss request)
    {
        const byte unfollow = 9;
        if (request.IsAdd is 1 or 2 or unfollow && ServerTables<NPCConfig>.Get((int)request.BossID) is { IsBoss: > 0 })
            hero.Saved<HeroData>().Followed[(int)request.BossID] = request.IsAdd;
    }

    void Answer(Hero hero, CA001_tagViewUniversalGameRec request)
    {
        if (request.ViewType != RareDropsRecordType) return;
        hero.Send(new HA003_tagUniversalGameRecInfo
        {
            Type = RareDropsRecordType,
            UniversalGameRec = [.. History.RareDrops.Select(static one => new HA003_tagUniversalGameRecInfo.tagUniversalGameRec
            {
                Time = one.Time, StrValue1 = one.Name, StrValue2 = $"1|{one.Level}", StrValue3 = "", Value1 = (uint)one.Map * 100,
                Value2 = (uint)one.Beast,
                Value3 = (uint)one.Item, Value4 = one.Player, Value5 = one.Rarity,
            })],
        });
    }

    /// <summary>Uses an item that allows more rewarded boss kills today.</summary>
    public override bool TryUseItem(Hero hero, ItemStack stack, ref int count, uint choice)
    {
        if (stack.Row is not { Effect1: ExtraRewardEffect, Type: 0 }) return false;
        count = 1;
        hero.SavedToday<DailyKills>().ExtraRewards += stack.Row.EffectValueA1;
        SendKillCount(hero);
        return true;
    }

    /// <summary>Shows a boss's entrance when the hero comes near it for the first time, but not during a conversation.</summary>
    internal void ShowEntrance(Hero hero, int kind, float distanceToBoss)
    {
        float maxDistance = hero.InstanceId == 0 || hero.MapID == MapIds.CrossServerBoss ? Sight : EntranceDistanceInRoom;
        if (distanceToBoss > maxDistance || !IsSharedBoss(kind) || World.Get<HeroHealth>().IsDead(hero) || World.Get<Quests>().IsTalking(hero)
            || hero.Saved<HeroData>().SeenEntrances.Contains(kind) || !requestedEntrances.Add((hero.ID, kind))) return;
        hero.Send(new HA712_tagMCNPCShow { NPCID = (uint)kind });
    }

    /// <summary>Entrances that a client still has to show. If the player leaves before, he sees them when he comes again.</summary>
    readonly HashSet<(uint Hero, int Boss)> requestedEntrances = [];

    void Answer(Hero hero, CA223_tagCMNPCShowEnd request)
    {
        int boss = (int)request.NPCID;
        if (requestedEntrances.Remove((hero.ID, boss))) hero.Saved<HeroData>().SeenEntrances.Add(boss);
    }

    public override void OnDisconnected(Hero hero) => ForgetRequests(hero);
    void ForgetRequests(Hero hero) => requestedEntrances.RemoveWhere(one => one.Hero == hero.ID);
}
