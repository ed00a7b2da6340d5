/// <summary>What duels allow, cost and bring, from the tunables. Client and server each read their own rows.</summary>
public sealed class DuelRules
{
    /// <summary>Nobody comes home with nothing.</summary>
    public const int ForLosing = 5;
    /// <summary>Whoever has won so many rounds has won the duel; a round lasts so many seconds at most.</summary>
    public const int RoundsToWin = 2, MostRounds = 3, RoundLasts = 60;
    /// <summary>Further wins in a row bring no higher bonus.</summary>
    public const int LongestRow = 11;
    /// <summary>An opponent whom nobody plays is a little weaker than the hero.</summary>
    public const float LeastHealth = 0.7f, MostHealth = 0.95f;

    /// <summary>A gift of the day: for so many duels won, or fought.</summary>
    public sealed record Award(bool ForWins, int Index, int Count, List<Item> Things);

    public readonly int Free, Buyable, Opens, ForWinning;
    /// <summary>Formulas: what the next duel costs, and what a win is worth beside others in a row.</summary>
    public readonly string Price, Bonus;
    public readonly List<Award> Awards;
    /// <summary>From this rank on one is on the list of the best.</summary>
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

    /// <summary>Their order in the cell is the bit by which one remembers that they were taken.</summary>
    static IEnumerable<Award> Read(string? cell, bool forWins) =>
        ItemCells.ReadByJob(cell).Select((one, i) => new Award(forWins, i, one.Key, one.Value));

    /// <summary>The wins in a row after another duel.</summary>
    public static int RowAfter(int row, bool won) => won ? Math.Min(row + 1, LongestRow) : 0;

    public int LeftToday(int fought, int bought, int byItems) => Math.Max(0, Free + bought + byItems - fought);
    public int LeftToBuy(int bought) => Math.Max(0, Buyable - bought);
    public int PriceAfter(int bought) => Reckon(Price, "todayBuyCount", bought);
    /// <summary>What the last of so many wins in a row brings beside a usual one.</summary>
    public int BonusOf(int streak) => streak < 2 ? 0 : Reckon(Bonus, "cWinCount", streak - 1);
    /// <summary>Points for a duel after which he has won so many in a row; none is a loss.</summary>
    public int PointsFor(int streak) => streak > 0 ? ForWinning + BonusOf(streak) : ForLosing;

    static int Reckon(string formula, string name, int value)
    {
        var sum = new Equation();
        sum.AddKeyValue(name, value);
        return formula.Length == 0 ? 0 : sum.Eval<int>(formula);
    }
}
