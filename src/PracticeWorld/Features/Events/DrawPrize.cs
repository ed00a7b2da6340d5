using PracticeWorld.Story;

namespace PracticeWorld.Features;

/// <summary>An item that can be drawn in a campaign: a row of Story/draws.txt.</summary>
/// <param name="Weight">How often it comes in a thousand draws.</param>
/// <param name="Wish">True for the main prize, which is certain when the luck is full.</param>
sealed record DrawPrize(string Campaign, int Grid, int ItemId, int Count, int Weight, bool Wish)
{
    static readonly ILookup<string, DrawPrize> all = QuestCatalog.ReadRows("draws").Select(static cells =>
        new DrawPrize(cells[0], Whole(cells[1]), Whole(cells[2]), Whole(cells[3]), Whole(cells[4]), cells[5] == "1"))
        .ToLookup(static lot => lot.Campaign);

    static int Whole(string text) => Numbers.ReadOr<int>(text);

    internal static DrawPrize[] In(string draw) => [.. all[draw]];

    /// <summary>
    /// Draws a prize. Each draw without the main prize adds luck. When the luck is full, the next draw gives the main prize and the luck starts
    /// at 0 again.
    /// </summary>
    internal static DrawPrize DrawNext(string draw, ref int luck, int more, int full)
    {
        DrawPrize[] lots = In(draw);
        int at = Chance.Int(0, lots.Sum(static lot => lot.Weight));
        var drawn = luck >= full ? Array.Find(lots, static lot => lot.Wish)! : lots.First(lot => (at -= lot.Weight) < 0);
        luck = drawn.Wish ? 0 : Math.Min(full, luck + more);
        return drawn;
    }
}
