/// <summary>The prizes of a treasure hunt for heroes from level MinLV on. LuckyGridNum is the place of the grand prize.</summary>
public partial class XBGetItemConfig : TableRow<XBGetItemConfig>
{
    public int ID, TreasureType, MinLV;
    /// <summary>Place → item id and count: {"1":[3307,1],"2":[3232,5]}.</summary>
    public string GridItemInfo;
    /// <summary>Items that exist in a version for each job: [[11921,12921]]. The first digit of an id is the job.</summary>
    public string JobItemList;
    public int LuckyGridNum;
}
