using System.Globalization;
using Newtonsoft.Json.Linq;

/// <summary>
/// Cells with a JSON object whose names are numbers: {"1":[3,5],"2":[5,7]}. What can't be read costs a line in the log, not the rest.
/// </summary>
public static class KeyedCells
{
    /// <summary>Attributes and their values, {"6":190,"7":6}.</summary>
    public static Dictionary<int, int> ReadNumbers(string? cell) => new(Read(cell, static value => Numbers.ReadOr<int>($"{value}")));

    /// <summary>In the order in which they stand; of a repeated number the first counts.</summary>
    public static OrderedDictionary<int, T> Read<T>(string? cell, Func<JToken, T> read)
    {
        var all = new OrderedDictionary<int, T>();
        foreach (var member in (RecordReading.TryParse(cell) as JObject)?.Properties() ?? [])
            try
            {
                if (!Numbers.TryRead(member.Name, out int key) || !all.TryAdd(key, read(member.Value)))
                    LogBook.Warning($"'{member.Name}' counts for nothing in the cell {cell}");
            }
            catch (Exception failure) when (failure is FormatException or OverflowException) { LogBook.Warning($"'{member.Name}' can't be read in the cell {cell}"); }
        return all;
    }

    /// <summary>Whole numbers, with or without quotes.</summary>
    public static int[] Whole(JToken list) => [.. list.Select(static one => int.Parse(one.ToString(), CultureInfo.InvariantCulture))];
}
