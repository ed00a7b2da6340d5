namespace PracticeWorld.Dungeons;

/// <summary>
/// The Stacked House: each heir of the family Lou has built his own on top of the last one. A floor is a line of the dungeon, and one room;
/// the next lies north-west of it and a storey higher.
/// </summary>
static class HousePlan
{
    const int Away = 24;
    static readonly (int X, int Y) kitchen = (192, 60);

    static DungeonPlan Floor(int line, int exp, int common, int keeper, int gift)
    {
        var (x, y) = (kitchen.X - Away * line, kitchen.Y + Away * line);
        return new(MapIds.StackedHouse, line, 180, exp, [new(x, y, (common, 4)), new(x, y, (common, 5)), new(x, y, (keeper, 1), (common, 2))])
        {
            Room = (x, y), Gift = gift,
        };
    }

    internal static readonly DungeonPlan[] Floors =
    [
        Floor(0, 2500, 92001, 92002, 3304), Floor(1, 3000, 92003, 92004, 3308), Floor(2, 3500, 92005, 92006, 3305),
        Floor(3, 4000, 92007, 92008, 3204), Floor(4, 4500, 92009, 92010, 3309), Floor(5, 6000, 92011, 92012, 3205),
    ];
}
