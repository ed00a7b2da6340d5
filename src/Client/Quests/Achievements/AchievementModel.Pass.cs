namespace Vexal.UI;

// The achievement pass, "BP" in names. For some types of achievements its owner can claim a second reward. BPCTGID is the id of the product that
// unlocks it.
public partial class AchievementModel
{
    public const int BPCTGID = 117;
    internal const int PassTypeRedpointBase = 20111000;
    const int PassParentRedpoint = 201, PassRedpoint = 20111, AchievementsRedpointId = 78008;
    const float RefreshSeconds = 0.4f;

    /// <summary>Achievement types with a reward of the pass, in display order.</summary>
    public string[] SuccessBPArray { get; private set; } = [];
    public Dictionary<int, Redpoint> SuccessBPRedPoint { get; } = [];
    public readonly Redpoint redpoint = new(PassParentRedpoint, PassRedpoint);
    /// <summary>Lit while a reward of any achievement can be claimed.</summary>
    public readonly Redpoint achievementsRedpoint = new(DailyQuestModel.DAILYQUEST_REDPOINTID, AchievementsRedpointId);

    /// <summary>Types that have changed since the last refresh. They are collected, because a login reports hundreds of changes at once.</summary>
    readonly List<int> refreshType = [];
    readonly LogicUpdate logicUpdate = new(RefreshSeconds);

    public event Action? selectSuccessTypeRefresh, OnUpdateBPDataEvent;

    static VipModel vipModel => VipModel.Instance;

    public int selectSuccessType
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Signals.RaiseEach(selectSuccessTypeRefresh);
        }
    }

    void InitPass()
    {
        SuccessBPArray = (FuncConfigConfig.Get("PracticeSuccess")?.Numerical1 ?? "").Split('|', StringSplitOptions.RemoveEmptyEntries);
        foreach (int type in SuccessBPArray.Select(static text => Numbers.ReadOr<int>(text)))
            SuccessBPRedPoint[type] = new(PassRedpoint, PassTypeRedpointBase + type);
        logicUpdate.Start(RefreshPass);
    }

    public bool isBuyBP() => vipModel.TryGetRechargeCount(BPCTGID, out var count) && count.totalCount > 0;

    public void UpdateSuccessBPRedpoint(int successID, int successType)
    {
        int type = successType != 0 ? successType : SuccessConfig.Get(successID)?.Type ?? 0;
        if (type != 0 && !refreshType.Contains(type)) refreshType.Add(type);
    }

    void RefreshPass()
    {
        if (refreshType.Count == 0) return;
        int[] changed = [.. refreshType];
        refreshType.Clear();
        achievementsRedpoint.IsOn = All.Any(static one => !one.completed && one.IsReached);
        foreach (int type in changed)
        {
            if (!SuccessBPRedPoint.TryGetValue(type, out var point)) continue;
            point.IsOn = GetPassAchievements(type).Any(id => HasReward(achievements[id]));
            if (type == selectSuccessType) Signals.RaiseEach(OnUpdateBPDataEvent);
        }
    }

    /// <summary>Achievements of a type that have a reward of the pass. Those for red packets have none.</summary>
    internal IEnumerable<int> GetPassAchievements(int type) =>
        (GetAchievementsByCategory(type) ?? []).Where(id => achievements[id].rewardItemBP.Length > 0);

    internal bool HasReward(Achievement achievement) => achievement.completed ? isBuyBP() && !achievement.completedBP : achievement.IsReached;
}
