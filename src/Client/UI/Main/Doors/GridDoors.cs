namespace Vexal.UI;

// Doors of the grid that takes the place of the skills.

public partial class RoleDoor : HudDoor
{
    protected override void Enter() => RoleModel.Instance.OpenRolePanel();
}

/// <summary>Opens on the tab where something waits, else on the skills themselves.</summary>
public partial class SkillDoor : HudDoor
{
    static readonly (int Redpoint, int Tab)[] waiting = [(10304, 0), (10301, 1), (10303, 3)];

    /// <summary>It speaks of the forms, also while none of them can be woken.</summary>
    const int GuideToForms = 62;

    protected override int Order => NewBieCenter.Instance.currentGuide == GuideToForms ? waiting[0].Tab : waiting.FirstOrDefault(static one => RedpointCenter.Instance.GetRedpointState(one.Redpoint) != RedPointState.None, waiting[1]).Tab;
}
