/// <summary>What a quest asks of the hero beyond its steps, and what helps him who lacks it.</summary>
public class TaskFeedbackConfig : TableRow<TaskFeedbackConfig>
{
    public int taskId, type;
    /// <summary>As much as it takes, or of what: a floor, a treasure, a recipe.</summary>
    public int condition;
    /// <summary>Level and quality of a piece: "[3,2]"; things with their counts: "[[3001,5]]"; first and last quest of bands: "[[1001,1003]]".</summary>
    public string equips, items, sideTasks;
    /// <summary>By job, roots with their points: "{"1":[[7,20]]}"; for towers the points of all roots.</summary>
    public string reikiRoot;
    public int succGuide, jump;
    public string[] funcTitles;
    /// <summary>Groups of ways that are offered together: "[[1,2],[3]]".</summary>
    public string failFuncs;
    /// <summary>By group, 1 where only the first way shows that helps; by group, the notice.</summary>
    public int[] onlyOneFunc;
    public string[] remind;
}

/// <summary>A way to grow: where it leads, and when it helps.</summary>
public class TaskFeedbackFuncConfig : TableRow<TaskFeedbackFuncConfig>
{
    public int id;
    public string name;
    public int jump, guide, type, condition;
    public Int2[] itemCondition;
    public int[] excludeFuncs;
    public Int3[] expertSkills;
}
