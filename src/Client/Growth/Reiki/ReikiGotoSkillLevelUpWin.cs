namespace Vexal.UI;

/// <summary>Tells the player that a reiki root now has enough points for another expert skill, with a link to it.</summary>
public class ReikiGotoSkillLevelUpWin : Window
{
    PressButton? m_Goto;

    protected override void AddListeners()
    {
        m_Goto.AddListener(() =>
        {
            // Otherwise the window would open again when the player comes back from the skills.
            CloseImmediately();
            TreasureSkillModel.Instance.selectActivePriority = true;
            WindowJumpMgr.Instance.WindowJumpTo((JumpUIType)ReikiResetRemindWin.ExpertSkillsJump);
        });
    }
}
