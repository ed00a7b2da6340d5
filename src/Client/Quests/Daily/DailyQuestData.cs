namespace Vexal.UI;

/// <summary>A daily activity with its red point.</summary>
public class DailyQuestData(int id)
{
    public readonly int id = id;
    public readonly Redpoint? redpoint;

    public DailyQuestData(int id, int redpointId, int parentRedpoint) : this(id) => redpoint = new(parentRedpoint, redpointId);

    public void UpdateRedpointState(RedPointState state) { if (redpoint is not null) redpoint.state = state; }
}

/// <summary>A reward for the day's activity points.</summary>
public class DailyQuestActiveValueReward(int id)
{
    public readonly int id = id;
    public bool got;
}

/// <summary>How often the server has counted an action today, and how many extra times were bought or gained with items.</summary>
public record struct DailyQuestTimes(int completeTimes, int dayBuyTimes, int dayUseItemTimes);

/// <summary>A row in the list of rewards. State: 0 not earned yet, 1 can be claimed, 2 claimed.</summary>
public record LivenessRewardData(DailyLivenessRewardConfig config, int state);
