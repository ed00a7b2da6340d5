using Newtonsoft.Json.Linq;

/// <summary>
/// Parses item lists in the format of many tables, e.g. [[1001,2],[1002,5]], or by job {"1":[[1001,2]]}. An optional third number is the quality.
/// </summary>
public static class ItemCells
{
    public static List<Item> Read(string? cell) => ReadItems(RecordReading.TryParse(cell));

    public static Dictionary<int, List<Item>> ReadByJob(string? cell) => new(KeyedCells.Read(cell, ReadItems));

    /// <summary>Numbers can be written as strings.</summary>
    static List<Item> ReadItems(JToken? list) => [.. (list as JArray ?? []).OfType<JArray>().Where(static fields => fields.Count >= 2)
        .Select(static fields => new Item(ReadNumber(fields, 0), ReadNumber(fields, 1), ReadNumber(fields, 2)))];

    static int ReadNumber(JArray fields, int index) => index < fields.Count ? Numbers.ReadOr<int>(fields[index].ToString()) : 0;
}
