namespace PracticeWorld.Features;

/// <summary>Packages that must be bought in order, one a day, and packages for heroes of a certain level and realm.</summary>
sealed class GrowthPackages() : Campaign(Operation.CZBMGift)
{
    static readonly uint[] orderedProducts = [31, 32, 33, 34, 35];

    /// <summary>Index of the package that the hero can buy now. The next one is available the day after a purchase.</summary>
    static int GetNextIndex(Hero hero) =>
        orderedProducts.TakeWhile(id => Orders.GetBoughtCount(hero, (int)id) > 0 && Orders.GetBoughtTodayCount(hero, (int)id) == 0).Count();

    /// <summary>Sends no packages when the hero has bought them all.</summary>
    internal override GameNetPackBasic CreateRecord(Hero hero, CampaignDays span) => new HAA31_tagMCActGrowupBuyInfo
    {
        StartDate = span.From, EndtDate = span.To,
        GroupList = GetNextIndex(hero) is var next && next < orderedProducts.Length
            ? [new() { BuyCTGIDList = orderedProducts, PlayerBuyIndex = (byte)next }] : [],
    };

    public override bool IsProductHidden(Hero hero, CTGConfig product)
    {
        int step = Array.IndexOf(orderedProducts, (uint)product.RecordID);
        if (step >= 0) return step != GetNextIndex(hero);
        return ServerTables<SuperUpRechargeConfig>.Get(product.RecordID) is { } package
            && (hero.Level < package.LV || Realms.GetRealm(hero) < package.RealmLV || package.FuncID != 0 && !Functions.IsOpen(hero, package.FuncID));
    }
}
