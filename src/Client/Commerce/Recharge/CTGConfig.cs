/// <summary>What can be bought for money. Its price stands with the orders of the application.</summary>
public class CTGConfig : TableRow<CTGConfig>
{
    /// <summary>Kinds of products that are sold in windows of their own.</summary>
    public const int Tier = 1, PlainTier = 2, Supreme = 3, Console = 4;

    public int RecordID;
    public string Title;
    /// <summary>0 for no limit.</summary>
    public int TotalBuyCount, DailyBuyCount;
    public int GainGold, GainGoldPaper;
    /// <summary>Bound diamonds that come with the first purchase.</summary>
    public int FirstGoldPaperPrize;
    /// <summary>[[1001,2],[1002,5]]</summary>
    public string GainItemList;
    public List<Item> Things => field ??= ItemCells.Read(GainItemList);
    public string Icon;
    public int PayType;

    public bool IsTier => PayType is Tier or PlainTier;
}
