/// <summary>Bonus attributes of rare equipment, for items that always have the same ones instead of random ones.</summary>
public class AppointItemConfig : TableRow<AppointItemConfig>
{
    public int ID;
    public int[] LegendAttrID, LegendAttrValue;
}
