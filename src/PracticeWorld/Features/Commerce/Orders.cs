using Newtonsoft.Json.Linq;

namespace PracticeWorld.Features;

/// <summary>
/// Sells products for real money (practice money here). The client requests a signed order, the payment platform confirms the payment, and only
/// then the items are delivered. <see cref="Feature.OnPurchase"/> informs the other features.
/// </summary>
public sealed class Orders : Feature
{
    const int Function = FuncIds.Recharge, Hundredths = 100;

    sealed class PendingOrder { public string Id = ""; public uint Hero; public int Row; }
    sealed class PendingOrders { public List<PendingOrder> Open = []; public int Last; }
    /// <summary>How often the hero has bought each product, and the total price in hundredths.</summary>
    sealed class PurchaseTotals { public Dictionary<int, int> Bought = []; public uint Total; }
    sealed class DailyPurchases { public Dictionary<int, int> Bought = []; }

    /// <summary>Runs after items and wallet, but before the features that react to purchases.</summary>
    protected override int Order => 5;

    public static uint GetTotalPaid(Hero hero) => hero.Saved<PurchaseTotals>().Total;
    internal static int GetBoughtCount(Hero hero, int product) => hero.Saved<PurchaseTotals>().Bought.GetValueOrDefault(product);
    internal static int GetBoughtTodayCount(Hero hero, int product) => hero.SavedToday<DailyPurchases>().Bought.GetValueOrDefault(product);

    public override void FillRecord(Hero hero, H0102_tagCDBPlayer record) => record.ChangeCoinPointTotal = GetTotalPaid(hero);

    /// <summary>Sends zeros too, because the client doesn't sell a product without a count.</summary>
    public override void OnLogin(Hero hero) => SendCounts(hero, ServerTables<CTGConfig>.All.Select(static product => product.RecordID));

    public override void OnNewDay(Hero hero) => OnLogin(hero);

    static void SendCounts(Hero hero, IEnumerable<int> products)
    {
        foreach (var chunk in products.Chunk(byte.MaxValue))
            hero.Send(new HA110_tagMCCoinToGoldCountInfo
            {
                CTGCountInfoList = [.. chunk.Select(id => new HA110_tagMCCoinToGoldCountInfo.tagMCCoinToGoldCount
                {
                    RecordID = (byte)id, TodayPayCount = (ushort)GetBoughtTodayCount(hero, id), TotalPayCount = (uint)GetBoughtCount(hero, id),
                })],
            });
    }

    /// <summary>The signature covers the account, the time and the amount. Product and price are looked up in the server's own tables.</summary>
    [Page("/api")]
    internal string CreateOrder(WebServiceRequest order)
    {
        string[] signed = ["AppID", "AccountID", "TimeStamp", "CurrencyAmount"];
        if (order["Sign"] != SDKUtility.Sign(signed.ToDictionary(name => name, name => order[name]), World.Web.OrderKey))
            return CreateError("The signature is wrong");
        var row = ServerTables<OrderInfoConfig>.All.FirstOrDefault(row => row.OrderInfo == order["OrderInfo"] && row.AppId == order["AppID"]);
        if (row is null || Numbers.Text(row.PayRMBNum) != order["CurrencyAmount"]) return CreateError("This is not for sale at that price");
        if (World.Accounts.Find(order["AccountID"])?.Hero is not { } hero || !IsForSale(hero, row)) return CreateError("This cannot be bought now");
        var orders = World.Saved<PendingOrders>();
        var pending = new PendingOrder { Id = $"practice-{++orders.Last}", Hero = hero.ID, Row = row.id };
        // An order that was never paid is replaced by the hero's next one.
        orders.Open.RemoveAll(other => other.Hero == hero.ID);
        orders.Open.Add(pending);
        return RecordReading.Write(new JObject { ["result"] = 1, ["orderid"] = pending.Id, ["notifyurl"] = World.Web.Home });
    }

    static string CreateError(string why) => RecordReading.Write(new JObject { ["result"] = 0, ["msg"] = why });

    bool IsForSale(Hero hero, OrderInfoConfig order) => Functions.IsOpen(hero, Function)
        && (ServerTables<CTGConfig>.Get(order.CTGID) is { } product ? IsForSale(hero, product)
            : World.AnyFeature(feature => feature.CanOrder(hero, order)));

    bool IsForSale(Hero hero, CTGConfig product) =>
        (product.DailyBuyCount <= 0 || GetBoughtTodayCount(hero, product.RecordID) < product.DailyBuyCount)
        && (product.TotalBuyCount <= 0 || GetBoughtCount(hero, product.RecordID) < product.TotalBuyCount)
        && !World.AnyFeature(feature => feature.IsProductHidden(hero, product));

    /// <summary>Called when the platform has confirmed a payment. Each order is delivered once.</summary>
    public void OnPaid(string orderId)
    {
        var open = World.Saved<PendingOrders>().Open;
        if (open.Find(one => one.Id == orderId) is not { } order || !open.Remove(order)) return;
        if (World.Accounts.Heroes.FirstOrDefault(one => one.ID == order.Hero) is not { } hero
            || ServerTables<OrderInfoConfig>.Get(order.Row) is not { } row) return;
        uint price = (uint)Math.Round(row.PayRMBNum * Hundredths);
        var product = ServerTables<CTGConfig>.Get(row.CTGID);
        if (product is null) World.ForEachFeature(feature => feature.OnOrderPaid(hero, row));
        else Deliver(hero, product);
        hero.Saved<PurchaseTotals>().Total += price;
        hero.SendValue(PlayerDataType.ChangeCoinPointTotal, GetTotalPaid(hero));
        if (product is not null) SendCounts(hero, [product.RecordID]);
        World.ForEachFeature(feature => feature.OnPurchase(hero, product ?? new(), price));
        hero.Send(new HA106_tagMCCoinToGoldReport { OrderID = orderId, Coin = price });
    }

    /// <summary>Adds the product's diamonds and items. The first purchase gives its own bonus instead of the usual one.</summary>
    void Deliver(Hero hero, CTGConfig product)
    {
        var (totalCounts, todayCounts, wallet) = (hero.Saved<PurchaseTotals>().Bought, hero.SavedToday<DailyPurchases>().Bought, World.Get<Wallet>());
        int prize = World.Get<MultiRecharge>().TakePrize(hero, product)
            ?? (totalCounts.ContainsKey(product.RecordID) ? 0 : product.FirstGoldPaperPrize);
        wallet.Add(hero, Money.Diamonds, (uint)product.GainGold);
        wallet.Add(hero, Money.BoundDiamonds, (uint)(prize > 0 ? prize : product.GainGoldPaper));
        totalCounts[product.RecordID] = totalCounts.GetValueOrDefault(product.RecordID) + 1;
        todayCounts[product.RecordID] = todayCounts.GetValueOrDefault(product.RecordID) + 1;
        var packs = World.Get<Packs>();
        var undelivered = product.Items.Where(item => !packs.TryAdd(hero, item.id, item.count)).ToArray();
        World.Get<Mail>().Send(hero, "Practice_Pay", Gift.FromItems(undelivered), product.Title);
    }

    /// <summary>The client asks for a missing payment. Paid orders are delivered at once, so this only sends the counts again.</summary>
    void Answer(Hero hero, CA806_tagCMQueryRecharge request)
    {
        OnLogin(hero);
        hero.SendValue(PlayerDataType.ChangeCoinPointTotal, GetTotalPaid(hero));
    }
}
