using System.Diagnostics.CodeAnalysis;

namespace Vexal.UI;

/// <summary>
/// All campaigns that the server has opened, one record of each kind. Whoever wants to know whether his runs asks here; the
/// events tell when one begins, ends or is announced.
/// </summary>
public partial class OperationTimeHepler : Singleton<OperationTimeHepler>
{
    readonly Dictionary<Operation, OperationBase> operationDict = [];

    /// <summary>The server has described a campaign anew.</summary>
    public event Action<Operation>? operationTimeUpdateEvent;
    public event Action<Operation>? operationServerCloseEvent;
    /// <summary>A campaign, and whether it is its hours (0) or its days (1).</summary>
    public event Action<Operation, int>? operationStartEvent, operationEndEvent;
    public event Action<Operation>? operationAdvanceEvent;
    /// <summary>0 at midnight, 1 at five in the morning.</summary>
    public event Action<int>? dayResetEvent;

    static DateTime Now => TimeUtility.ServerNow;
    static bool InWorld => StageLoad.Instance.stageType == Stage.E_StageType.Dungeon;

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
    [Spare] public bool InOperationDay(Operation type) => TryGetOperationTime(type, out var record) && record.InDay(Now);
    /// <summary>Whether another day of the campaign begins, when <see cref="dayResetEvent"/> tells so.</summary>
    public bool BeginsDay(Operation type, int when) => TryGetOperationTime(type, out var record) && record.BeginsDay(when);
    public bool InOperationAdvance(Operation type) => TryGetOperationTime(type, out var record) && record.InAdvanceTime(Now);
    public int GetOperationSurplusTime(Operation type) => TryGetOperationTime(type, out var record) ? record.GetSurplusTime(Now) : 0;
    public int GetOperationSecondsBeforeStart(Operation type) => TryGetOperationTime(type, out var record) ? record.GetSecondsBeforeStart(Now) : 0;

    /// <summary>It runs, and is for heroes like this one.</summary>
    public bool SatisfyOpenCondition(Operation type) => IsForHero(type) && InOperationTime(type);
    /// <summary>It is announced, and is for heroes like this one.</summary>
    public bool SatisfyAdvanceCondition(Operation type) => IsForHero(type) && InOperationAdvance(type);

    bool IsForHero(Operation type) => TryGetOperationTime(type, out var record) && record.SatisfyOpenCondition();

    /// <summary>Tells the player why he can't take part.</summary>
    public void ProcessConditionError(Operation type)
    {
        if (!InOperationTime(type)) SysNotifyMgr.Instance.ShowTip("InOperationTimeError");
        else if (!IsForHero(type)) SysNotifyMgr.Instance.ShowTip("OperationLevelLimit_" + type, operationDict[type].limitLv);
    }

    /// <summary>The server has ended it, whatever its days say.</summary>
    public void ForceStopOperation(Operation operationType)
    {
        operationDict.Remove(operationType);
        Signals.RaiseEach(operationServerCloseEvent, operationType);
        Signals.RaiseEach(operationEndEvent, operationType, 0);
        Signals.RaiseEach(operationEndEvent, operationType, 1);
    }

    void SecondEvent()
    {
        if (!InWorld) return;
        for (var type = Operation.MultipleExp; type < Operation.max; type++) Signals.RaiseEach(Watch, type);
    }

    /// <summary>Tells of each beginning and end once.</summary>
    void Watch(Operation type)
    {
        if (!TryGetOperationTime(type, out var record)) return;
        if (Turns(ref record.inDateNotify, ref record.stepDateNotify, record.InDay(Now), record))
        {
            DebugEx.LogFormat(record.inDateNotify ? "{0}  活动天开始" : "{0}  活动天结束", type);
            Signals.RaiseEach(record.inDateNotify ? operationStartEvent : operationEndEvent, type, 1);
        }
        if (Turns(ref record.inTimeNotify, ref record.stepTimeNotify, record.InTime(Now), record))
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

    /// <summary>Whether a beginning or an end is to be told. One that is not for this hero begins without a word, and still ends.</summary>
    static bool Turns(ref bool begun, ref bool ended, bool runs, OperationBase record)
    {
        if (runs ? begun || !record.SatisfyOpenCondition() : ended) return false;
        (begun, ended) = (runs, !runs);
        return true;
    }

    void HourEvent()
    {
        if (!InWorld) return;
        if (TimeUtility.Hour == 0) Signals.RaiseEach(dayResetEvent, 0);
        if (TimeUtility.Hour == OperationBase.DayResetHour) Signals.RaiseEach(dayResetEvent, 1);
    }
}
