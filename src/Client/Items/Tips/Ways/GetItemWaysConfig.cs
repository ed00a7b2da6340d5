/// <summary>A way to get items: the window that it opens, and the function that must be unlocked.</summary>
public class GetItemWaysConfig : TableRow<GetItemWaysConfig>
{
    public int ID;
    public string name, Icon, Text;
    public int OpenpanelId, FuncOpenId;
    /// <summary>Activity that must be running; -1 for none.</summary>
    public int ActiveType;
    /// <summary>1 if the store should open at this item. A greater number is the map that should open.</summary>
    public int customize;
}
