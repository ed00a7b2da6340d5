using System.Text.Json;
using System.Text.Json.Serialization;

namespace PracticeWorld;

/// <summary>
/// Saves times so that they keep their meaning when the player travels to another time zone. Most times are moments and are saved with their
/// time zone. A time at midnight means a day, so it is saved as the clock showed it. Otherwise it would turn into an hour of another day, and
/// the player could do again what can be done once a day.
/// </summary>
class SavedTime : JsonConverter<DateTime>
{
    protected virtual bool IsByClock(DateTime shown) => shown.TimeOfDay == TimeSpan.Zero;

    public override DateTime Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        var time = reader.GetDateTime();
        // Without a time zone the text already is what the clock showed.
        if (time.Kind == DateTimeKind.Unspecified) return time;
        var shown = reader.GetDateTimeOffset().DateTime;
        return IsByClock(shown) ? shown : time;
    }

    public override void Write(Utf8JsonWriter writer, DateTime time, JsonSerializerOptions options) =>
        writer.WriteStringValue(IsByClock(time) ? DateTime.SpecifyKind(time, DateTimeKind.Unspecified) : time);
}

/// <summary>For times with an hour of which only the day counts, such as the opening of the server.</summary>
sealed class SavedClockTime : SavedTime { protected override bool IsByClock(DateTime shown) => true; }
