namespace PracticeWorld.Dungeons;

/// <summary>A night below the wall of the Red Terraces: three neighbours, and whoever heard that the soldiers are away.</summary>
static class WallPlan
{
    const int Carrier = 87010, Goat = 87011, RoofWalker = 87012, Seller = 87013;

    /// <summary>Where they come from: the tea, the potters' side, the path up the hill.</summary>
    static readonly (int X, int Y) tea = (66, 140), pots = (174, 140), path = (120, 110);

    internal static readonly DungeonPlan Night = new(31170, 0, 420, 9000,
    [
        new(tea.X, tea.Y, (Carrier, 6)), new(pots.X, pots.Y, (Goat, 6)), new(path.X, path.Y, (Carrier, 4), (RoofWalker, 1)),
        new(tea.X, tea.Y, (Carrier, 3)) { Others = [new(pots.X, pots.Y, (Goat, 4))] }, new(path.X, path.Y, (Seller, 1), (Carrier, 3)),
    ])
    {
        Name = "hold", Guarded = [new(87001, 104, 158), new(87002, 120, 154), new(87003, 136, 158)],
    };
}
