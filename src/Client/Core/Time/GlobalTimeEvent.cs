/// <summary>Events at full seconds, minutes and hours of the device's clock. Windows use them to refresh countdowns.</summary>
public class GlobalTimeEvent : SingletonMonobehaviour<GlobalTimeEvent>
{
    public event Action? secondEvent, fiveSecondEvent, minuteEvent, fiveMinuteEvent, tenMinuteEvent, halfHourEvent, hourEvent, halfMinuteEvent;
    int secondBuf = -1, fiveSecondBuf = -1, minuteBuf = -1, fiveMinuteBuf = -1, tenMinuteBuf = -1, halfHourBuf = -1, hourBuf = -1, halfMinuteBuf = -1;

    /// <summary>Does nothing: accessing <c>Instance</c> has already started the events.</summary>
    public void Begin() { }

    protected override void OnStep()
    {
        var now = Clocks.Now;
        Signals.Change(ref secondBuf, now.Second, secondEvent);
        Signals.Change(ref fiveSecondBuf, now.Second / 5, fiveSecondEvent);
        Signals.Change(ref minuteBuf, now.Minute, minuteEvent);
        Signals.Change(ref halfMinuteBuf, now.Second / 30, halfMinuteEvent);
        Signals.Change(ref fiveMinuteBuf, now.Minute / 5, fiveMinuteEvent);
        Signals.Change(ref tenMinuteBuf, now.Minute / 10, tenMinuteEvent);
        Signals.Change(ref halfHourBuf, now.Minute / 30, halfHourEvent);
        Signals.Change(ref hourBuf, now.Hour, hourEvent);
    }
}
