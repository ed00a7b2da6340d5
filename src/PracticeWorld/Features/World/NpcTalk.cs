using System.Globalization;
using PracticeWorld.Story;

namespace PracticeWorld.Features;

/// <summary>NPCs that the hero can talk to. Some appear and disappear with his main quest.</summary>
sealed class NpcTalk : Feature
{
    const uint FirstId = 2_000_000;
    const float Earshot = 12;
    const int Person = 0;

    static readonly Lazy<(int Npc, Place At)[]> people = new(static () =>
        [.. ServerTables<mapnpcConfig>.All.Where(static row => row.NPCType == Person && ServerTables<NPCConfig>.Get(row.NPCID) is { NPCType: Person }).Select(static row => (row.NPCID, PlaceIn(row)))]);

    /// <summary>Reads the position from a hexadecimal cell: two 4-byte numbers, lowest byte first.</summary>
    static Place PlaceIn(mapnpcConfig row)
    {
        var bytes = row.HexPosNPCRefreshAreaChaseArea.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        return new((ushort)row.MapID, Two(0), Two(4));
        int Two(int at) => At(at) | At(at + 1) << 8;
        int At(int place) => place < bytes.Length && int.TryParse(bytes[place], NumberStyles.HexNumber, CultureInfo.InvariantCulture, out int value) ? value : 0;
    }

    internal static Place? WhereIs(int npc, ushort map) => people.Value.Where(one => one.Npc == npc && one.At.Map == map).Select(static one => (Place?)one.At).FirstOrDefault();
    /// <summary>Position of any table entry with this NPC id on the map, also of an object.</summary>
    internal static Place? PointOf(int npc, ushort map) => ServerTables<mapnpcConfig>.All.Where(row => row.NPCID == npc && row.MapID == map).Select(static row => (Place?)PlaceIn(row)).FirstOrDefault();

    /// <summary>The map of an NPC; 0 if it has none.</summary>
    internal static ushort MapOf(int npc) => people.Value.Where(one => one.Npc == npc).Select(static one => one.At.Map).FirstOrDefault();

    /// <summary>NPCs on other maps that the hero can enter.</summary>
    internal static IEnumerable<int> Elsewhere(Hero hero) => people.Value
        .Where(one => one.At.Map != hero.MapID && (ServerTables<MapConfig>.Get(one.At.Map)?.LV ?? int.MaxValue) <= hero.Level && Quests.IsThere(hero, one.Npc)
            && !people.Value.Any(other => other.Npc == one.Npc && other.At.Map == hero.MapID)).Select(static one => one.Npc).Distinct();

    readonly Dictionary<uint, HashSet<uint>> seen = [];
    /// <summary>Quest-dependent NPCs that the client was last told to show or hide.</summary>
    readonly Dictionary<uint, Dictionary<int, bool>> told = [];

    public override void OnMapEntered(Hero hero)
    {
        seen.Remove(hero.ID);
        told.Remove(hero.ID);
        Follow(hero);
    }

    public override void OnDisconnected(Hero hero) { seen.Remove(hero.ID); told.Remove(hero.ID); }

    /// <summary>Shows and hides NPCs after the hero's quests have changed.</summary>
    internal void Follow(Hero hero)
    {
        if (!hero.IsInWorld) return;
        var there = seen.TryGetValue(hero.ID, out var known) ? known : seen[hero.ID] = [];
        for (uint i = 0; i < people.Value.Length; i++)
        {
            var (npc, at) = people.Value[i];
            bool wanted = at.Map == hero.MapID && Quests.IsThere(hero, npc);
            // Quest-dependent NPCs are shown and hidden by a quest value, so that the client's map knows it too.
            bool inStory = QuestCatalog.People.Contains(npc);
            if (inStory && at.Map == hero.MapID) Show(hero, npc, wanted);
            if (wanted && there.Add(FirstId + i))
                hero.Send(new H0406_tagNPCAppear { ObjID = FirstId + i, NPCID = (uint)npc, NPCHP = 1, MaxHP = 1, CurLV = 1, PosX = at.CellX, PosY = at.CellY, Speed = 500 });
            else if (!wanted && !inStory && there.Remove(FirstId + i)) hero.Send(new H0407_tagNPCDisappear { NPCID = [FirstId + i] });
        }
    }

    /// <summary>The client expects a quest id with this value, but it doesn't matter which one.</summary>
    void Show(Hero hero, int npc, bool shown)
    {
        var said = told.TryGetValue(hero.ID, out var before) ? before : told[hero.ID] = [];
        if (said.TryGetValue(npc, out bool was) && was == shown) return;
        said[npc] = shown;
        hero.Send(new H0820_tagMissionDict { MissionID = (uint)Quests.Chapter(hero).Quest, DictKey = $"Show_{npc}", DictValue = shown ? 1u : 0 });
    }

    /// <summary>If no feature handles the conversation, the NPC says its standard text.</summary>
    void Answer(Hero hero, C0801_tagCNPCTalk talk)
    {
        if (talk.NPCID - FirstId is var number && number >= people.Value.Length) return;
        var (npc, at) = people.Value[number];
        if (Place.Of(hero).DistanceTo(at) <= Earshot && Quests.IsThere(hero, npc) && !World.AnyFeature(feature => feature.TryTalk(hero, npc)))
            hero.Send(new H0801_tagEventTalk { NPCID = (uint)npc, Msg = new(), Answer = [new() { Msg = "Farewell" }] });
    }
}
