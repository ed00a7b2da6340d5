/// <summary>A weekly period in which a dungeon is open or has a certain state.</summary>
public class DungeonStateTimeConfig : TableRow<DungeonStateTimeConfig>, IConfigPostProcess
{
    static readonly Dictionary<int, List<DungeonStateTimeConfig>> stateTimeDict = [];

    public int ID, DataMapID, StartWeekday, StartHour, StartMinute, EndWeekday, EndHour, EndMinute, CanEnter, StateValue;

    public void OnConfigParseCompleted() => stateTimeDict.GetOrAdd(DataMapID).Add(this);

    public static List<DungeonStateTimeConfig>? DungeonStateTimes(int dataMapId) => stateTimeDict.GetValueOrDefault(dataMapId);
    public static List<DungeonStateTimeConfig> DungeonStateCanEnterFB(int dataMapId) =>
        DungeonStateTimes(dataMapId)?.FindAll(row => row.CanEnter == 1) ?? [];
    [PublicApi] public static DungeonStateTimeConfig? DungeonStateTime(int dataMapId, int state) =>
        DungeonStateTimes(dataMapId)?.Find(row => row.StateValue == state);
    [PublicApi]
    public static List<DungeonStateTimeConfig> DungeonStateTimelist(int dataMapId, int state) =>
        DungeonStateTimes(dataMapId)?.FindAll(row => row.StateValue == state) ?? [];
}

/// <summary>Opening hours in the first week of a server. They depend on the weekday on which the server opened.</summary>
public class DungeonSpecialStateTimeConfig : TableRow<DungeonSpecialStateTimeConfig>, IConfigPostProcess
{
    static readonly Dictionary<int, List<DungeonSpecialStateTimeConfig>> dungeonTimes = [];

    public int ID, OpenServerWeek, OpenServerDay, DataMapID, StartHour, StartMinute, EndHour, EndMinute, CanEnter, StateValue;

    public void OnConfigParseCompleted() => dungeonTimes.GetOrAdd(DataMapID).Add(this);

    public static List<DungeonSpecialStateTimeConfig>? GetDungeonTimes(int dataMapId) => dungeonTimes.GetValueOrDefault(dataMapId);
}

/// <summary>Opening hours in the first days after servers were merged.</summary>
public class DungeonMixServerStateTimeConfig : TableRow<DungeonMixServerStateTimeConfig>, IConfigPostProcess
{
    static readonly Dictionary<int, List<DungeonMixServerStateTimeConfig>> dungeonTimes = [];

    public int ID, MixServerDay, DataMapID, StartHour, StartMinute, EndHour, EndMinute, CanEnter, StateValue;

    public void OnConfigParseCompleted() => dungeonTimes.GetOrAdd(DataMapID).Add(this);

    public static List<DungeonMixServerStateTimeConfig>? GetDungeonTimes(int dataMapId) => dungeonTimes.GetValueOrDefault(dataMapId);
}
