using System.Text.RegularExpressions;

/// <summary>
/// The settings of the whole game, read once after the function configuration has loaded. Each part of the class holds one subject. To add a
/// setting, declare a property with its key there and add the row to the table.
/// </summary>
public static partial class GeneralDefine
{
    const int BagPack = 2;

    [GeneratedRegex("[0-9]{1,2}")] private static partial Regex NumberPattern { get; }

    /// <summary>Called by the table loader.</summary>
    public static void Init() => TunableReader.Fill(typeof(GeneralDefine));

    /// <summary>The text of the cell, or null if the row lacks it.</summary>
    public static string? GetInputString(string key, int index) => GetCell(FuncConfigConfig.Get(key), index);

    internal static string? GetCell(FuncConfigConfig? row, int index)
    {
        if (row is null) throw new KeyNotFoundException("there is no such row");
        return index switch { 1 => row.Numerical1, 2 => row.Numerical2, 3 => row.Numerical3, 4 => row.Numerical4, 5 => row.Numerical5, _ => "" };
    }

    [PublicApi] public static int GetInt(string key, int index) => Numbers.ReadOr<int>(GetInputString(key, index));
    [PublicApi] public static float GetFloat(string key, int index) => Numbers.ReadOr<float>(GetInputString(key, index));
    [PublicApi] public static bool GetBool(string key, int index) => bool.TryParse(GetInputString(key, index), out bool value) && value;
    public static string[]? GetStringArray(string key, int index) =>
        GetInputString(key, index)!.Split('|', StringSplitOptions.RemoveEmptyEntries) is { Length: > 0 } pieces ? pieces : null;
    [PublicApi] public static int[]? GetIntArray(string key, int index) => ParseArray(key, index, piece => Numbers.ReadOr<int>(piece));
    [PublicApi] public static float[]? GetFloatArray(string key, int index) => ParseArray(key, index, piece => Numbers.ReadOr<float>(piece));
    [PublicApi] public static bool[]? GetBoolArray(string key, int index) =>
        ParseArray(key, index, piece => bool.TryParse(piece, out bool value) && value);

    static T[]? ParseArray<T>(string key, int index, Converter<string, T> read) =>
        GetStringArray(key, index) is { } pieces ? Array.ConvertAll(pieces, read) : null;

    /// <summary>"10:00|21:30" as minutes of the day.</summary>
    public static List<int> GetTimeArray(string key, int index) => [.. from piece in GetStringArray(key, index) ?? []
        let numbers = NumberPattern.Matches(piece)
        select numbers.Count == 0 ? 0 : int.Parse(numbers[0].ValueSpan) * 60 + (numbers.Count > 1 ? int.Parse(numbers[1].ValueSpan) : 0)];

    /// <summary>Sprite for the hero and for large portraits of players. The key is 0 or the rank of the job.</summary>
    public static string GetJobHeadPortrait(int job, int key) => jobHeadPortrait.GetValueOrDefault(job)?.GetValueOrDefault(key) ?? "";
    /// <summary>Sprite for lists of other players. The key is the same.</summary>
    public static string GetOtherJobHeadPortrait(int job, int key) => otherjobHeadPortrait.GetValueOrDefault(job)?.GetValueOrDefault(key) ?? "";

    /// <summary>The pack that holds items of the type. It is the bag if no other is configured.</summary>
    public static int GetPackTypeByItemType(int itemType)
    {
        foreach (var (pack, types) in itemPutInPackDict) if (types.Contains(itemType)) return pack;
        return BagPack;
    }

    /// <summary>Attributes that rise with the level of the skill.</summary>
    public static List<int>? GetAttrIdsBySkill(int skillId) => skillAttrIDDict.GetValueOrDefault(skillId);
}
