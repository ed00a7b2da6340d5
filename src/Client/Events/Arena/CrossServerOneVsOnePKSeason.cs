using System.Diagnostics.CodeAnalysis;
using Vexal.UI;

/// <summary>A group of servers whose players meet each other in the arena, with its seasons.</summary>
public sealed record PkZoneInfo(int ZoneID, string ZoneName, List<PkSeasonInfo> SeasonList);

/// <summary>An arena season. Both dates belong to it.</summary>
public sealed record PkSeasonInfo(int SeasonID, OperationDate StartDate, OperationDate EndDate)
{
    internal PkSeasonInfo(HC004_tagGCCrossRealmPKSeasonInfo.tagSeason season)
        : this(season.SeasonID, ParseOperationDate(season.StartDate), ParseOperationDate(season.EndDate)) { }

    /// <summary>Reads a date such as "2026-3-1". Any other text gives an empty date.</summary>
    static OperationDate ParseOperationDate(string text) => UIHelper.ServerStringTrim(text).Split('-') is [var year, var month, var day]
        ? new(Numbers.ReadOr<int>(year.Trim()), Numbers.ReadOr<int>(month.Trim()), Numbers.ReadOr<int>(day.Trim())) : default;

    internal string DateRange => StartDate == EndDate ? StartDate.ToDisplay(true) : $"{StartDate.ToDisplay(true)} – {EndDate.ToDisplay(true)}";
}

/// <summary>The arena's seasons, and whether the hero can fight now.</summary>
public partial class CrossServerOneVsOnePKSeason : Singleton<CrossServerOneVsOnePKSeason>
{
    public const int Running = 1, Ended = 2;

    bool inDateNotify, stepDateNotify;

    public CrossServerOneVsOnePKSeason() => GlobalTimeEvent.Instance.secondEvent += SecondEvent;

    public List<PkZoneInfo> ZoneIDList { get; private set; } = [];
    public int ZoneCount => ZoneIDList.Count;
    /// <summary>Zone of the hero's own server.</summary>
    public int ZoneID { get; private set; }
    /// <summary>Current season of that zone; 0 before the first one.</summary>
    public int SeasonID { get; private set; }
    public int SeasonState { get; private set; }
    public int MatchState { get; private set; }
    public string CrossZoneName { get; private set; } = "";

    public event Action? updateSelfSeasonEvent, activityStartEvent, activityEndEvent;

    static CrossServerOneVsOneModel DuelModel => CrossServerOneVsOneModel.Instance;

    /// <summary>Called at each login: the server sends all values again.</summary>
    public void InitData() => (ZoneIDList, ZoneID, SeasonID, SeasonState, MatchState, CrossZoneName) = ([], 0, 0, 0, 0, "");

    public void UpdatePkSeason(HC004_tagGCCrossRealmPKSeasonInfo record)
    {
        inDateNotify = stepDateNotify = false;
        ZoneIDList = [.. (record.ZoneList ?? []).Select(static zone => new PkZoneInfo(zone.ZoneID, UIHelper.ServerStringTrim(zone.ZoneName),
            [.. (zone.SeasonList ?? []).Select(static season => new PkSeasonInfo(season))]))];
    }

    public void UpdateSelfSeason(HC006_tagGCCrossRealmPKSeasonState record)
    {
        ZoneID = record.ZoneID;
        SeasonID = record.SeasonID;
        SeasonState = record.SeasonState;
        MatchState = record.MatchState;
        CrossZoneName = UIHelper.ServerStringTrim(record.CrossZoneName);
        if ((SeasonState != Running || MatchState != 1) && DuelModel.IsMatching) DuelModel.IsMatching = false;
        Signals.RaiseEach(updateSelfSeasonEvent);
    }

    public bool TryGetZoneInfo([NotNullWhen(true)] out PkZoneInfo? zone) => (zone = ZoneIDList.Find(one => one.ZoneID == ZoneID)) is not null;
    public bool TryGetSeasonInfo([NotNullWhen(true)] out PkSeasonInfo? season) => TryFindSeason(one => one.SeasonID == SeasonID, out season);
    public bool TryGetNextSeasonInfo([NotNullWhen(true)] out PkSeasonInfo? season) => TryFindSeason(one => one.SeasonID > SeasonID, out season);

    bool TryFindSeason(Predicate<PkSeasonInfo> condition, [NotNullWhen(true)] out PkSeasonInfo? season) =>
        (season = TryGetZoneInfo(out var zone) ? zone.SeasonList.Find(condition) : null) is not null;

    /// <summary>True if the hero's season is running on that day; the last day is included.</summary>
    public bool InPkSeason(DateTime time) => SeasonState == Running && TryGetSeasonInfo(out var season)
        && OperationDate.FromDateTime(time) is var day && day >= season.StartDate && day <= season.EndDate;

    /// <summary>Whole days since the season began; -1 outside of it.</summary>
    [PublicApi] public int IndexOfDays(DateTime time) =>
        InPkSeason(time) && TryGetSeasonInfo(out var season) ? OperationDate.FromDateTime(time) - season.StartDate : -1;

    /// <summary>Today's opening hours, or null if the arena stays closed today.</summary>
    public List<HourMinute>? GetActivityTimes() =>
        !DailyQuestModel.Instance.TryGetOpenTime(DailyQuestType.CrossServerPk, out var hours) ? null
        : hours.always ? [new HourMinute(0, 0, 0, 0)] : hours.NormalOpenTimes().GetValueOrDefault((int)TimeUtility.ServerNow.DayOfWeek);

    public bool InOpenTime() => MatchState == 1 && (GetActivityTimes()?.Exists(static one => one.InOpenTime()) ?? false);

    static bool IsOpen => FuncOpen.Instance.IsFuncOpen(FuncIds.Arena);
    static bool IsServerOldEnough => TimeUtility.OpenDay >= DuelModel.afterOpenDayOpenCross;

    /// <summary>True if the hero can search for an opponent now.</summary>
    public bool isSatisfyMatch => IsOpen && IsServerOldEnough && InPkSeason(TimeUtility.ServerNow) && InOpenTime();

    /// <summary>True if the hero can open the arena windows, also between two seasons.</summary>
    public bool IsEnterCrossServer(bool isTip)
    {
        if (IsOpen && IsServerOldEnough) return true;
        if (isTip && IsOpen) SysNotifyMgr.Instance.ShowTip("CrossMatching15", DuelModel.afterOpenDayOpenCross);
        else if (isTip) SysNotifyMgr.Instance.ShowTip("FuncLimit_Level");
        return false;
    }

    /// <summary>Raises an event once when a season begins and once when it ends.</summary>
    void SecondEvent()
    {
        bool isInSeason = InPkSeason(TimeUtility.ServerNow);
        if (isInSeason ? inDateNotify : stepDateNotify) return;
        (inDateNotify, stepDateNotify) = (isInSeason, !isInSeason);
        Signals.RaiseEach(isInSeason ? activityStartEvent : activityEndEvent);
    }

    public string ToDisplaySeasonTime()
    {
        if (InPkSeason(TimeUtility.ServerNow) && TryGetSeasonInfo(out var season) && season.StartDate != default)
            return Language.Get("CrossServer106", season.DateRange);
        return Language.Get("CrossServer107",
            TryGetNextSeasonInfo(out var next) && next.StartDate != default ? next.DateRange : Language.Get("CrossServer108"));
    }
}
