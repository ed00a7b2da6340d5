namespace PracticeWorld.Features;

/// <summary>Packages that must be bought in order, one a day, and packages for heroes of a certain level and realm.</summary>
sealed class GrowthPackages() : Campaign(Operation.CZBMGift)
{
    static readonly uint[] steps = [31, 32, 33, 34, 35];

    /// <summary>Index of the package that the hero can buy now. The next one is available the day after a purchase.</summary>
    static int Next(Hero hero) => steps.TakeWhile(id => Orders.Bought(hero, (int)id) > 0 && Orders.BoughtToday(hero, (int)id) == 0).Count();

    /// <summary>Sends no packages when the hero has bought them all.</summary>
    internal override GameNetPackBasic CreateRecord(Hero hero, CampaignDays span) => new HAA31_tagMCActGrowupBuyInfo
    {
        StartDate = span.From, EndtDate = span.To,
        GroupList = Next(hero) is var next && next < steps.Length ? [new() { BuyCTGIDList = steps, PlayerBuyIndex = (byte)next }] : [],
    };

    public override bool IsProductHidden(Hero hero, CTGConfig product)
    {
        int step = Array.IndexOf(steps, (uint)product.RecordID);
        if (step >= 0) return step != Next(hero);
        return ServerTables<SuperUpRechargeConfig>.Get(product.RecordID) is { } parcel
            && (hero.Level < parcel.LV || Realms.Of(hero) < parcel.RealmLV || parcel.FuncID != 0 && !Functions.IsOpen(hero, parcel.FuncID));
    }
}
