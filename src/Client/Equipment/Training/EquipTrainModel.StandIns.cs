namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class EquipTrainModel
{
    [StandIn("training")] public void UpdateEquipTrainInfo(HA3BB_tagMCEquipPartXLAttrInfo record) { }
}
