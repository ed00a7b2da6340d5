using System.Globalization;
using PracticeWorld.Story;

namespace PracticeWorld.Features;

/// <summary>People who stand where the table puts them and have a word for everybody. Some come and go with each hero's story.</summary>
sealed class NpcTalk : Feature
{
    const uint FirstId = 2_000_000;
    const float Earshot = 12;
    const int Person = 0;

    static readonly Lazy<(int Npc, Place At)[]> people = new(static () =>
        [.. ServerTables<mapnpcConfig>.All.Where(static row => row.NPCType == Person && ServerTables<NPCConfig>.Get(row.NPCID) is { NPCType: Person }).Select(static row => (row.NPCID, PlaceIn(row)))]);

    /// <summary>Eight bytes, the lowest first: east and north.</summary>
    static Place PlaceIn(mapnpcConfig row)
    {
        var bytes = row.HexPosNPCRefreshAreaChaseArea.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        return new((ushort)row.MapID, Two(0), Two(4));
        int Two(int at) => At(at) | At(at + 1) << 8;
        int At(int place) => place < bytes.Length && int.TryParse(bytes[place], NumberStyles.HexNumber, CultureInfo.InvariantCulture, out int value) ? value : 0;
    }

    internal static Place? WhereIs(int npc, ushort map) => people.Value.Where(one => one.Npc == npc && one.At.Map == map).Select(static one => (Place?)one.At).FirstOrDefault();
    /// <summary>The same for things.</summary>
    internal static Place? PointOf(int npc, ushort map) => ServerTables<mapnpcConfig>.All.Where(row => row.NPCID == npc && row.MapID == map).Select(static row => (Place?)PlaceIn(row)).FirstOrDefault();

    /// <summary>0 for somebody who lives nowhere.</summary>
    internal static ushort MapOf(int npc) => people.Value.Where(one => one.Npc == npc).Select(static one => one.At.Map).FirstOrDefault();

    /// <summary>People on other maps that are open to the hero.</summary>
    internal static IEnumerable<int> Elsewhere(Hero hero) => people.Value
        .Where(one => one.At.Map != hero.MapID && (ServerTables<MapConfig>.Get(one.At.Map)?.LV ?? int.MaxValue) <= hero.Level && Quests.IsThere(hero, one.Npc)
            && !people.Value.Any(other => other.Npc == one.Npc && other.At.Map == hero.MapID)).Select(static one => one.Npc).Distinct();

    readonly Dictionary<uint, HashSet<uint>> seen = [];
    /// <summary>What each hero's client has been told of those who come and go.</summary>
    readonly Dictionary<uint, Dictionary<int, bool>> told = [];

    public override void OnMapEntered(Hero hero)
    {
        seen.Remove(hero.ID);
        told.Remove(hero.ID);
        Follow(hero);
    }

    public override void OnDisconnected(Hero hero) { seen.Remove(hero.ID); told.Remove(hero.ID); }

    /// <summary>Shows who has come and takes away who has gone.</summary>
    internal void Follow(Hero hero)
    {
        if (!hero.IsInWorld) return;
        var there = seen.TryGetValue(hero.ID, out var known) ? known : seen[hero.ID] = [];
        for (uint i = 0; i < people.Value.Length; i++)
        {
            var (npc, at) = people.Value[i];
            bool wanted = at.Map == hero.MapID && Quests.IsThere(hero, npc);
            // Whoever has a part in the story comes and goes by a word of the hero's quests, so that maps know it too.
            bool inStory = QuestCatalog.People.Contains(npc);
            if (inStory && at.Map == hero.MapID) Show(hero, npc, wanted);
            if (wanted && there.Add(FirstId + i))
                hero.Send(new H0406_tagNPCAppear { ObjID = FirstId + i, NPCID = (uint)npc, NPCHP = 1, MaxHP = 1, CurLV = 1, PosX = at.CellX, PosY = at.CellY, Speed = 500 });
            else if (!wanted && !inStory && there.Remove(FirstId + i)) hero.Send(new H0407_tagNPCDisappear { NPCID = [FirstId + i] });
        }
    }

    /// <summary>In the client's words this belongs to a quest; to which makes no difference.</summary>
    void Show(Hero hero, int npc, bool shown)
    {
        var said = told.TryGetValue(hero.ID, out var before) ? before : told[hero.ID] = [];
        if (said.TryGetValue(npc, out bool was) && was == shown) return;
        said[npc] = shown;
        hero.Send(new H0820_tagMissionDict { MissionID = (uint)Quests.Chapter(hero).Quest, DictKey = $"Show_{npc}", DictValue = shown ? 1u : 0 });
    }

    /// <summary>Whoever has no part in what the hero does says what stands in the client's texts.</summary>
    void Answer(Hero hero, C0801_tagCNPCTalk talk)
    {
        if (talk.NPCID - FirstId is var number && number >= people.Value.Length) return;
        var (npc, at) = people.Value[number];
        if (Place.Of(hero).DistanceTo(at) <= Earshot && Quests.IsThere(hero, npc) && !World.AnyFeature(feature => feature.TryTalk(hero, npc)))
            hero.Send(new H0801_tagEventTalk { NPCID = (uint)npc, Msg = new(), Answer = [new() { Msg = "Farewell" }] });
    }
}
