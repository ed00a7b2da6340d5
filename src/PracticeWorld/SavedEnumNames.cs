using System.Reflection;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace PracticeWorld;

/// <summary>
/// Dictionaries with an enum as key are saved with the names of its members. A renamed member keeps its old name as a second, obsolete member of
/// the same value. The old name can be read, but only the new one is written.
/// </summary>
sealed class SavedEnumNames : JsonConverterFactory
{
    static IEnumerable<FieldInfo> GetMembers(Type type) => type.GetFields(BindingFlags.Public | BindingFlags.Static);
    static bool IsOldName(FieldInfo member) => member.IsDefined(typeof(ObsoleteAttribute));

    public override bool CanConvert(Type type) => type.IsEnum && GetMembers(type).Any(IsOldName);

    public override JsonConverter CreateConverter(Type type, JsonSerializerOptions options) =>
        (JsonConverter)Activator.CreateInstance(typeof(Names<>).MakeGenericType(type))!;

    sealed class Names<T> : JsonConverter<T> where T : struct, Enum
    {
        readonly JsonConverter<T> standard = (JsonConverter<T>)JsonSerializerOptions.Default.GetConverter(typeof(T));
        readonly Dictionary<T, string> names = GetMembers(typeof(T)).Where(static member => !IsOldName(member))
            .ToDictionary(static member => (T)member.GetValue(null)!, static member => member.Name);

        public override T Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => standard.Read(ref reader, type, options);
        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) => standard.Write(writer, value, options);
        public override T ReadAsPropertyName(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            standard.ReadAsPropertyName(ref reader, type, options);
        public override void WriteAsPropertyName(Utf8JsonWriter writer, T value, JsonSerializerOptions options) =>
            writer.WritePropertyName(names.GetValueOrDefault(value) ?? value.ToString("D"));
    }
}
