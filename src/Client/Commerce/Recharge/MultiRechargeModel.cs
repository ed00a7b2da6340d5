namespace Vexal.UI;

/// <summary>Campaign: certain products give extra bound diamonds, a limited number of times each day.</summary>
public class MultiRechargeModel() : CampaignModel(Operation.MultiRecharge, order: 24)
{
    /// <summary>By product, how often the hero has received the bonus today.</summary>
    readonly Dictionary<int, int> multiRechargeDict = [];

    public event Action? MultiRechargeUpdate;

    protected override RedPointState OpenRedPointState => IsSeen ? RedPointState.None : RedPointState.Simple;

    OperationMultiRecharge.Recharge? GetBonus(int id) => IsOpen && Campaigns.TryGetOperation<OperationMultiRecharge>(Kind, out var record)
        ? record.GetReward(TimeUtility.ServerNow)?.recharges.Find(one => one.CTGID == id)
        : null;

    public override void OnBeforePlayerDataInitialize() => multiRechargeDict.Clear();

    public void UpdateMultiRecharge(HAA28_tagMCRechargePrizePlayerInfo record)
    {
        foreach (var prizeInfo in record.PlayerInfoList ?? []) multiRechargeDict[prizeInfo.CTGID] = prizeInfo.PrizeCount;
        UpdateRedpoint();
        Signals.RaiseEach(MultiRechargeUpdate);
    }

    /// <summary>True if the next purchase still gives the bonus.</summary>
    public bool isFirstRechageActiveByCTGID(int id) =>
        GetBonus(id) is { } bonus && multiRechargeDict.TryGetValue(id, out int receivedCount) && receivedCount < bonus.PrizeCountLimit;
    public int GetFirstRechageNumByCTGID(int id) => GetBonus(id)?.GoldPrize ?? 0;
}
