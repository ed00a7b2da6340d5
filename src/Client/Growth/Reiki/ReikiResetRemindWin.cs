namespace Vexal.UI;

/// <summary>Points taken back have put a form of a skill to sleep.</summary>
public class ReikiResetRemindWin : Window
{
    internal const int Forms = 311;

    PressButton? m_Goto;

    protected override void AddListeners() => m_Goto.AddListener(static () => WindowJumpMgr.Instance.WindowJumpTo((JumpUIType)Forms));

    protected override void OnPreOpen() => ReikiRootModel.Instance.resetReikiRemind = false;
}
