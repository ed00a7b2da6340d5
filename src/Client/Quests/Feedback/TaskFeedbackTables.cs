/// <summary>What a quest requires besides its steps, and what helps if the hero doesn't meet it.</summary>
public class TaskFeedbackConfig : TableRow<TaskFeedbackConfig>
{
    public int taskId, type;
    /// <summary>The required amount, or the id of the required tower floor, treasure or recipe.</summary>
    public int condition;
    /// <summary>
    /// equips: level and quality of a piece, "[3,2]". items: ids with counts, "[[3001,5]]". sideTasks: first and last quest of each range,
    /// "[[1001,1003]]".
    /// </summary>
    public string equips, items, sideTasks;
    /// <summary>Job → roots with their points, "{"1":[[7,20]]}". For towers it is the total points of all roots.</summary>
    public string reikiRoot;
    public int succGuide, jump;
    public string[] funcTitles;
    /// <summary>Groups of ways that are shown together, "[[1,2],[3]]".</summary>
    public string failFuncs;
    /// <summary>onlyOneFunc: for each group, 1 if only the first useful way is shown. remind: the notice for each group.</summary>
    public int[] onlyOneFunc;
    public string[] remind;
}

/// <summary>A way to get stronger: where it leads, and when it is useful.</summary>
public class TaskFeedbackFuncConfig : TableRow<TaskFeedbackFuncConfig>
{
    public int id;
    public string name;
    public int jump, guide, type, condition;
    public Int2[] itemCondition;
    public int[] excludeFuncs;
    public Int3[] expertSkills;
}
