namespace Vexal.UI;

/// <summary>Window frame with two tabs: the list of teams and the hero's team. When the hero joins a team, his own is shown.</summary>
public class TeamFrameWin : OneLevelWin
{
    const int OwnTeamTab = 1;

    static TeamModel Model => TeamModel.Instance;

    protected override void AddListeners()
    {
        base.AddListeners();
        BindTabsToWindows();
    }

    protected override void OnPreOpen()
    {
        base.OnPreOpen();
        Model.createTeamEvent += ShowOwnTeam;
        Model.matchingStateChangeEvent += OnMatchStateChange;
    }

    protected override void OnActived()
    {
        if (functionOrder == 0 && Model.myTeam.inTeam) functionOrder = OwnTeamTab;
        base.OnActived();
    }

    protected override void OnPreClose()
    {
        Model.createTeamEvent -= ShowOwnTeam;
        Model.matchingStateChangeEvent -= OnMatchStateChange;
        base.OnPreClose();
    }

    protected override void OnAfterClose() => MainInterfaceWin.Reopen();

    void ShowOwnTeam() => m_Group.IfAlive()?.TriggerByOrder(OwnTeamTab);

    void OnMatchStateChange()
    {
        if (!Model.isMatching) return;
        SysNotifyMgr.Instance.ShowTip("BeginAutoMatching");
        ShowOwnTeam();
    }
}
