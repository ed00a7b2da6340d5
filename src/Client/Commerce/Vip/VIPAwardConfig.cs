/// <summary>The gift that each rank of the guests of honour may buy once.</summary>
public class VIPAwardConfig : TableRow<VIPAwardConfig>
{
    public int VIPLV;
    /// <summary>By job, what is in it: {"1":[[3021,30]]}.</summary>
    public string VIPgift;
    public Dictionary<int, List<Item>> GiftByJob => field ??= ItemCells.ReadByJob(VIPgift);
    public int GiftPrice, OldPrice;
    public string specialGiftIcon, privilegeIcon1, privilegeIcon2;
}

/// <summary>The gift of a rank, and whether the hero has bought it.</summary>
public class VipGiftData(int nowPrice, int oldPrice)
{
    public bool hasBuy;
    public readonly Vexal.UI.ImpactRankModel.RankAwardItem giftItems = new();
    /// <summary>In diamonds.</summary>
    public readonly int giftNowPrice = nowPrice, giftOldPrice = oldPrice;
}

/// <summary>A card that makes somebody a guest of honour for some hours.</summary>
public record VipCardData(int id, string title, string desc, int price, int hour, string icon);
