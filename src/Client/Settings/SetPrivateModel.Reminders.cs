using Newtonsoft.Json.Linq;
using Vexal.UI;

// Notifications for activities with opening hours. The device shows them while the game is closed.
public partial class SetPrivateModel
{
    const int LocalPushCode = 2005, DaysPerWeek = 7, MinSecondsAhead = 120, DaySeconds = 86400, RuneTowerActivity = 19;
    static readonly int[] onceADayActivities = [3, 13];

    static DailyQuestModel Daily => DailyQuestModel.Instance;
    static string GetKey(int activity, int weekday, int hour) => $"{activity}{weekday}{hour}";

    static IEnumerable<(int Weekday, HourMinute Time)> GetOpeningTimes(int activity) => !Daily.TryGetOpenTime(activity, out var openTime) ? []
        : Enumerable.Range(0, DaysPerWeek).SelectMany(day => (openTime.GetHourMinuteByWeek(day) ?? []).Select(time => (day, time)));

    public bool TestDailyQuestUnLock(int id) => id == RuneTowerActivity ? RuneTowerModel.Instance.yesterdayPassFloor > 0
        : IsFunctionOpen(id);

    static bool IsFunctionOpen(int activity) =>
        DailyQuestConfig.Get(activity) is { UnLockFuncID: var function } && (function == 0 || FuncOpen.Instance.IsFuncOpen(function));

    /// <summary>Activities with opening hours that take place in this season.</summary>
    /// <param name="functionLimit">True for only those that the hero has unlocked.</param>
    public List<int> GetOpenDailyIdlist(bool functionLimit)
    {
        var inSeason = Daily.GetDailyQuests(DailyQuestModel.DailyQuestCategory.TimeLimit, false);
        return [.. inSeason.Order().Where(id => GetOpeningTimes(id).Any() && (!functionLimit || IsFunctionOpen(id)))];
    }

    public void GetDailyInfoById(int id, out string title, out string week, out List<string> times)
    {
        title = DailyQuestConfig.Get(id)?.Title ?? "";
        week = Daily.TryGetOpenTime(id, out var openTime) ? openTime.ToOpenTimeString() : "";
        var all = GetOpeningTimes(id).GroupBy(static one => one.Weekday)
            .FirstOrDefault()?.Select(static one => $"{one.Time.hourBegin:00}:{one.Time.minuteBegin:00}") ?? [];
        times = [.. onceADayActivities.Contains(id) ? all.Take(1) : all];
    }

    /// <summary>Seconds from now until each opening of the coming week. Openings within the next two minutes are left out.</summary>
    public List<int> GetPushNotifyTime(int dailyId, out List<string> keys)
    {
        var now = TimeUtility.ServerNow;
        var (offsets, names) = (new List<int>(), new List<string>());
        foreach (var (weekday, time) in GetOpeningTimes(dailyId))
        {
            int day = (weekday - (int)now.DayOfWeek + DaysPerWeek) % DaysPerWeek,
                today = (time.hourBegin - now.Hour) * 3600 + (time.minuteBegin - now.Minute) * 60;
            int offset = (day == 0 && today < 0 ? DaysPerWeek : day) * DaySeconds + today;
            if (offset <= MinSecondsAhead) continue;
            offsets.Add(offset);
            names.Add(GetKey(dailyId, weekday, time.hourBegin));
        }
        keys = names;
        return offsets;
    }

    public List<JObject> GetPushJsonData(int dailyId)
    {
        long now = (long)Math.Round((Clocks.Now.ToUniversalTime() - DateTime.UnixEpoch).TotalSeconds);
        var hero = UIHelper.ServerStringTrim(PlayerDatas.Instance.baseData.PlayerName).TrimEnd();
        var offsets = GetPushNotifyTime(dailyId, out var keys);
        return [.. keys.Zip(offsets, (key, offset) => new JObject
        {
            ["code"] = LocalPushCode, ["id"] = key, ["title"] = Language.Get("SetUpPrivate103"), ["subtitle"] = "",
            ["content"] = Language.Get("SetUpPrivate102", hero, DailyQuestConfig.Get(dailyId)?.Title), ["badge"] = -1, ["fireTime"] = now + offset,
        })];
    }

    void ScheduleActivities() { foreach (int id in GetOpenDailyIdlist(true)) if (IsReminderOn(id)) AddActivityPush(id); }

    public void AddActivityPush(int dailyId)
    {
        if (!IsFunctionOpen(dailyId)) return;
        foreach (var reminder in GetPushJsonData(dailyId)) SDKUtility.Instance.GeTui_SendLocalMessage(reminder);
    }

    public void RemoveActivityPush(int dailyId)
    {
        foreach (var (day, time) in GetOpeningTimes(dailyId)) SDKUtility.Instance.GeTui_RemoveLocalMessage(GetKey(dailyId, day, time.hourBegin));
    }

    /// <summary>Cancels the notifications of activities that open in a moment, because the player is already in the game.</summary>
    public void RefreshDailyQuest()
    {
        var now = TimeUtility.ServerNow;
        foreach (int id in TimedActivities.Where(id => TestDailyQuestUnLock(id) && IsReminderOn(id)))
            foreach (var (day, time) in GetOpeningTimes(id))
                if (day == (int)now.DayOfWeek && (time.hourBegin - now.Hour) * 60 + time.minuteBegin - now.Minute is 1 or 2)
                    SDKUtility.Instance.GeTui_RemoveLocalMessage(GetKey(id, day, time.hourBegin));
    }
}
