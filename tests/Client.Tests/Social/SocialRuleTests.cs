using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;
using Bags = PracticeWorld.Features.Packs;

namespace Client.Tests.Social;

/// <summary>The server's rules for what heroes can do with each other: friends, chat, teams, mails and rankings.</summary>
public class SocialRuleTests
{
    const int HornId = 9101, DiamondId = 2101, PotionId = 3003, RenameCardId = 953, FairyLandMap = 31080;

    static int CountSent<T>(TestWorld world) where T : GameNetPackBasic => world.Sent.OfType<T>().Count();

    static void Befriend(TestWorld world, Hero who)
    {
        world.Ask(new CB301_tagCGAddFriend { TagName = "", TagID = who.ID });
        world.Ask(new CB303_tagCGJoinFriendAnswer { TagID = world.Hero.ID, Answer = 1 }, who);
    }

    static void CreateTeam(TestWorld world, ushort from = 15, ushort to = 100) =>
        world.Ask(new CB901_tagCGCreateTeam { TagMapID = FairyLandMap, ReqMinLV = from, ReqMaxLV = to });

    static Hero AddMember(TestWorld world, string name, ushort level = 30)
    {
        var hero = world.Add(name, level);
        world.Ask(new CB902_tagCGInvitePlayerJoinTeam { PlayerID = hero.ID });
        world.Ask(new C0903_tagCTeamReq { PlayerID = world.Hero.ID, Type = 1 }, hero);
        return hero;
    }

    static void Disconnect(TestWorld world, Hero who) => world.Do(() =>
    {
        who.IsInWorld = false;
        world.World.ForEachFeature(feature => feature.OnDisconnected(who));
    });

    static void Reconnect(TestWorld world, Hero who) => world.Do(() =>
    {
        world.World.ForEachFeature(feature => feature.OnLogin(who));
        who.IsInWorld = true;
        world.World.ForEachFeature(feature => feature.OnMapEntered(who));
    });

    static int Members(TestWorld world) => world.Get<Teams>().GetTeam(world.Hero.ID)?.Members.Count ?? 0;

    [Fact]
    public void Friends_and_chat_follow_the_rules() => Trial.RunAll(
        new("a simulated player has the realm of his level", 60, static world =>
            world.Get<PlayerDirectory>().Find(Travellers.All[0].ID, world.Hero)!.Value.Realm is 6 or 7, true),
        new("a full list of friends takes nobody", 30, static world =>
        {
            var (most, list) = (int.Parse(ServerTables<FuncConfigConfig>.Get("FriendMaxCnt")!.Numerical1!),
                world.Hero.Saved<Friends.Contacts>().Groups.GetOrAdd(GroupType.Friend));
            for (uint i = 1; i < most; i++) list[90000 + i] = i;
            var (ben, cy) = (world.Add("Ben"), world.Add("Cy"));
            Befriend(world, ben);
            Befriend(world, cy);
            return (list.ContainsKey(ben.ID), list.ContainsKey(cy.ID));
        }, (true, false)),
        new("who is not heard does not ask for friendship either", 30, static world =>
        {
            var ben = world.Add("Ben");
            world.Ask(new CB304_tagCGAddBlackList { TagID = world.Hero.ID }, ben);
            world.Ask(new CB301_tagCGAddFriend { TagName = "", TagID = ben.ID });
            return CountSent<HB303_tagGCFriendAskIfJoin>(world);
        }, 0),
        new("who is not heard any more cannot say yes to an old question", 30, static world =>
        {
            var ben = world.Add("Ben");
            world.Ask(new CB301_tagCGAddFriend { TagName = "", TagID = ben.ID });
            world.Ask(new CB304_tagCGAddBlackList { TagID = ben.ID });
            world.Ask(new CB303_tagCGJoinFriendAnswer { TagID = world.Hero.ID, Answer = 1 }, ben);
            return Friends.IsInList(world.Hero, GroupType.Friend, ben.ID);
        }, false),
        new("a simulated player who is blocked before he answers a friend request doesn't become a friend", 30, static world =>
        {
            uint traveller = Travellers.All[0].ID;
            world.Ask(new CB301_tagCGAddFriend { TagName = "", TagID = traveller });
            world.Ask(new CB304_tagCGAddBlackList { TagID = traveller });
            world.Wait(5);
            return (Friends.IsInList(world.Hero, GroupType.Friend, traveller), Friends.IsInList(world.Hero, GroupType.Balcklist, traveller));
        }, (false, true)),
        new("a blocked player who becomes a friend is no longer blocked", 30, static world =>
        {
            var ben = world.Add("Ben");
            world.Ask(new CB304_tagCGAddBlackList { TagID = ben.ID });
            Befriend(world, ben);
            world.Ask(new C0209_tagCTalkMiFix { TalkType = 1, PlayerID = world.Hero.ID, Content = "Thanks!" }, ben);
            return CountSent<H0206_tagTalkMi>(world);
        }, 2),
        new("friends, teammates and guild members see a new name", 30, static world =>
        {
            CreateTeam(world);
            var ben = AddMember(world, "Ben");
            Befriend(world, ben);
            world.Do(() => world.Get<Guilds>().AddHero(ben, world.Get<Guilds>().All[0]));
            world.Do(() => world.Get<Bags>().TryAdd(ben, RenameCardId));
            world.Ask(new CA122_tagUpdatePlayerName { NewName = "Benno" }, ben);
            return (world.Last<HB305_tagGCSocialName>()?.Name, world.Last<HB902_tagGCTeamMemberInfo>()?.MemberList[1].Name,
                world.Last<H0F03_tagRoleFamilyInfo>()?.Member[^1].Name);
        }, ("Benno", "Benno", "Benno")),
        new("friends, teammates and guild members see a new realm", 30, static world =>
        {
            CreateTeam(world);
            var ben = AddMember(world, "Ben");
            Befriend(world, ben);
            world.Do(() => world.Get<Guilds>().AddHero(ben, world.Get<Guilds>().All[0]));
            world.Do(() => { world.Sent.Clear(); world.Get<Realms>().SetRealm(ben, 5); });
            return (world.Last<HB307_tagGCSocialRefreshType>()?.Value, world.Last<HB902_tagGCTeamMemberInfo>()?.MemberList[1].RealmLV,
                world.Last<H0F03_tagRoleFamilyInfo>()?.Member[^1].OfficialRank);
        }, ((uint?)5, (ushort?)5, (byte?)5)),
        new("a friend request that waits for an answer shows the new level", 30, static world =>
        {
            var ben = world.Add("Ben");
            world.Ask(new CB301_tagCGAddFriend { TagName = "", TagID = world.Hero.ID }, ben);
            world.Do(() =>
            {
                world.Sent.Clear();
                world.Get<Experience>().AddExp(ben, (uint)ServerTables<PlayerLVConfig>.Get(ben.Level)!.EXP2);
            });
            return world.Last<HB303_tagGCFriendAskIfJoin>()?.LV ?? 0;
        }, (ushort)31),
        new("a guild sees the new level of members and applicants", 60, static world =>
        {
            world.Ask(new CA404_tagCGPyCreatFamily { Name = "Larks" });
            world.Ask(new CA406_tagCGChangeFamilyAcceptJoinType { Type = 0 });
            var (ben, guild) = (world.Add("Ben", 60), world.Get<Guilds>().GetGuild(world.Hero)!);
            world.Ask(new CA602_tagCGRequesJoinFamily { AddFamilyID = guild.Id }, ben);
            void GainLevel() => world.Do(() =>
            {
                world.Sent.Clear();
                world.Get<Experience>().AddExp(ben, (uint)ServerTables<PlayerLVConfig>.Get(ben.Level)!.EXP2);
            });
            GainLevel();
            int applicantLevel = world.Last<HA401_tagGCViewFamilyRequestInfo>()?.MemberInfo[0].PlayerLV ?? 0;
            world.Ask(new CA403_tagCGJoinFamilyReply { TagPlayerID = ben.ID, IsOK = 1 });
            GainLevel();
            return (applicantLevel, CountSent<H0F05_tagFamilyChange>(world) > 0);
        }, (61, true)),
        new("a new level can raise the world level for all players", 30, static world =>
        {
            var ben = world.Add("Ben");
            world.Do(() =>
            {
                world.Sent.Clear();
                world.Get<Experience>().AddExp(ben, (uint)ServerTables<PlayerLVConfig>.Get(ben.Level)!.EXP2);
            });
            return CountSent<HA335_tagPyMCWorldAverageLv>(world);
        }, 2),
        new("a simulated friend who has come online is shown so on the next map", 30, static world =>
        {
            uint friend = world.Get<Guilds>().All.SelectMany(static guild => guild.Members).First(Guilds.IsOffline).Id;
            world.Ask(new CB301_tagCGAddFriend { TagName = "", TagID = friend });
            world.Wait(8 * 3600);
            world.Do(() => { world.Sent.Clear(); world.Get<Friends>().OnMapEntered(world.Hero); });
            return world.Last<HB304_tagGCSocialPlayers>()?.Player.Single().OnlineType ?? 0;
        }, (byte)1),
        new("a guild talks among itself, also later", 30, static world =>
        {
            var ben = world.Add("Ben");
            world.Ask(new CA404_tagCGPyCreatFamily { Name = "Larks" });
            world.Ask(new C0203_tagCTalkBang { Content = "Soup!" });
            int heard = CountSent<H0203_tagTalkBang>(world);
            world.Do(() => { world.Sent.Clear(); world.Get<Chat>().OnLogin(ben); });
            return (heard, CountSent<HB311_tagGCTalkCache>(world));
        }, (1, 0)),
        new("whoever speaks belongs to the same world as whoever hears him", 30,
            static world => new ChatUeseData("Hail", world.Hero.ID, "Ann", Chat.CreateExtras(world.Hero)).serverGroupId, 0),
        new("one horn carries one line", 30, static world =>
        {
            world.Do(() => world.Get<Bags>().TryAdd(world.Hero, HornId, 2));
            byte place = (byte)Bags.GetPack(world.Hero, PackType.Item).First(static one => one.Value.Item == HornId).Key;
            world.Ask(new CA217_tagCMPYSpeaker { ItemIndex = place, Text = "Hear!" });
            return (CountSent<HA9A3_tagGCPYSpeakerContent>(world), Bags.Count(world.Hero, HornId));
        }, (1, 1)),
        new("a bubble comes with its level", 40, static world =>
        {
            foreach (byte bubble in (byte[])[3, 4]) world.Ask(new CA230_tagCMSetChatBubbleBox { BubbleBoxType = bubble });
            return Chat.CreateExtras(world.Hero)[4..6];
        }, "03"));

    [Fact]
    public void Teams_follow_the_rules() => Trial.RunAll(
        new("nobody is the fifth", 30, static world =>
        {
            CreateTeam(world);
            foreach (var name in (string[])["Ben", "Cy", "Di", "Eve"]) AddMember(world, name);
            return Members(world);
        }, 4),
        new("a team lets in the levels that it asks for, the lowest and the highest included", 30, static world =>
        {
            CreateTeam(world, 15, 50);
            return string.Join(' ', ((ushort[])[14, 15, 50, 51]).Select(level =>
            {
                world.Ask(new C0909_tagCRequestJoinTeam { PlayerID = world.Hero.ID }, world.Add($"At{level}", level));
                return CountSent<HB907_tagGCRequestJoinTeam>(world) == 1 ? "asks" : world.Last<H0212_tagNotifyCode>()?.Msg;
            }));
        }, "Team_OtherLevels asks asks Team_OtherLevels"),
        new("only the captain calls strangers", 30, static world =>
        {
            CreateTeam(world);
            var ben = AddMember(world, "Ben");
            world.Add("Cy");
            world.Ask(new CB90A_tagCGInvitePlayerJoinTeamByLV { LVLimit = 1, InviteCnt = 3 }, ben);
            int called = CountSent<HB901_tagGCInviteJoinTeamInfo>(world);
            world.Ask(new CB90A_tagCGInvitePlayerJoinTeamByLV { LVLimit = 1, InviteCnt = 3 });
            return (called, CountSent<HB901_tagGCInviteJoinTeamInfo>(world));
        }, (0, 1)),
        new("a question outlives a broken line", 30, static world =>
        {
            CreateTeam(world);
            var ben = world.Add("Ben");
            world.Ask(new CB902_tagCGInvitePlayerJoinTeam { PlayerID = ben.ID });
            Disconnect(world, ben);
            Reconnect(world, ben);
            world.Ask(new C0903_tagCTeamReq { PlayerID = world.Hero.ID, Type = 1 }, ben);
            return Members(world);
        }, 2),
        new("two players who invite each other can still form a team", 30, static world =>
        {
            // A client that sends an invitation creates a team first.
            CreateTeam(world);
            var ben = world.Add("Ben");
            world.Ask(new CB901_tagCGCreateTeam { TagMapID = FairyLandMap, ReqMinLV = 15, ReqMaxLV = 100 }, ben);
            world.Ask(new CB902_tagCGInvitePlayerJoinTeam { PlayerID = ben.ID });
            world.Ask(new CB902_tagCGInvitePlayerJoinTeam { PlayerID = world.Hero.ID }, ben);
            world.Ask(new C0903_tagCTeamReq { PlayerID = world.Hero.ID, Type = 1 }, ben);
            world.Ask(new C0903_tagCTeamReq { PlayerID = ben.ID, Type = 1 });
            return Members(world);
        }, 2),
        new("a player whose application was accepted while he was offline is online when he comes back", 30, static world =>
        {
            CreateTeam(world);
            var ben = world.Add("Ben");
            world.Ask(new C0909_tagCRequestJoinTeam { PlayerID = world.Hero.ID }, ben);
            Disconnect(world, ben);
            world.Ask(new C090A_tagCRequestJoinTeamReply { PlayerID = ben.ID, Type = 1 });
            Reconnect(world, ben);
            return world.Last<H0912_tagTeamMemberLoginInfo>()?.Type ?? 0;
        }, (byte)1),
        // A player in a dungeon that his client simulates enters no map of the server.
        new("friends and teammates see a player online as soon as he has logged in", 30, static world =>
        {
            CreateTeam(world);
            var ben = AddMember(world, "Ben");
            Befriend(world, ben);
            Disconnect(world, ben);
            world.Do(() => world.World.ForEachFeature(feature => feature.OnLogin(ben)));
            return (world.Last<HB306_tagGCSocialOnline>()?.OnlineType ?? 0, world.Last<H0912_tagTeamMemberLoginInfo>()?.Type ?? 0);
        }, ((byte)1, (byte)1)),
        new("teammates see each other online after a restart of the server", 30, static world =>
        {
            CreateTeam(world);
            AddMember(world, "Ben");
            world.Restart();
            Reconnect(world, world.Hero);
            Reconnect(world, world.World.Accounts.Find("Ben")!.Hero!);
            return world.Last<H0912_tagTeamMemberLoginInfo>()?.Type ?? 0;
        }, (byte)1),
        new("who comes back after his team has let him go is here for the next one", 30, static world =>
        {
            CreateTeam(world, 1);
            var ben = AddMember(world, "Ben");
            Disconnect(world, ben);
            world.Ask(new C0902_tagCLeaderKickPlayer { PlayerID = ben.ID });
            Reconnect(world, ben);
            world.Ask(new CB902_tagCGInvitePlayerJoinTeam { PlayerID = ben.ID });
            world.Ask(new C0903_tagCTeamReq { PlayerID = world.Hero.ID, Type = 1 }, ben);
            world.Ask(new C0321_tagCEnterFbGameEvent { MapID = FairyLandMap });
            world.Wait(2);
            return string.Join(' ', world.Last<HB911_tagGCTeamEnterFBPrepare>()!.MemStateList.Select(one => one.PrepareState));
        }, "1 0"),
        new("a team goes in without the member who is offline", 60, static world =>
        {
            CreateTeam(world, 1);
            var ben = AddMember(world, "Ben", 60);
            Disconnect(world, AddMember(world, "Cy", 60));
            world.Ask(new C0321_tagCEnterFbGameEvent { MapID = FairyLandMap });
            world.Wait(2);
            world.Ask(new CB909_tagCGTeamMemberPrepare { PrepareState = 1 }, ben);
            return PracticeWorld.Features.Dungeons.GetEnteredToday(world.Hero, FairyLandMap);
        }, 1),
        // The list of teams and a hero's own team send different numbers for the current map.
        new("players who look for teammates on the current map find each other", 30, static world =>
        {
            world.Ask(new CB907_tagCGAutoMatchTeam { TagMapID = TeamMission.CURRENTMAP_MISSION });
            world.Ask(new CB907_tagCGAutoMatchTeam { TagMapID = TeamMission.NONE_MISSION }, world.Add("Ben"));
            return Members(world);
        }, 2),
        new("a member can accept an older invitation to another team after he has left his", 30, static world =>
        {
            CreateTeam(world);
            var (ben, cy) = (world.Add("Ben"), world.Add("Cy"));
            world.Ask(new CB901_tagCGCreateTeam { TagMapID = FairyLandMap, ReqMinLV = 15, ReqMaxLV = 100 }, cy);
            foreach (var captain in (Hero[])[world.Hero, cy]) world.Ask(new CB902_tagCGInvitePlayerJoinTeam { PlayerID = ben.ID }, captain);
            world.Ask(new C0903_tagCTeamReq { PlayerID = cy.ID, Type = 1 }, ben);
            world.Ask(new C0907_tagCLeaveTeam(), ben);
            world.Ask(new C0903_tagCTeamReq { PlayerID = world.Hero.ID, Type = 1 }, ben);
            return Members(world);
        }, 2),
        new("a companion on the same map teaches", 30, static world =>
        {
            CreateTeam(world);
            uint alone = world.Get<ItemBuffs>().ApplyExpBonuses(world.Hero, 1000);
            AddMember(world, "Ben");
            return world.Get<ItemBuffs>().ApplyExpBonuses(world.Hero, 1000) - alone;
        }, 100u),
        new("who is offline is no companion on the same map", 30, static world =>
        {
            CreateTeam(world);
            Disconnect(world, AddMember(world, "Ben"));
            return world.Last<H0913_tagTeamMemberChangeMap>()!.MapID;
        }, 0u),
        new("a simulated member comes along to another map", 30, static world =>
        {
            CreateTeam(world);
            world.Ask(new CB902_tagCGInvitePlayerJoinTeam { PlayerID = Travellers.All[0].ID });
            world.Wait(3);
            world.Hero.MapID = MapIds.Village;
            world.Do(() => world.Get<Teams>().OnMapEntered(world.Hero));
            return world.Sent.OfType<H0913_tagTeamMemberChangeMap>().Last(static one => one.PlayerID == Travellers.All[0].ID).MapID;
        }, (uint)MapIds.Village),
        new("simulated members and friends gain levels overnight, and not with the hero", 30, static world =>
        {
            uint lan = Travellers.All[2].ID;
            CreateTeam(world);
            world.Ask(new CB902_tagCGInvitePlayerJoinTeam { PlayerID = lan });
            world.Ask(new CB301_tagCGAddFriend { TagName = "", TagID = lan });
            world.Wait(5);
            ushort GetLevel()
            {
                ushort level = world.Last<HB902_tagGCTeamMemberInfo>()!.MemberList.First(one => one.PlayerID == lan).LV;
                Assert.Equal(level, world.Last<HB304_tagGCSocialPlayers>()!.Player.First(one => one.PlayerID == lan).LV);
                return level;
            }
            world.Do(() =>
            {
                world.Hero.Level = 50;
                world.World.ForEachFeature(feature => feature.OnLevelUp(world.Hero));
                foreach (var feature in (Feature[])[world.Get<Teams>(), world.Get<Friends>()]) feature.OnNewDay(world.Hero);
            });
            int before = GetLevel();
            world.Clock.Move(TimeSpan.FromDays(1).TotalSeconds);
            world.Do(() => { foreach (var feature in (Feature[])[world.Get<Teams>(), world.Get<Friends>()]) feature.OnNewDay(world.Hero); });
            return (before, (int)GetLevel());
        }, (29, 49)),
        new("a traveller who invites to a hunt comes along", 40, static world =>
        {
            const int hunt = 31050;
            var lan = Travellers.All[2];
            world.Do(() => world.Get<Teams>().InviteByNpc(world.Hero, lan, ServerTables<TeamTargetConfig>.Get(hunt)!));
            int level = (int)world.Last<HB901_tagGCInviteJoinTeamInfo>()!.LV;
            world.Ask(new C0903_tagCTeamReq { PlayerID = lan.ID, Type = 1 });
            (world.Hero.MapID, world.Hero.InstanceId) = (hunt, 1);
            world.Do(() => world.Get<DungeonAssist>().OnMapEntered(world.Hero));
            return (level, world.Last<HB206_tagMCHelpBattleCallResult>()?.PlayerID == lan.ID);
        }, (39, true)),
        new("a guild member who has answered a call comes along, and can be thanked", 110, static world =>
        {
            const uint sweets = 79001;
            var (guilds, teams, assist) = (world.Get<Guilds>(), world.Get<Teams>(), world.Get<DungeonAssist>());
            world.Do(() => guilds.AddHero(world.Hero, guilds.All[0], GuildData.MemberDuty));
            world.Ask(new CB011_tagCMRequestAssistTeamFB { MapID = MapIds.HazyIncident });
            world.Wait(3);
            uint member = teams.GetNpcMembers(world.Hero).Single();
            (world.Hero.MapID, world.Hero.InstanceId) = (MapIds.HazyIncident, 1);
            world.Do(() => assist.OnMapEntered(world.Hero));
            bool isThere = world.Last<HB206_tagMCHelpBattleCallResult>()?.PlayerID == member;
            world.Do(() => assist.OnWon(world.Hero));
            world.Ask(new CB014_tagCGUseAssistThanksGift { ItemID = sweets, IsPreview = 1 });
            return (isThere, world.Last<HB004_tagGCUseAssistThanksGiftPreview>()?.AssistPlayerList.Single().PlayerID == member);
        }, (true, true)),
        new("a friend who arrives later sees the captain's traveller too, until both leave", 40, static world =>
        {
            const int hunt = 31050;
            var lan = Travellers.All[2];
            world.Do(() => world.Get<Teams>().InviteByNpc(world.Hero, lan, ServerTables<TeamTargetConfig>.Get(hunt)!));
            world.Ask(new C0903_tagCTeamReq { PlayerID = lan.ID, Type = 1 });
            var ben = AddMember(world, "Ben", 40);
            void Enter(Hero hero, int map, int instance)
            {
                (hero.MapID, hero.InstanceId) = ((ushort)map, instance);
                world.Do(() => { world.Sent.Clear(); world.Get<DungeonAssist>().OnMapEntered(hero); });
            }
            Enter(world.Hero, hunt, 1);
            Enter(ben, hunt, 1);
            uint shown = world.Last<H0434_tagAreaPlayerAppearEx>()?.PlayerID ?? 0;
            Enter(world.Hero, MapIds.Village, 0);
            return (shown > 0, world.Last<H0405_tagPlayerDisappear>()?.Players[0] == shown);
        }, (true, true)),
        new("nobody goes in when one of them may not", 30, static world =>
        {
            CreateTeam(world, 1);
            var ben = AddMember(world, "Ben", 5);
            world.Ask(new C0321_tagCEnterFbGameEvent { MapID = FairyLandMap });
            world.Ask(new CB909_tagCGTeamMemberPrepare { PrepareState = 1 }, ben);
            return PracticeWorld.Features.Dungeons.GetEnteredToday(world.Hero, FairyLandMap);
        }, 0));

    [Fact]
    public void Mails_and_rankings_follow_the_rules() => Trial.RunAll(
        new("money of a letter comes once", 30, static world =>
        {
            uint before = Wallet.GetAmount(world.Hero, Money.Diamonds);
            world.Do(() => world.Get<Mail>().Send(world.Hero, "Welcome", [new(DiamondId, 70)]));
            var letter = world.Last<HA9A1_tagGCQueryCompensationResult>()!.PackList[0].GUID;
            for (int i = 0; i < 2; i++) world.Ask(new CA53B_tagCMRequestCompensation { GUID = letter });
            return Wallet.GetAmount(world.Hero, Money.Diamonds) - before;
        }, 70u),
        new("a full box throws away only what is empty", 30, static world =>
        {
            world.Do(() =>
            {
                for (int i = 0; i < 120; i++) world.Get<Mail>().Send(world.Hero, "Welcome", i is 3 or 60 ? null : [new(PotionId)]);
            });
            return (world.Hero.Saved<Mail.Mailbox>().Mails.Count, CountSent<HA9AA_tagGCDelCompensationResult>(world));
        }, (118, 2)),
        new("who has most of it stands first, among his like", 30, static world =>
        {
            H1001_tagBillboard.tagBillboardList[] List(RankType list)
            {
                world.Ask(new C1001_tagCWatchBillboard { Type = (byte)list });
                return world.Last<H1001_tagBillboard>()!.Billboard;
            }
            // The levels of simulated players are those of this morning.
            List(RankType.Level);
            foreach (var (name, level, job) in ((string, ushort, byte)[])[("Ben", 200, 2), ("Cy", 300, 1)])
            {
                var hero = world.Add(name, 30, job);
                hero.Level = level;
            }
            return (List(RankType.Level)[0].Name1, List(RankType.Job2FightPower)[0].Name1);
        }, ("Cy", "Ben")),
        new("of those with the same hero rank the one with the most power stands first", 100, static world =>
        {
            world.Ask(new C1001_tagCWatchBillboard { Type = (byte)RankType.Realm });
            return world.Last<H1001_tagBillboard>()!.Billboard[0].Name1;
        }, "Ann"));

    /// <summary>The server sends both switches of a team as two digits of one value.</summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 0)]
    public void Client_and_server_read_the_team_switches_alike(byte invited, byte joining) => Fresh.Run(() =>
    {
        using var world = new TestWorld();
        world.Ask(new CB904_tagCMChangeTeamCheckState { InviteCheck = invited, JoinReqCheck = joining });
        PlayerDatas.Instance.baseData.teamAutoOperateFlag = world.Last<H0418_tagObjInfoRefresh>()!.Value;
        var team = TeamModel.Instance;
        Assert.Equal((invited == 0, joining == 0), (team.autoAcceptInvitation, team.autoAcceptApplication));
    });
}
