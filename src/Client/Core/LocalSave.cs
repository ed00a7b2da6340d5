/// <summary>
/// Small values that are stored on the device. All features share one file; keys for one player must contain the player's id. Each key must be
/// read as the type with which it was written.
/// </summary>
public static class LocalSave
{
    static SettingsFile Store => SettingsFile.User;

    public static void DeleteAll() => Store.DeleteAll();
    public static void DeleteKey(string key) => Store.Delete(key);
    public static bool HasKey(string key) => Store.Has(key);

    public static void SetInt(string key, int value) => Store.SetInt(key, value);
    public static int GetInt(string key, int _default = 0) => Store.GetInt(key, _default);
    public static void SetFloat(string key, float value) => Store.SetFloat(key, value);
    public static float GetFloat(string key, float _default = 0) => Store.GetFloat(key, _default);
    public static void SetString(string key, string value) => Store.SetText(key, value ?? "");
    public static string GetString(string key) => Store.GetText(key);

    public static void SetBool(string key, bool value) => SetInt(key, value ? 1 : 0);
    public static bool GetBool(string key, bool _default = false) => HasKey(key) ? GetInt(key) == 1 : _default;

    public static void SetVector3(string key, Vector3 value) => SetString(key, JoinNumbers([value.X, value.Y, value.Z]));

    public static Vector3 GetVector3(string key)
    {
        if (!HasKey(key)) return Vector3.Zero;
        var parts = GetString(key).Split(';');
        return new(Numbers.Read<float>(parts[0]), Numbers.Read<float>(parts[1]), Numbers.Read<float>(parts[2]));
    }

    /// <summary>Null or an empty array deletes the key.</summary>
    public static void SetIntArray(string key, int[]? value) => SetOrDelete(key, value is not { Length: > 0 } ? null : string.Join(';', value));
    public static int[]? GetIntArray(string key) => ReadPieces(key, static piece => Numbers.ReadOr<int>(piece));

    public static void SetFloatArray(string key, float[]? value) => SetOrDelete(key, value is not { Length: > 0 } ? null : JoinNumbers(value));
    public static float[]? GetFloatArray(string key) => ReadPieces(key, static piece => Numbers.ReadOr<float>(piece));

    /// <summary>Texts are not escaped: one that contains ";" comes back as several.</summary>
    public static void SetStringArray(string key, string[] value) => SetString(key, string.Join(';', value));
    public static string[]? GeStringArray(string key) => ReadPieces(key, static piece => piece);

    static void SetOrDelete(string key, string? value)
    {
        if (value is null) DeleteKey(key); else SetString(key, value);
    }

    static T[]? ReadPieces<T>(string key, Converter<string, T> read) => HasKey(key) ? Array.ConvertAll(GetString(key).Split(';'), read) : null;

    static string JoinNumbers(float[] values) => string.Join(';', values.Select(Numbers.Text));
}
