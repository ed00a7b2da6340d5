using System.Net;
using System.Net.Sockets;
using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;
using static GameNetSystem;
using State = GameNetSystem.NetState;

namespace Client.Tests.Net;

public class ConnectionTests
{
    sealed class Tally { public int Count; }

    [Fact]
    public void Saved_data_are_read_again_and_daily_ones_are_reset() => Fresh.Run(static () =>
    {
        var clock = new ManualClock();
        Clocks.Source = clock;
        var file = Path.Combine(StoreRoots.Persistent, "world.json");
        var accounts = new Accounts(file);
        accounts.GetOrCreate("Ann").Hero = new();
        accounts.World.Saved<Tally>().Count = 7;
        accounts.GetOrCreate("Ann").Hero!.SavedToday<Tally>().Count = 3;
        accounts.Save();
        var again = new Accounts(file);
        Assert.Equal((7, 3), (again.World.Saved<Tally>().Count, again.GetOrCreate("Ann").Hero!.SavedToday<Tally>().Count));
        clock.Move(24 * 3600);
        Assert.Equal((7, 0), (again.World.Saved<Tally>().Count, again.GetOrCreate("Ann").Hero!.SavedToday<Tally>().Count));
    });

    [Fact]
    public void A_created_hero_is_saved() => Fresh.Run(static () =>
    {
        using (var player = new Player())
        {
            player.World.IsSaved = true;
            player.EnterWorld(hero: "Lin");
            Assert.Equal("Lin", PlayerDatas.Instance.baseData.PlayerName);
            Assert.Equal(Clocks.Now.Date, TimeUtility.ServerNow.Date);
            Player.Net.LoginOut();
        }
        var file = Path.Combine(StoreRoots.Persistent, "world.json");
        Assert.Equal("Lin", new Accounts(file).GetOrCreate("Ann").Hero?.Name);

        // An unreadable save file is renamed and kept, and the world starts empty.
        File.WriteAllText(file, "{ half a fi");
        Assert.Empty(new Accounts(file).Heroes);
        Assert.Single(Directory.GetFiles(StoreRoots.Persistent, "world.json.damaged*"));
    });

    [Fact]
    public void Taken_and_invalid_names_are_refused() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.EnterWorld("Ann", "Lin");
        Player.Net.LoginOut();
        player.TypeAccount("Ben");
        player.Until(State.CreateOrSelectRole);
        foreach (var wish in (C0105_tagCCreateRole[])[new() { Name = "Lin", Job = 1 }, new() { Name = " ", Job = 1 },
            new() { Name = "Ben", Job = 9 }, new() { Name = "Ben", Job = 2 }])
            Player.Net.SendInfo(wish);
        player.Until(State.Connected, 20);
        Assert.Equal(("Ben", 2), (PlayerDatas.Instance.baseData.PlayerName, PlayerDatas.Instance.baseData.Job));
    });

    [Fact]
    public void The_client_reconnects_automatically() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.EnterWorld();
        NetworkFaults.Drop(player.World);
        player.Until(State.AccountLogin);
        player.Until(State.Connected, 20);

        player.World.Faults.SendsNothing = true;
        player.Until(State.AccountLogin, 20);
        player.World.Faults.SendsNothing = false;
        Player.Login.busy = false;
    });

    [Fact]
    public void A_reconnect_goes_on_after_an_outage_and_another_break() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome();
        player.World.Faults.RefusesConnections = true;
        NetworkFaults.Drop(player.World);
        player.Play.Wait(10);
        player.World.Faults.RefusesConnections = false;
        player.Until(State.Connected, 5);

        // The answers are delayed so that the second break comes while the map is being prepared.
        player.World.Faults.Delay = 0.4;
        NetworkFaults.Drop(player.World);
        Assert.True(player.Sees(static () => Player.Net.netState == State.RoleLogin && StageLoad.Instance.isLoading));
        NetworkFaults.Drop(player.World);
        Assert.True(player.Sees(static () => Player.Net.netState == State.Connected && !StageLoad.Instance.isLoading, 8));
    });

    [Fact]
    public void A_player_whose_first_login_breaks_can_reconnect_at_once() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome();
        Player.Net.LoginOut();
        Assert.True(player.Sees(static () => StageLoad.Instance is { currentStage: LoginStage, isLoading: false }, 30));
        player.World.Faults.RefusesConnections = true;
        player.TypeAccount();
        Assert.True(player.Sees(static () => UITestDriver.Find("The server can't be reached. Try again?") is not null, 2));
        player.World.Faults.RefusesConnections = false;
        player.Play.Wait(0.5).Click("Reconnect");
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<SelectRoleWin>()));
        // The answers are delayed so that the connection breaks behind the loading screen.
        player.World.Faults.Delay = 0.4;
        player.Play.Wait(0.5).Click("m_Begin").Wait(0.3);
        NetworkFaults.Drop(player.World);
        Assert.True(player.Sees(static () => UITestDriver.CanClick("Reconnect"), 4));
        player.Play.Click("Reconnect");
        player.Until(State.Connected, 20);
    });

    // Without any player data for a long time the connection stays open, as long as the server sends heartbeats.
    [Fact]
    public void Heartbeats_keep_the_connection() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.EnterWorld();
        player.World.Faults.Delay = 1;
        player.Play.FrameLength = 0.05;
        Assert.False(player.Sees(() => Player.Net.netState != State.Connected, 40));
    });

    [Fact]
    public void Without_a_network_the_player_is_asked_to_reconnect() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.EnterWorld();
        NetworkFaults.Drop(player.World);
        DeviceFacts.Reach = Reachability.None;
        player.Until(State.DisConnected);
    });

    [Fact]
    public void A_world_on_the_same_computer_needs_no_network() => Fresh.Run(static () =>
    {
        using var player = new Player();
        DeviceFacts.Reach = Reachability.None;
        player.World.Web.UseForClient();
        player.EnterWorld();
    });

    // The computer has slept, or somebody has set its clock.
    [Fact]
    public void The_client_follows_a_clock_that_jumps() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.EnterWorld();
        foreach (int hours in (int[])[3, -1])
        {
            player.Play.Host.Clock.Start = player.Play.Host.Clock.Start.AddHours(hours);
            Assert.True(player.Sees(static () => Math.Abs((Clocks.Now - TimeUtility.ServerNow).TotalSeconds) < 2, 1), $"{hours} h");
        }
    });

    // Each step of a login has a time limit. After it the player is told why the login failed.
    [Fact]
    public void A_login_ends_when_the_server_does_not_answer() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.Play.FrameLength = 0.1;
        player.World.Faults.SendsNothing = true;
        player.TypeAccount();
        Assert.Equal(State.AccountLogin, Player.Net.netState);
        player.Until(State.NerverConnect, 16);
        Assert.Equal(ServerForceExitHintWin.NoAnswer, ServerForceExitHintWin.reason);

        Player.Net.OnEnterWorld();
        player.Play.Wait(19.5);
        Assert.Equal(State.RoleLogin, Player.Net.netState);
        player.Until(State.DisConnected, 1);

        Player.Net.OnEnterWorld();
        StageLoad.Instance.UpdateServerFlag(ServerType.Main, true);
        player.Play.Wait(9.5);
        Assert.Equal(State.RoleLogin, Player.Net.netState);
        player.Until(State.DisConnected, 1);
    });

    [Fact]
    public void A_cancelled_connection_attempt_reports_nothing() => Fresh.Run(static () =>
    {
        using var player = new Player();
        // A server that accepts no more connections: after the first few, a client has to wait.
        using var busy = new Socket(SocketType.Stream, ProtocolType.Tcp);
        busy.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        busy.Listen(0);
        for (int i = 0; i < 4; i++) _ = new Socket(SocketType.Stream, ProtocolType.Tcp).ConnectAsync(busy.LocalEndPoint!);
        Thread.Sleep(50);

        int answers = 0;
        Player.Net.BeginConnectGameServer(PracticeServer.Address, ((IPEndPoint)busy.LocalEndPoint!).Port, _ => Interlocked.Increment(ref answers));
        player.Play.Run();
        Player.Net.BeginConnectGameServer(PracticeServer.Address, 1, ok => Interlocked.Add(ref answers, ok ? 100 : 10));
        Assert.True(player.Sees(() => answers >= 10));
        busy.Dispose();
        Thread.Sleep(50);
        Assert.Equal(10, answers);
    });

    [Fact]
    public void A_second_login_of_an_account_ends_the_first() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.EnterWorld();
        var other = new ClientSocket(ServerType.CrossSever);
        other.Connect(PracticeServer.Address, player.World.Port, _ =>
        {
            other.SendInfo(new C0123_tagCClientPackVersion { Version = LoginModel.DwVersionNo });
            other.SendInfo(new C0101_tagCPlayerLogin { AccID = "Ann" });
        });
        player.Until(State.NerverConnect);
        Assert.Equal(110, ServerForceExitHintWin.reason);
        other.CloseConnect();
    });
}
