using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Events;

public class ArenaPlayTests
{
    const int Village = 10010;

    static GA_Hero Hero => PlayerDatas.Instance.hero!;
    static CrossServerOneVsOneModel Duels => CrossServerOneVsOneModel.Instance;
    static bool IsOnMap(int map) => PlayerDatas.Instance.baseData.MapID == map && !StageLoad.Instance.isLoading;

    static IEnumerable<GA_PVPClientPlayer> Others => GAMgr.Instance.GetAll().OfType<GA_PVPClientPlayer>();
    static string Describe(GActor actor) => $"{actor.Pos} {actor.ActorInfo.RealHp} of {actor.ActorInfo.RealMaxHp}";
    static string DescribeState() =>
        $"{StageLoad.Instance.currentStage?.GetType().Name}, {Hero.State} {Describe(Hero)}, {string.Join(' ', Others.Select(Describe))}, "
        + string.Join(' ', WindowCenter.Instance.GetAll().Where(WindowCenter.Instance.IsOpen));

    static void StartMatching(Player player)
    {
        WindowCenter.Instance.Open<CrossServerWin>();
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<CrossServerOneVsOneArenaWin>(), 5), DescribeState());
        player.Play.Wait(0.5).Click("Find an opponent");
    }

    // There is no other player, so the server chooses a simulated opponent. The hero fights by auto-play.
    [Fact] public void A_simulated_opponent_is_found_when_nobody_else_is_online() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(80);
        StartMatching(player);
        Assert.True(player.Sees(static () => Duels.IsMatching, 5), "nobody looks");
        WindowCenter.Instance.Close<CrossServerWin>();
        Assert.True(player.Sees(static () => UITestDriver.Find("OpponentSearch") is not null, 2), "nothing says that an opponent is looked for");
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<CrossServerOneVsOneEnterConfirmWin>(), 20), DescribeState());
        Assert.True(player.Sees(static () => IsOnMap(MapIds.DuelClient), 30), DescribeState());
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<FightingPKWin>(), 5), DescribeState());
        Assert.Null(UITestDriver.Find("OpponentSearch"));
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<CrossServerSettlementWin>(), 220), DescribeState());
        Assert.True(player.Sees(static () => IsOnMap(Village) && WindowCenter.Instance.IsOpen<CrossServerWin>(), 40), DescribeState());
        Assert.Equal((1, 1), (CrossServerOneVsOnePlayerInfo.Instance.DayPKCount, Duels.localSaveResults.Count));
    });

    // An item in the shop names the shop as its source.
    [Fact] public void A_link_to_the_honour_shop_leads_there_from_the_arena_too() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(80);
        WindowCenter.Instance.Open<CrossServerWin>();
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<CrossServerOneVsOneArenaWin>(), 5), DescribeState());
        WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.CrossServerOneVsOne279);
        player.Play.Wait(0.5);
        Assert.True(WindowCenter.Instance.IsOpen<CrossServerOneVsOneHonorStoreWin>(), DescribeState());
    });

    [Fact] public void An_interrupted_skill_of_a_simulated_opponent_does_no_damage() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(80);
        StartMatching(player);
        Assert.True(player.Sees(static () => Opponent?.SkillMgr.CurCastSkill is { SkillCompelete: false, hurtClientList: [{ HurtHP: > 0 }] }, 60),
            DescribeState());
        ulong health = Hero.ActorInfo.RealHp;
        GA_PVPClientPlayer.AutoAI(false);
        Opponent!.IdleImmediate();
        player.Play.Wait(1);
        Assert.Equal((health, (uint)health), (Hero.ActorInfo.RealHp, player.World.Get<HeroHealth>().GetHealth(player.World.Heroes.First())));
    });

    // The server doesn't report the end of his statuses, and the next opponent reuses his actor.
    [Fact] public void The_effects_on_a_simulated_opponent_end_with_the_round() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(80);
        StartMatching(player);
        Assert.True(player.Sees(static () => IsOnMap(MapIds.DuelClient) && Opponent is not null, 60), DescribeState());
        var (opponent, id) = (Opponent!.Root!.Owner, PersonalEnemy.GetPersionEnemySID(Opponent.ServerInstID));
        StatusMgr.Instance.Request(new H0605_tagObjAddBuff { ObjID = id, SkillID = SkillStatus.Slowed, BuffType = (byte)E_BuffType.bfDeBuff });
        Assert.NotNull(opponent.FindDeep("slowed"));
        PersonalEnemy.ReleaseAll();
        Assert.Null(opponent.FindDeep("slowed"));
    });

    // After the reconnect the opponent is still there with the same health, and the match counts once.
    [Fact] public void A_match_continues_after_a_reconnect() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(80);
        StartMatching(player);
        static bool IsHurt(GActor actor) => actor.ActorInfo.RealHp is > 0 and var left && left < actor.ActorInfo.RealMaxHp;
        Assert.True(player.Sees(static () => Others.Any(IsHurt), 60), DescribeState());
        PracticeWorld.NetworkFaults.Drop(player.World);
        Assert.True(player.Sees(static () => Player.Net.netState != GameNetSystem.NetState.Connected, 20), "gone");
        Assert.True(player.Sees(static () => Player.Net.netState == GameNetSystem.NetState.Connected && IsOnMap(MapIds.DuelClient), 60),
            DescribeState());
        Assert.True(player.Sees(static () => Others.Any(), 10), DescribeState());
        Assert.True(Others.Count() == 1, DescribeState());
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<CrossServerSettlementWin>(), 220), DescribeState());
        Assert.True(player.Sees(static () => IsOnMap(Village) && WindowCenter.Instance.IsOpen<CrossServerWin>(), 40), DescribeState());
        Assert.Equal(1, CrossServerOneVsOnePlayerInfo.Instance.DayPKCount);
    });

    [Fact] public void A_player_who_has_turned_auto_off_fights_a_match_himself() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(80);
        HeroControl.Instance.IsAutoOn = false;
        StartMatching(player);
        Assert.True(player.Sees(static () => DungeonModel.Instance.mission.isStart == 1 && Opponent is not null, 60), DescribeState());
        Assert.False(player.Sees(static () => Hero.aiHandler.IsAuto(), 3), "in the first round");
        PracticeWorld.NetworkFaults.Drop(player.World);
        Assert.True(player.Sees(static () => Player.Net.netState != GameNetSystem.NetState.Connected, 20), "gone");
        Assert.True(player.Sees(static () => Player.Net.netState == GameNetSystem.NetState.Connected && IsOnMap(MapIds.DuelClient), 60),
            DescribeState());
        Assert.False(player.Sees(static () => Hero.aiHandler.IsAuto(), 5), "after a reconnect");
    });

    // Three seconds pass between finding an opponent and the start. A hero who dies meanwhile stays where he is. If the connection breaks, the
    // match begins after the reconnect.
    [Theory, InlineData(true), InlineData(false)]
    public void A_match_begins_only_for_a_hero_who_can_fight(bool dies) => Fresh.Run(() =>
    {
        using var player = Player.AtHome(80);
        StartMatching(player);
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<CrossServerOneVsOneEnterConfirmWin>(), 20), DescribeState());
        var hero = player.World.Heroes.First();
        if (dies) player.World.RunAndWait(() => player.World.Get<HeroHealth>().Damage(hero, uint.MaxValue));
        else PracticeWorld.NetworkFaults.Drop(player.World);
        Assert.Equal(!dies, player.Sees(() => player.World.Get<CustomScenes>().IsIn(hero, MapIds.DuelClient) && Opponent is not null, 15));
        Assert.True(IsOnMap(dies ? Village : MapIds.DuelClient), DescribeState());
    });

    // For example after a restart of the server.
    [Fact] public void A_hero_leaves_the_arena_if_the_server_no_longer_knows_the_match() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(80);
        StartMatching(player);
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<CrossServerOneVsOneEnterConfirmWin>(), 20), DescribeState());
        player.World.RunAndWait(() => player.World.Get<CrossServerArena>().Leave(player.World.Heroes.First()));
        Assert.True(player.Sees(static () => PlayerDatas.Instance.baseData.MapID == MapIds.DuelClient, 10), DescribeState());
        Assert.True(player.Sees(static () => IsOnMap(Village) && WindowCenter.Instance.IsOpen<CrossServerWin>(), 20), DescribeState());
    });

    // The player goes to the login screen during a match, and later while an opponent is searched for. Neither goes on.
    [Fact] public void A_logout_ends_a_match_and_a_search() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(80);
        StartMatching(player);
        Assert.True(player.Sees(static () => IsOnMap(MapIds.DuelClient), 60), DescribeState());
        Player.Net.LoginOut();
        Assert.True(player.Sees(static () => StageLoad.Instance is { isLoading: false, currentStage: LoginStage }, 10));
        Assert.False(player.Sees(static () => StageLoad.Instance.isLoading || !WindowCenter.Instance.IsOpen<LoginWin>(), 3));
        player.EnterWorld();
        Duels.IsMatching = true;
        Player.Net.LoginOut();
        Assert.False(Duels.IsMatching);
    });

    // Otherwise the client would ask for another opponent after the duel.
    [Fact] public void A_search_ends_if_an_opponent_is_found_during_a_disconnect() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(80);
        var world = player.World;
        var ben = new PracticeWorld.Hero { ID = 8, Name = "Ben", Job = 2, Level = 80, StartLevel = 80, MapID = Village, IsInWorld = true };
        world.RunAndWait(() => world.Accounts.GetOrCreate("Ben").Hero = ben);
        StartMatching(player);
        Assert.True(player.Sees(static () => Duels.IsMatching, 5), "nobody looks");
        world.RunAndWait(() =>
        {
            world.Faults.SendsNothing = true;
            world.Handle(ben, new CC101_tagCMCrossRealmPKMatch { Type = 1 });
            world.Accounts.GetOrCreate("Ann").Hero!.MainSession!.Close();
            world.Faults.SendsNothing = false;
        });
        Assert.True(player.Sees(static () => IsOnMap(MapIds.Duel), 20), DescribeState());
        Assert.False(Duels.IsMatching);
    });

    // Two players are matched on the cross-server. All rounds are fought there, and both return.
    [Fact] public void Two_players_fight_a_match_on_the_cross_server() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(80);
        player.World.RunAndWait(() => player.World.Accounts.GetOrCreate("Ben").Hero =
            new() { ID = 8, Name = "Ben", Job = 2, Level = 80, StartLevel = 80, MapID = Village, X = 150, Y = 150 });
        using var guest = new SecondClient(player, "Ben");
        guest.Run(player, "duel");
        StartMatching(player);
        Assert.True(player.Sees(static () => RoleParticularModel.Instance.GetViewPlayerData(8) is { rolePropData.Name: "Ben" }, 10),
            "a stranger in plain clothes");
        Assert.True(player.Sees(static () => IsOnMap(MapIds.Duel), 40), DescribeState());
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<CrossServerSettlementWin>(), 240), DescribeState());
        var result = Duels.pkResultInfo;
        Assert.Equal($"{!result.IsWon}", guest.Run(player, "duelled"));
        Assert.Equal((false, "Ben"), (CrossServerLogin.Instance.oneVsOnePlayerData.isClient, UIHelper.FormatPlayerText(result.VsPlayerName)));
        Assert.Equal(2, result.RoundWinnerIDs!.Count(id => id == (uint)result.WinnerID));
        Assert.True(player.Sees(static () => IsOnMap(Village) && WindowCenter.Instance.IsOpen<CrossServerWin>(), 40), DescribeState());
        Assert.Equal("True", guest.Run(player, $"stands {Village}", 60));
        Assert.Equal((1, 1), (CrossServerOneVsOnePlayerInfo.Instance.DayPKCount, Duels.localSaveResults.Count));
    });

    static GA_PVPClientPlayer? Opponent => Others.FirstOrDefault(static one => !one.ActorInfo.serverDie);

    /// <summary>Reduces the opponent's health so that the hero's next hit kills him.</summary>
    static void PrepareLastHit(Player player) => player.World.RunAndWait(() =>
    {
        var hero = player.World.Heroes.First();
        var monsters = player.World.Get<Monsters>();
        if (monsters.FindBoss(ClientCrossServerOneVsOne.OpponentNpc, hero.InstanceId) is { Alive: true } opponent)
            monsters.AttackTarget(hero, opponent, hero.ID, 1_000_000);
    });

    // The connection breaks between the last hit and the report of the result.
    [Fact] public void A_victory_counts_if_the_connection_breaks_before_the_report() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(80);
        StartMatching(player);
        for (int round = 1; round <= 2; round++)
        {
            Assert.True(player.Sees(() => DungeonModel.Instance.mission is { isStart: 1 } mission && mission.roundNum == round
                && Opponent is not null, 60), DescribeState());
            PrepareLastHit(player);
            Assert.True(player.Sees(static () => Opponent is null, 5), DescribeState());
        }
        PracticeWorld.NetworkFaults.Drop(player.World);
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<CrossServerSettlementWin>(), 40), DescribeState());
        Assert.Equal((true, 20), (Duels.pkResultInfo.IsWon, Duels.pkResultInfo.AddScore));
        Assert.True(player.Sees(static () => IsOnMap(Village) && WindowCenter.Instance.IsOpen<CrossServerWin>(), 40), DescribeState());
        Assert.Equal((1, 1), (CrossServerOneVsOnePlayerInfo.Instance.DayWinCount, CrossServerOneVsOnePlayerInfo.Instance.DayPKCount));
    });

    // The restarted client doesn't know of the match. It must not leave the hero in an empty arena.
    [Fact] public void A_hero_whose_client_restarts_in_a_match_is_sent_back() => Fresh.Run(static () =>
    {
        using var player = new Player();
        var ben = new PracticeWorld.Hero { ID = 8, Name = "Ben", Job = 2, Level = 80, StartLevel = 80, MapID = Village, X = 150, Y = 150 };
        player.World.RunAndWait(() => player.World.Accounts.GetOrCreate("Ben").Hero = ben);
        using (var guest = new SecondClient(player, "Ben"))
        {
            guest.Run(player, "duel");
            Assert.Equal("True", guest.Run(player, $"stands {MapIds.DuelClient}", 60));
            Assert.True(player.Sees(() => player.World.Get<CustomScenes>().IsIn(ben, MapIds.DuelClient), 10));
            player.Sees(static () => false, 5);
        }
        Assert.True(player.Sees(() => !ben.IsInWorld, 10));
        using var again = new SecondClient(player, "Ben");
        Assert.Equal("True", again.Run(player, $"stands {Village}", 60));
        Assert.True(player.Sees(() => ben.InstanceId == 0 && ben.SavedToday<CrossServerArena.DailyRecord>() is { Fought: 1, Won: 0 }, 10));
    });

    // Ben's client restarts during the match and doesn't know of it. He can fight on, and afterwards the client must return him to the village.
    [Fact] public void A_player_who_restarts_in_a_match_of_two_fights_on() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(80);
        var ben = new PracticeWorld.Hero { ID = 8, Name = "Ben", Job = 2, Level = 80, StartLevel = 80, MapID = Village, X = 150, Y = 150 };
        player.World.RunAndWait(() => player.World.Accounts.GetOrCreate("Ben").Hero = ben);
        using (var guest = new SecondClient(player, "Ben"))
        {
            guest.Run(player, "duel");
            StartMatching(player);
            Assert.True(player.Sees(static () => IsOnMap(MapIds.Duel) && DungeonModel.Instance.mission.isStart == 1, 60), DescribeState());
        }
        using var again = new SecondClient(player, "Ben");
        Assert.Equal("True", again.Run(player, $"stands {MapIds.Duel}", 60));
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<CrossServerSettlementWin>(), 240), DescribeState());
        Assert.Equal((0, "Ben"), (Duels.pkResultInfo.OverType, UIHelper.FormatPlayerText(Duels.pkResultInfo.VsPlayerName)));
        Assert.Equal("True", again.Run(player, $"stands {Village}", 60));
        Assert.True(player.Sees(() => ben is { IsInWorld: true, InstanceId: 0, MapID: Village }, 5));
    });

    // Ben's client comes back four times. At the fifth disconnect he has lost, and is told so at home.
    [Fact] public void A_player_who_disconnects_again_and_again_loses_the_match() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(80);
        var ben = new PracticeWorld.Hero { ID = 8, Name = "Ben", Job = 2, Level = 80, StartLevel = 80, MapID = Village, X = 150, Y = 150 };
        player.World.RunAndWait(() => player.World.Accounts.GetOrCreate("Ben").Hero = ben);
        using var guest = new SecondClient(player, "Ben");
        guest.Run(player, "duel");
        StartMatching(player);
        Assert.True(player.Sees(static () => IsOnMap(MapIds.Duel) && DungeonModel.Instance.mission.isStart == 1, 60), DescribeState());
        for (int disconnects = 1; disconnects <= 5; disconnects++)
        {
            player.World.RunAndWait(() =>
            {
                // The last time, only the connection to his own server breaks.
                if (disconnects < 5) ben.CrossSession!.Close();
                ben.MainSession!.Close();
            });
            Assert.True(player.Sees(() => !ben.IsInWorld, 5), $"{disconnects}");
            if (disconnects < 5)
                Assert.True(player.Sees(() => ben is { IsInWorld: true, CrossSession: not null, MapID: MapIds.Duel }, 15), $"{disconnects}");
            else Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<CrossServerSettlementWin>(), 3), DescribeState());
        }
        Assert.True(ben.Saved<CrossServerArena.SeasonRecord>().LeftEarly);
        Assert.Equal((true, 1), (Duels.pkResultInfo.IsWon, Duels.pkResultInfo.OverType));
        Assert.Equal("True", guest.Run(player, $"stands {Village}", 60));
    });

    // The match waits for the disconnected player, and the rounds decide it.
    [Fact] public void A_short_disconnect_does_not_lose_a_match() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(80);
        player.World.RunAndWait(() => player.World.Accounts.GetOrCreate("Ben").Hero =
            new() { ID = 8, Name = "Ben", Job = 2, Level = 80, StartLevel = 80, MapID = Village, X = 150, Y = 150 });
        using var guest = new SecondClient(player, "Ben");
        guest.Run(player, "duel");
        StartMatching(player);
        Assert.True(player.Sees(static () => IsOnMap(MapIds.Duel) && DungeonModel.Instance.mission.isStart == 1, 60), DescribeState());
        player.World.RunAndWait(() =>
        {
            foreach (var session in player.World.Sessions.Where(static one => one.Hero?.Name == "Ben").ToArray()) session.Close();
        });
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<CrossServerOneVsOnePlayerLeaveCoolDownWin>(), 5), DescribeState());
        Assert.True(player.Sees(static () => DungeonModel.Instance.mission.PlayerEnterMap == 8, 15), DescribeState());
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<CrossServerSettlementWin>(), 240), DescribeState());
        Assert.Equal((0, 2), (Duels.pkResultInfo.OverType,
            Duels.pkResultInfo.RoundWinnerIDs!.Count(static id => id == (uint)Duels.pkResultInfo.WinnerID)));
        Assert.Equal($"{!Duels.pkResultInfo.IsWon}", guest.Run(player, "duelled"));
        Assert.Equal("True", guest.Run(player, $"stands {Village}", 60));
    });
}
