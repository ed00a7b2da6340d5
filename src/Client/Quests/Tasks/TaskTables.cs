/// <summary>What a quest asks of the hero's strength, and the treasure that it belongs to.</summary>
public partial class TaskPowerConfig : TableRow<TaskPowerConfig>
{
    public int ID, Power, FabaoID;
    /// <summary>Its text shows whether he is strong enough.</summary>
    public int ISJUMP;
}

/// <summary>The quests of the story by chapters.</summary>
public partial class TaskListConfig : TableRow<TaskListConfig>
{
    public int TaskID, ChapterID;
    public string ChapterName, TaskName, TaskDescribe, TaskRewards, TaskTarget;
    public int[] CollectNPC;
    public int FabaoID, clue;
    public string clueName;
    public int induction;
}
