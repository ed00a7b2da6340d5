/// <summary>Highest training level of a slot, by its stars.</summary>
public class WashLevelMaxConfig : TableRow<WashLevelMaxConfig>, IConfigPostProcess
{
    public int id, equipType, equipStar, levelMax;

    static readonly Dictionary<Int2, WashLevelMaxConfig> limits = [];

    public void OnConfigParseCompleted() => limits[new(equipType, equipStar)] = this;

    public static WashLevelMaxConfig? Get(int type, int star) => limits.GetValueOrDefault(new(type, star));
    public static int GetMaxLevel(int type) =>
        limits.Where(limit => limit.Key.x == type).Select(static limit => limit.Value.levelMax).DefaultIfEmpty().Max();
}
