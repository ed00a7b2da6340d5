/// <summary>
/// Calls back once, either at a time of the device's clock or after a number of seconds. Changes to the device's clock don't affect the second
/// kind.
/// </summary>
public class Clock(DateTime alarmTime, Action? callBack)
{
    static readonly List<Clock> clocks = [];

    readonly DateTime alarmTime = alarmTime;
    /// <summary>End in seconds of the steady clock; null for alarms at a time of day.</summary>
    double? dueTime;
    Action? alarmCallBack = callBack;

    public bool stopped { get; set; }

    /// <summary>Starts checking the alarms in every frame.</summary>
    public static void Init() => new LogicUpdate(LogicUpdate.MinStepSeconds).Start(OnUpdate);

    [PublicApi] public static Clock AlarmAt(DateTime alarmTime, Action? callBack) => Add(new(alarmTime, callBack));
    public static Clock AlarmAfter(double seconds, Action? callBack) => Add(new(default, callBack) { dueTime = Clocks.ExactReal + seconds });

    static Clock Add(Clock clock)
    {
        clocks.Add(clock);
        return clock;
    }

    public static void Stop(Clock? clock)
    {
        if (clock is not null && clocks.Contains(clock)) clock.stopped = true;
    }

    public bool CanAlarm() => dueTime is { } moment ? Clocks.ExactReal >= moment : Clocks.Now >= alarmTime;

    /// <summary>Clears the callback before calling it, so that one that throws isn't called again.</summary>
    public void Execute()
    {
        var call = alarmCallBack;
        alarmCallBack = null;
        call?.Invoke();
    }

    /// <summary>Checks the newest alarm first. Alarms that a callback adds are checked in the next frame.</summary>
    public static void OnUpdate()
    {
        for (int i = clocks.Count - 1; i >= 0; i--)
        {
            var clock = clocks[i];
            if (!clock.stopped && !clock.CanAlarm()) continue;
            if (!clock.stopped)
                try { clock.Execute(); }
                catch (Exception failure) { LogBook.Exception(failure, "Clock"); }
            clocks.RemoveAt(i);
        }
    }
}
