namespace Vexal.UI;

/// <summary>The hero's own page.</summary>
public partial class RoleModel : Model
{
    [StandIn("Player/Role")] public void OpenRolePanel() => HudDoor.Lead("RolePanel");
}
