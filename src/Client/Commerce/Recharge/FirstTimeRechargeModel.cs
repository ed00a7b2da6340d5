namespace Vexal.UI;

/// <summary>The gifts for whoever buys something for the first time.</summary>
public partial class FirstTimeRechargeModel : Model
{
    public static FirstTimeRechargeModel Mine => ModelCenter.Instance.GetModel<FirstTimeRechargeModel>();

    [StandIn("the first purchase")] public bool IsTaken(int day) => false;
    [StandIn("the first purchase")] public bool IsCompleteAll => false;
    public bool IsFirstDayTaken => IsTaken(0);
}
