namespace Vexal.UI;

/// <summary>Applications to join the hero's team.</summary>
public class TeamApplicationWin : Window
{
    ScrollerController m_ApplicationList;
    PressButton m_Clear;
    TickBox m_AutoSwitch;

    static TeamModel Model => TeamModel.Instance;

    protected override void AddListeners()
    {
        m_ApplicationList.OnRefreshCell += static (_, cell) => ((TeamPersonCell)cell).Show(Model.applications[cell.index]);
        m_Clear.AddListener(Model.ClearAllApplications);
        m_AutoSwitch.Changed.Add(static on => Model.autoAcceptApplication = on);
        ListenWhileOpen(Model, nameof(TeamModel.applicationsChangeEvent), OnApplicationsChanged);
    }

    protected override void OnPreOpen()
    {
        m_AutoSwitch.IsOn = Model.autoAcceptApplication;
        Fill();
    }

    /// <summary>The window closes when no application is left.</summary>
    void OnApplicationsChanged()
    {
        Fill();
        if (Model.applications.Count == 0) CloseClick();
    }

    void Fill() => m_ApplicationList.Fill(Model.applications.Count);
}
