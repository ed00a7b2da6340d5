namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class RoleParticularModel : Model
{
    [StandIn("the role windows")] public void OnRevRoleFuncPower(HA3A1_tagMCModuleFightPowerInfo record) { }
    [StandIn("the role windows")] public void OnRevRoleEquip(HA705_tagSCQueryPlayerCacheResult record) { }
}
