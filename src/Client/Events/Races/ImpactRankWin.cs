namespace Vexal.UI;

/// <summary>Page of a ranking race: its rewards, the hero's place, activities that help, and the time left.</summary>
public class ImpactRankWin : Window
{
    const int PathsPerRow = 2;

    ScrollerController m_RankAwardCtrl, m_PromotePathCtrl;
    Label m_RankTxt, m_TotalTarget, m_TotalTargetValue;
    PressButton m_ViewRankBtn, m_RulesBtn;
    Label? m_Title, m_Line, m_ActivityCoolDown;
    bool wasClosed;

    static ImpactRankModel Model => ImpactRankModel.Instance;
    static RankModel Ranks => RankModel.Instance;
    static int SelectedRace => Model.presentSelectType;

    /// <summary>Id of the help text for a race. Races without a text of their own share number 13.</summary>
    static int GetRuleId(int race) => race switch { >= 2 and <= 6 => race + 12, 7 => 31, 8 => 38, 9 => 39, 10 => 40, 12 => 49, _ => 13 };

    protected override void BindController()
    {
        m_Title = Owner.FindDeep("Title")?.Get<Label>();
        m_Line = Owner.FindDeep("Line")?.Get<Label>();
        m_ActivityCoolDown = Owner.FindDeep("Until")?.Get<Label>();
    }

    protected override void AddListeners()
    {
        m_ViewRankBtn.AddListener(static () => ViewRanking(0));
        m_RulesBtn.AddListener(ShowRules);
        m_RankAwardCtrl.OnRefreshCell += static (_, cell) => ((ImpactRankAwardCell)cell).Display(SelectedRace, cell.index);
        m_PromotePathCtrl.OnRefreshCell += static (_, cell) => ((ImpactRankPromoteCell)cell).Display(PromotePaths, cell.index);
        ListenWhileOpen(Model, nameof(ImpactRankModel.OnSelectRankTypeEvent), Show);
        ListenWhileOpen(Model, nameof(ImpactRankModel.OnAwardGetEvent), RefreshAwards);
        ListenWhileOpen(Ranks, nameof(RankModel.onRankRefresh), OnRankRefresh);
        ListenWhileOpen(typeof(TimeUtility), nameof(TimeUtility.OnServerOpenDayRefresh), RefreshAwards);
        ListenWhileOpen(GlobalTimeEvent.Instance, nameof(GlobalTimeEvent.secondEvent), UpdateTime);
    }

    static int[] PromotePaths => [.. (Model.GetBillRankPromotePaths(SelectedRace) ?? []).Select(static way => way.x)];

    protected override void OnActived()
    {
        base.OnActived();
        Show();
    }

    void Show()
    {
        m_Title.Write(ImpactRankModel.GetName(SelectedRace));
        m_Line.Write(Language.Get("ImpactRank_Line_" + SelectedRace));
        m_RankAwardCtrl.Fill(Model.GetAllBillCfgCount(SelectedRace));
        m_RankAwardCtrl.JumpIndex(Model.CanGetAward(SelectedRace, out int waiting) ? waiting : 0);
        m_PromotePathCtrl.Fill((PromotePaths.Length + PathsPerRow - 1) / PathsPerRow);
        wasClosed = Model.IsActivityClose(SelectedRace);
        UpdateRanks();
        UpdateTime();
    }

    void RefreshAwards()
    {
        UpdateRanks();
        m_RankAwardCtrl.m_Scorller.RefreshVisible();
    }

    void OnRankRefresh(int type) { if (type == (int)Model.presentBillRankType) RefreshAwards(); }

    void UpdateRanks()
    {
        var kind = Model.presentBillRankType;
        m_TotalTarget.Text = Language.Get("OSTargetType_" + kind);
        if (Model.IsMissImpactRank(SelectedRace))
        {
            Write(m_RankTxt, Language.Get("OSCMissActivity"), false);
            Write(m_TotalTargetValue, "-", false);
            return;
        }
        bool hasPlace = Ranks.TryGetMyRank((int)kind, out int place), known = Model.TryGetOpenServerPlayerData(SelectedRace, out var playerData);
        Write(m_RankTxt, hasPlace ? $"{place}" : Language.Get(Model.IsLock(SelectedRace) ? "OSCActivityNotOpen" : "FamilyMatchUnBeOnList"), hasPlace);
        Write(m_TotalTargetValue, kind == RankType.OpenServerRealm ? RealmConfig.Get(playerData.value)?.Name ?? "-" : $"{playerData.value}", known);
    }

    static void Write(Label label, string text, bool good) =>
        (label.Text, label.Colour) = (text, UIHelper.GetUIColor(good ? TextColType.LightGreen : TextColType.NavyYellow));

    /// <summary>Updates the countdown. When the race ends, the rewards are refreshed, because the places are final then.</summary>
    void UpdateTime()
    {
        m_ActivityCoolDown.Write(TimeLeft());
        if (wasClosed == Model.IsActivityClose(SelectedRace)) return;
        wasClosed = Model.IsActivityClose(SelectedRace);
        RefreshAwards();
    }

    static string TimeLeft()
    {
        int daysUntilStart = Model.GetOpenDay(SelectedRace);
        if (Model.IsLock(SelectedRace)) return daysUntilStart == 1 ? Language.Get("OpenTomorrow") : Language.Get("OpenAfterDays", daysUntilStart);
        if (Model.IsActivityClose(SelectedRace)) return Language.Get("ActivityEnd");
        var now = TimeUtility.ServerNow;
        return Language.Get("ImpactRank_Ends",
            TimeUtility.SecondsToConsumeRebate((int)(now.Date.AddDays(Model.GetSurplusDay(SelectedRace)) - now).TotalSeconds));
    }

    internal static void ViewRanking(int start)
    {
        if (Model.IsLock(SelectedRace))
        {
            SysNotifyMgr.Instance.ShowTip("FunctionNotOpen", ImpactRankModel.GetName(SelectedRace));
            return;
        }
        Model.viewRankStartIndex = start;
        WindowCenter.Instance.Open<ImpactBillRankWin>();
    }

    static void ShowRules()
    {
        HowToPlayModel.Instance.ruleId = GetRuleId(SelectedRace);
        WindowCenter.Instance.Open<HowToPlayWin>();
    }
}

/// <summary>Reward for a place or a target, with the player who holds that place.</summary>
public class ImpactRankAwardCell : CellView
{
    const int Rare = 5;

    Label m_RankTip, m_RankIndexsText, m_NameText, m_CountText, m_NowText;
    Picture m_RankImg;
    RareItem[] m_Items;
    PressButton m_BtnGet, m_BtnBill;
    TreeObject m_ObjTop3, m_RankIndexs, m_ObjTarget, m_NoCompleteImg, m_HasGetImg;

    static ImpactRankModel Model => ImpactRankModel.Instance;

    public void Display(int race, int index)
    {
        m_Items.ShowItems(Model.GetBillAward(race, index)?.GetAwardItem(PlayerDatas.Instance.baseData.Job) ?? [], Rare);
        bool ready = Model.IsReady(race, index), forPlace = Model.GetAwardType(race, index) == ImpactRankModel.ImpactRankAwardType.Rank;
        m_BtnGet.SetActive(ready);
        m_BtnGet.SetListener(() => Model.ClaimAward(race, index));
        m_ObjTarget.Active = !forPlace;
        if (forPlace) ShowPlace(race, Model.GetRankAwardConfig(race, index)!, index, ready); else ShowTarget(race, index, ready);
    }

    void ShowPlace(int race, OSCBillRankAwardConfig row, int index, bool ready)
    {
        bool single = row.RankA == row.RankB, isClaimed = Model.IsPlaceAwardClaimed(race, index);
        (m_ObjTop3.Active, m_RankIndexs.Active) = (single, !single);
        m_HasGetImg.Active = isClaimed;
        m_NoCompleteImg.Active = false;
        m_NowText.SetActive(!Model.IsActivityClose(race) && single);
        m_BtnBill.SetActive(!single && !ready && !isClaimed);
        m_BtnBill.SetListener(() => ImpactRankWin.ViewRanking(row.RankA - 1));
        m_RankIndexsText.Text = $"{row.RankA}-{row.RankB}";
        if (!single) return;
        m_RankImg.SetSprite(RankHeadCell.medals[Math.Clamp(row.RankA, 1, RankHeadCell.medals.Length) - 1]);
        int kind = (int)Model.presentBillRankType;
        var holder = RankModel.Instance.TryGetRanks(kind, out var rows) ? rows.ElementAtOrDefault(row.RankA - 1) : null;
        m_NameText.Text = holder?.name1 ?? "-";
        m_CountText.Text = holder is null ? "-" : $"{ImpactRankModel.GetName(race)}: {RankHeadCell.FormatValue(holder, kind)}";
    }

    void ShowTarget(int race, int index, bool ready)
    {
        m_ObjTop3.Active = m_RankIndexs.Active = false;
        m_NowText.SetActive(false);
        m_BtnBill.SetActive(false);
        m_RankTip.Text =
            RichTextMgr.Analysis(Language.Get("ImpactRankCellType_Target_" + race, Model.GetTagAwardConfig(race, index)?.Condition ?? 0));
        bool isClaimed = Model.TryGetOpenServerPlayerData(race, out var playerData)
            && playerData.IsTagGet(Model.GetTagIndex(race, Model.GetBillIndex(race, index)));
        (m_HasGetImg.Active, m_NoCompleteImg.Active) = (isClaimed, !isClaimed && !ready);
    }
}

/// <summary>Two activities that help in the race.</summary>
public class ImpactRankPromoteCell : CellView
{
    WayCell[] m_WayCells;

    public void Display(int[] ways, int row) => WayCell.DisplayAll(m_WayCells, 0, [.. ways.Skip(row * m_WayCells.Length).Take(m_WayCells.Length)]);
}

/// <summary>The full ranking list with 100 places.</summary>
public class ImpactBillRankWin : Window
{
    const int PlaceCount = 100;

    ScrollerController m_RankCtrl;
    Label m_RankTypeTxt, m_CompareTitle, m_SelfRank;

    static ImpactRankModel Model => ImpactRankModel.Instance;
    static RankModel Ranks => RankModel.Instance;
    static int RankKind => (int)Model.presentBillRankType;

    protected override void AddListeners()
    {
        m_RankCtrl.OnRefreshCell += static (_, cell) => ((RankHeadCell)cell).Refresh(Row(cell.index), cell.index, RankKind);
        ListenWhileOpen(Ranks, nameof(RankModel.onRankRefresh), OnRankRefresh);
    }

    static RankData? Row(int place) => Ranks.TryGetRanks(RankKind, out var rows) ? rows.ElementAtOrDefault(place) : null;

    protected override void OnPreOpen()
    {
        m_RankTypeTxt.Text = Language.Get("OSCBillRankTitle_" + Model.presentBillRankType);
        m_CompareTitle.Text = Language.Get("OSCBillRankCompare_" + Model.presentBillRankType);
        m_RankCtrl.Fill(PlaceCount, RankPanel.OnSelectRank(Row));
        m_RankCtrl.JumpIndex(Model.viewRankStartIndex);
        ShowOwnPlace();
    }

    void OnRankRefresh(int type)
    {
        if (type != RankKind) return;
        m_RankCtrl.m_Scorller.RefreshVisible();
        ShowOwnPlace();
    }

    void ShowOwnPlace() => m_SelfRank.Text = Ranks.TryGetMyRank(RankKind, out int place) ? Language.Get("L1092", place) : Language.Get("L1045");
}
