namespace Vexal.UI;

/// <summary>The members of the guild and its notice.</summary>
public class FairyMemberWin : Window
{
    const int SortByOnline = 4;
    const string RedPacketWindow = "RedBagTipsWin";

    Label textFairyName, textFairyLv, textFairyMemberCnt, textFairyLeader, textFairyContribute, textFairyNotify;
    ScrollerController m_MemberControl;
    PressButton acceptBtn, openChangeBtn, applyListBtn, moneyPacketBtn, lvBtn, jobBtn, contriBtn, timeBtn;
    Picture acceptCheck;
    /// <summary>Arrows that show the sort order, one for each column.</summary>
    Picture[] m_Arrows;

    static FairyModel Model => FairyModel.Instance;
    static PlayerFairyData Guild => PlayerDatas.Instance.fairyData;
    static void Tip(string key) => ServerTipDetails.DisplayNormalTip(Language.Get(key));

    protected override void AddListeners()
    {
        acceptBtn.AddListener(ToggleAutoAccept);
        openChangeBtn.AddListener(EditNotice);
        applyListBtn.AddListener(static () =>
            { if (Guild.IsCanFunc(PlayerFairyData.LimitFunc.CanCall)) WindowCenter.Instance.Open<FairyRequestWin>(); else Tip("L1019"); });
        moneyPacketBtn.AddListener(static () => MainScreenButton.OpenWindow(RedPacketWindow));
        foreach (var (button, column) in ((PressButton, int)[])[(lvBtn, 1), (jobBtn, 2), (contriBtn, 3), (timeBtn, SortByOnline)])
            button.AddListener(() =>
            {
                Model.OnSort(column);
                ShowArrows();
                m_MemberControl.m_Scorller.RefreshVisible();
            });
        m_MemberControl.OnRefreshCell += static (_, cell) => ((FairyMemberCell)cell).Display();
    }

    protected override void OnPreOpen()
    {
        Guild.OnRefreshFairyInfo += OnRefreshFairyInfo;
        (Model.sortType, Model.up) = (SortByOnline, false);
        OnRefreshFairyInfo();
        ShowArrows();
        GameNetSystem.Instance.SendInfo(new C0F07_tagCGetFamilyInfo());
    }

    protected override void OnPreClose() => Guild.OnRefreshFairyInfo -= OnRefreshFairyInfo;

    void OnRefreshFairyInfo()
    {
        if (Guild.fairy is not { } guild) return;
        textFairyName.Text = guild.FamilyName;
        textFairyLv.Text = Language.Get("L1102") + guild.FamilyLV;
        if (FamilyConfig.Get(guild.FamilyLV) is { } level) textFairyMemberCnt.Text = $"{Language.Get("L1101")}{guild.MemberCount}/{level.memberCnt}";
        if (Guild.Leader is { } leader) textFairyLeader.Text = Language.Get("L1100") + leader.Name;
        textFairyContribute.Text = Language.Get("L1099") + guild.FamilyActiveValue;
        textFairyNotify.Text = string.IsNullOrEmpty(guild.Broadcast) ? Language.Get("GameNotice1") : Texts.Escape(guild.Broadcast);
        acceptCheck.SetActive(guild.AcceptJoin == 1);
        ShowMembers(m_MemberControl, guild, ShowMember);
        openChangeBtn.SetActive(Guild.IsCanFunc(PlayerFairyData.LimitFunc.CanNotify));
    }

    /// <summary>Lists all members in the current sort order.</summary>
    internal static void ShowMembers(ScrollerController list, PlayerFairyData.FairyData? guild, Action<CellView>? onClick)
    {
        Model.sortFairyMembers.Clear();
        Model.sortFairyMembers.AddRange(guild?.Member ?? []);
        Model.sortFairyMembers.SortStably(Model.Compare);
        list.Refresh();
        for (int i = 0; i < Model.sortFairyMembers.Count; i++)
            list.AddCell(i % 2 == 0 ? ScrollerDataType.Normal : ScrollerDataType.Header, i, onClick);
        list.Restart();
    }

    void ShowArrows()
    {
        for (int i = 0; i < m_Arrows.Length; i++)
        {
            m_Arrows[i].SetActive(i == Model.sortType - 1);
            m_Arrows[i].At.Angles = m_Arrows[i].At.Angles with { Z = Model.up ? 90 : -90 };
        }
    }

    static void ShowMember(CellView cell)
    {
        if (Model.sortFairyMembers.ElementAtOrDefault(cell.index) is not { } member || member.PlayerID == PlayerDatas.Instance.PlayerId) return;
        Model.presentChangeMember = (int)member.PlayerID;
        PlayerDetails.ShowPlayerDetails((int)member.PlayerID, static chosen =>
        {
            if (chosen != PlayerDetails.DetailType.PrivateChat) return;
            WindowCenter.Instance.Close<UnionPanel>();
            WindowCenter.Instance.Open<MainInterfaceWin>();
        }, PlayerDetails.OpenType.Fairy);
    }

    static void ToggleAutoAccept()
    {
        if (Guild.fairy is not { } guild) return;
        if (Guild.IsCanFunc(PlayerFairyData.LimitFunc.CanCall))
            GameNetSystem.Instance.SendInfo(new CA406_tagCGChangeFamilyAcceptJoinType { Type = (byte)(guild.AcceptJoin == 1 ? 0 : 1) });
        else Tip("L1019");
    }

    static void EditNotice()
    {
        if (!Guild.IsCanFunc(PlayerFairyData.LimitFunc.CanNotify)) Tip("L1019");
        else if (PlayerDatas.Instance.baseData.LV >= Model.changeNotifyLevelLimit) WindowCenter.Instance.Open<FairyChangeTipWin>();
        else SysNotifyMgr.Instance.ShowTip("jiazu_vosk_592935", Model.changeNotifyLevelLimit);
    }
}

/// <summary>A member in the list.</summary>
public class FairyMemberCell : CellView
{
    const uint OnlineState = 0, OfflineState = 1;

    Label m_NameTxt, m_LvTxt, m_DutyTxt, m_TimeTxt, m_ContributeTxt;
    ImageEx m_RealmImg;
    /// <summary>Only shown when the leader of the champion guild distributes its rewards.</summary>
    PressButton m_AllotBtn;

    static FairyModel Model => FairyModel.Instance;

    public void Display()
    {
        if (Model.sortFairyMembers.ElementAtOrDefault(index) is not { } member) return;
        bool isOwn = member.PlayerID == PlayerDatas.Instance.PlayerId;
        m_NameTxt.Text = UIHelper.AppendColor(isOwn ? TextColType.Green : TextColType.NavyBrown, member.Name, true);
        GuildTexts.ShowRealm(m_RealmImg, member.OfficialRank);
        (m_LvTxt.Text, m_ContributeTxt.Text, m_DutyTxt.Text) =
            ($"{member.LV}", $"{member.FamilyActiveValue}", GuildTexts.GetDutyName(member.FamilyLV));
        m_TimeTxt.Text = member.Exattr2 switch
        {
            OnlineState => Language.Get("L1025"),
            OfflineState => Language.Get("L1140"),
            var since => UIHelper.GetFadeTime(since) + Language.Get("L1026"),
        };
        m_AllotBtn.SetActive(Model.IsOnAllot);
        m_TimeTxt.SetActive(!Model.IsOnAllot);
        if (Model.IsOnAllot && m_AllotBtn.IfAlive() is { } allot)
            allot.SetListener(() => KingFairyModel.Instance.AllotMultipleWinAward((int)member.PlayerID));
    }
}
