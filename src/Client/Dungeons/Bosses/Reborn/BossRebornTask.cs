namespace Vexal.UI;

/// <summary>
/// A task that gives points for reviving the boss. Each time it has been done <see cref="SingleTimes"/> times, the hero can collect a reward.
/// </summary>
public class BossRebornTask(int id)
{
    public enum State { Normal, Rewardable, Completed }

    int done, got;

    public int id { get; } = id;
    /// <summary>How often the task counts; 0 if there is no limit.</summary>
    public int TotalTimes { get; private set; }
    /// <summary>How often it must be done for one reward; 0 until the server has sent it.</summary>
    public int SingleTimes { get; private set; }
    public List<Item> rewards { get; } = [];

    public event Action? completeTimesChangeEvent, gotRewardTimesChangeEvent;

    public int completedTimes
    {
        get => done;
        private set
        {
            if (done == value) return;
            done = value;
            Signals.RaiseEach(completeTimesChangeEvent);
        }
    }

    /// <summary>Number of completions for which the hero has collected his rewards.</summary>
    public int gotRewardTimes
    {
        get => got;
        private set
        {
            if (got == value) return;
            got = value;
            Signals.RaiseEach(gotRewardTimesChangeEvent);
        }
    }

    public void UpdateActivityBaseData(HAB04_tagMCBossRebornInfo.tagMCBossRebornTaskInfo info)
    {
        (TotalTimes, SingleTimes) = (info.TotalTimes, info.SingleTimes);
        rewards.Clear();
        foreach (var item in info.AwardItem ?? []) rewards.Add(new Item((int)item.ItemID, item.ItemCount));
    }

    public void UpdateActivityData(int completedTimes, int gotRewardTimes) =>
        (this.completedTimes, this.gotRewardTimes) = (completedTimes, gotRewardTimes);

    public State GetState() =>
        TotalTimes > 0 && gotRewardTimes >= TotalTimes ? State.Completed
        : SingleTimes > 0 && completedTimes - gotRewardTimes >= SingleTimes ? State.Rewardable : State.Normal;

    /// <summary>Sorts tasks with a reward to collect first and completed tasks last.</summary>
    public static int SortCompare(BossRebornTask a, BossRebornTask b) => GetSortKey(a).CompareTo(GetSortKey(b));

    static (int, int) GetSortKey(BossRebornTask task) =>
        (task.GetState() switch { State.Rewardable => 0, State.Normal => 1, _ => 2 }, BossRebornConfig.Get(task.id)?.order ?? int.MaxValue);
}

/// <summary>Text of a task, and the window that its button opens.</summary>
public class BossRebornConfig : TableRow<BossRebornConfig>
{
    public int Id;
    /// <summary>"{0}" stands for <see cref="BossRebornTask.SingleTimes"/>.</summary>
    public string Description;
    public int jump, order;
}
