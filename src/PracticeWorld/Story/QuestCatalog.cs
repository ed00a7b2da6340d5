namespace PracticeWorld.Story;

/// <summary>One step of a quest: its kind, the NPCs concerned, the required count and the places.</summary>
sealed record QuestStep(int Quest, int Index, string Kind, int[] Npcs, int Count, ushort Map, Place[] Places,
    IReadOnlyDictionary<string, string> Options)
{
    internal bool IsTalk => Kind is "talk" or "choose" or "bring";
}

/// <summary>From which main quest step an NPC is present, and until which. A last quest of 0 means for ever.</summary>
readonly record struct NpcPresence(int Npc, (int Quest, int Step) From, (int Quest, int Step) Until);

/// <summary>All quests with their steps, read from the text files in this folder.</summary>
static class QuestCatalog
{
    const int FirstMainQuest = 1001, LastMainQuest = 1099;

    internal static readonly IReadOnlyDictionary<int, QuestStep[]> Quests = ReadRows("steps").Select(ReadStep).GroupBy(static one => one.Quest)
        .ToDictionary(static same => same.Key, static same => same.ToArray());
    /// <summary>Side quests, each with the quest that must be finished before it.</summary>
    internal static readonly IReadOnlyDictionary<int, int> SideQuests = ReadRows("favours")
        .ToDictionary(static cells => ParseInt(cells[0]), static cells => ParseInt(cells[1]));
    internal static readonly ILookup<int, NpcPresence> NpcPresences = ReadRows("people").Select(static cells => Array.ConvertAll(cells, ParseInt))
        .ToLookup(static one => one[0], static one => new NpcPresence(one[0], (one[1], one[2]), (one[3], one[4])));
    internal static readonly int[] Main =
        [.. Quests.Keys.Where(static quest => quest is >= FirstMainQuest and <= LastMainQuest && !SideQuests.ContainsKey(quest)).Order()];

    static QuestStep ReadStep(string[] cells)
    {
        var map = (ushort)ParseInt(cells[5]);
        return new(ParseInt(cells[0]), ParseInt(cells[1]), cells[2], [.. cells[3].Split('|', StringSplitOptions.RemoveEmptyEntries).Select(ParseInt)],
            Math.Max(1, ParseInt(cells[4])), map,
            [.. cells[6].Split('|', StringSplitOptions.RemoveEmptyEntries).Select(place => place.Split(',') is [var x, var y]
                ? new Place(map, ParseInt(x), ParseInt(y)) : default)],
            cells[7].Split(';', StringSplitOptions.RemoveEmptyEntries).Select(static one => one.Split('=')).Where(static one => one.Length == 2)
                .ToDictionary(static one => one[0], static one => one[1]));
    }

    static int ParseInt(string text) => Numbers.ReadOr<int>(text);

    /// <summary>The rows of a text file as cells, without its three header lines. Missing cells at the end are empty.</summary>
    internal static IEnumerable<string[]> ReadRows(string name)
    {
        using var text = new StreamReader(typeof(QuestCatalog).Assembly.GetManifestResourceStream($"PracticeWorld.Story.{name}.txt")!);
        return [.. text.ReadToEnd().Split('\n').Skip(3).Where(static line => line != "")
            .Select(static line => (line + "\t\t\t\t\t\t\t").Split('\t'))];
    }
}
