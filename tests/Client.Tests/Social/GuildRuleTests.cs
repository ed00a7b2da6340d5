using Vexal.UI;

namespace Client.Tests;

public class GuildRuleTests
{
    static PlayerFairyData Guild => PlayerDatas.Instance.fairyData;
    static T Of<T>() where T : Model, new() => ModelCenter.Instance.GetModel<T>();

    /// <summary>A hero with this office in a guild of that level.</summary>
    static void Begin(int level = 3, byte office = 0, uint funds = 0, uint food = 0, byte heroLevel = 60)
    {
        foreach (var load in (Action<bool>[])[FuncConfigConfig.Init, FamilyConfig.Init, FamilyTechConfig.Init, DungeonConfig.Init, SysInfoConfig.Init, LanguageConfig.Init]) load(true);
        PackageRegedit.Init();
        (PlayerDatas.Instance.baseData.PlayerID, PlayerDatas.Instance.baseData.LV) = (2, heroLevel);
        _ = (Of<FairyModel>(), Of<PlayerMethodData>(), Of<FairyBossModel>());
        PackageRegedit.Distribute(new H0F03_tagRoleFamilyInfo
        {
            FamilyID = 5, FamilyName = "Larks", FamilyLV = (ushort)level, FamilyMoney = funds, FamilyHornor = food, MemberCount = 1,
            Member = [new() { PlayerID = 2, FamilyLV = office }],
        });
    }

    static PlayerFairyData.FairyMember[] Members =>
    [
        Member("away long", away: 900, level: 70, office: 0, given: 5), Member("here", away: 0, level: 50, office: 1, given: 9),
        Member("away", away: 1, level: 60, office: 3, given: 7), Member("away short", away: 500, level: 50, office: 2, given: 7),
    ];

    static PlayerFairyData.FairyMember Member(string name, uint away, ushort level, byte office, uint given) =>
        new() { Name = name, Exattr2 = away, LV = level, FamilyLV = office, FamilyActiveValue = given };

    [Theory]
    [InlineData("1", "away long, away, here, away short")]
    [InlineData("1 1", "here, away short, away, away long")]
    [InlineData("2", "away, away short, here, away long")]
    [InlineData("3", "here, away, away short, away long")]
    [InlineData("4 4", "here, away, away long, away short")]
    [InlineData("4", "away short, away long, away, here")]
    [InlineData("3 1", "away long, away, here, away short")]
    public void MembersAreSorted(string pressed, string order) => Fresh.Run(() =>
    {
        var guild = Of<FairyModel>();
        guild.sortFairyMembers.AddRange(Members);
        foreach (var column in pressed.Split(' ')) guild.OnSort(int.Parse(column));
        Assert.Equal(order, string.Join(", ", guild.sortFairyMembers.Select(static one => one.Name)));
    });

    [Fact]
    public void PagesOfTheListStandBesideEachOther() => Fresh.Run(static () =>
    {
        PackageRegedit.Init();
        static HA408_tagGCPyAllFamilyView Page(ushort page, byte search, params uint[] ids) => new()
        {
            CurPage = page, IsSearching = search,
            Family = [.. ids.Select(static id => new HA408_tagGCPyAllFamilyView.tagGCPyFamilyView { FamilyID = id, FamilyName = "", LeaderName = "", TotalFightPowerEx = 3, TotalFightPower = 5 })],
        };
        PackageRegedit.Distribute(Page(0, 0, 1, 2));
        PackageRegedit.Distribute(Page(1, 0, 3));
        PackageRegedit.Distribute(Page(0, 0, 4));
        PackageRegedit.Distribute(Page(0, 100, 9));
        PackageRegedit.Distribute(Page(0, 1, 8));
        Assert.Equal((2, 4u, 8u, true), (Guild.presentFairyCount, Guild.GetFairyListByPage(0)!.Single().FamilyID, Guild.GetSearchFairy().Single().FamilyID, Guild.IsSearching));
        Assert.Equal(300_000_005ul, Guild.GetFairyListByPage(1)!.Single().totalFightPower);
    });

    [Theory]
    [InlineData(1, 2, 600, true)]
    [InlineData(1, 2, 599, false)]
    [InlineData(1, 1, 9999, false)]
    [InlineData(10, 3, 999999, false)]
    public void WhoMayRaisesTheGuildWithFundsThatSuffice(int level, byte office, uint funds, bool can) => Fresh.Run(() =>
    {
        Begin(level, office, funds);
        Assert.Equal((can, can), (Of<PlayerMethodData>().CanRaiseHall, RedpointCenter.Instance.GetRedpointState(1070104) == RedPointState.Simple));
    });

    [Theory]
    [InlineData(60, 12, true)]
    [InlineData(60, 11, false)]
    [InlineData(27, 500, false)]
    public void AnArtThatCanBePaidShines(byte level, int contribution, bool shines) => Fresh.Run(() =>
    {
        Begin(heroLevel: level);
        PackageRegedit.Distribute(new HA504_tagMCPlayerTechInfo { TechInfoList = [new() { TechID = 1 }] });
        Of<PlayerMethodData>().CepaContribution(contribution);
        Assert.Equal(shines, RedpointCenter.Instance.GetRedpointState(1070101) == RedPointState.Simple);
    });

    [Theory]
    [InlineData(2, 1, 30, 0, 14, true)]
    [InlineData(2, 0, 30, 0, 14, false)]
    [InlineData(2, 1, 29, 0, 14, false)]
    [InlineData(1, 3, 30, 0, 14, false)]
    [InlineData(2, 0, 0, 900, 14, true)]
    [InlineData(2, 0, 0, 900, 23, false)]
    public void TheBeastIsAnnouncedToWhoCanDoSomething(int guildLevel, byte office, uint food, uint called, int hour, bool shines) => Fresh.Run(() =>
    {
        TimeUtility.OnRefreshServerTime(new() { socketType = ServerType.Main, Year = 2027, Month = 1, Day = 6, Hour = (byte)hour });
        Begin(guildLevel, office, food: food);
        PackageRegedit.Distribute(new HA402_tagGCFamilyBossFBInfo { IsOpen = called });
        Assert.Equal(shines, Of<FairyBossModel>().redpoint.state == RedPointState.Simple);
    });
}
