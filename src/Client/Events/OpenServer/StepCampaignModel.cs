namespace Vexal.UI;

/// <summary>A campaign that counts what the hero buys or spends and has a gift at each step. The server keeps the count and what is taken.</summary>
public abstract class StepCampaignModel(Operation kind, int order, GotServerRewardType claim) : CampaignModel(kind, order)
{
    const int Marks = 32;

    /// <param name="Place">Where it stands in today's list.</param>
    /// <param name="Index">By which the server marks it as taken.</param>
    public record Step(int Place, int Index, long Need, List<Item> Things);

    public uint Total { get; private set; }
    /// <summary>A bit for each step that is taken.</summary>
    protected uint getRewardRecord { get; private set; }

    public event Action? Updated;

    /// <summary>Today's, the first one first.</summary>
    public abstract IReadOnlyList<Step> Steps { get; }
    protected override RedPointState Dot => Steps.Any(SatisfyGetReward) ? RedPointState.Simple : RedPointState.None;

    public override void OnBeforePlayerDataInitialize() => (Total, getRewardRecord) = (0, 0);

    protected void Tell(uint total, uint taken)
    {
        (Total, getRewardRecord) = (total, taken);
        UpdateRedpoint();
        Signals.RaiseEach(Updated);
    }

    public bool IsRewardGot(Step step) => (getRewardRecord >> step.Index % Marks & 1) == 1;
    public bool SatisfyGetReward(Step step) => IsOpen && !IsRewardGot(step) && Total >= step.Need;

    /// <summary>What the claim says beside the kind of gift.</summary>
    protected virtual (uint Number, string Text) Named(Step step) => ((uint)step.Index, "");

    /// <summary>Asks for a gift; the server's next count says that it was given.</summary>
    public void Claim(Step step)
    {
        if (!Campaigns.InOperationTime(Kind)) SysNotifyMgr.Instance.ShowTip("ActiveOutTime");
        else if (IsRewardGot(step)) SysNotifyMgr.Instance.ShowTip("ConsumeRebateGot");
        else if (Total < step.Need) SysNotifyMgr.Instance.ShowTip("ConsumeRebateNoSatisfy");
        else if (PackModel.Instance.GetEmptyGridCount(PackType.Item) < step.Things.Count) SysNotifyMgr.Instance.ShowTip("BagFull");
        else
        {
            var (number, text) = Named(step);
            GameNetSystem.Instance.SendInfo(new CA504_tagCMPlayerGetReward { RewardType = (byte)claim, DataEx = number, DataExStr = text });
        }
    }
}

/// <summary>Gifts for what was bought since a campaign began. Two of them may run, told apart by a number.</summary>
public abstract class RechargeCampaignModel(Operation kind, int order)
    : StepCampaignModel(kind, order, GotServerRewardType.Def_RewardType_TotalRecharge)
{
    OperationAccumulateRecharge? Record => Campaigns.TryGetOperation<OperationAccumulateRecharge>(Kind, out var record) ? record : null;

    public override IReadOnlyList<Step> Steps => [.. (Record?.GetReward(TimeUtility.ServerNow)?.recharges ?? []).Select(static (one, place) =>
        new Step(place, one.index, one.requireGold, one.items.ConvertAll(static item => new Item(item.id, item.count))))];

    protected override (uint, string) Named(Step step) => ((uint)step.Index, $"{Record?.ActNum}");

    /// <summary>A count may belong to the other campaign.</summary>
    public void UpdateAccumulateRecharge(HAA1C_tagMCTotalRechargePlayerInfo record) {
        if (Record?.ActNum == record.ActNum) Tell(record.GoldTotal, record.AwardRecord); }
}

public class AccumulateRechargeModel() : RechargeCampaignModel(Operation.AccumulateRecharge, 17);

/// <summary>The same day by day.</summary>
public class DaysAccumulateRechargeModel() : RechargeCampaignModel(Operation.DaysAccumulateRecharge, 26);

/// <summary>Gifts for diamonds that were spent.</summary>
public class ConsumeRebateModel() : StepCampaignModel(Operation.ConsumeRebate, 1, GotServerRewardType.Def_RewardType_ConsumeRebate)
{
    public override bool IsAdvance => Campaigns.SatisfyAdvanceCondition(Kind);

    public override IReadOnlyList<Step> Steps => Campaigns.TryGetOperation<OperationConsumeRebate>(Kind, out var record)
        ? [.. (record.GetRebate(TimeUtility.ServerNow)?.rebateGrades ?? []).Select(static (one, place) =>
            new Step(place, one.index, one.needGold, one.items.ConvertAll(static item => new Item(item.itemId, item.count))))]
        : [];

    /// <summary>Here the server wants the place in the list, not the mark.</summary>
    protected override (uint, string) Named(Step step) => ((uint)step.Place, "");

    public void UpdateConsumeRebate(HAA10_tagMCCostRebatePlayerInfo record) => Tell(record.CostGoldTotal, record.AwardRecord);
}
