using Vexal.UI;

namespace Client.Tests.Social;

public class TeamTests
{
    static readonly List<string> events = [];

    static TeamModel Team()
    {
        PackageRegedit.Init();
        SysInfoConfig.Init(true);
        PlayerDatas.Instance.baseData.PlayerID = 1;
        var team = TeamModel.Instance;
        team.teammateLeaveEvent += static id => events.Add($"left {id}");
        team.teammateOnOffLineEvent += static id => events.Add($"line {id}");
        team.teammateChangeMapEvent += static id => events.Add($"map {id}");
        team.myTeam.teamId = 30;
        team.myTeam.UpdateMembers([new() { id = 1, mateName = "Ann" }, new() { id = 2, mateName = "Ben", isCaptainer = true }]);
        return team;
    }

    [Fact]
    public void The_team_follows_the_servers_records() => Fresh.Run(static () =>
    {
        var team = Team();
        Assert.Equal((30, 1, false), (team.myTeam.teamId, team.myTeam.GetIndexOfMember(1), team.myTeam.iamCaptainer));
        PackageRegedit.Distribute(new H0912_tagTeamMemberLoginInfo { PlayerID = 2, Type = 1 });
        PackageRegedit.Distribute(new H0913_tagTeamMemberChangeMap { PlayerID = 2, MapID = 10010, LineID = 3 });
        PackageRegedit.Distribute(new H0912_tagTeamMemberLoginInfo { PlayerID = 8 });
        Assert.True(team.myTeam.TryGetMemberByPlayerId(2, out var ben) && ben is { online: true, mapId: 10010, lineId: 3 });

        var mate = GAMgr.Instance.RequestPlayer<GA_Player>(2, E_ActorGroup.Player);
        mate.ActorInfo.teamID = 30;
        PackageRegedit.Distribute(new H0906_tagPlayerLeaveTeamMsg { PlayerID = 1, Reason = 1, socketType = ServerType.CrossSever });
        Assert.True(team.myTeam.inTeam);
        PackageRegedit.Distribute(new H0906_tagPlayerLeaveTeamMsg { PlayerID = 2 });
        PackageRegedit.Distribute(new H0906_tagPlayerLeaveTeamMsg { PlayerID = 1, Reason = 1 });
        Assert.Equal((0u, 0, 0, RedPointState.None),
            (mate.ActorInfo.teamID, team.myTeam.teamId, team.myTeam.memberCount, team.memberCountRedpoint.state));
        Assert.Equal("line 2 map 2 line 8 left 2 left 1", string.Join(' ', events));
    });

    /// <summary>A team's dungeon can be selected from the lowest level that may enter it.</summary>
    [Fact]
    public void Team_dungeons_can_be_selected_from_their_level_on() => Fresh.Run(static () =>
    {
        foreach (var table in TableList.All) TableClass.Find(table)?.Init(true);
        static string GetUnlockedDungeons(int level)
        {
            PlayerDatas.Instance.baseData.LV = (ushort)level;
            (int Map, int Line)[] aims = [(TeamMission.NONE_MISSION, -1), (31080, 0), (31190, 0), (31190, 1)];
            return string.Join(' ', aims.Where(static aim => TeamModel.Instance.IsMissionUnLock(aim.Map, aim.Line))
                .Select(static aim => $"{aim.Map}/{aim.Line}"));
        }
        int[] from = [DungeonConfig.Get(310800)!.LVLimitMin, DungeonConfig.Get(311900)!.LVLimitMin, DungeonConfig.Get(311901)!.LVLimitMin];
        Assert.Equal(["0/-1", "0/-1 31080/0", "0/-1 31080/0", "0/-1 31080/0 31190/0", "0/-1 31080/0 31190/0", "0/-1 31080/0 31190/0 31190/1"],
            from.SelectMany(static level => new[] { GetUnlockedDungeons(level - 1), GetUnlockedDungeons(level) }));
    });

    /// <summary>The call of a captain also invites some players directly, from the level of his dungeon on.</summary>
    [Fact]
    public void Players_can_be_called_to_every_team_dungeon() => Fresh.Run(static () =>
    {
        foreach (var table in TableList.All) TableClass.Find(table)?.Init(true);
        var levels = RecordReading.TryParse(FuncConfigConfig.Get("TeamWorldCall")!.Numerical1)!;
        foreach (var target in TeamTargetConfig.GetValues())
            foreach (int line in target.TeamTargetUseLineID)
            {
                var dungeon = DungeonConfig.Get(DungeonModel.Instance.GetDungeonId(target.DataMapID, line))!;
                Assert.Equal((dungeon.ID, dungeon.LVLimitMin), (dungeon.ID, (int?)levels[$"{dungeon.ID}"]?[0]));
            }
    });

    /// <summary>The window that offers a missing ticket names its price, and the store must sell it for that.</summary>
    [Fact]
    public void A_captain_can_buy_the_ticket_that_he_lacks() => Fresh.Run(static () =>
    {
        foreach (var table in TableList.All) TableClass.Find(table)?.Init(true);
        var grove = DungeonConfig.Get(310800)!;
        Assert.Equal(grove.TicketPrice, StoreConfig.GetStoreCfg(grove.TicketID, (int)Money.Diamonds, 0)?.MoneyNumber);
    });

    /// <summary>A new member is announced, but not the whole team at each login.</summary>
    [Fact]
    public void A_login_announces_no_team_members() => Fresh.Run(static () =>
    {
        PackageRegedit.Init();
        SysInfoConfig.Init(true);
        static int CountNotices(params uint[] members)
        {
            PackageRegedit.Distribute(new HB902_tagGCTeamMemberInfo { TeamID = 1,
                MemberList = Array.ConvertAll(members, static id => new HB902_tagGCTeamMemberInfo.tagMember { PlayerID = id, Name = $"{id}" }) });
            return ChatCtrl.Inst.GetChatInfo(ChatInfoType.System)?.Count ?? 0;
        }
        Assert.Equal((0, 1), (CountNotices(5, 6), CountNotices(5, 6, 7)));
    });

    [Fact]
    public void The_team_panel_follows_levels_and_connections() => Fresh.Run(static () =>
    {
        const uint mei = 9101;
        using var player = Player.AtHome();
        var hero = PlayerDatas.Instance.hero!.ActorInfo;
        PackageRegedit.Distribute(new HB902_tagGCTeamMemberInfo
        {
            TeamID = 1, MemberList = [new() { PlayerID = mei, LV = 40, PlayerState = 1 }, new() { PlayerID = 7, LV = 34, PlayerState = 1 }],
        });
        player.Play.Wait(1);
        // The player has opened the actions for a member. They stay open when the member's level changes.
        UITestDriver.Find("m_Interact")!.Get<PressButton>()!.Clicked.Raise();
        PackageRegedit.Distribute(new HB905_tagGCTeamMemberRefreshProperty { PlayerID = mei, RefreshType = (byte)PlayerDataType.LV, Value = 40 });
        Assert.NotNull(UITestDriver.Find("m_ViewBaseInfo"));
        WindowCenter.Instance.Close("TeamFrameWin");
        player.Play.Wait(1).Click("TeamTab");
        PackageRegedit.Distribute(new HB905_tagGCTeamMemberRefreshProperty { PlayerID = mei, RefreshType = (byte)PlayerDataType.LV, Value = 41 });
        Assert.NotNull(UITestDriver.Find("Lv. 41"));
        PackageRegedit.Distribute(new H0912_tagTeamMemberLoginInfo { PlayerID = mei });
        Assert.NotNull(UITestDriver.Find(Language.Get("MainInterface_Away")));
        // The server sends this after a reconnect if the hero has lost his team meanwhile.
        Assert.Equal(1u, hero.teamID);
        PackageRegedit.Distribute(new H0905_tagTeamClear());
        Assert.Equal(0u, hero.teamID);
    });

    [Fact]
    public void Only_a_member_who_was_too_slow_is_told_that_time_is_over() => Fresh.Run(static () =>
    {
        const uint mei = 9101, bao = 9102;
        using var player = Player.AtHome();
        uint own = PlayerDatas.Instance.PlayerId;
        PackageRegedit.Distribute(new HB902_tagGCTeamMemberInfo
        {
            TeamID = 1, MemberList = [new() { PlayerID = mei }, new() { PlayerID = own }, new() { PlayerID = bao }],
        });
        void SendStates(byte ofBao) => PackageRegedit.Distribute(new HB911_tagGCTeamEnterFBPrepare
        {
            TagMapID = 31080,
            MemStateList = [new() { PlayerID = mei, PrepareState = 1 }, new() { PlayerID = own }, new() { PlayerID = bao, PrepareState = ofBao }],
        });
        static bool IsTold() => ScreenProbe.Find("Not everybody was ready") is not null;
        SendStates(0);
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<TeamPrepareWin>(), 3));
        player.Play.Wait(2);
        SendStates(2);
        Assert.False(player.Sees(IsTold, 2));
        SendStates(0);
        Assert.True(player.Sees(IsTold, 20));
    });

    [Fact]
    public void The_list_can_show_the_teams_of_all_lines_again() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(120);
        WindowCenter.Instance.Open<TeamFrameWin>();
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<TeamListWin>(), 5));
        var halls = TeamTargetConfig.Get(MapIds.KylinHalls)!.FBName;
        int GetLineAfterPress(string entry)
        {
            player.Play.Wait(1).Click(entry).Wait(1);
            return TeamModel.Instance.currentMission.mapEx;
        }
        Assert.Equal([TeamTargets.Any, 1, TeamTargets.Any], [GetLineAfterPress(halls), GetLineAfterPress(halls + " II"), GetLineAfterPress(halls)]);
    });

    [Fact]
    public void Inviting_the_guild_invites_no_friends() => Fresh.Run(static () =>
    {
        var team = Team();
        Sent.Begin();
        team.invites.Add(new(5, "Eve", 1, 1, 0, 30));
        team.InvitePlayers(TeamInviteType.Fairy);
        Assert.Empty(team.invites);
    });

    [Fact]
    public void Inviting_an_offline_player_founds_no_team() => Fresh.Run(static () =>
    {
        const int ben = 800;
        using var player = Player.AtHome(40);
        player.World.RunAndWait(() => player.World.Accounts.GetOrCreate("Ben").Hero = new() { ID = ben, Name = "Ben", Job = 1, Level = 40 });
        PlayerDetails.ShowPlayerDetails(ben);
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<PlayerDetailWin>(), 5));
        player.Play.Wait(0.5).Click(Language.Get("PlayerDetail_InviteTeam")).Wait(1);
        Assert.False(TeamModel.Instance.myTeam.inTeam);
    });

    /// <summary>On a slow line the last member has joined before the captain cancels the search, but his client doesn't know yet.</summary>
    [Fact]
    public void A_captain_who_has_cancelled_the_search_is_not_led_into_the_dungeon() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(60);
        var (teams, hero) = (TeamModel.Instance, player.World.Heroes.First());
        teams.RequestAutoMatchTeam(new TeamMission(MapIds.FairyLand, 0));
        Assert.True(player.Sees(() => teams is { isMatching: true, myTeam.memberCount: 3 }));
        player.World.Faults.Delay = 1;
        Assert.True(player.Sees(() => player.World.Get<PracticeWorld.Features.Teams>().GetTeam(hero)!.IsFull));
        teams.RequestCancelAutoMatchTeam();
        Assert.False(player.Sees(static () => WindowCenter.Instance.IsOpen<TeamPrepareWin>(), 4));
        Assert.True(teams.myTeam.isFull);
    });

    // The answer comes some seconds later. The player may look at something else while the notice is on the screen.
    [Fact]
    public void A_refused_invitation_is_also_in_the_chat() => Fresh.Run(static () =>
    {
        Team();
        StageLoad.Instance.currentStage = new TreeObject("Stage").Add<DungeonStage>();
        PackageRegedit.Distribute(new H0212_tagNotifyCode { Msg = "Team_Refused", Pars = [new() { Len = 3, Msg = "Eve" }] });
        Assert.Equal(["Eve"], ChatCtrl.Inst.GetChatInfo(ChatInfoType.System)?.Single().infoList);
    });

    [Fact]
    public void Only_an_existing_invitation_can_be_accepted() => Fresh.Run(static () =>
    {
        var team = Team();
        Sent.Begin();
        team.invitations.AddRange([new(5, "Eve"), new(6, "Fay")]);
        team.RequestAcceptInvitation(4);
        Assert.Equal("", Sent.Commands);
        team.RequestAcceptInvitation(5);
        team.RequestRejectInvitation(4);
        Assert.Equal(("0903 0903", 6, RedPointState.Simple), (Sent.Commands, team.invitations.Single().playerId, team.invitationRedpoint.state));
    });

    /// <summary>The hero is asked whether he leaves his team for Fay's. He reads until Fay has joined his own.</summary>
    [Fact]
    public void A_late_yes_does_not_lead_out_of_the_team_that_the_player_wants_to_join() => Fresh.Run(static () =>
    {
        var team = Team();
        team.ApplyLeavingOwnTeam(6);
        team.myTeam.UpdateMembers([new() { id = 1, mateName = "Ann" }, new() { id = 6, mateName = "Fay" }]);
        Sent.Begin();
        ConfirmCancel.OnPopConfirmClickEvent!(true);
        Assert.Equal("", Sent.Commands);
        team.myTeam.UpdateMembers([new() { id = 1, mateName = "Ann" }, new() { id = 2, mateName = "Ben" }]);
        ConfirmCancel.OnPopConfirmClickEvent(true);
        Assert.Equal("0907 0909", Sent.Commands);
    });

    /// <summary>Fay has invited the hero and applied to his team. Then she has accepted his own invitation.</summary>
    [Fact]
    public void Requests_of_a_player_are_settled_when_he_is_in_the_team() => Fresh.Run(static () =>
    {
        var team = Team();
        team.invitations.Add(new(6, "Fay"));
        PackageRegedit.Distribute(new HB907_tagGCRequestJoinTeam { PlayerID = 6, Name = "Fay" });
        Assert.Equal(RedPointState.Simple, team.applicationRedpoint.state);
        PackageRegedit.Distribute(new HB902_tagGCTeamMemberInfo { TeamID = 30,
            MemberList = [new() { PlayerID = 1, Name = "Ann", MemberLV = 2 }, new() { PlayerID = 6, Name = "Fay" }] });
        Assert.Equal((0, 0, RedPointState.None), (team.invitations.Count, team.applications.Count, team.applicationRedpoint.state));
    });

    // A player who calls his guild to a dungeon gets a team, which a simulated member joins. Without a guild nothing happens.
    [Fact]
    public void Guild_members_answer_a_call_for_a_dungeon() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(110);
        var (guilds, teams) = (world.Get<PracticeWorld.Features.Guilds>(), world.Get<PracticeWorld.Features.Teams>());
        world.Ask(new CB011_tagCMRequestAssistTeamFB { MapID = MapIds.HazyIncident });
        Assert.Null(teams.GetTeam(world.Hero));
        world.Do(() => guilds.AddHero(world.Hero, guilds.All[0], PracticeWorld.Features.GuildData.MemberDuty));
        world.Ask(new CB011_tagCMRequestAssistTeamFB { MapID = MapIds.HazyIncident });
        world.Wait(5);
        Assert.Equal(((uint)MapIds.HazyIncident, 2), (teams.GetTeam(world.Hero)!.DungeonMap, teams.GetTeam(world.Hero)!.Members.Count));
    });
}
