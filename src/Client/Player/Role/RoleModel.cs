namespace Vexal.UI;

/// <summary>The hero's own page.</summary>
public partial class RoleModel : Model
{
    [StandIn("the hero's page")] public void OpenRolePanel() => HudDoor.Lead("RolePanel");
}
