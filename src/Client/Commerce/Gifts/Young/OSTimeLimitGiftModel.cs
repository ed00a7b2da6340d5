namespace Vexal.UI;

/// <summary>Store items that are only sold during the first days after a server has opened.</summary>
public class OSTimeLimitGiftModel() : EventTabModel(order: 3)
{
    OpeningDaysGifts? rules;

    OpeningDaysGifts Rules => rules ??= new(StoreConfig.GetValues());
    static StoreModel storeModel => StoreModel.Instance;

    /// <summary>Day since the server opened, starting with 1.</summary>
    public static int currentDay => TimeUtility.OpenDay + 1;
    public int openDays => Rules.Days;
    public int SecondsLeft => Math.Max(0, (int)(TimeUtility.ServerNow.Date.AddDays(openDays - currentDay + 1) - TimeUtility.ServerNow).TotalSeconds);

    public override bool IsOpen => currentDay <= openDays && FuncOpen.Instance.IsFuncOpen(FuncIds.TimeLimitGifts);
    /// <summary>The dot shows once a day while the hero can buy something.</summary>
    protected override RedPointState OpenRedPointState => !DayRemind.Instance.GetDayRemind(DayRemind.OSTIMEGIFT_REDPOINT)
        && Gifts.Exists(static good => PlayerDatas.Instance.baseData.LV >= good.LV && !IsSoldOut(good)) ? RedPointState.Simple : RedPointState.None;

    public List<StoreConfig> Gifts => [.. Rules.GetGifts(currentDay, PlayerDatas.Instance.baseData.LV)];
    public static bool IsSoldOut(StoreConfig good) => storeModel.TryGetIsSellOut(good, out _);

    public override void Init()
    {
        base.Init();
        TimeUtility.OnServerOpenDayRefresh += OnStateChanged;
        storeModel.RefreshBuyShopLimitEvent += UpdateRedpoint;
        FuncOpen.Instance.OnFuncStateChangeEvent += function => { if (function == FuncIds.TimeLimitGifts) OnStateChanged(); };
    }

    /// <summary>Marks today's items as seen, which clears the dot.</summary>
    public void SetDayRemind()
    {
        if (redpoint.state != RedPointState.Simple) return;
        DayRemind.Instance.SetDayRemind(DayRemind.OSTIMEGIFT_REDPOINT, 1);
        UpdateRedpoint();
    }

    public void Buy(StoreConfig good)
    {
        if (!IsOpen || !Rules.IsSold(good, currentDay))
        {
            SysNotifyMgr.Instance.ShowTip("ActiveOutTime");
            return;
        }
        ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("OSTimeLimitGiftConfirm", good.MoneyNumber,
            UIHelper.GetItemNames(storeModel.GetShopItemlistByIndex(good) ?? [])),
            Language.Get("Store_Buy"), null, yes => { if (yes) storeModel.SendBuyShopItem(good, 1); });
    }
}
