/// <summary>The board of a hunt for heroes from a level on: what lies on its places, and on which of them the wish.</summary>
public partial class XBGetItemConfig : TableRow<XBGetItemConfig>
{
    public int ID, TreasureType, MinLV;
    /// <summary>By place a thing and its count: {"1":[3307,1],"2":[3232,5]}.</summary>
    public string GridItemInfo;
    /// <summary>Things that each job gets in a form of its own, [[11921,12921]]; the first digit is the job.</summary>
    public string JobItemList;
    public int LuckyGridNum;
}
