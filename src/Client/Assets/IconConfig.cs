/// <summary>Where the picture of an icon key lies.</summary>
public class IconConfig : TableRow<IconConfig>
{
    public string id, folder, sprite;
}
