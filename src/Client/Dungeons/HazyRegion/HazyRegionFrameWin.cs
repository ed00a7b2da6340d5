namespace Vexal.UI;

/// <summary>The hazy region. Before it is opened the window shows its conditions, afterwards a picture with today's incidents.</summary>
public class HazyRegionFrameWin : Window
{
    PressButton m_Open, m_Buy, m_Auto, m_Back, m_GetPoints;
    TreeObject m_Entrance, m_Region, m_AutoOn;
    Label m_Runs, m_Points, m_Hours, m_Level, m_Energy, m_BackText;
    SmoothSlider m_EnergyBar;
    RewardPreviewGroup m_Finds;
    HazyIncidentMark[] m_Marks = [];
    HazyRegionIncidentPanel m_Incident;

    /// <summary>The selected incident. It is static, so that it is still selected when the hero returns.</summary>
    static int selectedIncident;

    static HazyRegionModel Model => HazyRegionModel.Instance;
    static DailyQuestModel Daily => DailyQuestModel.Instance;

    protected override void AddListeners()
    {
        m_Open.AddListener(OpenRegion);
        m_Buy.AddListener(static () => WindowCenter.Instance.Open<HazyRegionBuyTimesWin>());
        m_Auto.AddListener(static () => WindowCenter.Instance.Open<HazyRegionAutoSetWin>());
        m_Back.AddListener(CloseRegion);
        m_GetPoints.AddListener(static () => WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.DailyQuestFunc1));
        ListenWhileOpen(Model, nameof(HazyRegionModel.onHazyRegionIncidentRefresh), Display);
        ListenWhileOpen(Model, nameof(HazyRegionModel.onHazyRegionStateRefresh), (int _) => Display());
        ListenWhileOpen(Daily, nameof(DailyQuestModel.usableActivePointUpdateEvent), DisplayEntrance);
        ListenWhileOpen(Daily, nameof(DailyQuestModel.dailyQuestProgressUpdateEvent), (int _) => DisplayEntrance());
    }

    protected override void OnPreOpen() => Display();
    protected override void OnPreClose() => UI3DModelExhibition.Instance.StopShow();

    void Display()
    {
        (m_Entrance.Active, m_Region.Active, m_AutoOn.Active) = (!Model.playing, Model.playing, Model.auto);
        if (Model.playing) DisplayRegion(); else DisplayEntrance();
    }

    void DisplayEntrance()
    {
        int left = Model.RunsLeft, total = Daily.GetDailyQuestTotalTimes(DailyQuestType.HazyRegion);
        ShowCondition(m_Runs, $"{Math.Max(0, left)} / {total}", left > 0);
        ShowCondition(m_Points, Language.Get("Hazy_Compared", Model.openActviePoint, Daily.usableActivePoint),
            Daily.usableActivePoint >= Model.openActviePoint);
        int heroLevel = PlayerDatas.Instance.baseData.LV, requiredLevel = Daily.GetDailyQuestLV(DailyQuestType.HazyRegion);
        ShowCondition(m_Level, Language.Get("Hazy_Compared", requiredLevel, heroLevel), heroLevel >= requiredLevel);
        m_Hours.Text = Daily.TryGetOpenTime(DailyQuestType.HazyRegion, out var hours) && hours.TryGetTodayNearestOpenTime(out var today)
            ? today.ToOpenTime() : Language.Get("Hazy_AllDay");
        m_Buy.SetActive(left < 1);
        m_Finds.Display(DailyQuestConfig.Get(DailyQuestType.HazyRegion)?.RewardID);
    }

    static void ShowCondition(Label label, string text, bool isMet) => (label.Text, label.Colour) =
        (text, UIHelper.GetUIColor(isMet ? TextColType.Green : TextColType.Red, true));

    void DisplayRegion()
    {
        var today = Model.GetAllIncidents();
        if (!today.Contains(selectedIncident) || IsDone(selectedIncident)) selectedIncident = today.Find(static id => !IsDone(id)) is > 0 and var next
            ? next : today.FirstOrDefault();
        for (int i = 0; i < m_Marks.Length; i++)
        {
            m_Marks[i].SetActive(i < today.Count);
            if (i < today.Count) m_Marks[i].Display(today[i], today[i] == selectedIncident, IsDone(today[i]), SelectIncident);
        }
        m_Energy.Text = $"{Model.point} / {Model.fullPoint}";
        m_EnergyBar.value = Model.fullPoint > 0 ? (float)Model.point / Model.fullPoint : 0;
        m_BackText.Text = Language.Get(Model.IsAllIncidentComplete() ? "Hazy_BackDone" : "Hazy_Back");
        m_Incident.Display(selectedIncident);
    }

    static bool IsDone(int id) => !Model.TryGetIncident(id, out var incident) || incident.state == HazyRegionModel.IncidentState.Complete;

    void SelectIncident(int id)
    {
        selectedIncident = id;
        var today = Model.GetAllIncidents();
        for (int i = 0; i < today.Count && i < m_Marks.Length; i++)
            m_Marks[i].Display(today[i], today[i] == selectedIncident, IsDone(today[i]), SelectIncident);
        m_Incident.Display(selectedIncident);
    }

    static void OpenRegion()
    {
        if (Model.GetOpenError() is not 0 and var reason) SysNotifyMgr.Instance.ShowTip($"OpenHazyRegionError_{reason}");
        else Model.SendOpenHazyRegion();
    }

    /// <summary>Closes the region. The player is asked first if incidents are left, because he can't return to them.</summary>
    static void CloseRegion()
    {
        if (Model.IsAllIncidentComplete()) Model.SendBackHazyRegion();
        else ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("Hazy_BackAsk"),
            static isYes => { if (isYes) Model.SendBackHazyRegion(); });
    }
}

/// <summary>An incident on the region's picture.</summary>
public class HazyIncidentMark : Component
{
    PressButton m_Button;
    ImageEx m_Head;
    Label m_Name;
    TreeObject m_Done, m_Chosen;

    public void Display(int id, bool isSelected, bool isDone, Action<int> onSelect)
    {
        if (HazyRegionConfig.Get(id) is not { } row) return;
        if (Owner.Get<UIRect>() is { } box) box.Anchored = new(row.position.X, row.position.Y);
        m_Head.SetSprite(NPCConfig.Get(row.npcId)?.HeadPortrait ?? "");
        m_Name.Text = row.name;
        (m_Done.Active, m_Chosen.Active) = (isDone, isSelected);
        m_Name.Colour = UIHelper.GetUIColor(isDone ? TextColType.Gray : isSelected ? TextColType.LightYellow : TextColType.White, true);
        m_Button.SetListener(() => onSelect(id));
    }
}
