using static DailyQuestType;

namespace Vexal.UI;

// Red points of the activities that can be done now.
public partial class DailyQuestModel
{
    public const int DAILYQUEST_REDPOINTID = 78000, EVERYDAY_REDPOINTID = 78001, TIMELIMIT_REDPOINTID = 78002, ACTIVEVALUE_REDPOINT = 78004,
        TRIALEXCHANGE_REDPOINTID = 78006, LIVENESSREWARD_REDPOINTID = 78007, DAILYQUEST_REDPOINTIDBASE = 78100;

    internal const int DailyFunction = FuncIds.Daily;
    const int FunctionGuild = FuncIds.GuildTasks, FunctionArena = FuncIds.Arena;

    public readonly Redpoint dailyQuestRedpoint = new(DAILYQUEST_REDPOINTID);
    public readonly Redpoint everyDayRedpoint = new(DAILYQUEST_REDPOINTID, EVERYDAY_REDPOINTID);
    public readonly Redpoint timeLimitRedpoint = new(DAILYQUEST_REDPOINTID, TIMELIMIT_REDPOINTID);
    /// <summary>A reward can be claimed.</summary>
    public readonly Redpoint activeValueRedpoint = new(EVERYDAY_REDPOINTID, ACTIVEVALUE_REDPOINT);
    /// <summary>Another reward has become claimable since the player last opened the list.</summary>
    public readonly Redpoint LivenessRewardRedPoint = new(EVERYDAY_REDPOINTID, LIVENESSREWARD_REDPOINTID);

    public void UpdateRedpoints() { foreach (int id in dailyQuests.Keys) UpdateDailyActionRedpoint(id); }

    public void UpdateActiveValueRedpoint() => activeValueRedpoint.state =
        ToRedpointState(dailyQuestActiveValueRewards.Exists(one => !one.got && GetThreshold(one) <= currentActiveValue));

    static RedPointState ToRedpointState(bool isOn) => isOn ? RedPointState.Simple : RedPointState.None;

    public void UpdateDailyActionRedpoint(int questId)
    {
        if (!FuncOpen.Instance.IsFuncOpen(DailyFunction) || !TryGetDailyQuest(questId, out var quest) || !TryGetOpenTime(questId, out var hours))
            return;
        if (questId != DungeonAssist || !hours.always)
            quest.UpdateRedpointState(hours.always ? GetEveryDayRedpointState(questId) : GetTimeLimitRedpointState(questId));
    }

    RedPointState GetEveryDayRedpointState(int id)
    {
        bool isLowLevel = Hero.LV <= GeneralDefine.dailyQuestRedpointLevelLimit;
        return id switch
        {
            // These activities never show a red dot.
            4 or 21 or 22 or 25 or 26 or 37 => RedPointState.None,
            Prayer => ToRedpointState(isLowLevel && GetModel<PrayerModel>().redpoint is { state: not RedPointState.None } && HasTimesLeft(id)),
            GuildTask => ToRedpointState(isLowLevel && FuncOpen.Instance.IsFuncOpen(FunctionGuild)
                && TaskAllocation.Instance.FairyAuAllNumber() < GetModel<TaskModel>().FairyAuTaskCount_Day),
            HazyRegion => GetModel<HazyRegionModel>().redpoint?.state ?? RedPointState.None,
            SkyTower => GetTowerRedpointState(),
            ActivityPlace => ToRedpointState(usableActivePoint > useActivity
                || ActivityPlaceInfo.RewardCount > (ActivityPlaceInfo.PlaceCount == 0 ? 0 : 2)),
            // Monsters can be hunted without limit. The red dot goes off when they have given all their points.
            KillMonster when GetDailyQuestActiveValue(id) >= DailyQuestConfig.Get(id)!.TotalActiveValue => RedPointState.None,
            _ => ToRedpointState(isLowLevel && GetQuestState(id) == DailyQuestState.Normal),
        };
    }

    static RedPointState GetTowerRedpointState()
    {
        var tower = GetModel<SkyTowerModel>();
        return tower.redpoint04.state != RedPointState.None ? tower.redpoint04.state
            : tower.redpoint03.state != RedPointState.None ? tower.redpoint03.state : ToRedpointState(tower.IsRecommendNextLevel());
    }

    RedPointState GetTimeLimitRedpointState(int id)
    {
        if (DailyQuestConfig.Get(id) is { RelatedType: ByDungeon, RelatedID: var map } && Dungeons.GetDataMapIdByMapId((int)Hero.MapID) == map)
            return RedPointState.None;
        bool normal = GetQuestState(id) == DailyQuestState.Normal;
        return ToRedpointState(id switch
        {
            FairyFeast or HeavenBattle => normal && HasTimesLeft(id),
            FairyLeague => normal && GetModel<FairyLeagueModel>().SatisfyEnterLeague(out _),
            FairyGrabBoss or AllianceBoss or RidingPetActivity => normal && !GetModel<AllianceBossModel>().isActivityOver && HasTimesLeft(id),
            CrossServerPk => CrossServerOneVsOnePKSeason.Instance.isSatisfyMatch && FuncOpen.Instance.IsFuncOpen(FunctionArena) && HasTimesLeft(id),
            _ => normal,
        });
    }

    bool HasTimesLeft(int id) => GetDailyQuestCompletedTimes(id) < GetDailyQuestTotalTimes(id);

    void SubscribeToTriggers(bool subscribe)
    {
        var (guild, hero) = (GetModel<FairyModel>(), PlayerDatas.Instance);
        if (!subscribe)
        {
            GetModel<FairyLeagueModel>().onFairyLeagueBattleEvent -= OnFairyLeagueBattle;
            Dungeons.dungeonRecordChangeEvent -= OnDungeonRecordChange;
            FuncOpen.Instance.OnFuncStateChangeEvent -= OnFunctionStateChange;
            hero.playerDataRefreshEvent -= OnPlayerDataRefresh;
            guild.guardSkyCompleteEvent -= GuardSkyCompleteEvent;
            hero.fairyData.OnRefreshFairyInfo -= OnRefreshFairyInfo;
            hero.fairyData.OnRefreshFairyMine -= OnRefreshFairyInfo;
            GetModel<AllianceBossModel>().allianceBossStateRefresh -= AllianceBossStateRefresh;
            RedpointCenter.Instance.redpointValueChangeEvent -= RedpointValueChangeEvent;
            TaskModel.Event_FairyAuTask -= OnFairyTaskRefresh;
            return;
        }
        GetModel<FairyLeagueModel>().onFairyLeagueBattleEvent += OnFairyLeagueBattle;
        Dungeons.dungeonRecordChangeEvent += OnDungeonRecordChange;
        FuncOpen.Instance.OnFuncStateChangeEvent += OnFunctionStateChange;
        hero.playerDataRefreshEvent += OnPlayerDataRefresh;
        guild.guardSkyCompleteEvent += GuardSkyCompleteEvent;
        hero.fairyData.OnRefreshFairyInfo += OnRefreshFairyInfo;
        hero.fairyData.OnRefreshFairyMine += OnRefreshFairyInfo;
        GetModel<AllianceBossModel>().allianceBossStateRefresh += AllianceBossStateRefresh;
        RedpointCenter.Instance.redpointValueChangeEvent += RedpointValueChangeEvent;
        TaskModel.Event_FairyAuTask += OnFairyTaskRefresh;
    }

    void OnFairyLeagueBattle() => UpdateDailyActionRedpoint(FairyLeague);
    void GuardSkyCompleteEvent() => UpdateDailyActionRedpoint(GuardSky);
    void AllianceBossStateRefresh() => UpdateDailyActionRedpoint(AllianceBoss);
    void OnFairyTaskRefresh() => UpdateDailyActionRedpoint(GuildTask);

    void OnRefreshFairyInfo()
    {
        UpdateDailyActionRedpoint(GuardSky);
        UpdateDailyActionRedpoint(FairyLeague);
    }

    void OnDungeonRecordChange(int dataMapId) { if (GetDailyQuestIdByDataMapId(dataMapId) is > 0 and int id) UpdateDailyActionRedpoint(id); }

    void OnFunctionStateChange(int functionId)
    {
        if (functionId == FunctionGuild) UpdateDailyActionRedpoint(GuildTask);
        foreach (int id in dailyQuests.Keys) if (DailyQuestConfig.Get(id)?.UnLockFuncID == functionId) UpdateDailyActionRedpoint(id);
        if (functionId != DailyFunction) return;
        UpdateRedpoints();
        DailyQuestActionTimer.Instance.Begin();
    }

    void OnPlayerDataRefresh(PlayerDataType type)
    {
        if (type == PlayerDataType.Family) UpdateDailyActionRedpoint(GuildTask);
        if (type == PlayerDataType.LV) UpdateRedpoints();
    }

    void RedpointValueChangeEvent(int id)
    {
        var tower = GetModel<SkyTowerModel>();
        if (id == GetModel<PrayerModel>().redpoint?.id) UpdateDailyActionRedpoint(Prayer);
        else if (id == GetModel<HazyRegionModel>().redpoint?.id) UpdateDailyActionRedpoint(HazyRegion);
        else if (id == tower.redpoint03.id || id == tower.redpoint04.id) UpdateDailyActionRedpoint(SkyTower);
    }
}
