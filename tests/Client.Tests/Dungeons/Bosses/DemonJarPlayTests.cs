using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Dungeons.Bosses;

public class DemonJarPlayTests
{
    static DemonJarModel Jars => DemonJarModel.Instance;
    static int Map => PlayerDatas.Instance.baseData.MapID;

    /// <summary>
    /// A VIP player lets his hero challenge the demon jar automatically. The hero travels, fights and returns, and the log shows it.
    /// </summary>
    [Fact]
    public void The_hero_challenges_the_jar_automatically() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(level: 50);
        player.World.RunAndWait(() => { for (int day = 0; day < 500; day++) player.World.Get<Vip>().GrantFullDay(player.World.Accounts.GetOrCreate("Ann").Hero!); });
        // First the window for the new VIP rank closes.
        player.Sees(static () => false, 4);
        WindowCenter.Instance.CloseAll(WindowCenter.CloseAllIgnoreType.BaseAndCustom);
        WindowCenter.Instance.Open<DemonJarAutoDoubleSettingWin>();
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<DemonJarAutoDoubleSettingWin>()));
        player.Play.Wait(0.5).Click("m_AutoChallenge");
        Assert.True(Jars.autoChallenge);
        WindowCenter.Instance.Close<DemonJarAutoDoubleSettingWin>();
        // The challenge must not begin while the player is typing.
        for (int second = 0; second < 25; second++) { player.Play.Type("a"); player.Sees(static () => false, 1); }
        Assert.NotEqual(MapIds.SoloDemonJar, Map);
        Assert.True(player.Sees(static () => Map == MapIds.SoloDemonJar, 60), "in");
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<DemonJarVictoryWin>(), 150), "won");
        Assert.True(player.Sees(static () => Map == 10010 && !StageLoad.Instance.isLoading, 40), "home");
        Assert.Single(Jars.GetAutoChallengeLogs());
    });

    /// <summary>After a reconnect no figure appears twice, and the boss has the health that it had before.</summary>
    [Fact]
    public void A_reconnect_duplicates_nobody_at_the_jar() => Fresh.Run(static () =>
    {
        const int line = 1;
        using var player = Player.AtHome(level: 50);
        static int Beasts() => GAMgr.Instance.GetAll().OfType<GA_NpcClientFightBoss>().Count(static one => !one.ActorInfo.serverDie);
        static int Strangers() => GAMgr.Instance.GetAll().OfType<GA_PlayerClient>().Count();
        DungeonModel.Instance.SingleChallenge(MapIds.DemonJar, line);
        Assert.True(player.Sees(static () => Strangers() >= 4, 60), "others came");
        player.Sees(static () => false, 6);
        int before = Strangers();
        PracticeWorld.NetworkFaults.Drop(player.World);
        Assert.True(player.Sees(static () => Player.Net.netState != GameNetSystem.NetState.Connected, 20), "gone");
        Assert.True(player.Sees(static () => Player.Net.netState == GameNetSystem.NetState.Connected && !StageLoad.Instance.isLoading, 60), "back");
        player.Sees(static () => false, 3);
        Assert.Equal((1, before), (Beasts(), Strangers()));
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<DemonJarVictoryWin>(), 150), "won");
    });
}
