using Newtonsoft.Json.Linq;

/// <summary>
/// Texts for the player, by their id in the language table. Start-up screens appear before that table is loaded and take theirs from a small
/// table with numeric ids (<see cref="GetFromLocal(int)"/>).
/// </summary>
public static partial class Language
{
    const string LanguageIdKey = "LANGUAGE_ID";

    public static event Action? languageChangeEvent;

    /// <summary>The language that the player has chosen, otherwise the default of this build. A change takes effect at the next start.</summary>
    public static string Id
    {
        get => LocalSave.GetString(LanguageIdKey) is { Length: > 0 } chosen ? chosen : defaultId;
        set => LocalSave.SetString(LanguageIdKey, value);
    }

    public static string defaultId => InitialFunctionConfig.Get("Language")?.Numerical1 ?? "";

    public static string Get(string id) => Content(LanguageConfig.Get(id)?.content, LanguageConfig.Has(id), id);
    public static string Get(string id, params object?[] values) => FormatText(Get(id), id, values);

    public static string GetFromLocal(int id) => Content(PriorLanguageConfig.Get(id)?.Content, PriorLanguageConfig.Has(id), id);
    public static string GetFromLocal(int id, params object?[] values) => FormatText(GetFromLocal(id), id, values);

    [PublicApi] public static void ChangeLanguage(int number) => languageChangeEvent?.Invoke();

    /// <summary>On the first start, selects Chinese if the device is set to it and this build offers it.</summary>
    public static void InitDefaultLanguage()
    {
        LogBook.Info("系统语言：{0}", DeviceFacts.Language);
        if (LocalSave.GetString(LanguageIdKey) != "" || FindLanguageForDevice(DeviceFacts.Language) is not { } languageId) return;
        if (RecordReading.TryParse(InitialFunctionConfig.Get("Language")?.Numerical2) is JObject offered && offered.ContainsKey(languageId))
            Id = languageId;
    }

    /// <summary>Returns "ft" for traditional and "jt" for simplified Chinese, null for all other languages.</summary>
    static string? FindLanguageForDevice(string device)
    {
        var parts = device.ToLowerInvariant().Split('-');
        if (parts[0] != "zh") return null;
        return parts.Skip(1).Any(static part => part is "hant" or "tw" or "hk" or "mo") ? "ft" : "jt";
    }

    static string Content(string? content, bool known, object id)
    {
        if (string.IsNullOrEmpty(content)) DebugEx.LogFormat(known ? "语言内容为空,id: {0}" : "缺少语言表配置,id: {0}", id);
        return content ?? "";
    }

    static string FormatText(string content, object id, object?[] values)
    {
        try { return string.Format(content, values); }
        catch (FormatException)
        {
            DebugEx.LogFormat("语言内容格式错误,id: {0}", id);
            return content;
        }
    }
}
