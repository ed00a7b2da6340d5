/// <summary>Ways to make the hero stronger: the item that each needs, and the window that it opens.</summary>
public partial class RoleResourceConfig : TableRow<RoleResourceConfig>
{
    public int id;
    public string resourceName;
    public int itemID;
    public string useContent, Icon;
}
