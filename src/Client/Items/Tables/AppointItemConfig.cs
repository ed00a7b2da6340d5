/// <summary>The legend attributes of pieces that stand for another one and always have the same.</summary>
public class AppointItemConfig : TableRow<AppointItemConfig>
{
    public int ID;
    public int[] LegendAttrID, LegendAttrValue;
}
