/// <summary>Name and price under which an app sells a product.</summary>
public class OrderInfoConfig : TableRow<OrderInfoConfig>, IConfigPostProcess
{
    public int id;
    public string OrderInfo, AppId;
    public float PayRMBNum;
    public int CTGID;

    /// <summary>Empty on purpose: tables with this interface are parsed completely at load, which keeps their rows in file order.</summary>
    public void OnConfigParseCompleted() { }
}
