using System.Globalization;

namespace PracticeWorld.Features;

/// <summary>
/// One kind of campaign: its record for the client and its rules. Its dates are in Story/calendar.txt. Classes that derive from this are found
/// automatically; kinds without a class are never sent to clients.
/// </summary>
/// <param name="kind">The kind of campaign, as the client's tables name it.</param>
/// <param name="level">The minimum level of heroes who see it.</param>
/// <param name="hour">The hour at which its days begin: midnight or five in the morning.</param>
abstract class Campaign(Operation kind, int level = 1, int hour = 0) : Feature
{
    internal const int Midnight = 0, Morning = OperationBase.DayResetHour;

    internal Operation Operation => kind;
    internal int Level => level;
    internal int Hour => hour;

    /// <summary>The current run of the campaign, or the next one.</summary>
    internal CampaignDays CurrentRun => World.Get<Campaigns>().GetRun(kind);
    internal bool IsOnFor(Hero hero) => World.Get<Campaigns>().IsOn(kind, hero);

    /// <summary>Creates the campaign's record. If the run has no first and last day, the record says that the campaign is over.</summary>
    internal abstract GameNetPackBasic CreateRecord(Hero hero, CampaignDays span);
}

/// <summary>One run of a campaign. Without a first and last day it means that the campaign is over.</summary>
/// <param name="Hours">Hours of each day, as "20:00-21:00"; empty if the campaign runs all day.</param>
/// <param name="Options">Further settings from the calendar, by their first word: "party boots" is the value "boots" for "party".</param>
sealed record CampaignDays(Operation Kind, DateTime? First, DateTime? Last, int Level, int Hour, string[] Hours,
    IReadOnlyDictionary<string, string> Options)
{
    /// <summary>The current date for this campaign, whose days may begin in the morning.</summary>
    internal DateTime Today => Clocks.Now.AddHours(-Hour).Date;
    /// <summary>Number of the current day, from 0.</summary>
    internal int Day => First is { } first ? (Today - first).Days : -1;
    internal int Length => (Last - First)?.Days + 1 ?? 0;
    internal bool IsOn => First <= Today && Today <= Last && (Hours.Length == 0 || Hours.Any(IsNow));
    /// <summary>Index of the current hour slot; -1 if none is open.</summary>
    internal int CurrentSlot => Array.FindIndex(Hours, IsNow);

    /// <summary>
    /// First and last day in the format of records. Campaigns whose days begin in the morning end on the morning after the last day.
    /// </summary>
    internal string From => FormatDate(First);
    internal string To => FormatDate(Hour == Campaign.Midnight ? Last : Last?.AddDays(1));
    internal ushort LimitLV => (ushort)Level;

    internal string? GetOption(string name) => Options.GetValueOrDefault(name);
    internal T[] EachDay<T>(Func<int, T> day) => [.. Enumerable.Range(0, Length).Select(day)];
    internal T[] EachSlot<T>(Func<string, string, T> slot) => [.. Hours.Select(one => slot(Begin(one), End(one)))];

    static bool IsNow(string slot) =>
        $"{Clocks.Now:HH:mm}" is var now && string.CompareOrdinal(Begin(slot), now) <= 0 && string.CompareOrdinal(now, End(slot)) < 0;
    static string Begin(string slot) => slot.Split('-')[0];
    static string End(string slot) => slot.Split('-')[^1];
    static string FormatDate(DateTime? day) => day?.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture) ?? "";
}
