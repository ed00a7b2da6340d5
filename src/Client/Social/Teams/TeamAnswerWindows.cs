namespace Vexal.UI;

/// <summary>Who wants to join the hero's team.</summary>
public class TeamApplicationWin : Window
{
    ScrollerController m_ApplicationList;
    PressButton m_Clear, m_Close;
    TickBox m_AutoSwitch;

    static TeamModel Model => ModelCenter.Instance.GetModel<TeamModel>();

    protected override void AddListeners()
    {
        m_ApplicationList.OnRefreshCell += static (_, cell) => ((TeamPersonCell)cell).Show(Model.applications[cell.index]);
        m_Clear.AddListener(static () => Model.ClearAllApplications());
        m_AutoSwitch.Changed.Add(static on => Model.autoAcceptApplication = on);
        m_Close.AddListener(CloseClick);
        WhileOpen(Model, nameof(TeamModel.applicationsChangeEvent), OnChange);
    }

    protected override void OnPreOpen()
    {
        m_AutoSwitch.On = Model.autoAcceptApplication;
        Fill();
    }

    /// <summary>The last one has his answer.</summary>
    void OnChange()
    {
        Fill();
        if (Model.applications.Count == 0) CloseClick();
    }

    void Fill() => m_ApplicationList.Fill(Model.applications.Count);
}

/// <summary>Who wants the hero in his team. One of them can have him; the others are told no by silence.</summary>
public class TeamInvitationWin : Window
{
    ScrollerController m_InvitationScroll;
    PressButton m_Confirm, m_Close;

    static TeamModel Model => ModelCenter.Instance.GetModel<TeamModel>();

    protected override void AddListeners()
    {
        m_InvitationScroll.OnRefreshCell += static (_, cell) => ((TeamPersonCell)cell).Show(Model.invitations[cell.index]);
        m_Confirm.AddListener(AcceptInvitation);
        m_Close.AddListener(CloseClick);
        WhileOpen(Model, nameof(TeamModel.invitationsChangeEvent), Fill);
        WhileOpen(Model, nameof(TeamModel.selectedInvitationChangeEvent), OnSelected);
    }

    protected override void OnPreOpen()
    {
        Fill();
    }

    public override void CloseClick()
    {
        base.CloseClick();
        Model.ClearInvitations();
    }

    void Fill()
    {
        if (Model.invitations is [var first, ..]) Model.currentSelectedInvitation = first.playerId;
        m_InvitationScroll.Fill(Model.invitations.Count, static cell => Model.currentSelectedInvitation = Model.invitations[cell.index].playerId);
    }

    void OnSelected(int player) => m_InvitationScroll.m_Scorller.RefreshVisible();

    void AcceptInvitation()
    {
        Model.RequestAcceptInvitation(Model.currentSelectedInvitation);
        CloseClick();
    }
}

/// <summary>Whom the hero may invite: friends, people of his guild, or whoever is near.</summary>
public class TeamInviteWin : Window
{
    ScrollerController m_InviteList;
    Label m_Title;
    PressButton m_Close;
    TreeObject m_Nobody;

    static TeamModel Model => ModelCenter.Instance.GetModel<TeamModel>();
    static List<TeamInvite> Others => Model.invites.FindAll(static one => Model.myTeam.GetIndexOfMember(one.playerId) < 0);

    protected override void AddListeners()
    {
        m_InviteList.OnRefreshCell += static (_, cell) => ((TeamPersonCell)cell).Show(Others[cell.index]);
        m_Close.AddListener(CloseClick);
        WhileOpen(Model, nameof(TeamModel.teamInvitesUpdateEvent), ShowInvites);
        WhileOpen(Model, nameof(TeamModel.myTeamRefreshEvent), Fill);
    }

    protected override void OnPreOpen()
    {
        m_Title.Text = Language.Get(Model.currentInviteType switch { TeamInviteType.NearBy => "InviteNearPlayer",
            TeamInviteType.Fairy => "InviteMember", _ => "InviteFriend" });
        Fill();
    }

    void ShowInvites(TeamInviteType from) => Fill();

    void Fill()
    {
        int count = Others.Count;
        m_Nobody.Active = count == 0;
        m_InviteList.Fill(count);
    }
}

/// <summary>Somebody with whom the hero might go, and what can be answered.</summary>
public class TeamPersonCell : CellView
{
    PersonFace m_Face;
    Label m_PlayerName, m_Job, m_Mission;
    TreeObject m_Selected;
    PressButton m_Accept, m_Reject, m_Invite;

    static TeamModel Model => ModelCenter.Instance.GetModel<TeamModel>();

    void Show(string name, int job, int level, int realm)
    {
        m_Face.Show(job, realm);
        (m_PlayerName.Text, m_Job.Text) = (name, $"{OccupationNameConfig.GetOccupationName(job)}, {Language.Get("Z1024", level)}");
    }

    void Offer(Action? accept, Action? reject, Action? invite, string aim = "", bool selected = false)
    {
        void Set(PressButton button, Action? deed)
        {
            button.SetActive(deed is not null);
            if (deed is not null) button.SetListener(deed);
        }
        Set(m_Accept, accept);
        Set(m_Reject, reject);
        Set(m_Invite, invite);
        (m_Mission.Text, m_Selected.Active) = (aim, selected);
    }

    public void Show(TeamApplication one)
    {
        Show(one.playerName, one.job, one.playerLevel, one.realm);
        Offer(() => Model.RequestAcceptApplication(one.playerId), () => Model.RequestRejectApplication(one.playerId), null);
    }

    public void Show(TeamInvitation one)
    {
        Show(one.playerName, one.job, one.level, one.realm);
        Offer(null, null, null, TeamAims.NameOf(one.mission), one.playerId == Model.currentSelectedInvitation);
    }

    public void Show(FriendPlayer one, Action ask)
    {
        Show(one.PlayerName, one.Job, one.LV, one.RealmLV);
        Offer(null, null, ask);
    }

    public void Show(FriendPlayer one, Action yes, Action no)
    {
        Show(one.PlayerName, one.Job, one.LV, one.RealmLV);
        Offer(yes, no, null);
    }

    public void Show(TeamInvite one)
    {
        Show(one.playerName, one.job, one.playerLevel, one.realm);
        Offer(null, null, () => Model.RequestInviteJoinTeam(one.playerId));
    }
}
