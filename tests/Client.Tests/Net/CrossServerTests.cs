using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;
using static GameNetSystem;
using State = GameNetSystem.NetState;

namespace Client.Tests.Net;

/// <summary>A hero enters the cross-server, and returns whatever happens to his connections.</summary>
public class CrossServerTests
{
    static PlayerBaseData Data => PlayerDatas.Instance.baseData;
    static bool IsOnCrossServer => Player.Net.crossServerConnected_Loigc && CrossServerUtility.IsCrossServerBoss() && !StageLoad.Instance.isLoading;
    static bool IsHome => !CrossServerUtility.IsCrossServer() && !Player.Net.crossServerConnected_Loigc && Data.MapID == MapIds.Village
        && StageLoad.Instance is { isLoading: false, mapIdRecord: MapIds.Village } && DTC0403_tagPlayerLoginLoadOK.finishedLogin
        && Player.Net.netState == State.Connected;

    [Fact]
    public void A_hero_returns_from_the_cross_server_whatever_happens() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.EnterWorld("Ann@100");
        var hero = player.World.Accounts.GetOrCreate("Ann@100").Hero!;
        var home = (hero.MapID, hero.X, hero.Y);
        const int teaBuff = 3185;
        player.World.RunAndWait(() => player.World.Get<ItemBuffs>().TryAddBuff(hero, teaBuff));

        foreach (var (way, leave) in new (string, Action)[]
        {
            ("the way out", () => Player.Net.SendToCrossServer(new CC104_tagCMExitCrossRealm())),
            ("the line there breaks", () => player.World.RunAndWait(() => hero.CrossSession!.Close())),
            ("he is dead", () => player.World.RunAndWait(() =>
            {
                player.World.Get<HeroHealth>().Damage(hero, uint.MaxValue);
                player.World.Get<CrossServer>().SendHome(hero);
            })),
            ("both lines break", () => player.World.RunAndWait(() => { foreach (var session in player.World.Sessions.ToArray()) session.Close(); })),
        })
        {
            Player.Net.SendInfo(new CC105_tagCMEnterCrossServer { DataMapID = MapIds.CrossServerBoss });
            Assert.True(player.Sees(() => IsOnCrossServer && hero is { IsInWorld: true, MapID: MapIds.CrossServerBoss }),
                "on the way there, before " + way);
            Assert.Equal((hero.X, hero.Y), (Data.PosX, Data.PosY));
            leave();
            Assert.True(player.Sees(() => IsHome && hero.IsInWorld), way);
            Assert.Equal((home, CrossServerState.No, false),
                ((hero.MapID, hero.X, hero.Y), hero.CrossState, player.World.Get<HeroHealth>().IsDead(hero)));
            Assert.False(WindowCenter.Instance.IsOpen<LoadingWin>());
            Assert.True(player.Sees(static () => BuffModel.Instance._BuffDic.ContainsKey(teaBuff), 1), $"his tea still helps, but isn't shown: {way}");
        }
        // The last way was a lost connection, so he is brought back.
        Assert.True(player.Sees(() => IsOnCrossServer && hero.IsInWorld));
        Assert.True(player.Sees(static () =>
            UITestDriver.Find("You were disconnected. You are back on the cross-server map.") is not null, 3));

        // A new day begins on his own server meanwhile.
        int day = TimeUtility.OpenDay;
        player.Play.Host.Clock.Start = player.Play.Host.Clock.Start.AddDays(1);
        Assert.True(player.Sees(() => TimeUtility.OpenDay == day + 1, 3), "his client still counts yesterday");
    });

    // Otherwise client and server would disagree about the map, and the hero would stand in an empty world.
    [Fact]
    public void A_hero_whose_connection_there_closes_on_the_way_can_go_on_at_once() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.EnterWorld("Ann@100");
        var hero = player.World.Accounts.GetOrCreate("Ann@100").Hero!;
        // A new hero's client requests his data again after the first map. That would also bring him back.
        player.Play.Wait(2);
        foreach (var step in (string[])["connects", "logs in", "loads the map"])
            foreach (bool isSentHome in (bool[])[false, true])
            {
                Player.Net.SendInfo(new CC105_tagCMEnterCrossServer { DataMapID = MapIds.CrossServerBoss });
                Assert.True(player.Sees(() =>
                {
                    bool isOnTheWay = false;
                    player.World.RunAndWait(() =>
                    {
                        var session = player.World.Sessions.FirstOrDefault(static session => session.Server == ServerType.CrossSever);
                        isOnTheWay = hero.CrossState == CrossServerState.Yes
                            && step == (session?.Hero is not null ? "loads the map" : session?.Account is not null ? "logs in" : "connects");
                        if (!isOnTheWay) return;
                        if (isSentHome) player.World.Get<CrossServer>().SendHome(hero); else session?.Close();
                        player.World.Faults.RefusesConnections = !isSentHome;
                    });
                    return isOnTheWay;
                }), step);
                if (!isSentHome) player.Play.Wait(2);
                player.World.Faults.RefusesConnections = false;
                Assert.True(player.Sees(() => hero.IsInWorld && (isSentHome ? IsHome : IsOnCrossServer), 5), $"{step}, sent home: {isSentHome}");
                if (isSentHome) continue;
                Player.Net.SendToCrossServer(new CC104_tagCMExitCrossRealm());
                Assert.True(player.Sees(() => IsHome && hero.IsInWorld), step);
            }
    });

    // The client tries twice for thirty seconds. Then the main server is informed and the client logs in there again.
    [Fact]
    public void An_unreachable_cross_server_leads_back_to_the_main_server() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.EnterWorld("Ann@100");
        var hero = player.World.Accounts.GetOrCreate("Ann@100").Hero!;
        player.World.RunAndWait(() => hero.CrossState = CrossServerState.Yes);
        Player.Net.crossServerData = Player.Net.crossServerData with { port = 1 };
        player.Play.FrameLength = 0.05;
        CrossServerLogin.Instance.CrossServerBossLogin();
        Assert.False(player.Sees(() => hero.CrossState == CrossServerState.No, 59));
        Assert.True(player.Sees(() => hero.CrossState == CrossServerState.No, 2));
        Assert.Equal(State.Connected, Player.Net.netState);
        player.Until(State.AccountLogin, 3);
    });
}
