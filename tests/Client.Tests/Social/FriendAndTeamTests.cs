using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Social;

/// <summary>The server's rules for friends, chats and teams.</summary>
public class FriendAndTeamTests
{
    const uint MeiId = 9101, SuQingId = 9001;

    static string Friends(TestWorld world, Hero hero) =>
        string.Join(' ', world.World.Accounts.Heroes.Where(one =>
        PracticeWorld.Features.Friends.IsInList(hero, GroupType.Friend, one.ID)).Select(one => one.Name));

    [Fact]
    public void A_friendship_must_be_accepted()
    {
        using var world = new TestWorld();
        var ben = world.Add("Ben");
        world.Ask(new CB303_tagCGJoinFriendAnswer { TagID = world.Hero.ID, Answer = 1 }, ben);
        Assert.Equal("", Friends(world, ben));
        world.Ask(new CB301_tagCGAddFriend { TagName = "", TagID = ben.ID });
        Assert.Equal(world.Hero.ID, world.Last<HB303_tagGCFriendAskIfJoin>()!.AskID);
        world.Ask(new CB303_tagCGJoinFriendAnswer { TagID = world.Hero.ID, Answer = 1 }, ben);
        Assert.Equal(("Ann", "Ben"), (Friends(world, ben), Friends(world, world.Hero)));
        world.Ask(new CB304_tagCGAddBlackList { TagID = world.Hero.ID }, ben);
        Assert.Equal(("", ""), (Friends(world, ben), Friends(world, world.Hero)));
        // A player who is on the blacklist isn't told so.
        world.Ask(new C0209_tagCTalkMiFix { TalkType = 1, PlayerID = ben.ID, Content = "Please?" });
        Assert.Single(world.Sent.OfType<H0206_tagTalkMi>());
    }

    [Fact]
    public void Players_found_by_name_are_not_recommended_next_time() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome();
        var model = FriendsModel.Instance;
        bool Lists(bool several) => player.Sees(() => model.GetRecommendDict().Count > 1 == several, 5);
        for (int time = 0; time < 2; time++)
        {
            WindowCenter.Instance.Open<AddFriendWin>();
            player.Play.Wait(1);
            if (time == 0) model.OnSendCA9A3_tagCGQueryRecommendFriends();
            Assert.True(Lists(several: true));
            player.Play.Type("inputField", "Mei").Key(Key.Enter);
            Assert.True(Lists(several: false));
            WindowCenter.Instance.Close<AddFriendWin>();
            player.Play.Wait(1);
        }
    });

    [Fact]
    public void Joining_a_team_needs_an_invitation_or_a_permission()
    {
        using var world = new TestWorld();
        var (ben, cy) = (world.Add("Ben"), world.Add("Cy", level: 3));
        string Team() => string.Join(' ',
            world.Get<Teams>().GetTeam(world.Hero.ID)?.Members.Select(id => world.World.Accounts.Heroes.First(one => one.ID == id).Name) ?? []);
        world.Ask(new CB901_tagCGCreateTeam { TagMapID = 31080, ReqMinLV = 15, ReqMaxLV = 100 });
        world.Ask(new C0903_tagCTeamReq { PlayerID = world.Hero.ID, Type = 1 }, ben);
        Assert.Equal("Ann", Team());
        world.Ask(new CB902_tagCGInvitePlayerJoinTeam { PlayerID = ben.ID });
        world.Ask(new C0903_tagCTeamReq { PlayerID = world.Hero.ID, Type = 1 }, ben);
        Assert.Equal(("Ann Ben", 2), (Team(), world.Last<HB902_tagGCTeamMemberInfo>()!.MemberList.Length));
        // Cy's level is too low for the team. Only the captain can remove members or hand over the lead.
        world.Ask(new C0909_tagCRequestJoinTeam { PlayerID = ben.ID }, cy);
        world.Ask(new C0902_tagCLeaderKickPlayer { PlayerID = world.Hero.ID }, ben);
        Assert.Equal("Ann Ben", Team());
        world.Ask(new C0906_tagCTeamChangeMemberState { PlayerID = ben.ID, MemberLV = 2 });
        Assert.Equal("Ben Ann", Team());
        world.Ask(new C0907_tagCLeaveTeam(), ben);
        world.Ask(new C0907_tagCLeaveTeam());
        Assert.Equal("", Team());
    }

    // A simulated player goes to dungeons, but has joined somebody else before he could answer.
    [Fact]
    public void An_invited_player_answers_even_if_he_can_no_longer_come()
    {
        using var world = new TestWorld();
        var (ben, guest) = (world.Add("Ben"), PlayerDirectory.Adventurers[0].Id);
        foreach (var host in (Hero[])[ben, world.Hero])
        {
            world.Ask(new CB901_tagCGCreateTeam { TagMapID = 31080, ReqMinLV = 1, ReqMaxLV = 100 }, host);
            world.Ask(new CB902_tagCGInvitePlayerJoinTeam { PlayerID = guest }, host);
        }
        world.Wait(3);
        Assert.Contains(guest, world.Get<Teams>().GetTeam(ben)!.Members);
        Assert.Single(world.Sent, static one => one is H0212_tagNotifyCode { Msg: "Team_Refused" });
    }

    [Fact]
    public void A_team_enters_a_dungeon_together_or_not_at_all()
    {
        using var world = new TestWorld();
        var ben = world.Add("Ben");
        world.Ask(new CB901_tagCGCreateTeam { TagMapID = 31080, ReqMinLV = 15, ReqMaxLV = 100 });
        world.Ask(new CB902_tagCGInvitePlayerJoinTeam { PlayerID = ben.ID });
        world.Ask(new C0903_tagCTeamReq { PlayerID = world.Hero.ID, Type = 1 }, ben);
        world.Ask(new C0321_tagCEnterFbGameEvent { MapID = 31080 }, ben);
        Assert.Null(world.Last<HB911_tagGCTeamEnterFBPrepare>());
        world.Ask(new C0321_tagCEnterFbGameEvent { MapID = 31080 });
        Assert.Equal("1 0", string.Join(' ', world.Last<HB911_tagGCTeamEnterFBPrepare>()!.MemStateList.Select(one => one.PrepareState)));
        int Entered() => world.Sent.OfType<HA320_tagMCPlayerFBInfoData>().Count(static told =>
            told.FBDataList.Any(static one => one is { FBID: 31080, EnterCnt: 1 }));
        world.Ask(new CB909_tagCGTeamMemberPrepare { PrepareState = 2 }, ben);
        Assert.Equal(0, Entered());
        Assert.Equal("Team_NotYet", world.Last<H0212_tagNotifyCode>()?.Msg);
        world.Ask(new C0321_tagCEnterFbGameEvent { MapID = 31080 });
        world.Ask(new CB909_tagCGTeamMemberPrepare { PrepareState = 2 });
        Assert.Equal("Team_CalledOff", world.Last<H0212_tagNotifyCode>()?.Msg);
        world.Ask(new C0321_tagCEnterFbGameEvent { MapID = 31080 });
        world.Ask(new CB909_tagCGTeamMemberPrepare { PrepareState = 1 }, ben);
        Assert.Equal(2, Entered());
    }

    static Hero EnterTrialWithFriend(TestWorld world)
    {
        var ben = world.Add("Ben", 70);
        world.Ask(new CB901_tagCGCreateTeam { TagMapID = MapIds.Trial, ReqMinLV = 62, ReqMaxLV = 100 });
        world.Ask(new CB902_tagCGInvitePlayerJoinTeam { PlayerID = ben.ID });
        world.Ask(new C0903_tagCTeamReq { PlayerID = world.Hero.ID, Type = 1 }, ben);
        world.Ask(new C0321_tagCEnterFbGameEvent { MapID = MapIds.Trial });
        world.Ask(new CB909_tagCGTeamMemberPrepare { PrepareState = 1 }, ben);
        var door = PracticeWorld.Place.SpawnPoint((ushort)PracticeWorld.Features.Dungeons.FindConfig(MapIds.Trial, 0)!.MapID);
        foreach (var hero in (Hero[])[world.Hero, ben])
            world.Do(() =>
            {
                (hero.IsInWorld, hero.MapID, hero.InstanceId, hero.X, hero.Y) = (true, door.Map, 1, door.CellX, door.CellY);
                world.Get<PracticeWorld.Features.Dungeons>().OnMapEntered(hero);
            });
        world.Wait(6);
        return ben;
    }

    /// <summary>The world closes during a trial, so nobody can rejoin the fight. Both heroes get their visit back.</summary>
    [Fact]
    public void A_team_that_is_disconnected_gets_its_visits_back()
    {
        using var world = new TestWorld(level: 70);
        Hero[] team = [EnterTrialWithFriend(world), world.Hero];
        int[] CountVisits() => [.. team.Select(static hero => PracticeWorld.Features.Dungeons.GetEnteredToday(hero, MapIds.Trial))];
        Assert.Equal([1, 1], CountVisits());
        foreach (var hero in team) world.Do(() => world.Get<PracticeWorld.Features.Dungeons>().OnDisconnected(hero));
        Assert.Equal([0, 0], CountVisits());
    }

    /// <summary>A trial that was completed in a team counts for every member.</summary>
    [Theory, InlineData(false, false), InlineData(true, false), InlineData(true, true)]
    public void A_trial_can_be_completed_in_a_team(bool isCutOff, bool isBack)
    {
        using var world = new TestWorld(level: 70);
        var ben = EnterTrialWithFriend(world);
        // Ben's connection breaks just before the last blow: he has won all the same, and reads it in a mail.
        if (isCutOff) world.Do(() =>
        {
            (ben.IsInWorld, ben.OnSent) = (false, null);
            world.Get<PracticeWorld.Features.Dungeons>().OnDisconnected(ben);
            if (isBack) (ben.IsInWorld, ben.OnSent) = (true, world.Sent.Add);
        });
        world.Do(() => { world.Sent.Clear(); world.Get<Monsters>().KillAround(world.Hero); });
        world.Wait(0.1);
        if (isCutOff)
        {
            Assert.Contains(ben.Saved<Mail.Mailbox>().Mails, static letter => letter.HasAttachments && letter.Text.Contains("SecondTry"));
            Assert.Equal(1, PracticeWorld.Features.Dungeons.GetEnteredToday(ben, MapIds.Trial));
            // The result is only for those who are inside. Elsewhere its window would never close.
            Assert.Single(world.Sent.OfType<H0320_tagFBEnd>());
            return;
        }
        Assert.Equal(2, world.Sent.OfType<H0320_tagFBEnd>().Count(static told => told.Msg.Contains("\"isPass\":1")));
        // For the invited member it also counts towards the daily quest for helping others.
        const int helped = 29;
        Assert.Equal((0, 1), (DailyQuests.GetDoneCount(world.Hero, helped), DailyQuests.GetDoneCount(ben, helped)));
    }

    [Fact]
    public void Recent_chat_lines_are_sent_at_login()
    {
        using var world = new TestWorld();
        world.Ask(new C0201_tagCTalkGong { Content = "Anybody there?" });
        world.Ask(new C0201_tagCTalkGong { Content = "Wolves!<i>" });
        for (int i = 0; i < 40; i++) world.Ask(new C0201_tagCTalkGong { Content = $"{i}" });
        world.Do(() => { world.Sent.Clear(); world.World.ForEachFeature(feature => feature.OnLogin(world.Hero)); });
        var lines = world.Last<HB311_tagGCTalkCache>()!.InfoList;
        Assert.Equal(("Anybody there?", 9), (lines[0].Content, lines.Length));
    }

    [Fact]
    public void Players_in_another_copy_of_a_dungeon_are_not_nearby()
    {
        using var world = new TestWorld();
        var ben = world.Add("Ben");
        int CountListeners()
        {
            world.Ask(new C0207_tagCTalkArea { Content = "Psst" });
            return world.Sent.OfType<H0207_tagTalkArea>().Count();
        }
        Assert.Equal(2, CountListeners());
        (world.Hero.InstanceId, ben.InstanceId) = (1, 2);
        Assert.Equal(1, CountListeners());
    }

    // While a hero changes maps he is still a captain, a friend and a guild member, and receives their records.
    [Fact]
    public void A_hero_who_changes_maps_still_receives_social_records()
    {
        using var world = new TestWorld();
        var (ann, ben) = (world.Hero, world.Add("Ben"));
        world.Ask(new CB901_tagCGCreateTeam { TagMapID = 31080, ReqMinLV = 15, ReqMaxLV = 100 });
        world.Ask(new CB902_tagCGInvitePlayerJoinTeam { PlayerID = ben.ID });
        ann.IsInWorld = false;
        world.Ask(new C0903_tagCTeamReq { PlayerID = ann.ID, Type = 1 }, ben);
        Assert.Equal(ann.ID, world.Get<Teams>().GetTeam(ann)!.Members[0]);
        Assert.Equal(2, world.Sent.OfType<HB902_tagGCTeamMemberInfo>().Count());
        world.Ask(new C0209_tagCTalkMiFix { TalkType = 1, PlayerID = ann.ID, Content = "Where are you?" }, ben);
        Assert.Equal(2, world.Sent.OfType<H0206_tagTalkMi>().Count());
        world.Do(world.Sent.Clear);
        world.Clock.Move(86400);
        for (int i = 0; i < 200 && world.Last<HA005_tagOpenServerDay>() is null; i++) { Thread.Sleep(5); world.Do(static () => { }); }
        world.Do(() => Assert.Equal(2, world.Sent.OfType<HA005_tagOpenServerDay>().Count()));
    }

    [Fact]
    public void A_disconnected_captain_keeps_the_lead_for_a_while()
    {
        using var world = new TestWorld();
        var (ann, ben) = (world.Hero, world.Add("Ben"));
        uint Captain() => world.Get<Teams>().GetTeam(ben)!.Members[0];
        void Disconnect() => world.Do(() => { world.World.ForEachFeature(feature => feature.OnDisconnected(ann)); (ann.IsInWorld, ann.OnSent) = (false, null); });
        void Reconnect() => world.Do(() => { (ann.IsInWorld, ann.OnSent) = (true, world.Sent.Add); world.World.ForEachFeature(feature => feature.OnMapEntered(ann)); });
        world.Ask(new CB901_tagCGCreateTeam { TagMapID = 31080, ReqMinLV = 15, ReqMaxLV = 100 });
        world.Ask(new CB902_tagCGInvitePlayerJoinTeam { PlayerID = ben.ID });
        world.Ask(new C0903_tagCTeamReq { PlayerID = ann.ID, Type = 1 }, ben);
        Disconnect();
        world.Wait(100);
        Reconnect();
        Disconnect();
        world.Wait(100);
        Assert.Equal(ann.ID, Captain());
        world.Wait(100);
        Assert.Equal(ben.ID, Captain());
    }

    [Fact]
    public void A_removed_member_is_informed_at_his_next_login()
    {
        using var world = new TestWorld();
        world.Do(() => { world.Sent.Clear(); world.World.ForEachFeature(feature => feature.OnLogin(world.Hero)); });
        Assert.NotNull(world.Last<H0905_tagTeamClear>());
        Assert.Equal("", world.Last<H0430_tagPlayerInFamilyInfoRefresh>()!.FamilyName);
    }

    [Fact]
    public void Only_invited_members_enter_the_dungeon()
    {
        using var world = new TestWorld();
        var (ben, cy, dee) = (world.Add("Ben"), world.Add("Cy"), world.Add("Dee"));
        world.Ask(new CB901_tagCGCreateTeam { TagMapID = 31080, ReqMinLV = 15, ReqMaxLV = 100 });
        foreach (var hero in new[] { ben, cy, dee }) world.Ask(new CB902_tagCGInvitePlayerJoinTeam { PlayerID = hero.ID });
        world.Ask(new C0903_tagCTeamReq { PlayerID = world.Hero.ID, Type = 1 }, ben);
        world.Ask(new C0903_tagCTeamReq { PlayerID = world.Hero.ID, Type = 1 }, cy);
        world.Ask(new C0321_tagCEnterFbGameEvent { MapID = 31080 });
        // A member who leaves ends the ready check for all.
        world.Ask(new C0907_tagCLeaveTeam(), cy);
        Assert.Equal(1, world.Sent.OfType<HB911_tagGCTeamEnterFBPrepare>().First().IsPrepareErr);
        world.Ask(new C0321_tagCEnterFbGameEvent { MapID = 31080 });
        world.Ask(new C0903_tagCTeamReq { PlayerID = world.Hero.ID, Type = 1 }, dee);
        world.Ask(new CB909_tagCGTeamMemberPrepare { PrepareState = 1 }, ben);
        Assert.Equal("1 1 0", string.Join(' ',
            new[] { world.Hero, ben, dee }.Select(static one => PracticeWorld.Features.Dungeons.GetEnteredToday(one, 31080))));
    }
}
