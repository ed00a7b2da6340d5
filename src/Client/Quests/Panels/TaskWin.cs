namespace Vexal.UI;

/// <summary>All quests: bounties, the story by chapters, and favours, each a panel of its own.</summary>
public class TaskWin : Window
{
    const int BountiesFunction = FuncIds.Bounties;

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
        close.AddListener(Leave);
    }

    protected override void OnPreOpen()
    {
        PlayerDeadModel.Instance.playerDieEvent += OnDeath;
        Hide();
        SideMission.SetActive(TaskModel.Instance.HasFavours);
    }

    protected override void OnAfterOpen() => FuncBtnGroup.TriggerByOrder(functionOrder != 0 ? functionOrder : FuncOpen.Instance.IsFuncOpen(BountiesFunction) ? 0 : 1);

    protected override void OnPreClose() => PlayerDeadModel.Instance.playerDieEvent -= OnDeath;

    void Hide() { foreach (var panel in (TreeObject[])[_CoinTaskWin, _StoryTaskWin, _SideMission]) panel.Active = false; }

    void Show(FunctionButton tab, TreeObject panel)
    {
        functionOrder = tab.order;
        Hide();
        panel.Active = true;
    }

    void Leave()
    {
        _CoinTaskWin.Active = _StoryTaskWin.Active = false;
        Return();
    }

    /// <summary>Back into the world: the hero is on his way.</summary>
    internal static void Return()
    {
        Windows.Close<TaskWin>();
        Windows.Open<MainInterfaceWin>();
    }

    void OnDeath()
    {
        CloseImmediately();
        if (!Windows.IsOpen<MainInterfaceWin>()) Windows.Open<MainInterfaceWin>();
    }
}
