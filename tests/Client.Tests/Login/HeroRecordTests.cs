using Vexal.UI;
using State = GameNetSystem.NetState;

namespace Client.Tests.Login;

public class HeroRecordTests
{
    static readonly List<string> raisedEvents = [];

    static string TakeEvents()
    {
        var all = string.Join(' ', raisedEvents);
        raisedEvents.Clear();
        return all;
    }

    static void Handle(GameNetPackBasic record, ServerType from = ServerType.Main)
    {
        record.socketType = from;
        PackageRegedit.Distribute(record);
    }

    static void RecordEvents()
    {
        new UITestDriver().Run();
        PackageRegedit.Init();
        MapConfig.Init(true);
        MapResourcesConfig.Init(true);
        // A failing listener must not stop the others.
        DTC0102_tagCDBPlayer.beforePlayerDataInitializeEvent += static () => throw new InvalidOperationException("on purpose");
        DTC0102_tagCDBPlayer.beforePlayerDataInitializeEvent += static () => raisedEvents.Add($"before:{PlayerDatas.Instance.PlayerId}");
        DTC0102_tagCDBPlayer.switchAccountEvent += static () => raisedEvents.Add("switch");
        DTC0102_tagCDBPlayer.afterPlayerDataInitializeEvent += static () => throw new InvalidOperationException("on purpose");
        DTC0102_tagCDBPlayer.afterPlayerDataInitializeEvent += static () => raisedEvents.Add($"after:{PlayerDatas.Instance.PlayerId}");
        DTC0403_tagPlayerLoginLoadOK.playerLoginOkEvent += static () => throw new InvalidOperationException("on purpose");
        DTC0403_tagPlayerLoginLoadOK.playerLoginOkEvent += static () => raisedEvents.Add("login");
        DTC0403_tagPlayerLoginLoadOK.mapInitOkEvent += static () => throw new InvalidOperationException("on purpose");
        DTC0403_tagPlayerLoginLoadOK.mapInitOkEvent += static () => raisedEvents.Add("map");
    }

    [Fact]
    public void Login_events_are_raised_in_order() => Fresh.Run(static () =>
    {
        RecordEvents();
        Handle(new H0102_tagCDBPlayer { PlayerID = 7 });
        Assert.Equal("before:0 after:7", TakeEvents());
        Handle(new H0403_tagPlayerLoginLoadOK());
        Handle(new H0403_tagPlayerLoginLoadOK());
        Assert.Equal("login map map", TakeEvents());

        // First the same hero after a disconnect, then another hero.
        Handle(new H0102_tagCDBPlayer { PlayerID = 7 });
        Handle(new H0403_tagPlayerLoginLoadOK());
        Handle(new H0102_tagCDBPlayer { PlayerID = 8 });
        Assert.Equal("before:7 after:7 login map before:7 switch after:8", TakeEvents());

        // Entering the cross-server raises no login events, and the next record of the main server raises none either.
        Handle(new H0102_tagCDBPlayer { PlayerID = 8, MapID = 5 }, ServerType.CrossSever);
        Handle(new H0403_tagPlayerLoginLoadOK(), ServerType.CrossSever);
        Handle(new H0403_tagPlayerLoginLoadOK());
        Assert.Equal("map map", TakeEvents());
        Assert.True(GameNetSystem.Instance.crossServerConnected_Loigc);
    });

    // The server needs them while the player is offline. It may have missed the last change.
    [Fact]
    public void Each_login_sends_the_auto_fight_settings() => Fresh.Run(static () =>
    {
        RecordEvents();
        Sent.Begin();
        static int Count() => Sent.Commands.Split(' ').Count(static command => command == "B204");
        Handle(new H0102_tagCDBPlayer { PlayerID = 7 });
        Handle(new H0403_tagPlayerLoginLoadOK());
        int before = Count();
        Handle(new H0403_tagPlayerLoginLoadOK());
        Assert.Equal(before, Count());
        Handle(new H0102_tagCDBPlayer { PlayerID = 7 });
        Handle(new H0403_tagPlayerLoginLoadOK());
        Assert.Equal(before + 1, Count());
    });

    [Fact]
    public void The_hero_is_placed_where_the_server_says() => Fresh.Run(static () =>
    {
        RecordEvents();
        Handle(new H0102_tagCDBPlayer { PlayerID = 7, PosX = 10, PosY = 20 });
        var hero = PlayerDatas.Instance.hero!;
        var monster = GAMgr.Instance.RequestPlayer<GA_Player>(99, E_ActorGroup.Enemy);
        Assert.Equal((0u, 7u, true), (hero.ClientInstID, hero.ServerInstID, GA_Hero.s_MapSwitching));
        GA_Hero.MapOffset = new(4, 0, 8);
        PlayerDatas.Instance.maliciousAtkPlayer.Add(99);
        BossFakeLineUtility.Instance.makeFakeLineTimes = 1;
        Handle(new H0401_tagPlayerMapInit { PosX = 14, PosY = 28 });
        Assert.Equal((new Vector3(5, 0, 10), 14), (hero.Pos, PlayerDatas.Instance.baseData.PosX));
        Assert.True(BossFakeLineUtility.Instance.showFakeLine);
        Assert.Empty(PlayerDatas.Instance.maliciousAtkPlayer);

        // After the next login the hero is the same object, and all other figures are gone.
        hero.ActorInfo.serverDie = true;
        Handle(new H0102_tagCDBPlayer { PlayerID = 7 });
        Assert.Same(hero, PlayerDatas.Instance.hero);
        Assert.Equal((false, 1), (hero.ActorInfo.serverDie, GAMgr.Instance.GetAll().Count));
        Assert.Same(monster, GAMgr.Instance.RequestPlayer<GA_Player>(100, E_ActorGroup.Player));

        Handle(new H0102_tagCDBPlayer { PlayerID = 8 });
        Assert.Same(PlayerDatas.Instance.hero, GAMgr.Instance.GetBySID(8));
        Assert.Null(GAMgr.Instance.GetBySID(7));
    });

    [Fact]
    public void A_client_side_dungeon_continues_after_a_login() => Fresh.Run(static () =>
    {
        RecordEvents();
        ReceiveLogin(mark: 0, map: 10010);
        ReceiveLogin(mark: 999, map: 10010);
        ReceiveLogin(mark: 31160 * 1000 + 1, map: 31160);
        Assert.Equal(new Dungeon(31160, 1), ClientDungeonStageUtility.dungeonInfo);
    });

    static void ReceiveLogin(uint mark, int map)
    {
        Handle(new H0102_tagCDBPlayer { PlayerID = 7, MapID = 10010, ExAttr14 = mark });
        Assert.Equal((map != 10010, map), (ClientDungeonStageUtility.isClientDungeon, PlayerDatas.Instance.baseData.MapID));
    }

    // The server sends the record of a new hero again each time the cross-server state changes.
    [Fact]
    public void A_new_hero_enters_the_world_once() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.EnterWorld();
        int logins = 0;
        DTC0102_tagCDBPlayer.beforePlayerDataInitializeEvent += () => logins++;
        var before = PlayerDatas.Instance.loginInfo;
        var (world, hero) = (player.World, player.World.Accounts.GetOrCreate("Ann").Hero!);
        world.RunAndWait(() => world.Get<PracticeWorld.Features.Login>().SendInfo(hero.MainSession!, hero));
        Assert.True(player.Play.WaitUntil(() => PlayerDatas.Instance.loginInfo != before));
        player.Play.Wait(0.5);
        Assert.Equal((0, State.Connected), (logins, Player.Net.netState));
    });

    [Fact]
    public void The_kick_reason_decides_where_the_player_returns_to() => Fresh.Run(static () =>
    {
        PackageRegedit.Init();
        Kick(VersionAuthority.Release, 110, ServerType.Main, keepsAccount: false, State.Connected);
        Kick(VersionAuthority.Release, 1, ServerType.Main, keepsAccount: false, State.Connected);
        Kick(VersionAuthority.Release, 2, ServerType.Main, keepsAccount: true, State.NerverConnect);
        Kick(VersionAuthority.InterTest, 110, ServerType.Main, keepsAccount: true, State.NerverConnect);
        Kick(VersionAuthority.Release, 110, ServerType.CrossSever, keepsAccount: true, State.Connected);
    });

    static void Kick(VersionAuthority build, byte reason, ServerType from, bool keepsAccount, State state)
    {
        var login = LoginModel.Instance;
        (VersionConfig.Get().versionAuthority, login.sdkLogined, login.busy) = (build, true, true);
        GameNetSystem.Instance.netState = State.Connected;
        Handle(new H0104_tagServerDisconnect { Reason = reason }, from);
        Assert.Equal((keepsAccount, state), (login.sdkLogined, GameNetSystem.Instance.netState));
        Assert.Equal((from != ServerType.Main, (int)reason), (login.busy, ServerForceExitHintWin.reason));
    }

    [Fact]
    public void The_server_sets_the_cooldown_of_a_skill() => Fresh.Run(static () =>
    {
        PackageRegedit.Init();
        SkillConfig.Init(true);
        FuncConfigConfig.Init(true);
        PlayerDatas.Instance.hero = new GA_Hero();
        PackageRegedit.Distribute(new H0310_tagRoleSkillChange { NewSkillID = 100, RemainTime = 1500 });
        Assert.Equal(1.5f, PlayerDatas.Instance.hero.SkillMgr.Get(100)!.cd);
    });
}
