namespace Vexal.UI;

// Buttons in the grid of functions, which can be shown in place of the skill buttons.

public partial class RoleHudButton : MainScreenButton
{
    protected override void Enter() => RoleModel.Instance.OpenRolePanel();
}

/// <summary>Opens the skill window on the first tab with a notification dot, or on the list of skills.</summary>
public partial class SkillHudButton : MainScreenButton
{
    static readonly (int Redpoint, int Tab)[] tabsWithDots = [(10304, 0), (10301, 1), (10303, 3)];

    /// <summary>The beginners' guide that explains the tab of skill forms. During it the button opens that tab even without a dot.</summary>
    const int SkillFormsGuideId = 62;

    protected override int Order => NewBieCenter.Instance.currentGuide == SkillFormsGuideId ? tabsWithDots[0].Tab
        : tabsWithDots.FirstOrDefault(static one => RedpointCenter.Instance.GetRedpointState(one.Redpoint) != RedPointState.None,
            tabsWithDots[1]).Tab;
}
