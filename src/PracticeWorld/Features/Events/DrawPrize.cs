using PracticeWorld.Story;

namespace PracticeWorld.Features;

/// <summary>An item that can be drawn in a campaign: a row of Story/draws.txt.</summary>
/// <param name="Weight">How often it comes in a thousand draws.</param>
/// <param name="IsMainPrize">True for the main prize, which is certain when the luck is full.</param>
sealed record DrawPrize(string Campaign, int Grid, int ItemId, int Count, int Weight, bool IsMainPrize)
{
    static readonly ILookup<string, DrawPrize> all = QuestCatalog.ReadRows("draws").Select(static cells =>
        new DrawPrize(cells[0], ParseInt(cells[1]), ParseInt(cells[2]), ParseInt(cells[3]), ParseInt(cells[4]), cells[5] == "1"))
        .ToLookup(static prize => prize.Campaign);

    static int ParseInt(string text) => Numbers.ReadOr<int>(text);

    internal static DrawPrize[] GetPrizes(string campaign) => [.. all[campaign]];

    /// <summary>
    /// Draws a prize. Each draw without the main prize adds luck. When the luck is full, the next draw gives the main prize and the luck starts
    /// at 0 again.
    /// </summary>
    internal static DrawPrize DrawNext(string campaign, ref int luck, int luckPerDraw, int fullLuck)
    {
        DrawPrize[] prizes = GetPrizes(campaign);
        int roll = Chance.Int(0, prizes.Sum(static prize => prize.Weight));
        var drawn = luck >= fullLuck ? Array.Find(prizes, static prize => prize.IsMainPrize)! : prizes.First(prize => (roll -= prize.Weight) < 0);
        luck = drawn.IsMainPrize ? 0 : Math.Min(fullLuck, luck + luckPerDraw);
        return drawn;
    }
}
