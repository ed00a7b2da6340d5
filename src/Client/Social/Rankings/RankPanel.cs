namespace Vexal.UI;

/// <summary>Shows the rankings and the hero's own rank.</summary>
public class RankPanel : Window
{
    const double MinRequestSeconds = 1;
    const int FirstSubRankId = 100;

    FoldList m_RankTypeController;
    ScrollerController m_RankListController;
    Label m_RankRemind, m_MyRank;
    Label[] m_RankTitles = [];

    readonly Dictionary<int, double> requestRankTime = [];

    static RankModel Model => RankModel.Instance;

    protected override void AddListeners()
    {
        m_RankTypeController.OnChoose = static id => Model.selectRankId = id;
        m_RankTypeController.OnChooseBelow = static id => Model.selectSubRankId = id;
        m_RankListController.OnRefreshCell += (_, cell) => ((RankHeadCell)cell).Refresh(GetRow(cell.index), cell.index, Model.selectRankType);
    }

    protected override void OnPreOpen()
    {
        Model.onRankRefresh += OnRankRefresh;
        Model.selectRankIdRefresh += SelectRankIdRefresh;
        Model.selectSubRankIdRefresh += Show;
        requestRankTime.Clear();
        SetDefaultSelect();
        Show();
        m_RankTypeController.ScrollToSelected();
    }

    protected override void OnPreClose()
    {
        Model.onRankRefresh -= OnRankRefresh;
        Model.selectRankIdRefresh -= SelectRankIdRefresh;
        Model.selectSubRankIdRefresh -= Show;
    }

    /// <summary>Selects the ranking of a jump, or the first one.</summary>
    static void SetDefaultSelect()
    {
        int rankId = Model.jumpRankType, mainRankId = rankId > FirstSubRankId ? rankId / FirstSubRankId : rankId;
        Model.jumpRankType = -1;
        if (rankId == -1) mainRankId = 1;
        if (!Model.displayRanks.Contains(mainRankId)) return;
        Model.selectRankId = mainRankId;
        if (rankId > FirstSubRankId && Model.displaySubRanks.ContainsKey(mainRankId)) Model.selectSubRankId = rankId;
    }

    void SelectRankIdRefresh()
    {
        if (Model.displaySubRanks.GetValueOrDefault(Model.selectRankId) is [var first, ..]) Model.selectSubRankId = first;
        Show();
    }

    void Show()
    {
        static FoldList.Entry CreateEntry(int id) =>
            new(id, RankListConfig.Get(id)?.ListName ?? "",
            Model.displaySubRanks.GetValueOrDefault(id)?.ConvertAll(static subRankId =>
            new FoldList.Entry(subRankId, RankListConfig.Get(subRankId)?.ListName ?? "")));
        m_RankTypeController.Show(Model.displayRanks.ConvertAll(CreateEntry), Model.selectRankId, Model.selectSubRankId);
        var titles = Model.selectedRank?.RankAtt ?? [];
        for (int i = 0; i < m_RankTitles.Length; i++)
            (m_RankTitles[i].Owner.Active, m_RankTitles[i].Text) = (i < titles.Length, titles.ElementAtOrDefault(i) ?? "");
        m_RankRemind.Text = UIHelper.ReplaceNewLine(Language.Get("RankTip_" + Model.selectRankId));
        RequestRanks(Model.selectRankType);
        DisplayRanks();
    }

    /// <summary>Requests the ranking unless it was requested within the last second.</summary>
    void RequestRanks(int type)
    {
        if (requestRankTime.TryGetValue(type, out var last) && Clocks.ExactReal - last < MinRequestSeconds) return;
        Model.SendBegRank(type);
        requestRankTime[type] = Clocks.ExactReal;
    }

    void OnRankRefresh(int type) { if (type == Model.selectRankType) DisplayRanks(); }

    static RankData? GetRow(int index) => Model.TryGetRanks(Model.selectRankType, out var rows) ? rows.ElementAtOrDefault(index) : null;

    void DisplayRanks()
    {
        // Until the server has answered, it isn't known who is on the list.
        bool hasArrived = Model.TryGetRanks(Model.selectRankType, out _);
        m_RankListController.Fill(hasArrived ? Model.displayRankCount : 0, OnSelectRank(GetRow));
        m_MyRank.Text = !hasArrived ? ""
            : Model.TryGetMyRank(Model.selectRankType, out int rank) ? Language.Get("L1092", rank) : Language.Get("L1045");
    }

    /// <summary>A click on a row of any ranking shows the equipment of its player.</summary>
    internal static Action<CellView> OnSelectRank(Func<int, RankData?> getRow) => cell =>
    {
        if (getRow(cell.index) is not { } row) return;
        if (row.id == PlayerDatas.Instance.PlayerId) SysNotifyMgr.Instance.ShowTip("SeePlayer_Cannot");
        else RoleParticularModel.Instance.ViewRoleEquip((int)row.id);
    };
}

/// <summary>A row of a ranking. It may be empty if nobody has that rank yet.</summary>
public class RankHeadCell : CellView
{
    const int MedalCount = 3, CentsPerUnit = 100;
    /// <summary>The last digit of <see cref="RankData.subType"/> is the player's job.</summary>
    const int LastDigit = 10;
    const double HundredMillion = 100_000_000;

    internal static readonly string[] medals = ["Rank_First", "Rank_Second", "Rank_Third"];

    Picture rankImgBg, m_Head, realmImg;
    Label rankNumText, textName, jobText, rankWhat;
    TreeObject m_Own;

    public void Refresh(RankData? row, int rowIndex, int type)
    {
        rankImgBg.SetActive(rowIndex < MedalCount);
        rankNumText.SetActive(rowIndex >= MedalCount);
        if (rowIndex < MedalCount) rankImgBg.SetSprite(medals[rowIndex]);
        rankNumText.Text = $"{rowIndex + 1}";
        m_Own.Active = row?.id == PlayerDatas.Instance.PlayerId;
        m_Head.SetActive(row is not null);
        int job = row?.subType % LastDigit ?? 0, realm = row is null ? 0
            : (int)((RankType)type is RankType.Realm or RankType.OpenServerRealm ? row.cmpValue : row.value1);
        m_Head.SetSprite(GeneralDefine.GetOtherJobHeadPortrait(job, 0));
        realmImg.SetActive(realm > 0 && RealmConfig.Has(realm));
        realmImg.SetSprite(RealmConfig.Get(realm)?.Img ?? "");
        (textName.Text, jobText.Text, rankWhat.Text) = row is null
            ? (Language.Get("L1046"), "-", "-") : (row.name1, OccupationNameConfig.GetOccupationName(job), FormatValue(row, type));
        textName.Colour = Theme.Colour(m_Own.Active ? "goldHi" : row is null ? "dim" : "paper");
    }

    internal static string FormatValue(RankData row, int type) => (RankType)type switch
    {
        RankType.Realm or RankType.OpenServerRealm => RealmConfig.Get((int)row.cmpValue)?.Name ?? "-",
        RankType.OpenServerRecharge => $"{row.cmpValue / CentsPerUnit}",
        RankType.OfflineExp => UIHelper.ReplaceLargeNum(row.cmpValue * HundredMillion + row.cmpValue2),
        RankType.RuneTower => FormatFloor((int)row.cmpValue),
        _ => $"{row.cmpValue}",
    };

    /// <summary>The last floor of the last tower is shown as "all cleared".</summary>
    internal static string FormatFloor(int floor) => RuneTowerFloorConfig.Get(floor) is not { } row ? "-"
        : RuneTowerFloorConfig.Has(floor + 1) || RuneTowerFloorConfig.GetValues().Any(other => other.TowerId > row.TowerId)
            ? RichTextMgr.Analysis($"<Word info=runetowerfloor id={floor}/>") : Language.Get("PassedCustoms_Z");
}
