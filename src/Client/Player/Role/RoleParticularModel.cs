namespace Vexal.UI;

/// <summary>What the game shows of other players.</summary>
public partial class RoleParticularModel : Model
{
    [StandIn("Player/Role")] public void ViewRoleParticulars(int playerId) => HudDoor.Lead("RoleParticularsWin");
    [StandIn("Player/Role")] public void ViewRoleEquip(int playerId) => HudDoor.Lead("RoleParticularsWin");
    [StandIn("Player/Role")] public void ViewRoleFightPower(int playerId) => HudDoor.Lead("RoleParticularsWin");
}
