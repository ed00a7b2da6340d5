using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Events;

public class GuildAndHeavenBattlePlayTests
{
    /// <summary>A safe map, where no monster attacks before the player does.</summary>
    const ushort Home = 10040;
    const int Ann = 7, Ben = 8;

    static WindowCenter Windows => WindowCenter.Instance;
    static DungeonModel Dungeons => DungeonModel.Instance;
    static FairyLeagueModel League => FairyLeagueModel.Instance;
    static uint Has(Player player, Money money) => PracticeWorld.Features.Wallet.GetAmount(player.World.Accounts.GetOrCreate("Ann").Hero!, money);
    static bool IsOnMap(int map) => PlayerDatas.Instance.baseData.MapID == map && !StageLoad.Instance.isLoading;

    static void Begin(Player player, DateTime when)
    {
        player.World.RunAndWait(() => player.World.Accounts.GetOrCreate("Ann").Hero =
            new() { ID = Ann, Name = "Lin", Job = 1, Level = 110, StartLevel = 110, MapID = Home, X = 214, Y = 73 });
        player.Play.Host.Clock.Start = when;
        player.Play.FrameLength = 0.05;
        player.TypeAccount();
        Assert.True(player.Sees(() => Windows.IsOpen<SelectRoleWin>()));
        player.Play.Wait(0.5).Click("m_Begin");
        Assert.True(player.Sees(() => Windows.IsOpen<MainInterfaceWin>(), 30));
    }

    // The player scrolls the reports after news about another event has arrived.
    [Fact]
    public void News_about_other_events_keeps_the_reports_of_the_battle() => Fresh.Run(static () =>
    {
        const byte FirstKills = 31;
        using var player = new Player();
        Begin(player, new(2026, 1, 6, 20, 45, 30));
        DailyQuestModel.Instance.GotoDailyQuest(14);
        Assert.True(player.Sees(static () => Windows.IsOpen<HeavenBattleWin>(), 10));
        player.Play.Wait(1);
        var model = HeavenBattleModel.Instance;
        model.RefreshBattleInfo(new()
        {
            Type = HeavenBattleModel.BattleReportType,
            UniversalGameRec = [.. Enumerable.Range(100, 40).Select(static wins =>
                new HA003_tagUniversalGameRecInfo.tagUniversalGameRec { StrValue1 = "Banks_Row", StrValue3 = $"Mei|{wins}" })],
        });
        model.RefreshBattleInfo(new() { Type = FirstKills, UniversalGameRec = [] });
        Windows.Get<HeavenBattleWin>()!.Owner.FindDeep("batterInfoCtrl")!.Get<ScrollerController>()!.JumpIndex(0);
        Assert.True(player.Sees(static () => UITestDriver.Find("Mei has won 100 matches in a row.") is not null, 1));
    });

    // The player joins the heaven battle, beats an opponent, loses to another one, and receives the reward.
    [Fact]
    public void A_player_fights_in_the_heaven_battle() => Fresh.Run(static () =>
    {
        using var player = new Player();
        Begin(player, new(2026, 1, 6, 20, 45, 30));
        DailyQuestModel.Instance.GotoDailyQuest(14);
        Assert.True(player.Sees(static () => Windows.IsOpen<HeavenBattleWin>() && UITestDriver.CanClick("matchBtn"), 10));
        player.Play.Wait(0.5).Click("matchBtn");
        Assert.True(player.Sees(static () => IsOnMap(MapIds.HeavenBattle), 40));
        Assert.True(player.Sees(static () => GAMgr.Instance.GetAll().OfType<GA_PlayerXMZZ>().Any(), 10), "nobody came");
        PlayerDatas.Instance.hero!.Behaviour.StartHandupAI();
        Assert.True(player.Sees(static () => Dungeons.mission.winCnt > 0 || Dungeons.dungeonResult.dataMapID == MapIds.HeavenBattle, 90));
        Assert.True(Dungeons.mission.winCnt > 0, "he lost to the first who came");

        player.World.RunAndWait(() => player.World.Get<HeroHealth>().Damage(player.World.Heroes.First(), uint.MaxValue));
        Assert.True(player.Sees(static () => Windows.IsOpen<HeavenVictoryWin>(), 20));
        Assert.True(player.Sees(static () => IsOnMap(Home), 40));
        uint had = Has(player, Money.Honour);
        HeavenBattleModel.Instance.SendGetAwardQuest(1);
        Assert.True(player.Sees(static () => HeavenBattleInfo.Instance.IsGetAwardByIndex(0), 5));
        Assert.Equal(15u, Has(player, Money.Honour) - had);
    });

    // Two players who have both beaten a simulated opponent wait at the same time and are matched. The attack button finds the other player, and so
    // does auto-play on both sides.
    [Fact]
    public void Two_players_are_matched_in_the_heaven_battle() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.World.RunAndWait(() => player.World.Accounts.GetOrCreate("Ben").Hero =
            new() { ID = Ben, Name = "Ben", Job = 2, Level = 110, StartLevel = 110, MapID = Home, X = 214, Y = 73 });
        Begin(player, new(2026, 1, 6, 20, 45, 30));
        using var guest = new SecondClient(player, "Ben");
        Dungeons.SingleChallenge(MapIds.HeavenBattle, 0);
        Assert.Equal("there", guest.Run(player, $"into {MapIds.HeavenBattle}", 60));
        Assert.True(player.Sees(static () => IsOnMap(MapIds.HeavenBattle), 40));
        Assert.True(player.Sees(() =>
        {
            player.World.RunAndWait(() => { foreach (var hero in player.World.Heroes.ToArray()) KillOpponent(player.World, hero); });
            return GAMgr.Instance.GetBySID(Ben) is GA_Player;
        }, 60));
        // The duel begins with both on opposite sides of the arena.
        Assert.True(Vector3.Distance(GAMgr.Instance.GetBySID(Ben)!.Pos, PlayerDatas.Instance.hero!.Pos) > 3);
        player.Play.Wait(4);
        float GetHealthShare(uint id)
        {
            float share = 0;
            var life = player.World.Get<HeroHealth>();
            player.World.RunAndWait(() => share = life.GetHealth(GetHero(id)) / (float)life.MaxHealth(GetHero(id)));
            return share;
        }
        PracticeWorld.Hero GetHero(uint id) => player.World.Heroes.First(hero => hero.ID == id);
        player.Play.Click("AttackBtn");
        Assert.True(player.Sees(() => GetHealthShare(Ben) < 1, 5), "the attack button hits nobody");
        Assert.Equal("", guest.Run(player, "hunt"));
        Assert.True(player.Sees(() => GetHealthShare(Ann) < 1, 10), "auto-play attacks nobody");
        // With full health Ann's hero would defend himself and win.
        player.World.RunAndWait(() =>
        {
            var (ann, life) = (player.World.Heroes.First(static hero => hero.ID == Ann), player.World.Get<HeroHealth>());
            life.Damage(ann, life.GetHealth(ann) - 1);
        });
        var struck = guest.Run(player, $"strike {Ann}", 80);
        Assert.True(struck == "True", struck);
        Assert.True(player.Sees(static () => Dungeons.dungeonResult.dataMapID == MapIds.HeavenBattle, 10));
    });

    /// <summary>Kills the opponent who stands before the hero.</summary>
    static void KillOpponent(PracticeWorld.PracticeServer world, PracticeWorld.Hero hero)
    {
        foreach (var foe in world.Get<SimulatedFighters>().GetFightersIn(hero.InstanceId).Where(one => one.Alive && one.Field.IsOpen).ToArray())
            world.Get<SimulatedFighters>().ApplyHit(hero, new() { ObjID = foe.ID, HurtHP = uint.MaxValue }, SkillConfig.Get(11000)!);
    }

    // The player's guild takes part in the league. He captures a kettle, and receives the rewards of the evening.
    [Fact]
    public void A_player_fights_for_his_guild_in_the_league() => Fresh.Run(static () =>
    {
        const int potion = 903;
        using var player = new Player();
        Begin(player, new(2026, 1, 10, 20, 30, 0));
        player.World.RunAndWait(() =>
        {
            var (hero, guilds) = (player.World.Heroes.First(), player.World.Get<Guilds>());
            guilds.All[0].Level = 5;
            guilds.AddHero(hero, guilds.All[0], GuildData.MemberDuty);
            // While the player fights, the hero buys no potions.
            player.World.Get<Packs>().TryAdd(hero, potion, 50);
        });
        Assert.True(player.Sees(static () => PlayerDatas.Instance.fairyData.HasFairy));
        player.Play.Host.Clock.Start = player.Play.Host.Clock.Start.AddMinutes(14);
        DailyQuestModel.Instance.GotoDailyQuest(13);
        Assert.True(player.Sees(static () => Windows.IsOpen<FairyLeagueWin>(), 5));
        Assert.True(player.Sees(static () => League.fairyLeagueStage == FairyLeagueStage.Fight, 60));
        player.Play.Wait(1).Click("m_BattleGroundBtn");
        Assert.True(player.Sees(static () => IsOnMap(MapIds.GuildWar), 40), string.Join(" ", Windows.GetAll().Where(Windows.IsOpen))
            + string.Join("|", ScreenProbe.Texts.Select(static text => text.Text)));
        Assert.True(player.Sees(static () => League.fairyLeagueResults.Count == 16, 20), $"{League.fairyLeagueResults.Count}");

        // The hero captures a kettle, then fights by auto-play until the time is over.
        static bool HasTakenKettle() => League.fairyLeagueResults.Exists(static one => one.PlayerId == Ann && one.TakeCrystals > 0);
        // Capturing is interrupted when the hero is hit, so it may take several tries.
        for (int tries = 0; tries < 5 && !HasTakenKettle(); tries++)
        {
            var campType = (FairyCampType)PlayerDatas.Instance.baseData.faction;
            int kettle = League.Rules.fairyLeagueCrystals.First(npc => League.fairyLeagueHelp.GetCrystalBelongCamp(npc) != campType);
            MapTransferUtility.Instance.MoveToNPC(kettle, 0, false);
            player.Sees(HasTakenKettle, 25);
        }
        Assert.True(HasTakenKettle());
        // A short disconnect must not exclude the player from the battle.
        var hero = player.World.Accounts.GetOrCreate("Ann").Hero!;
        player.World.RunAndWait(() => hero.MainSession!.Close());
        Assert.True(player.Sees(() => hero.MapID == Home, 10));
        Assert.True(player.Sees(() => hero is { MapID: MapIds.GuildWar, IsInWorld: true } && IsOnMap(MapIds.GuildWar), 60));

        // A dead hero sees when he revives. Then he fights on.
        PlayerDatas.Instance.hero!.Behaviour.StartHandupAI();
        player.World.RunAndWait(() => player.World.Get<HeroHealth>().Damage(hero, uint.MaxValue));
        Assert.True(player.Sees(static () => Windows.IsOpen<ReliveWin>(), 3));
        // The hero revives while the player is asked whether to pay for it.
        player.Play.Wait(1).Click("m_InplaceReborn").Wait(1);
        Assert.True(Windows.IsOpen<IconConfirmWin>());
        Assert.True(player.Sees(static () => !PlayerDeadModel.Instance.playerIsDie && !Windows.IsOpen<ReliveWin>(), 12));
        Assert.False(Windows.IsOpen<IconConfirmWin>());
        Assert.True(player.Sees(static () => HeroControl.Instance.ControlSource == HeroControlSource.AutoFight, 1));

        // If the player presses a pickup on the map, the hero goes there instead of fighting on.
        Windows.Open<FairyLeagueMapWin>();
        static LocalMapTag? FindPickup() => TreeRoots.FindComponents<LocalMapTag>()
            .Find(static tag => tag is { tagType: LocalMapTag.TagType.FairyLeagueBuff, Owner.IsActiveInTree: true });
        Assert.True(player.Sees(static () => FindPickup() is not null, 90));
        FindPickup()!.MoveTo();
        Assert.True(player.Sees(static () => HeroControl.Instance.ControlSource == HeroControlSource.PlayerOrder, 1));
        Windows.Close<FairyLeagueMapWin>();
        PlayerDatas.Instance.hero!.Behaviour.StartHandupAI();
        player.Play.FrameLength = 0.1;
        Assert.True(player.Sees(static () => Windows.IsOpen<FairyLeagueDungeonSettleWin>(), 400));
        Assert.True(League.fairyLeagueResults.Find(static one => one.PlayerId == Ann).Integral > League.Rules.integralAddition);
        Assert.True(Has(player, Money.GuildTokens) > 0);
        Assert.True(player.Sees(static () => IsOnMap(Home), 60));

        // The match of the second round is decided early. The player learns when he can fight again.
        player.Play.Host.Clock.Start = player.Play.Host.Clock.Start.AddMinutes(4);
        Assert.True(player.Sees(static () => League is { fairyLeagueStage: FairyLeagueStage.Fight, fairyLeagueSession: 1 }, 60));
        // The world creates the match a moment after the client has begun the round.
        FairyLeague.GuildMatch? match = null;
        Assert.True(player.Sees(() =>
        {
            player.World.RunAndWait(() => match = player.World.Get<FairyLeague>().FindMatch(player.World.Get<Guilds>().All[0].Id, 1));
            return match is not null;
        }, 5));
        player.World.RunAndWait(() => player.World.Get<FairyLeague>().SetWinner(match!, player.World.Get<Guilds>().All[0].Id));
        player.Play.Wait(0.5);
        Assert.False(League.SatisfyEnterLeague(out int reason));
        League.DisplayErrorTip(reason);
        Assert.True(player.Sees(static () => UITestDriver.Find("Wednesday 20:45") is not null, 5));

        // The player takes no part in the second round.
        player.Play.Host.Clock.Start = player.Play.Host.Clock.Start.AddMinutes(10);
        Assert.True(player.Sees(() => player.World.Get<FairyLeague>().Data is { Settled: true, Champion: > 0 }, 10));
        Assert.True(player.Sees(static () => KingFairyModel.Instance.hasKingFairy, 5));
    });
}
