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

    /// <summary>Id of the quest whose goal the panel shows.</summary>
    protected abstract int ShownQuest { get; }

    protected override void OnCreated() => _Text_TaskTarget.LinkRunner = FollowLink;

    /// <summary>The player selects the quest, so the hero also continues it. If it is done, he only goes to that place.</summary>
    void FollowLink(Action link)
    {
        if (Tasks.GetQuestState(ShownQuest) is >= 0 and < 3) Tasks.FollowLink(ShownQuest, link); else link();
    }

    protected void GoToTarget()
    {
        FollowLink(() => _Text_TaskTarget.ExcuteHref(0, 0));
        TaskWin.ReturnToMap();
    }
}
