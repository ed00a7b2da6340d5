namespace PracticeWorld.Features;

/// <summary>Parcels like the steps of a stair, one a day, each after the one before it; and parcels for whoever has come so far.</summary>
sealed class GrowthPackages() : Campaign(Operation.CZBMGift)
{
    static readonly uint[] steps = [31, 32, 33, 34, 35];

    /// <summary>The step that he may take: what was bought today is passed tomorrow.</summary>
    static int Next(Hero hero) => steps.TakeWhile(id => Orders.Bought(hero, (int)id) > 0 && Orders.BoughtToday(hero, (int)id) == 0).Count();

    /// <summary>Who stands at the top sees no stair any more.</summary>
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
