using System.Globalization;
using static DailyQuestType;

namespace Vexal.UI;

// Lists for the two tabs of the daily window and for the calendar, the marks for new activities, and the unlock conditions.
public partial class DailyQuestModel
{
    const int MaxLevelForNewMarks = 89;
    const string VisitedKeyPrefix = "DailyQuestNewFunctionShowList_";

    /// <summary>Activities that the player has already opened. The others are marked as new.</summary>
    readonly List<int> m_HasShowDailyQuestList = [];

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

    /// <summary>The activity whose details are shown.</summary>
    public int currentDailyQuest { get; set; }
    /// <summary>The activity to which the list scrolls; 0 for none.</summary>
    public int wannaLookDailyQuest { get; set; }

    public List<int> GetDailyQuests() => [.. dailyQuests.Keys.Where(static id => id != SkyTower || !GetModel<SkyTowerModel>().allPassed)];

    /// <summary>Activities of a tab. With LimitLv, those that unlock much later are left out.</summary>
    public List<int> GetDailyQuests(DailyQuestCategory category, bool LimitLv)
    {
        bool isEveryDay = category == DailyQuestCategory.EveryDay;
        if (!isEveryDay && category != DailyQuestCategory.TimeLimit) return [];
        int level = DailyQuestLVList.FirstOrDefault(static one => one > Hero.LV, Hero.LV);
        var quests = dailyQuestOpenTimes.Where(one => one.Value.always == isEveryDay).Select(static one => one.Key)
            .Where(IsInSeason)
            .Where(id => !isEveryDay || ShouldShowOnDailyQuestWin(id) && (!LimitLv || GetDailyQuestLV(id) <= level)).ToList();
        quests.Sort(isEveryDay ? EveryDayQuestCompare : TimeLimitQuestCompare);
        return quests;
    }

    static bool IsInSeason(int id) => id switch
    {
        CrossServerPk => TimeUtility.OpenDay >= GeneralDefine.crossServerOneVsOneOpenDay
            && CrossServerOneVsOnePKSeason.Instance.InPkSeason(TimeUtility.ServerNow),
        CrossServerBoss => TimeUtility.OpenDay >= GeneralDefine.crossServerOneVsOneOpenDay,
        SkyTower => !GetModel<SkyTowerModel>().allPassed,
        _ => true,
    };

    public bool ShouldShowOnDailyQuestWin(int id) => id switch
    {
        BossHome => Hero.VIPLv >= GetModel<BossHomeModel>().GetFloorVipRequirement(1),
        PersonalBoss => Dungeons.GetTotalTimes(DailyQuestConfig.Get(PersonalBoss)!.RelatedID) > 0,
        _ => true,
    };

    /// <summary>Order: available, times can be bought, locked, completed.</summary>
    public int EveryDayQuestCompare(int x, int y)
    {
        var (first, second) = (GetQuestState(x), GetQuestState(y));
        if (GetStateOrder(first) != GetStateOrder(second)) return GetStateOrder(first) < GetStateOrder(second) ? -1 : 1;
        return DailyQuestConfig.Get(x)!.order < DailyQuestConfig.Get(y)!.order ? -1 : 1;
    }

    static int GetStateOrder(DailyQuestState state) =>
        state switch { DailyQuestState.Completed => 3, DailyQuestState.Locked => 2, DailyQuestState.CanBuyTimes => 1, _ => 0 };

    /// <summary>Order: open activities first, then those that open later today by their start, then those that are over.</summary>
    public int TimeLimitQuestCompare(int x, int y) => GetTimeLimitSortKey(x).CompareTo(GetTimeLimitSortKey(y)) < 0 ? -1 : 1;

    (bool Locked, bool NotToday, bool Closed, int Id, bool Over, int Begins) GetTimeLimitSortKey(int id)
    {
        var (hours, now) = (dailyQuestOpenTimes[id], TimeUtility.ServerNow);
        bool isOpen = hours.InOpenTime(), hasPeriod = hours.TryGetTodayNearestOpenTime(out var next);
        return (!IsDailyQuestUnLock(id), !hours.always && hours.GetHourMinuteByWeek((int)now.DayOfWeek) is null, !isOpen, isOpen ? id : 0,
            hasPeriod && next.AfterOpenTime(now.Hour, now.Minute), next.BeginMinute);
    }

    /// <summary>Minute of the day → activities that start then.</summary>
    public Dictionary<int, List<int>> GetQuestByWeekTime(int week) =>
        GeneralDefine.dailyQuestOpenTime.Distinct().ToDictionary(static node => node, node => GetQuestByWeekTimeNode(week, node));

    public List<int> GetQuestByWeekTimeNode(int week, int timeNode) =>
        [.. dailyQuestOpenTimes.Where(one => one.Value.ContainTimeNode(week, timeNode)).Select(static one => one.Key)];

    public bool IsNewDailyQuest(int id) => category == DailyQuestCategory.EveryDay && Hero.LV <= MaxLevelForNewMarks
        && id is not (Prayer or WorldBoss or BossHome or PersonalBoss or KillMonster or SkyTower or Auction or ActivityPlace)
        && IsDailyQuestUnLock(id) && !m_HasShowDailyQuestList.Contains(id);

    public void AddHasShowNewDailyQuest(int id)
    {
        if (!IsDailyQuestUnLock(id) || m_HasShowDailyQuestList.Contains(id)) return;
        m_HasShowDailyQuestList.Add(id);
        LocalSave.SetIntArray(VisitedKey, [.. m_HasShowDailyQuestList]);
    }

    static string VisitedKey => VisitedKeyPrefix + PlayerDatas.Instance.PlayerId.ToString(CultureInfo.InvariantCulture);

    void LoadVisited()
    {
        m_HasShowDailyQuestList.Clear();
        m_HasShowDailyQuestList.AddRange(LocalSave.GetIntArray(VisitedKey) ?? []);
    }
}
