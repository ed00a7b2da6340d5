using System.Globalization;
using System.Text.RegularExpressions;

/// <summary>
/// Computes the formulas of the tables: call <c>Calculate</c>; or call <c>Clear</c>, add the variables one by one, then call <c>Eval</c>. Every step
/// is written back as text with fifteen digits, so that 0.1+0.2 is exactly 0.3 before a caller rounds it down. Tables rely on that.
/// </summary>
public partial class Equation : Singleton<Equation>
{
    readonly Dictionary<string, string> keyValueDic = [];

    [GeneratedRegex("[a-zA-Z]{2,50}")] private static partial Regex replaecRegex { get; }

    /// <summary>Computes a formula with these variables.</summary>
    public static T Calculate<T>(string? formula, params (string Name, object Value)[] variables) where T : struct, INumber<T>
    {
        var equation = new Equation();
        foreach (var (name, value) in variables) equation.AddKeyValue(name, value);
        return equation.Eval<T>(formula);
    }

    public void Clear() => keyValueDic.Clear();

    /// <summary>If a name is added twice, the first value stays.</summary>
    public void AddKeyValue(string key, object value) => keyValueDic.TryAdd(key, value switch
    {
        float number => Numbers.Text(number),
        double number => Numbers.Text(number),
        IFormattable number => number.ToString(null, CultureInfo.InvariantCulture),
        _ => value.ToString() ?? "",
    });

    /// <summary>Whole numbers are read as such, because a float would lose digits. A result that does not fit T is logged and counts as 0.</summary>
    public T Eval<T>(string? formula) where T : struct, INumber<T>
    {
        var result = EquationParse.Solve(replaecRegex.Replace(formula ?? "", name => keyValueDic.GetValueOrDefault(name.Value, "0")));
        if (Read(result, out T value)) return value;
        DebugEx.LogError($"Equation.Eval: \"{formula}\" gives \"{result}\", which is no {typeof(T).Name}");
        return default;
    }

    static bool Read<T>(string text, out T value) where T : struct, INumber<T> => typeof(T) == typeof(float) || typeof(T) == typeof(double)
        ? T.TryParse(text, EquationParse.AnyNumber, CultureInfo.InvariantCulture, out value)
        : Numbers.TryRead(text, out value);
}
