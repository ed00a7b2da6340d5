namespace Vexal.UI;

/// <summary>The line below the beasts of an hour: how long they are still there, or when they come.</summary>
static class HuntHours
{
    /// <summary>Hours, minutes and seconds; the day itself when they stay away for longer than one.</summary>
    internal static void Tell(Label line, DailyQuestOpenTime hours, bool open)
    {
        var left = open ? UntilEnd(hours) : TimeSpan.FromSeconds(hours.GetNextSessionSurplusTime());
        line.Text = !open && left.Days > 0 ? NextDay(TimeUtility.ServerNow + left)
            : Language.Get(open ? "RidingPetQuestRemainTime" : "RidingPetQuestStartCountDown", left.Hours, left.Minutes, left.Seconds);
        line.Colour = UIHelper.GetUIColor(open ? TextColType.Green : TextColType.Red, true);
    }

    /// <summary>What is left has lost the rest of a second: without it the minute before would be named.</summary>
    static string NextDay(DateTime comes)
    {
        var at = comes.AddSeconds(1);
        return Language.Get("GreatHunt_NextDay", Language.Get($"Weekday{(at.DayOfWeek == DayOfWeek.Sunday ? 7 : (int)at.DayOfWeek)}"), at.Hour, at.Minute);
    }

    /// <summary>To the next whole second. The hours that run now come first, also in the minute in which others have ended.</summary>
    static TimeSpan UntilEnd(DailyQuestOpenTime hours)
    {
        if (!hours.TryGetNextOpenTime(out var now)) return TimeSpan.Zero;
        var end = TimeUtility.ServerNow.Date.AddHours(now.hourEnd).AddMinutes(now.minuteEnd);
        return TimeSpan.FromSeconds(Math.Max(0, Math.Ceiling((end - TimeUtility.ServerNow).TotalSeconds)));
    }
}
