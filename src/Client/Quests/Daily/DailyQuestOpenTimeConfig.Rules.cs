public partial class DailyQuestOpenTimeConfig
{
    /// <summary>True if the player can buy another time today. The limit depends on his privileges.</summary>
    public bool CanBuy(int bought, int most) => BuyNeedMoney > 0 && bought < most;
}
