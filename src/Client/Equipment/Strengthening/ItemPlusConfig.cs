/// <summary>Price and attributes of each strengthening level, by slot type.</summary>
public class ItemPlusConfig : TableRow<ItemPlusConfig>, IConfigPostProcess
{
    public int id, type, level;
    public int[] attType, attValue;
    public int costCount;
    public int[] costItemInfo;
    public int getExp, upExpNeed, upExpTotal;

    static readonly Dictionary<Int2, ItemPlusConfig> levels = [];

    public void OnConfigParseCompleted() => levels[new(type, level)] = this;

    public static ItemPlusConfig? GetTypeAndLevel(int type, int level) => levels.GetValueOrDefault(new(type, level));
}
