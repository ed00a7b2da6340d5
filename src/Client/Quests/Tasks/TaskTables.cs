/// <summary>Fight power that a quest requires, and the treasure that it belongs to.</summary>
public partial class TaskPowerConfig : TableRow<TaskPowerConfig>
{
    public int ID, Power, FabaoID;
    /// <summary>1 if the quest text shows whether the fight power is high enough.</summary>
    public int ISJUMP;
}

/// <summary>The main quests by chapter.</summary>
public partial class TaskListConfig : TableRow<TaskListConfig>
{
    public int TaskID, ChapterID;
    public string ChapterName, TaskName, TaskDescribe, TaskRewards, TaskTarget;
    public int[] CollectNPC;
    public int FabaoID, clue;
    public string clueName;
    public int induction;

    /// <summary>
    /// Key of the text with the rewards. Some quests give each job other equipment. The table then names the text for the first job.
    /// </summary>
    internal string GetRewards(int job) => TaskRewards.EndsWith("_1", StringComparison.Ordinal) ? $"{TaskRewards[..^1]}{job}" : TaskRewards;
}
