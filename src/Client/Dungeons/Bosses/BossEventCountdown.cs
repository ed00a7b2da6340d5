namespace Vexal.UI;

/// <summary>The text below timed bosses: how long the event is still open, or when it opens next.</summary>
static class BossEventCountdown
{
    /// <summary>Shows hours, minutes and seconds. If the event opens only after more than a day, it shows the weekday instead.</summary>
    internal static void Show(Label label, DailyQuestOpenTime hours, bool isOpen)
    {
        var left = isOpen ? GetTimeLeft(hours) : TimeSpan.FromSeconds(hours.GetNextSessionSurplusTime());
        label.Text = !isOpen && left.Days > 0 ? GetWeekdayText(TimeUtility.ServerNow + left)
            : Language.Get(isOpen ? "RidingPetQuestRemainTime" : "RidingPetQuestStartCountDown",
                TimeUtility.SecondsToDHMSCHS((int)left.TotalSeconds));
        label.Colour = UIHelper.GetUIColor(isOpen ? TextColType.Green : TextColType.Red, true);
    }

    /// <summary>The remaining time is cut to whole seconds. Without the added second, the text would show the minute before.</summary>
    static string GetWeekdayText(DateTime start)
    {
        var weekdayTime = start.AddSeconds(1);
        return Language.Get("GreatHunt_NextDay",
            Language.Get($"Weekday{(weekdayTime.DayOfWeek == DayOfWeek.Sunday ? 7 : (int)weekdayTime.DayOfWeek)}"),
            weekdayTime.Hour, weekdayTime.Minute);
    }

    /// <summary>Rounded up to the next second. If one period ends in the minute in which the next one begins, the running one counts.</summary>
    static TimeSpan GetTimeLeft(DailyQuestOpenTime hours)
    {
        if (!hours.TryGetNextOpenTime(out var period)) return TimeSpan.Zero;
        var end = TimeUtility.ServerNow.Date.AddHours(period.hourEnd).AddMinutes(period.minuteEnd);
        return TimeSpan.FromSeconds(Math.Max(0, Math.Ceiling((end - TimeUtility.ServerNow).TotalSeconds)));
    }
}
