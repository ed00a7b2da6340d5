namespace Vexal.UI;

/// <summary>Page with a row of days and the tasks of the selected day.</summary>
public abstract class TaskDaysPage : Window
{
    const int LastVisibleDay = 4;

    ScrollerController m_ScrollerController1, m_ScrollerController2;
    Label? timeLeft;

    protected abstract TaskDaysModel Model { get; }
    static OperationTimeHepler Campaigns => OperationTimeHepler.Instance;

    protected override void BindController() => timeLeft = Owner.FindDeep("Until")?.Get<Label>();

    protected override void AddListeners()
    {
        m_ScrollerController1.OnRefreshCell += (_, cell) =>
            ((DayTabCell)cell).Display(Model, cell.index, DayName(cell.index), () => SelectDay(cell.index));
        m_ScrollerController2.OnRefreshCell += (_, cell) => ((DayTaskCell)cell).Display(Model, cell.index);
        ListenWhileOpen(Model, nameof(TaskDaysModel.WeekPartyDayInfoUpdate), RefreshDays);
        ListenWhileOpen(Campaigns, nameof(OperationTimeHepler.operationStartEvent), OnStart);
        ListenWhileOpen(Campaigns, nameof(OperationTimeHepler.dayResetEvent), OnDay);
        ListenWhileOpen(GlobalTimeEvent.Instance, nameof(GlobalTimeEvent.secondEvent), ShowTime);
    }

    protected virtual string DayName(int day) => Language.Get("TaskDay", day + 1);

    protected override void OnPreOpen()
    {
        Model.ChooseDay();
        m_ScrollerController1.Refresh();
        foreach (int day in Model.WeekPartyDayDic.Keys) m_ScrollerController1.AddCell(ScrollerDataType.Header, day);
        m_ScrollerController1.Restart();
        ShowDayFromStart();
        if (Model.SelectedNow > LastVisibleDay) m_ScrollerController1.JumpIndex(Model.SelectedNow);
        ShowTime();
    }

    void ShowTime()
    {
        int left = Model.IsPreview ? Campaigns.GetOperationSecondsBeforeStart(Model.Kind) : Campaigns.GetOperationSurplusTime(Model.Kind);
        timeLeft.Write(left <= 0 ? Language.Get("ActivityEnd")
            : Language.Get(Model.IsPreview ? "TaskDays_Begins" : "TaskDays_Ends", TimeUtility.SecondsToConsumeRebate(left)));
    }

    void OnStart(Operation type, int state) { if (type == Model.Kind) RefreshDays(); }
    void OnDay(int when) { if (Campaigns.StartsNewDay(Model.Kind, when)) RefreshDays(); }

    /// <summary>
    /// After the end of an event the page keeps its content until it is opened again, because the server may already have sent the tasks of the
    /// next one.
    /// </summary>
    void RefreshDays()
    {
        if (!Model.IsOpenFeatures()) return;
        Model.GetDayNow();
        m_ScrollerController1.m_Scorller.RefreshVisible();
        ShowDay();
    }

    void SelectDay(int day)
    {
        if (Model.SelectedNow == day) return;
        Model.SelectedNow = day;
        m_ScrollerController1.m_Scorller.RefreshVisible();
        ShowDayFromStart();
    }

    void ShowDayFromStart()
    {
        ShowDay();
        m_ScrollerController2.JumpIndex(0);
    }

    /// <summary>Tasks with a reward to claim come first, finished ones last.</summary>
    protected virtual void ShowDay()
    {
        int day = Model.SelectedNow;
        var tasks = (Model.WeekPartyDayDic.GetValueOrDefault(day)?.TemplateList ?? [])
            .Where(id => Model.GetTask(id) is not null && Model.IsTaskListed(day, id))
            .OrderByDescending(id => Model.IsClaimable(day, id)).ThenBy(id => Model.IsFinished(day, id)).ThenBy(id => Model.GetTask(id)!.Place);
        m_ScrollerController2.Refresh();
        foreach (int id in tasks) m_ScrollerController2.AddCell(ScrollerDataType.Header, id);
        m_ScrollerController2.Restart();
    }
}

/// <summary>The tab of one day.</summary>
public class DayTabCell : CellView
{
    Picture m_Ground;
    TreeObject m_Selected, m_Lock;
    Label m_Text;
    RedpointBehaviour m_RedPoint;

    public void Display(TaskDaysModel model, int day, string name, Action choose)
    {
        bool isComing = day > model.DayNow || model.IsPreview;
        m_RedPoint.redpointId = model.RedPointDic.GetValueOrDefault(day)?.id ?? 0;
        (m_Selected.Active, m_Lock.Active) = (day == model.SelectedNow, isComing);
        m_Text.Text = name;
        m_Text.Colour = Theme.Colour(isComing ? "dim" : "paper");
        Owner.Get<PressButton>().SetListener(choose);
    }
}

/// <summary>One task of the selected day with its reward.</summary>
public class DayTaskCell : CellView
{
    const int LoginTaskKind = 20;

    Label m_TextB, m_TextC, m_TextA, m_BtnText;
    CommonItemBaisc[] m_ItemList;
    PressButton m_Btn;
    TreeObject m_Effect, m_Miss, m_Taken;

    public void Display(TaskDaysModel model, int id)
    {
        int day = model.SelectedNow;
        if (model.GetTask(id) is not { } taskInfo || !model.WeekPartyActionDic.TryGetValue(id, out var task)) return;
        m_TextB.Text = string.Format(System.Globalization.CultureInfo.InvariantCulture, taskInfo.Text,
            taskInfo.Kind == LoginTaskKind ? day + 1 : task.SingleTimes);
        m_TextC.Text = task.Point > 0 ? Language.Get("OSA_2", task.Point) : "";
        m_ItemList.ShowItems(model.GetTaskRewards(day, id));
        ShowState(model, day, id, taskInfo, task);
    }

    /// <summary>Progress towards the next reward. If a reward can be claimed, the progress is shown as complete.</summary>
    static string GetProgressText(TaskDaysModel model, int day, IDayTask taskInfo, WeekPartyActionClass task)
    {
        int done = model.GetCarryOutNum(day, task.TemplateID), timesPerReward = task.SingleTimes;
        if (taskInfo.IsDoneOrNot) return done < 1 ? "0/1" : "1/1";
        return $"{(model.IsClaimable(day, task.TemplateID) ? timesPerReward : timesPerReward == 0 ? done : done % timesPerReward)}/{timesPerReward}";
    }

    /// <summary>Today's tasks have a button that leads to the activity. Tasks of past days are marked as claimed or missed.</summary>
    void ShowState(TaskDaysModel model, int day, int id, IDayTask taskInfo, WeekPartyActionClass task)
    {
        bool hasBegun = !model.IsPreview && day <= model.DayNow, isToday = day == model.DayNow;
        bool canClaim = hasBegun && model.IsClaimable(day, id), finished = model.IsFinished(day, id);
        m_Btn.SetActive(canClaim || hasBegun && isToday && !finished && taskInfo.JumpId != 0);
        m_TextA.SetActive(canClaim || hasBegun && isToday && !finished);
        m_TextA.Text = GetProgressText(model, day, taskInfo, task);
        m_Taken.Active = hasBegun && !canClaim && finished;
        m_Miss.Active = hasBegun && !isToday && !canClaim && !finished;
        m_BtnText.Text = Language.Get(canClaim ? "RealmPractice109" : "RealmPractice108");
        m_Effect.Active = canClaim;
        ProtectClaim(canClaim, !canClaim && m_Btn.Owner.Active);
        m_Btn.SetListener(() => { if (canClaim) Claim(model, day, id); else WindowJumpMgr.Instance.WindowJumpTo((JumpUIType)taskInfo.JumpId); });
    }

    static void Claim(TaskDaysModel model, int day, int id)
    {
        if (model.CanClaim) model.SendGetWeekParty(day, id); else SysNotifyMgr.Instance.ShowTip("SevenDayOver2");
    }
}
