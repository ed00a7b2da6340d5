using System.Diagnostics.CodeAnalysis;

namespace Vexal.UI;

/// <summary>What goes on in the guilds' league. Before, between and after its turns they prepare.</summary>
public enum FairyLeagueStage { Prepare, Grouping, Fight, Over }

/// <summary>One week of the league: the days on which guilds meet, the turns of each day, and the stages of each turn.</summary>
public class FairyLeagueWeekTime
{
    public readonly List<Ring> rings = [];

    public FairyLeagueStage fairyLeagueStage => StageAt(TimeUtility.ServerNow);
    /// <summary>The day that runs, else the one that comes; the last one stays when all are over.</summary>
    public int currentRing => RingAt(TimeUtility.ServerNow);
    public int currentSession => TryGetCurrentRing(out var ring) ? ring.currentSession : 0;
    /// <summary>Nothing more is to come this week.</summary>
    public bool IsNextWeek => IsDone(TimeUtility.ServerNow);
    public int lastMixServerDay => rings[^1].mixServerDay;

    public void AddStage(DungeonStateTimeConfig row) =>
        RingOf(row.StartWeekday).ParseConfig(row.StateValue, new(row.StartHour, row.StartMinute, row.EndHour, row.EndMinute));

    public void AddStage(DungeonSpecialStateTimeConfig row, int dayOfWeek)
    {
        var ring = RingOf(dayOfWeek);
        ring.openServerDay = row.OpenServerDay;
        ring.ParseConfig(row.StateValue, new(row.StartHour, row.StartMinute, row.EndHour, row.EndMinute));
    }

    public void AddStage(DungeonMixServerStateTimeConfig row, int dayOfWeek)
    {
        var ring = RingOf(dayOfWeek);
        ring.mixServerDay = row.MixServerDay - 1;
        ring.ParseConfig(row.StateValue, new(row.StartHour, row.StartMinute, row.EndHour, row.EndMinute));
    }

    Ring RingOf(int dayOfWeek)
    {
        if (rings.Find(one => one.dayOfWeek == dayOfWeek) is { } known) return known;
        rings.Add(new(dayOfWeek));
        return rings[^1];
    }

    /// <summary>All rows are in. A turn that lacks one of its stages cannot be fought, and is left out.</summary>
    public void Sort()
    {
        rings.Sort(static (one, other) => one.dayOfWeek.CompareTo(other.dayOfWeek));
        foreach (var ring in rings) ring.Sort();
        rings.RemoveAll(static ring => ring.sessions.Count == 0);
    }

    internal FairyLeagueStage StageAt(DateTime date) =>
        rings.Find(ring => ring.InRing(date)) is { } ring && ring.TryGetSession(date, out var session) && session.TryGetStage(date, out var stage)
            ? stage.stage : FairyLeagueStage.Prepare;

    internal int RingAt(DateTime date) =>
        rings.FindIndex(ring => ring.InRing(date)) is >= 0 and var running ? running : Math.Min(rings.Count(ring => ring.IsOver(date)), rings.Count - 1);

    internal bool IsDone(DateTime date) => rings.Count == 0 || rings[^1].IsOver(date);

    public bool TryGetCurrentRing([NotNullWhen(true)] out Ring? ring) => (ring = rings.Find(static one => one.InRing(TimeUtility.ServerNow))) is not null;
    public int GetDayOfWeek(int ring) => rings.ElementAtOrDefault(ring)?.dayOfWeek ?? 0;
    public bool TryGetSession(int ring, int session, [NotNullWhen(true)] out Session? found) =>
        (found = rings.ElementAtOrDefault(ring)?.sessions.ElementAtOrDefault(session)) is not null;

    /// <summary>Weeks begin on Monday, and Sunday is their seventh day.</summary>
    internal static int Weekday(DayOfWeek day) => day == DayOfWeek.Sunday ? 7 : (int)day;

    /// <summary>A day of the league.</summary>
    public class Ring(int dayOfWeek)
    {
        public readonly List<Session> sessions = [];
        public readonly int dayOfWeek = dayOfWeek;
        /// <summary>Where the hours follow the age of the server, or the days since several became one; 0 elsewhere.</summary>
        public int openServerDay, mixServerDay;

        public int currentSession => Math.Max(0, sessions.FindIndex(static one => one.InSession(TimeUtility.ServerNow)));

        internal void ParseConfig(int state, Hours hours)
        {
            const int lastOfFirstTurn = 19;
            int turn = state > lastOfFirstTurn ? 1 : 0;
            var session = sessions.Find(one => one.session == turn);
            if (session is null) sessions.Add(session = new(turn));
            session.ParseConfig(dayOfWeek, state, hours);
        }

        internal void Sort()
        {
            sessions.Sort(static (one, other) => one.session.CompareTo(other.session));
            sessions.RemoveAll(one => !one.Sort(dayOfWeek));
        }

        public bool InRing(DateTime date) => sessions.Exists(one => one.InSession(date));
        public bool IsOver(DateTime date) => sessions.TrueForAll(one => one.IsOver(date));
        public bool TryGetSession(DateTime date, [NotNullWhen(true)] out Session? session) => (session = sessions.Find(one => one.InSession(date))) is not null;
    }

    /// <summary>One of the turns of a day: 0 is the first.</summary>
    public class Session(int session)
    {
        public readonly int session = session;
        public readonly List<Stage> stages = [];

        Stage First => Of(FairyLeagueStage.Grouping)!;
        Stage Last => Of(FairyLeagueStage.Over)!;
        internal Stage? Of(FairyLeagueStage stage) => stages.Find(one => one.stage == stage);

        internal void ParseConfig(int dayOfWeek, int state, Hours hours) => stages.Add(new()
        {
            stage = (state % 10) switch { 1 => FairyLeagueStage.Grouping, 2 => FairyLeagueStage.Fight, _ => FairyLeagueStage.Over },
            dayOfWeek = dayOfWeek, startHour = hours.StartHour, startMinute = hours.StartMinute, endHour = hours.EndHour, endMinute = hours.EndMinute,
        });

        /// <summary>The end begins where the fight ends, whatever the table says. False for a turn that is not whole.</summary>
        internal bool Sort(int dayOfWeek)
        {
            if (Of(FairyLeagueStage.Grouping) is null || Of(FairyLeagueStage.Fight) is not { } fight || Of(FairyLeagueStage.Over) is not { } over)
            {
                DebugEx.LogErrorFormat("FairyLeagueWeekTime.Sort: turn {0} of weekday {1} lacks a stage", session, dayOfWeek);
                return false;
            }
            (over.startHour, over.startMinute) = (fight.endHour, fight.endMinute);
            stages.SortStably(static (one, other) => one.stage.CompareTo(other.stage));
            return true;
        }

        public bool InSession(DateTime date) => First.IsOn(date) && Stage.MinuteOf(date) >= First.Start && Stage.MinuteOf(date) < Last.End;
        public bool IsOver(DateTime date) => Last.IsOver(date);

        /// <summary>Between two stages the earlier one goes on.</summary>
        public bool TryGetStage(DateTime date, [NotNullWhen(true)] out Stage? stage) =>
            (stage = stages.Find(one => one.InStage(date)) ?? stages.FindLast(one => one.IsOver(date))) is not null;
    }

    public class Stage
    {
        public FairyLeagueStage stage;
        public int dayOfWeek, startHour, startMinute, endHour, endMinute;

        internal int Start => startHour * 60 + startMinute;
        internal int End => endHour * 60 + endMinute;
        internal static int MinuteOf(DateTime date) => date.Hour * 60 + date.Minute;

        internal bool IsOn(DateTime date) => Weekday(date.DayOfWeek) == dayOfWeek;
        public bool InStage(DateTime date) => IsOn(date) && MinuteOf(date) >= Start && MinuteOf(date) < End;
        public bool IsOver(DateTime date) => Weekday(date.DayOfWeek) is var today && (today > dayOfWeek || today == dayOfWeek && MinuteOf(date) >= End);
    }

    internal readonly record struct Hours(int StartHour, int StartMinute, int EndHour, int EndMinute);
}
