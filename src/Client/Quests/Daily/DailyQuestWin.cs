namespace Vexal.UI;

/// <summary>The frame of the day's activities: those of any hour, and those that have their hours.</summary>
public class DailyQuestWin : OneLevelWin
{
    static DailyQuestModel Model => ModelCenter.Instance.GetModel<DailyQuestModel>();

    protected override void AddListeners()
    {
        base.AddListeners();
        SetFunctionListener(0, () => Show(DailyQuestModel.DailyQuestCategory.EveryDay, 0));
        SetFunctionListener(1, () => Show(DailyQuestModel.DailyQuestCategory.TimeLimit, 1));
    }

    void Show(DailyQuestModel.DailyQuestCategory category, int order)
    {
        Model.category = category;
        functionOrder = order;
        if (!WindowCenter.Instance.IsOpen<DayQuestDetailsWin>()) WindowCenter.Instance.Open<DayQuestDetailsWin>();
    }

    protected override void OnActived()
    {
        if (Model.TryGetOpenTime(Model.currentDailyQuest, out var hours)) functionOrder = hours.always ? 0 : 1;
        base.OnActived();
    }

    protected override void OnPreClose()
    {
        Model.currentDailyQuest = Model.wannaLookDailyQuest = 0;
        base.OnPreClose();
    }
}

/// <summary>The activities of a page, two in a row.</summary>
public class DayQuestDetailsWin : Window
{
    CyclicScroll m_DailyQuests;
    TreeObject m_Nothing;

    static DailyQuestModel Model => ModelCenter.Instance.GetModel<DailyQuestModel>();

    protected override void OnActived() => ShowQuestGroups();
    protected override void OnAfterOpen() => Model.categoryChangeEvent += ShowQuestGroups;

    protected override void OnPreClose()
    {
        Model.categoryChangeEvent -= ShowQuestGroups;
        m_DailyQuests.Dispose();
    }

    void ShowQuestGroups()
    {
        var quests = Model.GetDailyQuests(Model.category, true);
        m_Nothing.Active = quests.Count == 0;
        m_DailyQuests.Init(quests.Chunk(2).Select(static two => new DailyQuestGroup.GroupData(two[0], two.ElementAtOrDefault(1))).ToList());
        if (quests.IndexOf(Model.wannaLookDailyQuest) is >= 0 and var wanted) m_DailyQuests.MoveToCenter(wanted / 2);
    }
}

/// <summary>Two activities side by side.</summary>
public class DailyQuestGroup : ScrollItem
{
    /// <summary>0 for none.</summary>
    public record struct GroupData(int data1, int data2);

    DailyQuestBehaviour m_DailyQuestBehaviour1, m_DailyQuestBehaviour2;

    public override void Display(object _data)
    {
        base.Display(_data);
        var (first, second) = (GroupData)_data;
        m_DailyQuestBehaviour1.Init(first);
        m_DailyQuestBehaviour2.Init(second);
    }

    public override void Dispose()
    {
        base.Dispose();
        m_DailyQuestBehaviour1.Dispose();
        m_DailyQuestBehaviour2.Dispose();
    }
}
