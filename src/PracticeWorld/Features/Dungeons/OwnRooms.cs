using System.Text;
using System.Text.Json;

namespace PracticeWorld.Features;

/// <summary>
/// Rooms that a client plays for its hero alone. The server opens them, keeps the health of whom he fights there, and counts what he has won.
/// Meanwhile his body stands where he went in, where nobody sees it.
/// </summary>
sealed class OwnRooms : Feature
{
    const int Keeper = 86001;
    const int Adventure = 0;
    const int SingingJar = 86021;
    const byte AdventureGoes = 27, Unseen = 1, Seen = 3, Tea = 1, Court = 2;

    /// <summary>Whoever has to fall there; 0 where something else ends it.</summary>
    static readonly Dictionary<int, int> rooms = new() { [MapIds.GourdCourt] = 0, [MapIds.SealedCourt] = 86020, [MapIds.JarHall] = 0, [MapIds.PersonalBoss] = 86040, [MapIds.MistKing] = 86050, [MapIds.MoonMeadow] = 0, [MapIds.StrawJail] = 0, [Adventure] = 0 };
    static readonly int[] herbs = [86060, 86061, 86062];

    sealed class Room(int map, int line)
    {
        internal readonly int Map = map, Line = line;
        internal readonly double Began = Clocks.ExactReal;
        /// <summary>What is left of those whom he fights, while his line is gone.</summary>
        internal readonly Dictionary<int, uint> Hurt = [];
        internal readonly HashSet<int> Gathered = [];
        internal bool Fell, Over;
    }

    internal class HF002_tagMCSideDoors : GameNetPackBasic;

    readonly Dictionary<uint, Room> inside = [];
    Beasts Beasts => World.Get<Beasts>();

    static int FoeOf(Room room) => DenOf(room.Map, room.Line)?.NPCID ?? rooms[room.Map];
    static PersonalBossConfig? DenOf(int map, int line) =>
        map == MapIds.PersonalBoss ? Rules<PersonalBossConfig>.All.FirstOrDefault(row => row.lineId == line) : null;

    static int HallOf(Hero hero) => -(int)hero.ID;
    internal bool Holds(Hero hero) => hero.Hall == HallOf(hero);

    public override bool Speaks(Hero hero, int npc)
    {
        if (npc == Keeper) hero.Send(new HF002_tagMCSideDoors());
        return npc == Keeper;
    }

    public override void AtLogin(Hero hero) => hero.Send(new HA306_tagMCFairyDomainInfo
    {
        IsAll = 1, InfoList = [.. ((byte[])[Tea, Court]).Select(static id => new HA306_tagMCFairyDomainInfo.tagInfo { EventID = id, EventState = Unseen })],
    });

    public override void Fill(Hero hero, H0102_tagCDBPlayer record)
    {
        if (!inside.TryGetValue(hero.ID, out var room) || room.Map == Adventure) return;
        record.ExAttr14 = (uint)(room.Map * 1000 + room.Line);
        Hide(hero);
    }

    /// <summary>He asks for the same again when his line was gone: then all is as he left it.</summary>
    void Answer(Hero hero, CA231_tagCMClientStartCustomScene wish)
    {
        bool again = inside.TryGetValue(hero.ID, out var room) && room.Map == wish.MapID && room.Line == wish.FuncLineID && !room.Over;
        bool opens = rooms.ContainsKey((int)wish.MapID) && !World.Get<Life>().IsDead(hero) && (hero.Hall == 0 || Holds(hero)) && (again || Admits(hero, (int)wish.MapID, wish.FuncLineID));
        if (opens && !again) inside[hero.ID] = new((int)wish.MapID, wish.FuncLineID);
        if (opens && wish.MapID != Adventure) Hide(hero);
        hero.Send(new HB216_tagMCStartCustomSceneResult { MapID = wish.MapID, FuncLineID = wish.FuncLineID, Result = (byte)(opens ? 1 : 0) });
    }

    /// <summary>Side doors stand open; what has lines costs a visit.</summary>
    bool Admits(Hero hero, int map, int line) => map switch
    {
        MapIds.PersonalBoss => World.Get<Dungeons>().EntersDen(hero, line),
        MapIds.JarHall when line > 0 => Jars.IsOwn(line) && World.Get<Jars>().Admits(hero, line),
        _ => line == 0,
    };

    void Hide(Hero hero)
    {
        if (Holds(hero)) return;
        World.Get<Company>().Leaves(hero);
        Beasts.Leaves(hero);
        hero.Hall = HallOf(hero);
    }

    /// <summary>The client asks for everything anew when it has left a room, and shows the map again.</summary>
    void Answer(Hero hero, CA233_tagCMClientExitCustomScene exit)
    {
        inside.Remove(hero.ID);
        if (!Holds(hero)) return;
        Beasts.Clear(hero.Hall);
        hero.Hall = 0;
    }

    public override void Leaves(Hero hero)
    {
        if (inside.GetValueOrDefault(hero.ID) is { Over: true }) inside.Remove(hero.ID);
        if (!Holds(hero)) return;
        if (inside.TryGetValue(hero.ID, out var room)) foreach (var (kind, health) in Beasts.LeftIn(hero.Hall)) room.Hurt[kind] = health;
        Beasts.Clear(hero.Hall);
        hero.Hall = 0;
    }

    void Answer(Hero hero, CB40C_tagCMSummonPriWoodPile wish)
    {
        if (!Holds(hero) || !inside.TryGetValue(hero.ID, out var room) || room.Fell || wish.NPCID != FoeOf(room) || Beasts.Left(hero.Hall) > 0) return;
        Beasts.Lend(hero, (int)wish.NPCID, room.Hurt.Remove((int)wish.NPCID, out uint left) ? left : null);
    }

    void Answer(Hero hero, CB40F_tagCMRecyclePriWoodPile back) { if (Holds(hero)) Beasts.Clear(hero.Hall); }

    /// <summary>His own client hurts him, but never to death.</summary>
    void Answer(Hero hero, CB40E_tagCMRoleLostHP lost)
    {
        if (Holds(hero) && World.Get<Life>().HealthOf(hero) is > 1 and var health) World.Get<Life>().Hurt(hero, Math.Min(lost.LostHP, health - 1));
    }

    public override void Felled(Hero hero, int npc)
    {
        if (!Holds(hero) || !inside.TryGetValue(hero.ID, out var room) || npc != FoeOf(room)) return;
        room.Fell = true;
        if (room.Map is MapIds.PersonalBoss or MapIds.MistKing) End(hero, room);
    }

    /// <summary>What he gathers: a herb at once, the jar of the sealed court as the end of it.</summary>
    void Answer(Hero hero, CA234_tagCMGetCustomSceneCollectAward found)
    {
        if (!inside.TryGetValue(hero.ID, out var room)) return;
        int kind = (int)found.NPCID;
        if (room is { Map: MapIds.SealedCourt, Fell: true } && kind == SingingJar) End(hero, room);
        if (room.Map != MapIds.MoonMeadow || !herbs.Contains(kind) || !room.Gathered.Add(kind)) return;
        var (item, count) = Spoils.Roll(hero, 2, 0, hero.MapID).FirstOrDefault();
        if (item == 0) return;
        World.Get<Post>().Hand(hero, item, count);
        hero.Send(new HA718_tagMCCollectAwardItemInfo { CollectNPCID = found.NPCID, AwardItemList = [new() { ItemID = (uint)item, Count = (byte)count }] });
    }

    void Answer(Hero hero, CA50E_tagCMOpenMagicWeapon wish)
    {
        if (wish.MWID != Treasures.Gourd || !inside.TryGetValue(hero.ID, out var room) || room is not { Map: MapIds.GourdCourt, Over: false }) return;
        if (!Treasures.Has(hero, Treasures.Gourd) && Treasures.IsFound(hero, Treasures.Gourd)) World.Get<Treasures>().Win(hero, Treasures.Gourd);
        End(hero, room);
    }

    /// <summary>The jar's own time must have passed, and the jailers can't have fallen at once.</summary>
    void Answer(Hero hero, CB101_tagCMClientEndFB over)
    {
        const double jail = 5, most = 0.75;
        if (over.MapID is not (MapIds.JarHall or MapIds.StrawJail) || !inside.TryGetValue(hero.ID, out var room)) return;
        double least = over.MapID == MapIds.StrawJail ? jail : (Jars.Of(room.Line)?.Time ?? 0) * most;
        EndIn(hero, (int)over.MapID, Clocks.ExactReal - room.Began >= least, over.Data1);
    }

    void Answer(Hero hero, CA504_tagCMPlayerGetReward step)
    {
        if (step.RewardType != AdventureGoes || step.DataEx != Tea || !byte.TryParse(step.DataExStr, out byte state)) return;
        hero.Send(new HA306_tagMCFairyDomainInfo { InfoList = [new() { EventID = Tea, EventState = state == Seen ? Unseen : state }] });
        EndIn(hero, Adventure, state == Seen);
    }

    void EndIn(Hero hero, int map, bool really, uint rank = 0) { if (really && inside.TryGetValue(hero.ID, out var room) && room.Map == map && !room.Over) End(hero, room, rank); }

    void End(Hero hero, Room room, uint rank = 0)
    {
        room.Over = true;
        bool hasLines = DenOf(room.Map, room.Line) is not null || room is { Map: MapIds.JarHall, Line: > 0 };
        if (hasLines) World.Get<Dungeons>().WonOwn(hero, room.Map, room.Line);
        Reward(hero, room, room is { Map: MapIds.JarHall, Line: > 0 } ? World.Get<Jars>().Brings(hero, room.Line, rank == 1).Select(static gift => (gift.Item, gift.Count))
            : hasLines ? Dungeons.Promised(room.Map, room.Line) : Spoils.Roll(hero, 2, 0, hero.MapID), rank);
    }

    /// <summary>Whoever knows a beast well enough sends his shadow.</summary>
    internal void SweepDen(Hero hero, int line)
    {
        if (DenOf(MapIds.PersonalBoss, line) is null || inside.ContainsKey(hero.ID) || !World.Get<Dungeons>().SweepsDen(hero, line)) return;
        Reward(hero, new(MapIds.PersonalBoss, line), Dungeons.Promised(MapIds.PersonalBoss, line), 0, swept: true);
    }

    void Reward(Hero hero, Room room, IEnumerable<(int Item, int Count)> left, uint rank, bool swept = false)
    {
        var gifts = left.GroupBy(static one => one.Item).Select(static some => new Dictionary<string, int> { ["ItemID"] = some.Key, ["Count"] = some.Sum(static one => one.Count) }).ToArray();
        var told = new Dictionary<string, object>
        {
            ["dataMapID"] = room.Map == MapIds.GourdCourt ? MapIds.TreasureHall : room.Map, ["lineID"] = room.Line, ["isPass"] = 1, ["costTime"] = (int)((Clocks.ExactReal - room.Began) * 1000), ["itemInfo"] = gifts, ["rank"] = rank,
        };
        if (swept) told["isSweep"] = 1;
        var text = JsonSerializer.Serialize(told);
        hero.Send(new H0320_tagFBEnd { Len = (ushort)Encoding.UTF8.GetByteCount(text), Msg = text });
        World.Get<Post>().Hand(hero, gifts.Select(static gift => new Gift(gift["ItemID"], gift["Count"])));
    }
}
