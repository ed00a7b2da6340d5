namespace Vexal.UI;

/// <summary>One tab of the daily window: the activity points with their rewards, and the activities in rows of two.</summary>
public class DayQuestDetailsWin : Window
{
    CyclicScroll m_DailyQuests;
    DailyQuestActiveSlider m_Points;
    DailyQuestHangTimeBehaviour m_HangTime;
    PressButton m_Calendar, m_LivenessReward, m_Liveness;
    TreeObject m_Nothing, m_LivenessTip;
    Label m_UsablePoint, m_LivenessTipText;

    static DailyQuestModel Model => DailyQuestModel.Instance;

    protected override void BindController()
    {
        static int ParseInt(string? text) => Numbers.ReadOr<int>(text);
        m_LivenessTipText.Text = Language.Get("DayQuestDetailsWin_Text_2", ParseInt(FuncConfigConfig.Get("ImmortalDomainActivePoint")?.Numerical3),
            ParseInt(FuncConfigConfig.Get("ActivityPlace")?.Numerical1)).Replace("</r>", "\n");
        m_LivenessTip.Active = false;
    }

    protected override void AddListeners()
    {
        m_Calendar.AddListener(static () => WindowCenter.Instance.Open<DailyQuestCalendarWin>());
        m_LivenessReward.AddListener(static () =>
        {
            Model.LivenessRewardRedPoint.state = RedPointState.None;
            WindowCenter.Instance.Open<LivenessRewardWin>();
        });
        m_Liveness.AddListener(() => { if (!m_LivenessTip.Active) StartRoutine(ShowTip()); });
        ListenWhileOpen(Model, nameof(DailyQuestModel.categoryChangeEvent), ShowQuestGroups);
        ListenWhileOpen(Model, nameof(DailyQuestModel.currentActiveValueUpdateEvent), OnUpdateUsableActivePoint);
        ListenWhileOpen(Model, nameof(DailyQuestModel.usableActivePointUpdateEvent), OnUpdateUsableActivePoint);
        // During a reconnect all activities look closed, so the list is refreshed afterwards.
        RefreshAfterReconnect(() =>
        {
            m_Points.Dispose();
            m_Points.Initialize();
            ShowQuestGroups();
        });
    }

    /// <summary>The tip disappears at the next click anywhere.</summary>
    System.Collections.IEnumerator ShowTip()
    {
        m_LivenessTip.Active = true;
        do yield return null; while (!Input.ButtonDown());
        m_LivenessTip.Active = false;
    }

    protected override void OnPreOpen()
    {
        OnUpdateUsableActivePoint();
        m_Points.Initialize();
        m_HangTime.Display();
    }

    protected override void OnActived() => ShowQuestGroups();

    protected override void OnPreClose()
    {
        m_HangTime.Dispose();
        (Model.currentDailyQuest, Model.wannaLookDailyQuest) = (0, 0);
        StopRoutines();
        m_LivenessTip.Active = false;
        m_Points.Dispose();
        m_DailyQuests.Dispose();
    }

    void OnUpdateUsableActivePoint()
    {
        m_UsablePoint.Text = $"{Model.usableActivePoint}";
        m_Points.UpdateCurrentActiveValue(Model.currentActiveValue, Model.dailyQuestTotalActiveValue);
    }

    void ShowQuestGroups()
    {
        var quests = Model.GetDailyQuests(Model.category, true);
        m_Nothing.Active = quests.Count == 0;
        int targetIndex = quests.IndexOf(Model.wannaLookDailyQuest);
        m_DailyQuests.Init(quests.Chunk(2).Select(static pair => new DailyQuestGroup.GroupData(pair[0], pair.ElementAtOrDefault(1))).ToList());
        if (targetIndex >= 0) m_DailyQuests.MoveToCenter(targetIndex / 2);
    }
}

/// <summary>A row with two activities.</summary>
public class DailyQuestGroup : ScrollItem
{
    /// <summary>Activity ids, 0 for none.</summary>
    public record struct GroupData(int data1, int data2);

    DailyQuestBehaviour m_DailyQuestBehaviour1, m_DailyQuestBehaviour2;

    public override void Display(object _data)
    {
        base.Display(_data);
        var (first, second) = (GroupData)_data;
        m_DailyQuestBehaviour1.Init(first);
        m_DailyQuestBehaviour2.Init(second);
    }

    public override void Dispose()
    {
        base.Dispose();
        m_DailyQuestBehaviour1.Dispose();
        m_DailyQuestBehaviour2.Dispose();
    }
}
