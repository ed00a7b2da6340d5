namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class RoleParticularModel : Model
{
    [StandIn("Player/Role")] public void OnRevRoleFuncPower(HA3A1_tagMCModuleFightPowerInfo record) { }
    [StandIn("Player/Role")] public void OnRevRoleEquip(HA705_tagSCQueryPlayerCacheResult record) { }
}
