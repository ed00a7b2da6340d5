namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class EquipStrengthModel : Model
{
    [StandIn("strengthening")] public void UpdateEuipPartPlusInfo(HA3B3_tagMCEquipPartPlusInfo record) { }
    [StandIn("strengthening")] public void ActiveMasterPack(HA3C2_tagMCMasterPlusLVInfo record) { }
}
