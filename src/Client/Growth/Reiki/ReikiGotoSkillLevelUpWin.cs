namespace Vexal.UI;

/// <summary>Tells the player that a reiki root now has enough points for another expert skill, with a link to it.</summary>
public class ReikiGotoSkillLevelUpWin : Window
{
    PressButton? m_Goto;
    Label m_Words;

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

    protected override void OnPreOpen()
    {
        int effect = TreasureSkillModel.Instance.newExpertSkill;
        m_Words.Text = SkillConfig.Get(TreasureSkillConfig.Get(effect)?.limitSkillId ?? 0) is { } skill
            ? Language.Get("Root_FormReady", PlayerPropertyConfig.Get(TalentHelper.RequireProperty(SkillConfig.Get(effect)))?.Name, skill.SkillName) : "";
    }
}
