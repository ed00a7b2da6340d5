using System.Globalization;
using Newtonsoft.Json.Linq;

/// <summary>Parses cells that contain a JSON object with numeric keys, such as {"1":[3,5],"2":[5,7]}. Invalid parts are logged and skipped.</summary>
public static class KeyedCells
{
    /// <summary>Attribute ids and their values, such as {"6":190,"7":6}.</summary>
    public static Dictionary<int, int> ReadNumbers(string? cell) => new(Read(cell, static value => Numbers.ReadOr<int>($"{value}")));

    /// <summary>Keeps the order of the cell. If a key is repeated, its first value is used.</summary>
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

    /// <summary>Reads integers, with or without quotes.</summary>
    public static int[] ParseIntegers(JToken list) => [.. list.Select(static one => int.Parse(one.ToString(), CultureInfo.InvariantCulture))];
}
