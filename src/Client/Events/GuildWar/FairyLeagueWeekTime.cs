using System.Diagnostics.CodeAnalysis;

namespace Vexal.UI;

/// <summary>Stage of a guild league battle. Before, between and after the rounds it is Prepare.</summary>
public enum FairyLeagueStage { Prepare, Grouping, Fight, Over }

/// <summary>
/// Schedule of one week of the guild league. A Ring is a day with battles, a Session one of its rounds, and each round has several stages.
/// </summary>
public class FairyLeagueWeekTime
{
    public readonly List<Ring> rings = [];

    public FairyLeagueStage fairyLeagueStage => GetStage(TimeUtility.ServerNow);
    /// <summary>
    /// Index of the battle day that is in progress, otherwise of the next one. After the last day it remains the index of that day.
    /// </summary>
    public int currentRing => GetRingIndex(TimeUtility.ServerNow);
    public int currentSession => TryGetCurrentRing(out var ring) ? ring.currentSession : 0;
    /// <summary>True if this week has no more battles.</summary>
    public bool IsNextWeek => IsDone(TimeUtility.ServerNow);
    public int lastMixServerDay => rings[^1].mixServerDay;

    public void AddStage(DungeonStateTimeConfig row) =>
        GetOrAddRing(row.StartWeekday).ParseConfig(row.StateValue, new(row.StartHour, row.StartMinute, row.EndHour, row.EndMinute));

    public void AddStage(DungeonSpecialStateTimeConfig row, int dayOfWeek)
    {
        var ring = GetOrAddRing(dayOfWeek);
        ring.openServerDay = row.OpenServerDay;
        ring.ParseConfig(row.StateValue, new(row.StartHour, row.StartMinute, row.EndHour, row.EndMinute));
    }

    public void AddStage(DungeonMixServerStateTimeConfig row, int dayOfWeek)
    {
        var ring = GetOrAddRing(dayOfWeek);
        ring.mixServerDay = row.MixServerDay - 1;
        ring.ParseConfig(row.StateValue, new(row.StartHour, row.StartMinute, row.EndHour, row.EndMinute));
    }

    Ring GetOrAddRing(int dayOfWeek)
    {
        if (rings.Find(one => one.dayOfWeek == dayOfWeek) is { } known) return known;
        rings.Add(new(dayOfWeek));
        return rings[^1];
    }

    /// <summary>Called after all rows are read. Rounds without all of their stages are removed.</summary>
    public void Sort()
    {
        rings.Sort(static (one, other) => one.dayOfWeek.CompareTo(other.dayOfWeek));
        foreach (var ring in rings) ring.Sort();
        rings.RemoveAll(static ring => ring.sessions.Count == 0);
    }

    internal FairyLeagueStage GetStage(DateTime date) =>
        rings.Find(ring => ring.InRing(date)) is { } ring && ring.TryGetSession(date, out var session) && session.TryGetStage(date, out var stage)
            ? stage.stage : FairyLeagueStage.Prepare;

    internal int GetRingIndex(DateTime date) =>
        rings.FindIndex(ring => ring.InRing(date)) is >= 0 and var running ? running
            : Math.Min(rings.Count(ring => ring.IsOver(date)), rings.Count - 1);

    internal bool IsDone(DateTime date) => rings.Count == 0 || rings[^1].IsOver(date);

    public bool TryGetCurrentRing([NotNullWhen(true)] out Ring? ring) =>
        (ring = rings.Find(static one => one.InRing(TimeUtility.ServerNow))) is not null;
    public int GetDayOfWeek(int ring) => rings.ElementAtOrDefault(ring)?.dayOfWeek ?? 0;
    public bool TryGetSession(int ring, int session, [NotNullWhen(true)] out Session? found) =>
        (found = rings.ElementAtOrDefault(ring)?.sessions.ElementAtOrDefault(session)) is not null;

    /// <summary>Monday is 1, Sunday is 7.</summary>
    internal static int ToWeekday(DayOfWeek day) => day == DayOfWeek.Sunday ? 7 : (int)day;

    /// <summary>A day with battles.</summary>
    public class Ring(int dayOfWeek)
    {
        public readonly List<Session> sessions = [];
        public readonly int dayOfWeek = dayOfWeek;
        /// <summary>For schedules that depend on the server's age: days since the opening or since the merge. 0 for all others.</summary>
        public int openServerDay, mixServerDay;

        public int currentSession => Math.Max(0, sessions.FindIndex(static one => one.InSession(TimeUtility.ServerNow)));

        internal void ParseConfig(int state, Hours hours)
        {
            const int lastStateOfFirstRound = 19;
            int round = state > lastStateOfFirstRound ? 1 : 0;
            var session = sessions.Find(one => one.session == round);
            if (session is null) sessions.Add(session = new(round));
            session.ParseConfig(dayOfWeek, state, hours);
        }

        internal void Sort()
        {
            sessions.Sort(static (one, other) => one.session.CompareTo(other.session));
            sessions.RemoveAll(one => !one.Sort(dayOfWeek));
        }

        public bool InRing(DateTime date) => sessions.Exists(one => one.InSession(date));
        public bool IsOver(DateTime date) => sessions.TrueForAll(one => one.IsOver(date));
        public bool TryGetSession(DateTime date, [NotNullWhen(true)] out Session? session) =>
            (session = sessions.Find(one => one.InSession(date))) is not null;
    }

    /// <summary>A round of the day; the first one is 0.</summary>
    public class Session(int session)
    {
        public readonly int session = session;
        public readonly List<Stage> stages = [];

        Stage First => GetStage(FairyLeagueStage.Grouping)!;
        Stage Last => GetStage(FairyLeagueStage.Over)!;
        internal Stage? GetStage(FairyLeagueStage stage) => stages.Find(one => one.stage == stage);

        internal void ParseConfig(int dayOfWeek, int state, Hours hours) => stages.Add(new()
        {
            stage = (state % 10) switch { 1 => FairyLeagueStage.Grouping, 2 => FairyLeagueStage.Fight, _ => FairyLeagueStage.Over },
            dayOfWeek = dayOfWeek, startHour = hours.StartHour, startMinute = hours.StartMinute, endHour = hours.EndHour, endMinute = hours.EndMinute,
        });

        /// <summary>
        /// Sorts the stages. The stage Over always begins at the end of the fight, whatever the table says. Returns false if a stage is missing.
        /// </summary>
        internal bool Sort(int dayOfWeek)
        {
            if (GetStage(FairyLeagueStage.Grouping) is null || GetStage(FairyLeagueStage.Fight) is not { } fight
                || GetStage(FairyLeagueStage.Over) is not { } over)
            {
                DebugEx.LogErrorFormat("FairyLeagueWeekTime.Sort: turn {0} of weekday {1} lacks a stage", session, dayOfWeek);
                return false;
            }
            (over.startHour, over.startMinute) = (fight.endHour, fight.endMinute);
            stages.SortStably(static (one, other) => one.stage.CompareTo(other.stage));
            return true;
        }

        public bool InSession(DateTime date) =>
            First.IsOn(date) && Stage.GetMinuteOfDay(date) >= First.Start && Stage.GetMinuteOfDay(date) < Last.End;
        public bool IsOver(DateTime date) => Last.IsOver(date);

        /// <summary>In a gap between two stages the earlier one continues.</summary>
        public bool TryGetStage(DateTime date, [NotNullWhen(true)] out Stage? stage) =>
            (stage = stages.Find(one => one.InStage(date)) ?? stages.FindLast(one => one.IsOver(date))) is not null;
    }

    public class Stage
    {
        public FairyLeagueStage stage;
        public int dayOfWeek, startHour, startMinute, endHour, endMinute;

        internal int Start => startHour * 60 + startMinute;
        internal int End => endHour * 60 + endMinute;
        internal static int GetMinuteOfDay(DateTime date) => date.Hour * 60 + date.Minute;

        internal bool IsOn(DateTime date) => ToWeekday(date.DayOfWeek) == dayOfWeek;
        public bool InStage(DateTime date) => IsOn(date) && GetMinuteOfDay(date) >= Start && GetMinuteOfDay(date) < End;
        public bool IsOver(DateTime date) =>
            ToWeekday(date.DayOfWeek) is var today && (today > dayOfWeek || today == dayOfWeek && GetMinuteOfDay(date) >= End);
    }

    internal readonly record struct Hours(int StartHour, int StartMinute, int EndHour, int EndMinute);
}
