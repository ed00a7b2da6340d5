using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Login;

public class SameComputerTests
{
    const uint Ann = 7, Ben = 8, Village = 10020;

    static string With(uint partner) => string.Join(' ', ChatCtrl.Inst.GetChatInfo((int)partner)?.Select(static line => line.content) ?? []);

    static void Arrives(Player player, string account)
    {
        player.GoIn(account);
        player.Until(GameNetSystem.NetState.Connected, 20);
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<MainInterfaceWin>() && !StageLoad.Instance.isLoading, 40));
    }

    // Two players share a computer. Neither finds the chats, friends, team, guild or mails of the other, and each finds his own again.
    [Fact]
    public void TheNextHeroFindsNothingOfTheLast() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.Play.FrameLength = 0.05;
        player.World.RunAndWait(() =>
        {
            foreach (var (name, id) in ((string, uint)[])[("Ann", Ann), ("Ben", Ben)])
                player.World.Accounts.GetOrCreate(name).Hero = new() { ID = id, Name = name, Job = 1, Level = 60, Began = 60, MapID = (ushort)Village, X = 180, Y = 44 };
        });
        ModelCenter.Instance.Init();
        Arrives(player, "Ann");
        var (teams, friends) = (TeamModel.Instance, FriendsModel.Instance);
        var guild = PlayerDatas.Instance.fairyData;
        uint mei = Travellers.All[0].ID;
        ChatCtrl.Inst.SendFriendChat("Between us: soup.", (int)mei);
        friends.OnClickAddFriend(mei);
        teams.RequestCreateTeam(31080, 0, 15, 100);
        GameNetSystem.Instance.SendInfo(new CA404_tagCGPyCreatFamily { Name = "Larkspur" });
        player.World.RunAndWait(() => player.World.Get<Mail>().Write(player.World.Accounts.GetOrCreate("Ann").Hero!, "Mei", "For Ann", "Alone.", []));
        Assert.True(player.Sees(() => With(mei) != "" && friends.IsInGroup(mei, GroupType.Friend) && teams.myTeam.inTeam && guild.HasFairy, 20));

        Player.Net.LoginOut();
        Assert.True(player.Sees(static () => StageLoad.Instance is { currentStage: LoginStage, isLoading: false }, 30));
        Arrives(player, "Ben");
        Assert.Equal(("", false, false, false),
            (With(mei), friends.IsInGroup(mei, GroupType.Friend), teams.myTeam.inTeam, guild.HasFairy));
        Assert.DoesNotContain(MailAllModel.Instance.GetTimeOrderMaillist(), static mail => mail.Title == "For Ann");

        Player.Net.LoginOut();
        Assert.True(player.Sees(static () => StageLoad.Instance is { currentStage: LoginStage, isLoading: false }, 30));
        Arrives(player, "Ann");
        Assert.StartsWith("Between us: soup.", With(mei));
        Assert.True(player.Sees(() => friends.IsInGroup(mei, GroupType.Friend) && teams.myTeam.inTeam && guild.HasFairy, 10));
    });
}
