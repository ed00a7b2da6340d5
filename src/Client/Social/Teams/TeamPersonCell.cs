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
        void SetButton(PressButton button, Action? action)
        {
            button.SetActive(action is not null);
            if (action is not null) button.SetListener(action);
        }
        SetButton(m_Accept, accept);
        SetButton(m_Reject, reject);
        SetButton(m_Invite, invite);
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
        var target = invitation.mission.mapId == TeamMission.CURRENTMAP_MISSION ? Language.Get("Team_CaptainsMap")
            : TeamTargets.GetName(invitation.mission);
        SetButtons(null, null, null, target, invitation.playerId == Model.currentSelectedInvitation);
    }

    public void Show(FriendPlayer player, Action invite)
    {
        Show(player.PlayerName, player.Job, player.LV, player.RealmLV);
        SetButtons(null, null, invite);
    }

    public void Show(FriendPlayer player, Action accept, Action reject)
    {
        Show(player.PlayerName, player.Job, player.LV, player.RealmLV);
        SetButtons(accept, reject, null);
    }

    public void Show(TeamInvite invite)
    {
        Show(invite.playerName, invite.job, invite.playerLevel, invite.realm);
        SetButtons(null, null, () => Model.RequestInviteJoinTeam(invite.playerId));
    }
}
