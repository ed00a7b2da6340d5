namespace Vexal.UI;

/// <summary>Tells the player that resetting the root points has deactivated an expert skill.</summary>
public class ReikiResetRemindWin : Window
{
    internal const int ExpertSkillsJump = 311;

    PressButton? m_Goto;

    protected override void AddListeners() => m_Goto.AddListener(() =>
    {
        CloseImmediately();
        WindowJumpMgr.Instance.WindowJumpTo((JumpUIType)ExpertSkillsJump);
    });

    protected override void OnPreOpen() => ReikiRootModel.Instance.resetReikiRemind = false;
}
