namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class FirstTimeRechargeModel : Model
{
    [StandIn("Commerce/Recharge")] public void WhetherToTry(HAA02_tagMCFirstGoldInfo record) { }
    [StandIn("Commerce/Recharge")] public void GetFirstTimeRecharge(HAA08_tagMCFirstGoldTime record) { }
}
