/// <summary>A product that is bought with real money (CTG: coin to gold). Its price is in <see cref="OrderInfoConfig"/>.</summary>
public class CTGConfig : TableRow<CTGConfig>
{
    /// <summary>
    /// Pay types: two kinds of diamond packs, the supreme product, and a test product that only the debug overlay buys.
    /// </summary>
    public const int DiamondPack = 1, PlainDiamondPack = 2, Supreme = 3, TestProduct = 4;

    public int RecordID;
    public string Title;
    /// <summary>Purchase limits; 0 means no limit.</summary>
    public int TotalBuyCount, DailyBuyCount;
    /// <summary>Diamonds that each purchase brings.</summary>
    public int GainGold;
    /// <summary>Bound diamonds that each purchase brings.</summary>
    public int GainGoldPaper;
    /// <summary>Bound diamonds that the first purchase adds.</summary>
    public int FirstGoldPaperPrize;
    /// <summary>Items with their counts, e.g. [[1001,2],[1002,5]].</summary>
    public string GainItemList;
    public List<Item> Items => field ??= ItemCells.Read(GainItemList);
    public string Icon;
    public int PayType;

    public bool IsDiamondPack => PayType is DiamondPack or PlainDiamondPack;
}
