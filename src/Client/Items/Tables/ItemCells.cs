using Newtonsoft.Json.Linq;

/// <summary>
/// Parses item lists in the format of many tables, e.g. [[1001,2],[1002,5]], or by job {"1":[[1001,2]]}. An optional third number is the quality.
/// </summary>
public static class ItemCells
{
    public static List<Item> Read(string? cell) => ReadItems(RecordReading.TryParse(cell));

    public static Dictionary<int, List<Item>> ReadByJob(string? cell) => new(KeyedCells.Read(cell, ReadItems));

    /// <summary>Numbers can be written as strings.</summary>
    static List<Item> ReadItems(JToken? list) => [.. (list as JArray ?? []).OfType<JArray>().Where(static thing => thing.Count >= 2)
        .Select(static thing => new Item(ReadNumber(thing, 0), ReadNumber(thing, 1), ReadNumber(thing, 2)))];

    static int ReadNumber(JArray thing, int place) => place < thing.Count ? Numbers.ReadOr<int>(thing[place].ToString()) : 0;
}
