namespace Vexal.UI;

/// <summary>Window of all quests, with a panel each for bounties, the main quest and side quests.</summary>
public class TaskWin : Window
{
    const int BountyFunction = FuncIds.Bounties;

    FunctionButton CoinTaskWin, StoryTaskWin, SideMission;
    FunctionButtonGroup FuncBtnGroup;
    TreeObject _CoinTaskWin, _StoryTaskWin, _SideMission;
    PressButton close;

    static WindowCenter Windows => WindowCenter.Instance;

    protected override void AddListeners()
    {
        CoinTaskWin.AddListener(() => Show(CoinTaskWin, _CoinTaskWin));
        StoryTaskWin.AddListener(() => Show(StoryTaskWin, _StoryTaskWin));
        SideMission.AddListener(() => Show(SideMission, _SideMission));
        close.AddListener(CloseToMap);
    }

    protected override void OnPreOpen()
    {
        PlayerDeadModel.Instance.playerDieEvent += OnHeroDied;
        Hide();
        SideMission.SetActive(TaskModel.Instance.HasSideQuests);
    }

    protected override void OnAfterOpen() =>
        FuncBtnGroup.TriggerByOrder(functionOrder != 0 ? functionOrder : FuncOpen.Instance.IsFuncOpen(BountyFunction) ? 0 : 1);

    protected override void OnPreClose() => PlayerDeadModel.Instance.playerDieEvent -= OnHeroDied;

    void Hide() { foreach (var panel in (TreeObject[])[_CoinTaskWin, _StoryTaskWin, _SideMission]) panel.Active = false; }

    void Show(FunctionButton tab, TreeObject panel)
    {
        functionOrder = tab.order;
        Hide();
        panel.Active = true;
    }

    void CloseToMap()
    {
        _CoinTaskWin.Active = _StoryTaskWin.Active = false;
        ReturnToMap();
    }

    /// <summary>Closes the window and returns to the main interface, because the hero is on his way.</summary>
    internal static void ReturnToMap()
    {
        Windows.Close<TaskWin>();
        Windows.Open<MainInterfaceWin>();
    }

    void OnHeroDied()
    {
        CloseImmediately();
        if (!Windows.IsOpen<MainInterfaceWin>()) Windows.Open<MainInterfaceWin>();
    }
}

/// <summary>Opens the window from the quest list. The player looks himself, so the reward of a round isn't claimed automatically.</summary>
public partial class QuestWindowButton : MainScreenButton
{
    protected override void Enter()
    {
        CoinTaskTipModel.Instance.IsPopup = false;
        base.Enter();
    }
}
