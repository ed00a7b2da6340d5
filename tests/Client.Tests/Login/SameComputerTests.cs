using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Login;

public class SameComputerTests
{
    const uint Ann = 7, Ben = 8, Village = 10020;

    static string ChatWith(uint partner) => string.Join(' ', ChatCtrl.Inst.GetChatInfo((int)partner)?.Select(static line => line.content) ?? []);

    static void LogIn(Player player, string account)
    {
        player.LogIn(account);
        player.Until(GameNetSystem.NetState.Connected, 20);
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<MainInterfaceWin>() && !StageLoad.Instance.isLoading, 40));
    }

    // Two players share a computer. Neither finds the chats, friends, team, guild or mails of the other, and each finds his own again.
    [Fact]
    public void The_next_player_finds_no_data_of_the_last() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.Play.FrameLength = 0.05;
        player.World.RunAndWait(() =>
        {
            foreach (var (name, id) in ((string, uint)[])[("Ann", Ann), ("Ben", Ben)])
                player.World.Accounts.GetOrCreate(name).Hero =
                    new() { ID = id, Name = name, Job = 1, Level = 60, StartLevel = 60, MapID = (ushort)Village, X = 180, Y = 44 };
        });
        ModelCenter.Instance.Init();
        LogIn(player, "Ann");
        var (teams, friends) = (TeamModel.Instance, FriendsModel.Instance);
        var guild = PlayerDatas.Instance.fairyData;
        uint mei = Travellers.All[0].ID;
        ChatCtrl.Inst.SendFriendChat("Between us: soup.", (int)mei);
        GameNetSystem.Instance.SendInfo(new C0201_tagCTalkGong { Content = "Ann was here." });
        friends.OnClickAddFriend(mei);
        teams.RequestCreateTeam(31080, 0, 15, 100);
        GameNetSystem.Instance.SendInfo(new CA404_tagCGPyCreatFamily { Name = "Larkspur" });
        player.World.RunAndWait(() => player.World.Get<Mail>().Write(player.World.Accounts.GetOrCreate("Ann").Hero!, "Mei", "For Ann", "Alone.", []));
        Assert.True(player.Sees(() => ChatWith(mei) != "" && friends.IsInGroup(mei, GroupType.Friend) && teams.myTeam.inTeam && guild.HasFairy, 20));
        Assert.Contains(ChatCtrl.Inst.GetChatUpInfo(), static line => line.content == "Ann was here.");

        Player.Net.LoginOut();
        Assert.True(player.Sees(static () => StageLoad.Instance is { currentStage: LoginStage, isLoading: false }, 30));
        LogIn(player, "Ben");
        Assert.DoesNotContain(ChatCtrl.Inst.GetChatUpInfo(), static line => line is ChatUeseData);
        Assert.Equal(("", false, false, false),
            (ChatWith(mei), friends.IsInGroup(mei, GroupType.Friend), teams.myTeam.inTeam, guild.HasFairy));
        Assert.DoesNotContain(MailAllModel.Instance.GetTimeOrderMaillist(), static mail => mail.Title == "For Ann");

        Player.Net.LoginOut();
        Assert.True(player.Sees(static () => StageLoad.Instance is { currentStage: LoginStage, isLoading: false }, 30));
        LogIn(player, "Ann");
        Assert.StartsWith("Between us: soup.", ChatWith(mei));
        Assert.True(player.Sees(() => friends.IsInGroup(mei, GroupType.Friend) && teams.myTeam.inTeam && guild.HasFairy, 10));
    });
}
