using System.Text;
using System.Text.Json;

namespace PracticeWorld.Features;

// A door opens at last: whose it is, what lies behind it, and when it shuts again.
sealed partial class FiveDoors
{
    const int Told = 5, Gear = 12;

    /// <summary>When each is back, by its number; who opened it last as clients read it: "time_name_damage"; how often it has been opened.</summary>
    sealed class Chronicle
    {
        public Dictionary<int, DateTime> Wakes = [];
        public Dictionary<int, List<string>> Falls = [];
        public Dictionary<int, int> Count = [];
    }

    /// <summary>Whom he has paid to see: whoever steps out for a moment, or loses the line, comes back to the same one.</summary>
    sealed class Passes { public Dictionary<int, int> Seen = []; }

    Chronicle Book => World.Keep<Chronicle>();
    double SleepsOn(int kind) => Book.Wakes.TryGetValue(kind, out var wakes) ? Math.Max(0, (wakes - Clocks.Device).TotalSeconds) : 0;

    /// <summary>Who comes to help needs no entry.</summary>
    bool MayPass(Hero hero, SablecrestBossConfig row, DungeonConfig dungeon)
    {
        var (seen, now) = (hero.Today<Passes>().Seen, Book.Count.GetValueOrDefault(row.NPCID) + 1);
        if (seen.GetValueOrDefault(row.NPCID) == now || World.Get<Helping>().Answers(hero, row.NPCID)) return true;
        if (!World.Get<Dungeons>().Pay(hero, dungeon)) return false;
        seen[row.NPCID] = now;
        return true;
    }

    public override void Felled(Hero hero, int npc)
    {
        if (Of(hero) is { Closes: 0 } room && RowOf(room.Line) is { } row && row.NPCID == npc) Open(room, row);
    }

    void Open(Room room, SablecrestBossConfig row)
    {
        room.Closes = Clocks.ExactReal + Stays;
        var boss = World.Get<Beasts>().Fallen(room.Boss);
        (uint Id, string Name, long Hurt)[] standing = boss is null ? [] : [.. World.Get<DamageRanks>().Standing(boss)];
        uint[] order = [.. standing.Select(static one => one.Id), .. boss is null ? [] : World.Get<DamageRanks>().Helpers(boss)];
        Write(row, standing.FirstOrDefault());
        foreach (var hero in In(room.Line).ToArray()) Give(hero, row, Array.IndexOf(order, hero.ID) + 1);
    }

    void Write(SablecrestBossConfig row, (uint Id, string Name, long Hurt) by)
    {
        Book.Wakes[row.NPCID] = Clocks.Device.AddSeconds(row.Time);
        Book.Count[row.NPCID] = Book.Count.GetValueOrDefault(row.NPCID) + 1;
        var falls = Book.Falls.TryGetValue(row.NPCID, out var known) ? known : Book.Falls[row.NPCID] = [];
        falls.Insert(0, $"{(uint)(Clocks.Device - TimeUtility.OriginalTime).TotalSeconds}_{by.Name?.Replace('|', ' ')}_{by.Hurt}");
        if (falls.Count > Told) falls.RemoveRange(Told, falls.Count - Told);
        foreach (var hero in World.Heroes) Tell(hero, [row]);
    }

    /// <param name="place">0 for who has only watched: nothing of it is his.</param>
    void Give(Hero hero, SablecrestBossConfig row, int place)
    {
        var gifts = place == 0 ? [] : Behind(hero, row, first: place == 1).ToArray();
        var text = JsonSerializer.Serialize(new Dictionary<string, object>
        {
            ["dataMapID"] = MapIds.GatedBoss, ["lineID"] = row.LineID, ["isPass"] = 1, ["rank"] = place,
            ["itemInfo"] = gifts.Select(static gift => new Dictionary<string, int> { ["ItemID"] = gift.Item, ["Count"] = gift.Count }).ToArray(),
        });
        Tick(hero, CountsLeave, Stays);
        hero.Send(new H0320_tagFBEnd { Len = (ushort)Encoding.UTF8.GetByteCount(text), Msg = text });
        if (place > 0) World.Did(hero, Deed.WonDungeon, what: MapIds.GatedBoss);
        World.Get<Post>().Hand(hero, gifts);
    }

    /// <summary>All that the window promises, gear for his own hand one time in three; whoever is not the first gets the stones.</summary>
    static IEnumerable<Gift> Behind(Hero hero, SablecrestBossConfig row, bool first)
    {
        foreach (var thing in RecordReading.TryParse(row.dropItems) ?? new Newtonsoft.Json.Linq.JArray())
        {
            var (item, count) = ((int)thing[0]!, (int)thing[1]!);
            bool gear = Rules<ItemConfig>.Get(item) is { EquipPlace: >= 1 and <= Gear };
            if (gear && (!first || Rules<ItemConfig>.Get(item)!.JobLimit != hero.Job || Chance.Int(0, 3) > 0)) continue;
            if (gear || first || Chance.Int(0, 2) == 0) yield return new(item, count);
        }
    }

    public override void AtLogin(Hero hero) => Tell(hero, Rules<SablecrestBossConfig>.All);

    void Answer(Hero hero, CA904_tagCGQueryBossInfo ask) =>
        Tell(hero, Rules<SablecrestBossConfig>.All.Where(row => ask.BossIDList is not { Length: > 0 } some || some.Contains((uint)row.NPCID)));

    void Tell(Hero hero, IEnumerable<SablecrestBossConfig> rows)
    {
        HA902_tagGCGameWorldBossInfo.tagBossInfoObj[] all = [.. rows.Select(StateOf)];
        if (all.Length > 0) hero.Send(new HA902_tagGCGameWorldBossInfo { BossInfoList = all });
    }

    HA902_tagGCGameWorldBossInfo.tagBossInfoObj StateOf(SablecrestBossConfig row)
    {
        int left = (int)Math.Ceiling(SleepsOn(row.NPCID));
        return new()
        {
            BossID = (uint)row.NPCID, IsAlive = (byte)(left > 0 ? 0 : 1), RefreshSecond = (uint)left, RefreshCD = (uint)row.Time,
            KillRecord = string.Join('|', Book.Falls.GetValueOrDefault(row.NPCID) ?? []),
        };
    }

    /// <summary>Those whose time has come are back on their hinges, and everybody hears it.</summary>
    void Wake()
    {
        foreach (var row in Rules<SablecrestBossConfig>.All)
        {
            if (!Book.Wakes.TryGetValue(row.NPCID, out var wakes) || wakes > Clocks.Device) continue;
            Book.Wakes.Remove(row.NPCID);
            foreach (var hero in World.Heroes) Tell(hero, [row]);
        }
    }
}
