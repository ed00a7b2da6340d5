using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Events;

public class DuelPlayTests
{
    const int Village = 10010;

    static GA_Hero Hero => PlayerDatas.Instance.hero!;
    static CrossServerOneVsOneModel Duels => CrossServerOneVsOneModel.Instance;
    static bool Stands(int map) => PlayerDatas.Instance.baseData.MapID == map && !StageLoad.Instance.isLoading;

    static IEnumerable<GA_PVPClientPlayer> Others => GAMgr.Instance.GetAll().OfType<GA_PVPClientPlayer>();
    static string Of(GActor one) => $"{one.Pos} {one.ActorInfo.RealHp} of {one.ActorInfo.RealMaxHp}";
    static string HowItStands() =>
        $"{StageLoad.Instance.currentStage?.GetType().Name}, {Hero.State} {Of(Hero)}, {string.Join(' ', Others.Select(Of))}, "
        + string.Join(' ', WindowCenter.Instance.GetAll().Where(WindowCenter.Instance.IsOpen));

    static void LookForSomebody(Player player)
    {
        WindowCenter.Instance.Open<CrossServerWin>();
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<CrossServerOneVsOneArenaWin>(), 5), HowItStands());
        player.Play.Wait(0.5).Click("Find an opponent");
    }

    // There is no other player, so the server chooses a simulated opponent. The hero fights by auto-play.
    [Fact] public void SomebodyOfTheRiverComes() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(80);
        LookForSomebody(player);
        Assert.True(player.Sees(static () => Duels.IsMatching, 5), "nobody looks");
        WindowCenter.Instance.Close<CrossServerWin>();
        Assert.True(player.Sees(static () => Stepper.Find("OpponentSearch") is not null, 2), "nothing says that an opponent is looked for");
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<CrossServerOneVsOneEnterConfirmWin>(), 20), HowItStands());
        Assert.True(player.Sees(static () => Stands(MapIds.DuelRoom), 30), HowItStands());
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<FightingPKWin>(), 5), HowItStands());
        Assert.Null(Stepper.Find("OpponentSearch"));
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<CrossServerSettlementWin>(), 220), HowItStands());
        Assert.True(player.Sees(static () => Stands(Village) && WindowCenter.Instance.IsOpen<CrossServerWin>(), 40), HowItStands());
        Assert.Equal((1, 1), (CrossServerOneVsOnePlayerInfo.Instance.DayPKCount, Duels.localSaveResults.Count));
    });

    // After the reconnect the opponent is still there with the same health, and the match counts once.
    [Fact] public void ABrokenLineEndsNoDuel() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(80);
        LookForSomebody(player);
        static bool IsHurt(GActor one) => one.ActorInfo.RealHp is > 0 and var left && left < one.ActorInfo.RealMaxHp;
        Assert.True(player.Sees(static () => Others.Any(IsHurt), 60), HowItStands());
        PracticeWorld.NetworkFaults.Drop(player.World);
        Assert.True(player.Sees(static () => Player.Net.netState != GameNetSystem.NetState.Connected, 20), "gone");
        Assert.True(player.Sees(static () => Player.Net.netState == GameNetSystem.NetState.Connected && Stands(MapIds.DuelRoom), 60), HowItStands());
        Assert.True(player.Sees(static () => Others.Any(), 10), HowItStands());
        Assert.True(Others.Count() == 1, HowItStands());
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<CrossServerSettlementWin>(), 220), HowItStands());
        Assert.True(player.Sees(static () => Stands(Village) && WindowCenter.Instance.IsOpen<CrossServerWin>(), 40), HowItStands());
        Assert.Equal(1, CrossServerOneVsOnePlayerInfo.Instance.DayPKCount);
    });

    // Two players are matched on the cross-server. All rounds are fought there, and both return.
    [Fact] public void TwoPlayersMeetBetweenTheRivers() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(80);
        player.World.RunAndWait(() => player.World.Accounts.GetOrCreate("Ben").Hero =
            new() { ID = 8, Name = "Ben", Job = 2, Level = 80, Began = 80, MapID = Village, X = 150, Y = 150 });
        using var guest = new Guest(player, "Ben");
        guest.Ask(player, "duel");
        LookForSomebody(player);
        Assert.True(player.Sees(static () => RoleParticularModel.Instance.GetViewPlayerData(8) is { rolePropData.Name: "Ben" }, 10), "a stranger in plain clothes");
        Assert.True(player.Sees(static () => Stands(MapIds.Duel), 40), HowItStands());
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<CrossServerSettlementWin>(), 240), HowItStands());
        var result = Duels.pkResultInfo;
        Assert.Equal($"{!result.IsWon}", guest.Ask(player, "duelled"));
        Assert.Equal((false, "Ben"), (CrossServerLogin.Instance.oneVsOnePlayerData.isClient, UIHelper.FormatPlayerText(result.VsPlayerName)));
        Assert.Equal(2, result.RoundWinnerIDs!.Count(id => id == (uint)result.WinnerID));
        Assert.True(player.Sees(static () => Stands(Village) && WindowCenter.Instance.IsOpen<CrossServerWin>(), 40), HowItStands());
        Assert.Equal("True", guest.Ask(player, $"stands {Village}", 60));
        Assert.Equal((1, 1), (CrossServerOneVsOnePlayerInfo.Instance.DayPKCount, Duels.localSaveResults.Count));
    });

    static GA_PVPClientPlayer? Opponent => Others.FirstOrDefault(static one => !one.ActorInfo.serverDie);

    /// <summary>Reduces the opponent's health so that the hero's next hit kills him.</summary>
    static void Fell(Player player) => player.World.RunAndWait(() =>
    {
        var hero = player.World.Heroes.First();
        var monsters = player.World.Get<Monsters>();
        if (monsters.FindBoss(ClientCrossServerOneVsOne.OpponentNpc, hero.InstanceId) is { Alive: true } opponent)
            monsters.AttackTarget(hero, opponent, hero.ID, 1_000_000);
    });

    // The connection breaks between the last hit and the report of the result.
    [Fact] public void AVictoryCountsAlthoughTheLineBreaks() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(80);
        LookForSomebody(player);
        for (int round = 1; round <= 2; round++)
        {
            Assert.True(player.Sees(() => DungeonModel.Instance.mission is { isStart: 1 } mission && mission.roundNum == round && Opponent is not null, 60), HowItStands());
            Fell(player);
            Assert.True(player.Sees(static () => Opponent is null, 5), HowItStands());
        }
        PracticeWorld.NetworkFaults.Drop(player.World);
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<CrossServerSettlementWin>(), 40), HowItStands());
        Assert.Equal((true, 20), (Duels.pkResultInfo.IsWon, Duels.pkResultInfo.AddScore));
        Assert.True(player.Sees(static () => Stands(Village) && WindowCenter.Instance.IsOpen<CrossServerWin>(), 40), HowItStands());
        Assert.Equal((1, 1), (CrossServerOneVsOnePlayerInfo.Instance.DayWinCount, CrossServerOneVsOnePlayerInfo.Instance.DayPKCount));
    });

    // The restarted client doesn't know of the match. It must not leave the hero in an empty arena.
    [Fact] public void WhoseGameEndsInADuelWakesAtHome() => Fresh.Run(static () =>
    {
        using var player = new Player();
        var ben = new PracticeWorld.Hero { ID = 8, Name = "Ben", Job = 2, Level = 80, Began = 80, MapID = Village, X = 150, Y = 150 };
        player.World.RunAndWait(() => player.World.Accounts.GetOrCreate("Ben").Hero = ben);
        using (var guest = new Guest(player, "Ben"))
        {
            guest.Ask(player, "duel");
            Assert.Equal("True", guest.Ask(player, $"stands {MapIds.DuelRoom}", 60));
            Assert.True(player.Sees(() => player.World.Get<CustomScenes>().IsIn(ben, MapIds.DuelRoom), 10));
            player.Sees(static () => false, 5);
        }
        Assert.True(player.Sees(() => !ben.IsInWorld, 10));
        using var again = new Guest(player, "Ben");
        Assert.Equal("True", again.Ask(player, $"stands {Village}", 60));
        Assert.True(player.Sees(() => ben.InstanceId == 0 && ben.SavedToday<CrossServerArena.DailyRecord>() is { Fought: 1, Won: 0 }, 10));
    });

    // Ben's new client knows nothing of the duel. He fights on, and then it must find the way home.
    [Fact] public void WhoRestartsTheGameInADuelOfTwoFightsOn() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(80);
        var ben = new PracticeWorld.Hero { ID = 8, Name = "Ben", Job = 2, Level = 80, Began = 80, MapID = Village, X = 150, Y = 150 };
        player.World.RunAndWait(() => player.World.Accounts.GetOrCreate("Ben").Hero = ben);
        using (var guest = new Guest(player, "Ben"))
        {
            guest.Ask(player, "duel");
            LookForSomebody(player);
            Assert.True(player.Sees(static () => Stands(MapIds.Duel) && DungeonModel.Instance.mission.isStart == 1, 60), HowItStands());
        }
        using var again = new Guest(player, "Ben");
        Assert.Equal("True", again.Ask(player, $"stands {MapIds.Duel}", 60));
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<CrossServerSettlementWin>(), 240), HowItStands());
        Assert.Equal((0, "Ben"), (Duels.pkResultInfo.OverType, UIHelper.FormatPlayerText(Duels.pkResultInfo.VsPlayerName)));
        Assert.Equal("True", again.Ask(player, $"stands {Village}", 60));
        Assert.True(player.Sees(() => ben is { IsInWorld: true, InstanceId: 0, MapID: Village }, 5));
    });

    // The match waits for the disconnected player, and the rounds decide it.
    [Fact] public void AShortBreakLosesNoDuelBetweenTwoPlayers() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(80);
        player.World.RunAndWait(() => player.World.Accounts.GetOrCreate("Ben").Hero =
            new() { ID = 8, Name = "Ben", Job = 2, Level = 80, Began = 80, MapID = Village, X = 150, Y = 150 });
        using var guest = new Guest(player, "Ben");
        guest.Ask(player, "duel");
        LookForSomebody(player);
        Assert.True(player.Sees(static () => Stands(MapIds.Duel) && DungeonModel.Instance.mission.isStart == 1, 60), HowItStands());
        player.World.RunAndWait(() =>
        {
            foreach (var session in player.World.Sessions.Where(static one => one.Hero?.Name == "Ben").ToArray()) session.Close();
        });
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<CrossServerOneVsOnePlayerLeaveCoolDownWin>(), 5), HowItStands());
        Assert.True(player.Sees(static () => DungeonModel.Instance.mission.PlayerEnterMap == 8, 15), HowItStands());
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<CrossServerSettlementWin>(), 240), HowItStands());
        Assert.Equal((0, 2), (Duels.pkResultInfo.OverType, Duels.pkResultInfo.RoundWinnerIDs!.Count(static id => id == (uint)Duels.pkResultInfo.WinnerID)));
        Assert.Equal($"{!Duels.pkResultInfo.IsWon}", guest.Ask(player, "duelled"));
        Assert.Equal("True", guest.Ask(player, $"stands {Village}", 60));
    });
}
