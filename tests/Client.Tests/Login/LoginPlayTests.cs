using Vexal.UI;
using State = GameNetSystem.NetState;

namespace Client.Tests.Login;

public class LoginPlayTests
{
    /// <summary>At the login screen, with the web services of the practice world available.</summary>
    static Player AtLogin(bool services = true, Action<PracticeWorld.PracticeServer>? prepare = null)
    {
        var player = new Player();
        player.World.RunAndWait(() => prepare?.Invoke(player.World));
        player.World.Web.UseForClient();
        player.World.Faults.SendsNothing = !services;
        ServerListCenter.Instance.RequestJumpUrl();
        StageLoad.Instance.PushSceneLoadCommand(new() { toMapId = 1, serverType = ServerType.Main, isClientLoadMap = true, needLoadResource = true });
        Arrive(player);
        player.Play.WaitUntil(() => LoginWin.firstOpenEnd);
        return player;
    }

    static void Arrive(Player player) =>
        Assert.True(player.Play.WaitUntil(() => StageLoad.Instance is { isLoading: false, currentStage: LoginStage }));

    [Fact]
    public void A_player_logs_in_and_chooses_a_server() => Fresh.Run(static () =>
    {
        using var player = AtLogin();
        var play = player.Play;
        Assert.True(play.WaitUntil(() => ServerListCenter.Instance.serverListGot));
        play.Run(2);
        play.Click("Willow Ford").Run(5).Click("Heron Marsh").Run(30);
        Assert.NotNull(UITestDriver.Find("Please choose another one until then."));
        Assert.True(WindowCenter.Instance.IsOpen<ServerListWin>());
        play.Click("Recommended").Run(2);
        Assert.Null(UITestDriver.Find("Heron Marsh"));
        play.Click("m_ServerBehaviour_1").Run(5);
        Assert.False(WindowCenter.Instance.IsOpen<ServerListWin>());

        play.Click("Enter the game").Run(30);
        Assert.Equal(State.NerverConnect, Player.Net.netState);
        Assert.NotNull(UITestDriver.Find(Language.Get("L1095")));

        play.Type("m_Account", "Ann").Key(Key.Escape).Key(Key.Enter);
        player.Until(State.CreateOrSelectRole);
        Assert.Equal("Ann", player.World.Sessions.Single().Account!.Name);
        Assert.Equal("Ann", Player.Login.localSaveAccountName);
        Assert.False(Player.Login.busy);

        // The next login shows this name, and typing replaces it.
        Player.Net.LoginOut();
        Arrive(player);
        play.Run(60).Type("Bo").Click("Enter the game");
        player.Until(State.CreateOrSelectRole);
        Assert.Equal("Bo", player.World.Sessions.Single().Account!.Name);
    });

    [Fact]
    public void The_server_list_shows_only_heroes_of_the_last_account() => Fresh.Run(static () =>
    {
        Player.Login.localSaveAccountName = "Ann";
        using var player = AtLogin(prepare: static world => world.Accounts.GetOrCreate("Ann").Hero = new() { Name = "Lin", Job = 1 });
        var play = player.Play.Run(30).Click("Willow Ford").Run(30);
        Assert.NotNull(UITestDriver.Find("Lin"));
        play.Click("m_ServerBehaviour_1").Run(5).Type("m_Account", "Bo").Key(Key.Enter);
        player.Until(State.CreateOrSelectRole);
        Player.Net.LoginOut();
        Arrive(player);
        play.Run(60).Click("Willow Ford").Run(30);
        Assert.Null(UITestDriver.Find("Lin"));
        Assert.NotNull(UITestDriver.Find("m_ServerBehaviour_1"));
    });

    [Fact]
    public void An_unreachable_server_is_reported_and_can_be_tried_again() => Fresh.Run(static () =>
    {
        using var player = AtLogin(services: false);
        var play = player.Play.Run(5);
        Assert.NotNull(UITestDriver.Find("the game keeps trying"));
        player.World.Faults.SendsNothing = false;
        Assert.True(play.WaitUntil(() => UITestDriver.Find("Enter the game") is not null, 30));

        player.World.Faults.SendsNothing = true;
        play.Type("m_Account", "Ann").Click("Enter the game").FrameLength = 0.1;
        player.Until(State.NerverConnect, 20);
        play.FrameLength = 1 / 60.0;
        Arrive(player);
        play.Wait(1);
        Assert.NotNull(UITestDriver.Find("The server did not respond in time."));
        player.World.Faults.SendsNothing = false;
        // Enter confirms the message, and doesn't log in behind it. Neither does a second press by mistake.
        play.Key(Key.Enter).Run(5).Key(Key.Enter).Run(30);
        Assert.Null(UITestDriver.Find("The server did not respond in time."));
        Assert.Equal(State.NerverConnect, Player.Net.netState);
        play.Key(Key.Enter);
        player.Until(State.CreateOrSelectRole);
    });

    // Some of these windows open by themselves while the player is typing.
    [Fact]
    public void Enter_never_logs_in_behind_another_window() => Fresh.Run(static () =>
    {
        using var player = AtLogin();
        var play = player.Play;
        Assert.True(play.WaitUntil(() => ServerListCenter.Instance.serverListGot));
        // On a slow computer, the scene behind the window is still loading.
        StageLoad.Instance.isLoading = true;
        play.Run(2).Type("m_Account", "Ann").Run(2);
        Assert.Equal("Ann", UITestDriver.Find("m_Account")!.Get<TextEntry>()!.Text);
        StageLoad.Instance.isLoading = false;
        foreach (var name in (string[])["ServerListWin", "UserHelpWin", "ExitGameWin", "AccountSwitchHintWin", "IDAuthenticationWin",
            "AntiAddictionWin", "AssetUpdateConfirmWin", "InGameDownLoadWin", "DisconnectHintWin", "PopConfirmWin"])
        {
            play.Run(2).Type("m_Account", "Ann");
            if (name == "PopConfirmWin") ConfirmCancel.ShowPopConfirm("", "Read this."); else WindowCenter.Instance.Open(name);
            Assert.True(play.WaitUntil(() => WindowCenter.Instance.IsOpen(name), 5));
            play.Wait(1).Key(Key.Enter).Run(5).Key(Key.Enter).Run(10);
            Assert.Equal((name, State.NerverConnect), (name, Player.Net.netState));
            // Enter confirms a message.
            Assert.Equal(name != "PopConfirmWin", WindowCenter.Instance.IsOpen(name));
            WindowCenter.Instance.CloseImmediately(name);
            // The player finishes his account name.
            play.Run(2).Type(name == "ServerListWin" ? "" : "a");
            Assert.Equal((name, name == "ServerListWin" ? "Ann" : "Anna"), (name, UITestDriver.Find("m_Account")!.Get<TextEntry>()!.Text));
        }
        play.Wait(1).Key(Key.Enter);
        player.Until(State.CreateOrSelectRole);
    });

    // In a released client the accounts come from the platform.
    [Fact]
    public void A_released_client_logs_in_by_the_platform() => Fresh.Run(static () =>
    {
        VersionConfig.Get().versionAuthority = VersionAuthority.Release;
        using var player = AtLogin();
        Assert.True(player.Play.WaitUntil(() => Player.Login.sdkLogined && UITestDriver.Find("Enter the game") is not null));
        Assert.Null(UITestDriver.Find("m_Account"));
        player.Play.Click("Enter the game");
        player.Until(State.CreateOrSelectRole);
        Assert.Equal("Player", player.World.Sessions.Single().Account!.Name);
        Player.Net.LoginOut();
        Arrive(player);
        Player.Login.OnGetIDAuthenticationInfo(new() { type = "2" });
        player.Play.Run(60).Click("m_SwitchAccount").Run(3);
        Assert.Equal((false, false, State.NerverConnect), (Player.Login.sdkLogined, Player.Login.IsIdentityVerified, Player.Net.netState));
        Assert.Null(UITestDriver.Find("m_SwitchAccount"));
    });

    [Fact]
    public void A_reviewer_creates_an_account_and_logs_in_again() => Fresh.Run(static () =>
    {
        (VersionConfig.Get().versionAuthority, VersionConfig.Get().isBanShu) = (VersionAuthority.Release, true);
        using var player = AtLogin();
        var play = player.Play;
        Assert.True(play.WaitUntil(() => UITestDriver.Find("m_Password") is not null));
        play.Run(5).Type("m_Account", "short").Click("Enter the game").Run(20);
        Assert.NotNull(UITestDriver.Find(Language.Get("Account_Z")));
        play.Type("m_Account", "reviewer").Type("m_Password", "secret&1").Click("Enter the game").Run(20);
        Assert.NotNull(UITestDriver.Find(Language.Get("Password_Z")));
        for (int time = 0; time < 2; time++)
        {
            play.Type("m_Password", "secret1").Click("Enter the game");
            player.Until(State.CreateOrSelectRole);
            Assert.Equal("reviewer", player.World.Sessions.Single().Account!.Name);
            Player.Net.LoginOut();
            Arrive(player);
            play.Run(60);
        }
        play.Type("m_Password", "another1").Click("Enter the game");
        Assert.True(play.WaitUntil(() => UITestDriver.Find("This account has another password.") is not null));
    });

    [Fact]
    public void The_play_time_limit_ends_with_a_proven_age() => Fresh.Run(static () =>
    {
        using var player = AtLogin();
        var play = player.Play;
        play.Type("m_Account", "Ann").Click("Enter the game");
        Assert.True(player.Sees(() => StageLoad.Instance is { isLoading: false, currentStage: CreateRoleStage }));
        DTC0403_tagPlayerLoginLoadOK.neverLoginOk = false;
        Assert.True(player.Sees(static () => UITestDriver.CanClick("m_NameInput")));
        play.Type("m_NameInput", "Annie");
        ReceiveOnlineTime(3 * 3600 - 40);
        Assert.NotNull(UITestDriver.Find("2 h 59 min"));
        // Enter doesn't create the hero behind the window.
        play.Key(Key.Enter).Wait(1);
        Assert.Null(player.World.Sessions.Single().Account!.Hero);
        Assert.False(DTCB105_tagMCPlayerWallow.forceOffLine);
        Assert.NotNull(UITestDriver.Find("Keep playing"));
        // The practice world needs processor time too, or the client takes it for disconnected.
        Assert.True(play.WaitUntil(() => UITestDriver.Find(Language.Get("AntiAddictionRemind3")) is not null, 70));
        Assert.Null(UITestDriver.Find("Keep playing"));
        Assert.True(DTCB105_tagMCPlayerWallow.forceOffLine);

        play.Click("Verify my age").Run(3).Type("m_UserName", "Ann").Type("m_IdentityNumber", "11010119900307451").Click("Send").Run(20);
        Assert.NotNull(UITestDriver.Find(Language.Get("IdentityNumber_Z1")));
        play.Type("m_IdentityNumber", "110101199003074514").Click("Send");
        Assert.True(play.WaitUntil(() => Player.Login.IsVerifiedAdult));
        Assert.False(DTCB105_tagMCPlayerWallow.forceOffLine);
        Assert.False(WindowCenter.Instance.IsOpen<IDAuthenticationWin>());

        void ReceiveOnlineTime(uint seconds)
        {
            GameNetSystem.Instance.PushPackage(new HB105_tagMCPlayerWallow { Open = 1, OnlineTime = seconds }, ServerType.Main);
            play.Run(4);
        }
    });

    [Fact]
    public void A_developer_can_log_in_with_any_account() => Fresh.Run(static () =>
    {
        VersionConfig.Get().versionAuthority = VersionAuthority.Release;
        using var player = AtLogin();
        Assert.True(player.Play.WaitUntil(() => ServerListCenter.Instance.serverListGot));
        Layouts.Copy("DebugLogin", WindowCenter.Instance.uiRoot.systemCanvas!.At);
        player.Play.Run(2).Type("serverId", "77").Type("account", "Bo").Type("password", "token").Type("platform", "9").Click("isToken")
            .Click("Log in");
        player.Until(State.CreateOrSelectRole);
        Assert.Equal("Bo", player.World.Sessions.Single().Account!.Name);
        Assert.Equal((77, SDKUtility.E_ChannelPlatform.Tez),
            (ServerListCenter.Instance.currentServer.region_flag, SDKUtility.Instance.ChannelPlatform));
    });

    [Fact]
    public void Escape_closes_windows_and_then_asks_to_quit() => Fresh.Run(static () =>
    {
        using var player = AtLogin();
        var play = player.Play;
        Assert.True(play.WaitUntil(() => ServerListCenter.Instance.serverListGot));
        play.Run(2).Click("Willow Ford").Run(30);
        ConfirmCancel.ShowPopConfirm("", "Sure?", static _ => { });
        play.Run(30);
        foreach (bool list in (bool[])[true, false])
        {
            play.Key(Key.Escape).Run(30);
            Assert.Null(UITestDriver.Find("Sure?"));
            Assert.Equal(list, WindowCenter.Instance.IsOpen<ServerListWin>());
            Assert.False(WindowCenter.Instance.IsOpen<ExitGameWin>());
        }
        foreach (bool asks in (bool[])[true, false, true])
        {
            play.Key(Key.Escape).Run(30);
            Assert.Equal(asks, WindowCenter.Instance.IsOpen<ExitGameWin>());
        }
        Assert.False(FrameLoop.Ending);
        play.Click("m_Leave");
        Assert.True(FrameLoop.Ending);
    });

    [Fact]
    public void Escape_closes_the_function_grid_but_no_lock_or_victory() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.EnterWorld("ann@20");
        Assert.True(player.Sees(static () => UITestDriver.Find("SwitchShowBtn") is not null, 20));
        // It also stays while the player reads it.
        player.Play.Wait(4).Click("SwitchShowBtn").Wait(15);
        Assert.False(MainPositionTween.isDefaultState);
        // After a window that he has opened from it, he chooses the next one.
        player.Play.Click("Bag").Wait(1);
        Assert.True(WindowCenter.Instance.IsOpen<KnapSackWin>());
        player.Play.Key(Key.Escape);
        Assert.True(player.Sees(static () => UITestDriver.CanClick("SwitchShowBtn"), 5));
        Assert.False(MainPositionTween.isDefaultState);
        player.Play.Key(Key.Escape).Wait(1);
        Assert.True(MainPositionTween.isDefaultState);
        Assert.False(WindowCenter.Instance.IsOpen<ExitGameWin>());
        WindowCenter.Instance.Open<LockedScreenWin>();
        player.Play.Wait(1).Key(Key.Escape).Wait(1);
        Assert.False(WindowCenter.Instance.IsOpen<ExitGameWin>());
        WindowCenter.Instance.CloseImmediately(nameof(LockedScreenWin));
        new Dungeons.DungeonVictoryWinShow().Open(nameof(DungeonVictoryWin));
        Assert.True(player.Sees(WindowCenter.Instance.IsOpen<DungeonVictoryWin>, 10));
        // Enter presses the button of the result, and doesn't open the chat.
        bool hasLeft = false;
        UITestDriver.Find("DungeonVictoryWin")!.FindBelow<EscapeTarget>(true)!.Owner.Get<PressButton>()!.SetListener(() => hasLeft = true);
        player.Play.Wait(1).Key(Key.Enter).Wait(1);
        Assert.Equal((true, false), (hasLeft, WindowCenter.Instance.IsOpen<ChatWin>()));
        player.Play.Key(Key.Escape).Wait(1);
        Assert.False(WindowCenter.Instance.IsOpen<ExitGameWin>());
    });

    // A phone may stay at the login screen for hours.
    [Fact]
    public void A_new_client_is_announced_at_the_login_screen() => Fresh.Run(static () =>
    {
        using var player = AtLogin();
        DeviceFacts.Identity = PlatformIdentity.Ios;
        player.World.Get<PracticeWorld.Features.Downloads>().NewerVersionNotes = "Boats on the lake.";
        player.Play.FrameLength = 0.25;
        Assert.False(player.Sees(() => WindowCenter.Instance.IsOpen("AssetUpdateConfirmWin"), 50));
        Assert.True(player.Play.WaitUntil(() => WindowCenter.Instance.IsOpen("AssetUpdateConfirmWin"), 60));
        Assert.True(GameNotice.HasNotice());
    });

    // The first player has looked at his team and folded the panel, and logs out while his hero is on his way and a window is still waiting until he
    // is free. The next one must see nothing of that, and no route on his map.
    [Fact]
    public void The_next_player_sees_his_quests_and_no_windows_of_the_last_one() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(level: 90);
        player.World.RunAndWait(() => player.World.Accounts.GetOrCreate("Ben").Hero =
            new() { ID = 8, Name = "Ben", Job = 1, Level = 34, StartLevel = 34, MapID = MapIds.Village, X = 150, Y = 150 });
        static bool IsMailOpen() => WindowCenter.Instance.IsOpen<MailFrameWin>();
        player.Play.Wait(1).Click("TeamTab");
        Assert.Null(UITestDriver.Find("TaskListTip"));
        player.Play.Click("TaskSwithButton");
        WindowCenter.Instance.Open<KnapSackWin>();
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<KnapSackWin>()));
        PopupWindowsProcessor.Instance.Add(nameof(MailFrameWin));
        MapTransferUtility.Instance.MoveToLocalMapPosition(new(100, 100));
        Assert.True(player.Sees(static () => PlayerDatas.Instance.hero!.PathFindStatus == GActor.E_PathFindStatus.Moving, 2));
        Player.Net.LoginOut();
        Assert.True(player.Sees(static () => StageLoad.Instance is { isLoading: false, currentStage: LoginStage }, 10));
        player.LogIn("Ben");
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<MainInterfaceWin>(), 30));
        Assert.False(player.Sees(IsMailOpen, 15));
        Assert.Equal(GActor.E_PathFindStatus.Stop, PlayerDatas.Instance.hero!.PathFindStatus);
        Assert.NotNull(UITestDriver.Find("TaskListTip"));
        Assert.Null(UITestDriver.Find("ShowAgain"));
        // This hero has fewer icons than the first player, and the others have left no gap.
        var icons = UITestDriver.Find("TopRightTip")!;
        Assert.Equal(icons.Get<UIRect>()!.Inner.Right, icons.At.ChildList.Where(static icon => icon.Owner.Active)
            .Max(static icon => icon.LocalPosition.X + icon.Owner.Get<UIRect>()!.Inner.Right), 1f);
        NewBieCenter.Instance.CompleteAllGuides();
        WindowCenter.Instance.CloseImmediately(nameof(FirstChargeTrialWin));
        PopupWindowsProcessor.Instance.Add(nameof(MailFrameWin));
        Assert.True(player.Sees(IsMailOpen, 2));
    });
}
