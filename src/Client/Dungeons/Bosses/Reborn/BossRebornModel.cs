namespace Vexal.UI;

/// <summary>
/// Days on which all call a great beast back together: how near it is, how often it has come, and what each can do for it.
/// </summary>
public class BossRebornModel() : CampaignModel(Operation.BossReborn, 9)
{
    int integral, count = -1;
    readonly Dictionary<int, BossRebornTask> bossRebornTasks = [];

    /// <summary>Who comes.</summary>
    public int MWBossID { get; private set; }
    /// <summary>Points at which it comes.</summary>
    public int bossRebornIndegralTotal { get; set; }
    /// <summary>How often it comes at most; 0 for no end, or as long as the server has not said.</summary>
    public int bossRebornFullCnt { get; set; }

    public event Action? bossRebornIntergralEvent, bossRebornCountEvent;
    /// <summary>With the task.</summary>
    public event Action<int>? bossTaskStateChangeEvent;

    public override bool IsAdvance => Campaigns.SatisfyAdvanceCondition(Kind);
    public int surplusSecond => Campaigns.GetOperationSurplusTime(Kind);
    protected override RedPointState OpenRedPointState =>
        bossRebornTasks.Values.Any(static task => task.GetState() == BossRebornTask.State.Rewardable) ? RedPointState.GetReward : RedPointState.None;

    public int bossRebornIntegral
    {
        get => integral;
        set
        {
            if (integral == value) return;
            integral = value;
            Signals.RaiseEach(bossRebornIntergralEvent);
        }
    }

    /// <summary>How often it has come; -1 as long as the server has not said.</summary>
    public int bossRebornCount
    {
        get => count;
        set
        {
            if (count == value) return;
            count = value;
            Signals.RaiseEach(bossRebornCountEvent);
        }
    }

    public override void Init()
    {
        base.Init();
        MWBossID = Numbers.ReadOr<int>(FuncConfigConfig.Get("BossRebornServerBoss")?.Numerical3 ?? "");
    }

    public override void OnBeforePlayerDataInitialize() => bossRebornTasks.Clear();

    public void UpdateTaskBaseInfos(HAB04_tagMCBossRebornInfo.tagMCBossRebornTaskInfo[] tasks)
    {
        foreach (var task in tasks) GetTaskData(task.TaskID).UpdateActivityBaseData(task);
        UpdateRedpoint();
    }

    public void UpdateTaskData(HAB03_tagMCBossRebornPlayerInfo record)
    {
        foreach (var entry in record.DataList ?? [])
        {
            var task = GetTaskData(entry.ActID);
            var before = task.GetState();
            task.UpdateActivityData(entry.CurTimes, entry.GotTimes);
            if (task.GetState() != before) Signals.RaiseEach(bossTaskStateChangeEvent, entry.ActID);
        }
        UpdateRedpoint();
    }

    public List<BossRebornTask> GetTasks() => [.. bossRebornTasks.Values];

    /// <summary>What he has done may be told before what there is to do.</summary>
    public BossRebornTask GetTaskData(int id) =>
        bossRebornTasks.TryGetValue(id, out var task) ? task : bossRebornTasks[id] = new BossRebornTask(id);

    public void RequestTaskReward(int id) => GameNetSystem.Instance.SendInfo(new CA504_tagCMPlayerGetReward
    {
        RewardType = (byte)GotServerRewardType.Def_RewardType_BossReborn, DataEx = (uint)id,
    });
}
