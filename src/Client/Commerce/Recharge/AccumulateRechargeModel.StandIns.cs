namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class AccumulateRechargeModel : Model
{
    [StandIn("recharge")] public void UpdateAccumulateRecharge(HAA1C_tagMCTotalRechargePlayerInfo record) { }
}
