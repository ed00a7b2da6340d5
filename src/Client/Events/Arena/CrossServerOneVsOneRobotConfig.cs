using System.Collections.Concurrent;
using Newtonsoft.Json.Linq;

/// <summary>Equipment for simulated opponents. Several rows can belong to one rank; one of them is chosen at random.</summary>
public class CrossServerOneVsOneRobotConfig : TableRow<CrossServerOneVsOneRobotConfig>, IConfigPostProcess
{
    public int id, scoreClass;
    /// <summary>JSON: job → list of item ids.</summary>
    public string equips;

    static readonly ConcurrentDictionary<int, List<CrossServerOneVsOneRobotConfig>> classToConfigs = [];

    public void OnConfigParseCompleted()
    {
        var rows = classToConfigs.GetOrAdd(scoreClass, static _ => []);
        lock (rows) if (!rows.Exists(one => one.id == id)) rows.Add(this);
    }

    public static CrossServerOneVsOneRobotConfig? GetRandomRobotConfig(int scoreClass) =>
        classToConfigs.TryGetValue(scoreClass, out var rows) && rows.Count > 0 ? rows[Chance.Int(0, rows.Count)] : null;

    public int[] GetEquipment(int job) => RecordReading.TryParse(equips) is JObject jobs && jobs[$"{job}"] is JArray things
        ? [.. things.Select(static one => Numbers.ReadOr<int>(one.ToString()))] : [];
}
