public partial class DailyQuestOpenTimeConfig
{
    /// <summary>True if the player can buy another entry today. The daily limit depends on his VIP level.</summary>
    public bool CanBuy(int bought, int limit) => BuyNeedMoney > 0 && bought < limit;
}
