/// <summary>Events that follow the device's clock: windows refresh their countdown texts with them.</summary>
public class GlobalTimeEvent : SingletonMonobehaviour<GlobalTimeEvent>
{
    public event Action? secondEvent, fiveSecondEvent, minuteEvent, fiveMinuteEvent, tenMinuteEvent, halfHourEvent, hourEvent, halfMinuteEvent;
    int secondBuf = -1, fiveSecondBuf = -1, minuteBuf = -1, fiveMinuteBuf = -1, tenMinuteBuf = -1, halfHourBuf = -1, hourBuf = -1, halfMinuteBuf = -1;

    /// <summary>Asking for the instance has started it already.</summary>
    public void Begin() { }

    protected override void OnStep()
    {
        var now = Clocks.Device;
        Check(now.Second, ref secondBuf, secondEvent);
        Check(now.Second / 5, ref fiveSecondBuf, fiveSecondEvent);
        Check(now.Minute, ref minuteBuf, minuteEvent);
        Check(now.Second / 30, ref halfMinuteBuf, halfMinuteEvent);
        Check(now.Minute / 5, ref fiveMinuteBuf, fiveMinuteEvent);
        Check(now.Minute / 10, ref tenMinuteBuf, tenMinuteEvent);
        Check(now.Minute / 30, ref halfHourBuf, halfHourEvent);
        Check(now.Hour, ref hourBuf, hourEvent);
    }

    static void Check(int value, ref int seen, Action? listeners)
    {
        if (value == seen) return;
        seen = value;
        Signals.RaiseEach(listeners);
    }
}
