using System.Text;
using System.Text.Json;
using Vexal.UI;

namespace PracticeWorld.Features;

/// <summary>
/// Five doors, and behind each somebody who does not like to be opened. A door leads everybody to the same room; it lets through whoever has its level
/// and its realm, and once it is open it stays so for ten minutes.
/// </summary>
sealed partial class FiveDoors : Feature
{
    internal const int FirstHall = 4_200_000;
    const int Function = 163, Higher = 100_000_000;
    const byte CountsLeave = 0;
    const double Stays = 30, Every = 1;
    const float Wakes = 24;
    /// <summary>Before the first of the gates.</summary>
    static readonly (int X, int Y) Before = (120, 80);

    sealed class Room(int line)
    {
        internal readonly int Line = line;
        internal uint Boss;
        /// <summary>When the winners are sent home; 0 as long as he stands.</summary>
        internal double Closes, Tells;
    }

    readonly Dictionary<int, Room> rooms = [];

    // Whoever loses the line is home again before his place is saved.
    protected override int Order => -200;

    static SablecrestBossConfig? RowOf(int line) => Rules<SablecrestBossConfig>.All.FirstOrDefault(row => row.LineID == line);
    static DungeonConfig? DungeonOf(int line) => Rules<DungeonConfig>.All.FirstOrDefault(row => row.DataMapID == MapIds.GatedBoss && row.LineID == line);
    static Place Inside(int line) => new(MapIds.GatedBoss, Before.X, Before.Y) { Hall = FirstHall + line };

    Room? Of(Hero hero) => rooms.Values.FirstOrDefault(room => FirstHall + room.Line == hero.Hall);
    IEnumerable<Hero> In(int line) => World.Heroes.Where(hero => hero.Hall == FirstHall + line);
    Beasts.Beast? BossOf(int line) => rooms.TryGetValue(line, out var room) ? World.Get<Beasts>().Find(room.Boss) : null;

    void Answer(Hero hero, C0321_tagCEnterFbGameEvent wish)
    {
        if (wish.MapID != MapIds.GatedBoss || RowOf(wish.LineID) is not { } row) return;
        if (WhyNot(hero, row) is { } reason) { News.Tell(hero, reason); return; }
        if (!rooms.TryGetValue(row.LineID, out var room)) room = rooms[row.LineID] = new(row.LineID);
        if (World.Get<Beasts>().Find(room.Boss) is null) room.Boss = World.Get<Beasts>().Put(Rules<NPCConfig>.Get(row.NPCID)!, Inside(row.LineID));
        World.Get<Dungeons>().Visit(hero, Place.Born(MapIds.GatedBoss) with { Hall = FirstHall + row.LineID }, row.LineID);
    }

    string? WhyNot(Hero hero, SablecrestBossConfig row)
    {
        if (hero.Hall != 0 || World.Get<Life>().IsDead(hero)) return "DungeonNoGO";
        if (!Functions.IsOpen(hero, Function) || DungeonOf(row.LineID) is not { } dungeon || hero.Level < dungeon.LVLimitMin) return "TryEnterSablecrestBossError_1";
        if (Realms.Of(hero) < row.RealmLV) return "TryEnterSablecrestBossError_2";
        if (SleepsOn(row.NPCID) > 0) return "TryEnterSablecrestBossError_5";
        return MayPass(hero, row, dungeon) ? null : "TryEnterSablecrestBossError_4";
    }

    public override void Arrives(Hero hero) { if (Of(hero) is { } room) Tell(room, [hero]); }

    static void Tick(Hero hero, byte what, double seconds) => hero.Send(new H0431_tagTimeTick { Type = what, Tick = (uint)(seconds * 1000) });

    void Answer(Hero hero, C0310_tagCExitFB exit) { if (Of(hero) is not null) World.Get<Dungeons>().GoBack(hero); }
    public override void Leaves(Hero hero) { if (Of(hero) is not null) Dungeons.WakeOutside(hero); }

    public override void Step(double seconds)
    {
        double now = Clocks.ExactReal;
        Wake();
        foreach (var room in rooms.Values.ToArray())
        {
            var heroes = In(room.Line).ToArray();
            if (room.Closes > 0 ? now >= room.Closes : heroes.Length == 0 && !World.Accounts.Heroes.Any(hero => hero.Hall == FirstHall + room.Line)) Close(room, heroes);
            else if (room.Closes == 0 && now >= room.Tells)
            {
                room.Tells = now + Every;
                foreach (var hero in heroes) World.Get<Beasts>().Wake(hero, Wakes);
                Tell(room, heroes);
            }
        }
    }

    void Close(Room room, Hero[] heroes)
    {
        foreach (var hero in heroes) World.Get<Dungeons>().GoBack(hero);
        World.Get<Beasts>().Clear(FirstHall + room.Line);
        rooms.Remove(room.Line);
    }

    /// <summary>Who does how much, in the words that windows of dungeons read.</summary>
    void Tell(Room room, Hero[] heroes)
    {
        var standing = BossOf(room.Line) is { } boss ? World.Get<DamageRanks>().Standing(boss).ToArray() : [];
        Send(heroes, new Dictionary<string, object>
        {
            ["lineID"] = room.Line, ["step"] = 1,
            ["hurtInfo"] = standing.Select(static (one, place) => new Dictionary<string, object>
            {
                ["playerName"] = one.Name, ["rank"] = place + 1, ["hurt"] = (int)(one.Hurt % Higher), ["hurtEx"] = (int)(one.Hurt / Higher),
            }).ToArray(),
        });
    }

    static void Send(Hero[] heroes, Dictionary<string, object> told)
    {
        var text = JsonSerializer.Serialize(told);
        foreach (var hero in heroes) hero.Send(new H0319_tagFBHelp { Len = (ushort)Encoding.UTF8.GetByteCount(text), Msg = text });
    }

    /// <summary>How many are in there, and whose it is just now.</summary>
    void Answer(Hero hero, CA004_tagCGGetFBLinePlayerCnt ask)
    {
        if (ask.MapID != MapIds.GatedBoss) return;
        hero.Send(new HA007_tagGCFBLinePlayerCnt
        {
            MapID = MapIds.GatedBoss,
            FBLineInfoList = [.. Rules<SablecrestBossConfig>.All.Select(row => new HA007_tagGCFBLinePlayerCnt.tagGCFBLineInfo
            {
                FBLineID = (byte)row.LineID, PlayerCnt = (ushort)In(row.LineID).Count(),
                ExtraStr = BossOf(row.LineID) is { } boss ? World.Get<DamageRanks>().Standing(boss).Select(static one => one.Name).FirstOrDefault() ?? "" : "",
            })],
        });
    }
}
