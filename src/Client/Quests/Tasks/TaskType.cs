namespace Vexal.UI;

/// <summary>Stores which quest a row of the list shows, and names the row after the quest so that guides can find it.</summary>
public partial class TaskType : Component
{
    /// <summary>Surprise quests, whose announcement flies to their row.</summary>
    public int[] MysteriousTaskID = [];
    /// <summary>True for rows of the main quest.</summary>
    public bool m_TypeBool = true;
    public int TaskID;

    public void SetTaskCellName(int taskId)
    {
        if (!TaskModel.Instance.TryGetTaskData(taskId, out var task)) return;
        var kind = task.Type switch
        {
            0 => "Main_",
            1 or 2 or 4 or 5 or 17 => "Branch_",
            3 => "SourceFB_",
            >= 6 and <= 10 => "MoneyReward_",
            11 or 12 => "FairyAu_",
            15 => "Achievement_",
            _ => null,
        };
        if (kind is not null) Owner.Name = $"{kind}{taskId}";
    }

    /// <summary>Makes the row the target of the flight if its quest is a surprise quest.</summary>
    public void IsMysteriousTask()
    {
        if (!MysteriousTaskID.Contains(TaskID))
        {
            Get<FunctionUnlockFlyObjectTarget>()?.Destroy();
            return;
        }
        int[] functionIds = [MysteriousMissionWin.Function];
        if (Get<FunctionUnlockFlyObjectTarget>() is { } target)
            FunctionUnlockFlyObjectTargetCenter.Register(FunctionUnlockType.Normal, functionIds, target);
        else Owner.Add<FunctionUnlockFlyObjectTarget>(target => (target.IdList, target.Z_UnLockType) = (functionIds, FunctionUnlockType.Normal));
    }

    public void ClearTaskName() => Owner.Name = "Task_PoolObject";
}
