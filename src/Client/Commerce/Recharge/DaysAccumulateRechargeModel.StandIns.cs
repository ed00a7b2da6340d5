namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class DaysAccumulateRechargeModel : Model
{
    [StandIn("Commerce/Recharge")] public void UpdateAccumulateRecharge(HAA1C_tagMCTotalRechargePlayerInfo record) { }
}
