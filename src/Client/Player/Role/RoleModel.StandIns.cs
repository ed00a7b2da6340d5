namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class RoleModel : Model
{
    [StandIn("Player/Role")] public void ServerRenameResult(HA921_tagUpdatePlayerNameResult record) { }
}
