/// <summary>Limits, prices and points of arena duels, read from FuncConfig. Client and server each pass their own rows.</summary>
public sealed class DuelRules
{
    /// <summary>Points for a lost duel.</summary>
    public const int PointsForLoss = 5;
    /// <summary>A player who wins two rounds wins the duel. A round ends after 60 seconds at the latest.</summary>
    public const int RoundsToWin = 2, MaxRounds = 3, MaxRoundSeconds = 60;
    /// <summary>Wins in a row beyond this number don't increase the bonus any further.</summary>
    public const int MaxStreak = 11;
    /// <summary>
    /// Start position of the second fighter relative to the centre of the map; the first one starts on the opposite side. The camera shows them
    /// beside each other in the free part of the screen, not behind the buttons.
    /// </summary>
    public static readonly Vector3 StartOffset = new(1.25f, 0, 2.5f);
    /// <summary>Range for the health of a simulated opponent, as a share of the hero's health.</summary>
    public const float MinOpponentHealth = 0.7f, MaxOpponentHealth = 0.95f;

    /// <summary>A daily reward for a number of duels won or fought.</summary>
    public sealed record Award(bool ForWins, int Index, int Count, List<Item> Items);

    public readonly int FreeMatches, BuyableMatches, FirstServerDay, PointsForWin;
    /// <summary>Formulas for the price of the next bought match and for the bonus of a winning streak.</summary>
    public readonly string PriceFormula, StreakBonusFormula;
    public readonly List<Award> Awards;
    /// <summary>Lowest rank that appears on the leaderboard.</summary>
    public readonly int? MinRankOnBoard;

    public DuelRules(Func<string, FuncConfigConfig?> tunable)
    {
        var (count, score, gifts) = (tunable("CrossRealmPKMatchCount"), tunable("CrossRealmPKScore"), tunable("CrossRealmPKAward"));
        (FreeMatches, BuyableMatches, FirstServerDay) = (Numbers.ReadOr<int>(count?.Numerical1), Numbers.ReadOr<int>(count?.Numerical2),
            Numbers.ReadOr<int>(tunable("CrossRealmCfg")?.Numerical1));
        (PriceFormula, StreakBonusFormula) = (count?.Numerical3 ?? "", score?.Numerical3 ?? "");
        PointsForWin = ReadEntry(score?.Numerical2, 0) ?? 0;
        MinRankOnBoard = ReadEntry(tunable("CrossRealmPKCfg")?.Numerical1, 1);
        Awards = [.. Read(gifts?.Numerical2, forWins: true), .. Read(gifts?.Numerical1, forWins: false)];
    }

    static int? ReadEntry(string? list, int index) =>
        RecordReading.TryParse(list) is Newtonsoft.Json.Linq.JArray { Count: var count } all && index < count
            ? Numbers.ReadOr<int>(all[index].ToString()) : null;

    /// <summary>The position of a reward in the cell is also its bit in the record of claimed rewards.</summary>
    static IEnumerable<Award> Read(string? cell, bool forWins) =>
        ItemCells.ReadByJob(cell).Select((one, i) => new Award(forWins, i, one.Key, one.Value));

    /// <summary>The winning streak after another duel.</summary>
    public static int GetNextStreak(int streak, bool won) => won ? Math.Min(streak + 1, MaxStreak) : 0;

    public int GetRemainingMatches(int fought, int bought, int byItems) => Math.Max(0, FreeMatches + bought + byItems - fought);
    public int GetRemainingPurchases(int bought) => Math.Max(0, BuyableMatches - bought);
    public int GetMatchPrice(int bought) => Evaluate(PriceFormula, "todayBuyCount", bought);
    /// <summary>Bonus points for the last win of a streak.</summary>
    public int GetStreakBonus(int streak) => streak < 2 ? 0 : Evaluate(StreakBonusFormula, "cWinCount", streak - 1);
    /// <summary>Points for a duel. <c>streak</c> is the number of wins in a row including this duel; 0 means that it was lost.</summary>
    public int GetPoints(int streak) => streak > 0 ? PointsForWin + GetStreakBonus(streak) : PointsForLoss;

    static int Evaluate(string formula, string name, int value) => formula.Length == 0 ? 0 : Equation.Calculate<int>(formula, (name, value));
}
