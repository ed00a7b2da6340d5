namespace Vexal.UI;

// What the two pages of the day's window list.
public partial class DailyQuestModel
{
    public event Action? categoryChangeEvent;

    public DailyQuestCategory category
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Signals.RaiseEach(categoryChangeEvent);
        }
    }

    /// <summary>The one whose details a window shows, and the one that somebody wants to have in sight.</summary>
    public int currentDailyQuest { get; set; }
    public int wannaLookDailyQuest { get; set; }

    /// <summary>What can be done comes first, then what can be bought, what is still closed, what is done.</summary>
    public List<int> GetDailyQuests(DailyQuestCategory category, bool LimitLv) => [.. dailyQuestOpenTimes
        .Where(one => one.Value.always == (category == DailyQuestCategory.EveryDay)).Select(static one => one.Key)
        .OrderBy(id => Rank(GetQuestState(id))).ThenBy(static id => DailyQuestConfig.Get(id)!.order)];

    static int Rank(DailyQuestState state) =>
        state switch { DailyQuestState.Completed => 3, DailyQuestState.Locked => 2, DailyQuestState.CanBuyTimes => 1, _ => 0 };

    /// <summary>Which level or quest opens it.</summary>
    public static string GetDailyQuestUnLockDescription(int id)
    {
        if (FuncOpenLVConfig.Get(DailyQuestConfig.Get(id)?.UnLockFuncID ?? 0) is not { } function) return Language.Get("DailyQuest_NoLevelLimit");
        return Language.Get("DailyQuestwin2", function.LimitMissionID < 1 ? function.LimitLV : PyTaskConfig.Get(function.LimitMissionID)?.lv);
    }
}
