namespace Vexal.UI;

/// <summary>What holds a quest up: nothing, a treasure's level, the hero's level; or it is done.</summary>
public enum TaskStatus { None = -5, Normal = 0, TreasureCardLevel, CardLevel, Completed }

// What the row of a quest asks.
public partial class TaskModel
{
    [StandIn("rings of quests")] public Dictionary<int, MissionDetailDates> BountyDic { get; } = [];
    [StandIn("rings of quests")] public Dictionary<int, MissionDetailDates> FairyAuDic { get; } = [];

    public TaskStatus GetTaskStatus(int id) =>
        Numbers.ReadOr(_DicTaskInformation.GetValueOrDefault(id)?.GetValueOrDefault("kaji") ?? "", -5) is >= 0 and <= 3 and var status ? (TaskStatus)status : TaskStatus.None;

    /// <summary>Hands in a quest that is done.</summary>
    [StandIn("rewards of quests")] public void CompletionOfTask(int id) => TaskMove(id);
}

public partial class TaskAllocation
{
    /// <summary>The hero began his last trip for a quest.</summary>
    public DateTime TaskTime { get; set; }

    int Of(string key) => ModelCenter.Instance.GetModel<TaskModel>().ReplaceDic.GetValueOrDefault(1)?.GetValueOrDefault(key) ?? 0;
    /// <summary>How many quests of the present ring are done: bounties, and those of the guild.</summary>
    public int ForRingNumber() => Of("around_count");
    public int FairyAuNumber() => Of("around_count_family");
}
