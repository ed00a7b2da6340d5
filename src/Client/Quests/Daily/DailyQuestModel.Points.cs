using System.Diagnostics.CodeAnalysis;
using static DailyQuestType;

namespace Vexal.UI;

// The day's activity points, their rewards, and the timed searches for rewards on which points can be spent.
public partial class DailyQuestModel
{
    /// <summary>Buff that the hero has while a search is running.</summary>
    const ushort SearchBuffId = 22218;

    /// <summary>Points needed for the highest reward.</summary>
    public int dailyQuestTotalActiveValue { get; private set; } = 150;
    /// <summary>Price of a search in activity points.</summary>
    public int useActivity { get; private set; }
    /// <summary>Index of the hero's item in each reward. It depends on his realm.</summary>
    public int currentRewardStageIndex { get; set; }
    /// <summary>In the order of their ids, which is also the order of the bits in the server's record.</summary>
    public List<DailyQuestActiveValueReward> dailyQuestActiveValueRewards { get; } = [];
    public HB027_tagMCActivityPlaceInfo ActivityPlaceInfo { get; private set; } = new();

    public event Action? currentActiveValueUpdateEvent, usableActivePointUpdateEvent, ActivityPlaceInfoEvent;
    /// <summary>A reward was claimed, or can be claimed again on a new day.</summary>
    public event Action<int>? activeValueRewardGotEvent;

    public int currentActiveValue
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Signals.RaiseEach(currentActiveValueUpdateEvent);
        }
    }

    /// <summary>Activity points that the hero can still spend on searches.</summary>
    public int usableActivePoint
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Signals.RaiseEach(usableActivePointUpdateEvent);
            if (useActivity > 0) UpdateDailyActionRedpoint(ActivityPlace);
        }
    }

    void ParsePoints()
    {
        dailyQuestTotalActiveValue = DailyLivenessRewardConfig.GetValues().Select(static row => row.Liveness).DefaultIfEmpty().Max();
        useActivity = Numbers.ReadOr<int>(FuncConfigConfig.Get("ActivityPlace")?.Numerical2);
    }

    void ListRewards() => dailyQuestActiveValueRewards.AddRange(
        DailyLivenessRewardConfig.GetValues().OrderBy(static row => row.id).Select(static row => new DailyQuestActiveValueReward(row.id)));

    void ResetPoints()
    {
        foreach (var reward in dailyQuestActiveValueRewards) reward.got = false;
        ActivityPlaceInfo = new();
    }

    public bool TryGetActiveValueRewardData(int id, [NotNullWhen(true)] out DailyQuestActiveValueReward? reward) =>
        (reward = dailyQuestActiveValueRewards.Find(one => one.id == id)) is not null;

    public void RequestGetActiveValueReward(int id) => GameNetSystem.Instance.SendInfo(new CA504_tagCMPlayerGetReward
    {
        RewardType = (byte)GotServerRewardType.Def_RewardType_Activity,
        DataEx = (uint)Math.Max(0, dailyQuestActiveValueRewards.FindIndex(one => one.id == id)),
    });

    [PublicApi] public void RequestGetRealmPoint() => GameNetSystem.Instance.SendInfo(new CA504_tagCMPlayerGetReward
    {
        RewardType = (byte)GotServerRewardType.Def_RewardType_DayRealmPoint,
    });

    static int GetThreshold(DailyQuestActiveValueReward reward) => DailyLivenessRewardConfig.Get(reward.id)!.Liveness;

    /// <summary>Claimable rewards first, claimed ones last.</summary>
    public List<LivenessRewardData> GetLivenessRewardDatas() => [.. dailyQuestActiveValueRewards
        .Select(one => new LivenessRewardData(DailyLivenessRewardConfig.Get(one.id)!, GetThreshold(one) > currentActiveValue ? 0 : one.got ? 2 : 1))
        .OrderBy(static one => one.state switch { 1 => 0, 0 => 1, _ => 2 }).ThenBy(static one => one.config.Liveness)];

    public bool IsGetNewLivenessReward(int OldValue, int NewValue) =>
        dailyQuestActiveValueRewards.Exists(one => !one.got && GetThreshold(one) > OldValue && GetThreshold(one) <= NewValue);

    public void OnDailyQuestActiveValueInfoUpdate(HA333_tagMCDailyActivityInfoList record)
    {
        int oldValue = currentActiveValue;
        currentActiveValue = (int)record.CurValue;
        currentRewardStageIndex = record.StageIndex;
        usableActivePoint = (int)record.UsableActivePoint;
        for (int i = 0; i < dailyQuestActiveValueRewards.Count; i++)
        {
            var reward = dailyQuestActiveValueRewards[i];
            bool got = (record.AwardRecord >> i & 1) == 1;
            if (reward.got == got) continue;
            reward.got = got;
            Signals.RaiseEach(activeValueRewardGotEvent, reward.id);
        }
        if (IsGetNewLivenessReward(oldValue, currentActiveValue)) LivenessRewardRedPoint.state = RedPointState.Simple;
        UpdateActiveValueRedpoint();
        // At midnight, or after all rewards were claimed, there is nothing new to show.
        if (activeValueRedpoint.state == RedPointState.None) LivenessRewardRedPoint.state = RedPointState.None;
    }

    public void OnActivityPlaceInfo(HB027_tagMCActivityPlaceInfo record)
    {
        ActivityPlaceInfo = record;
        UpdateDailyActionRedpoint(ActivityPlace);
        Signals.RaiseEach(ActivityPlaceInfoEvent);
        SetSearchBuff(record.PlaceCount > 0);
    }

    static void SetSearchBuff(bool isRunning)
    {
        const byte player = 1, good = 1;
        var (buffs, hero) = (GetModel<BuffModel>(), PlayerDatas.Instance.PlayerId);
        if (isRunning)
        {
            if (buffs._BuffDic.ContainsKey(SearchBuffId)) return;
            var buff = new H0605_tagObjAddBuff { ObjType = player, ObjID = hero, BuffType = good, SkillID = SearchBuffId };
            StatusMgr.Instance.Request(buff);
            buffs.ObjAddBuff(buff);
            return;
        }
        if (!buffs._BuffDic.ContainsKey(SearchBuffId)) return;
        StatusMgr.Instance.Release(new H0606_tagObjDelBuff { ObjType = player, ObjID = hero, BuffType = good, SkillID = SearchBuffId });
        buffs.ObjDelBuff((int)hero, SearchBuffId);
    }
}
