using PracticeWorld.Features;
using Vexal.UI;

namespace PracticeWorld.Dungeons;

/// <summary>
/// The Stacked House. Each floor is a line of the dungeon and consists of one room. The next floor lies north-west of it and is one storey
/// higher.
/// </summary>
sealed class StackedHousePlan : IDungeonPlans
{
    const int RoomDistance = 24;
    static readonly (int X, int Y) firstRoom = (192, 60);

    static StackedHouseFloor Floor(int line, int exp, int common, int keeper, int gift)
    {
        var (x, y) = (firstRoom.X - RoomDistance * line, firstRoom.Y + RoomDistance * line);
        return new(line, exp, [new(x, y, (common, 4)), new(x, y, (common, 5)), new(x, y, (keeper, 1), (common, 2))]) { RoomCentre = (x, y),
            FirstClearItem = gift };
    }

    public IEnumerable<DungeonPlan> Plans =>
    [
        Floor(0, 2500, 92001, 92002, 3304), Floor(1, 3000, 92003, 92004, 3308), Floor(2, 3500, 92005, 92006, 3305),
        Floor(3, 4000, 92007, 92008, 3204), Floor(4, 4500, 92009, 92010, 3309), Floor(5, 6000, 92011, 92012, 3205),
    ];
}

/// <summary>
/// A floor of the Stacked House. A hero who wins it with the best grade and has enough fighting power continues with the next floor without
/// another visit.
/// </summary>
sealed record StackedHouseFloor(int Line, int Exp, MonsterWave[] Waves) : DungeonPlan(MapIds.NuwaTower, Line, 180, Exp, Waves)
{
    const int BestGrade = 5;
    const double Percent = 100;

    internal int FirstClearItem { get; init; }
    /// <summary>Monsters keep the levels of their rows, so a strong hero gets further.</summary>
    internal override NPCConfig ScaleMonster(NPCConfig row, Hero hero, double heads) => row;

    internal override bool CanEnter(PracticeServer world, Hero hero) => Line == 0
        || Features.Dungeons.GetGrade(hero, Map, Line - 1) == BestGrade
        && ServerTables<DungeonHelpBattleConfig>.All.FirstOrDefault(row => row.DataMapID == Map && row.LineID == Line) is { } asks
        && world.Get<HeroHealth>().GetAttributes(hero).Power >= asks.RobotFightPower;

    internal override DungeonPlan? GetNextPlan(PracticeServer world, Hero hero, bool won) =>
        won && Find(Map, Line + 1) is { } next && next.CanEnter(world, hero) ? next : null;

    internal override void OnWon(PracticeServer world, Hero hero, Dictionary<string, object> dictionary)
    {
        world.ReportActivity(hero, HeroActivity.ClimbedHouse, Line + 1);
        if (Features.Dungeons.GetGrade(hero, Map, Line) > 0) return;
        dictionary["firstPassItem"] = Features.Dungeons.ToItemInfo([new(FirstClearItem)]);
        world.Get<Mail>().GiveOrMail(hero, FirstClearItem);
    }

    internal override IEnumerable<Gift> GetRewards(PracticeServer world, Hero hero, int grade)
    {
        if (ServerTables<WHYJRewardConfig>.Get(Line + 1) is not { } row) return [];
        var rates = ServerTables<DungeonOpenTimeConfig>.Get(Map)?.RewardRate ?? [];
        double rate = Math.Round(rates.ElementAtOrDefault(BestGrade - grade) / Percent, 1);
        return row.Reward.Zip(row.Quantity, (item, count) => new Gift(item, (int)Math.Round(count * rate)));
    }
}
