namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class ConsumeRebateModel : Model
{
    [StandIn("recharge")] public void UpdateConsumeRebate(HAA10_tagMCCostRebatePlayerInfo record) { }
}
