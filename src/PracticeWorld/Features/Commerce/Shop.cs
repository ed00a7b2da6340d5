using System.Text.Json.Serialization;

namespace PracticeWorld.Features;

/// <summary>
/// Sells the goods of all shops. Limited goods are available again at 5 a.m. each day, each third day or on Mondays, or never, as their row says.
/// </summary>
sealed partial class Shop : Feature
{
    const int ResetEveryThirdDay = 7;
    const int ResetHour = 5;
    const byte ResetFlag = 1;

    /// <summary>How many of a good a hero has bought since its last reset, and the time of the last purchase.</summary>
    sealed class Purchase { public int Count; [JsonPropertyName("On"), JsonConverter(typeof(SavedClockTime))] public DateTime LastBoughtAt; }
    sealed class Purchases { public Dictionary<int, Purchase> Goods = []; }

    DateTime shopDay = GetShopDay(Clocks.Now);
    double secondsSinceUpdate;

    static DateTime GetShopDay(DateTime time) => time.AddHours(-ResetHour).Date;

    /// <summary>Start of the period in which purchases count together.</summary>
    DateTime GetPeriodStart(int refresh, DateTime time) => refresh switch
    {
        StoreConfig.ResetDaily => GetShopDay(time),
        StoreConfig.ResetWeekly => GetShopDay(time).AddDays(-(((int)GetShopDay(time).DayOfWeek + 6) % 7)),
        ResetEveryThirdDay => GetShopDay(time).AddDays(-(GetShopDay(time) - World.Accounts.Opened.Date).Days % 3),
        _ => default,
    };

    int GetBoughtCount(Hero hero, StoreConfig good) =>
        hero.Saved<Purchases>().Goods.TryGetValue(good.ID, out var before) && StillCounts(good.RefreshType, before.LastBoughtAt) ? before.Count : 0;

    bool StillCounts(int refresh, DateTime bought) => GetPeriodStart(refresh, Clocks.Now) is var since
        && (since == default || GetPeriodStart(refresh, bought) >= since && !ClockChanges.IsFromWrongClock(bought.Date, Clocks.Now.Date));

    public override void OnLogin(Hero hero)
    {
        SendAllCounts(hero);
        SendMysteryShop(hero);
        StartBargains(hero);
        SendBargains(hero);
    }

    /// <summary>Sends the count of every good that the hero has ever bought. It is 0 after a reset.</summary>
    void SendAllCounts(Hero hero) =>
        SendCounts(hero, hero.Saved<Purchases>().Goods.Keys.Select(static id => ServerTables<StoreConfig>.Get(id)).OfType<StoreConfig>());

    void SendCounts(Hero hero, IEnumerable<StoreConfig> goods) => hero.Send(new HA802_tagMCShopItemDayBuyCntInfo
    {
        DayBuyCntList =
        [
            .. goods.Select(good => new HA802_tagMCShopItemDayBuyCntInfo.tagMCShopItemDayBuyCnt
            {
                ItemIndex = (uint)good.ID, BuyCnt = (ushort)Math.Min(ushort.MaxValue, GetBoughtCount(hero, good)),
                IsReset = good.RefreshType == 0 ? (byte)0 : ResetFlag,
            }),
        ],
    });

    public override void OnUpdate(double seconds)
    {
        if ((secondsSinceUpdate += seconds) < 1) return;
        secondsSinceUpdate = 0;
        if (GetShopDay(Clocks.Now) != shopDay)
        {
            shopDay = GetShopDay(Clocks.Now);
            foreach (var hero in World.OnlineHeroes) SendAllCounts(hero);
        }
        UpdateMysteryShop();
    }

    void Answer(Hero hero, C0803_tagCBuyItemList request)
    {
        if (ServerTables<StoreConfig>.Get(request.BuyItemIndex) is not { } good || request.BuyCount is 0 or > StoreConfig.MaxPerPurchase) return;
        if (hero.Level < good.LV) { Notices.Send(hero, "Store_Level", $"{good.LV}"); return; }
        if (good.VIPLV is [var rank, ..] && Vip.Rank(hero) < rank) { Notices.Send(hero, "VIPNotEnough", $"{rank}"); return; }
        if (!World.AnyFeature(feature => feature.CanSell(hero, good))) { Notices.Send(hero, "Store_NotNow"); return; }
        if (GetRemaining(hero, good) < request.BuyCount)
        {
            // The client's counts are out of date.
            SendCounts(hero, [good]);
            Notices.Send(hero, World.Get<FlashRushToBuy>().GetRemainingStock(good) < request.BuyCount ? "Store_TooLate" : "Store_Enough");
            return;
        }
        var useless = good.GetItems(hero.Job).FirstOrDefault(item => ServerTables<ItemConfig>.Get(item.id) is { } row
            && World.GetLifetimeUsesLeft(hero, row) < Math.Max(1, item.count) * request.BuyCount);
        if (useless.id != 0) { Notices.Send(hero, "Store_Useless", $"{useless.id}"); return; }
        if (good.GetPrice(request.BuyCount) is not (>= 0 and var price) || !World.Get<Wallet>().Pay(hero, (Money)good.MoneyType, price)) return;
        hero.Saved<Purchases>().Goods[good.ID] = new() { Count = GetBoughtCount(hero, good) + request.BuyCount, LastBoughtAt = Clocks.Now };
        World.Get<FlashRushToBuy>().CountSale(good, request.BuyCount);
        // Sent before the items, so that the client never offers a good again that the hero already has.
        SendCounts(hero, [good]);
        World.Get<Mail>().GiveOrMail(hero, good.GetItems(hero.Job).Select(item => new Gift(item.id, Math.Max(1, item.count) * request.BuyCount)));
        hero.Send(new HA811_tagMCShoppingResult { ItemIndex = (uint)good.ID, ItemCnt = request.BuyCount });
        World.ReportActivity(hero, HeroActivity.BoughtSomething, targetId: good.ID);
    }

    /// <summary>Shops that are always open. Other shops are opened by their features.</summary>
    public override bool CanSell(Hero hero, StoreConfig good) => (StoreFunc)good.ShopType switch
    {
        StoreFunc.DayStore or StoreFunc.CommonStore or StoreFunc.GrowStrongerStore or StoreFunc.BindStore
            or StoreFunc.IntegralStore or StoreFunc.BagStore or StoreFunc.XBEquipStore or StoreFunc.XBToolStore
            or StoreFunc.CrossOneVsOneHonor or StoreFunc.DanDrugStore or StoreFunc.Potions => true,
        // Runes are sold by the rune tower.
        StoreFunc.RuneStore or StoreFunc.XBRuneStore => ServerTables<RuneConfig>.Get(good.ItemID) is null,
        StoreFunc.ToolStore or StoreFunc.MountStoneStore or StoreFunc.MountSkillBookStore => GuildLevel(hero) >= Math.Max(1, good.LimitValue),
        StoreFunc.MysteryStore => IsOffered(hero, good),
        StoreFunc.Bargains => IsBargain(hero, good),
        _ => false,
    };

    int GuildLevel(Hero hero) => World.Get<Guilds>().GetGuild(hero)?.Level ?? 0;

    /// <summary>How many the hero can still buy. Goods marked as unique are sold out everywhere once he has bought one in any shop.</summary>
    int GetRemaining(Hero hero, StoreConfig good)
    {
        int purchaseLimit = good.GetLimit(Vip.Rank(hero));
        bool isSoldOutElsewhere = good.TheOnlyShop == 1 && ServerTables<StoreConfig>.All.Any(other =>
            other.ID != good.ID && other.TheOnlyShop == 1 && other.ItemID == good.ItemID && other.ShopType != 0
            && other.GetLimit(Vip.Rank(hero)) is var limit and not StoreConfig.NoLimit && GetBoughtCount(hero, other) >= limit);
        return isSoldOutElsewhere ? 0 : Math.Min(World.Get<FlashRushToBuy>().GetRemainingStock(good),
            purchaseLimit == StoreConfig.NoLimit ? int.MaxValue
            : purchaseLimit - GetBoughtCount(hero, good));
    }

    /// <summary>Price in diamonds for an item that is missing for an upgrade; 0 if it isn't sold for diamonds.</summary>
    internal static int GetDiamondPrice(int item) =>
        ServerTables<StoreConfig>.All.Where(good => good.ItemID == item && good.IsForDiamonds).MinBy(static good => good.ShopType)?.MoneyNumber ?? 0;

    /// <summary>
    /// Takes the items that an action costs. Missing ones are paid with diamonds if they have a price. If that isn't possible, nothing is taken.
    /// </summary>
    internal bool TryTakeOrBuy(Hero hero, params (int Item, int Count, int Price)[] costs)
    {
        uint price = 0;
        foreach (var (item, count, each) in costs)
        {
            int missing = Math.Max(0, count - Packs.Count(hero, item));
            if (missing > 0 && each == 0) return false;
            price += (uint)(missing * each);
        }
        if (price > 0 && !World.Get<Wallet>().Pay(hero, Money.Diamonds, price)) return false;
        foreach (var (item, count, _) in costs) World.Get<Packs>().TryTake(hero, item, Math.Min(count, Packs.Count(hero, item)));
        return true;
    }
}
