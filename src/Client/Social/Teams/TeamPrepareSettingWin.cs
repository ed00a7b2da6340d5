namespace Vexal.UI;

/// <summary>Settings for the automatic ready state: when it ends.</summary>
public class TeamPrepareSettingWin : Window
{
    TickBox m_CancelWhenTargetChange, m_CancelWhenCaptainerChange;
    PressButton m_Ensure;

    static MyTeam Team => TeamModel.Instance.myTeam;

    protected override void AddListeners() => m_Ensure.AddListener(Confirm);

    protected override void OnPreOpen() =>
        (m_CancelWhenCaptainerChange.IsOn, m_CancelWhenTargetChange.IsOn) = (Team.autoPrepare.cancelWhenCaptainerChange,
        Team.autoPrepare.cancelWhenTargetChange);

    void Confirm()
    {
        Team.autoPrepare.SetAutoPreapare(Team.mission.mapId, Team.mission.mapEx, m_CancelWhenTargetChange.IsOn, m_CancelWhenCaptainerChange.IsOn);
        CloseClick();
    }
}
