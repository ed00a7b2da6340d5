/// <summary>Lists the items that are gems.</summary>
public partial class GemItemConfig : TableRow<GemItemConfig>
{
    public int ID, Type;
}
