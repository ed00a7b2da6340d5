using Newtonsoft.Json.Linq;

/// <summary>What is shown while a map loads. A row of line 0 stands for all lines that have none.</summary>
public class LoadingBackGroundConfig : TableRow<LoadingBackGroundConfig>, IConfigPostProcess
{
    public int id, lineId;
    public string[] icons, jobIntroduce1, jobIntroduce2;
    /// <summary>Pictures that only some levels see: {"picture": "20-80"}, both ends left out.</summary>
    public string levelLimit, name, description;

    static readonly Dictionary<(int Map, int Line), LoadingBackGroundConfig> byLine = [];
    JObject? limits;

    public void OnConfigParseCompleted() => byLine[(id, lineId)] = this;

    public static LoadingBackGroundConfig? Get(int dataId, int lineId) => byLine.GetValueOrDefault((dataId, lineId)) ?? byLine.GetValueOrDefault((dataId, 0));

    /// <summary>Whether a hero of that level may see the picture.</summary>
    public bool Admits(string picture, int level)
    {
        limits ??= RecordReading.TryParse(levelLimit) as JObject ?? [];
        if (limits[picture] is not { } limit) return true;
        var bounds = new string([.. limit.ToString().Select(sign => char.IsAsciiDigit(sign) ? sign : ' ')]).Split(' ', StringSplitOptions.RemoveEmptyEntries);
        return level > Bound(0, 0) && level < Bound(1, int.MaxValue);

        int Bound(int index, int otherwise) => index < bounds.Length && int.TryParse(bounds[index], out int bound) ? bound : otherwise;
    }
}

/// <summary>Functions that open with the hero's level, in the order in which they do.</summary>
public class LoadingFunctionConfig : TableRow<LoadingFunctionConfig>
{
    public int ID;
    public string Icon;
    public int Level;
}

/// <summary>Hints to read while a map loads.</summary>
public class LoadingTipConfig : TableRow<LoadingTipConfig>
{
    public int ID;
    public string Content;
    public int MinLevel, MaxLevel;
}
