using System.Text.Json.Serialization;

namespace PracticeWorld.Features;

/// <summary>
/// During the campaign certain products give more bound diamonds, a limited number of times a day. The client then shows no other bonuses, so those
/// for first purchases belong to the campaign, too.
/// </summary>
sealed class MultiRecharge() : Campaign(Operation.MultiRecharge)
{
    sealed class DailyPurchases { [JsonPropertyName("Had")] public Dictionary<int, int> Counts = []; }

    // The client needs the campaign's own record first.
    protected override int Order => 20;

    static readonly HAA27_tagMCActRechargePrizeInfo.tagMCActRechargePrize[] prizes =
        [new() { CTGID = 1, GoldPrize = 60, PrizeCountLimit = 1 }, new() { CTGID = 2, GoldPrize = 300, PrizeCountLimit = 1 }];

    static HAA27_tagMCActRechargePrizeInfo.tagMCActRechargePrize[] GetAllPrizes(Hero hero) =>
    [
        .. prizes,
        .. ServerTables<CTGConfig>.All.Where(product => product.FirstGoldPaperPrize > 0 && Orders.GetBoughtCount(hero, product.RecordID) == 0
                && !Array.Exists(prizes, one => one.CTGID == product.RecordID))
            .Select(static product => new HAA27_tagMCActRechargePrizeInfo.tagMCActRechargePrize
            {
                CTGID = (ushort)product.RecordID, GoldPrize = (uint)product.FirstGoldPaperPrize, PrizeCountLimit = 1,
            }),
    ];

    HAA27_tagMCActRechargePrizeInfo.tagMCActRechargePrize[] GetPrizes(Hero hero) => IsOnFor(hero) ? GetAllPrizes(hero) : [];

    internal override GameNetPackBasic CreateRecord(Hero hero, CampaignDays span) => new HAA27_tagMCActRechargePrizeInfo
    {
        StartDate = span.From, EndtDate = span.To, IsDayReset = 1,
        PrizeDayInfo = span.EachDay(_ => new HAA27_tagMCActRechargePrizeInfo.tagMCActRechargePrizeDay { PrizeInfo = GetAllPrizes(hero) }),
    };

    public override void OnLogin(Hero hero) => SendPrizeCounts(hero);
    public override void OnNewDay(Hero hero) => SendPrizeCounts(hero);

    void SendPrizeCounts(Hero hero)
    {
        if (GetPrizes(hero) is { Length: > 0 } prizes)
            hero.Send(new HAA28_tagMCRechargePrizePlayerInfo
            {
                PlayerInfoList = [.. prizes.Select(one => new HAA28_tagMCRechargePrizePlayerInfo.tagMCRechargePrizeInfo { CTGID = one.CTGID,
                    PrizeCount = (byte)GetPrizeCount(hero, one.CTGID) })],
            });
    }

    static int GetPrizeCount(Hero hero, int product) => hero.SavedToday<DailyPurchases>().Counts.GetValueOrDefault(product);

    /// <summary>
    /// Uses up one bonus and returns its bound diamonds: 0 if none is left, null if the campaign isn't active. In that case the usual
    /// first-purchase bonus applies.
    /// </summary>
    internal int? TakePrize(Hero hero, CTGConfig product)
    {
        var prizes = GetPrizes(hero);
        if (prizes.Length == 0) return null;
        if (Array.Find(prizes, one => one.CTGID == product.RecordID) is not { } prize
            || GetPrizeCount(hero, product.RecordID) >= prize.PrizeCountLimit)
            return 0;
        hero.SavedToday<DailyPurchases>().Counts[product.RecordID] = GetPrizeCount(hero, product.RecordID) + 1;
        SendPrizeCounts(hero);
        return (int)prize.GoldPrize;
    }
}
