/// <summary>Those who wait behind doors that open to a realm.</summary>
public partial class SablecrestBossConfig : TableRow<SablecrestBossConfig>
{
    /// <summary>The time is the seconds until it is there again.</summary>
    public int NPCID, LineID, Time, RealmLV, MorvaneScore;
    /// <summary>JSON: things and how many.</summary>
    public string dropItems;
    public List<Item> Drops => field ??= ItemCells.Read(dropItems);
    public int newDropId;
    public string PortraitID;
    /// <summary>Which of its two demands is named first: 1 the level, 2 the realm.</summary>
    public int[] conditionSorts;
    public int AutoAttention;
}
