using System.Globalization;

namespace Vexal.UI;

/// <summary>Timed searches for items. Each costs activity points and takes an hour. The hero gains experience while a search runs.</summary>
public class ActivityPlaceWin : Window
{
    const int SearchExpSource = 9, Idle = 0, Searching = 1, Claimable = 2;

    PressButton m_Main, m_FinishNow;
    Label m_FinishPrice;
    TreeObject m_SearchContainer;
    TexturePicture m_Hero;
    ScrollerController m_Rewards;
    ExperienceHYXL m_NewExperience;
    Label m_MainText, m_SearchCount, m_CountDown, m_Count, m_NoReward, m_UsablePoint, m_YesterdayExp, m_TodayExp, m_PerMinute, m_Words;

    int OneTimes, useActivity, maxCnt, ButtonModel;
    /// <summary>Formula for the experience per second. Key: the highest level for which it holds.</summary>
    readonly SortedDictionary<int, string> ExpFormulaDict = [];

    static DailyQuestModel Model => DailyQuestModel.Instance;
    static HB027_tagMCActivityPlaceInfo Info => Model.ActivityPlaceInfo;

    protected override void BindController()
    {
        var rules = FuncConfigConfig.Get("ActivityPlace");
        useActivity = Numbers.ReadOr<int>(rules?.Numerical2);
        OneTimes = Numbers.ReadOr<int>(rules?.Numerical3);
        maxCnt = Numbers.ReadOr<int>(rules?.Numerical4);
        string[] cells = [.. (FuncConfigConfig.Get("ActivityPlaceExp")?.Numerical2 ?? "").Split(',')
            .Select(static cell => cell.Trim('"', ' ', '[', ']'))];
        for (int i = 0; i + 1 < cells.Length; i += 2) ExpFormulaDict[Numbers.ReadOr<int>(cells[i])] = cells[i + 1];
    }

    protected override void AddListeners()
    {
        m_Main.AddListener(OnMainButton);
        m_FinishNow.AddListener(static () => WindowCenter.Instance.Open<FastFinishWin>());
        m_Rewards.OnRefreshCell += static (_, cell) => ((ActivityPlaceCell)cell).Display(cell.info!.Value);
    }

    protected override void OnPreOpen()
    {
        Model.ActivityPlaceInfoEvent += Display;
        Model.usableActivePointUpdateEvent += ShowFindCountSys;
        PlayerMainDate.Event_Experience += OnExperience;
        PlayerDatas.Instance.playerDataRefreshEvent += OnRefreshPlayerInfo;
        Display();
        QueryExp();
    }

    protected override void OnAfterOpen() => UI3DModelExhibition.Instance.ShowSitDownPlayer(m_Hero, PlayerDatas.Instance.baseData.Job);

    protected override void OnPreClose()
    {
        Model.ActivityPlaceInfoEvent -= Display;
        Model.usableActivePointUpdateEvent -= ShowFindCountSys;
        PlayerMainDate.Event_Experience -= OnExperience;
        PlayerDatas.Instance.playerDataRefreshEvent -= OnRefreshPlayerInfo;
        UI3DModelExhibition.Instance.StopShow();
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        ShowDownTime();
    }

    static void QueryExp() => GameNetSystem.Instance.SendInfo(new CB029_tagCMActivityPlaceQuery());

    void OnExperience(int source, int hundredMillions, int units)
    {
        if (source != SearchExpSource) return;
        QueryExp();
        m_NewExperience.Begin(hundredMillions * 100_000_000L + units);
    }

    void OnRefreshPlayerInfo(PlayerDataType type) { if (type == PlayerDataType.LV) ShowExpPerMinute(); }

    static string FormatLarge(uint points, uint exp) => UIHelper.ReplaceLargeNum(points * 100_000_000ul + exp);

    void Display()
    {
        m_YesterdayExp.Text = Language.Get("ActivityPlaceExp1", FormatLarge(Info.YestordayExpPoint, Info.YestordayExp));
        m_TodayExp.Text = Language.Get("ActivityPlaceExp2", FormatLarge(Info.TodayExpPoint, Info.TodayExp));
        ShowExpPerMinute();
        m_SearchContainer.Active = Info.PlaceCount > 0;
        m_FinishNow.SetActive(Info.PlaceCount > 0);
        m_FinishPrice.Text = FastFinishWin.PriceOfOneHour;
        m_SearchCount.Text = Language.Get("ActivityPlaceFinding", Info.PlaceCount);
        ShowDownTime();
        ShowRewards();
        ShowMainButton(Info.RewardCount > 0 ? Claimable : Info.PlaceCount > 0 ? Searching : Idle);
    }

    void ShowRewards()
    {
        bool hasRewards = Info.RewardCount > 0;
        m_NoReward.SetActive(!hasRewards);
        m_Rewards.SetActive(hasRewards);
        if (!hasRewards) return;
        m_Rewards.Refresh();
        int index = 0;
        foreach (int[] item in RecordReading.TryParse(Info.RewardInfo) is { } found ? RecordReading.ReadLenient<int[][]>(found) ?? [] : [])
            m_Rewards.AddCell(ScrollerDataType.Header, index++, null, new CellInfo { infoInt1 = item[0], infoInt2 = item[1] });
        m_Rewards.Restart();
    }

    /// <summary>Above the highest level in the table the hero gains no experience.</summary>
    void ShowExpPerMinute()
    {
        int level = PlayerDatas.Instance.baseData.LV;
        var formula = ExpFormulaDict.FirstOrDefault(one => one.Key >= level).Value;
        double second = formula is null ? 0 : Equation.Calculate<double>(formula, ("lv", level), ("reExp", PlayerLVConfig.Get(level)?.ReExp ?? 0));
        m_PerMinute.Text = Language.Get("ActivityPlaceExp3", UIHelper.ReplaceLargeNum(Math.Floor(second * 60)));
    }

    void ShowMainButton(int modelType)
    {
        ButtonModel = modelType;
        m_MainText.Text = Language.Get(modelType switch
        {
            Claimable => "DeedLine_Take", Searching => "ActivityPlaceFinding3", _ => "ActivityPlaceFinding1",
        });
        ShowFindCountSys();
    }

    void ShowFindCountSys()
    {
        m_Words.Text = Language.Get("ActivityPlace_Words", useActivity);
        m_UsablePoint.Text = Model.usableActivePoint.ToString(CultureInfo.InvariantCulture);
        m_Count.Text = ButtonModel == Claimable ? Language.Get("ActivityPlaceFinding6", Info.RewardCount)
            : Language.Get("ActivityPlaceFinding5", useActivity);
    }

    void ShowDownTime()
    {
        if (Info.PlaceCount == 0) return;
        double left = OneTimes - (TimeUtility.ServerNow - TimeUtility.GetTime(Info.StartTime)).TotalSeconds;
        m_CountDown.Text = TimeUtility.SecondsToHMS((int)Math.Max(0, left));
    }

    void OnMainButton()
    {
        if (ButtonModel == Claimable)
            GameNetSystem.Instance.SendInfo(new CA504_tagCMPlayerGetReward { RewardType = (byte)GotServerRewardType.Def_RewardType_ActivityPlace });
        else StartSearches(confirmed: ButtonModel == Searching ? 0 : 1);
    }

    /// <summary>
    /// Starts as many searches as points and free places allow. The player must confirm their number. It can change while he reads the question,
    /// because the hero goes on earning points and midnight resets them. He is then asked again.
    /// </summary>
    /// <param name="confirmed">Number of searches to which the player has agreed.</param>
    void StartSearches(int confirmed)
    {
        int possible = Math.Min(Model.usableActivePoint / Math.Max(1, useActivity), maxCnt - Info.RewardCount - Info.PlaceCount);
        if (Model.usableActivePoint < useActivity) SysNotifyMgr.Instance.ShowTip("DailyquestNothingToGet");
        else if (possible <= 0) SysNotifyMgr.Instance.ShowTip("ActivityPlaceFull");
        else if (possible == confirmed) GameNetSystem.Instance.SendInfo(new CB027_tagCMActivityPlaceStart());
        else ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("ActivityPlaceFinding2", possible * useActivity, possible),
            ok => { if (ok) StartSearches(possible); });
    }
}

/// <summary>An item that a search has found.</summary>
public class ActivityPlaceCell : CellView
{
    ItemCell m_Item;

    public void Display(CellInfo item)
    {
        m_Item.Init(new ItemCellModel(item.infoInt1, true, (ulong)item.infoInt2));
        m_Item.button?.SetListener(() => ItemTipUtility.Show(item.infoInt1));
    }
}
