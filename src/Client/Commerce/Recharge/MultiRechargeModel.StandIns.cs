namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class MultiRechargeModel : Model
{
    [StandIn("Commerce/Recharge")] public void UpdateMultiRecharge(HAA28_tagMCRechargePrizePlayerInfo record) { }
}
