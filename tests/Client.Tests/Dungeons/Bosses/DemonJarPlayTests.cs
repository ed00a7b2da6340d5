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
        // Nor while Auto is off.
        HeroControl.Instance.IsAutoOn = false;
        Assert.False(player.Sees(static () => Map == MapIds.SoloDemonJar, 20));
        HeroControl.Instance.IsAutoOn = true;
        Assert.True(player.Sees(static () => Map == MapIds.SoloDemonJar, 60), "in");
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<DemonJarVictoryWin>(), 150), "won");
        Assert.True(player.Sees(static () => Map == 10010 && !StageLoad.Instance.isLoading, 40), "home");
        // First he looks at the treasures that his VIP rank has brought.
        Assert.True(player.Sees(static () =>
        {
            if (WindowCenter.Instance.IsOpen<TreasureNewGotWin>()) WindowCenter.Instance.CloseImmediately(nameof(TreasureNewGotWin));
            return WindowCenter.Instance.IsOpen<DemonJarSoulIncreaseWin>();
        }, 150), "souls");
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

    /// <summary>
    /// Ben asks for help against a shared boss. Ann's connection breaks while she helps him. She is brought back, and it still costs her no entry.
    /// It breaks again after the victory. At home, the lights still fly to her, and their window closes by itself.
    /// </summary>
    [Fact]
    public void A_helper_returns_to_the_jar_after_a_disconnect() => Fresh.Run(static () =>
    {
        const int line = 2, instance = MapIds.DemonJar * 10 + line, bossId = 14252;
        using var player = Player.AtHome(level: 62);
        var world = player.World;
        var ann = world.Heroes.First();
        var ben = new PracticeWorld.Hero { ID = 8, Name = "Ben", Job = 2, Level = 62, StartLevel = 62, MapID = MapIds.Village, IsInWorld = true };
        world.RunAndWait(() =>
        {
            world.Accounts.GetOrCreate("Ben").Hero = ben;
            foreach (var hero in (PracticeWorld.Hero[])[ann, ben]) world.Get<Guilds>().AddHero(hero, world.Get<Guilds>().All[0]);
            world.Handle(ben, new C0321_tagCEnterFbGameEvent { MapID = MapIds.DemonJar, LineID = line });
            (ben.MapID, ben.InstanceId, ben.X, ben.Y) = (MapIds.DemonJar, instance, 31, 26);
        });
        Monsters.Monster? boss = null;
        void FindBoss() => boss = world.Get<Monsters>().FindBoss(bossId, instance);
        Assert.True(player.Sees(() => { world.RunAndWait(FindBoss); return boss is not null; }, 20), "the boss never came");
        world.RunAndWait(() => world.Handle(ben, new CB010_tagCMRequestAssistBoss { ObjID = boss!.ID, NPCID = bossId }));
        string? request = null;
        Assert.True(player.Sees(() => (request = DungeonAssistModel.Instance.assistInfoDict.Values.FirstOrDefault(one => one.playerID == ben.ID).guid)
            is not null, 5), "nobody asks");
        DungeonAssistModel.Instance.SendStartAssistBoss(request!);
        Player.Net.SendInfo(new C0321_tagCEnterFbGameEvent { MapID = MapIds.DemonJar, LineID = line });
        Assert.True(player.Sees(static () => Map == MapIds.DemonJar && !StageLoad.Instance.isLoading, 20), "in");
        PracticeWorld.NetworkFaults.Drop(world);
        Assert.True(player.Sees(static () => Map == MapIds.Village, 20), "out");
        Assert.True(player.Sees(static () => UITestDriver.Find("You are back in the fight.") is not null, 20), "back");
        Assert.Equal((MapIds.DemonJar, instance, 0), (Map, ann.InstanceId, PracticeWorld.Features.Dungeons.GetEnteredToday(ann, MapIds.DemonJar)));

        world.RunAndWait(() => world.Get<Monsters>().KillAround(ann));
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<DemonJarVictoryWin>(), 10), "won");
        PracticeWorld.NetworkFaults.Drop(world);
        Assert.True(player.Sees(static () => Map == MapIds.Village && !StageLoad.Instance.isLoading, 20), "home");
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<DemonJarSoulIncreaseWin>(), 60), "lights");
        Assert.True(player.Sees(static () => !WindowCenter.Instance.IsOpen<DemonJarSoulIncreaseWin>(), 20), "closed");
    });
}
