namespace Vexal.UI;

/// <summary>Gift packages that are sold during a campaign through the platform's payment.</summary>
public class LimitedTimePackageItemClassModel() : CampaignModel(Operation.GiftPackage, order: 7)
{
    const string SeenKey = "IsOpenLimitedTime";

    readonly Dictionary<int, int> bought = [];

    public event Action? UpdateLimitedTimePackageItem;

    public override bool IsOpen => base.IsOpen || IsAdvance;
    public override bool IsAdvance => Campaigns.SatisfyAdvanceCondition(Kind);
    public override bool priorityOpen => false;
    public override TabLabel? TimeLabel => SaleTime;
    /// <summary>The dot shows once a day until the player opens the window.</summary>
    protected override RedPointState OpenRedPointState =>
        IsAdvance ? redpoint.state : DayRemind.Instance.GetDayRemind(SeenKey) ? RedPointState.None : RedPointState.Simple;

    /// <summary>The packages that are sold now, or next.</summary>
    public static GiftPackageClass.GiftPackageGift[] Gifts =>
        Campaigns.TryGetOperation<GiftPackageClass>(Operation.GiftPackage, out var record) && record.TryGetGift(TimeUtility.ServerNow, out var now)
            ? now.gifts : [];

    public override void Init()
    {
        base.Init();
        Campaigns.operationAdvanceEvent += kind => { if (kind == Kind) RaiseStateUpdate(); };
    }

    public override void OnBeforePlayerDataInitialize() => bought.Clear();

    public int GetRemainingCount(GiftPackageClass.GiftPackageGift gift) => Math.Max(0, gift.limitNum - bought.GetValueOrDefault(gift.id));

    /// <summary>Packages that are missing from the record keep their count.</summary>
    public void BuyCoutList(HAA13_tagMCFlashGiftbagPlayerInfo record)
    {
        foreach (var buyCount in record.BuyCountList ?? []) bought[(int)buyCount.GiftbagID] = buyCount.BuyCount;
        Signals.RaiseEach(UpdateLimitedTimePackageItem);
        RaiseStateUpdate();
    }

    /// <summary>Marks today's packages as seen, which clears the dot.</summary>
    public void MarkSeen()
    {
        if (redpoint.state != RedPointState.Simple) return;
        DayRemind.Instance.SetDayRemind(SeenKey, 1);
        UpdateRedpoint();
    }
}
