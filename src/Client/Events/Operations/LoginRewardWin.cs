using Vexal.UI;

/// <summary>The days with something to do, and what each of them wants.</summary>
public class LoginRewardWin : Window
{
    ScrollerController m_ScrollerController_1, m_ScrollerController_2;
    Label m_Time;
    List<int> SortList = [];

    static LoginRewardModel Model => ModelCenter.Instance.GetModel<LoginRewardModel>();
    static OperationTimeHepler Campaigns => OperationTimeHepler.Instance;

    protected override void AddListeners()
    {
        m_ScrollerController_1.OnRefreshCell += (_, cell) => ((LogInDayNumber)cell).SetInDayNumber(cell.index, Model.SelectedNow, Choose);
        m_ScrollerController_2.OnRefreshCell += static (_, cell) => ((EntryInformationCell)cell).GetDisplayInformation(cell.index);
        WhileOpen(Campaigns, nameof(OperationTimeHepler.operationStartEvent), OnStart);
        WhileOpen(Campaigns, nameof(OperationTimeHepler.dayResetEvent), OnDay);
        WhileOpen(Model, nameof(LoginRewardModel.WeekPartyDayInfoUpdate), Redraw);
    }

    protected override void OnPreOpen()
    {
        var dots = Model.RedPointDic;
        Model.SelectedNow = dots.Keys.FirstOrDefault(day => dots[day].state == RedPointState.GetReward, Model.DayNow);
        if (Campaigns.TryGetOperationTime(Operation.LoginReward, out var record))
            m_Time.Text = record.DisplayDays();
        m_ScrollerController_1.Refresh();
        foreach (int day in Model.WeekPartyDayDic.Keys) m_ScrollerController_1.AddCell(ScrollerDataType.Header, day);
        m_ScrollerController_1.Restart();
        ShowTasks();
        if (Model.SelectedNow > 2) m_ScrollerController_1.JumpIndex(Model.SelectedNow);
    }

    void OnStart(Operation type, int state) { if (type == Operation.LoginReward) Redraw(); }
    void OnDay(int when) { if (Campaigns.BeginsDay(Operation.LoginReward, when)) Redraw(); }

    void Redraw()
    {
        Model.GetDayNow();
        m_ScrollerController_1.m_Scorller.RefreshVisible();
        m_ScrollerController_2.m_Scorller.RefreshVisible();
    }

    void Choose(int day)
    {
        if (Model.SelectedNow == day) return;
        Model.SelectedNow = day;
        m_ScrollerController_1.m_Scorller.RefreshVisible();
        ShowTasks();
    }

    void ShowTasks()
    {
        ToAddSorting();
        m_ScrollerController_2.Refresh();
        foreach (int id in SortList) m_ScrollerController_2.AddCell(ScrollerDataType.Header, id);
        m_ScrollerController_2.Restart();
    }

    /// <summary>What can be taken first, what is done last.</summary>
    void ToAddSorting()
    {
        int day = Model.SelectedNow;
        SortList =
        [
            .. (Model.WeekPartyDayDic.GetValueOrDefault(day)?.TemplateList ?? [])
                .Where(id => LoginRewardConfig.Get(id) is { } row && IsThere(row, day))
                .OrderByDescending(id => Model.IsClaimable(day, id))
                .ThenBy(id => Model.GetRewardNumber(day, id) >= Model.WeekPartyActionDic.GetValueOrDefault(id)?.TotalTimes)
                .ThenBy(static id => LoginRewardConfig.Get(id)!.order),
        ];
    }

    /// <summary>Some things can only be done on days that have them.</summary>
    static bool IsThere(LoginRewardConfig row, int day)
    {
        if (row.DailyQusetId == 0 || !Campaigns.TryGetOperationTime(Operation.LoginReward, out var record)) return row.DailyQusetId == 0;
        int weekday = (int)record.startDate.AddDays(day).AddSeconds(0).DayOfWeek;
        return ModelCenter.Instance.GetModel<DailyQuestModel>().GetQuestByWeekTime(weekday).Values.Any(quests => quests.Contains(row.DailyQusetId));
    }
}

/// <summary>A day of them.</summary>
public class LogInDayNumber : CellView
{
    ImageEx m_DayNumberImage;
    TreeObject m_SelectedImage, m_Obj1, m_Obj2;
    Label m_DayText1, m_DayText2;
    RedpointBehaviour m_RedPoint;

    public PressButton? DayNumberBtn => Get<PressButton>();

    public void SetInDayNumber(int day, int clockDayNow, Action<int> choose)
    {
        var model = ModelCenter.Instance.GetModel<LoginRewardModel>();
        m_RedPoint.redpointId = model.RedPointDic.GetValueOrDefault(day)?.id ?? 0;
        bool isComing = day > model.DayNow;
        m_SelectedImage.Active = day == clockDayNow;
        m_DayNumberImage.gray = isComing;
        (m_Obj1.Active, m_Obj2.Active) = (!isComing, isComing);
        m_DayText1.Text = m_DayText2.Text = $"{day + 1}";
        DayNumberBtn.SetListener(() => choose(day));
    }
}

/// <summary>Something to do on the chosen day.</summary>
public class EntryInformationCell : CellView
{
    CommonItemBaisc m_ItemCell;
    Label m_Text1, m_Text2, m_BtnText;
    PressButton m_Btn;
    UIEffect m_Effect;
    TreeObject m_Miss, m_Reach, m_Draw;

    static LoginRewardModel Model => ModelCenter.Instance.GetModel<LoginRewardModel>();

    public void GetDisplayInformation(int id)
    {
        int day = Model.SelectedNow;
        if (LoginRewardConfig.Get(id) is not { } row) { DebugEx.LogError("登录奖励表没有此ID" + id); return; }
        if (!Model.WeekPartyActionDic.TryGetValue(id, out var task)) { DebugEx.LogError("登录条目字典查无次ID" + id); return; }
        m_Text1.Text = row.Description;
        m_Text2.Text = Model.IsFinished(day, id) ? Language.Get("OSA_4") : Progress(row, task, day);
        if (Model.GetLoginrewardItemList(day, task.ItemJson) is [var gift, ..])
        {
            m_ItemCell.Init(new(gift.ItemID, true, (ulong)gift.ItemCnt));
            m_ItemCell.button.SetListener(() => ItemTipUtility.Show(gift.ItemID));
        }
        ShowAct(day, id, row);
    }

    static string Progress(LoginRewardConfig row, WeekPartyActionClass task, int day)
    {
        int done = Model.GetCarryOutNum(day, task.TemplateID), single = task.SingleTimes;
        if (row.SpecialDisplayType == 1) return done < 1 ? "0/1" : "1/1";
        return $"{(Model.IsClaimable(day, task.TemplateID) ? single : single == 0 ? done : done % single)}/{single}";
    }

    /// <summary>Today there is a way to do it; on days that are past it was done, taken or missed.</summary>
    void ShowAct(int day, int id, LoginRewardConfig row)
    {
        bool now = !OperationTimeHepler.Instance.SatisfyAdvanceCondition(Operation.LoginReward) && day <= Model.DayNow, today = day == Model.DayNow;
        bool waits = now && Model.IsClaimable(day, id), finished = Model.IsFinished(day, id);
        m_Btn.SetActive(waits || (now && today && !finished));
        m_Miss.Active = false;
        m_Draw.Active = now && !waits && finished;
        m_Reach.Active = now && !today && !waits && !finished;
        m_BtnText.Text = Language.Get(waits ? "RealmPractice109" : "RealmPractice108");
        if (waits) m_Effect.Play(); else m_Effect.Stop();
        m_Btn.SetListener(() => { if (waits) Claim(day, id); else WindowJumpMgr.Instance.WindowJumpTo((JumpUIType)row.jump); });
    }

    static void Claim(int day, int id)
    {
        if (Model.IsOpenFeatures()) Model.SendGetWeekParty(day, id);
        else SysNotifyMgr.Instance.ShowTip("SevenDayOver2");
    }
}
