public partial class DailyQuestOpenTimeConfig
{
    /// <summary>Once more today, for diamonds. How often is a privilege.</summary>
    public bool MayBuy(int bought, int most) => BuyNeedMoney > 0 && bought < most;
}
