using Vexal.UI;

namespace Client.Tests.Social;

public class RankingTests
{
    [Fact]
    public void A_shorter_ranking_removes_the_rows_of_a_longer_one() => Fresh.Run(static () =>
    {
        PackageRegedit.Init();
        PlayerDatas.Instance.baseData.PlayerID = 3;
        var ranks = RankModel.Instance;
        int refreshed = 0;
        ranks.onRankRefresh += type => refreshed += type;
        ReceiveRanking(1, 2, 3);
        Assert.True(ranks.TryGetMyRank(4, out int place) && place == 3);
        ReceiveRanking(3);
        Assert.Equal("Lin", ranks.TryGetRanks(4, out var rankDatas) ? rankDatas[0].name1 : "");
        Assert.True(ranks.TryGetMyRank(4, out place) && place == 1);
        ReceiveRanking();
        Assert.True(ranks.TryGetRanks(4, out var rows) && rows.Count == 0 && refreshed == 12);
        Assert.False(ranks.TryGetMyRank(9, out _));
    });

    [Theory]
    [InlineData(RankType.Pet, true)]
    [InlineData(RankType.Mount, true)]
    [InlineData(RankType.Assist, false)]
    public void A_hero_is_listed_only_in_rankings_where_he_has_a_value(RankType list, bool stands)
    {
        using var world = new TestWorld(level: 40);
        world.Ask(new C1001_tagCWatchBillboard { Type = (byte)list });
        Assert.Equal(stands, world.Last<H1001_tagBillboard>()!.Billboard.Any(row => row.ID == world.Hero.ID && row.CmpValue > 0));
    }

    /// <summary>Equipment and skills count in the ranking for power too.</summary>
    [Fact]
    public void The_ranking_shows_the_heros_real_power()
    {
        using var world = new TestWorld(level: 40);
        world.Ask(new C1001_tagCWatchBillboard { Type = (byte)RankType.FightPower });
        uint strength = 0;
        world.Do(() => strength = world.Get<PracticeWorld.Features.HeroHealth>().GetAttributes(world.Hero).Power);
        Assert.Equal(strength, world.Last<H1001_tagBillboard>()!.Billboard.Single(row => row.ID == world.Hero.ID).CmpValue);
        Assert.True(strength > PracticeWorld.Features.HeroHealth.PowerAtLevel(40));
    }

    [Fact]
    public void Only_the_last_tower_floor_is_shown_as_complete() => Fresh.Run(static () =>
    {
        LanguageConfig.Init(true);
        RuneTowerFloorConfig.Init(true);
        var floors = RuneTowerFloorConfig.GetValues();
        int last = floors.Max(static row => row.ID);
        Assert.Equal([last], floors.Where(static row => RankHeadCell.FormatFloor(row.ID) == Language.Get("PassedCustoms_Z"))
            .Select(static row => row.ID));
        Assert.Equal("-", RankHeadCell.FormatFloor(last + 1));
    });

    [Fact]
    public void The_sky_tower_leads_to_its_ranking() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(120);
        player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.SkyTower>().Win(player.World.Heroes.First(), 1));
        WindowCenter.Instance.Open<SkyTowerWin>();
        player.Play.Wait(0.5).Click("m_Rank");
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<RankPanel>(), 5));
        Assert.Equal(RankType.SkyTower, (RankType)RankModel.Instance.selectRankType);
        Assert.True(player.Sees(static () => RankModel.Instance.TryGetMyRank((int)RankType.SkyTower, out int place) && place == 1, 5));
    });

    static void ReceiveRanking(params uint[] players) => PackageRegedit.Distribute(new H1001_tagBillboard
    {
        Type = 4, Billboard = [.. players.Select(id => new H1001_tagBillboard.tagBillboardList { ID = id, Name1 = "Lin\0\0", Name2 = "" })],
    });
}
