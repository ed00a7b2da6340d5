namespace Vexal.UI;

/// <summary>Event with tasks for each day. Tasks bring items and points, and the points of each day bring more rewards.</summary>
/// <param name="order">Its tab in the window of these events, counted from 1.</param>
public abstract class PartyModel(Operation kind, int order, GotServerRewardType taskRewardType, GotServerRewardType pointsRewardType)
    : TaskDaysModel(kind, order, PartyModel.Redpoint_key, taskRewardType)
{
    protected const int Redpoint_key = 214;

    protected override bool HasTab => false;

    /// <summary>Name of a reward for points; null if its table has none.</summary>
    public abstract string? GetAwardName(int gift);

    /// <summary>Start date of the last event that the server has sent.</summary>
    string? startDate;

    public override void OnBeforePlayerDataInitialize()
    {
        base.OnBeforePlayerDataInitialize();
        startDate = null;
    }

    protected void ReadPlan(WeekPartyInfo info)
    {
        // The progress of an earlier event is cleared when a new one starts.
        if (startDate is not null && startDate != info.StartDate) WeekPartyDayInfoDic.Clear();
        startDate = info.StartDate;
        LimitLV = info.LimitLV;
        WeekPartyDayDic.Clear();
        WeekPartyActionDic.Clear();
        foreach (var (day, dayInfo) in (info.DayInfoList ?? []).Index())
            WeekPartyDayDic[day] = new()
            {
                TemplateList = Array.ConvertAll(dayInfo.TemplateList ?? [], static id => (int)id),
                WeekPartyItem = Array.ConvertAll(dayInfo.PItemInfo ?? [], static one => Read(one, one.NeedPoint)),
            };
        foreach (var task in info.ActionInfo ?? [])
            WeekPartyActionDic[(int)task.TemplateID] = new()
            {
                TemplateID = (int)task.TemplateID, ActionType = task.ActionType, TotalTimes = (int)task.TotalTimes,
                SingleTimes = (int)task.SingleTimes, Point = (int)task.Point,
                WeekPartyItem = Array.ConvertAll(task.ItemInfo ?? [], static one => Read(one, 0)),
            };
        UpdateRedpoint();
        RaiseUpdate();
    }

    static WeekPartyItemClass Read(WeekPartyInfo.tagMCWeekPartyItem item, int points) => new((int)item.ItemID, item.ItemCnt, item.IsBind, points);

    protected void ReadProgress(WeekPartyPlayerInfo info) => UpdateProgress((info.DayInfoList ?? []).Select(static day =>
    {
        var dayInfo = new WeekPartyDayInfoClass { DayIndex = (int)day.DayIndex, Point = (int)day.Point, AwardRecord = (int)day.AwardRecord };
        foreach (var task in day.TaskList ?? [])
            dayInfo.ActionType.Add(new() { TemplateID = task.TemplateID, CurTimes = (int)task.CurTimes, GotTimes = (int)task.GotTimes });
        return dayInfo;
    }));

    public override IReadOnlyList<Item> GetTaskRewards(int day, int id) =>
        [.. (WeekPartyActionDic.GetValueOrDefault(id)?.WeekPartyItem ?? []).Select(static one => new Item(one.ItemID, one.ItemCnt))];

    /// <summary>Claims a reward for the points of a day.</summary>
    public void SendGetWeekPartyPoint(int day, int point) => SendClaim(pointsRewardType, day, point);
}

/// <summary>Festival event. There are four festivals a year, each lasting three days.</summary>
public class SpringFestivalModel() : PartyModel(Operation.SpringFestival, 2, GotServerRewardType.Def_RewardType_FeastWeekPartyAct,
    GotServerRewardType.Def_RewardType_FeastWeekPartyPoint)
{
    public override IDayTask? GetTask(int id) => HolidayHomingConfig.Get(id);
    public override string? GetAwardName(int gift) => HolidayHomingPointConfig.Get(gift)?.name;

    /// <summary>Item id of the festival's dish, which identifies the festival; 0 if there is none.</summary>
    public int FestivalDish => GetDayAwards(0).Select(static gift => gift.ItemID).FirstOrDefault();

    /// <summary>Id of the festival's side quest; 0 if there is none.</summary>
    public int SideQuest => WeekPartyActionDic.Keys.Select(static id => HolidayHomingConfig.Get(id)?.Favour ?? 0).Append(0).Max();

    public void SpringFestivalTemplate(HAA20_tagMCFeastWeekPartyInfo record) => ReadPlan(record);
    public void SpringFestivalInfo(HAA21_tagMCFeastWeekPartyPlayerInfo record) => ReadProgress(record);
}
