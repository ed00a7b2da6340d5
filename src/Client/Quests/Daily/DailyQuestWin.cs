namespace Vexal.UI;

/// <summary>Window with three tabs: activities without fixed times, activities with fixed times, and achievements.</summary>
public class DailyQuestWin : OneLevelWin
{
    const int EveryDayTab = 0, TimeLimitTab = 1;

    static DailyQuestModel Model => DailyQuestModel.Instance;

    protected override void AddListeners()
    {
        base.AddListeners();
        BindTabsToWindows();
        SetFunctionListener(EveryDayTab, () => Show(DailyQuestModel.DailyQuestCategory.EveryDay, EveryDayTab));
        SetFunctionListener(TimeLimitTab, () => Show(DailyQuestModel.DailyQuestCategory.TimeLimit, TimeLimitTab));
    }

    void Show(DailyQuestModel.DailyQuestCategory category, int order)
    {
        Model.category = category;
        functionOrder = order;
        if (WindowCenter.Instance.IsOpen<DayQuestDetailsWin>()) return;
        CloseSubWindows();
        WindowCenter.Instance.Open<DayQuestDetailsWin>();
    }

    protected override void OnActived()
    {
        if (functionOrder is EveryDayTab or TimeLimitTab && Model.TryGetOpenTime(Model.currentDailyQuest, out var hours))
            functionOrder = hours.always ? EveryDayTab : TimeLimitTab;
        // Reset after the first use, so that a player who returns from the achievements stays on that tab.
        Model.currentDailyQuest = 0;
        base.OnActived();
    }

    protected override void OnPreClose()
    {
        Model.currentDailyQuest = Model.wannaLookDailyQuest = 0;
        base.OnPreClose();
    }
}
