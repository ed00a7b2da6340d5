namespace Vexal.UI;

// Waits for the records of operations.
public partial class MultiRechargeModel : Model
{
    [StandIn("Commerce/Recharge")] public bool IsOpen => false;
    [StandIn("Commerce/Recharge")] public bool isFirstRechageActiveByCTGID(int id) => false;
    [StandIn("Commerce/Recharge")] public int GetFirstRechageNumByCTGID(int id) => 0;
    [StandIn("Commerce/Recharge")] public void UpdateMultiRecharge(HAA28_tagMCRechargePrizePlayerInfo record) { }
}
