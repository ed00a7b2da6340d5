namespace Vexal.UI;

/// <summary>A root has become strong enough for a form of a skill: the way there.</summary>
public class ReikiGotoSkillLevelUpWin : Window
{
    PressButton? m_Goto;

    protected override void AddListeners()
    {
        m_Goto.AddListener(static () =>
        {
            TreasureSkillModel.Instance.selectActivePriority = true;
            WindowJumpMgr.Instance.WindowJumpTo((JumpUIType)ReikiResetRemindWin.Forms);
        });
    }
}
