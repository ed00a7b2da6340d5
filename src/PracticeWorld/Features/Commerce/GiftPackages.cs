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
        new Package(cells[0], Whole(cells[1]), Whole(cells[2]), cells[3], (uint)Whole(cells[4]), [.. cells[5].Split('|').Select(ReadGift)]))];

    static int Whole(string cell) => Numbers.Read<int>(cell);
    static Gift ReadGift(string cell) => cell.Split('_') is [var thing, var count] ? new(Whole(thing), Whole(count)) : default;

    sealed class DailyPurchases { public Dictionary<int, int> Had = []; }
    /// <summary>Packages bought in the current run of the campaign, by their id.</summary>
    sealed class PedlarPurchases { public DateTime Run; public Dictionary<int, int> Had = []; }

    static IEnumerable<Package> GetPackages(string shelf) => all.Where(parcel => parcel.Shelf == shelf);

    Dictionary<int, int> GetPurchases(Hero hero, string shelf)
    {
        if (shelf == DailyShelf) return hero.SavedToday<DailyPurchases>().Had;
        var visit = hero.Saved<PedlarPurchases>();
        if (CurrentRun.First is { } run && visit.Run != run) (visit.Run, visit.Had) = (run, []);
        return visit.Had;
    }

    bool IsAvailable(Hero hero, Package parcel) => GetPurchases(hero, parcel.Shelf).GetValueOrDefault(parcel.Id) < parcel.Limit
        && (parcel.Shelf == DailyShelf ? Functions.IsOpen(hero, FuncIds.DailyGifts) : IsOnFor(hero));

    public override void OnLogin(Hero hero)
    {
        hero.Send(new HAA25_tagMCDailyGiftbagInfo
        {
            GiftbagInfo = [.. GetPackages(DailyShelf).Select(static parcel => new HAA25_tagMCDailyGiftbagInfo.tagMCDailyGiftbag
            {
                GiftID = (uint)parcel.Id, OrderInfo = parcel.Order, BuyCountLimit = (byte)parcel.Limit, RMB = parcel.Price,
                ItemInfo = [.. parcel.Things.Select(static thing =>
                    new HAA25_tagMCDailyGiftbagInfo.tagMCDailyGiftbagItem { ItemID = (uint)thing.Item, ItemCount = (ushort)thing.Count })],
            })],
        });
        SendPurchases(hero, DailyShelf);
        SendPurchases(hero, CampaignShelf);
    }

    public override void OnNewDay(Hero hero) => OnLogin(hero);

    void SendPurchases(Hero hero, string shelf)
    {
        var had = GetPurchases(hero, shelf);
        if (shelf == DailyShelf)
            hero.Send(new HAA26_tagMCDailyGiftbagPlayerInfo
            {
                BuyCountList = [.. had.Select(static one =>
                    new HAA26_tagMCDailyGiftbagPlayerInfo.tagMCDailyGiftbagBuyCount { GiftbagID = (uint)one.Key, BuyCount = (ushort)one.Value })],
            });
        else
            // Sends zeros too, because the client keeps counts that are missing in the record.
            hero.Send(new HAA13_tagMCFlashGiftbagPlayerInfo
            {
                BuyCountList = [.. GetPackages(shelf).Select(parcel => new HAA13_tagMCFlashGiftbagPlayerInfo.tagMCFlashGiftbagBuyCount
                {
                    GiftbagID = (uint)parcel.Id, BuyCount = (ushort)had.GetValueOrDefault(parcel.Id),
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
                GiftbagInfo = [.. GetPackages(CampaignShelf).Select(static parcel => new HAA12_tagMCFlashGiftbagInfo.tagMCFlashGiftbag
                {
                    GiftID = (uint)parcel.Id, OrderInfo = parcel.Order, BuyCountLimit = (byte)parcel.Limit, RMB = parcel.Price,
                    ItemInfo = [.. parcel.Things.Select(static (thing, place) => new HAA12_tagMCFlashGiftbagInfo.tagMCFlashGiftbagItem
                    {
                        ItemID = (uint)thing.Item, ItemCount = (ushort)thing.Count, IsMainItem = (byte)(place == 0 ? 1 : 0),
                    })],
                })],
            },
        ],
    };

    static Package? Find(OrderInfoConfig order) => Array.Find(all, parcel => parcel.Order != "" && parcel.Order == order.OrderInfo);

    internal override bool CanOrder(Hero hero, OrderInfoConfig order) => Find(order) is { } parcel && IsAvailable(hero, parcel);
    internal override void OnOrderPaid(Hero hero, OrderInfoConfig order) { if (Find(order) is { } parcel) Give(hero, parcel); }

    void Give(Hero hero, Package parcel)
    {
        var had = GetPurchases(hero, parcel.Shelf);
        had[parcel.Id] = had.GetValueOrDefault(parcel.Id) + 1;
        World.Get<Mail>().GiveOrMail(hero, parcel.Things);
        SendPurchases(hero, parcel.Shelf);
    }

    void Answer(Hero hero, CA504_tagCMPlayerGetReward request)
    {
        if (request.RewardType != (byte)GotServerRewardType.Def_RewardType_DayPackageFree) return;
        var gift = GetPackages(DailyShelf).First(static parcel => parcel.Id == Free);
        if (IsAvailable(hero, gift)) Give(hero, gift);
    }
}
