using Newtonsoft.Json.Linq;

namespace Vexal.UI;

/// <summary>Weekly event with tasks for each day. The rewards depend on the server's world level.</summary>
public class LoginRewardModel()
    : TaskDaysModel(Operation.LoginReward, order: 21, MainRedDot.REDPOINT_OPENSERVER, GotServerRewardType.Def_RewardType_ActLoginAwardAct)
{
    const int NoLevel = 10000;

    string firstDay = "";

    /// <summary>Day → the server's world level on that day.</summary>
    public OrderedDictionary<int, int> WorldLvDic { get; } = [];

    public override IDayTask? GetTask(int id) => LoginRewardConfig.Get(id);

    public override void OnBeforePlayerDataInitialize()
    {
        base.OnBeforePlayerDataInitialize();
        WorldLvDic.Clear();
    }

    /// <summary>Each day keeps the world level that it started with, until the event of the next week begins.</summary>
    public void LoginAwardInfo(HAA0C_tagMCActLoginAwardInfo info)
    {
        if (info.StartDate != firstDay) WorldLvDic.Clear();
        firstDay = info.StartDate;
        LimitLV = info.LimitLV;
        foreach (var (index, day) in (info.DayInfoList ?? []).Index())
        {
            WorldLvDic.TryAdd(index, day.WorldLV);
            WeekPartyDayDic[index] = new() { TemplateList = Array.ConvertAll(day.TemplateList ?? [], static id => (int)id) };
        }
        foreach (var task in info.ActionInfo ?? [])
            WeekPartyActionDic[(int)task.TemplateID] = new()
            {
                TemplateID = (int)task.TemplateID, ActionType = task.ActionType, TotalTimes = (int)task.TotalTimes,
                SingleTimes = (int)task.SingleTimes, ItemJson = task.ItemInfo ?? "",
            };
    }

    public void LoginAwardPlayerInfo(HAA0D_tagMCActLoginAwardPlayerInfo info) => UpdateProgress((info.DayInfoList ?? []).Select(static day =>
    {
        var dayInfo = new WeekPartyDayInfoClass { DayIndex = (int)day.DayIndex };
        dayInfo.ActionType.AddRange((day.TaskList ?? [])
            .Select(static task => new ActionTypeClass { TemplateID = task.TemplateID, CurTimes = task.CurTimes, GotTimes = task.GotTimes }));
        return dayInfo;
    }));

    /// <summary>For this event the server counts the claimed rewards, not the completed tasks.</summary>
    public override bool IsFinished(int day, int id) =>
        GetRewardNumber(day, id) is > 0 and var got && got >= WeekPartyActionDic.GetValueOrDefault(id)?.RewardCount;

    public override IReadOnlyList<Item> GetTaskRewards(int day, int id) =>
        GetLoginrewardItemList(day, WeekPartyActionDic.GetValueOrDefault(id)?.ItemJson ?? "") is [var first, ..]
            ? [new(first.ItemID, first.ItemCnt)] : [];

    /// <summary>Rewards for the lowest listed level above the server's world level.</summary>
    public WeekPartyItemClass[] GetLoginrewardItemList(int index, string jsonStr)
    {
        int level = WorldLvDic.GetValueOrDefault(index);
        if (RecordReading.TryParse(jsonStr) is not JObject levels) return [];
        var fitting = levels.Properties().Select(static one => (Level: Numbers.ReadOr<int>(one.Name), Things: one.Value.ToString()))
            .Where(one => one.Level > level && one.Level < NoLevel).MinBy(static one => one.Level);
        return [.. ItemCells.Read(fitting.Things).Select(static one => new WeekPartyItemClass(one.id, one.count, one.quality))];
    }
}
