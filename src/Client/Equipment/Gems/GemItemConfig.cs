/// <summary>Which things are gems.</summary>
public partial class GemItemConfig : TableRow<GemItemConfig>
{
    public int ID, Type;
}
