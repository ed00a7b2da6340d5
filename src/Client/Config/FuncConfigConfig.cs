using System.Text.RegularExpressions;

/// <summary>Table of game settings: each row has a key and up to five values, whose format depends on the feature that reads them.</summary>
public partial class FuncConfigConfig : TableRow<FuncConfigConfig>, IConfigPostProcess
{
    const string GEM_TYPE1 = "GemType1", GEM_TYPE2 = "GemType2";

    public string KEY;
    public string Numerical1, Numerical2, Numerical3, Numerical4, Numerical5;

    /// <summary>Equipment position → row with its gem type. Rune attribute → row with its formula.</summary>
    static readonly Dictionary<int, FuncConfigConfig> m_GemCfgs = [];
    public static Dictionary<int, FuncConfigConfig> m_RuneAttrCfgs = [];
    static readonly List<FuncConfigConfig> fastReplay = [];
    static readonly Dictionary<int, string> _equipAreaDict = [], _equipTipsAreaDict = [];

    [GeneratedRegex("RuneAttr([0-9]+)")] private static partial Regex RuneAttrRegex { get; }
    [GeneratedRegex("QuickReply([0-9]+)")] private static partial Regex FastReplayRegex { get; }

    public void OnConfigParseCompleted()
    {
        if (KEY is GEM_TYPE1 or GEM_TYPE2) IndexGemPositions();
        else if (RuneAttrRegex.Match(KEY) is { Success: true } rune) IndexRuneFormula(int.Parse(rune.Groups[1].ValueSpan));
        else if (FastReplayRegex.IsMatch(KEY)) fastReplay.Add(this);
        else if (KEY == "EquipArea") IndexAreaNames(_equipAreaDict);
        else if (KEY == "EquipWinArea") IndexAreaNames(_equipTipsAreaDict);
    }

    void IndexGemPositions()
    {
        foreach (var piece in Numerical1.Split('|'))
        {
            int position = int.Parse(piece);
            if (!m_GemCfgs.TryAdd(position, this)) DebugEx.LogError($"重复的装备位置ID：{position}");
        }
    }

    /// <summary>If several rows are for the same attribute, the first one is used.</summary>
    void IndexRuneFormula(int attribute)
    {
        if (!m_RuneAttrCfgs.TryAdd(attribute, this)) DebugEx.LogError($"{KEY}: attribute {attribute} of runes has a row already");
    }

    void IndexAreaNames(Dictionary<int, string> areas)
    {
        var (ids, names) = (ConfigParse.GetMultipleStr<int>(Numerical1)!, ConfigParse.GetMultipleStr(Numerical2)!);
        for (int i = 0; i < ids.Length; i++) areas.Add(ids[i], names[i]);
    }

    /// <summary>The gem type that fits an equipment position; -1 if none does.</summary>
    public static int GetGemTypeByEquipPos(int pos, out FuncConfigConfig? row) =>
        m_GemCfgs.TryGetValue(pos, out row)
            && int.TryParse(string.Concat(row.KEY.Where(sign => char.IsAsciiDigit(sign) || sign == '.')), out int type) ? type : -1;

    public static int GetGemTypeByEquipPos(int pos)
    {
        int type = GetGemTypeByEquipPos(pos, out _);
        if (type == -1) DebugEx.LogError($"未找到的装备位置:{pos}");
        return type;
    }

    [PublicApi] public static FuncConfigConfig? GetRuneAttrFormula(int attrType) => m_RuneAttrCfgs.GetValueOrDefault(attrType);
    [PublicApi] public static FuncConfigConfig? GetRuneNeedExpFormula() => Get("RuneExp");
    public static List<FuncConfigConfig> GetFastReplay() => fastReplay;
    public static string GetEquipAreaName(int area) => _equipAreaDict.GetValueOrDefault(area, "");
    public static string GetEquipTipsAreaName(int area) => _equipTipsAreaDict.GetValueOrDefault(area, "");
}
