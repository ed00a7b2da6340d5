using Newtonsoft.Json.Linq;

namespace Vexal.UI;

/// <summary>Kinds of conditions that the hero must meet before he can go on with a quest.</summary>
public enum TaskFeedbackType
{
    FightPower = 1, SideTask, ReikiPoint, Equip, Copper, Guide, FightPowerSideTask, ItemCount, SkyTowerFightPoint, DemonTreasure, AlchemyItem,
    HasFairy, OnekeyHangUp,
}

/// <summary>
/// A requirement of a quest besides its steps, such as a level, parsed from its row. If the hero doesn't meet it, a window offers ways to get
/// stronger. Their ids are in failFuns, in groups.
/// </summary>
public record struct TaskFeedback
{
    public int taskId;
    public TaskFeedbackType type;
    /// <summary>Ranges of quest ids, each with its first and last id.</summary>
    public int[][]? sideTasks;
    public int[]? equipCondition;
    public List<Item>? items;
    public Dictionary<int, int[][]>? reikiRoots;
    public int[][]? failFuns;
    public int totalPoints;

    public static TaskFeedback Parse(TaskFeedbackConfig row)
    {
        var entry = new TaskFeedback { taskId = row.taskId, type = (TaskFeedbackType)row.type, failFuns = Read<int[][]>(row.failFuncs) };
        switch (entry.type)
        {
            case TaskFeedbackType.SideTask or TaskFeedbackType.FightPowerSideTask: entry.sideTasks = Read<int[][]>(row.sideTasks); break;
            case TaskFeedbackType.ReikiPoint: entry.reikiRoots = Read<Dictionary<int, int[][]>>(row.reikiRoot); break;
            case TaskFeedbackType.Equip: entry.equipCondition = Read<int[]>(row.equips); break;
            case TaskFeedbackType.ItemCount: entry.items = Read<int[][]>(row.items)?.Select(static pair => new Item(pair[0], pair[1]))
                .ToList(); break;
            case TaskFeedbackType.SkyTowerFightPoint: entry.totalPoints = Numbers.ReadOr<int>(row.reikiRoot ?? ""); break;
        }
        return entry;

        // If a cell is invalid, its field stays null and the rest of the row is used.
        T? Read<T>(string? text) where T : class
        {
            try { return string.IsNullOrEmpty(text) ? null : JToken.Parse(text).ToObject<T>(); }
            catch (Newtonsoft.Json.JsonException failure)
            {
                DebugEx.LogErrorFormat("TaskFeedback {0}: {1}", row.taskId, failure.Message);
                return null;
            }
        }
    }

    /// <summary>Position of a quest, counted through all ranges. For a quest outside them it is their total length.</summary>
    public readonly int IndexOfSideTasks(int questId)
    {
        int questsBefore = 0;
        foreach (var range in sideTasks ?? [])
        {
            if (range[0] <= questId && questId <= range[1]) return questsBefore + questId - range[0];
            questsBefore += range[1] - range[0] + 1;
        }
        return questsBefore;
    }
}
