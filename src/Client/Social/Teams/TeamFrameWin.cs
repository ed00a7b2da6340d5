namespace Vexal.UI;

/// <summary>Window frame with two tabs: the list of teams and the hero's team. When the hero joins a team, his own is shown.</summary>
public class TeamFrameWin : OneLevelWin
{
    const int Own = 1;

    static TeamModel Model => TeamModel.Instance;

    protected override void AddListeners()
    {
        base.AddListeners();
        EachTabOpensItsWindow();
    }

    protected override void OnPreOpen()
    {
        base.OnPreOpen();
        Model.createTeamEvent += ShowOwn;
        Model.matchingStateChangeEvent += OnMatchStateChange;
    }

    protected override void OnActived()
    {
        if (functionOrder == 0 && Model.myTeam.inTeam) functionOrder = Own;
        base.OnActived();
    }

    protected override void OnPreClose()
    {
        Model.createTeamEvent -= ShowOwn;
        Model.matchingStateChangeEvent -= OnMatchStateChange;
        base.OnPreClose();
    }

    protected override void OnAfterClose() => MainInterfaceWin.ComeBack();

    void ShowOwn() => m_Group.Live()?.TriggerByOrder(Own);
    void OnMatchStateChange() { if (Model.isMatching) ShowOwn(); }
}
