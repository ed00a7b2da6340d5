using Newtonsoft.Json.Linq;

namespace PracticeWorld.Features;

/// <summary>
/// What is sold for money, which is practice money here. The client has an order written and signed, the platform takes the payment and
/// tells the world, and only that brings anything: <see cref="Feature.OnPurchase"/> tells all others.
/// </summary>
public sealed class Orders : Feature
{
    const int Function = FuncIds.Recharge, Hundredths = 100;

    sealed class PendingOrder { public string Id = ""; public uint Hero; public int Row; }
    sealed class PendingOrders { public List<PendingOrder> Open = []; public int Last; }
    /// <summary>How often he has bought each product, and for how much in all, in hundredths.</summary>
    sealed class PurchaseTotals { public Dictionary<int, int> Bought = []; public uint Total; }
    sealed class DailyPurchases { public Dictionary<int, int> Bought = []; }

    /// <summary>Things and counts first, then what others make of them.</summary>
    protected override int Order => 5;

    public static uint Total(Hero hero) => hero.Saved<PurchaseTotals>().Total;
    internal static int Bought(Hero hero, int product) => hero.Saved<PurchaseTotals>().Bought.GetValueOrDefault(product);
    internal static int BoughtToday(Hero hero, int product) => hero.SavedToday<DailyPurchases>().Bought.GetValueOrDefault(product);

    public override void FillRecord(Hero hero, H0102_tagCDBPlayer record) => record.ChangeCoinPointTotal = Total(hero);

    /// <summary>Zeros too: a product without a count is not for sale yet.</summary>
    public override void OnLogin(Hero hero) => Tell(hero, ServerTables<CTGConfig>.All.Select(static product => product.RecordID));

    public override void OnNewDay(Hero hero) => OnLogin(hero);

    static void Tell(Hero hero, IEnumerable<int> products)
    {
        foreach (var some in products.Chunk(byte.MaxValue))
            hero.Send(new HA110_tagMCCoinToGoldCountInfo
            {
                CTGCountInfoList = [.. some.Select(id => new HA110_tagMCCoinToGoldCountInfo.tagMCCoinToGoldCount
                {
                    RecordID = (byte)id, TodayPayCount = (ushort)BoughtToday(hero, id), TotalPayCount = (uint)Bought(hero, id),
                })],
            });
    }

    /// <summary>Signed are the account, the time and the amount; what belongs to whom for how much stands in the world's own tables.</summary>
    [Page("/api")]
    internal string Write(WebServiceRequest order)
    {
        string[] signed = ["AppID", "AccountID", "TimeStamp", "CurrencyAmount"];
        if (order["Sign"] != SDKUtility.Sign(signed.ToDictionary(name => name, name => order[name]), World.Web.OrderKey))
            return Refuse("The signature is wrong");
        var row = ServerTables<OrderInfoConfig>.All.FirstOrDefault(row => row.OrderInfo == order["OrderInfo"] && row.AppId == order["AppID"]);
        if (row is null || Numbers.Text(row.PayRMBNum) != order["CurrencyAmount"]) return Refuse("This is not for sale at that price");
        if (World.Accounts.Find(order["AccountID"])?.Hero is not { } hero || !IsForSale(hero, row)) return Refuse("This cannot be bought now");
        var book = World.Saved<PendingOrders>();
        var written = new PendingOrder { Id = $"practice-{++book.Last}", Hero = hero.ID, Row = row.id };
        // Whoever thinks better of it leaves an order behind; the next one takes its place.
        book.Open.RemoveAll(other => other.Hero == hero.ID);
        book.Open.Add(written);
        return RecordReading.Write(new JObject { ["result"] = 1, ["orderid"] = written.Id, ["notifyurl"] = World.Web.Home });
    }

    static string Refuse(string why) => RecordReading.Write(new JObject { ["result"] = 0, ["msg"] = why });

    bool IsForSale(Hero hero, OrderInfoConfig order) => Functions.IsOpen(hero, Function)
        && (ServerTables<CTGConfig>.Get(order.CTGID) is { } product ? IsForSale(hero, product) : World.AnyFeature(feature => feature.CanOrder(hero, order)));

    bool IsForSale(Hero hero, CTGConfig product) =>
        (product.DailyBuyCount <= 0 || BoughtToday(hero, product.RecordID) < product.DailyBuyCount)
        && (product.TotalBuyCount <= 0 || Bought(hero, product.RecordID) < product.TotalBuyCount)
        && !World.AnyFeature(feature => feature.IsProductHidden(hero, product));

    /// <summary>The platform has taken the payment; each order counts once.</summary>
    public void Paid(string orderId)
    {
        var open = World.Saved<PendingOrders>().Open;
        if (open.Find(one => one.Id == orderId) is not { } order || !open.Remove(order)) return;
        if (World.Accounts.Heroes.FirstOrDefault(one => one.ID == order.Hero) is not { } hero || ServerTables<OrderInfoConfig>.Get(order.Row) is not { } row) return;
        uint price = (uint)Math.Round(row.PayRMBNum * Hundredths);
        var product = ServerTables<CTGConfig>.Get(row.CTGID);
        if (product is null) World.ForEachFeature(feature => feature.OnOrderPaid(hero, row));
        else Deliver(hero, product);
        hero.Saved<PurchaseTotals>().Total += price;
        hero.SendValue(PlayerDataType.ChangeCoinPointTotal, Total(hero));
        if (product is not null) Tell(hero, [product.RecordID]);
        World.ForEachFeature(feature => feature.OnPurchase(hero, product ?? new(), price));
        hero.Send(new HA106_tagMCCoinToGoldReport { OrderID = orderId, Coin = price });
    }

    /// <summary>What the sign on the shelf has promised: the first time its bonus stands in place of the usual one.</summary>
    void Deliver(Hero hero, CTGConfig product)
    {
        var (ever, today, purse) = (hero.Saved<PurchaseTotals>().Bought, hero.SavedToday<DailyPurchases>().Bought, World.Get<Wallet>());
        int prize = World.Get<MultiRecharge>().Take(hero, product) ?? (ever.ContainsKey(product.RecordID) ? 0 : product.FirstGoldPaperPrize);
        purse.Add(hero, Money.Diamonds, (uint)product.GainGold);
        purse.Add(hero, Money.BoundDiamonds, (uint)(prize > 0 ? prize : product.GainGoldPaper));
        ever[product.RecordID] = ever.GetValueOrDefault(product.RecordID) + 1;
        today[product.RecordID] = today.GetValueOrDefault(product.RecordID) + 1;
        var packs = World.Get<Packs>();
        var rest = product.Things.Where(thing => !packs.Give(hero, thing.id, thing.count)).ToArray();
        World.Get<Mail>().Send(hero, "Practice_Pay", Gift.Of(rest), product.Title);
    }

    /// <summary>Somebody wonders where his payment is. What was paid has been delivered; he hears it once more.</summary>
    void Answer(Hero hero, CA806_tagCMQueryRecharge ask)
    {
        OnLogin(hero);
        hero.SendValue(PlayerDataType.ChangeCoinPointTotal, Total(hero));
    }
}
