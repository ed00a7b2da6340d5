namespace Vexal.UI;

/// <summary>Tells the player that resetting the root points has deactivated an expert skill.</summary>
public class ReikiResetRemindWin : Window
{
    internal const int ExpertSkillsJump = 311;

    PressButton? m_Goto;
    Label? m_Words;

    protected override void AddListeners() => m_Goto.AddListener(() =>
    {
        CloseImmediately();
        WindowJumpMgr.Instance.WindowJumpTo((JumpUIType)ExpertSkillsJump);
    });

    protected override void OnPreOpen()
    {
        ReikiRootModel.Instance.resetReikiRemind = false;
        m_Words.Write(Language.Get("Root_FormSleeps", ReikiRootModel.Instance.LostExpertSkills));
    }
}
