using Newtonsoft.Json.Linq;

namespace PracticeWorld.Features;

// The mystery shop, whose eight goods change every two hours, and bargains that last a limited time.
sealed partial class Shop
{
    const int MysteryGoodsCount = 8, MaxDiamondGoods = 2;
    const string Rule = "MysteryShopRefresh";

    sealed class MysticalOffers
    {
        public long Round = -1;
        public List<int> Goods = [];
    }

    /// <summary>How often the player has refreshed the mystery shop today.</summary>
    sealed class DailyRefreshes { public int Times; }

    static int Number(int column) => ServerTables<FuncConfigConfig>.Get(Rule) is { } row
        ? Numbers.ReadOr<int>(column switch { 1 => row.Numerical1, 3 => row.Numerical3, _ => row.Numerical4 }) : 0;

    /// <summary>Number of the refresh interval since the hero was created. The client counts the same way.</summary>
    static long GetRound(Hero hero) => Number(4) is > 0 and var interval ? (long)(Clocks.Device - hero.Created).TotalSeconds / interval : 0;

    static MysticalOffers GetMysteryOffers(Hero hero)
    {
        var tray = hero.Saved<MysticalOffers>();
        if (tray.Round != GetRound(hero)) ChooseMysteryGoods(hero, tray);
        return tray;
    }

    static void ChooseMysteryGoods(Hero hero, MysticalOffers tray)
    {
        var goods = ServerTables<StoreConfig>.All.Where(good => good.ShopType == (int)StoreFunc.MysteryStore && hero.Level >= good.LVSee).ToList();
        (tray.Round, tray.Goods) = (GetRound(hero), []);
        int dear = 0;
        while (tray.Goods.Count < MysteryGoodsCount && goods.Count > 0)
        {
            var good = goods[Chance.Int(0, goods.Count)];
            goods.Remove(good);
            if (good.MoneyType == (int)Money.Diamonds && dear++ >= MaxDiamondGoods) continue;
            tray.Goods.Add(good.ID);
        }
    }

    static bool IsOffered(Hero hero, StoreConfig good) => GetMysteryOffers(hero).Goods.Contains(good.ID);

    static void SendMysteryShop(Hero hero) => hero.Send(new HA816_tagMCMysticalShopInfo
    {
        RefreshCnt = (ushort)hero.SavedToday<DailyRefreshes>().Times,
        GoodsList = [.. GetMysteryOffers(hero).Goods.Select(static id =>
            new HA816_tagMCMysticalShopInfo.tagMCMysticalShopGoods { GoodsID = (uint)id })],
    });

    /// <summary>Sends the shop, because the price of a refresh starts at the lowest step again each day.</summary>
    public override void OnNewDay(Hero hero) => SendMysteryShop(hero);

    void UpdateMysteryShop() { foreach (var hero in World.OnlineHeroes) if (hero.Saved<MysticalOffers>().Round != GetRound(hero)) SendMysteryShop(hero); }

    static int GetRefreshPrice(int asked) =>
        RecordReading.TryParse(ServerTables<FuncConfigConfig>.Get(Rule)?.Numerical2) is JObject steps
            ? (int?)steps.Properties().FirstOrDefault(step => Numbers.ReadOr<int>(step.Name) > asked)?.Value ?? 0 : 0;

    /// <summary>Takes refresh items first and diamonds for those that are missing.</summary>
    void Answer(Hero hero, CA232_tagCMRefreshMysticalShop request)
    {
        var asked = hero.SavedToday<DailyRefreshes>();
        if (!TryTakeOrBuy(hero, (Number(1), GetRefreshPrice(asked.Times), Number(3)))) return;
        asked.Times++;
        ChooseMysteryGoods(hero, hero.Saved<MysticalOffers>());
        SendMysteryShop(hero);
    }

    const int MaxNewBargains = 2;

    /// <summary>When each bargain of the hero started.</summary>
    sealed class BargainStarts { public Dictionary<int, DateTime> Begun = []; }

    static bool IsBargain(Hero hero, StoreConfig good) =>
        hero.Saved<BargainStarts>().Begun.TryGetValue(good.ID, out var begun) && Clocks.Device < begun.AddSeconds(good.LimitValue);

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
        var begun = hero.Saved<BargainStarts>().Begun;
        var come = ServerTables<StoreConfig>.All
            .Where(good => good.ShopType == (int)StoreFunc.Bargains && good.LV <= hero.Level && !begun.ContainsKey(good.ID))
            .OrderByDescending(static good => good.LV).ToArray();
        foreach (var (place, good) in come.Index()) begun[good.ID] = place < MaxNewBargains ? Clocks.Device : default;
        return come.Length > 0;
    }

    public override void OnLevelUp(Hero hero) { if (StartBargains(hero)) SendBargains(hero); }
}
