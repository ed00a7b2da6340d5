/// <summary>Table of texts that replace a number in a notice, such as the reasons for a refusal.</summary>
public class RichTextMsgReplaceConfig : TableRow<RichTextMsgReplaceConfig>, IConfigPostProcess
{
    public int id;
    public string Identification;
    public int Number;
    public string Content;

    static readonly Dictionary<string, RichTextMsgReplaceConfig> m_ReplaceCfgs = [];

    public void OnConfigParseCompleted()
    {
        if (!m_ReplaceCfgs.TryAdd(StringUtility.Contact(Identification, Number), this))
            DebugEx.LogErrorFormat("RichTextMsgReplace: {0}{1} 重复", Identification, Number);
    }

    public static string GetRichReplace(string identify, int number) =>
        m_ReplaceCfgs.GetValueOrDefault(StringUtility.Contact(identify, number))?.Content ?? "";
}
