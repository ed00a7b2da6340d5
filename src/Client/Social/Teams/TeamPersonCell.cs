namespace Vexal.UI;

/// <summary>A player in one of the team lists, with the buttons for his entry.</summary>
public class TeamPersonCell : CellView
{
    PlayerPortrait m_Face;
    Label m_PlayerName, m_Job, m_Mission;
    TreeObject m_Selected;
    PressButton m_Accept, m_Reject, m_Invite;

    static TeamModel Model => TeamModel.Instance;

    /// <param name="job">0 if the job is unknown.</param>
    void Show(string name, int job, int level, int realm)
    {
        m_Face.Show(job, realm);
        var jobText = job == 0 ? "" : $"{OccupationNameConfig.GetOccupationName(job)}, ";
        (m_PlayerName.Text, m_Job.Text) = (name, jobText + Language.Get("Z1024", level));
    }

    void SetButtons(Action? accept, Action? reject, Action? invite, string targetText = "", bool selected = false)
    {
        void Set(PressButton button, Action? deed)
        {
            button.SetActive(deed is not null);
            if (deed is not null) button.SetListener(deed);
        }
        Set(m_Accept, accept);
        Set(m_Reject, reject);
        Set(m_Invite, invite);
        (m_Mission.Text, m_Selected.Active) = (targetText, selected);
    }

    public void Show(TeamApplication application)
    {
        Show(application.playerName, application.job, application.playerLevel, application.realm);
        SetButtons(() => Model.RequestAcceptApplication(application.playerId), () => Model.RequestRejectApplication(application.playerId), null);
    }

    public void Show(TeamInvitation invitation)
    {
        Show(invitation.playerName, invitation.job, invitation.level, invitation.realm);
        SetButtons(null, null, null, TeamTargets.GetName(invitation.mission), invitation.playerId == Model.currentSelectedInvitation);
    }

    public void Show(FriendPlayer player, Action ask)
    {
        Show(player.PlayerName, player.Job, player.LV, player.RealmLV);
        SetButtons(null, null, ask);
    }

    public void Show(FriendPlayer player, Action yes, Action no)
    {
        Show(player.PlayerName, player.Job, player.LV, player.RealmLV);
        SetButtons(yes, no, null);
    }

    public void Show(TeamInvite invite)
    {
        Show(invite.playerName, invite.job, invite.playerLevel, invite.realm);
        SetButtons(null, null, () => Model.RequestInviteJoinTeam(invite.playerId));
    }
}
