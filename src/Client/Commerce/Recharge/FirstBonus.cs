using Vexal.UI;

/// <summary>Bound diamonds on top of a purchase: more of them the first time, or while a campaign says so.</summary>
/// <param name="Added">What comes on top now.</param>
/// <param name="Multiple">How many times the diamonds that makes; 1 without such a promise.</param>
public record struct FirstBonus(bool IsFirst, int Added, int Multiple)
{
    public static FirstBonus Of(CTGConfig product)
    {
        var campaign = MultiRechargeModel.Instance;
        bool known = VipModel.Instance.TryGetRechargeCount(product.RecordID, out var bought);
        var (first, bonus) = campaign.IsOpen
            ? (campaign.isFirstRechageActiveByCTGID(product.RecordID), campaign.GetFirstRechageNumByCTGID(product.RecordID))
            : (!known || bought.totalCount < 1, known ? product.FirstGoldPaperPrize : 0);
        if (!first || bonus <= 0) return new(first, product.GainGoldPaper, 1);
        return new(first, bonus, product.GainGold > 0 ? bonus / product.GainGold + 1 : 1);
    }

    /// <summary>The diamonds that a product brings; empty when it brings none.</summary>
    public static string Words(CTGConfig product) => (product.GainGold, Of(product).Added) switch
    {
        (0, 0) => "",
        (var gold, 0) => Language.Get("RechargeBox_Gold", gold),
        var (gold, more) => Language.Get("RechargeBox_GoldMore", gold, more),
    };
}
