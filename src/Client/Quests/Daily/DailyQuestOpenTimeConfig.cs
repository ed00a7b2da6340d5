/// <summary>When the server counts an action, and how often.</summary>
public class DailyQuestOpenTimeConfig : TableRow<DailyQuestOpenTimeConfig>
{
    public int ID;
    public string ActionName;
    public int OpenServerDay;
    public string OpenTime;
    public int Duration, DayTimes, DayBuyTimes, BuyTimesPrivilegeID, BuyNeedMoney, DayItemAddTimes, DayItemID, DayReKind, WeekTimes, WeekReKind,
        OpenUI;
}
