/// <summary>A parcel that is offered to whoever has come so far.</summary>
public class SuperUpRechargeConfig : TableRow<SuperUpRechargeConfig>
{
    public int CTGID, LV, RealmLV;
    /// <summary>The function that must be open; 0 for none.</summary>
    public int FuncID;
    /// <summary>What its things cost one by one.</summary>
    public float OriginalRMB;
}
