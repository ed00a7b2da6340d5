namespace Vexal.UI;

/// <summary>Common part of all quest panels: texts, rewards, and the button that leads to the quest's goal.</summary>
public abstract partial class QuestPage : Component
{
    protected RichText _Text_TaskTarget;
    protected RewardCells _Grid;

    protected static TaskModel Tasks => TaskModel.Instance;

    protected internal static string GetText(string? key) => TASKINFOConfig.Get(key)?.show_writing ?? "";

    /// <summary>True if the hero is on the boss map of the cross-server. He must leave it before he can go on with a quest.</summary>
    protected internal static bool MustLeaveBossMap()
    {
        if (!CrossServerUtility.IsCrossServerBoss()) return false;
        SysNotifyMgr.Instance.ShowTip("CrossMap10");
        return true;
    }

    protected void GoToTarget()
    {
        _Text_TaskTarget.ExcuteHref(0, 0);
        TaskWin.ReturnToMap();
    }
}
