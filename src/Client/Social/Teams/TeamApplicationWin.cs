namespace Vexal.UI;

/// <summary>Applications to join the hero's team.</summary>
public class TeamApplicationWin : Window
{
    ScrollerController m_ApplicationList;
    PressButton m_Clear;
    TickBox m_AutoSwitch;

    readonly AnsweredRows<TeamApplication> rows = new(static one => one.playerId);

    static TeamModel Model => TeamModel.Instance;

    protected override void AddListeners()
    {
        m_ApplicationList.OnRefreshCell += (_, cell) =>
        {
            if (rows.Find(cell.index) is not { } row) return;
            ((TeamPersonCell)cell).Show(row.Entry);
            if (row.IsAnswered) ((TeamPersonCell)cell).HideButtons();
        };
        // The applicants get an answer. Otherwise the server would send their applications again after a reconnect.
        m_Clear.AddListener(static () => { foreach (var one in Model.applications.ToArray()) Model.RequestRejectApplication(one.playerId); });
        m_AutoSwitch.Changed.Add(static on => Model.autoAcceptApplication = on);
        ListenWhileOpen(Model, nameof(TeamModel.applicationsChangeEvent), OnApplicationsChanged);
    }

    protected override void OnPreOpen()
    {
        m_AutoSwitch.IsOn = Model.autoAcceptApplication;
        rows.Clear();
        Fill();
    }

    /// <summary>The window closes when no application is left.</summary>
    void OnApplicationsChanged()
    {
        Fill();
        if (Model.applications.Count == 0) CloseClick();
    }

    void Fill()
    {
        rows.Update(Model.applications);
        m_ApplicationList.Fill(rows.Count);
    }
}
