namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class FirstTimeRechargeModel : Model
{
    [StandIn("recharge")] public void WhetherToTry(HAA02_tagMCFirstGoldInfo record) { }
    [StandIn("recharge")] public void GetFirstTimeRecharge(HAA08_tagMCFirstGoldTime record) { }
}
