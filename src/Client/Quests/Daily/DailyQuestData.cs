namespace Vexal.UI;

/// <summary>An activity's red point.</summary>
public class DailyQuestData(int id)
{
    public readonly int id = id;
    public readonly Redpoint? redpoint;

    public DailyQuestData(int id, int redpointId, int parentRedpoint) : this(id) => redpoint = new(parentRedpoint, redpointId);

    public void UpdateRedpointState(RedPointState state) { if (redpoint is not null) redpoint.state = state; }
}

/// <summary>A gift for the points of a day.</summary>
public class DailyQuestActiveValueReward(int id)
{
    public readonly int id = id;
    public bool got;
}

/// <summary>How often the server counted an action today, and how often more it allows.</summary>
public record struct DailyQuestTimes(int completeTimes, int dayBuyTimes, int dayUseItemTimes);

/// <summary>A gift as the list shows it: 0 not earned yet, 1 waits, 2 taken.</summary>
public record LivenessRewardData(DailyLivenessRewardConfig config, int state);
