using static DailyQuestType;

namespace Vexal.UI;

// Whether an activity is available now, and how many times are left.
public partial class DailyQuestModel
{
    /// <summary>Server actions whose counts follow rules of their own.</summary>
    const int WorldBossAction = 9, SweepAction = 11, AuctionAction = 19, BossHomeAction = 24, HazyRegionAction = 25, AssistAction = 29;

    public bool IsDailyQuestUnLock(int id)
    {
        if (id == RuneTowerSweep) return GetModel<RuneTowerModel>().yesterdayPassFloor > 0;
        return DailyQuestConfig.Get(id) is { } quest && (quest.UnLockFuncID == 0 || FuncOpen.Instance.IsFuncOpen(quest.UnLockFuncID)) && id switch
        {
            FairyFeast or FairyGrabBoss or AllianceBoss or GuildTask => Hero.FamilyId != 0,
            GuardSky => GetModel<FairyModel>().SatisfyGuardSkyFairyLv(),
            FairyLeague => GetModel<FairyModel>().SatisfyOpenFairyLeagueLv(),
            _ => true,
        };
    }

    public DailyQuestState GetQuestState(int id)
    {
        if (!IsDailyQuestUnLock(id)) return DailyQuestState.Locked;
        if (TryGetOpenTime(id, out var hours) && !hours.InOpenTime()) return DailyQuestState.OutTime;
        switch (id)
        {
            case FairyFeast or AncientBattleGround or FairyLeague or HeavenBattle or FairyGrabBoss or AllianceBoss or RidingPetActivity:
                return DailyQuestState.Normal;
            case GuardSky when !GetModel<FairyModel>().completeGuardSky: return DailyQuestState.Normal;
            case Prayer when AreAllPrayersUsed: return DailyQuestState.Completed;
            // The last game of the day is counted when the dice are thrown, before the reward is collected.
            case WyTaiChi when GetModel<TaiChiModel>().HasThrown: return DailyQuestState.Normal;
        }
        int done = GetDailyQuestCompletedTimes(id);
        return done < GetDailyQuestTotalTimes(id) ? DailyQuestState.Normal : GetStateWhenTimesUsed(DailyQuestConfig.Get(id)!, done);
    }

    static bool AreAllPrayersUsed
    {
        get
        {
            var prayers = GetModel<PrayerModel>();
            return prayers.GetAllCoinPrayCnt() == prayers.coinPrayerCnt && prayers.GetAllExpPrayCnt() == prayers.expPrayerCnt;
        }
    }

    static DailyQuestState GetStateWhenTimesUsed(DailyQuestConfig quest, int done)
    {
        bool canBuyMore = quest.RelatedType == ByDungeon ? Dungeons.GetBoughtTimes(quest.RelatedID) < Dungeons.GetBuyTimesLimit(quest.RelatedID)
            : quest.RelatedID switch
            {
                SweepAction => done < (DailyQuestOpenTimeConfig.Get(SweepAction)?.DayTimes ?? 0) + GeneralDefine.runeTowerSweepBuyTimes,
                HazyRegionAction => GetModel<HazyRegionModel>().IsAllIncidentComplete(),
                _ => false,
            };
        if (canBuyMore) return DailyQuestState.CanBuyTimes;
        return quest is { RelatedType: ByAction, RelatedID: AuctionAction or AssistAction or HazyRegionAction } ? DailyQuestState.Normal
            : DailyQuestState.Completed;
    }

    public int GetDailyQuestCompletedTimes(int id) => DailyQuestConfig.Get(id) switch
    {
        { RelatedType: ByDungeon, RelatedID: var map } => GetDungeonEnterNums(map),
        { RelatedType: ByAction, RelatedID: var action } => GetDailyQuestCompletedNums(action),
        _ => 0,
    };

    public int GetDailyQuestCompletedNums(int action) => dailyQuestTimes.GetValueOrDefault(action).completeTimes;
    public int GetDungeonEnterNums(int dataMapId) => Dungeons.GetEnterTimes(dataMapId);

    public int GetDailyQuestTotalTimes(int id)
    {
        if (DailyQuestConfig.Get(id) is not { } quest) return 0;
        if (quest.RelatedType == ByDungeon) return Dungeons.GetTotalTimes(quest.RelatedID);
        if (quest.RelatedType != ByAction || DailyQuestOpenTimeConfig.Get(quest.RelatedID) is not { } rules) return 0;
        // Duels have a count of their own, which includes the bought ones.
        if (id == CrossServerPk) return GetDailyQuestCompletedTimes(id) + CrossServerOneVsOnePlayerInfo.Instance.GetDayRemainNum();
        if (quest.RelatedID == WorldBossAction) return GetModel<WorldBossModel>().AllowedKills;
        if (quest.RelatedID == BossHomeAction) return GetModel<BossHomeModel>().AllowedKills;
        if (quest.RelatedID == SweepAction) return Math.Max(rules.DayTimes, GetDailyQuestCompletedTimes(id));
        var times = dailyQuestTimes.GetValueOrDefault(quest.RelatedID);
        return rules.DayReKind < 1 ? rules.WeekTimes : rules.DayTimes + times.dayBuyTimes + times.dayUseItemTimes;
    }

    /// <summary>Activity points that the activity has given today.</summary>
    public int GetDailyQuestActiveValue(int id) => DailyQuestConfig.Get(id) is { OnceActivityTime: > 0 } quest
        ? GetDailyQuestCompletedTimes(id) / quest.OnceActivityTime * quest.OnceActivity : 0;

    /// <summary>The level at which the activity unlocks, or that of the quest that unlocks it.</summary>
    public int GetDailyQuestLV(int id) => FuncOpenLVConfig.Get(DailyQuestConfig.Get(id)?.UnLockFuncID ?? 0) switch
    {
        { LimitLV: not 0 } function => function.LimitLV,
        { LimitMissionID: not 0 } function => PyTaskConfig.Get(function.LimitMissionID)?.lv ?? 0,
        _ => 0,
    };

    public bool TryGetDailyQuestTimes(int id, out DailyQuestTimes times)
    {
        times = default;
        return DailyQuestConfig.Get(id) is { RelatedType: ByAction } quest && dailyQuestTimes.TryGetValue(quest.RelatedID, out times);
    }

    public void OnDailyQuestCompletedTimesUpdate(HA315_tagMCDailyActionCnt record)
    {
        foreach (var actionInfo in record.ActionInfo ?? [])
        {
            int action = (int)actionInfo.ActionID;
            dailyQuestTimes[action] = actionInfo.DayFinishCnt == 0 ? new((int)actionInfo.WeekFinishCnt, 0, 0)
                : new(actionInfo.DayFinishCnt, actionInfo.DayBuyTimes, actionInfo.DayItemTimes);
            if (dailyActionToDailyQuestTable.TryGetValue(action, out int id)) UpdateDailyActionRedpoint(id);
            Signals.RaiseEach(dailyQuestProgressUpdateEvent, action);
        }
    }
}
