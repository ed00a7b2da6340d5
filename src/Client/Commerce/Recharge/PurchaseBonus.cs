using Vexal.UI;

/// <summary>Bound diamonds that a purchase adds. The first purchase, or a campaign, adds more.</summary>
/// <param name="Added">Bound diamonds that the next purchase adds.</param>
/// <param name="Multiple">By how much the bonus multiplies the diamonds; 1 without a bonus.</param>
public record struct PurchaseBonus(int Added, int Multiple)
{
    public static PurchaseBonus Of(CTGConfig product)
    {
        var campaign = MultiRechargeModel.Instance;
        bool known = VipModel.Instance.TryGetRechargeCount(product.RecordID, out var bought);
        var (first, bonus) = campaign.IsOpen
            ? (campaign.isFirstRechageActiveByCTGID(product.RecordID), campaign.GetFirstRechageNumByCTGID(product.RecordID))
            : (!known || bought.totalCount < 1, known ? product.FirstGoldPaperPrize : 0);
        if (!first || bonus <= 0) return new(product.GainGoldPaper, 1);
        return new(bonus, product.GainGold > 0 ? bonus / product.GainGold + 1 : 1);
    }

    /// <summary>Text with the diamonds that a product gives; empty if it gives none. Its items are shown below.</summary>
    public static string GetText(CTGConfig product)
    {
        var diamonds = (product.GainGold, Of(product).Added) switch
        {
            (0, 0) => "",
            (var gold, 0) => Language.Get("RechargeBox_Gold", gold),
            var (gold, more) => Language.Get("RechargeBox_GoldMore", gold, more),
        };
        return diamonds != "" && product.Items.Any() ? Language.Get("RechargeBox_WithItems", diamonds) : diamonds;
    }
}
