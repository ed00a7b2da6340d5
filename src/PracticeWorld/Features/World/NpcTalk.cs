using System.Globalization;
using PracticeWorld.Story;

namespace PracticeWorld.Features;

/// <summary>NPCs that the hero can talk to. Some appear and disappear with his main quest.</summary>
sealed class NpcTalk : Feature
{
    static readonly uint FirstObjectId = ObjectIds.Npcs.First;
    const float TalkDistance = 12;
    /// <summary>Seconds after a lost connection in which the hero can come back to his conversation.</summary>
    const double ReconnectSeconds = 180;
    const int PersonType = 0;

    static readonly Lazy<(int Npc, Place At)[]> npcs = new(static () =>
        [.. ServerTables<mapnpcConfig>.All.Where(static row => row.NPCType == PersonType && ServerTables<NPCConfig>.Get(row.NPCID) is { NPCType: PersonType }).Select(static row => (row.NPCID, ReadPlace(row)))]);

    /// <summary>Reads the position from a hexadecimal cell: two 4-byte numbers, lowest byte first.</summary>
    static Place ReadPlace(mapnpcConfig row)
    {
        var bytes = row.HexPosNPCRefreshAreaChaseArea.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        return new((ushort)row.MapID, ReadNumber(0), ReadNumber(4));
        int ReadNumber(int at) => ReadByte(at) | ReadByte(at + 1) << 8;
        int ReadByte(int index) =>
            index < bytes.Length && int.TryParse(bytes[index], NumberStyles.HexNumber, CultureInfo.InvariantCulture, out int value) ? value : 0;
    }

    internal static Place? GetNpcPlace(int npc, ushort map) =>
        npcs.Value.Where(one => one.Npc == npc && one.At.Map == map).Select(static one => (Place?)one.At).FirstOrDefault();
    /// <summary>Position of any table entry with this NPC id on the map, also of an object.</summary>
    internal static Place? GetPoint(int npc, ushort map) =>
        ServerTables<mapnpcConfig>.All.Where(row => row.NPCID == npc && row.MapID == map).Select(static row => (Place?)ReadPlace(row))
            .FirstOrDefault();

    /// <summary>The map of an NPC; 0 if it has none.</summary>
    internal static ushort GetMap(int npc) => npcs.Value.Where(one => one.Npc == npc).Select(static one => one.At.Map).FirstOrDefault();

    /// <summary>
    /// NPCs on other maps that the hero can enter. Those who come and go with the story are left out, because they could be gone when he arrives.
    /// </summary>
    internal static IEnumerable<int> GetNpcsOnOtherMaps(Hero hero) => npcs.Value
        .Where(one => MapTransfers.IsOpenFor(hero, one.At.Map) && !QuestCatalog.NpcPresences.Contains(one.Npc)
        && GetNpcPlace(one.Npc, hero.MapID) is null)
        .Select(static one => one.Npc).Distinct();

    readonly Dictionary<uint, HashSet<uint>> shownNpcs = [];
    /// <summary>Quest-dependent NPCs that the client was last told to show or hide.</summary>
    readonly Dictionary<uint, Dictionary<int, bool>> sentVisibility = [];

    public override void OnMapEntered(Hero hero)
    {
        shownNpcs.Remove(hero.ID);
        sentVisibility.Remove(hero.ID);
        UpdateNpcs(hero);
    }

    public override void OnDisconnected(Hero hero)
    {
        shownNpcs.Remove(hero.ID);
        sentVisibility.Remove(hero.ID);
        // After a reconnect the dialogue is still open, and the player can answer it.
        World.RunAfter(ReconnectSeconds, () => { if (!hero.IsOnline) EndTalk(hero); });
    }

    void EndTalk(Hero hero) => World.ForEachFeature(feature => feature.OnTalkEnded(hero));
    void Answer(Hero hero, C080A_tagCCancelEvent end) => EndTalk(hero);

    /// <summary>Shows and hides NPCs after the hero's quests have changed.</summary>
    internal void UpdateNpcs(Hero hero)
    {
        if (!hero.IsInWorld) return;
        var shownIds = shownNpcs.TryGetValue(hero.ID, out var known) ? known : shownNpcs[hero.ID] = [];
        for (uint i = 0; i < npcs.Value.Length; i++)
        {
            var (npc, at) = npcs.Value[i];
            bool isPresent = at.Map == hero.MapID && Quests.IsNpcPresent(hero, npc);
            // Quest-dependent NPCs are shown and hidden by a quest value, so that the client's map knows it too.
            bool isQuestDependent = QuestCatalog.NpcPresences.Contains(npc);
            if (isQuestDependent && at.Map == hero.MapID) Show(hero, npc, isPresent);
            if (isPresent && shownIds.Add(FirstObjectId + i))
                hero.Send(new H0406_tagNPCAppear { ObjID = FirstObjectId + i, NPCID = (uint)npc, NPCHP = 1, MaxHP = 1, CurLV = 1, PosX = at.CellX,
                    PosY = at.CellY, Speed = 500 });
            else if (!isPresent && !isQuestDependent && shownIds.Remove(FirstObjectId + i))
                hero.Send(new H0407_tagNPCDisappear { NPCID = [FirstObjectId + i] });
        }
    }

    /// <summary>Tells the client to show or hide an NPC. The record needs a quest id, but it doesn't matter which one.</summary>
    void Show(Hero hero, int npc, bool shown)
    {
        var sent = sentVisibility.TryGetValue(hero.ID, out var before) ? before : sentVisibility[hero.ID] = [];
        if (sent.TryGetValue(npc, out bool lastShown) && lastShown == shown) return;
        sent[npc] = shown;
        hero.Send(new H0820_tagMissionDict { MissionID = (uint)Quests.GetMainQuest(hero).Quest, DictKey = $"Show_{npc}", DictValue = shown
            ? 1u : 0 });
    }

    /// <summary>If no feature handles the conversation, the NPC says its standard text.</summary>
    void Answer(Hero hero, C0801_tagCNPCTalk talk)
    {
        if (talk.NPCID - FirstObjectId is var number && number >= npcs.Value.Length) return;
        var (npc, at) = npcs.Value[number];
        World.Get<HeroMovement>().CorrectPosition(hero, talk.PosX, talk.PosY);
        if (Place.Of(hero).DistanceTo(at) > TalkDistance || !Quests.IsNpcPresent(hero, npc)) return;
        EndTalk(hero);
        if (!World.AnyFeature(feature => feature.TryTalk(hero, npc)))
            hero.Send(new H0801_tagEventTalk { NPCID = (uint)npc, Msg = new(), Answer = [new() { Msg = "Farewell" }] });
    }
}
