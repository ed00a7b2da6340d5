namespace Vexal.UI;

/// <summary>For some days certain products bring more, each so many times a day.</summary>
public class MultiRechargeModel() : CampaignModel(Operation.MultiRecharge, 24)
{
    /// <summary>How often the hero has had the bonus of a product today.</summary>
    readonly Dictionary<int, int> multiRechargeDict = [];
    bool isOpenWin;

    public event Action? MultiRechargeUpdate;

    /// <summary>It shines until the player has seen the page once.</summary>
    protected override RedPointState Dot => isOpenWin ? RedPointState.None : RedPointState.Simple;

    OperationMultiRecharge.Recharge? Of(int id) => IsOpen && Campaigns.TryGetOperation<OperationMultiRecharge>(Kind, out var record)
        ? record.GetReward(TimeUtility.ServerNow)?.recharges.Find(one => one.CTGID == id)
        : null;

    public override void OnBeforePlayerDataInitialize() => multiRechargeDict.Clear();

    public void Seen()
    {
        isOpenWin = true;
        UpdateRedpoint();
    }

    public void UpdateMultiRecharge(HAA28_tagMCRechargePrizePlayerInfo record)
    {
        foreach (var one in record.PlayerInfoList ?? []) multiRechargeDict[one.CTGID] = one.PrizeCount;
        UpdateRedpoint();
        Signals.RaiseEach(MultiRechargeUpdate);
    }

    /// <summary>The next purchase still brings the bonus.</summary>
    public bool isFirstRechageActiveByCTGID(int id) =>
        Of(id) is { } bonus && multiRechargeDict.TryGetValue(id, out int had) && had < bonus.PrizeCountLimit;
    public int GetFirstRechageNumByCTGID(int id) => Of(id)?.GoldPrize ?? 0;
}
