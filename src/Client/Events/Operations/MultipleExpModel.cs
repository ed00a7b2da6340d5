using Vexal.UI;

/// <summary>Event with more experience for kills. It is announced once after each login and listed in the event window.</summary>
public class MultipleExpModel() : CampaignModel(Operation.MultipleExp, order: 5)
{
    bool showTip, todayRemind;

    static OperationMultiExp? Record => Campaigns.TryGetOperation<OperationMultiExp>(Operation.MultipleExp, out var record) ? record : null;

    public override bool IsOpen => Open();
    public override bool IsAdvance => Campaigns.SatisfyAdvanceCondition(Kind);
    protected override RedPointState OpenRedPointState => todayRemind || LastDayOutTime() ? RedPointState.None : RedPointState.Simple;

    public override void Init()
    {
        base.Init();
        WindowCenter.Instance.windowAfterOpenEvent += WindowAfterOpenEvent;
        StageLoad.Instance.onStageLoadFinish += OnStageLoadFinish;
    }

    /// <summary>True on all days of the event, whatever the hour.</summary>
    public bool Open() => Record is { } record && record.SatisfyOpenCondition() && record.InDay(TimeUtility.ServerNow);

    /// <summary>True after the last hours of the event's last day.</summary>
    public bool LastDayOutTime() =>
        Record is { allDay: false, IsLastDay: true } record && record.times.TrueForAll(static slot => slot.CompareTime(TimeUtility.ServerNow) == 1);

    public void SetDayRemind()
    {
        if (!priorityOpen) return;
        todayRemind = true;
        UpdateRedpoint();
    }

    /// <summary>After a stage outside the game world, such as the login, the next entry announces the event again.</summary>
    void OnStageLoadFinish() { if (StageLoad.Instance.stageType != Stage.E_StageType.Dungeon) (showTip, todayRemind) = (true, false); }

    void WindowAfterOpenEvent(Window window)
    {
        if (!showTip || window is not MainInterfaceWin || StageLoad.Instance.stageType != Stage.E_StageType.Dungeon) return;
        showTip = false;
        if (!Open() || Record is not { } record) return;
        var now = TimeUtility.ServerNow;
        if (record.allDay || record.InTime(now)) SysNotifyMgr.Instance.ShowTip("ExpActivity_Goahead", record.GetMultipleCHS());
        else if (record.times.FindIndex(slot => slot.CompareTime(now) == -1) is >= 0 and var next)
            SysNotifyMgr.Instance.ShowTip("ExpActivity_Ready", record.GetMultipleCHS(), record.times[next].ToString());
    }
}
