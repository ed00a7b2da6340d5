namespace Vexal.UI;

/// <summary>Items with a refund: they are sold for a limited time, and the player gets the price back after the delay given in the table.</summary>
public class NeedForWhiteModel() : EventTabModel(order: 40)
{
    public enum PurchaseState { Unknown, Offered, Missed, Waiting, Ready, Refunded }

    const int NotBought = 0, GotRefund = 1, ClaimRewardType = 10;

    /// <param name="receive">0: not bought. 1: refunded. Any other number: seconds since the purchase when the record arrived.</param>
    record struct BuySateClass(int receive, double dateTime);

    readonly Dictionary<int, BuySateClass> BuySate = [];
    /// <summary>Seconds that the sale had left when the record arrived.</summary>
    int FreeGoodsOpenTimeS;
    /// <summary>Time at which the record arrived, by <see cref="Clocks.ExactReal"/>.</summary>
    double DateTime_S;

    public event Action? UpdateNeedForWhiteEvent;

    /// <summary>Seconds until the sale ends.</summary>
    public int SecondsLeft => Math.Max(0, FreeGoodsOpenTimeS - GetSecondsSince(DateTime_S));

    public override bool IsOpen =>
        FreeGoodsConfig.GetValues().Exists(good => GetState(good) is PurchaseState.Offered or PurchaseState.Waiting or PurchaseState.Ready);
    protected override RedPointState OpenRedPointState =>
        FreeGoodsConfig.GetValues().Exists(good => GetState(good) == PurchaseState.Ready) ? RedPointState.GetReward : RedPointState.None;

    public override void Init()
    {
        base.Init();
        // A refund can become available at any time, so the state is checked every minute.
        TimeMgr.Instance.OnMinuteEvent += OnStateChanged;
    }

    public override void OnBeforePlayerDataInitialize()
    {
        BuySate.Clear();
        FreeGoodsOpenTimeS = 0;
    }

    public void FreeGoodsInfo(HA318_tagMCFreeGoodsInfo record)
    {
        (FreeGoodsOpenTimeS, DateTime_S) = ((int)record.OpenTime, Clocks.ExactReal);
        foreach (var goods in record.FreeGoodsList ?? []) BuySate[goods.ID] = new((int)goods.BuyState, Clocks.ExactReal);
        OnStateChanged();
        Signals.RaiseEach(UpdateNeedForWhiteEvent);
    }

    public int GetSecondsToRefund(FreeGoodsConfig good) =>
        BuySate.TryGetValue(good.ID, out var state) ? good.GetRefundDelay(state.receive + GetSecondsSince(state.dateTime)) : 0;

    static int GetSecondsSince(double recordTime) => (int)(Clocks.ExactReal - recordTime);

    public PurchaseState GetState(FreeGoodsConfig good) => !BuySate.TryGetValue(good.ID, out var state) ? PurchaseState.Unknown : state.receive switch
    {
        NotBought => SecondsLeft > 0 ? PurchaseState.Offered : PurchaseState.Missed,
        GotRefund => PurchaseState.Refunded,
        _ => GetSecondsToRefund(good) > 0 ? PurchaseState.Waiting : PurchaseState.Ready,
    };

    /// <summary>Buys the item or claims its refund; the server decides by the item's state.</summary>
    public static void BuyReceive(int id) =>
        GameNetSystem.Instance.SendInfo(new CA504_tagCMPlayerGetReward { RewardType = ClaimRewardType, DataEx = (uint)id });
}
