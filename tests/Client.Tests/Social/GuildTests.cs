using Client.Tests.World;
using Vexal.UI;

namespace Client.Tests.Social;

public class GuildTests
{
    static H0F03_tagRoleFamilyInfo CreateRecord(params (uint ID, byte Office)[] members) => new()
    {
        FamilyID = 5, FamilyName = "Larks\0\0", MemberCount = (ushort)members.Length,
        Member = [.. members.Select(one => new H0F03_tagRoleFamilyInfo.tagRoleFamilyMember { PlayerID = one.ID, FamilyLV = one.Office })],
    };

    [Fact]
    public void Members_keep_their_places_when_others_leave() => Fresh.Run(static () =>
    {
        PackageRegedit.Init();
        PlayerDatas.Instance.baseData.PlayerID = 2;
        var guild = PlayerDatas.Instance.fairyData;
        PackageRegedit.Distribute(CreateRecord((1, 3), (2, 2), (3, 1), (4, 0)));
        var second = guild.mine;
        Assert.Equal(("Larks", 1u), (guild.fairy!.FamilyName, guild.Leader!.PlayerID));
        Assert.Equal((2u, 3u), (guild.GetDeputyLeaderList().Single().PlayerID, guild.GetEliteList().Single().PlayerID));

        PackageRegedit.Distribute(CreateRecord((4, 3), (2, 0)));
        Assert.Same(second, guild.mine);
        Assert.Equal((2, 4u, 0, null), (guild.fairy.Member.Count, guild.Leader.PlayerID, guild.GetEliteList().Count, guild.GetMember(3)));

        guild.OnRefreshFairy(new H0430_tagPlayerInFamilyInfoRefresh { PlayerID = 2 });
        Assert.Equal((false, null, null), (guild.HasFairy, guild.fairy, guild.mine));
    });

    // Only members of the champion guild see the hint for its daily reward, and it disappears when they leave.
    [Fact]
    public void The_daily_reward_hint_is_for_champions_only() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        _ = KingFairyModel.Instance;
        TestClient.Receive(new HA302_tagMCFuncOpenStateList { FuncStateList = [new() { FuncID = FuncIds.GuildWar, State = 1 }] });
        TestClient.Receive(new HA003_tagUniversalGameRecInfo { Type = KingFairyModel.KING_FAIRY_INFO,
            UniversalGameRec = [new() { StrValue1 = "Larks", StrValue2 = "", StrValue3 = "", Value1 = 5 }] });
        static void Belong(uint guild) =>
            TestClient.Receive(new H0418_tagObjInfoRefresh { ObjID = TestClient.Ann, RefreshType = (byte)PlayerDataType.Family, Value = guild });
        static bool Calls() => RedpointCenter.Instance.GetRedpointState(1070501) != RedPointState.None;
        bool alone = Calls();
        Belong(5);
        TestClient.Receive(CreateRecord((TestClient.Ann, 0), (1, 3)));
        bool member = Calls();
        Belong(0);
        Assert.Equal((false, true, false), (alone, member, Calls()));
    });

    [Fact]
    public void Many_guild_changes_cause_two_requests() => Fresh.Run(static () =>
    {
        var play = new UITestDriver();
        PackageRegedit.Init();
        Sent.Begin();
        for (int i = 0; i < 5; i++) PackageRegedit.Distribute(new H0F05_tagFamilyChange());
        Assert.Equal("0F07", Sent.Commands);
        play.Wait(1.2);
        Assert.Equal("0F07 0F07", Sent.Commands);
        play.Wait(2.4);
        PackageRegedit.Distribute(new H0F05_tagFamilyChange());
        Assert.Equal("0F07 0F07 0F07", Sent.Commands);
    });

    [Fact]
    public void Repeated_guild_invitations_count_once() => Fresh.Run(static () =>
    {
        PackageRegedit.Init();
        Sent.Begin();
        var guilds = FairyModel.Instance;
        foreach (uint guild in (uint[])[5, 5, 6]) PackageRegedit.Distribute(new H0F04_tagFamilyAskIfJoin { FamilyID = guild, LeaderID = 9 });
        Assert.Equal(2, guilds.fairyRequestRedPoint.count);
        guilds.AgreeFairyRequest(7);
        guilds.AgreeFairyRequest(6);
        Assert.Equal("0F08", Sent.Commands);
    });

    [Fact]
    public void The_invitation_of_a_guild_that_no_longer_exists_disappears_when_it_is_accepted() => Fresh.Run(static () =>
    {
        PackageRegedit.Init();
        SysInfoConfig.Init(true);
        Sent.Begin();
        var guilds = FairyModel.Instance;
        foreach (uint guild in (uint[])[5, 6]) PackageRegedit.Distribute(new H0F04_tagFamilyAskIfJoin { FamilyID = guild, LeaderID = 9 });
        guilds.AgreeFairyRequest(6);
        PackageRegedit.Distribute(new H0212_tagNotifyCode { Msg = "Guild_InvitationOver" });
        Assert.Equal([5], guilds.fairyRequestDict.Keys);
    });
}
