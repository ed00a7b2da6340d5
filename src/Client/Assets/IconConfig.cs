/// <summary>Maps an icon key to the folder and name of its sprite.</summary>
public class IconConfig : TableRow<IconConfig>
{
    public string id, folder, sprite;
}
