using System.Text.Json.Serialization;
using PracticeWorld.Story;

namespace PracticeWorld.Features;

/// <summary>
/// Packages for real money (practice money here): daily ones, of which one is free, and some that are sold only while the campaign runs.
/// </summary>
sealed class GiftPackages() : Campaign(Operation.GiftPackage, 15)
{
    const string DailyShelf = "daily", CampaignShelf = "pedlar";
    const int Free = 0;

    /// <summary>
    /// A package, from a row of Story/parcels.txt. Limit is how many a hero can buy per day (daily packages) or per run of the campaign.
    /// </summary>
    sealed record Package(string Shelf, int Id, int Limit, string Order, uint Price, Gift[] Things);

    static readonly Package[] all = [.. QuestCatalog.ReadRows("parcels").Select(static cells =>
        new Package(cells[0], ParseInt(cells[1]), ParseInt(cells[2]), cells[3], (uint)ParseInt(cells[4]),
        [.. cells[5].Split('|').Select(ReadGift)]))];

    static int ParseInt(string cell) => Numbers.Read<int>(cell);
    static Gift ReadGift(string cell) => cell.Split('_') is [var item, var count] ? new(ParseInt(item), ParseInt(count)) : default;

    sealed class DailyPurchases { [JsonPropertyName("Had")] public Dictionary<int, int> Counts = []; }
    /// <summary>Packages bought in the current run of the campaign, by their id.</summary>
    sealed class PedlarPurchases { public DateTime Run; [JsonPropertyName("Had")] public Dictionary<int, int> Counts = []; }

    static IEnumerable<Package> GetPackages(string shelf) => all.Where(package => package.Shelf == shelf);

    Dictionary<int, int> GetPurchases(Hero hero, string shelf)
    {
        if (shelf == DailyShelf) return hero.SavedToday<DailyPurchases>().Counts;
        var purchases = hero.Saved<PedlarPurchases>();
        if (CurrentRun.First is { } run && purchases.Run != run) (purchases.Run, purchases.Counts) = (run, []);
        return purchases.Counts;
    }

    bool IsAvailable(Hero hero, Package package) => GetPurchases(hero, package.Shelf).GetValueOrDefault(package.Id) < package.Limit
        && (package.Shelf == DailyShelf ? Functions.IsOpen(hero, FuncIds.DailyGifts) : IsOnFor(hero));

    public override void OnLogin(Hero hero)
    {
        hero.Send(new HAA25_tagMCDailyGiftbagInfo
        {
            GiftbagInfo = [.. GetPackages(DailyShelf).Select(static package => new HAA25_tagMCDailyGiftbagInfo.tagMCDailyGiftbag
            {
                GiftID = (uint)package.Id, OrderInfo = package.Order, BuyCountLimit = (byte)package.Limit, RMB = package.Price,
                ItemInfo = [.. package.Things.Select(static item =>
                    new HAA25_tagMCDailyGiftbagInfo.tagMCDailyGiftbagItem { ItemID = (uint)item.Item, ItemCount = (ushort)item.Count })],
            })],
        });
        SendPurchases(hero, DailyShelf);
        SendPurchases(hero, CampaignShelf);
    }

    public override void OnNewDay(Hero hero) => OnLogin(hero);

    void SendPurchases(Hero hero, string shelf)
    {
        var counts = GetPurchases(hero, shelf);
        if (shelf == DailyShelf)
            hero.Send(new HAA26_tagMCDailyGiftbagPlayerInfo
            {
                BuyCountList = [.. counts.Select(static one =>
                    new HAA26_tagMCDailyGiftbagPlayerInfo.tagMCDailyGiftbagBuyCount { GiftbagID = (uint)one.Key, BuyCount = (ushort)one.Value })],
            });
        else
            // Sends zeros too, because the client keeps counts that are missing in the record.
            hero.Send(new HAA13_tagMCFlashGiftbagPlayerInfo
            {
                BuyCountList = [.. GetPackages(shelf).Select(package => new HAA13_tagMCFlashGiftbagPlayerInfo.tagMCFlashGiftbagBuyCount
                {
                    GiftbagID = (uint)package.Id, BuyCount = (ushort)counts.GetValueOrDefault(package.Id),
                })],
            });
    }

    internal override GameNetPackBasic CreateRecord(Hero hero, CampaignDays span) => new HAA12_tagMCFlashGiftbagInfo
    {
        StartDate = span.From, EndtDate = span.To, LimitLV = span.LimitLV,
        ActivityTime = span.EachSlot(static (from, to) => new HAA12_tagMCFlashGiftbagInfo.tagMCFlashGiftbagTime { StartTime = from, EndtTime = to }),
        GiftbagTypeInfo =
        [
            new()
            {
                GiftbagInfo = [.. GetPackages(CampaignShelf).Select(static package => new HAA12_tagMCFlashGiftbagInfo.tagMCFlashGiftbag
                {
                    GiftID = (uint)package.Id, OrderInfo = package.Order, BuyCountLimit = (byte)package.Limit, RMB = package.Price,
                    ItemInfo = [.. package.Things.Select(static (item, index) => new HAA12_tagMCFlashGiftbagInfo.tagMCFlashGiftbagItem
                    {
                        ItemID = (uint)item.Item, ItemCount = (ushort)item.Count, IsMainItem = (byte)(index == 0 ? 1 : 0),
                    })],
                })],
            },
        ],
    };

    static Package? Find(OrderInfoConfig order) => Array.Find(all, package => package.Order != "" && package.Order == order.OrderInfo);

    internal override bool CanOrder(Hero hero, OrderInfoConfig order) => Find(order) is { } package && IsAvailable(hero, package);
    internal override void OnOrderPaid(Hero hero, OrderInfoConfig order) { if (Find(order) is { } package) Give(hero, package); }

    void Give(Hero hero, Package package)
    {
        var counts = GetPurchases(hero, package.Shelf);
        counts[package.Id] = counts.GetValueOrDefault(package.Id) + 1;
        World.Get<Mail>().GiveOrMail(hero, package.Things);
        foreach (var (item, count) in package.Things) Notices.Send(hero, "Parcel_Got", $"{item}", $"{count}");
        SendPurchases(hero, package.Shelf);
    }

    void Answer(Hero hero, CA504_tagCMPlayerGetReward request)
    {
        if (request.RewardType != (byte)GotServerRewardType.Def_RewardType_DayPackageFree) return;
        var gift = GetPackages(DailyShelf).First(static package => package.Id == Free);
        if (IsAvailable(hero, gift)) Give(hero, gift);
    }
}
