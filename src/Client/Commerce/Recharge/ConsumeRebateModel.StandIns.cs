namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class ConsumeRebateModel : Model
{
    [StandIn("Commerce/Recharge")] public void UpdateConsumeRebate(HAA10_tagMCCostRebatePlayerInfo record) { }
}
