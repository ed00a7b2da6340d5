/// <summary>Every text that the player reads, by its id in the language table.</summary>
public static partial class Language
{
    /// <summary>Texts that are there before the language table has loaded.</summary>
    public static string GetFromLocal(int id) => PriorLanguageConfig.Get(id)?.Content ?? "";

    public static string Get(string id)
    {
        if (LanguageConfig.Get(id) is not { } row)
        {
            DebugEx.LogFormat("缺少语言表配置,id: {0}", id);
            return "";
        }
        if (string.IsNullOrEmpty(row.content)) DebugEx.LogFormat("语言内容为空,id: {0}", id);
        return row.content ?? "";
    }

    public static string Get(string id, params object?[] values)
    {
        var content = Get(id);
        try { return string.Format(content, values); }
        catch (FormatException)
        {
            DebugEx.LogFormat("语言内容格式错误,id: {0}", id);
            return content;
        }
    }
}
