namespace Vexal.UI;

/// <summary>The gifts for whoever buys something for the first time.</summary>
public partial class FirstTimeRechargeModel : Model
{
    public static FirstTimeRechargeModel Mine => ModelCenter.Instance.GetModel<FirstTimeRechargeModel>();

    [StandIn("Commerce/Recharge")] public bool IsTaken(int day) => false;
    [StandIn("Commerce/Recharge")] public bool IsCompleteAll => false;
    public bool IsFirstDayTaken => IsTaken(0);
}
