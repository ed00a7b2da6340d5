namespace Vexal.UI;

/// <summary>Window with three tabs: activities without fixed times, activities with fixed times, and achievements.</summary>
public class DailyQuestWin : OneLevelWin
{
    const int AnyHour = 0, ItsHour = 1;

    static DailyQuestModel Model => DailyQuestModel.Instance;

    protected override void AddListeners()
    {
        base.AddListeners();
        EachTabOpensItsWindow();
        SetFunctionListener(AnyHour, () => Show(DailyQuestModel.DailyQuestCategory.EveryDay, AnyHour));
        SetFunctionListener(ItsHour, () => Show(DailyQuestModel.DailyQuestCategory.TimeLimit, ItsHour));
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
        if (functionOrder is AnyHour or ItsHour && Model.TryGetOpenTime(Model.currentDailyQuest, out var hours)) functionOrder = hours.always ? AnyHour : ItsHour;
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
