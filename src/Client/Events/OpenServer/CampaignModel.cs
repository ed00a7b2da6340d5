namespace Vexal.UI;

/// <summary>
/// A campaign that has a page of its own in a window of events. Whether it is on stands with the operations; a feature adds what its page
/// shows and when its dot shines.
/// </summary>
public abstract class CampaignModel(Operation kind, int order, int hub = MainRedDot.REDPOINT_OPENSERVER) : HubActivity(order, hub)
{
    const int Hours = 0, Days = 1;
    const int LastHour = 3600, FullDay = 86400;

    public Operation Kind => kind;
    public override bool IsOpen => Campaigns.SatisfyOpenCondition(kind);

    protected static OperationTimeHepler Campaigns => OperationTimeHepler.Instance;
    /// <summary>It is listed on all of its days, whatever the hour.</summary>
    protected virtual bool ByDay => false;

    /// <summary>Whether the campaign still runs. If not, the player reads that it is over.</summary>
    protected bool CheckIsOpen()
    {
        if (IsOpen) return true;
        SysNotifyMgr.Instance.ShowTip("ActiveOutTime");
        return false;
    }

    /// <summary>The time label of a sale: when it begins, and on its last day how long it still runs, red in the last hour.</summary>
    protected TabTime? SaleTime
    {
        get
        {
            if (!Campaigns.TryGetOperationTime(kind, out var record)) return null;
            var now = TimeUtility.ServerNow;
            if (record.InAdvanceTime(now))
                return new(Language.Get("OperationAdvanceOpen", TimeUtility.SecondsToHMS(record.GetSecondsBeforeStart(now))), TextColType.White);
            int left = record.GetResetSurplusTime();
            return left is > 0 and < FullDay
                ? new(TimeUtility.SecondsToHMS(left), left <= LastHour ? TextColType.Red : TextColType.Green) : null;
        }
    }

    public override void Init()
    {
        base.Init();
        Campaigns.operationStartEvent += OnTurn;
        Campaigns.operationEndEvent += OnTurn;
        Campaigns.dayResetEvent += OnDayReset;
        PlayerDatas.Instance.playerDataRefreshEvent += OnDataRefresh;
    }

    void OnTurn(Operation which, int span) { if (which == kind && span == (ByDay ? Days : Hours)) Turn(); }
    void OnDayReset(int when) { if (Campaigns.BeginsDay(kind, when)) Turn(); }
    void OnDataRefresh(PlayerDataType type) { if (type == PlayerDataType.LV) UpdateRedpoint(); }
}
