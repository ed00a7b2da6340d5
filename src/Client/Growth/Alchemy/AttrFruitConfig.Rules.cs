using Newtonsoft.Json.Linq;

// How often an elixir helps. Client and server ask here.
public partial class AttrFruitConfig
{
    /// <summary>A raise of the limit: from which one on it costs so much, and how many uses it brings.</summary>
    public readonly record struct Raise(int From, int Cost, int Times);

    Raise[]? raises;
    Raise[] Raises => raises ??= [.. (RecordReading.TryParse(AddItemMaxCnt) as JArray ?? [])
        .Select(static one => new Raise((int)one[0]!, (int)one[1]!, (int)one[2]!))];

    /// <summary>More with each realm that the row names.</summary>
    public int LimitAt(int realm) => MaxUseCnt.Where(step => step.x <= realm).Select(static step => step.y).LastOrDefault();

    /// <summary>What one more raise takes and brings; nothing when there is none left.</summary>
    public Raise? NextRaise(int before) =>
        Raises is [.., var last] && before < last.From && Raises.LastOrDefault(one => one.From <= before + 1) is { From: > 0 } next ? next : null;
}
