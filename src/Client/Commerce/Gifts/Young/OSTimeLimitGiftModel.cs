namespace Vexal.UI;

/// <summary>Gifts of the first days of a world.</summary>
public class OSTimeLimitGiftModel() : HubActivity(3)
{
    YoungGifts? rules;

    YoungGifts Rules => rules ??= new(StoreConfig.GetValues());
    static StoreModel storeModel => StoreModel.Instance;

    /// <summary>1 on the first.</summary>
    public static int currentDay => TimeUtility.OpenDay + 1;
    public int openDays => Rules.Days;
    public int SecondsLeft => Math.Max(0, (int)(TimeUtility.ServerNow.Date.AddDays(openDays - currentDay + 1) - TimeUtility.ServerNow).TotalSeconds);

    public override bool IsOpen => currentDay <= openDays && FuncOpen.Instance.IsFuncOpen(FuncIds.TodayOnly);
    /// <summary>Once a day, while there is something left for him.</summary>
    protected override RedPointState Dot => !DayRemind.Instance.GetDayRemind(DayRemind.OSTIMEGIFT_REDPOINT)
        && Gifts.Exists(static good => PlayerDatas.Instance.baseData.LV >= good.LV && !IsSoldOut(good)) ? RedPointState.Simple : RedPointState.None;

    public List<StoreConfig> Gifts => [.. Rules.On(currentDay, PlayerDatas.Instance.baseData.LV)];
    public static bool IsSoldOut(StoreConfig good) => storeModel.TryGetIsSellOut(good, out _);

    public override void Init()
    {
        base.Init();
        TimeUtility.OnServerOpenDayRefresh += Turn;
        storeModel.RefreshBuyShopLimitEvent += UpdateRedpoint;
        FuncOpen.Instance.OnFuncStateChangeEvent += function => { if (function == FuncIds.TodayOnly) Turn(); };
    }

    /// <summary>The player has seen today's.</summary>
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
        ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("OSTimeLimitGiftConfirm", good.MoneyNumber),
            yes => { if (yes) storeModel.SendBuyShopItem(good, 1); });
    }
}
