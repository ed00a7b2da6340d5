/// <summary>Under which name, and for how much, an application sells a product.</summary>
public class OrderInfoConfig : TableRow<OrderInfoConfig>, IConfigPostProcess
{
    public int id;
    public string OrderInfo, AppId;
    public float PayRMBNum;
    public int CTGID;

    /// <summary>Rows that are read while the file loads keep its order.</summary>
    public void OnConfigParseCompleted() { }
}
