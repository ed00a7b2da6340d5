namespace Vexal.UI;

/// <summary>Days with something to do: what the server wants of each, how far the hero is, and what waits for him.</summary>
/// <param name="forTask">What the request for a task's gift says it is about.</param>
public abstract class TaskDaysModel(Operation kind, int order, int hub, GotServerRewardType forTask) : CampaignModel(kind, order, hub)
{
    const int DotsOfTab = 10;

    /// <summary>By day, from 0 on.</summary>
    public OrderedDictionary<int, WeekPartyDayClass> WeekPartyDayDic { get; } = [];
    public OrderedDictionary<int, WeekPartyActionClass> WeekPartyActionDic { get; } = [];
    public OrderedDictionary<int, WeekPartyDayInfoClass> WeekPartyDayInfoDic { get; } = [];
    public OrderedDictionary<int, Redpoint> RedPointDic { get; } = [];

    public int DayNow { get; protected set; }
    /// <summary>The day that the window shows.</summary>
    public int SelectedNow { get; set; }
    /// <summary>The day that a jump asks for; -1 for none.</summary>
    public int JumpIndex { get; set; } = -1;
    public int LimitLV { get; protected set; }

    /// <summary>The hero has done or taken something, or another day has begun.</summary>
    public event Action? WeekPartyDayInfoUpdate;

    public override bool IsAdvance => Campaigns.SatisfyAdvanceCondition(Kind);
    /// <summary>Open or announced.</summary>
    public bool IsOpenFeatures() => Campaigns.SatisfyOpenCondition(Kind) || Campaigns.SatisfyAdvanceCondition(Kind);

    public virtual bool IsJumpOpen()
    {
        if (!IsOpenFeatures()) SysNotifyMgr.Instance.ShowTip("OutofActivityTime");
        return IsOpenFeatures();
    }

    /// <summary>How the windows tell of a task, and what it brings.</summary>
    public abstract IDayTask? Told(int id);
    public abstract IReadOnlyList<Item> ThingsOf(int day, int id);

    /// <summary>Only announced: one sees what will be.</summary>
    public virtual bool IsPreview => Campaigns.SatisfyAdvanceCondition(Kind);
    public virtual bool TakesClaims => IsOpenFeatures();

    /// <summary>0 is Sunday.</summary>
    public int GetWeekDay(int dayIndex) =>
        Campaigns.TryGetOperationTime(Kind, out var record) && record.startDate.IsReal
            ? (int)record.startDate.AddDays(dayIndex).AddSeconds(0).DayOfWeek : 1;

    /// <summary>Whether the day lists that task for this hero. A task that he has begun stays on its day.</summary>
    public bool IsOffered(int day, int id) => Told(id) is not { } task || GetCarryOutNum(day, id) > 0
        || IsActivityOn(day, task.OnlyWith) && IsFavourOpen(day, task.Favour);

    bool IsActivityOn(int day, int activity) => activity == 0
        || DailyQuestModel.Instance.GetQuestByWeekTime(GetWeekDay(day)).Values.Any(activities => activities.Contains(activity));

    /// <summary>A favour is done once in a feast, on any of its days. Before the feast only its level is known.</summary>
    bool IsFavourOpen(int day, int favour) => favour == 0 || (IsPreview
        ? PyTaskConfig.Get(favour) is { lv: var level } && PlayerDatas.Instance.baseData.LV >= level
        : day >= DayNow && TaskModel.Instance.SideQuestsDic.ContainsKey(favour));

    /// <summary>What a jump asks for, else the first day on which something waits, else today.</summary>
    public void ChooseDay()
    {
        var waiting = RedPointDic.Where(static one => one.Value.state == RedPointState.GetReward).Select(static one => one.Key);
        SelectedNow = JumpIndex >= 0 ? JumpIndex : waiting.Order().FirstOrDefault(DayNow);
        JumpIndex = -1;
    }

    public override void OnBeforePlayerDataInitialize()
    {
        WeekPartyDayInfoDic.Clear();
        WeekPartyDayDic.Clear();
        WeekPartyActionDic.Clear();
    }

    /// <summary>What the hero has done on some days, and on some tasks of them; of the others the last word holds.</summary>
    protected void Hear(IEnumerable<WeekPartyDayInfoClass> told)
    {
        foreach (var day in told)
        {
            if (!WeekPartyDayInfoDic.TryGetValue(day.DayIndex, out var known))
                WeekPartyDayInfoDic[day.DayIndex] = known = new() { DayIndex = day.DayIndex };
            (known.Point, known.AwardRecord) = (day.Point, day.AwardRecord);
            foreach (var task in day.ActionType)
            {
                known.ActionType.RemoveAll(one => one.TemplateID == task.TemplateID);
                known.ActionType.Add(task);
            }
        }
        UpdateRedpoint();
        TellDays();
    }

    protected void TellDays() => Signals.RaiseEach(WeekPartyDayInfoUpdate);

    ActionTypeClass? Done(int day, int id) => WeekPartyDayInfoDic.GetValueOrDefault(day)?.ActionType.Find(one => one.TemplateID == id);

    /// <summary>How much he has been paid for.</summary>
    public int GetRewardNumber(int Day, int ID) => Done(Day, ID)?.GotTimes ?? 0;
    /// <summary>How often he has done it.</summary>
    public int GetCarryOutNum(int Day, int ID) => Done(Day, ID)?.CurTimes ?? 0;
    public int GetPoint(int day) => WeekPartyDayInfoDic.GetValueOrDefault(day)?.Point ?? 0;
    public bool IsDayReward(int day, int index) => ((WeekPartyDayInfoDic.GetValueOrDefault(day)?.AwardRecord ?? 0) >> index & 1) == 1;

    /// <summary>He has done enough for one more gift.</summary>
    public bool IsClaimable(int day, int id) => WeekPartyActionDic.GetValueOrDefault(id) is { SingleTimes: > 0 } task
        && GetCarryOutNum(day, id) - GetRewardNumber(day, id) >= task.SingleTimes;

    public virtual bool IsFinished(int day, int id) =>
        GetRewardNumber(day, id) is > 0 and var got && got >= WeekPartyActionDic.GetValueOrDefault(id)?.TotalTimes;

    /// <summary>What the day's points bring, in the order of the bits that mark it as taken.</summary>
    public virtual IReadOnlyList<WeekPartyItemClass> GiftsOf(int day) => WeekPartyDayDic.GetValueOrDefault(day)?.WeekPartyItem ?? [];

    /// <summary>Never beyond the last day that the server has told of.</summary>
    public virtual void GetDayNow()
    {
        if (!Campaigns.TryGetOperation<EventDaysTime>(Kind, out var record)) return;
        int day = record.GetInDayNow(), told = WeekPartyDayInfoDic.Count;
        if (told > 0 && day >= 0) DayNow = Math.Min(day, told - 1);
        else if (told == 0 && day <= 0) DayNow = 0;
    }

    public override void UpdateRedpoint()
    {
        GetDayNow();
        foreach (int day in WeekPartyDayInfoDic.Keys)
            if (day < DotsOfTab && !RedPointDic.ContainsKey(day)) RedPointDic[day] = new(redpoint.id, redpoint.id * DotsOfTab + day);
        // What nobody has fetched comes by letter when it is over.
        bool takes = TakesClaims;
        foreach (var (day, point) in RedPointDic) point.state = takes && Waits(day) ? RedPointState.GetReward : RedPointState.None;
    }

    bool Waits(int day) => day <= DayNow && WeekPartyDayInfoDic.ContainsKey(day) && WeekPartyDayDic.TryGetValue(day, out var plan)
        && (plan.TemplateList.Any(id => IsOffered(day, id) && IsClaimable(day, id) && !IsFinished(day, id))
            || GiftsOf(day).Index().Any(gift => !IsDayReward(day, gift.Index) && GetPoint(day) >= gift.Item.NeedPoint));

    /// <summary>Asks for what a task brings.</summary>
    public void SendGetWeekParty(int day, int temdayplateID) => Ask(forTask, day, temdayplateID);

    protected static void Ask(GotServerRewardType about, int day, int what) => GameNetSystem.Instance.SendInfo(new CA504_tagCMPlayerGetReward
    {
        RewardType = (byte)about, DataEx = (uint)day, DataExStr = $"{what}",
    });
}
