using Vexal.UI;

namespace PracticeWorld.Features;

/// <summary>
/// Five bosses, each in a room that all players share. Entry requires a level and a realm. The hero with the most damage gets the best reward.
/// </summary>
sealed partial class SablecrestBosses : SharedBossFeature
{
    internal const int FirstInstanceId = 4_200_000;
    const int Function = FuncIds.SablecrestBoss, HighPartUnit = 100_000_000;
    const double SecondsAfterFight = 30, UpdateSeconds = 1, EntranceDelay = 1.5;
    /// <summary>Where the boss stands.</summary>
    static readonly (int X, int Y) bossPosition = (120, 80);

    sealed class BossRoom(SablecrestBossConfig row)
    {
        internal readonly SablecrestBossConfig Row = row;
        /// <summary>When the room is cleared after a victory; 0 while the boss is alive.</summary>
        internal double ClosesAt, NextUpdateAt;
        internal int InstanceId => FirstInstanceId + Row.LineID;
        /// <summary>The attack buff that each hero has bought, by hero id. He keeps it until the boss is dead, also if he leaves meanwhile.</summary>
        internal readonly Dictionary<uint, DungeonInspire> InspireByHero = [];
    }

    readonly Dictionary<int, BossRoom> rooms = [];

    // Must run before positions are saved: a disconnected player is moved out of the room first.
    protected override int Order => -200;

    internal override IEnumerable<int> BossIds => ServerTables<SablecrestBossConfig>.All.Select(static row => row.NPCID);
    internal override int RespawnSeconds => ServerTables<SablecrestBossConfig>.All.Select(static row => row.Time).FirstOrDefault();

    BossRoom? GetRoom(Hero hero) => rooms.Values.FirstOrDefault(room => room.InstanceId == hero.InstanceId);
    static bool IsIn(Hero hero, BossRoom room) => hero.IsInWorld && hero.InstanceId == room.InstanceId;
    IEnumerable<Hero> GetHeroesIn(BossRoom room) => World.Heroes.Where(hero => hero.InstanceId == room.InstanceId);
    (uint Id, string Name, long Hurt)[] GetDamageRanking(BossRoom room) =>
        World.Get<Monsters>().FindBoss(room.Row.NPCID, room.InstanceId) is { } boss ? [.. World.Get<DamageRanks>().GetDamageRanking(boss)] : [];

    void Answer(Hero hero, C0321_tagCEnterFbGameEvent request)
    {
        if (request.MapID != MapIds.SablecrestBoss
            || ServerTables<SablecrestBossConfig>.All.FirstOrDefault(row => row.LineID == request.LineID) is not { } row) return;
        if (GetEntryError(hero, row) is { } reason)
        {
            Notices.Send(hero, reason, $"{Dungeons.FindConfig(MapIds.SablecrestBoss, row.LineID)?.LVLimitMin}", $"{row.RealmLV}");
            return;
        }
        if (!rooms.TryGetValue(row.LineID, out var room))
        {
            room = rooms[row.LineID] = new(row);
            World.Get<Monsters>().SpawnBoss(row.NPCID, new(MapIds.SablecrestBoss, bossPosition.X, bossPosition.Y) { InstanceId = room.InstanceId });
        }
        World.Get<Dungeons>().Enter(hero, Place.SpawnPoint(MapIds.SablecrestBoss) with { InstanceId = room.InstanceId }, row.LineID);
    }

    string? GetEntryError(Hero hero, SablecrestBossConfig row)
    {
        if (hero.InstanceId != 0 || World.Get<HeroHealth>().IsDead(hero)) return "DungeonNoGO";
        if (!Functions.IsOpen(hero, Function) || Dungeons.FindConfig(MapIds.SablecrestBoss, row.LineID) is not { } dungeon
            || hero.Level < dungeon.LVLimitMin)
            return "TryEnterSablecrestBossError_1";
        if (Realms.GetRealm(hero) < row.RealmLV) return "TryEnterSablecrestBossError_2";
        if (World.Get<WorldBosses>().GetSecondsUntilRespawn(row.NPCID) > 0) return "TryEnterSablecrestBossError_5";
        return TryPayEntry(hero, row, dungeon) ? null : "TryEnterSablecrestBossError_4";
    }

    public override void OnMapEntered(Hero hero)
    {
        if (GetRoom(hero) is not { } room) return;
        SendRanking([hero], room);
        room.InspireByHero.TryAdd(hero.ID, new(MapIds.SablecrestBoss));
        room.InspireByHero[hero.ID].SendLevels(hero);
        World.RunAfter(EntranceDelay, () => { if (GetRoom(hero) == room) World.Get<WorldBosses>().ShowEntrance(hero, room.Row.NPCID, 0); });
    }

    internal float GetInspireFactor(Hero hero) => GetRoom(hero)?.InspireByHero.GetValueOrDefault(hero.ID)?.DamageFactor ?? 1;

    void Answer(Hero hero, CA508_tagCMDoFBAction request)
    {
        if (request.ActionType == DungeonInspire.BuyAction && GetRoom(hero) is { ClosesAt: 0 } room
            && room.InspireByHero.TryGetValue(hero.ID, out var inspire)
            && inspire.Buy(World, hero, request.ActionInfo)) inspire.SendLevels(hero);
    }

    void Answer(Hero hero, C0310_tagCExitFB exit) { if (GetRoom(hero) is not null) World.Get<Dungeons>().ReturnHero(hero); }
    public override void OnDisconnected(Hero hero) { if (GetRoom(hero) is not null) Dungeons.ReturnOffline(hero); }

    public override void OnUpdate(double seconds)
    {
        double now = Clocks.ExactReal;
        foreach (var room in rooms.Values)
        {
            if (room.ClosesAt > 0 && now >= room.ClosesAt)
            {
                room.ClosesAt = 0;
                foreach (var hero in GetHeroesIn(room).ToArray()) World.Get<Dungeons>().ReturnHero(hero);
            }
            else if (room.ClosesAt == 0 && now >= room.NextUpdateAt)
            {
                room.NextUpdateAt = now + UpdateSeconds;
                SendRanking([.. GetHeroesIn(room)], room);
            }
        }
    }

    /// <summary>Sends the damage ranking to the mission window.</summary>
    void SendRanking(Hero[] heroes, BossRoom room)
    {
        if (heroes.Length == 0) return;
        var dictionary = new Dictionary<string, object>
        {
            ["lineID"] = room.Row.LineID, ["step"] = 1,
            ["hurtInfo"] = GetDamageRanking(room).Select(static (one, index) => new Dictionary<string, object>
            {
                ["playerName"] = one.Name, ["rank"] = index + 1, ["hurt"] = (int)(one.Hurt % HighPartUnit),
                    ["hurtEx"] = (int)(one.Hurt / HighPartUnit),
            }).ToArray(),
        };
        foreach (var hero in heroes) hero.SendMission(dictionary);
    }

    /// <summary>Sends the number of players in each room, and who leads its damage ranking.</summary>
    void Answer(Hero hero, CA004_tagCGGetFBLinePlayerCnt request)
    {
        if (request.MapID != MapIds.SablecrestBoss) return;
        hero.Send(new HA007_tagGCFBLinePlayerCnt
        {
            MapID = MapIds.SablecrestBoss,
            FBLineInfoList = [.. rooms.Values.Select(room => new HA007_tagGCFBLinePlayerCnt.tagGCFBLineInfo
            {
                FBLineID = (byte)room.Row.LineID, PlayerCnt = (ushort)GetHeroesIn(room).Count(), ExtraStr = GetDamageRanking(room)
                    .FirstOrDefault().Name ?? "",
            })],
        });
    }
}
