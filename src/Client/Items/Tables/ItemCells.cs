using Newtonsoft.Json.Linq;

/// <summary>Things as many tables write them: [[1001,2],[1002,5]], by job {"1":[[1001,2]]}. A third number is the quality.</summary>
public static class ItemCells
{
    public static List<Item> Read(string? cell) => Things(RecordReading.TryParse(cell));

    public static Dictionary<int, List<Item>> ReadByJob(string? cell) => new(KeyedCells.Read(cell, Things));

    /// <summary>Numbers may stand in quotes.</summary>
    static List<Item> Things(JToken? list) => [.. (list as JArray ?? []).OfType<JArray>().Where(static thing => thing.Count >= 2)
        .Select(static thing => new Item(Whole(thing, 0), Whole(thing, 1), Whole(thing, 2)))];

    static int Whole(JArray thing, int place) => place < thing.Count ? Numbers.ReadOr<int>(thing[place].ToString()) : 0;
}
