namespace PracticeWorld.Features;

/// <summary>For some days certain products bring more bound diamonds, each so many times a day.</summary>
sealed class Prizes : Feature
{
    sealed class Day { public Dictionary<int, int> Had = []; }

    // After the campaign itself was told.
    protected override int Order => 20;

    HAA27_tagMCActRechargePrizeInfo.tagMCActRechargePrize[] Today(Hero hero)
    {
        var (calendar, span) = (World.Get<Campaigns>(), World.Get<Campaigns>().Of(Operation.MultiRecharge));
        if (!calendar.IsOn(Operation.MultiRecharge, hero)
            || calendar.Describe(hero, span) is not HAA27_tagMCActRechargePrizeInfo { PrizeDayInfo: { Length: > 0 } days }) return [];
        return days[Math.Clamp((Clocks.Device.Date - span.First!.Value).Days, 0, days.Length - 1)].PrizeInfo;
    }

    public override void AtLogin(Hero hero) => Tell(hero);
    public override void Dawns(Hero hero) => Tell(hero);

    void Tell(Hero hero)
    {
        if (Today(hero) is { Length: > 0 } prizes)
            hero.Send(new HAA28_tagMCRechargePrizePlayerInfo
            {
                PlayerInfoList = [.. prizes.Select(one => new HAA28_tagMCRechargePrizePlayerInfo.tagMCRechargePrizeInfo { CTGID = one.CTGID,
                    PrizeCount = (byte)Had(hero, one.CTGID) })],
            });
    }

    static int Had(Hero hero, int product) => hero.Today<Day>().Had.GetValueOrDefault(product);

    /// <summary>What the sign promises while the campaign is on; none when it is not, and the first purchase counts as always.</summary>
    internal int? Take(Hero hero, CTGConfig product)
    {
        var prizes = Today(hero);
        if (prizes.Length == 0) return null;
        if (Array.Find(prizes, one => one.CTGID == product.RecordID) is not { } prize || Had(hero, product.RecordID) >= prize.PrizeCountLimit)
            return 0;
        hero.Today<Day>().Had[product.RecordID] = Had(hero, product.RecordID) + 1;
        Tell(hero);
        return (int)prize.GoldPrize;
    }
}
