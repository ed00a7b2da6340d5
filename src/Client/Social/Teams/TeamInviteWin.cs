namespace Vexal.UI;

/// <summary>Players whom the hero can invite: friends, guild members, or players nearby.</summary>
public class TeamInviteWin : Window
{
    ScrollerController m_InviteList;
    Label m_Title;
    TreeObject m_Nobody, m_AllInvited;
    /// <summary>True if the list had players since the window was opened. If it is empty now, all of them are invited.</summary>
    bool hadPlayers;

    static TeamModel Model => TeamModel.Instance;
    static List<TeamInvite> NonMembers => Model.invites.FindAll(static one => Model.myTeam.GetIndexOfMember(one.playerId) < 0);

    protected override void AddListeners()
    {
        m_InviteList.OnRefreshCell += static (_, cell) => ((TeamPersonCell)cell).Show(NonMembers[cell.index]);
        ListenWhileOpen(Model, nameof(TeamModel.teamInvitesUpdateEvent), ShowInvites);
        ListenWhileOpen(Model, nameof(TeamModel.myTeamRefreshEvent), Fill);
    }

    protected override void OnPreOpen()
    {
        m_Title.Text = Language.Get(Model.currentInviteType switch { TeamInviteType.NearBy => "InviteNearPlayer",
            TeamInviteType.Fairy => "InviteMember", _ => "InviteFriend" });
        hadPlayers = false;
        Fill();
    }

    void ShowInvites(TeamInviteType from) => Fill();

    void Fill()
    {
        int count = NonMembers.Count;
        hadPlayers |= count > 0;
        (m_Nobody.Active, m_AllInvited.Active) = (count == 0 && !hadPlayers, count == 0 && hadPlayers);
        m_InviteList.Fill(count);
    }
}
