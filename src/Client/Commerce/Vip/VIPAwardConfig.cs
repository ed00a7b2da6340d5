/// <summary>The gift package that the hero can buy once for each VIP level.</summary>
public class VIPAwardConfig : TableRow<VIPAwardConfig>
{
    public int VIPLV;
    /// <summary>Items by job, e.g. {"1":[[3021,30]]}.</summary>
    public string VIPgift;
    public Dictionary<int, List<Item>> GiftByJob => field ??= ItemCells.ReadByJob(VIPgift);
    public int GiftPrice, OldPrice;
    public string specialGiftIcon, privilegeIcon1, privilegeIcon2;
}

/// <summary>The gift package of a VIP level, and whether the hero has bought it.</summary>
public class VipGiftData(VIPAwardConfig row)
{
    public bool hasBuy;
    public readonly Vexal.UI.ImpactRankModel.RankAwardItem giftItems = new(row.GiftByJob);
    /// <summary>In diamonds.</summary>
    public readonly int giftNowPrice = row.GiftPrice, giftOldPrice = row.OldPrice;
}

/// <summary>An item that gives VIP status for some hours.</summary>
public record VipCardData(int id, string title, string desc, int price, int hour, string icon);
