using System.Diagnostics.CodeAnalysis;

namespace Vexal.UI;

/// <summary>
/// What there is to do every day: whether the hero may, whether it is the hour for it, and how often it was done. An activity is
/// counted by an action of the server or by the entries of a dungeon.
/// </summary>
public partial class DailyQuestModel : Model
{
    public enum DailyQuestState { Locked, OutTime = 2, Normal, CanBuyTimes = 5, Completed }
    public enum DailyQuestCategory { EveryDay = 1, TimeLimit }

    const int ByAction = 1, ByDungeon = 2;

    readonly Dictionary<int, DailyQuestOpenTime> dailyQuestOpenTimes = [];
    readonly Dictionary<int, int> dungeonToDailyQuestTable = [];
    readonly Dictionary<int, DailyQuestTimes> dailyQuestTimes = [];

    /// <summary>With the number of the server's action.</summary>
    public event Action<int>? dailyQuestProgressUpdateEvent;

    static DungeonModel Dungeons => ModelCenter.Instance.GetModel<DungeonModel>();

    public override void Init()
    {
        foreach (var quest in DailyQuestConfig.GetValues())
        {
            var hours = dailyQuestOpenTimes[quest.ID] = new(quest.ID);
            if (quest.RelatedType == ByAction) hours.ParseQuestNormalOpenTime(DailyQuestOpenTimeConfig.Get(quest.RelatedID));
            if (quest.RelatedType != ByDungeon) continue;
            hours.ParseDungeonNormalOpenTimes(DungeonStateTimeConfig.DungeonStateCanEnterFB(quest.RelatedID));
            hours.ParseDungeonSpecialOpenTimes(DungeonSpecialStateTimeConfig.GetDungeonTimes(quest.RelatedID));
            hours.ParseDungeonMixServerOpenTimes(DungeonMixServerStateTimeConfig.GetDungeonTimes(quest.RelatedID));
            dungeonToDailyQuestTable[quest.RelatedID] = quest.ID;
        }
    }

    public bool TryGetOpenTime(int dailyQuestId, [NotNullWhen(true)] out DailyQuestOpenTime? openTime) =>
        dailyQuestOpenTimes.TryGetValue(dailyQuestId, out openTime);
    /// <summary>0 for a dungeon that belongs to no activity.</summary>
    public int GetDailyQuestIdByDataMapId(int dataMapId) => dungeonToDailyQuestTable.GetValueOrDefault(dataMapId);

    public bool IsDailyQuestUnLock(int id) =>
        DailyQuestConfig.Get(id) is { } quest && (quest.UnLockFuncID == 0 || FuncOpen.Instance.IsFuncOpen(quest.UnLockFuncID));

    public DailyQuestState GetQuestState(int id)
    {
        if (!IsDailyQuestUnLock(id)) return DailyQuestState.Locked;
        if (TryGetOpenTime(id, out var hours) && !hours.InOpenTime()) return DailyQuestState.OutTime;
        var quest = DailyQuestConfig.Get(id)!;
        if (GetDailyQuestCompletedTimes(id) < GetDailyQuestTotalTimes(id)) return DailyQuestState.Normal;
        if (quest.RelatedType == ByDungeon && Dungeons.GetBoughtTimes(quest.RelatedID) < Dungeons.GetBuyTimesLimit(quest.RelatedID))
            return DailyQuestState.CanBuyTimes;
        return DailyQuestState.Completed;
    }

    public int GetDailyQuestCompletedTimes(int id) => DailyQuestConfig.Get(id) switch
    {
        { RelatedType: ByDungeon, RelatedID: var map } => Dungeons.GetEnterTimes(map),
        { RelatedType: ByAction, RelatedID: var action } => GetDailyQuestCompletedNums(action),
        _ => 0,
    };

    public int GetDailyQuestTotalTimes(int id)
    {
        if (DailyQuestConfig.Get(id) is not { } quest) return 0;
        if (quest.RelatedType == ByDungeon) return Dungeons.GetTotalTimes(quest.RelatedID);
        if (DailyQuestOpenTimeConfig.Get(quest.RelatedID) is not { } rules) return 0;
        var more = dailyQuestTimes.GetValueOrDefault(quest.RelatedID);
        return rules.DayReKind < 1 ? rules.WeekTimes : rules.DayTimes + more.dayBuyTimes + more.dayUseItemTimes;
    }

    public int GetDailyQuestCompletedNums(int action) => dailyQuestTimes.GetValueOrDefault(action).completeTimes;

    public void OnDailyQuestCompletedTimesUpdate(HA315_tagMCDailyActionCnt record)
    {
        foreach (var one in record.ActionInfo ?? [])
        {
            int action = (int)one.ActionID;
            dailyQuestTimes[action] = one.DayFinishCnt == 0 ? new((int)one.WeekFinishCnt, 0, 0)
                : new(one.DayFinishCnt, one.DayBuyTimes, one.DayItemTimes);
            Signals.RaiseEach(dailyQuestProgressUpdateEvent, action);
        }
    }
}

/// <summary>How often the server counted an action today, and how often more it allows.</summary>
public record struct DailyQuestTimes(int completeTimes, int dayBuyTimes, int dayUseItemTimes);
