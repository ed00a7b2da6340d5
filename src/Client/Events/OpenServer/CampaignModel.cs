namespace Vexal.UI;

/// <summary>
/// Base class for limited-time events with a page in an event window. <see cref="OperationTimeHepler"/> knows their dates; derived classes add
/// content and red points.
/// </summary>
public abstract class CampaignModel(Operation kind, int order, int windowRedPointKey = MainRedDot.REDPOINT_OPENSERVER)
    : EventTabModel(order, windowRedPointKey)
{
    const int LastHour = 3600, FullDay = 86400;

    public Operation Kind => kind;
    public override bool IsOpen => Campaigns.SatisfyOpenCondition(kind);

    protected static OperationTimeHepler Campaigns => OperationTimeHepler.Instance;

    /// <summary>Returns true if the event is still running. Otherwise it tells the player that it is over.</summary>
    protected bool CheckIsOpenWithTip()
    {
        if (IsOpen) return true;
        SysNotifyMgr.Instance.ShowTip("ActiveOutTime");
        return false;
    }

    /// <summary>
    /// Label of a sale's tab. Before the sale it shows the time until it starts, on its last day the time left, in red during the last hour.
    /// </summary>
    protected TabLabel? SaleTime
    {
        get
        {
            if (!Campaigns.TryGetOperationTime(kind, out var record)) return null;
            var now = TimeUtility.ServerNow;
            if (record.InAdvanceTime(now))
            {
                string wait = TimeUtility.SecondsToConsumeRebate(record.GetSecondsBeforeStart(now));
                return new(Language.Get("OperationAdvanceOpen", wait), TextColType.White);
            }
            int left = record.GetResetSurplusTime();
            return left is > 0 and < FullDay
                ? new(Language.Get("ActivityEndsIn", TimeUtility.SecondsToHMS(left)), left <= LastHour ? TextColType.Red : TextColType.Green) : null;
        }
    }

    public override void Init()
    {
        base.Init();
        Campaigns.operationStartEvent += OnOperationStateChanged;
        Campaigns.operationEndEvent += OnOperationStateChanged;
        Campaigns.dayResetEvent += OnDayReset;
        PlayerDatas.Instance.playerDataRefreshEvent += OnDataRefresh;
    }

    void OnOperationStateChanged(Operation which, int span) { if (which == kind) OnStateChanged(); }
    void OnDayReset(int when) { if (Campaigns.StartsNewDay(kind, when)) OnStateChanged(); }
    void OnDataRefresh(PlayerDataType type) { if (type == PlayerDataType.LV) UpdateRedpoint(); }
}
