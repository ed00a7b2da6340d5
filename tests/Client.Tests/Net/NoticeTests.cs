using Vexal.UI;
using State = GameNetSystem.NetState;

namespace Client.Tests.Net;

public class NoticeTests
{
    [Fact]
    public void The_waiting_sign_appears_after_its_delay() => Fresh.Run(static () =>
    {
        var play = new UITestDriver();
        AssertWaitingSign(play, delay: 0, atOnce: true);
        AssertWaitingSign(play, delay: 0.5f, atOnce: false);
    });

    static void AssertWaitingSign(UITestDriver play, float delay, bool atOnce)
    {
        NetLinkWin.Show(delay);
        play.Run(2);
        var circle = WindowCenter.Instance.Get<NetLinkWin>()!.Owner.Find("circle")!;
        Assert.Equal(atOnce, circle.Active);
        play.Wait(0.6);
        Assert.True(circle.Active);
        // It is still turning after a while.
        play.Wait(3);
        var arc = circle.Get<UIRect>()!.Owner.FindAllBelow<UIEffectMovement>()[0].At;
        float before = arc.LocalAngles.Z;
        play.Run(5);
        Assert.NotEqual(before, arc.LocalAngles.Z);
        NetLinkWin.Hide();
        play.Run(2);
        Assert.False(WindowCenter.Instance.IsOpen<NetLinkWin>());
    }

    // The hero's map is still loading when the connection breaks, and closes all windows.
    [Fact]
    public void A_connection_that_breaks_while_the_first_map_loads_offers_a_reconnect() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome();
        Player.Net.LoginOut();
        Assert.True(player.Sees(static () => StageLoad.Instance is { isLoading: false, currentStage: LoginStage }));
        player.LogIn();
        Assert.True(player.Sees(static () => StageLoad.Instance.IsServerPrepareOk(ServerType.Main)));
        PracticeWorld.NetworkFaults.Drop(player.World);
        Assert.True(player.Sees(static () => !StageLoad.Instance.isLoading && UITestDriver.CanClick("m_Confirm")));
        player.Play.Click("m_Confirm");
        player.Until(State.Connected, 20);
    });

    // The player loses his network: he is asked, reconnects, loses it again, and returns to the login.
    [Fact]
    public void A_lost_network_offers_reconnect_and_login() => Fresh.Run(static () =>
    {
        using var player = new Player();
        LanguageConfig.Init(true);
        KickOutReasonConfig.Init(true);
        player.EnterWorld();
        LoseNetwork(player);
        Assert.NotNull(UITestDriver.Find(Language.Get("Disconnected_1")));
        DeviceFacts.Reach = Reachability.Local;
        player.Play.Click("Reconnect").Run(2);
        Assert.False(WindowCenter.Instance.IsOpen<DisconnectHintWin>());
        player.Until(State.Connected, 20);

        LoseNetwork(player);
        player.Play.Click("Back to login").Run(2);
        Assert.Equal((State.NerverConnect, 0), (Player.Net.netState, ServerForceExitHintWin.reason));

        ServerForceExitHintWin.reason = ServerForceExitHintWin.NoAnswer;
        WindowCenter.Instance.Open<ServerForceExitHintWin>();
        player.Play.Run(3);
        Assert.NotNull(UITestDriver.Find("The server did not respond in time."));
        player.Play.Click("OK").Run(2);
        Assert.Equal(0, ServerForceExitHintWin.reason);
    });

    static void LoseNetwork(Player player)
    {
        DeviceFacts.Reach = Reachability.None;
        PracticeWorld.NetworkFaults.Drop(player.World);
        player.Until(State.DisConnected);
        player.Play.Run(3);
    }
}
