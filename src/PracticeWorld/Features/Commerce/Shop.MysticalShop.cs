using Newtonsoft.Json.Linq;

namespace PracticeWorld.Features;

// The mystery shop, whose eight goods change every two hours, and bargains that last a limited time.
sealed partial class Shop
{
    const int MysteryGoodsCount = 8, MaxDiamondGoods = 2;
    const string RuleKey = "MysteryShopRefresh";

    sealed class MysticalOffers
    {
        public long Round = -1;
        public List<int> Goods = [];
    }

    /// <summary>How often the player has refreshed the mystery shop today.</summary>
    sealed class DailyRefreshes { public int Times; }

    static int GetRuleNumber(int column) => ServerTables<FuncConfigConfig>.Get(RuleKey) is { } row
        ? Numbers.ReadOr<int>(column switch { 1 => row.Numerical1, 3 => row.Numerical3, _ => row.Numerical4 }) : 0;

    /// <summary>Number of the refresh interval since the hero was created. The client counts the same way.</summary>
    static long GetRound(Hero hero) => GetRuleNumber(4) is > 0 and var interval ? (long)(Clocks.Now - hero.Created).TotalSeconds / interval : 0;

    MysticalOffers GetMysteryOffers(Hero hero)
    {
        var offers = hero.Saved<MysticalOffers>();
        if (offers.Round != GetRound(hero)) ChooseMysteryGoods(hero, offers);
        return offers;
    }

    /// <summary>Goods that the hero can't buy any more today are only offered again if there are too few others.</summary>
    void ChooseMysteryGoods(Hero hero, MysticalOffers offers)
    {
        var goods = ServerTables<StoreConfig>.All.Where(good => good.ShopType == (int)StoreFunc.MysteryStore && hero.Level >= good.LVSee).ToList();
        (offers.Round, offers.Goods) = (GetRound(hero), []);
        int diamondGoods = 0;
        while (offers.Goods.Count < MysteryGoodsCount && goods.Count > 0)
        {
            var choices = goods.FindAll(good => GetRemaining(hero, good) > 0) is { Count: > 0 } left ? left : goods;
            var good = choices[Chance.Int(0, choices.Count)];
            goods.Remove(good);
            if (good.MoneyType == (int)Money.Diamonds && diamondGoods++ >= MaxDiamondGoods) continue;
            offers.Goods.Add(good.ID);
        }
    }

    bool IsOffered(Hero hero, StoreConfig good) => GetMysteryOffers(hero).Goods.Contains(good.ID);

    void SendMysteryShop(Hero hero) => hero.Send(new HA816_tagMCMysticalShopInfo
    {
        RefreshCnt = (ushort)hero.SavedToday<DailyRefreshes>().Times,
        GoodsList = [.. GetMysteryOffers(hero).Goods.Select(static id =>
            new HA816_tagMCMysticalShopInfo.tagMCMysticalShopGoods { GoodsID = (uint)id })],
    });

    /// <summary>Sends the shop, because the price of a refresh starts at the lowest step again each day.</summary>
    public override void OnNewDay(Hero hero) => SendMysteryShop(hero);

    void UpdateMysteryShop() { foreach (var hero in World.OnlineHeroes) if (hero.Saved<MysticalOffers>().Round != GetRound(hero)) SendMysteryShop(hero); }

    static int GetRefreshPrice(int refreshCount) =>
        RecordReading.TryParse(ServerTables<FuncConfigConfig>.Get(RuleKey)?.Numerical2) is JObject steps
            ? (int?)steps.Properties().FirstOrDefault(step => Numbers.ReadOr<int>(step.Name) > refreshCount)?.Value ?? 0 : 0;

    /// <summary>Takes refresh items first and diamonds for those that are missing.</summary>
    void Answer(Hero hero, CA232_tagCMRefreshMysticalShop request)
    {
        var refreshes = hero.SavedToday<DailyRefreshes>();
        if (!TryTakeOrBuy(hero, (GetRuleNumber(1), GetRefreshPrice(refreshes.Times), GetRuleNumber(3)))) return;
        refreshes.Times++;
        ChooseMysteryGoods(hero, hero.Saved<MysticalOffers>());
        SendMysteryShop(hero);
    }

    const int MaxNewBargains = 2;

    /// <summary>When each bargain of the hero started.</summary>
    sealed class BargainStarts { public Dictionary<int, DateTime> Begun = []; }

    static bool IsBargain(Hero hero, StoreConfig good) =>
        hero.Saved<BargainStarts>().Begun.TryGetValue(good.ID, out var begun) && Clocks.Now < begun.AddSeconds(good.LimitValue);

    static void SendBargains(Hero hero) => hero.Send(new HA806_tagMCMysticalShopTimeInfo
    {
        ShopTimeList = [.. ServerTables<StoreConfig>.All.Where(good => IsBargain(hero, good))
            .Select(good => new HA806_tagMCMysticalShopTimeInfo.tagMCMysticalShopTime
        {
            GoodsID = (uint)good.ID, StartTime = ServerTime.ToTimestamp(hero.Saved<BargainStarts>().Begun[good.ID]),
        })],
    });

    /// <summary>A bargain starts when the hero reaches its level. If he skips several levels, only the last two start.</summary>
    static bool StartBargains(Hero hero)
    {
        var startTimes = hero.Saved<BargainStarts>().Begun;
        var newBargains = ServerTables<StoreConfig>.All
            .Where(good => good.ShopType == (int)StoreFunc.Bargains && good.LV <= hero.Level && !startTimes.ContainsKey(good.ID))
            .OrderByDescending(static good => good.LV).ToArray();
        foreach (var (index, good) in newBargains.Index()) startTimes[good.ID] = index < MaxNewBargains ? Clocks.Now : default;
        return newBargains.Length > 0;
    }

    public override void OnLevelUp(Hero hero) { if (StartBargains(hero)) SendBargains(hero); }
}
