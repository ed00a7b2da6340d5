namespace Vexal.UI;

// Dates of the guild league.
public partial class FairyLeagueModel
{
    FairyLeagueCalendar? calendar;

    FairyLeagueCalendar Calendar => calendar ??= new(DungeonStateTimeConfig.GetValues(), DungeonSpecialStateTimeConfig.GetValues());

    static ServerAge Age =>
        new(TimeUtility.ServerNow, TimeUtility.OpenDay, TimeUtility.MixOpenDay, TimeUtility.IsMixServer ? GeneralDefine.mixServerCustomDays : 0);

    void SetMixedWeeks() => Calendar.SetMixedWeeks(TimeUtility.IsMixServer ? DungeonMixServerStateTimeConfig.GetValues() : [], Age);

    /// <summary>The schedule of this week; null if the league takes a break.</summary>
    public FairyLeagueWeekTime? currentWeekTime => Calendar.Current(Age);
    public FairyLeagueWeekTime nextWeekTime => Calendar.Next(Age);

    public FairyLeagueStage fairyLeagueStage => currentWeekTime?.fairyLeagueStage ?? FairyLeagueStage.Prepare;
    public int fairyLeagueRing => currentWeekTime?.currentRing ?? 0;
    public int fairyLeagueSession => currentWeekTime?.currentSession ?? 0;
    public bool IsNextWeek => currentWeekTime?.IsNextWeek ?? true;

    /// <summary>The week and day that the windows show: the current ones, or the first day of next week if this week's battles are over.</summary>
    internal (FairyLeagueWeekTime Week, int Ring) ShownDay => IsNextWeek ? (nextWeekTime, 0) : (currentWeekTime!, fairyLeagueRing);

    /// <summary>True if this server has already had its first day of the league.</summary>
    public bool IsAfterFirstLeague()
    {
        if (TimeUtility.OpenWeekCnt > 0 || !Calendar.HasFirstWeeks(Age)) return true;
        if (currentWeekTime is not { } week) return false;
        return week.IsNextWeek || week.rings.Count >= 2 && week.currentRing == 1 || week.currentSession == 1
            && week.fairyLeagueStage == FairyLeagueStage.Over;
    }

    /// <summary>When the server's first battle begins; null after the first day of the league.</summary>
    internal DateTime? FirstBattle =>
        IsAfterFirstLeague() || (currentWeekTime ?? nextWeekTime).rings is not [{ sessions: [var first, ..] } ring, ..] ? null
            : TimeUtility.ServerNow.Date.AddDays(ring.openServerDay - TimeUtility.OpenDay - 1)
                .AddMinutes(first.GetStage(FairyLeagueStage.Fight)!.Start);

    /// <summary>Seconds until the server's first battle.</summary>
    public int GetBeforeFirstLeagueTime() =>
        FirstBattle is { } start ? (int)Math.Max(0, (start - TimeUtility.ServerNow).TotalSeconds) : 0;
}
