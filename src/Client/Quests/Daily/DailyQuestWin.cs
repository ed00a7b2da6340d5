namespace Vexal.UI;

/// <summary>The frame of the day: activities of any hour, those that have their hours, and all that the hero has done since he came.</summary>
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
        // Once: whoever comes back to the deeds stays there.
        Model.currentDailyQuest = 0;
        base.OnActived();
    }

    protected override void OnPreClose()
    {
        Model.currentDailyQuest = Model.wannaLookDailyQuest = 0;
        base.OnPreClose();
    }
}
