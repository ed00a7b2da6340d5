using System.Text.Json.Serialization;

namespace PracticeWorld.Features;

/// <summary>
/// Bosses that many players fight together, usually at a fixed time of the day. Each line of the map is the room of another boss. Simulated
/// players take part, and rewards depend on the damage ranking. Until the boss is dead, heroes can leave, die and come back.
/// </summary>
abstract partial class GroupBossFight : GroupDungeon
{
    const double SecondsAfterFight = 30;
    const int MaxLines = 10, ShownRanks = 3;

    /// <summary>When each boss was last defeated, by map and line.</summary>
    sealed class LastKills { [JsonPropertyName("Fell")] public Dictionary<int, DateTime> Days = []; }

    /// <summary>A boss, and the damage that everybody has done to it.</summary>
    protected sealed class BossFight(GroupBossFight feature, Instance instance) : IBossFight
    {
        readonly Dictionary<uint, DungeonInspire> inspireBySide = [];
        internal readonly Dictionary<uint, long> DamageByPlayer = [];
        /// <summary>How often each hero has bought the attack buff.</summary>
        internal readonly Dictionary<uint, int> InspireCounts = [];
        /// <summary>Helpers by id, with the player for whom their damage counts.</summary>
        internal readonly Dictionary<uint, uint> AssistedPlayers = [];
        internal Monsters.Monster? Boss;
        /// <summary>When the boss's entrance is over, and when the mission window is next updated.</summary>
        internal double AwakeAt, NextMissionAt;

        /// <summary>Health in percent, at least 1 while the boss is alive.</summary>
        internal int Health => Boss is { } monster ? (int)Math.Ceiling(100.0 * monster.Health / monster.Config.DHP) : 100;

        internal DungeonInspire GetInspire(Hero hero) => GetInspire(hero.ID);
        internal DungeonInspire GetInspire(uint playerId)
        {
            uint side = feature.GetSide(instance, playerId);
            return inspireBySide.TryGetValue(side, out var known) ? known : inspireBySide[side] = new(feature.Map);
        }

        public float GetDamageFactor(Hero hero) => GetInspire(hero).DamageFactor;
        public void OnDamaged(uint attackerId, uint damage) => DamageByPlayer[attackerId] = DamageByPlayer.GetValueOrDefault(attackerId) + damage;
        public void OnKilled(Hero hero) => feature.Finish(instance, won: true);
    }

    protected readonly Dictionary<uint, BossFight> fights = [];

    protected override int FirstInstanceId => Map * MaxLines;
    protected override uint GetInstanceKey(Hero hero, int line) => (uint)line;

    /// <summary>NPC ids of the bosses by line.</summary>
    protected abstract int[] BossIds { get; }
    /// <summary>Where the boss stands.</summary>
    protected abstract Place BossPosition { get; }
    protected abstract bool CanTakePart(Hero hero);
    /// <summary>The side for which a player's damage counts: himself, or his guild.</summary>
    protected virtual uint GetSide(Instance instance, uint playerId) => playerId;
    protected virtual string GetSideName(Instance instance, uint side) => Array.Find(instance.Guests, guest => guest.Person.ID == side)?.Person.Name
        ?? World.Accounts.Heroes.FirstOrDefault(hero => hero.ID == side)?.Name ?? "";
    /// <summary>Rewards of a victory: items for the hero himself, and items that are auctioned for his side.</summary>
    protected abstract (Gift[] Own, Gift[] Shared) GetRewards(Instance instance, Hero hero, int rank);
    /// <summary>Tells the client which bosses are alive.</summary>
    protected abstract void SendState(Hero hero);

    protected override string? AdmitHero(Hero hero, int line)
    {
        var row = ServerTables<DungeonConfig>.All.FirstOrDefault(row => row.DataMapID == Map && row.LineID == line);
        if (row is null || !IsOpen(line)) return "Hunt_Closed";
        return hero.Level < row.LVLimitMin ? "DemonJar_Text2" : IsBossDead(line) ? "AllianceBossDead" : null;
    }

    protected override void OnInstanceCreated(Instance instance)
    {
        fights[instance.Key] = new(this, instance);
        instance.BeginsAt = Clocks.ExactReal + Durations.Before;
        instance.EndsAt = Clocks.ExactReal + GetDuration((int)instance.Key);
    }

    protected override void OnStarted(Instance instance)
    {
        var (fight, kind) = (fights[instance.Key], ServerTables<NPCConfig>.Get(BossIds[instance.Key])!);
        fight.Boss = World.Get<Monsters>().SpawnFor(ScaleBoss(instance, kind), BossPosition with { InstanceId = instance.InstanceId }, fight);
        fight.AwakeAt = Clocks.ExactReal + GetEntranceSeconds(kind.NPCID);
        SendMission(instance);
    }

    /// <summary>Length of the boss's entrance animation in seconds. The fight begins after it.</summary>
    double GetEntranceSeconds(int kind) =>
        (ServerTables<ActorShowConfig>.All.FirstOrDefault(row => row.MapID == Map && row.NpcID == kind)?.length ?? 0) / 1000.0;

    /// <summary>Scales the boss to the highest level of the heroes in the room.</summary>
    protected virtual NPCConfig ScaleBoss(Instance instance, NPCConfig kind) =>
        MonsterScaling.ScaleTo(GetHeroes(instance).Select(static hero => (int)hero.Level).DefaultIfEmpty(kind.NPCLV).Max(), kind);

    protected override void OnTimeOver(Instance instance) => Finish(instance, won: false);

    /// <summary>Ends the fight. Everybody who did damage gets his reward, also if he is dead. Players who have left get it by mail.</summary>
    void Finish(Instance instance, bool won)
    {
        int kind = BossIds[instance.Key];
        if (won) OnBossKilled(instance);
        World.Get<Monsters>().Clear(instance.InstanceId);
        var auctioned = new List<(uint Hero, Gift[] Items)>();
        foreach (var hero in World.Accounts.Heroes.Where(one => instance.Visitors.Contains(one.ID)).ToArray())
        {
            int rank = GetRank(instance, hero);
            bool isThere = hero.IsInWorld && hero.InstanceId == instance.InstanceId, fought = rank > 0
                && fights[instance.Key].DamageByPlayer.ContainsKey(hero.ID);
            var (gifts, shared) = won && fought ? GetRewards(instance, hero, rank) : ([], []);
            World.Get<Mail>().GiveBossReward(hero, isThere, kind, gifts);
            if (shared.Length > 0) auctioned.Add((hero.ID, shared));
            CountVisit(instance, hero);
            if (won && fought) World.ReportActivity(hero, HeroActivity.KilledBoss, targetId: kind);
            var dictionary = GetResultData(instance, hero, rank, won, gifts, shared);
            if (isThere) hero.SendResult(dictionary);
        }
        foreach (var side in auctioned.GroupBy(one => GetSide(instance, one.Hero)))
            AuctionRewards(instance, side.Key, [.. side.Select(static one => one.Hero)], side.First().Items);
        EndInstance(instance, SecondsAfterFight);
        foreach (var hero in World.OnlineHeroes) SendState(hero);
    }

    protected virtual void OnBossKilled(Instance instance) => World.Saved<LastKills>().Days[GetLineKey(instance.Key)] = Clocks.Now.Date;
    /// <summary>Counts the fight as one of the hero's visits today.</summary>
    protected virtual void CountVisit(Instance instance, Hero hero) => World.Get<Dungeons>().CountVisit(hero, Map);

    /// <summary>The guild id of a side; 0 if players fight for themselves.</summary>
    protected virtual uint GetGuildId(uint side) => 0;

    /// <summary>Auctions items for a side. Everybody on it who took part gets a share of the price.</summary>
    void AuctionRewards(Instance instance, uint side, uint[] heroes, Gift[] items) => World.Get<Auctions>().OfferLoot(GetGuildId(side), heroes[0],
        [.. heroes, .. instance.Guests.Select(static guest => guest.Person.ID).Where(playerId => GetSide(instance, playerId) == side)], items);

    protected virtual Dictionary<string, object> GetResultData(Instance instance, Hero hero, int rank, bool won, Gift[] gifts, Gift[] shared) => new()
    {
        ["dataMapID"] = Map, ["lineID"] = instance.Key, ["isPass"] = won ? 1 : 0, ["rank"] = rank,
        ["itemInfo"] = ToClientItems(gifts), ["AuctionItem"] = ToClientItems(shared),
    };
}
