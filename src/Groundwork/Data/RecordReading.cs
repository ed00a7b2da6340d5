using System.Collections;
using System.Globalization;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Groundwork;

/// <summary>
/// Reads and writes the JSON of tables, messages and web services. Fields are matched by their exact names, including private ones. Missing
/// fields keep their initial values, and unknown names are ignored.
/// </summary>
public static class RecordReading
{
    public const string TimeFormat = "yyyy-MM-dd HH:mm:ss";
    static readonly CultureInfo plain = CultureInfo.InvariantCulture;
    static readonly JsonLoadSettings loadSettings = new()
    {
        CommentHandling = CommentHandling.Ignore,
        DuplicatePropertyNameHandling = DuplicatePropertyNameHandling.Replace,
    };

    /// <summary>Keeps the order of members and all digits of numbers, and doesn't convert texts that look like dates.</summary>
    public static JToken Parse(string text)
    {
        using var reader = new JsonTextReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None };
        var value = JToken.ReadFrom(reader, loadSettings);
        while (reader.Read())
            if (reader.TokenType != JsonToken.Comment) throw new JsonReaderException("More text behind the end");
        return value;
    }

    public static JToken? TryParse(string? text)
    {
        try { return string.IsNullOrEmpty(text) ? null : Parse(text); }
        catch (JsonException) { return null; }
    }

    /// <summary>Throws if a value doesn't match the type of its field.</summary>
    public static T ReadStrict<T>(string text) => (T)new RecordFiller(strict: true).ReadOrNull(Parse(text), typeof(T))!;
    public static T ReadStrict<T>(JToken value) => (T)new RecordFiller(strict: true).ReadOrNull(value, typeof(T))!;

    /// <summary>Accepts numbers in quotes, and skips values that don't match the type of their field.</summary>
    public static T ReadLenient<T>(string text) => ReadLenient<T>(Parse(text));
    public static T ReadLenient<T>(JToken value) => new RecordFiller(strict: false).ReadOrNull(value, typeof(T)) is T read ? read : default!;

    /// <summary>Writes compact JSON with the public members in the order of their declaration.</summary>
    public static string Write(object? value)
    {
        var text = new StringBuilder();
        using (var writer = new JsonTextWriter(new StringWriter(text, plain))) ToToken(value).WriteTo(writer);
        return text.ToString();
    }

    static JToken ToToken(object? value) => value switch
    {
        null => JValue.CreateNull(),
        JToken token => token,
        DateTime time => time.ToString(TimeFormat, plain),
        Enum named => new JValue(Convert.ToInt64(named, plain)),
        string or bool or char or decimal => new JValue(value),
        _ when value.GetType().IsPrimitive => new JValue(value),
        IDictionary map => new JObject(map.Keys.Cast<object>().Select(key => new JProperty(Convert.ToString(key, plain)!, ToToken(map[key])))),
        IEnumerable list => new JArray(list.Cast<object?>().Select(ToToken)),
        _ => new JObject(RecordMember.GetMembers(value.GetType()).Where(member => member.IsPublic)
            .Select(member => new JProperty(member.Name, ToToken(member.Field.GetValue(value))))),
    };
}
