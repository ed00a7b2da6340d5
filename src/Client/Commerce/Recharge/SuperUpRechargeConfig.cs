/// <summary>A gift package that is offered from a certain level and realm on.</summary>
public class SuperUpRechargeConfig : TableRow<SuperUpRechargeConfig>
{
    public int CTGID, LV, RealmLV;
    /// <summary>Function that must be unlocked; 0 for none.</summary>
    public int FuncID;
    /// <summary>Total price of the items if they were bought separately.</summary>
    public float OriginalRMB;
}
