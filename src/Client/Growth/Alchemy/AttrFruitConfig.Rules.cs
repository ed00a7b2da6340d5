using Newtonsoft.Json.Linq;

// Use limits of attribute fruits and elixirs, shared by client and server.
public partial class AttrFruitConfig
{
    /// <summary>
    /// Price and effect of limit increases. From is the number of the first increase to which they apply, Cost the number of items, Times the
    /// additional uses.
    /// </summary>
    public readonly record struct LimitIncrease(int From, int Cost, int Times);

    LimitIncrease[]? limitIncreases;
    LimitIncrease[] LimitIncreases => limitIncreases ??= [.. (RecordReading.TryParse(AddItemMaxCnt) as JArray ?? [])
        .Select(static one => new LimitIncrease((int)one[0]!, (int)one[1]!, (int)one[2]!))];

    /// <summary>Use limit at the given realm.</summary>
    public int GetLimitAtRealm(int realm) => MaxUseCnt.Where(step => step.x <= realm).Select(static step => step.y).LastOrDefault();

    /// <summary>Price and effect of the next limit increase, or null if there are no more.</summary>
    public LimitIncrease? GetNextIncrease(int increaseCount) =>
        LimitIncreases is [.., var last] && increaseCount < last.From
        && LimitIncreases.LastOrDefault(one => one.From <= increaseCount + 1) is { From: > 0 } next
            ? next : null;
}
