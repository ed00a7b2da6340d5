using Newtonsoft.Json.Linq;

/// <summary>Pictures for the loading screen of a map. The row with line 0 is used for all lines without a row of their own.</summary>
public class LoadingBackGroundConfig : TableRow<LoadingBackGroundConfig>, IConfigPostProcess
{
    public int id, lineId;
    public string[] icons, jobIntroduce1, jobIntroduce2;
    /// <summary>Levels at which a picture is shown: {"picture": "20-80"}. Both limits are excluded.</summary>
    public string levelLimit, name, description;

    static readonly Dictionary<(int Map, int Line), LoadingBackGroundConfig> byLine = [];
    JObject? limits;

    public void OnConfigParseCompleted() => byLine[(id, lineId)] = this;

    public static LoadingBackGroundConfig? Get(int dataId, int lineId) =>
        byLine.GetValueOrDefault((dataId, lineId)) ?? byLine.GetValueOrDefault((dataId, 0));

    /// <summary>True if heroes of that level can see the picture.</summary>
    public bool IsAllowed(string picture, int level)
    {
        limits ??= RecordReading.TryParse(levelLimit) as JObject ?? [];
        if (limits[picture] is not { } limit) return true;
        var bounds = new string([.. limit.ToString().Select(sign => char.IsAsciiDigit(sign) ? sign : ' ')]).Split(' ',
            StringSplitOptions.RemoveEmptyEntries);
        return level > ReadBound(0, 0) && level < ReadBound(1, int.MaxValue);

        int ReadBound(int index, int otherwise) => index < bounds.Length && int.TryParse(bounds[index], out int bound) ? bound : otherwise;
    }
}

/// <summary>Features that are unlocked at a level, shown as a preview on the loading screen.</summary>
public class LoadingFunctionConfig : TableRow<LoadingFunctionConfig>
{
    public int ID;
    public string Icon;
    public int Level;
}

/// <summary>Hints for the loading screen.</summary>
public class LoadingTipConfig : TableRow<LoadingTipConfig>
{
    public int ID;
    public string Content;
    public int MinLevel, MaxLevel;
}
