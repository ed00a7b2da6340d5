using System.Globalization;

namespace PracticeWorld.Features;

/// <summary>
/// A kind of campaign: whom it is for, how clients are told of it, and what it does. When it is stands in Story/calendar.txt. A class that
/// derives from this is found by itself; a kind that nobody has built is never told.
/// </summary>
/// <param name="level">Who is below it sees nothing of it.</param>
/// <param name="hour">At which its days begin: midnight, or five in the morning.</param>
abstract class Campaign(Operation kind, int level = 1, int hour = 0) : Feature
{
    internal const int Midnight = 0, Morning = OperationBase.DayResetHour;

    internal Operation Operation => kind;
    internal int Level => level;
    internal int Hour => hour;

    /// <summary>The days that are on, else the next ones.</summary>
    internal CampaignDays CurrentRun => World.Get<Campaigns>().Of(kind);
    internal bool IsOnFor(Hero hero) => World.Get<Campaigns>().IsOn(kind, hero);

    /// <summary>Its record. One without a first and last day says that it is over.</summary>
    internal abstract GameNetPackBasic CreateRecord(Hero hero, CampaignDays span);
}

/// <summary>Some days of a campaign; without any it is over.</summary>
/// <param name="Hours">Of each day, as "20:00-21:00"; none for all day.</param>
/// <param name="Options">What its line of the calendar says besides: "party boots" is the word "boots" for "party".</param>
sealed record CampaignDays(Operation Kind, DateTime? First, DateTime? Last, int Level, int Hour, string[] Hours, IReadOnlyDictionary<string, string> Options)
{
    /// <summary>The day that it is for this campaign.</summary>
    internal DateTime Today => Clocks.Device.AddHours(-Hour).Date;
    /// <summary>0 on its first.</summary>
    internal int Day => First is { } first ? (Today - first).Days : -1;
    internal int Length => (Last - First)?.Days + 1 ?? 0;
    internal bool IsOn => First <= Today && Today <= Last && (Hours.Length == 0 || Hours.Any(IsNow));
    /// <summary>Which of its hours it is; -1 for none.</summary>
    internal int CurrentSlot => Array.FindIndex(Hours, IsNow);

    /// <summary>Days as records have them: those that begin in the morning end on the morning after the last.</summary>
    internal string From => Written(First);
    internal string To => Written(Hour == Campaign.Midnight ? Last : Last?.AddDays(1));
    internal ushort LimitLV => (ushort)Level;

    internal string? GetOption(string about) => Options.GetValueOrDefault(about);
    internal T[] EachDay<T>(Func<int, T> day) => [.. Enumerable.Range(0, Length).Select(day)];
    internal T[] EachSlot<T>(Func<string, string, T> slot) => [.. Hours.Select(one => slot(Begin(one), End(one)))];

    static bool IsNow(string slot) =>
        $"{Clocks.Device:HH:mm}" is var now && string.CompareOrdinal(Begin(slot), now) <= 0 && string.CompareOrdinal(now, End(slot)) < 0;
    static string Begin(string slot) => slot.Split('-')[0];
    static string End(string slot) => slot.Split('-')[^1];
    static string Written(DateTime? day) => day?.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture) ?? "";
}
