namespace Vexal.UI;

/// <summary>The line below the beasts of an hour: how long they are still there, or when they come.</summary>
static class HuntHours
{
    /// <summary>Hours, minutes and seconds; whole days are not told.</summary>
    internal static void Tell(Label line, DailyQuestOpenTime hours, bool open)
    {
        var left = open ? UntilEnd(hours) : TimeSpan.FromSeconds(hours.GetNextSessionSurplusTime());
        line.Text = Language.Get(open ? "RidingPetQuestRemainTime" : "RidingPetQuestStartCountDown", left.Hours, left.Minutes, left.Seconds);
        line.Colour = UIHelper.GetUIColor(open ? TextColType.Green : TextColType.Red, true);
    }

    /// <summary>To the next whole second. The hours that run now come first, also in the minute in which others have ended.</summary>
    static TimeSpan UntilEnd(DailyQuestOpenTime hours)
    {
        if (!hours.TryGetNextOpenTime(out var now)) return TimeSpan.Zero;
        var end = TimeUtility.ServerNow.Date.AddHours(now.hourEnd).AddMinutes(now.minuteEnd);
        return TimeSpan.FromSeconds(Math.Max(0, Math.Ceiling((end - TimeUtility.ServerNow).TotalSeconds)));
    }
}
