namespace Vexal.UI;

/// <summary>Something that anybody can do to call the beast back. So many times bring one gift, until there are no more.</summary>
public class BossRebornTask(int id)
{
    public enum State { Normal, Rewardable, Completed }

    int done, got;

    public int id { get; } = id;
    /// <summary>How often it counts at most; 0 for no end.</summary>
    public int TotalTimes { get; private set; }
    /// <summary>How often for one gift; 0 as long as nobody has said what it brings.</summary>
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

    /// <summary>Those for which he has taken his gifts.</summary>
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

    /// <summary>What can be taken first, what is done last.</summary>
    public static int SortCompare(BossRebornTask a, BossRebornTask b) => Rank(a).CompareTo(Rank(b));

    static (int, int) Rank(BossRebornTask task) =>
        (task.GetState() switch { State.Rewardable => 0, State.Normal => 1, _ => 2 }, BossRebornConfig.Get(task.id)?.order ?? int.MaxValue);
}

/// <summary>What a task says and where it is done.</summary>
public class BossRebornConfig : TableRow<BossRebornConfig>
{
    public int Id;
    /// <summary>"{0}" is how often.</summary>
    public string Description;
    public int jump, order;
}
