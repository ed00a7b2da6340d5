namespace Vexal.UI;

/// <summary>List of all guilds. A hero without a guild can apply to one or found his own. A member can leave his guild here.</summary>
public class FairyApplyWin : Window
{
    const int None = -1, GuildFunction = FuncIds.Guilds, Leader = 3, JoinAchievement = 31;
    const string ListChangedNotice = "jiazu_dravi_671654";

    PressButton requestBtn, joinBtn, createBtn, searchBtn, exitBtn;
    TextEntry searchInput;
    ScrollerController fairyListCtrl;
    TreeObject m_Nobody;

    string searchText = "";
    /// <summary>
    /// Number of guilds with members, before a search. Below them the list shows prepared guilds, which have a name but no members yet.
    /// </summary>
    int m_RecordFairyCount;

    static FairyModel Model => FairyModel.Instance;
    static PlayerFairyData Guild => PlayerDatas.Instance.fairyData;
    static void Tip(string key, params object[] values) => ServerTipDetails.DisplayNormalTip(Language.Get(key, values));
    static void ShowNotice(string key) => SysNotifyMgr.Instance.ShowTip(key);
    static void Send(GameNetPackBasic request) => GameNetSystem.Instance.SendInfo(request);

    protected override void AddListeners()
    {
        requestBtn.AddListener(Request);
        joinBtn.AddListener(Join);
        createBtn.AddListener(Create);
        searchBtn.AddListener(Search);
        exitBtn.AddListener(Exit);
        searchInput.Entered.Add(Search);
        fairyListCtrl.OnRefreshCell += static (_, cell) => ((FairyViewCell)cell).Display();
    }

    protected override void OnPreOpen()
    {
        Guild.OnRefreshFairyList += OnPageReceived;
        Guild.OnRefreshFairyInfo += ShowButtons;
        Guild.OnRefreshFairyMine += OnRefreshFairyMine;
        Guild.OnRefreshFairySearch += OnSearchResult;
        SysNotifyMgr.Instance.sysNotifyEvent += OnNotice;
        Model.fakeFairyUpdateEvent += OnGuildsChanged;
        Model.fairyCreateTimesUpdate += OnGuildsChanged;
        searchInput.Text = "";
        Guild.ClearFairyList();
        ReloadList();
        ShowButtons();
        if (AchievementGoto.achievementType == JoinAchievement) Clock.AlarmAfter(0.5, ShowGuide);
    }

    protected override void OnPreClose()
    {
        Guild.OnRefreshFairyList -= OnPageReceived;
        Guild.OnRefreshFairyInfo -= ShowButtons;
        Guild.OnRefreshFairyMine -= OnRefreshFairyMine;
        Guild.OnRefreshFairySearch -= OnSearchResult;
        if (SysNotifyMgr.IsValid()) SysNotifyMgr.Instance.sysNotifyEvent -= OnNotice;
        Model.fakeFairyUpdateEvent -= OnGuildsChanged;
        Model.fairyCreateTimesUpdate -= OnGuildsChanged;
    }

    void ReloadList()
    {
        (Model.page, Model.presentFairy) = (0, None);
        Model.OnSearchPageList();
        Model.fairyList.Clear();
        Rebuild();
        fairyListCtrl.JumpIndex(0);
    }

    void ShowGuide()
    {
        if (IsShown && !Guild.HasFairy) AchievementGuideEffectPool.Require(1, Model.fairyList.Count > 0 ? joinBtn : createBtn);
    }

    void ShowButtons()
    {
        foreach (var button in (PressButton[])[requestBtn, joinBtn, createBtn]) button.SetActive(!Guild.HasFairy);
        exitBtn.SetActive(Guild.HasFairy);
    }

    void Rebuild() => Fill(isSearch: false);

    void Fill(bool isSearch)
    {
        fairyListCtrl.Refresh();
        for (int i = 0; i < Model.fairyList.Count; i++) fairyListCtrl.AddCell(ScrollerDataType.Normal, i, OnGuildClicked);
        int memberGuildCount = isSearch
            ? m_RecordFairyCount : Model.fairyList.Count,
            preparedCount = Math.Clamp(Model.fakeFairyCount - memberGuildCount, 0, Model.fakeFairyIds.Count);
        for (int i = 0; i < preparedCount; i++)
            if (FairyViewCell.GetPreparedName(i) is { } name && (!isSearch || name.Contains(searchText, StringComparison.OrdinalIgnoreCase)))
                fairyListCtrl.AddCell(ScrollerDataType.Normal, FairyModel.FakeFairyStartIndex + i, OnGuildClicked);
        fairyListCtrl.Restart();
        m_Nobody.Active = fairyListCtrl.GetNumberOfCells() == 0;
    }

    void OnGuildClicked(CellView cell)
    {
        Model.presentFairy = Model.presentFairy == cell.index ? None : cell.index;
        fairyListCtrl.m_Scorller.RefreshVisible();
    }

    void OnPageReceived()
    {
        UpdateList(Guild.GetFairyListByPage(Model.page) ?? [], replaceAll: Model.page == 0);
        Rebuild();
        ShowButtons();
    }

    void OnSearchResult()
    {
        UpdateList(Guild.GetSearchFairy(), replaceAll: true);
        Fill(isSearch: true);
        fairyListCtrl.JumpIndex(0);
    }

    /// <summary>The selected guild stays selected, even if its position has changed.</summary>
    static void UpdateList(List<PlayerFairyData.FairyData> guilds, bool replaceAll)
    {
        uint selectedId = Model.fairyList.ElementAtOrDefault(Model.presentFairy)?.FamilyID ?? 0;
        if (replaceAll) Model.fairyList.Clear();
        Model.fairyList.AddRange(guilds);
        Model.presentFairy = selectedId == 0 ? None : Model.fairyList.FindIndex(guild => guild.FamilyID == selectedId);
    }

    void OnRefreshFairyMine()
    {
        if (Guild.HasFairy) return;
        ReloadList();
        ShowButtons();
    }

    void OnNotice(string key, List<object?> values) { if (key == ListChangedNotice) RequestShortList(); }

    /// <summary>Another player has founded or dissolved a guild.</summary>
    void OnGuildsChanged()
    {
        Fill(Guild.IsSearching);
        if (!Guild.IsSearching) RequestShortList();
    }

    /// <summary>Requests the list again, unless it has several pages.</summary>
    static void RequestShortList() { if (Model.fairyList.Count < PlayerFairyData.PageCnt) Model.OnSearchPageList(); }

    void Search()
    {
        if (searchInput.Text.Length == 0) { ReloadList(); return; }
        searchText = searchInput.Text;
        if (!Guild.IsSearching) m_RecordFairyCount = Model.fairyList.Count;
        Send(new C0F0D_tagCSearchFamily { Msg = searchText });
    }

    static bool CheckLv()
    {
        int level = FuncOpenLVConfig.Get(GuildFunction)?.LimitLV ?? 0;
        if (PlayerDatas.Instance.baseData.LV >= level) return true;
        Tip("L1106", level);
        return false;
    }

    static void Create() { if (CheckLv()) WindowCenter.Instance.Open<FairyCreateWin>(); }

    /// <summary>Founds a prepared guild: the hero becomes its first member and leader.</summary>
    static void FoundPreparedGuild(int preparedIndex)
    {
        if (FairyViewCell.GetPreparedName(preparedIndex) is { } name)
            Send(new CA404_tagCGPyCreatFamily { Name = name, FakeID = (ushort)Model.fakeFairyIds[preparedIndex] });
    }

    /// <summary>Guilds with members are preferred. Otherwise two friends who join at the same time would each lead an empty guild.</summary>
    static void Join()
    {
        if (!CheckLv()) return;
        if (Model.HasOpenGuild) Send(new CA411_tagCGOneKeyJoinFamily());
        else if (Model.fakeFairyIds.Count > 0) FoundPreparedGuild(0);
        else if (Model.fairyList.Count > 0) Send(new CA411_tagCGOneKeyJoinFamily());
        else if (NewBieCenter.Instance.inGuiding) Create();
        else ShowNotice("NoneFairy");
    }

    static void Request()
    {
        if (!CheckLv()) return;
        if (Model.presentFairy >= FairyModel.FakeFairyStartIndex) { FoundPreparedGuild(Model.presentFairy - FairyModel.FakeFairyStartIndex); return; }
        if (Model.fairyList.ElementAtOrDefault(Model.presentFairy) is not { } guild) Tip("L1016");
        else if (FamilyConfig.Get(guild.FamilyLV) is { } level && guild.MemberCount >= level.memberCnt) Tip("L1017");
        else if (Model.FairyRequested((int)guild.FamilyID)) ShowNotice("FairyRequested");
        else Send(new CA602_tagCGRequesJoinFamily { AddFamilyID = guild.FamilyID });
    }

    static void Exit()
    {
        if (!AuctionModel.Instance.SatisfyQuitFairy((int)PlayerDatas.Instance.PlayerId)) ShowNotice("Paimai8");
        else if (Guild.fairy is not { } guild) return;
        else if (Guild.mine is { FamilyLV: Leader } && guild.Member.Count > 1) Tip("L1018");
        else ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("ExitFamily", guild.FamilyName),
            Language.Get("Guild_Leave"), null, static yes => { if (yes) Send(new C0F0A_tagCLeaveFamily()); });
    }
}

/// <summary>A row of the list. It shows a guild, or a prepared guild, which is only a name until a hero founds it.</summary>
public class FairyViewCell : CellView
{
    const int Medals = 3;

    Picture m_SelectImg;
    ImageEx m_RankImg, m_RealmImg;
    Label m_RankTxt, m_FairyNameTxt, m_FairyLeaderNameTxt, m_FairyLvTxt, m_FairyMemberCntTxt, m_FairyGradeTxt, m_FightPower;

    static FairyModel Model => FairyModel.Instance;
    static PlayerFairyData Guild => PlayerDatas.Instance.fairyData;

    /// <summary>Null if the client has no name for the prepared guild.</summary>
    internal static string? GetPreparedName(int preparedIndex) =>
        Model.fakeFairyIds.ElementAtOrDefault(preparedIndex) is > 0 and var id ? Model.fakeFairyNames.ElementAtOrDefault(id - 1) : null;

    public void Display()
    {
        m_SelectImg.SetActive(Model.presentFairy == index);
        if (index >= FairyModel.FakeFairyStartIndex) ShowPrepared(index - FairyModel.FakeFairyStartIndex);
        else if (Model.fairyList.ElementAtOrDefault(index) is { } guild) Show(guild);
    }

    void Show(PlayerFairyData.FairyData guild)
    {
        ShowRank(index);
        bool isOwn = Guild is { HasFairy: true, fairy: { } mine } && mine.FamilyID == guild.FamilyID;
        m_FairyNameTxt.Text = UIHelper.AppendColor(isOwn ? TextColType.Green : TextColType.NavyBrown, guild.FamilyName, true);
        m_FairyLeaderNameTxt.Text = guild.leaderName;
        GuildTexts.ShowRealm(m_RealmImg, guild.OfficialRank);
        m_FairyLvTxt.Text = $"{guild.FamilyLV}";
        ShowMembers(guild.MemberCount, guild.FamilyLV);
        m_FairyGradeTxt.Text = guild.WarRank != 0 ? FairyModel.GetFairyGradeLabel((int)guild.WarRank) : "";
        m_FightPower.Text = UIHelper.ReplaceLargeNum(guild.totalFightPower);
        RequestNextPage();
    }

    void ShowPrepared(int preparedIndex)
    {
        ShowRank(Model.fairyList.Count + preparedIndex);
        m_FairyNameTxt.Text = UIHelper.AppendColor(TextColType.NavyBrown, GetPreparedName(preparedIndex) ?? "", true);
        (m_FairyLeaderNameTxt.Text, m_FairyLvTxt.Text) = ("", "1");
        m_FairyGradeTxt.Text = m_FightPower.Text = "";
        m_RealmImg.SetActive(false);
        ShowMembers(0, 1);
    }

    void ShowRank(int rankIndex)
    {
        m_RankImg.SetActive(rankIndex < Medals);
        m_RankTxt.SetActive(rankIndex >= Medals);
        if (rankIndex < Medals) m_RankImg.SetSprite(rankIndex switch { 0 => "Rank_First", 1 => "Rank_Second", _ => "Rank_Third" });
        m_RankTxt.Text = $"{rankIndex + 1}";
    }

    void ShowMembers(int count, int level) { if (FamilyConfig.Get(level) is { } row) m_FairyMemberCntTxt.Text = $"{count}/{row.memberCnt}"; }

    /// <summary>Requests the next page when the player has reached the middle of the current one.</summary>
    void RequestNextPage()
    {
        int first = Model.page * PlayerFairyData.PageCnt;
        if (Guild.IsSearching || index < first + PlayerFairyData.PageCnt / 2 || Model.fairyList.Count < first + PlayerFairyData.PageCnt) return;
        Model.page++;
        Model.OnSearchPageList();
    }
}
