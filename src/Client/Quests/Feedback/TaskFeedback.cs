using Newtonsoft.Json.Linq;

namespace Vexal.UI;

/// <summary>What a quest asks for.</summary>
public enum TaskFeedbackType
{
    FightPower = 1, SideTask, ReikiPoint, Equip, Copper, Guide, FightPowerSideTask, ItemCount, SkyTowerFightPoint, DemonTreasure, AlchemyItem, HasFairy, OnekeyHangUp,
}

/// <summary>The row of a quest, with its lists read.</summary>
public record struct TaskFeedback
{
    public int taskId;
    public TaskFeedbackType type;
    /// <summary>Bands of quests, both ends included.</summary>
    public int[][]? sideTasks;
    public int[]? equipCondition;
    public List<Item>? items;
    public Dictionary<int, int[][]>? reikiRoots;
    public int[][]? failFuns;
    public int totalPoints;

    public static TaskFeedback Of(TaskFeedbackConfig row)
    {
        var entry = new TaskFeedback { taskId = row.taskId, type = (TaskFeedbackType)row.type, failFuns = Read<int[][]>(row.failFuncs) };
        switch (entry.type)
        {
            case TaskFeedbackType.SideTask or TaskFeedbackType.FightPowerSideTask: entry.sideTasks = Read<int[][]>(row.sideTasks); break;
            case TaskFeedbackType.ReikiPoint: entry.reikiRoots = Read<Dictionary<int, int[][]>>(row.reikiRoot); break;
            case TaskFeedbackType.Equip: entry.equipCondition = Read<int[]>(row.equips); break;
            case TaskFeedbackType.ItemCount: entry.items = Read<int[][]>(row.items)?.Select(static pair => new Item(pair[0], pair[1])).ToList(); break;
            case TaskFeedbackType.SkyTowerFightPoint: entry.totalPoints = Numbers.ReadOr<int>(row.reikiRoot ?? ""); break;
        }
        return entry;

        // A broken cell costs its field, not the row.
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

    /// <summary>The place of a quest in all bands together; their length for one that is in none.</summary>
    public readonly int IndexOfSideTasks(int questId)
    {
        int before = 0;
        foreach (var band in sideTasks ?? [])
        {
            if (band[0] <= questId && questId <= band[1]) return before + questId - band[0];
            before += band[1] - band[0] + 1;
        }
        return before;
    }
}
