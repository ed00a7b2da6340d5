using Vexal.UI;

namespace PracticeWorld.Features;

/// <summary>
/// Five bosses, each in a room that all players share. Entry requires a level and a realm. The hero with the most damage gets the best reward.
/// </summary>
sealed partial class SablecrestBosses : SharedBossFeature
{
    internal const int FirstHall = 4_200_000;
    const int Function = 163, Higher = 100_000_000;
    const double Stays = 30, Every = 1, LooksUp = 1.5;
    /// <summary>Where the boss stands.</summary>
    static readonly (int X, int Y) before = (120, 80);

    sealed class BossRoom(SablecrestBossConfig row)
    {
        internal readonly SablecrestBossConfig Row = row;
        /// <summary>When the room is cleared after a victory; 0 while the boss is alive.</summary>
        internal double Closes, Tells;
        internal int Hall => FirstHall + Row.LineID;
    }

    readonly Dictionary<int, BossRoom> rooms = [];
    readonly Dictionary<uint, DungeonInspire> hearts = [];

    // Must run before positions are saved: a disconnected player is moved out of the room first.
    protected override int Order => -200;

    internal override IEnumerable<int> BossIds => ServerTables<SablecrestBossConfig>.All.Select(static row => row.NPCID);
    internal override int RespawnSeconds => ServerTables<SablecrestBossConfig>.All.Select(static row => row.Time).FirstOrDefault();

    BossRoom? Of(Hero hero) => rooms.Values.FirstOrDefault(room => room.Hall == hero.InstanceId);
    static bool IsIn(Hero hero, BossRoom room) => hero.IsInWorld && hero.InstanceId == room.Hall;
    IEnumerable<Hero> In(BossRoom room) => World.Heroes.Where(hero => hero.InstanceId == room.Hall);
    (uint Id, string Name, long Hurt)[] Standing(BossRoom room) =>
        World.Get<Monsters>().FindBoss(room.Row.NPCID, room.Hall) is { } boss ? [.. World.Get<DamageRanks>().Standing(boss)] : [];

    void Answer(Hero hero, C0321_tagCEnterFbGameEvent wish)
    {
        if (wish.MapID != MapIds.SablecrestBoss || ServerTables<SablecrestBossConfig>.All.FirstOrDefault(row => row.LineID == wish.LineID) is not { } row) return;
        if (WhyNot(hero, row) is { } reason) { Notices.Send(hero, reason); return; }
        if (!rooms.TryGetValue(row.LineID, out var room))
        {
            room = rooms[row.LineID] = new(row);
            World.Get<Monsters>().SpawnBoss(row.NPCID, new(MapIds.SablecrestBoss, before.X, before.Y) { InstanceId = room.Hall });
        }
        World.Get<Dungeons>().Enter(hero, Place.SpawnPoint(MapIds.SablecrestBoss) with { InstanceId = room.Hall }, row.LineID);
    }

    string? WhyNot(Hero hero, SablecrestBossConfig row)
    {
        if (hero.InstanceId != 0 || World.Get<HeroHealth>().IsDead(hero)) return "DungeonNoGO";
        if (!Functions.IsOpen(hero, Function) || Dungeons.FindConfig(MapIds.SablecrestBoss, row.LineID) is not { } dungeon || hero.Level < dungeon.LVLimitMin)
            return "TryEnterSablecrestBossError_1";
        if (Realms.Of(hero) < row.RealmLV) return "TryEnterSablecrestBossError_2";
        if (World.Get<WorldBosses>().SleepsOn(row.NPCID) > 0) return "TryEnterSablecrestBossError_5";
        return MayPass(hero, row, dungeon) ? null : "TryEnterSablecrestBossError_4";
    }

    public override void OnMapEntered(Hero hero)
    {
        if (Of(hero) is not { } room) return;
        Tell([hero], room);
        (hearts[hero.ID] = new(MapIds.SablecrestBoss)).Tell(hero);
        World.RunAfter(LooksUp, () => { if (Of(hero) == room) World.Get<WorldBosses>().Meets(hero, room.Row.NPCID, 0); });
    }

    internal float CourageOf(Hero hero) => Of(hero) is null ? 1 : hearts.GetValueOrDefault(hero.ID)?.Worth ?? 1;

    void Answer(Hero hero, CA508_tagCMDoFBAction wish)
    {
        if (wish.ActionType == DungeonInspire.Taken && Of(hero) is { Closes: 0 } && hearts.TryGetValue(hero.ID, out var heart) && heart.Buy(World, hero, wish.ActionInfo)) heart.Tell(hero);
    }

    void Answer(Hero hero, C0310_tagCExitFB exit) { if (Of(hero) is not null) World.Get<Dungeons>().GoBack(hero); }
    public override void OnDisconnected(Hero hero) { if (Of(hero) is not null) Dungeons.ReturnOffline(hero); }

    public override void OnUpdate(double seconds)
    {
        double now = Clocks.ExactReal;
        foreach (var room in rooms.Values)
        {
            if (room.Closes > 0 && now >= room.Closes)
            {
                room.Closes = 0;
                foreach (var hero in In(room).ToArray()) World.Get<Dungeons>().GoBack(hero);
            }
            else if (room.Closes == 0 && now >= room.Tells)
            {
                room.Tells = now + Every;
                Tell([.. In(room)], room);
            }
        }
    }

    /// <summary>Sends the damage ranking to the mission window.</summary>
    void Tell(Hero[] heroes, BossRoom room)
    {
        if (heroes.Length == 0) return;
        var told = new Dictionary<string, object>
        {
            ["lineID"] = room.Row.LineID, ["step"] = 1,
            ["hurtInfo"] = Standing(room).Select(static (one, place) => new Dictionary<string, object>
            {
                ["playerName"] = one.Name, ["rank"] = place + 1, ["hurt"] = (int)(one.Hurt % Higher), ["hurtEx"] = (int)(one.Hurt / Higher),
            }).ToArray(),
        };
        foreach (var hero in heroes) hero.SendMission(told);
    }

    /// <summary>Sends the number of players in each room, and who leads its damage ranking.</summary>
    void Answer(Hero hero, CA004_tagCGGetFBLinePlayerCnt ask)
    {
        if (ask.MapID != MapIds.SablecrestBoss) return;
        hero.Send(new HA007_tagGCFBLinePlayerCnt
        {
            MapID = MapIds.SablecrestBoss,
            FBLineInfoList = [.. rooms.Values.Select(room => new HA007_tagGCFBLinePlayerCnt.tagGCFBLineInfo
            {
                FBLineID = (byte)room.Row.LineID, PlayerCnt = (ushort)In(room).Count(), ExtraStr = Standing(room).FirstOrDefault().Name ?? "",
            })],
        });
    }
}
