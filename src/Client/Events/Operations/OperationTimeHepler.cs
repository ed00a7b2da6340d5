using System.Diagnostics.CodeAnalysis;

namespace Vexal.UI;

/// <summary>
/// All limited-time events that the server has opened, with one record for each kind. Features ask here whether an event is running, and get
/// notified when it starts, ends or is announced.
/// </summary>
public partial class OperationTimeHepler : Singleton<OperationTimeHepler>
{
    readonly Dictionary<Operation, OperationBase> operationDict = [];

    /// <summary>Raised when the server has sent new data about an event.</summary>
    public event Action<Operation>? operationTimeUpdateEvent;
    public event Action<Operation>? operationServerCloseEvent;
    /// <summary>Arguments: the event, and 0 for its opening hours or 1 for its days.</summary>
    public event Action<Operation, int>? operationStartEvent, operationEndEvent;
    public event Action<Operation>? operationAdvanceEvent;
    /// <summary>Raised when a new day begins. The argument is 0 at midnight and 1 at 5:00.</summary>
    public event Action<int>? dayResetEvent;

    static DateTime Now => TimeUtility.ServerNow;
    static bool IsInWorld => StageLoad.Instance.stageType == Stage.E_StageType.Dungeon;

    public OperationTimeHepler()
    {
        DTC0102_tagCDBPlayer.beforePlayerDataInitializeEvent += operationDict.Clear;
        GlobalTimeEvent.Instance.secondEvent += SecondEvent;
        TimeMgr.Instance.OnHourEvent += HourEvent;
    }

    public bool TryGetOperationTime(Operation type, [NotNullWhen(true)] out OperationBase? operation) =>
        operationDict.TryGetValue(type, out operation);
    public bool TryGetOperation<T>(Operation type, [NotNullWhen(true)] out T? operation) where T : OperationBase =>
        (operation = operationDict.GetValueOrDefault(type) as T) is not null;

    public bool InOperationTime(Operation type) => TryGetOperationTime(type, out var record) && record.InTime(Now);
    [PublicApi] public bool InOperationDay(Operation type) => TryGetOperationTime(type, out var record) && record.InDay(Now);
    /// <summary>True if a new day of the event begins with this <see cref="dayResetEvent"/>.</summary>
    public bool StartsNewDay(Operation type, int when) => TryGetOperationTime(type, out var record) && record.StartsNewDay(when);
    public bool InOperationAdvance(Operation type) => TryGetOperationTime(type, out var record) && record.InAdvanceTime(Now);
    public int GetOperationSurplusTime(Operation type) => TryGetOperationTime(type, out var record) ? record.GetSurplusTime(Now) : 0;
    public int GetOperationSecondsBeforeStart(Operation type) => TryGetOperationTime(type, out var record) ? record.GetSecondsBeforeStart(Now) : 0;

    /// <summary>True if the event is running and the hero's level is high enough.</summary>
    public bool SatisfyOpenCondition(Operation type) => IsForHero(type) && InOperationTime(type);
    /// <summary>True if the event is announced and the hero's level is high enough.</summary>
    public bool SatisfyAdvanceCondition(Operation type) => IsForHero(type) && InOperationAdvance(type);

    bool IsForHero(Operation type) => TryGetOperationTime(type, out var record) && record.SatisfyOpenCondition();

    /// <summary>Tells the player why he can't take part.</summary>
    public void ProcessConditionError(Operation type)
    {
        if (!InOperationTime(type)) SysNotifyMgr.Instance.ShowTip("InOperationTimeError");
        else if (!IsForHero(type)) SysNotifyMgr.Instance.ShowTip("OperationLevelLimit_" + type, operationDict[type].limitLv);
    }

    /// <summary>Closes an event that the server has ended, whatever its dates say.</summary>
    public void ForceStopOperation(Operation operationType)
    {
        operationDict.Remove(operationType);
        Signals.RaiseEach(operationServerCloseEvent, operationType);
        Signals.RaiseEach(operationEndEvent, operationType, 0);
        Signals.RaiseEach(operationEndEvent, operationType, 1);
    }

    void SecondEvent()
    {
        if (!IsInWorld) return;
        for (var type = Operation.MultipleExp; type < Operation.max; type++) Signals.RaiseEach(CheckChanges, type);
    }

    /// <summary>Raises an event once for each start, end and announcement.</summary>
    void CheckChanges(Operation type)
    {
        if (!TryGetOperationTime(type, out var record)) return;
        if (HasChanged(ref record.inDateNotify, ref record.stepDateNotify, record.InDay(Now), record))
        {
            DebugEx.LogFormat(record.inDateNotify ? "{0}  活动天开始" : "{0}  活动天结束", type);
            Signals.RaiseEach(record.inDateNotify ? operationStartEvent : operationEndEvent, type, 1);
        }
        if (HasChanged(ref record.inTimeNotify, ref record.stepTimeNotify, record.InTime(Now), record))
        {
            if (!record.inTimeNotify) record.inAdvanceNotify = false;
            DebugEx.LogFormat(record.inTimeNotify ? "{0}  活动时间开始" : "{0}  活动时间结束", type);
            Signals.RaiseEach(record.inTimeNotify ? operationStartEvent : operationEndEvent, type, 0);
        }
        if (record.inAdvanceNotify || !record.SatisfyOpenCondition() || !record.InAdvanceTime(Now)) return;
        record.inAdvanceNotify = true;
        DebugEx.LogFormat("{0}  活动提前开启", type);
        Signals.RaiseEach(operationAdvanceEvent, type);
    }

    /// <summary>True if a start or an end has to be reported. A start is not reported while the hero's level is too low; an end always is.</summary>
    static bool HasChanged(ref bool begun, ref bool ended, bool isRunning, OperationBase record)
    {
        if (isRunning ? begun || !record.SatisfyOpenCondition() : ended) return false;
        (begun, ended) = (isRunning, !isRunning);
        return true;
    }

    void HourEvent()
    {
        if (!IsInWorld) return;
        if (TimeUtility.Hour == 0) Signals.RaiseEach(dayResetEvent, 0);
        if (TimeUtility.Hour == OperationBase.DayResetHour) Signals.RaiseEach(dayResetEvent, 1);
    }
}
