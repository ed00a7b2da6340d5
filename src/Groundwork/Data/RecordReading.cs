using System.Collections;
using System.Globalization;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Groundwork;

/// <summary>
/// JSON as the game's tables, records and services write it, and classes filled from it by the exact names of their fields,
/// private ones included. What is absent keeps the value it was made with; what no field knows is passed over.
/// </summary>
public static class RecordReading
{
    public const string TimeFormat = "yyyy-MM-dd HH:mm:ss";
    static readonly CultureInfo plain = CultureInfo.InvariantCulture;
    static readonly JsonLoadSettings loading = new()
    {
        CommentHandling = CommentHandling.Ignore,
        DuplicatePropertyNameHandling = DuplicatePropertyNameHandling.Replace,
    };

    /// <summary>Members keep their order, whole numbers all their digits, and texts that look like a date stay texts.</summary>
    public static JToken Parse(string text)
    {
        using var reader = new JsonTextReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None };
        var value = JToken.ReadFrom(reader, loading);
        while (reader.Read())
            if (reader.TokenType != JsonToken.Comment) throw new JsonReaderException("More text behind the end");
        return value;
    }

    public static JToken? TryParse(string? text)
    {
        try { return string.IsNullOrEmpty(text) ? null : Parse(text); }
        catch (JsonException) { return null; }
    }

    /// <summary>Every value must have the kind and the size of its field, else the reading fails.</summary>
    public static T Strict<T>(string text) => (T)new RecordFiller(strict: true).Value(Parse(text), typeof(T))!;
    public static T Strict<T>(JToken value) => (T)new RecordFiller(strict: true).Value(value, typeof(T))!;

    /// <summary>Digits in a text are a number too; what does not fit its field is passed over.</summary>
    public static T Lenient<T>(string text) => Lenient<T>(Parse(text));
    public static T Lenient<T>(JToken value) => new RecordFiller(strict: false).Value(value, typeof(T)) is T read ? read : default!;

    /// <summary>Without blanks; public members in the order in which they are declared.</summary>
    public static string Write(object? value)
    {
        var text = new StringBuilder();
        using (var writer = new JsonTextWriter(new StringWriter(text, plain))) Token(value).WriteTo(writer);
        return text.ToString();
    }

    static JToken Token(object? value) => value switch
    {
        null => JValue.CreateNull(),
        JToken token => token,
        DateTime time => time.ToString(TimeFormat, plain),
        Enum named => new JValue(Convert.ToInt64(named, plain)),
        string or bool or char or decimal => new JValue(value),
        _ when value.GetType().IsPrimitive => new JValue(value),
        IDictionary map => new JObject(map.Keys.Cast<object>().Select(key => new JProperty(Convert.ToString(key, plain)!, Token(map[key])))),
        IEnumerable list => new JArray(list.Cast<object?>().Select(Token)),
        _ => new JObject(RecordMember.Of(value.GetType()).Where(member => member.Shown).Select(member => new JProperty(member.Name, Token(member.Field.GetValue(value))))),
    };
}
