/// <summary>Which things are gems.</summary>
public class GemItemConfig : TableRow<GemItemConfig>
{
    public int ID, Type;
}
