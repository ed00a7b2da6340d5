/// <summary>What a treasure gives at a level: a function before a skill before attributes.</summary>
public class TreasureUpConfig : TableRow<TreasureUpConfig>
{
    public int ID, MWID, LV, NeedExp;
    /// <summary>Attributes, "7_40|6_700".</summary>
    public string AddAttr;
    public Dictionary<int, int> Attributes => field ??= ConfigParse.GetDic<int, int>(AddAttr) ?? [];
    /// <summary>One for each job.</summary>
    public int[] UnLockSkill;
    public int UnLockFuncID, PowerEx;
    public string DescriptionMainWin;
}

/// <summary>How the story introduces a treasure, and the quest after which it does.</summary>
public class TreasureChapterConfig : TableRow<TreasureChapterConfig>
{
    public int id, taskId;
    public string taskTitle;
    public int chapterIndex;
    public string description, condition, unknown, taskClueTitle;
}
