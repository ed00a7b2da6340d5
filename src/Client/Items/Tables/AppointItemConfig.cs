/// <summary>Fixed legend attributes of item variants.</summary>
public class AppointItemConfig : TableRow<AppointItemConfig>
{
    public int ID;
    public int[] LegendAttrID, LegendAttrValue;
}
