namespace Client.Tests.Dungeons;

public class DungeonWarningTests
{
    // A hero who has just reached the dungeon's level is warned. Ten levels later he is strong enough.
    [Theory]
    [InlineData(60, 1, 14701, true, true)]
    [InlineData(69, 1, 14701, true, true)]
    [InlineData(70, 1, 14701, false, false)]
    [InlineData(60, 0, 14701, false, true)]
    [InlineData(60, 1, 0, true, false)]
    public void The_entrance_warns_heroes_of_a_low_level(int level, int company, int boss, bool alone, bool standing)
    {
        var row = new DungeonConfig { LVLimitMin = 60, Company = company, BossActorID = [boss] };
        Assert.Equal((alone, standing), (row.NeedsTeam(level), row.NeedsDodging(level)));
    }
}
