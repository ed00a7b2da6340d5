using Vexal.UI;

/// <summary>An activity that counts for the guild, and how often the hero has done it today.</summary>
public class UnionTaskInfo
{
    public byte ActionID;
    public ushort FinishCnt;
    public bool IsComplete;
}

/// <summary>Daily activities for the guild. They give points, and the points unlock five rewards.</summary>
public class UnionTaskModel : Model, IBeforePlayerDataInitialize, ISwitchAccount
{
    const int TierCount = 5;

    [Tunable("FamilyActive")] public List<int> unionLivenScores { get; private set; } = [];
    [Tunable("FamilyActive", 2)] public List<int> unionLivenRewards { get; private set; } = [];
    public readonly bool[] receiveAwardRecord = new bool[TierCount];
    public readonly Dictionary<int, UnionTaskInfo> taskInfoDict = [];
    readonly List<UnionLivenConfig> livenModellist = [];
    public int curLivenScore { get; private set; }

    /// <summary>The points have changed.</summary>
    public event Action? RefreshLivenScoreEvent;

    public override void Init()
    {
        TunableReader.Fill(this);
        PlayerDatas.Instance.fairyData.membershipChangeEvent += ControllerRedPoint;
    }

    public void OnBeforePlayerDataInitialize()
    {
        taskInfoDict.Clear();
        curLivenScore = 0;
    }

    public void OnSwitchAccount()
    {
        SetReceiveAwardRecord(0);
        ControllerRedPoint();
    }

    public void RefreshlivenModel(HA316_tagMCFamilyActivityInfo record)
    {
        foreach (var activity in record.InfoList ?? [])
        {
            // Activities that this client version doesn't know are ignored.
            if (UnionLivenConfig.Get(activity.ActionID) is not { } row) continue;
            if (!taskInfoDict.TryGetValue(activity.ActionID, out var info))
                taskInfoDict[activity.ActionID] = info = new() { ActionID = activity.ActionID };
            (info.FinishCnt, info.IsComplete) = (activity.FinishCnt, activity.FinishCnt >= row.TotalActivityTime);
        }
        SetReceiveAwardRecord(record.AwardRecord);
        SetSumlivenScore();
        ControllerRedPoint();
    }

    void SetReceiveAwardRecord(uint record) { for (int i = 0; i < TierCount; i++) receiveAwardRecord[i] = (record >> i & 1) == 1; }

    void SetSumlivenScore()
    {
        curLivenScore = taskInfoDict.Values.Sum(static info =>
            UnionLivenConfig.Get(info.ActionID) is { OnceActivity: > 0 } row ? info.FinishCnt / row.OnceActivity * row.SingleActiveValue : 0);
        Signals.RaiseEach(RefreshLivenScoreEvent);
    }

    public bool IsClaimable(int tier) =>
        tier < Math.Min(TierCount, unionLivenScores.Count) && !receiveAwardRecord[tier] && curLivenScore >= unionLivenScores[tier];

    void ControllerRedPoint() =>
        MainRedDot.Instance.fairyLivenRedPoint.state =
            PlayerDatas.Instance.fairyData.HasFairy && Enumerable.Range(0, TierCount).Any(IsClaimable) ? RedPointState.Simple : RedPointState.None;

    /// <summary>Activities whose function is open.</summary>
    public List<UnionLivenConfig> GetOpenUnionTasklist()
    {
        livenModellist.Clear();
        livenModellist.AddRange(UnionLivenConfig.GetValues().Where(static row => FuncOpen.Instance.IsFuncOpen(row.UnLockFuncID)));
        return livenModellist;
    }

    public UnionTaskInfo? GetUnionTaskInfo(int actionID) => taskInfoDict.GetValueOrDefault(actionID);
}
