using System.Text.RegularExpressions;

/// <summary>
/// The tunables of the whole game, read once when the function configuration has loaded. Each stands in the file of its theme
/// with the key that it comes from; whoever needs another one declares it there and adds the row.
/// </summary>
public static partial class GeneralDefine
{
    const int BagPack = 2;

    [GeneratedRegex("[0-9]{1,2}")] private static partial Regex Hours { get; }

    /// <summary>Called by the loader of tables.</summary>
    public static void Init() => TunableReader.Fill(typeof(GeneralDefine));

    /// <summary>The cell as it stands; nothing for a cell that the row lacks.</summary>
    public static string? GetInputString(string key, int index) => CellOf(FuncConfigConfig.Get(key), index);

    internal static string? CellOf(FuncConfigConfig? row, int index)
    {
        if (row is null) throw new KeyNotFoundException("there is no such row");
        return index switch { 1 => row.Numerical1, 2 => row.Numerical2, 3 => row.Numerical3, 4 => row.Numerical4, 5 => row.Numerical5, _ => "" };
    }

    public static int GetInt(string key, int index) => Numbers.ReadOr<int>(GetInputString(key, index));
    public static float GetFloat(string key, int index) => Numbers.ReadOr<float>(GetInputString(key, index));
    public static bool GetBool(string key, int index) => bool.TryParse(GetInputString(key, index), out bool value) && value;
    public static string[]? GetStringArray(string key, int index) =>
        GetInputString(key, index)!.Split('|', StringSplitOptions.RemoveEmptyEntries) is { Length: > 0 } pieces ? pieces : null;
    public static int[]? GetIntArray(string key, int index) => Each(key, index, piece => Numbers.ReadOr<int>(piece));
    public static float[]? GetFloatArray(string key, int index) => Each(key, index, piece => Numbers.ReadOr<float>(piece));
    [Spare] public static bool[]? GetBoolArray(string key, int index) => Each(key, index, piece => bool.TryParse(piece, out bool value) && value);

    static T[]? Each<T>(string key, int index, Converter<string, T> read) =>
        GetStringArray(key, index) is { } pieces ? Array.ConvertAll(pieces, read) : null;

    /// <summary>"10:00|21:30" in minutes of the day.</summary>
    public static List<int> GetTimeArray(string key, int index) => [.. from piece in GetStringArray(key, index) ?? []
        let numbers = Hours.Matches(piece)
        select numbers.Count == 0 ? 0 : int.Parse(numbers[0].ValueSpan) * 60 + (numbers.Count > 1 ? int.Parse(numbers[1].ValueSpan) : 0)];

    /// <summary>A sprite for the hero and for players shown large; the key is 0 or the job's rank.</summary>
    public static string GetJobHeadPortrait(int job, int key) => jobHeadPortrait.GetValueOrDefault(job)?.GetValueOrDefault(key) ?? "";
    /// <summary>The same for lists of other players.</summary>
    public static string GetOtherJobHeadPortrait(int job, int key) => otherjobHeadPortrait.GetValueOrDefault(job)?.GetValueOrDefault(key) ?? "";

    /// <summary>The pack in which items of the type lie: the bag, unless another is named for them.</summary>
    public static int GetPackTypeByItemType(int itemType)
    {
        foreach (var (pack, types) in itemPutInPackDict) if (types.Contains(itemType)) return pack;
        return BagPack;
    }

    /// <summary>The attributes that levels of the skill raise.</summary>
    public static List<int>? GetAttrIdsBySkill(int skillId) => skillAttrIDDict.GetValueOrDefault(skillId);
}
