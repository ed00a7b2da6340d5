using Vexal.UI;

/// <summary>Hours in which beasts teach more: told once on each visit to the world, and listed among the events.</summary>
public class MultipleExpModel : Model, IOpenServerActivity, IPlayerLoginOk
{
    const int FuncOrder = 5;

    readonly Redpoint multipleExpRedpoint = new(209, 20905);
    bool showTip, todayRemind;

    public event Action<int>? onStateUpdate;

    static OperationTimeHepler Campaigns => OperationTimeHepler.Instance;
    static OperationMultiExp? Hours => Campaigns.TryGetOperation<OperationMultiExp>(Operation.MultipleExp, out var record) ? record : null;

    public bool IsOpen => Open();
    public bool IsAdvance => Campaigns.SatisfyAdvanceCondition(Operation.MultipleExp);
    public bool priorityOpen => multipleExpRedpoint.state == RedPointState.Simple;

    public override void Init()
    {
        Campaigns.operationStartEvent += OnDays;
        Campaigns.operationEndEvent += OnDays;
        Campaigns.operationTimeUpdateEvent += OperationTimeUpdateEvent;
        WindowCenter.Instance.windowAfterOpenEvent += WindowAfterOpenEvent;
        StageLoad.Instance.onStageLoadFinish += OnStageLoadFinish;
        OpenServerActivityCenter.Instance.Register(FuncOrder, this);
    }

    public override void UnInit()
    {
        Campaigns.operationStartEvent -= OnDays;
        Campaigns.operationEndEvent -= OnDays;
        Campaigns.operationTimeUpdateEvent -= OperationTimeUpdateEvent;
        WindowCenter.Instance.windowAfterOpenEvent -= WindowAfterOpenEvent;
        StageLoad.Instance.onStageLoadFinish -= OnStageLoadFinish;
    }

    public void OnPlayerLoginOk() => UpdateRedpoint();

    /// <summary>One of its days, whatever the hour.</summary>
    public bool Open() => Hours is { } record && record.SatisfyOpenCondition() && record.InDay(TimeUtility.ServerNow);

    /// <summary>The last hours of the last day are over.</summary>
    public bool LastDayOutTime() =>
        Hours is { allDay: false, IsLastDay: true } record && record.times.TrueForAll(static slot => slot.CompareTime(TimeUtility.ServerNow) == 1);

    public void SetDayRemind()
    {
        if (!priorityOpen) return;
        todayRemind = true;
        UpdateRedpoint();
    }

    public void UpdateRedpoint() =>
        multipleExpRedpoint.state = !todayRemind && Open() && !LastDayOutTime() ? RedPointState.Simple : RedPointState.None;

    /// <param name="state">1 for its days, 0 for its hours.</param>
    void OnDays(Operation type, int state)
    {
        if (type != Operation.MultipleExp || state != 1) return;
        UpdateRedpoint();
        Signals.RaiseEach(onStateUpdate, FuncOrder);
    }

    void OperationTimeUpdateEvent(Operation type) { if (type == Operation.MultipleExp) UpdateRedpoint(); }

    /// <summary>He was outside the world: the next visit begins anew.</summary>
    void OnStageLoadFinish() { if (StageLoad.Instance.stageType != Stage.E_StageType.Dungeon) (showTip, todayRemind) = (true, false); }

    void WindowAfterOpenEvent(Window window)
    {
        if (!showTip || window is not MainInterfaceWin || StageLoad.Instance.stageType != Stage.E_StageType.Dungeon) return;
        showTip = false;
        if (!Open() || Hours is not { } record) return;
        var now = TimeUtility.ServerNow;
        if (record.allDay || record.InTime(now)) SysNotifyMgr.Instance.ShowTip("ExpActivity_Goahead", record.GetMultipleCHS());
        else if (record.times.FindIndex(slot => slot.CompareTime(now) == -1) is >= 0 and var next)
            SysNotifyMgr.Instance.ShowTip("ExpActivity_Ready", record.GetMultipleCHS(), record.times[next].ToString());
    }
}
