namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class EquipGemModel
{
    [StandIn("gems")] public void ReceivePackage(HA3BC_tagMCStoneInfo record) { }
}
