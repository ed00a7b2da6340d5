namespace Vexal.UI;

/// <summary>Invitations from guilds.</summary>
public class FairyInviteWin : Window
{
    PressButton m_AllRefuseBtn;
    ScrollerController m_InviteControl;

    static FairyModel Model => FairyModel.Instance;

    protected override void AddListeners()
    {
        m_AllRefuseBtn.AddListener(static () => Model.ClearAllFairyRequest());
        m_InviteControl.OnRefreshCell += static (_, cell) => ((FairyInviteCell)cell).Display(Model.fairyRequestDict.GetAt(cell.index).Value);
    }

    protected override void OnPreOpen()
    {
        Model.UpdateFairyRequestEvent += Rebuild;
        Rebuild();
    }

    protected override void OnPreClose() => Model.UpdateFairyRequestEvent -= Rebuild;

    void Rebuild() => m_InviteControl.Fill(Model.fairyRequestDict.Count, type: ScrollerDataType.Header);
}

public class FairyInviteCell : CellView
{
    Label m_FairyNameTxt, m_LeaderNameTxt;
    PressButton m_RefuseBtn, m_AgreeBtn;

    static FairyModel Model => FairyModel.Instance;

    public void Display(FairyModel.FairyRequest invitation)
    {
        m_FairyNameTxt.Text = invitation.fairyName + Language.Get("FairySign");
        m_LeaderNameTxt.Text = Language.Get("FairyPrefix") + invitation.leaderName;
        m_RefuseBtn.SetListener(() => Model.RemoveFairyRequest(invitation.fairyId));
        m_AgreeBtn.SetListener(() => Model.AgreeFairyRequest(invitation.fairyId));
    }
}
