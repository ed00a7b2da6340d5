namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class AddUpRechargeModel : Model
{
    [StandIn("recharge")] public void ReceivePackage(HA328_tagMCHistoryReChargeAwardRecord record) { }
}
