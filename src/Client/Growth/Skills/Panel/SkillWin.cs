namespace Vexal.UI;

/// <summary>Window with tabs for expert skills, the skill bar, passive skills and talents.</summary>
public class SkillWin : OneLevelWin
{
    const int ExpertSkillsTab = 0, BarTab = 1, PassiveTab = 2, TalentTab = 3;

    /// <summary>Seconds until a press starts dragging a skill. Swipes that turn a page are shorter.</summary>
    const float m_OnDragDelay = 0.06f;

    protected override void BindController()
    {
        base.BindController();
        windowInfo.tween = null;
        SkillModel.Instance.onDragDelay = m_OnDragDelay;
    }

    protected override void AddListeners()
    {
        base.AddListeners();
        SetFunctionListener(ExpertSkillsTab, () => ShowPage(ExpertSkillsTab, "TreasureSkillWin"));
        SetFunctionListener(BarTab, () => ShowPage(BarTab, "SkillAccordWin"));
        SetFunctionListener(PassiveTab, () => ShowPage(PassiveTab, "SkillPassWin"));
        SetFunctionListener(TalentTab, () => ShowPage(TalentTab, "TalentWin"));
    }

    protected override void OnAfterClose()
    {
        base.OnAfterClose();
        MainInterfaceWin.Reopen();
    }
}
