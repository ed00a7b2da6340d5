using System.Diagnostics.CodeAnalysis;
using static DailyQuestType;

namespace Vexal.UI;

/// <summary>
/// The daily activities: whether they are unlocked and open now, and how often the hero has done them. An activity is counted by a server action
/// or by the entries of a dungeon.
/// </summary>
public partial class DailyQuestModel : Model, IBeforePlayerDataInitialize, ISwitchAccount, IAfterPlayerDataInitialize, IPlayerLoginOk, IMapInitOk
{
    public enum DailyQuestState { Locked, OutTime = 2, Normal, CanBuyTimes = 5, Completed }
    public enum DailyQuestCategory { EveryDay = 1, TimeLimit }

    const int ByAction = 1, ByDungeon = 2;

    /// <summary>In the order of the table.</summary>
    readonly Dictionary<int, DailyQuestData> dailyQuests = [];
    readonly Dictionary<int, DailyQuestOpenTime> dailyQuestOpenTimes = [];
    readonly Dictionary<int, int> dungeonToDailyQuestTable = [], dailyActionToDailyQuestTable = [];
    readonly Dictionary<int, DailyQuestTimes> dailyQuestTimes = [];
    /// <summary>Levels at which further activities unlock.</summary>
    readonly SortedSet<int> DailyQuestLVList = [];

    /// <summary>Passes the number of the server action.</summary>
    public event Action<int>? dailyQuestProgressUpdateEvent;

    static T GetModel<T>() where T : Model, new() => ModelCenter.Instance.GetModel<T>();
    static DungeonModel Dungeons => GetModel<DungeonModel>();
    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;

    public override void Init()
    {
        ParseConfig();
        ListRewards();
        UpdateRedpoints();
        SubscribeToTriggers(true);
    }

    public override void UnInit()
    {
        SubscribeToTriggers(false);
        m_HasShowDailyQuestList.Clear();
    }

    public void OnBeforePlayerDataInitialize() => currentActiveValue = usableActivePoint = 0;

    /// <summary>Clears the progress of the previous hero.</summary>
    public void OnSwitchAccount()
    {
        dailyQuestTimes.Clear();
        ResetPoints();
    }

    public void OnAfterPlayerDataInitialize() => LoadVisited();
    public void OnPlayerLoginOk() => DailyQuestActionTimer.Instance.Begin();
    public void OnMapInitOk() => UpdateRedpoints();

    void ParseConfig()
    {
        foreach (var quest in DailyQuestConfig.GetValues())
        {
            // The dice game is left out of builds for store reviews.
            if (quest.ID == WyTaiChi && VersionConfig.Get().isBanShu) continue;
            var hours = new DailyQuestOpenTime(quest.ID);
            if (quest.RelatedType == ByDungeon) ParseDungeonTimes(quest, hours);
            else if (!ParseActionTimes(quest, hours))
            {
                DebugEx.LogErrorFormat("DailyQuestModel: activity {0} has no hours", quest.ID);
                continue;
            }
            dailyQuestOpenTimes[quest.ID] = hours;
            dailyQuests[quest.ID] = new(quest.ID, DAILYQUEST_REDPOINTIDBASE + dailyQuests.Count + 1,
                hours.always ? EVERYDAY_REDPOINTID : TIMELIMIT_REDPOINTID);
        }
        ParsePoints();
    }

    bool ParseActionTimes(DailyQuestConfig quest, DailyQuestOpenTime hours)
    {
        if (quest.RelatedType != ByAction || DailyQuestOpenTimeConfig.Get(quest.RelatedID) is not { } rules) return false;
        DailyQuestLVList.Add(GetDailyQuestLV(quest.ID));
        hours.ParseQuestNormalOpenTime(rules);
        hours.ParseQuestSpecialOpenTimes(DailyQuestSpecialOpenTimeConfig.GetDailyQuestTimes(quest.RelatedID));
        hours.ParseQuestMixServerOpenTime(DailyQuestMixServerStateTimeConfig.GetDailyQuestTimes(quest.RelatedID));
        dailyActionToDailyQuestTable[quest.RelatedID] = quest.ID;
        return true;
    }

    void ParseDungeonTimes(DailyQuestConfig quest, DailyQuestOpenTime hours)
    {
        hours.ParseDungeonNormalOpenTimes(DungeonStateTimeConfig.DungeonStateCanEnterFB(quest.RelatedID));
        hours.ParseDungeonSpecialOpenTimes(DungeonSpecialStateTimeConfig.GetDungeonTimes(quest.RelatedID));
        hours.ParseDungeonMixServerOpenTimes(DungeonMixServerStateTimeConfig.GetDungeonTimes(quest.RelatedID));
        dungeonToDailyQuestTable[quest.RelatedID] = quest.ID;
    }

    public bool TryGetOpenTime(int dailyQuestId, [NotNullWhen(true)] out DailyQuestOpenTime? openTime) =>
        dailyQuestOpenTimes.TryGetValue(dailyQuestId, out openTime);
    public bool TryGetDailyQuest(int dailyQuestId, [NotNullWhen(true)] out DailyQuestData? quest) => dailyQuests.TryGetValue(dailyQuestId, out quest);
    /// <summary>0 if the dungeon belongs to no activity.</summary>
    public int GetDailyQuestIdByDataMapId(int dataMapId) => dungeonToDailyQuestTable.GetValueOrDefault(dataMapId);
}
