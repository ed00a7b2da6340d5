/// <summary>Limits, prices and points of arena duels, read from FuncConfig. Client and server each pass their own rows.</summary>
public sealed class DuelRules
{
    /// <summary>Points for a lost duel.</summary>
    public const int ForLosing = 5;
    /// <summary>A player who wins two rounds wins the duel. A round ends after 60 seconds at the latest.</summary>
    public const int RoundsToWin = 2, MostRounds = 3, RoundLasts = 60;
    /// <summary>Wins in a row beyond this number don't increase the bonus any further.</summary>
    public const int LongestRow = 11;
    /// <summary>Range for the health of a simulated opponent, as a share of the hero's health.</summary>
    public const float LeastHealth = 0.7f, MostHealth = 0.95f;

    /// <summary>A daily reward for a number of duels won or fought.</summary>
    public sealed record Award(bool ForWins, int Index, int Count, List<Item> Things);

    public readonly int Free, Buyable, Opens, ForWinning;
    /// <summary>Formulas for the price of the next bought match and for the bonus of a winning streak.</summary>
    public readonly string Price, Bonus;
    public readonly List<Award> Awards;
    /// <summary>Lowest rank that appears on the leaderboard.</summary>
    public readonly int? Listed;

    public DuelRules(Func<string, FuncConfigConfig?> tunable)
    {
        var (count, score, gifts) = (tunable("CrossRealmPKMatchCount"), tunable("CrossRealmPKScore"), tunable("CrossRealmPKAward"));
        (Free, Buyable, Opens) = (Numbers.ReadOr<int>(count?.Numerical1), Numbers.ReadOr<int>(count?.Numerical2),
            Numbers.ReadOr<int>(tunable("CrossRealmCfg")?.Numerical1));
        (Price, Bonus) = (count?.Numerical3 ?? "", score?.Numerical3 ?? "");
        ForWinning = Entry(score?.Numerical2, 0) ?? 0;
        Listed = Entry(tunable("CrossRealmPKCfg")?.Numerical1, 1);
        Awards = [.. Read(gifts?.Numerical2, forWins: true), .. Read(gifts?.Numerical1, forWins: false)];
    }

    static int? Entry(string? list, int place) =>
        RecordReading.TryParse(list) is Newtonsoft.Json.Linq.JArray { Count: var count } all && place < count
            ? Numbers.ReadOr<int>(all[place].ToString()) : null;

    /// <summary>The position of a reward in the cell is also its bit in the record of claimed rewards.</summary>
    static IEnumerable<Award> Read(string? cell, bool forWins) =>
        ItemCells.ReadByJob(cell).Select((one, i) => new Award(forWins, i, one.Key, one.Value));

    /// <summary>The winning streak after another duel.</summary>
    public static int RowAfter(int row, bool won) => won ? Math.Min(row + 1, LongestRow) : 0;

    public int LeftToday(int fought, int bought, int byItems) => Math.Max(0, Free + bought + byItems - fought);
    public int LeftToBuy(int bought) => Math.Max(0, Buyable - bought);
    public int PriceAfter(int bought) => Reckon(Price, "todayBuyCount", bought);
    /// <summary>Bonus points for the last win of a streak.</summary>
    public int BonusOf(int streak) => streak < 2 ? 0 : Reckon(Bonus, "cWinCount", streak - 1);
    /// <summary>Points for a duel. <c>streak</c> is the number of wins in a row including this duel; 0 means that it was lost.</summary>
    public int PointsFor(int streak) => streak > 0 ? ForWinning + BonusOf(streak) : ForLosing;

    static int Reckon(string formula, string name, int value)
    {
        var sum = new Equation();
        sum.AddKeyValue(name, value);
        return formula.Length == 0 ? 0 : sum.Eval<int>(formula);
    }
}
