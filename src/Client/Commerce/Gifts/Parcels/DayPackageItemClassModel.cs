namespace Vexal.UI;

/// <summary>Daily gift packages: one is free, the others are bought through the platform's payment.</summary>
public class DayPackageItemClassModel() : EventTabModel(order: 23)
{
    internal const int Free = 0;

    public class DayGift
    {
        /// <summary>How often the hero has taken it today.</summary>
        public int getCount;
        public List<Item> items = [];
        /// <summary>Price in hundredths of the currency unit (cents); 0 if it is free.</summary>
        public int money;
        public string orderInfo = "";
    }

    readonly Dictionary<int, DayGift> gifts = [];

    /// <summary>Ids of today's packages, the free one first.</summary>
    public List<int> recordIDs { get; private set; } = [];
    public event Action? onDayGoodsUpdate;

    /// <summary>Index of the selected package.</summary>
    public int selectIndex
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Signals.RaiseEach(selectUpdate, value);
        }
    }
    public event Action<int>? selectUpdate;

    public override bool IsOpen => FuncOpen.Instance.IsFuncOpen(FuncIds.DailyGifts);
    protected override RedPointState OpenRedPointState =>
        gifts.GetValueOrDefault(Free) is { getCount: 0 } ? RedPointState.Simple : RedPointState.None;

    public override void Init()
    {
        base.Init();
        FuncOpen.Instance.OnFuncStateChangeEvent += function => { if (function == FuncIds.DailyGifts) OnStateChanged(); };
    }

    public override void OnBeforePlayerDataInitialize()
    {
        gifts.Clear();
        recordIDs = [];
    }

    public DayGift GetDayGift(int index) => gifts[recordIDs[index]];

    public void DayGoodsInfo(HAA25_tagMCDailyGiftbagInfo record)
    {
        recordIDs = [.. (record.GiftbagInfo ?? []).Select(static gift => (int)gift.GiftID).Order()];
        foreach (var gift in record.GiftbagInfo ?? [])
            gifts[(int)gift.GiftID] = new()
            {
                getCount = gifts.GetValueOrDefault((int)gift.GiftID)?.getCount ?? 0, money = (int)gift.RMB, orderInfo = gift.OrderInfo,
                items = [.. (gift.ItemInfo ?? []).Select(static thing => new Item((int)thing.ItemID, thing.ItemCount))],
            };
        Signals.RaiseEach(onDayGoodsUpdate);
    }

    /// <summary>Packages that are missing from the record haven't been taken today.</summary>
    public void DayGoodsPurchasing(HAA26_tagMCDailyGiftbagPlayerInfo record)
    {
        foreach (var gift in gifts.Values) gift.getCount = 0;
        foreach (var buyCount in record.BuyCountList ?? [])
        {
            if (!gifts.TryGetValue((int)buyCount.GiftbagID, out var gift)) gifts[(int)buyCount.GiftbagID] = gift = new();
            gift.getCount = buyCount.BuyCount;
        }
        UpdateRedpoint();
        Signals.RaiseEach(onDayGoodsUpdate);
    }

    public static void RequestReward() =>
        GameNetSystem.Instance.SendInfo(new CA504_tagCMPlayerGetReward { RewardType = (byte)GotServerRewardType.Def_RewardType_DayPackageFree });
}
