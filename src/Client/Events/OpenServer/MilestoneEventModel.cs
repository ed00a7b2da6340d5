namespace Vexal.UI;

/// <summary>
/// Base class for events that count what the hero buys or spends, with a reward at each step. The server stores the count and the claimed
/// rewards.
/// </summary>
public abstract class MilestoneEventModel(Operation kind, int order, GotServerRewardType claim) : CampaignModel(kind, order)
{
    const int BitsInRecord = 32;

    /// <param name="ListIndex">Its position in today's list.</param>
    /// <param name="Index">The bit that marks its reward as claimed.</param>
    public record Step(int ListIndex, int Index, long Need, List<Item> Items);

    public uint Total { get; private set; }
    /// <summary>A bit for each claimed step.</summary>
    protected uint getRewardRecord { get; private set; }

    public event Action? Updated;

    /// <summary>Today's steps, lowest first.</summary>
    public abstract IReadOnlyList<Step> Steps { get; }
    protected override RedPointState OpenRedPointState => Steps.Any(SatisfyGetReward) ? RedPointState.Simple : RedPointState.None;

    public override void OnBeforePlayerDataInitialize() => (Total, getRewardRecord) = (0, 0);

    protected void SetProgress(uint total, uint taken)
    {
        (Total, getRewardRecord) = (total, taken);
        UpdateRedpoint();
        Signals.RaiseEach(Updated);
    }

    public bool IsRewardGot(Step step) => (getRewardRecord >> step.Index % BitsInRecord & 1) == 1;
    public bool SatisfyGetReward(Step step) => IsOpen && !IsRewardGot(step) && Total >= step.Need;

    /// <summary>Number and text that the claim request contains besides the kind of reward.</summary>
    protected virtual (uint Number, string Text) GetClaimData(Step step) => ((uint)step.Index, "");

    /// <summary>Claims a reward. The server confirms it with its next progress record.</summary>
    public void Claim(Step step)
    {
        if (!Campaigns.InOperationTime(Kind)) SysNotifyMgr.Instance.ShowTip("ActiveOutTime");
        else if (IsRewardGot(step)) SysNotifyMgr.Instance.ShowTip("ConsumeRebateGot");
        else if (Total < step.Need) SysNotifyMgr.Instance.ShowTip("ConsumeRebateNoSatisfy");
        else if (PackModel.Instance.GetEmptyGridCount(PackType.Item) < step.Items.Count) SysNotifyMgr.Instance.ShowTip("BagFull");
        else
        {
            var (number, text) = GetClaimData(step);
            GameNetSystem.Instance.SendInfo(new CA504_tagCMPlayerGetReward { RewardType = (byte)claim, DataEx = number, DataExStr = text });
        }
    }
}

/// <summary>
/// Rewards for the total of purchases since the event began. Two such events can run at the same time; ActNum tells their records apart.
/// </summary>
public abstract class RechargeCampaignModel(Operation kind, int order)
    : MilestoneEventModel(kind, order, GotServerRewardType.Def_RewardType_TotalRecharge)
{
    OperationAccumulateRecharge? Record => Campaigns.TryGetOperation<OperationAccumulateRecharge>(Kind, out var record) ? record : null;

    public override IReadOnlyList<Step> Steps => [.. (Record?.GetReward(TimeUtility.ServerNow)?.recharges ?? []).Select(static (one, place) =>
        new Step(place, one.index, one.requireGold, one.items.ConvertAll(static item => new Item(item.id, item.count))))];

    protected override (uint, string) GetClaimData(Step step) => ((uint)step.Index, $"{Record?.ActNum}");

    /// <summary>Ignores records that belong to the other event.</summary>
    public void UpdateAccumulateRecharge(HAA1C_tagMCTotalRechargePlayerInfo record) {
        if (Record?.ActNum == record.ActNum) SetProgress(record.GoldTotal, record.AwardRecord); }
}

public class AccumulateRechargeModel() : RechargeCampaignModel(Operation.AccumulateRecharge, order: 17);

/// <summary>Rewards for purchases that start again each day.</summary>
public class DaysAccumulateRechargeModel() : RechargeCampaignModel(Operation.DaysAccumulateRecharge, order: 26);

/// <summary>Rewards for spent diamonds.</summary>
public class ConsumeRebateModel() : MilestoneEventModel(Operation.ConsumeRebate, order: 1, GotServerRewardType.Def_RewardType_ConsumeRebate)
{
    public override bool IsAdvance => Campaigns.SatisfyAdvanceCondition(Kind);

    public override IReadOnlyList<Step> Steps => Campaigns.TryGetOperation<OperationConsumeRebate>(Kind, out var record)
        ? [.. (record.GetRebate(TimeUtility.ServerNow)?.rebateGrades ?? []).Select(static (one, place) =>
            new Step(place, one.index, one.needGold, one.items.ConvertAll(static item => new Item(item.itemId, item.count))))]
        : [];

    /// <summary>For this event the server expects the position in the list instead of the bit.</summary>
    protected override (uint, string) GetClaimData(Step step) => ((uint)step.ListIndex, "");

    public void UpdateConsumeRebate(HAA10_tagMCCostRebatePlayerInfo record) => SetProgress(record.CostGoldTotal, record.AwardRecord);
}
