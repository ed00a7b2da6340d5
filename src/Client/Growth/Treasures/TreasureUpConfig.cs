/// <summary>What a treasure brings at a level: a feature, a skill or attributes. If several are set, the first of these counts.</summary>
public class TreasureUpConfig : TableRow<TreasureUpConfig>
{
    public int ID, MWID, LV, NeedExp;
    /// <summary>Attributes, for example "7_40|6_700".</summary>
    public string AddAttr;
    public Dictionary<int, int> Attributes => field ??= ConfigParse.GetDic<int, int>(AddAttr) ?? [];
    /// <summary>Skill ids by job.</summary>
    public int[] UnLockSkill;
    public int UnLockFuncID, PowerEx;
    public string DescriptionMainWin;
}

/// <summary>Introduction of a treasure in the main story, shown after a quest.</summary>
public class TreasureChapterConfig : TableRow<TreasureChapterConfig>
{
    public int id, taskId;
    public string taskTitle;
    public int chapterIndex;
    public string description, condition, unknown, taskClueTitle;
}
