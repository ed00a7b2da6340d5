namespace Vexal.UI;

/// <summary>Common part of all quest panels: texts, rewards, and the button that leads to the quest's goal.</summary>
public abstract partial class QuestPage : Component
{
    /// <summary>The values of this quest count the completed quests of the rings.</summary>
    const int RingCounts = 1;

    protected RichText _Text_TaskTarget;
    protected RewardCells _Grid;
    /// <summary>The shown quest has changed, for example because the hero fights on behind the window.</summary>
    bool hasProgressed;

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

    /// <summary>Shows the current state of the quest.</summary>
    protected abstract void ShowProgress();

    protected override void OnCreated() => _Text_TaskTarget.LinkRunner = FollowLink;

    protected override void OnEnabled()
    {
        TaskModel.Event_TaskInformation += OnValuesChanged;
        TaskModel.Event_TaskRefreshes += OnQuestChanged;
    }

    protected override void OnDisabled()
    {
        TaskModel.Event_TaskInformation -= OnValuesChanged;
        TaskModel.Event_TaskRefreshes -= OnQuestChanged;
    }

    void OnValuesChanged(int quest, Dictionary<int, Dictionary<string, string>> all) => OnQuestChanged(quest);
    void OnQuestChanged(int quest) => hasProgressed |= quest == ShownQuest || quest == RingCounts;

    /// <summary>The server sends several values at once, so the page is refreshed at the end of the frame.</summary>
    protected override void OnLateStep()
    {
        if (!hasProgressed) return;
        hasProgressed = false;
        ShowProgress();
    }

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
