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

    static StackedHouseFloor CreateFloor(int line, int exp, int monsterId, int bossId, int firstClearItem)
    {
        var (x, y) = (firstRoom.X - RoomDistance * line, firstRoom.Y + RoomDistance * line);
        return new(line, exp, [new(x, y, (monsterId, 4)), new(x, y, (monsterId, 5)), new(x, y, (bossId, 1), (monsterId, 2))]) { RoomCentre = (x, y),
            FirstClearItem = firstClearItem };
    }

    public IEnumerable<DungeonPlan> Plans =>
    [
        CreateFloor(0, 2500, 92001, 92002, 3304), CreateFloor(1, 3000, 92003, 92004, 3308), CreateFloor(2, 3500, 92005, 92006, 3305),
        CreateFloor(3, 4000, 92007, 92008, 3204), CreateFloor(4, 4500, 92009, 92010, 3309), CreateFloor(5, 6000, 92011, 92012, 3205),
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
    internal override NPCConfig ScaleMonster(NPCConfig row, Hero hero, double teamSize) => row;

    internal override bool CanEnter(PracticeServer world, Hero hero) => Line == 0
        || Features.Dungeons.GetGrade(hero, Map, Line - 1) == BestGrade
        && ServerTables<DungeonHelpBattleConfig>.All.FirstOrDefault(row => row.DataMapID == Map && row.LineID == Line) is { } requirement
        && world.Get<HeroHealth>().GetAttributes(hero).Power >= requirement.RobotFightPower;

    internal override DungeonPlan? GetNextPlan(PracticeServer world, Hero hero, bool won) =>
        won && Find(Map, Line + 1) is { } next && next.CanEnter(world, hero) ? next : null;

    internal override void OnWon(PracticeServer world, Hero hero, Dictionary<string, object> dictionary)
    {
        world.ReportActivity(hero, HeroActivity.ClearedStackedHouse, Line + 1);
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
