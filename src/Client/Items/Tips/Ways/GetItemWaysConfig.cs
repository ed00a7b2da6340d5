/// <summary>A way to get things: where it leads, and when it is open.</summary>
public class GetItemWaysConfig : TableRow<GetItemWaysConfig>
{
    public int ID;
    public string name, Icon, Text;
    public int OpenpanelId, FuncOpenId;
    /// <summary>The activity that must run; -1 for none.</summary>
    public int ActiveType;
    /// <summary>1 = the store shall show the thing at once.</summary>
    public int customize;
}
