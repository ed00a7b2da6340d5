/// <summary>
/// A formula of the tables whose only variable is "level". Results are cached, because windows need them often. It has an evaluator of its own,
/// because the shared one belongs to the main thread.
/// </summary>
public sealed class LevelFormula(string formula)
{
    readonly Equation evaluator = new();
    readonly Dictionary<int, float> results = [];

    public float GetValue(int level)
    {
        lock (results)
        {
            if (results.TryGetValue(level, out float known)) return known;
            evaluator.Clear();
            evaluator.AddKeyValue("level", level);
            return results[level] = evaluator.Eval<float>(formula);
        }
    }
}
