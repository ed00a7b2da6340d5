/// <summary>Opening times and limits of a server action.</summary>
public partial class DailyQuestOpenTimeConfig : TableRow<DailyQuestOpenTimeConfig>
{
    public int ID;
    public string ActionName;
    public int OpenServerDay;
    public string OpenTime;
    public int Duration, DayTimes, DayBuyTimes, BuyTimesPrivilegeID, BuyNeedMoney, DayItemAddTimes, DayItemID, DayReKind, WeekTimes, WeekReKind,
        OpenUI;
}

/// <summary>Opening times of an action in a server's first week, by the weekday on which it opened and the day since then.</summary>
public class DailyQuestSpecialOpenTimeConfig : TableRow<DailyQuestSpecialOpenTimeConfig>, IConfigPostProcess
{
    static readonly Dictionary<int, List<DailyQuestSpecialOpenTimeConfig>> dailyQuestTimes = [];

    public int ID, OpenServerWeek, OpenServerDay, DailyQuestID;
    public string TimeList;
    public int Duration;

    public void OnConfigParseCompleted() => dailyQuestTimes.GetOrAdd(DailyQuestID).Add(this);

    public static List<DailyQuestSpecialOpenTimeConfig>? GetDailyQuestTimes(int dailyQuestId) => dailyQuestTimes.GetValueOrDefault(dailyQuestId);
}

/// <summary>Opening times of an action in the first days after a merge of servers.</summary>
public class DailyQuestMixServerStateTimeConfig : TableRow<DailyQuestMixServerStateTimeConfig>, IConfigPostProcess
{
    static readonly Dictionary<int, List<DailyQuestMixServerStateTimeConfig>> dailyQuestTimes = [];

    public int ID, MixServerDay, DailyQuestID;
    public string TimeList;
    public int Duration;

    public void OnConfigParseCompleted() => dailyQuestTimes.GetOrAdd(DailyQuestID).Add(this);

    public static List<DailyQuestMixServerStateTimeConfig>? GetDailyQuestTimes(int dailyQuestId) => dailyQuestTimes.GetValueOrDefault(dailyQuestId);
}
