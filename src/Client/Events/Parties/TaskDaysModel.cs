namespace Vexal.UI;

/// <summary>Event with tasks for each day: the tasks, the hero's progress, and the rewards to claim.</summary>
/// <param name="taskRewardType">Reward type that the server expects when a task's reward is claimed.</param>
public abstract class TaskDaysModel(Operation kind, int order, int windowRedPointKey, GotServerRewardType taskRewardType)
    : CampaignModel(kind, order, windowRedPointKey)
{
    const int RedPointKeyFactor = 10;

    /// <summary>Keyed by day, counted from 0.</summary>
    public OrderedDictionary<int, WeekPartyDayClass> WeekPartyDayDic { get; } = [];
    public OrderedDictionary<int, WeekPartyActionClass> WeekPartyActionDic { get; } = [];
    public OrderedDictionary<int, WeekPartyDayInfoClass> WeekPartyDayInfoDic { get; } = [];
    public OrderedDictionary<int, Redpoint> RedPointDic { get; } = [];

    public int DayNow { get; protected set; }
    /// <summary>The day selected in the window.</summary>
    public int SelectedNow { get; set; }
    /// <summary>The day that a link wants to open; -1 for none.</summary>
    public int JumpIndex { get; set; } = -1;
    public int LimitLV { get; protected set; }

    /// <summary>Raised when the hero's progress or the current day changes.</summary>
    public event Action? WeekPartyDayInfoUpdate;

    public override bool IsAdvance => Campaigns.SatisfyAdvanceCondition(Kind);
    /// <summary>True while the event is running or announced.</summary>
    public bool IsOpenFeatures() => Campaigns.SatisfyOpenCondition(Kind) || Campaigns.SatisfyAdvanceCondition(Kind);

    public virtual bool IsJumpOpen()
    {
        if (!IsOpenFeatures()) SysNotifyMgr.Instance.ShowTip("OutofActivityTime");
        return IsOpenFeatures();
    }

    /// <summary>Text and rewards of a task.</summary>
    public abstract IDayTask? GetTask(int id);
    public abstract IReadOnlyList<Item> GetTaskRewards(int day, int id);

    /// <summary>True while the event is only announced. Its tasks can be seen, but not done.</summary>
    public virtual bool IsPreview => Campaigns.SatisfyAdvanceCondition(Kind);
    public virtual bool CanClaim => IsOpenFeatures();

    /// <summary>Weekday of a day of the event; 0 is Sunday.</summary>
    public int GetWeekDay(int dayIndex) =>
        Campaigns.TryGetOperationTime(Kind, out var record) && record.startDate.IsValid
            ? (int)record.startDate.AddDays(dayIndex).AddSeconds(0).DayOfWeek : 1;

    /// <summary>True if the task is listed on that day for this hero. Once he has begun a task, it stays listed.</summary>
    public bool IsTaskListed(int day, int id) => GetTask(id) is not { } task || GetCarryOutNum(day, id) > 0
        || IsActivityOnDay(day, task.RequiredActivity) && IsSideQuestOpen(day, task.SideQuest);

    bool IsActivityOnDay(int day, int activity) => activity == 0
        || DailyQuestModel.Instance.GetQuestByWeekTime(GetWeekDay(day)).Values.Any(activities => activities.Contains(activity));

    /// <summary>
    /// The side quest can be done once during a festival, on any of its days. Before the festival only its minimum level is checked.
    /// </summary>
    bool IsSideQuestOpen(int day, int sideQuest) => sideQuest == 0 || (IsPreview
        ? PyTaskConfig.Get(sideQuest) is { lv: var level } && PlayerDatas.Instance.baseData.LV >= level
        : day >= DayNow && TaskModel.Instance.SideQuestsDic.ContainsKey(sideQuest));

    /// <summary>Selects the day that a link wants to open, else the first day with a reward to claim, else today.</summary>
    public void ChooseDay()
    {
        var claimableDays = RedPointDic.Where(static one => one.Value.state == RedPointState.GetReward).Select(static one => one.Key);
        SelectedNow = JumpIndex >= 0 ? JumpIndex : claimableDays.Order().FirstOrDefault(DayNow);
        JumpIndex = -1;
    }

    public override void OnBeforePlayerDataInitialize()
    {
        WeekPartyDayInfoDic.Clear();
        WeekPartyDayDic.Clear();
        WeekPartyActionDic.Clear();
    }

    /// <summary>Updates the hero's progress. Days and tasks that the record doesn't contain stay unchanged.</summary>
    protected void UpdateProgress(IEnumerable<WeekPartyDayInfoClass> days)
    {
        foreach (var day in days)
        {
            if (!WeekPartyDayInfoDic.TryGetValue(day.DayIndex, out var dayInfo))
                WeekPartyDayInfoDic[day.DayIndex] = dayInfo = new() { DayIndex = day.DayIndex };
            (dayInfo.Point, dayInfo.AwardRecord) = (day.Point, day.AwardRecord);
            foreach (var task in day.ActionType)
            {
                dayInfo.ActionType.RemoveAll(one => one.TemplateID == task.TemplateID);
                dayInfo.ActionType.Add(task);
            }
        }
        UpdateRedpoint();
        RaiseUpdate();
    }

    protected void RaiseUpdate() => Signals.RaiseEach(WeekPartyDayInfoUpdate);

    ActionTypeClass? GetProgress(int day, int id) => WeekPartyDayInfoDic.GetValueOrDefault(day)?.ActionType.Find(one => one.TemplateID == id);

    /// <summary>Number of completions for which the hero has already claimed a reward.</summary>
    public int GetRewardNumber(int Day, int ID) => GetProgress(Day, ID)?.GotTimes ?? 0;
    /// <summary>Number of times that the hero has completed the task.</summary>
    public int GetCarryOutNum(int Day, int ID) => GetProgress(Day, ID)?.CurTimes ?? 0;
    public int GetPoint(int day) => WeekPartyDayInfoDic.GetValueOrDefault(day)?.Point ?? 0;
    public bool IsDayReward(int day, int index) => ((WeekPartyDayInfoDic.GetValueOrDefault(day)?.AwardRecord ?? 0) >> index & 1) == 1;

    /// <summary>True if the hero can claim another reward for the task.</summary>
    public bool IsClaimable(int day, int id) => WeekPartyActionDic.GetValueOrDefault(id) is { SingleTimes: > 0 } task
        && GetCarryOutNum(day, id) - GetRewardNumber(day, id) >= task.SingleTimes;

    public virtual bool IsFinished(int day, int id) =>
        GetRewardNumber(day, id) is > 0 and var got && got >= WeekPartyActionDic.GetValueOrDefault(id)?.TotalTimes;

    /// <summary>Rewards for the day's points, in the order of the bits that mark them as claimed.</summary>
    public virtual IReadOnlyList<WeekPartyItemClass> GetDayAwards(int day) => WeekPartyDayDic.GetValueOrDefault(day)?.WeekPartyItem ?? [];

    /// <summary>Updates the current day. It never exceeds the last day that the server has sent.</summary>
    public virtual void GetDayNow()
    {
        if (!Campaigns.TryGetOperation<EventDaysTime>(Kind, out var record)) return;
        int day = record.GetInDayNow(), dayCount = WeekPartyDayInfoDic.Count;
        if (dayCount > 0 && day >= 0) DayNow = Math.Min(day, dayCount - 1);
        else if (dayCount == 0 && day <= 0) DayNow = 0;
    }

    public override void UpdateRedpoint()
    {
        GetDayNow();
        foreach (int day in WeekPartyDayInfoDic.Keys)
            if (day < RedPointKeyFactor && !RedPointDic.ContainsKey(day)) RedPointDic[day] = new(redpoint.id, redpoint.id * RedPointKeyFactor + day);
        // Unclaimed rewards are mailed to the hero after the event, so no red point is needed then.
        bool canClaim = CanClaim;
        foreach (var (day, point) in RedPointDic) point.state = canClaim && HasUnclaimed(day) ? RedPointState.GetReward : RedPointState.None;
    }

    bool HasUnclaimed(int day) => day <= DayNow && WeekPartyDayInfoDic.ContainsKey(day) && WeekPartyDayDic.TryGetValue(day, out var plan)
        && (plan.TemplateList.Any(id => IsTaskListed(day, id) && IsClaimable(day, id) && !IsFinished(day, id))
            || GetDayAwards(day).Index().Any(gift => !IsDayReward(day, gift.Index) && GetPoint(day) >= gift.Item.NeedPoint));

    /// <summary>Claims the reward of a task.</summary>
    public void SendGetWeekParty(int day, int temdayplateID) => SendClaim(taskRewardType, day, temdayplateID);

    protected static void SendClaim(GotServerRewardType rewardType, int day, int value) =>
        GameNetSystem.Instance.SendInfo(new CA504_tagCMPlayerGetReward
    {
        RewardType = (byte)rewardType, DataEx = (uint)day, DataExStr = $"{value}",
    });
}
