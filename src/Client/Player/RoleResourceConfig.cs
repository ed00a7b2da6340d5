/// <summary>Ways in which a hero can grow stronger: what each needs, and where it leads.</summary>
public partial class RoleResourceConfig : TableRow<RoleResourceConfig>
{
    public int id;
    public string resourceName;
    public int itemID;
    public string useContent, Icon;
}
