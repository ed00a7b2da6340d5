/// <summary>One thing that a plan pays back, on a day of it or at a level of the hero.</summary>
public partial class InvestConfig : TableRow<InvestConfig>
{
    public int id, type, needDay, needLV;
    /// <summary>A JSON object: things by how much was paid, or by the hero's level.</summary>
    public string award;
}

/// <summary>One thing that the plan of seven days pays back.</summary>
public record struct InvestReward(int id, ulong count, int isBind);

/// <summary>How something that a plan pays back stands.</summary>
public enum PlanState { None, Ahead, Ready, Taken, Missed }

public partial class InvestConfig
{
    const int Places = 100;

    Dictionary<int, List<Item>>? gives;

    /// <summary>Its number within the plan, on the wire as well.</summary>
    public int Place => id % Places;

    /// <param name="key">How much was paid, as a place in the list of amounts, or what the hero's level belongs to.</param>
    public List<Item> Gives(int key) => (gives ??= ItemCells.ReadByJob(award)).GetValueOrDefault(key) ?? [];

    /// <summary>Of a plan that pays by the day.</summary>
    public PlanState StateOn(int day, bool taken) =>
        taken ? PlanState.Taken : day < needDay ? PlanState.Ahead : day == needDay ? PlanState.Ready : PlanState.Missed;

    /// <summary>Of a plan that pays by level. Whoever pays more later gets the difference.</summary>
    /// <param name="gear">How much he has paid, and how much when he took it last; 0 for nothing.</param>
    public PlanState StateAt(int level, int gear, int taken) => level < needLV ? PlanState.Ahead
        : gear == 0 ? PlanState.None
        : taken == 0 || Worth(gear) > Worth(taken) ? PlanState.Ready : PlanState.Taken;

    /// <summary>What is more for the second amount than for the first.</summary>
    public List<Item> Between(int before, int gear) =>
        [.. Gives(gear).Select((one, at) => one with { count = one.count - Gives(before).ElementAtOrDefault(at).count })
            .Where(static one => one.count > 0)];

    int Worth(int gear) => Gives(gear).FirstOrDefault().count;
}
