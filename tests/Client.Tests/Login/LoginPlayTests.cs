using Vexal.UI;
using State = GameNetSystem.NetState;

namespace Client.Tests;

public class LoginPlayTests
{
    /// <summary>At the login screen, with the practice world's services in reach.</summary>
    static Player AtTheGate(bool services = true)
    {
        var player = new Player();
        player.World.Web.Introduce();
        player.World.Faults.Silent = !services;
        ServerListCenter.Instance.RequestJumpUrl();
        Arrive();
        player.Play.Until(() => LoginWin.firstOpenEnd);
        return player;
    }

    static LoginStage Arrive()
    {
        var stage = new TreeObject(nameof(LoginStage)).Add<LoginStage>();
        StageLoad.Instance.currentStage = stage;
        stage.Initialize();
        stage.OnStageLoadFinish();
        return stage;
    }

    [Fact]
    public void APlayerTypesHisAccountPicksAServerAndIsAskedForAHero() => Fresh.Run(static () =>
    {
        using var player = AtTheGate();
        var play = player.Play;
        Assert.True(play.Until(() => ServerListCenter.Instance.serverListGot));
        play.Run(2);
        play.Click("Willow Ford").Run(5).Click("Heron Marsh").Run(30);
        Assert.NotNull(Stepper.Find("Choose another one until then."));
        Assert.True(WindowCenter.Instance.IsOpen<ServerListWin>());
        play.Click("Recommended").Run(2);
        Assert.Null(Stepper.Find("Heron Marsh"));
        play.Click("m_ServerBehaviour_1").Run(5);
        Assert.False(WindowCenter.Instance.IsOpen<ServerListWin>());

        play.Click("Enter the game").Run(30);
        Assert.Equal(State.NerverConnect, Player.Net.netState);
        Assert.NotNull(Stepper.Find(Language.Get("L1095")));

        play.Type("m_Account", "Ann").Click("Enter the game");
        player.Until(State.CreateOrSelectRole);
        Assert.Equal("Ann", player.World.Sessions.Single().Account!.Name);
        Assert.Equal("Ann", Player.Login.localSaveAccountName);
        Assert.False(Player.Login.busy);
    });

    [Fact]
    public void WhoFindsNobodyIsToldAndMayTryAgain() => Fresh.Run(static () =>
    {
        using var player = AtTheGate(services: false);
        var play = player.Play.Wait(3);
        Assert.NotNull(Stepper.Find("the game keeps asking"));
        player.World.Faults.Silent = false;
        Assert.True(play.Until(() => Stepper.Find("Enter the game") is not null, 30));

        player.World.Faults.Silent = true;
        play.Type("m_Account", "Ann").Click("Enter the game");
        player.Until(State.NerverConnect, 20);
        Arrive();
        play.Run(5);
        Assert.NotNull(Stepper.Find("The server did not answer in time."));
        player.World.Faults.Silent = false;
        play.Click("OK").Run(5).Click("Enter the game");
        player.Until(State.CreateOrSelectRole);
    });
}
