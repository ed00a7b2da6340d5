using Newtonsoft.Json.Linq;

namespace Vexal.UI;

/// <summary>
/// Prayers for copper and experience. Each day the hero can buy some for diamonds. A copper prayer is free once in a while, and incense pays for
/// any prayer.
/// </summary>
public class PrayerModel : Model
{
    internal const int ExpFunction = FuncIds.ExpPrayer, CopperFunction = FuncIds.CopperPrayer;
    const byte Copper = 13, Exp = 14;

    public readonly Redpoint redpoint = new(201, 20102);
    string? prayerCoinCostFormula, prayerExpCostFormula, prayerExpFormula;
    int prayerGetCoin, prayerSpecialCoinCount, prayerSpecialCoinValue;
    /// <summary>Number of copper prayers that the hero has ever made. The first ones bring more copper.</summary>
    int specialCoinPrayer;
    readonly PriceChangeGuard copperPriceGuard = new(), expPriceGuard = new();

    /// <summary>Item id of the incense for copper prayers.</summary>
    public int prayerCoinRune { get; private set; }
    /// <summary>Item id of the incense for experience prayers.</summary>
    public int prayerExpRune { get; private set; }
    /// <summary>Seconds between two free copper prayers.</summary>
    public int prayerCoinFreeTime { get; private set; }
    /// <summary>Number of copper prayers bought today.</summary>
    public int coinPrayerCnt { get; private set; }
    /// <summary>Number of experience prayers bought today.</summary>
    public int expPrayerCnt { get; private set; }
    /// <summary>Time of the last free prayer in the server's seconds; 0 if there was none.</summary>
    public uint lastCoinPrayerTime { get; private set; }

    public event Action? OnCoinPrayerEvent, OnExpPrayerEvent, freeCoinPrayerStateChange;

    static PackModel Packs => PackModel.Instance;
    static int Level => PlayerDatas.Instance.baseData.LV;

    public override void Init()
    {
        Read();
        FuncOpen.Instance.OnFuncStateChangeEvent += OnFunction;
        Packs.refreshItemCountEvent += OnItemCount;
        TimeMgr.Instance.OnSyntonyEvent += OnTimer;
        PlayerDatas.Instance.playerDataRefreshEvent += OnPlayerDataRefresh;
    }

    public override void UnInit()
    {
        FuncOpen.Instance.OnFuncStateChangeEvent -= OnFunction;
        Packs.refreshItemCountEvent -= OnItemCount;
        TimeMgr.Instance.OnSyntonyEvent -= OnTimer;
        PlayerDatas.Instance.playerDataRefreshEvent -= OnPlayerDataRefresh;
    }

    void Read()
    {
        if (FuncConfigConfig.Get("MoneyPray") is { } copper)
        {
            prayerCoinCostFormula = copper.Numerical1;
            prayerGetCoin = Numbers.ReadOr<int>(copper.Numerical2);
            prayerCoinFreeTime = Numbers.ReadOr<int>(copper.Numerical3);
            if (RecordReading.TryParse(copper.Numerical4) is JArray { Count: 2 } first)
                (prayerSpecialCoinCount, prayerSpecialCoinValue) = ((int)first[0], (int)first[1]);
        }
        if (FuncConfigConfig.Get("ExpPray") is { } exp) (prayerExpCostFormula, prayerExpFormula) = (exp.Numerical1, exp.Numerical2);
        if (FuncConfigConfig.Get("FreeExpPrayItem") is { } incense)
            (prayerExpRune, prayerCoinRune) = (Numbers.ReadOr<int>(incense.Numerical1), Numbers.ReadOr<int>(incense.Numerical2));
    }

    public static int CountIncense(int incense) => incense == 0 ? 0 : Packs.GetItemCountByID(PackType.Item, incense);

    /// <summary>Seconds until the next free copper prayer.</summary>
    public int SecondsToFree => (int)Math.Ceiling(ClockChanges.SecondsLeft(lastCoinPrayerTime, prayerCoinFreeTime, TimeUtility.ExactSeconds));

    public bool FreeCoinPrayerTime() => SecondsToFree == 0;
    public bool CanFreeCoinPrayer() => CountIncense(prayerCoinRune) > 0 || FreeCoinPrayerTime();

    public int GetAllCoinPrayCnt() => VipModel.Instance.GetVipPrivilegeCnt(VipPrivilegeType.GoldWish);
    public int GetAllExpPrayCnt() => VipModel.Instance.GetVipPrivilegeCnt(VipPrivilegeType.ExpWish);
    public int GetCoinPrayerCost() => EvaluatePrice(prayerCoinCostFormula, coinPrayerCnt);
    public int GetExpPrayerCost() => EvaluatePrice(prayerExpCostFormula, expPrayerCnt);

    /// <summary>Price of the next prayer. <c>boughtCount</c> is the number already bought today.</summary>
    internal static int EvaluatePrice(string? formula, int boughtCount) => Equation.Calculate<int>(formula, ("cnt", boughtCount + 1));

    public int NextCopperAmount => specialCoinPrayer < prayerSpecialCoinCount ? prayerSpecialCoinValue : prayerGetCoin;
    public long GetExpPrayerVal() => EvaluateExp(prayerExpFormula, PlayerLVConfig.Get(Level));

    /// <param name="level">Row for the hero's level.</param>
    internal static long EvaluateExp(string? formula, PlayerLVConfig? level) =>
        (long)Equation.Calculate<double>(formula, ("exp", level?.Exp ?? 0), ("reExp", level?.ReExp ?? 0));

    public void OnUpdatePrayerData(HA330_tagMCBuySomething record)
    {
        foreach (var info in record.Infos ?? [])
            if (info.Type == Exp)
            {
                expPrayerCnt = info.BuyCnt;
                expPriceGuard.OnAnswer();
                Signals.RaiseEach(OnExpPrayerEvent);
            }
            else if (info.Type == Copper)
            {
                (coinPrayerCnt, lastCoinPrayerTime, specialCoinPrayer) = (info.BuyCnt, info.LastFreeTime, info.HistoryBuyCnt);
                copperPriceGuard.OnAnswer();
                if (SecondsToFree > 0) TimeMgr.Instance.Register(TimeMgr.SyntonyType.PrayerRedpoint, SecondsToFree);
                Signals.RaiseEach(OnCoinPrayerEvent);
                Signals.RaiseEach(freeCoinPrayerStateChange);
            }
        UpdateRedPoint();
    }

    void UpdateRedPoint()
    {
        var functions = FuncOpen.Instance;
        bool free = (functions.IsFuncOpen(CopperFunction) && CanFreeCoinPrayer())
            || (functions.IsFuncOpen(ExpFunction) && CountIncense(prayerExpRune) > 0);
        redpoint.state = Level >= GeneralDefine.prayerRedpointLimitLv && free ? RedPointState.GetReward : RedPointState.None;
    }

    /// <summary>Called when a copper prayer may have become free.</summary>
    void OnCopperChange()
    {
        UpdateRedPoint();
        Signals.RaiseEach(freeCoinPrayerStateChange);
    }

    void OnPlayerDataRefresh(PlayerDataType type) { if (type == PlayerDataType.LV) UpdateRedPoint(); }
    void OnFunction(int id) { if (id == CopperFunction) OnCopperChange(); else if (id == ExpFunction) UpdateRedPoint(); }
    void OnTimer(TimeMgr.SyntonyType type) { if (type == TimeMgr.SyntonyType.PrayerRedpoint) OnCopperChange(); }

    void OnItemCount(PackType pack, int place, int item)
    {
        if (pack != PackType.Item || item == 0) return;
        if (item == prayerCoinRune) OnCopperChange(); else if (item == prayerExpRune) UpdateRedPoint();
    }

    public void SendCoinPrayer() =>
        SendPrayer(Copper, CanFreeCoinPrayer(), coinPrayerCnt < GetAllCoinPrayCnt(), GetCoinPrayerCost, copperPriceGuard);

    public void SendExpPrayer()
    {
        if (GetExpPrayerVal() == 0) SysNotifyMgr.Instance.ShowTip("HighestLevel");
        else SendPrayer(Exp, CountIncense(prayerExpRune) > 0, expPrayerCnt < GetAllExpPrayCnt(), GetExpPrayerCost, expPriceGuard);
    }

    /// <param name="hasTimesLeft">True if the hero can buy another prayer today.</param>
    /// <param name="guard">Prevents a double click on a free prayer from buying the next one.</param>
    static void SendPrayer(byte kind, bool isFree, bool hasTimesLeft, Func<int> price, PriceChangeGuard guard)
    {
        bool CanPay()
        {
            if (isFree) return true;
            if (hasTimesLeft) return Diamonds.CanPay(price());
            SysNotifyMgr.Instance.ShowTip("PrayerWin_2");
            return false;
        }

        if (guard.TryBegin(CanPay)) GameNetSystem.Instance.SendInfo(new CA530_tagCMBuySomething { Type = kind });
    }
}
