namespace Vexal.UI;

/// <summary>Invitations from other teams. The player can accept one of them. The others are simply dropped.</summary>
public class TeamInvitationWin : Window
{
    ScrollerController m_InvitationScroll;
    PressButton m_Confirm;

    static TeamModel Model => TeamModel.Instance;

    protected override void AddListeners()
    {
        m_InvitationScroll.OnRefreshCell += static (_, cell) => ((TeamPersonCell)cell).Show(Model.invitations[cell.index]);
        m_Confirm.AddListener(AcceptInvitation);
        ListenWhileOpen(Model, nameof(TeamModel.invitationsChangeEvent), Fill);
        ListenWhileOpen(Model, nameof(TeamModel.selectedInvitationChangeEvent), OnSelected);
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
        m_InvitationScroll.Fill(Model.invitations.Count, static cell => Model.currentSelectedInvitation = Model.invitations[cell.index].playerId);
        // This draws the rows again, so the list must already have its new length.
        if (Model.invitations is [var first, ..]) Model.currentSelectedInvitation = first.playerId;
    }

    void OnSelected(int player) => m_InvitationScroll.m_Scorller.RefreshVisible();

    void AcceptInvitation()
    {
        Model.RequestAcceptInvitation(Model.currentSelectedInvitation);
        CloseClick();
    }
}
