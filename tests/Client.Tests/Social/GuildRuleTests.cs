using Vexal.UI;

namespace Client.Tests.Social;

public class GuildRuleTests
{
    static PlayerFairyData Guild => PlayerDatas.Instance.fairyData;
    static T GetModel<T>() where T : Model, new() => ModelCenter.Instance.GetModel<T>();

    static void Begin()
    {
        foreach (var load in (Action<bool>[])[FuncConfigConfig.Init, FamilyConfig.Init, FamilyTechConfig.Init, DungeonConfig.Init]) load(true);
        PackageRegedit.Init();
        PlayerDatas.Instance.baseData.PlayerID = 2;
        _ = (GetModel<FairyModel>(), GetModel<PlayerMethodData>(), GetModel<FairyBossModel>());
    }

    /// <summary>Gives the hero this office in a guild of this level.</summary>
    static void ReceiveGuild(int level, byte office, uint funds = 0, uint food = 0) => PackageRegedit.Distribute(new H0F03_tagRoleFamilyInfo
    {
        FamilyID = 5, FamilyName = "Larks", FamilyLV = (ushort)level, FamilyMoney = funds, FamilyHornor = food,
        Member = [new() { PlayerID = 2, FamilyLV = office }],
    });

    static PlayerFairyData.FairyMember[] Members =>
    [
        Member("away long", away: 900, level: 70, office: 0, given: 5), Member("here", away: 0, level: 50, office: 1, given: 9),
        Member("away", away: 1, level: 60, office: 3, given: 7), Member("away short", away: 500, level: 50, office: 2, given: 7),
    ];

    static PlayerFairyData.FairyMember Member(string name, uint away, ushort level, byte office, uint given) =>
        new() { Name = name, Exattr2 = away, LV = level, FamilyLV = office, FamilyActiveValue = given };

    [Fact]
    public void Members_are_sorted_by_the_pressed_columns() => Fresh.Run(static () =>
    {
        foreach (var (pressed, order) in ((int[], string)[])
        [
            ([1], "away long, away, here, away short"), ([1, 1], "here, away short, away, away long"), ([2], "away, away short, here, away long"),
            ([3], "here, away, away short, away long"), ([3, 1], "away long, away, here, away short"),
            ([1, 4], "here, away, away long, away short"), ([1, 4, 4], "away short, away long, away, here"),
        ])
        {
            var guild = new FairyModel();
            guild.sortFairyMembers.AddRange(Members);
            foreach (int column in pressed) guild.OnSort(column);
            Assert.Equal(order, string.Join(", ", guild.sortFairyMembers.Select(static one => one.Name)));
        }
    });

    [Fact]
    public void Pages_of_the_guild_list_are_kept_separately() => Fresh.Run(static () =>
    {
        PackageRegedit.Init();
        static HA408_tagGCPyAllFamilyView Page(ushort page, byte search, params uint[] ids) => new()
        {
            CurPage = page, IsSearching = search,
            Family = [.. ids.Select(static id => new HA408_tagGCPyAllFamilyView.tagGCPyFamilyView { FamilyID = id, FamilyName = "", LeaderName = "",
                TotalFightPowerEx = 3, TotalFightPower = 5 })],
        };
        PackageRegedit.Distribute(Page(0, 0, 1, 2));
        PackageRegedit.Distribute(Page(1, 0, 3));
        PackageRegedit.Distribute(Page(0, 0, 4));
        PackageRegedit.Distribute(Page(0, 100, 9));
        PackageRegedit.Distribute(Page(0, 1, 8));
        Assert.Equal((2, 4u, 8u, true),
            (Guild.presentFairyCount, Guild.GetFairyListByPage(0)!.Single().FamilyID, Guild.GetSearchFairy().Single().FamilyID, Guild.IsSearching));
        Assert.Equal(300_000_005ul, Guild.GetFairyListByPage(1)!.Single().totalFightPower);
    });

    [Fact]
    public void Only_high_offices_can_upgrade_a_guild_with_enough_funds() => Fresh.Run(static () =>
    {
        Begin();
        foreach (var (level, office, funds, can) in ((int, byte, uint, bool)[])[(1, 2, 600, true), (1, 2, 599, false), (1, 1, 9999, false),
            (10, 3, 999999, false)])
        {
            ReceiveGuild(level, office, funds);
            Assert.Equal((can, can),
                (GetModel<PlayerMethodData>().CanLevelUpGuild, RedpointCenter.Instance.GetRedpointState(1070104) == RedPointState.Simple));
        }
    });

    [Fact]
    public void An_affordable_guild_skill_shows_a_hint() => Fresh.Run(static () =>
    {
        Begin();
        ReceiveGuild(level: 1, office: 0);
        PackageRegedit.Distribute(new HA504_tagMCPlayerTechInfo { TechInfoList = [new() { TechID = 1 }] });
        foreach (var (level, contribution, shines) in ((ushort, int, bool)[])[(60, 12, true), (60, 11, false), (27, 500, false)])
        {
            PlayerDatas.Instance.baseData.LV = level;
            GetModel<PlayerMethodData>().CepaContribution(contribution);
            Assert.Equal(shines, RedpointCenter.Instance.GetRedpointState(1070101) == RedPointState.Simple);
        }
    });

    [Fact]
    public void The_guild_boss_hint_is_shown_to_members_who_can_act() => Fresh.Run(static () =>
    {
        Begin();
        foreach (var (level, office, food, called, hour, shines) in ((int, byte, uint, uint, byte, bool)[])
            [(2, 1, 30, 0, 14, true), (2, 0, 30, 0, 14, false), (2, 1, 29, 0, 14, false), (1, 3, 30, 0, 14, false), (2, 0, 0, 900, 14, true),
                (2, 0, 0, 900, 23, false)])
        {
            TimeUtility.OnRefreshServerTime(new() { socketType = ServerType.Main, Year = 2027, Month = 1, Day = 6, Hour = hour });
            ReceiveGuild(level, office, food: food);
            PackageRegedit.Distribute(new HA402_tagGCFamilyBossFBInfo { IsOpen = called, OpenCnt = (byte)(called > 0 ? 1 : 0) });
            Assert.Equal(shines, GetModel<FairyBossModel>().redpoint.state == RedPointState.Simple);
        }
    });

    /// <summary>After a login the server sends the applications before the guild.</summary>
    [Fact]
    public void Applications_show_a_hint_to_members_who_can_answer_them() => Fresh.Run(static () =>
    {
        Begin();
        PackageRegedit.Distribute(new HA401_tagGCViewFamilyRequestInfo { MemberInfo = [new() { PlayerID = 9, Name = "Ben" }] });
        foreach (var (office, shines) in ((byte, bool)[])[(2, true), (1, false)])
        {
            ReceiveGuild(level: 1, office);
            Assert.Equal(shines, RedpointCenter.Instance.GetRedpointState(1070201) == RedPointState.Simple);
        }
    });

    [Fact]
    public void Names_of_other_players_are_not_read_as_markup() => Fresh.Run(static () =>
    {
        const string name = "<size=90>BEN</size>";
        Begin();
        PackageRegedit.Distribute(new H0F03_tagRoleFamilyInfo { FamilyID = 5, FamilyName = name, Member = [new() { PlayerID = 9, Name = name }] });
        PackageRegedit.Distribute(new HA401_tagGCViewFamilyRequestInfo { MemberInfo = [new() { Name = name }] });
        PackageRegedit.Distribute(new H0F04_tagFamilyAskIfJoin { FamilyID = 6, FamilyName = name, LeaderName = name });
        var invitation = GetModel<FairyModel>().fairyRequestDict[6];
        var match = FairyLeagueBattleData.FromRecord(new() { StrValue1 = name, StrValue2 = name });
        foreach (var text in (string[])[Guild.fairy!.FamilyName, Guild.GetMember(9)!.Name, Guild.GetApplyList().Single().Name, invitation.leaderName,
            invitation.fairyName, match.fairyName1, match.fairyName2]) Assert.Equal(name.Length, TextMeasure.CountCharactersBefore(text)[^1]);
    });
}
