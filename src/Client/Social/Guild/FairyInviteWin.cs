namespace Vexal.UI;

/// <summary>Invitations from guilds.</summary>
public class FairyInviteWin : Window
{
    PressButton m_AllRefuseBtn;
    ScrollerController m_InviteControl;
    readonly AnsweredRows<FairyModel.FairyRequest> rows = new(static one => one.fairyId);

    static FairyModel Model => FairyModel.Instance;

    protected override void AddListeners()
    {
        m_AllRefuseBtn.AddListener(static () => Model.ClearAllFairyRequest());
        m_InviteControl.OnRefreshCell += (_, cell) =>
            { if (rows.Find(cell.index) is { } row) ((FairyInviteCell)cell).Display(row.Entry, row.IsAnswered); };
    }

    protected override void OnPreOpen()
    {
        Model.UpdateFairyRequestEvent += Rebuild;
        rows.Clear();
        Rebuild();
    }

    protected override void OnPreClose() => Model.UpdateFairyRequestEvent -= Rebuild;

    void Rebuild()
    {
        rows.Update(Model.fairyRequestDict.Values);
        m_InviteControl.Fill(rows.Count, type: ScrollerDataType.Header);
    }
}

public class FairyInviteCell : CellView
{
    Label m_FairyNameTxt, m_LeaderNameTxt;
    PressButton m_RefuseBtn, m_AgreeBtn;

    static FairyModel Model => FairyModel.Instance;

    public void Display(FairyModel.FairyRequest invitation, bool isAnswered)
    {
        foreach (var button in (PressButton[])[m_RefuseBtn, m_AgreeBtn]) button.SetActive(!isAnswered);
        m_FairyNameTxt.Text = invitation.fairyName + Language.Get("FairySign");
        m_LeaderNameTxt.Text = Language.Get("FairyPrefix") + invitation.leaderName;
        m_RefuseBtn.SetListener(() => Model.RemoveFairyRequest(invitation.fairyId));
        m_AgreeBtn.SetListener(() => Model.AgreeFairyRequest(invitation.fairyId));
    }
}
