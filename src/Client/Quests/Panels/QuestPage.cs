namespace Vexal.UI;

/// <summary>What all panels of quests have: the words of a quest, its thanks, and the way there.</summary>
public abstract partial class QuestPage : Component
{
    protected RichText _Text_TaskTarget;
    protected RewardCells _Grid;

    protected static TaskModel Tasks => TaskModel.Instance;

    protected internal static string Words(string? key) => TASKINFOConfig.Get(key)?.show_writing ?? "";

    /// <summary>Somebody who stands on the ground of bosses of all servers has to leave it first.</summary>
    protected internal static bool IsHeld()
    {
        if (!CrossServerUtility.IsCrossServerBoss()) return false;
        SysNotifyMgr.Instance.ShowTip("CrossMap10");
        return true;
    }

    protected void GoThere()
    {
        _Text_TaskTarget.ExcuteHref(0, 0);
        TaskWin.Return();
    }
}
