namespace Vexal.UI;

/// <summary>Things whose price comes back: for a while they can be bought, and each waits as long as its row says.</summary>
public class NeedForWhiteModel() : HubActivity(40)
{
    public enum Step { Unknown, Offered, Missed, Waiting, Ready, Back }

    const int NotBought = 0, GotBack = 1, Claim = 10;

    /// <param name="receive">Whether it was bought and its price taken back; any other number is the seconds that it had waited then.</param>
    record struct BuySateClass(int receive, DateTime dateTime);

    readonly Dictionary<int, BuySateClass> BuySate = [];
    /// <summary>For how long the server has said that they are sold, and when it said so.</summary>
    int FreeGoodsOpenTimeS;
    DateTime DateTime_S;

    public event Action? UpdateNeedForWhiteEvent;

    /// <summary>Seconds for which they are still sold.</summary>
    public int SecondsLeft => Math.Max(0, FreeGoodsOpenTimeS - Since(DateTime_S));

    public override bool IsOpen => FreeGoodsConfig.GetValues().Exists(good => StepOf(good) is Step.Offered or Step.Waiting or Step.Ready);
    protected override RedPointState Dot =>
        FreeGoodsConfig.GetValues().Exists(good => StepOf(good) == Step.Ready) ? RedPointState.GetReward : RedPointState.None;

    public override void Init()
    {
        base.Init();
        // Prices come back by themselves, at any minute.
        TimeMgr.Instance.OnMinuteEvent += Turn;
    }

    public override void OnBeforePlayerDataInitialize()
    {
        BuySate.Clear();
        FreeGoodsOpenTimeS = 0;
    }

    public void FreeGoodsInfo(HA318_tagMCFreeGoodsInfo record)
    {
        (FreeGoodsOpenTimeS, DateTime_S) = ((int)record.OpenTime, Clocks.Device);
        foreach (var one in record.FreeGoodsList ?? []) BuySate[one.ID] = new((int)one.BuyState, Clocks.Device);
        Turn();
        Signals.RaiseEach(UpdateNeedForWhiteEvent);
    }

    public int WaitOf(FreeGoodsConfig good) =>
        BuySate.TryGetValue(good.ID, out var state) ? good.WaitAfter(state.receive + Since(state.dateTime)) : 0;

    static int Since(DateTime told) => (int)(Clocks.Device - told).TotalSeconds;

    public Step StepOf(FreeGoodsConfig good) => !BuySate.TryGetValue(good.ID, out var state) ? Step.Unknown : state.receive switch
    {
        NotBought => SecondsLeft > 0 ? Step.Offered : Step.Missed,
        GotBack => Step.Back,
        _ => WaitOf(good) > 0 ? Step.Waiting : Step.Ready,
    };

    /// <summary>Buys it, or takes the price back.</summary>
    public static void BuyReceive(int id) =>
        GameNetSystem.Instance.SendInfo(new CA504_tagCMPlayerGetReward { RewardType = Claim, DataEx = (uint)id });
}
