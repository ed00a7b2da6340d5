namespace Vexal.UI;

/// <summary>
/// Event in which all players collect points together to revive a boss. Holds the points, how often the boss has been revived, and the tasks that
/// give points.
/// </summary>
public class BossRebornModel() : CampaignModel(Operation.BossReborn, order: 9)
{
    int integral, count = -1;
    readonly Dictionary<int, BossRebornTask> bossRebornTasks = [];

    /// <summary>NPC id of the boss.</summary>
    public int MWBossID { get; private set; }
    /// <summary>Points that are needed to revive the boss.</summary>
    public int bossRebornIndegralTotal { get; set; }
    /// <summary>How often the boss can be revived; 0 if there is no limit or the server hasn't sent it yet.</summary>
    public int bossRebornFullCnt { get; set; }

    public event Action? bossRebornIntergralEvent, bossRebornCountEvent;
    /// <summary>Raised with the task's id.</summary>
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

    /// <summary>How often the boss has been revived; -1 until the server has sent it.</summary>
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

    /// <summary>The server may send the hero's progress before it sends the task itself.</summary>
    public BossRebornTask GetTaskData(int id) =>
        bossRebornTasks.TryGetValue(id, out var task) ? task : bossRebornTasks[id] = new BossRebornTask(id);

    public void RequestTaskReward(int id) => GameNetSystem.Instance.SendInfo(new CA504_tagCMPlayerGetReward
    {
        RewardType = (byte)GotServerRewardType.Def_RewardType_BossReborn, DataEx = (uint)id,
    });
}
