namespace Vexal.UI;

/// <summary>The text below timed bosses: how long the event is still open, or when it opens next.</summary>
static class BossEventCountdown
{
    /// <summary>Shows hours, minutes and seconds. If the event opens only after more than a day, it shows the weekday instead.</summary>
    internal static void Show(Label line, DailyQuestOpenTime hours, bool open)
    {
        var left = open ? GetTimeLeft(hours) : TimeSpan.FromSeconds(hours.GetNextSessionSurplusTime());
        line.Text = !open && left.Days > 0 ? GetWeekdayText(TimeUtility.ServerNow + left)
            : Language.Get(open ? "RidingPetQuestRemainTime" : "RidingPetQuestStartCountDown", left.Hours, left.Minutes, left.Seconds);
        line.Colour = UIHelper.GetUIColor(open ? TextColType.Green : TextColType.Red, true);
    }

    /// <summary>The remaining time is cut to whole seconds. Without the added second, the text would show the minute before.</summary>
    static string GetWeekdayText(DateTime comes)
    {
        var at = comes.AddSeconds(1);
        return Language.Get("GreatHunt_NextDay", Language.Get($"Weekday{(at.DayOfWeek == DayOfWeek.Sunday ? 7 : (int)at.DayOfWeek)}"),
            at.Hour, at.Minute);
    }

    /// <summary>Rounded up to the next second. If one period ends in the minute in which the next one begins, the running one counts.</summary>
    static TimeSpan GetTimeLeft(DailyQuestOpenTime hours)
    {
        if (!hours.TryGetNextOpenTime(out var now)) return TimeSpan.Zero;
        var end = TimeUtility.ServerNow.Date.AddHours(now.hourEnd).AddMinutes(now.minuteEnd);
        return TimeSpan.FromSeconds(Math.Max(0, Math.Ceiling((end - TimeUtility.ServerNow).TotalSeconds)));
    }
}
