namespace PracticeWorld.Features;

/// <summary>Sells what the stores have. What is sold out comes back the next day.</summary>
sealed class Shop : Feature
{
    /// <summary>What a hero has bought today.</summary>
    sealed class Basket { public Dictionary<int, int> Bought = []; }

    static Dictionary<int, int> Of(Hero hero) => hero.Today<Basket>().Bought;

    public override void AtLogin(Hero hero) => Tell(hero, Of(hero));

    /// <summary>What was sold out is there again.</summary>
    public override void Dawns(Hero hero) => Tell(hero, Rules<StoreConfig>.All.Where(static good => good.PurchaseNumber is [> 0, ..]).Select(static good => new KeyValuePair<int, int>(good.ID, 0)));

    static void Tell(Hero hero, IEnumerable<KeyValuePair<int, int>> bought) => hero.Send(new HA802_tagMCShopItemDayBuyCntInfo
    {
        DayBuyCntList = [.. bought.Select(static one => new HA802_tagMCShopItemDayBuyCntInfo.tagMCShopItemDayBuyCnt { ItemIndex = (uint)one.Key, BuyCnt = (ushort)one.Value })],
    });

    void Answer(Hero hero, C0803_tagCBuyItemList wish)
    {
        if (Rules<StoreConfig>.Get(wish.BuyItemIndex) is not { } good || wish.BuyCount == 0 || hero.Level < good.LV || good.VIPLV is [> 0, ..]) return;
        var bought = Of(hero);
        int before = bought.GetValueOrDefault(good.ID), most = good.PurchaseNumber is [> 0 and var limit, ..] ? limit : int.MaxValue;
        var (packs, purse, money) = (World.Get<Packs>(), World.Get<Purse>(), (Money)good.MoneyType);
        uint price = (uint)(good.MoneyNumber * wish.BuyCount);
        if (before + wish.BuyCount > most || Purse.Of(hero, money) < price || !packs.Give(hero, good.ItemID, Math.Max(1, good.ItemCnt) * wish.BuyCount)) return;
        purse.Pay(hero, money, price);
        bought[good.ID] = before + wish.BuyCount;
        Tell(hero, [new(good.ID, bought[good.ID])]);
        hero.Send(new HA811_tagMCShoppingResult { ItemIndex = (uint)good.ID, ItemCnt = wish.BuyCount });
    }

    /// <summary>What a thing costs in diamonds when it is bought in passing; 0 for what is not sold so.</summary>
    internal static int PriceInPassing(int item) =>
        Rules<StoreConfig>.All.FirstOrDefault(good => good.ItemID == item && good is { ShopType: 0, MoneyType: (int)Money.Diamonds })?.MoneyNumber ?? 0;

    /// <summary>Takes things that some work needs; diamonds stand in for what lacks, if it can be bought. All or nothing.</summary>
    internal bool Procure(Hero hero, params (int Item, int Count, int Price)[] needs)
    {
        uint price = 0;
        foreach (var (item, count, each) in needs)
        {
            int lacking = Math.Max(0, count - Packs.Count(hero, item));
            if (lacking > 0 && each == 0) return false;
            price += (uint)(lacking * each);
        }
        if (price > 0 && !World.Get<Purse>().Pay(hero, Money.Diamonds, price)) return false;
        foreach (var (item, count, _) in needs) World.Get<Packs>().Take(hero, item, Math.Min(count, Packs.Count(hero, item)));
        return true;
    }
}
