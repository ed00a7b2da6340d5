using PracticeWorld;
using Vexal.UI;

namespace Client.Tests.Social;

public class TwoPlayersPlayTests
{
    const uint Ann = 7, Ben = 8;
    const int Village = 10020, TurningGrove = 31080;

    // Two real clients in one world. The players become friends, chat, show items, play a dungeon as a team and stay friends.
    [Fact]
    public void Two_players_meet_and_play_together() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.Play.FrameLength = 0.05;
        player.World.RunAndWait(() =>
        {
            player.World.Accounts.GetOrCreate("Ann").Hero = new() { ID = Ann, Name = "Ann", Job = 2, Level = 60, StartLevel = 60, MapID = Village,
                X = 180, Y = 44 };
            player.World.Accounts.GetOrCreate("Ben").Hero = new() { ID = Ben, Name = "Ben", Job = 1, Level = 65, StartLevel = 65, MapID = Village,
                X = 184, Y = 44 };
        });
        ModelCenter.Instance.Init();
        player.TypeAccount();
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<SelectRoleWin>()));
        player.Play.Wait(0.5).Click("m_Begin");
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<MainInterfaceWin>() && !StageLoad.Instance.isLoading, 30));
        void Press(string what)
        {
            Assert.True(player.Sees(() => UITestDriver.Find(what) is not null, 10), what);
            player.Play.Wait(0.5).Click(what);
        }
        bool Reads(string what) => player.Sees(() => UITestDriver.Find(what) is not null, 10);
        bool Opens(string window)
        {
            WindowCenter.Instance.Open(window);
            return player.Sees(() => WindowCenter.Instance.IsOpen(window));
        }

        using var guest = new SecondClient(player, "Ben");
        void Does(string wish)
        {
            var answer = guest.Run(player, wish, 80);
            Assert.True(answer is "" or "True", $"{wish}: {answer}");
        }

        // Ann writes on the world channel and adds an item from her bag.
        player.Play.Key(Key.Enter);
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<ChatWin>()));
        player.Play.Wait(0.5).Type("Who comes to the grove?").Key(Key.Enter);
        Assert.True(player.Sees(static () => ChatCtrl.Inst.GetChatInfo(ChatInfoType.World) is [_, ..]));
        Does("reads Who comes to the grove?");
        // Other words in brackets are no items.
        player.Play.Wait(2).Type("[sigh] ");
        Press("m_ExtentBtn");
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<ChatExtentWin>()));
        Press("ThingsTab");
        player.Play.Wait(0.5);
        // All item cells have the same element names, so the first one with an item is searched.
        WindowCenter.Instance.Get("ChatExtentWin")!.Owner.FindAllBelow<ItemCell>().First(static cell =>
            cell.Owner.IsActiveInTree).Owner.Name = "FirstThing";
        Press("FirstThing");
        var thing = Assert.Single(ChatCtrl.Inst.itemPlaceList).config!.ItemName;
        Press("m_SendBtn");
        Does($"reads {thing}");
        Assert.Contains("showitem=", ChatCtrl.Inst.GetChatInfo(ChatInfoType.World)![^1].richText);
        WindowCenter.Instance.Close("ChatWin");

        // Ben searches for Ann by name and sends a friend request, which she accepts.
        Does("opens AddFriendWin");
        Does("press inputField");
        Does("write Ann");
        Does("reads Search results");
        Does("press m_Invite");
        Press("FriendRequestBtn");
        Press("m_Accept");
        var friends = FriendsModel.Instance;
        Assert.True(player.Sees(() => friends.GetFirendInfo(Ben, GroupType.Friend) is not null));

        // Ben whispers, and Ann finds the message in her friends window.
        Does("press Close");
        Does("opens SocialWin");
        Does("press Friends");
        Does("press Ann");
        Does("press m_ChatInput");
        Does("write I have no wood left.");
        Assert.True(player.Sees(() => friends.redpointSocial.state != RedPointState.None, 5));
        // The chat strip shows the hint too.
        Assert.True(player.Sees(static () => ChatTip.Inst!.Owner.FindAllBelow<RedpointBehaviour>().Any(static dot => dot.redpointId == 2501), 2));
        Assert.True(Opens("SocialWin"));
        Assert.True(Reads("I have no wood left."));
        WindowCenter.Instance.Close("SocialWin");

        // Ann has received a mail with an item.
        player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.Mail>()
            .Write(player.World.Accounts.GetOrCreate("Ann").Hero!, "Mei of the Ferry",
            "For the road", "Eat this before it gets cold.", [new(3001, 2)]));
        Press("MailBtn");
        Assert.True(Reads("Eat this before it gets cold."));
        Press("_receiveBtn");
        Assert.True(player.Sees(static () => PackModel.Instance.GetItemCountByID(PackType.Item, 3001) == 2));
        WindowCenter.Instance.Close("MailFrameWin");

        // Ann invites Ben to a team for the dungeon. He accepts, and both are ready.
        var teams = TeamModel.Instance;
        teams.RequestCreateTeam(TurningGrove, 0, 1, 100);
        Assert.True(player.Sees(() => teams.myTeam.inTeam));
        teams.RequestInviteJoinTeam((int)Ben);
        Does("press Btn_Close");
        Does("press TeamInvitationBtn");
        Does("press m_Confirm");
        Assert.True(player.Sees(() => teams.myTeam.memberCount == 2));
        Assert.True(Opens("TeamFrameWin"));
        Press("My team");
        Press("m_ChallengeDungeon");
        Does("press m_Prepare");
        Does($"stands {TurningGrove}");
        Assert.True(player.Sees(static () => PlayerDatas.Instance.baseData.MapID == TurningGrove && !StageLoad.Instance.isLoading, 40));
        Assert.True(player.Sees(static () => GAMgr.Instance.GetBySID(Ben) is not null, 10));
        Assert.True(Vector3.Distance(GAMgr.Instance.GetBySID(Ben)!.Pos, PlayerDatas.Instance.hero!.Pos) > 1, "friends stand inside each other");
        // A player who is disconnected inside the dungeon can enter it again.
        Hero ben = player.World.Accounts.GetOrCreate("Ben").Hero!;
        player.World.RunAndWait(() => ben.MainSession!.Close());
        Assert.True(player.Sees(() => ben.MapID == Village, 10));
        Assert.True(player.Sees(() => ben is { MapID: TurningGrove, IsInWorld: true }, 60));
        Does($"stands {TurningGrove}");
        Does("hunt");
        PlayerDatas.Instance.hero!.Behaviour.StartHandupAI();
        var dungeons = DungeonModel.Instance;
        Assert.True(player.Sees(() => dungeons.dungeonResult.dataMapID == TurningGrove, 280),
            $"wave {dungeons.mission.wheel}, felled {dungeons.mission.npcTotal}");
        Assert.Equal(1, dungeons.dungeonResult.isPass);
        Does($"won {TurningGrove}");

        // Ben logs out and is still her friend.
        guest.Dispose();
        Assert.True(player.Sees(() => friends.GetFirendInfo(Ben, GroupType.Friend) is { OnlineType: 0 }));
    });
}
