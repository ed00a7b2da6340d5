namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class AddUpRechargeModel : Model
{
    [StandIn("Commerce/Recharge")] public void ReceivePackage(HA328_tagMCHistoryReChargeAwardRecord record) { }
}
