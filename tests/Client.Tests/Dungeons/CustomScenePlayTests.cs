using Vexal.UI;

namespace Client.Tests.Dungeons;

public class CustomScenePlayTests
{
    const int Village = 10010;

    static GA_Hero Hero => PlayerDatas.Instance.hero!;
    static DungeonModel Dungeons => DungeonModel.Instance;
    static bool IsOnMap(int map) => PlayerDatas.Instance.baseData.MapID == map && !StageLoad.Instance.isLoading;

    /// <summary>Does the next step towards the end of the scene: gather an object, talk to an NPC, or fight by auto-play.</summary>
    static void DoNextStep(Player player)
    {
        if (GA_Hero.s_MapSwitching) return;
        if (GAMgr.Instance.GetAll().OfType<GA_NpcClientCollect>().FirstOrDefault(static one => !one.ActorInfo.serverDie) is { } thing
            && !GAMgr.Instance.GetAll().OfType<GA_NpcClientFightNorm>().Any(static one => !one.ActorInfo.serverDie)) 
        {
            if (!Hero.IsIdle() || PrepareHandler.Instance.isPreparing) return;
            thing.OnClick();
            player.Play.Key(Key.F);
            return;
        }
        if (GAMgr.Instance.GetAll().OfType<GA_NpcClientFunc>().FirstOrDefault(static one => !one.ActorInfo.serverDie) is { } person) { if (Hero.IsIdle()) person.OnClick(); return; }
        if (!Hero.aiHandler.IsAuto()) Hero.Behaviour.StartHandupAI();
    }

    static bool PlayUntil(Player player, Func<bool> until, double seconds)
    {
        bool talked = false;
        for (double left = seconds; left > 0; left -= 0.5)
        {
            if (player.Sees(until, 0.5)) return true;
            // The dialogue window needs a moment to appear, so it is only clicked on the second look.
            bool talks = WindowCenter.Instance.IsOpen<NormalDialogueWin>() || WindowCenter.Instance.IsOpen<HazyRegionDialogueWin>();
            if (!talks) DoNextStep(player); else if (talked) player.Play.Click("m_Next");
            talked = talks;
        }
        return false;
    }

    // A hero who hasn't found the clues to the gourd gets only items.
    [Fact]
    public void The_hero_sees_his_rewards_in_the_gourd_court_and_leaves() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome();
        ClientDungeonStageUtility.GotoNormalClientDungeon(MapIds.TreasureDungeonClient, MapIds.TreasureDungeonClient, 0);
        Assert.True(player.Sees(static () => IsOnMap(MapIds.TreasureDungeonClient), 40), "in");
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<NormalDialogueWin>(), 15), "not led to the seller");
        Assert.True(PlayUntil(player, static () => UITestDriver.Find("These are your rewards.") is not null, 120), DescribeState());
        player.Play.Wait(1.5);
        Assert.True(IsOnMap(MapIds.TreasureDungeonClient), "no time to read");
        Assert.False(WindowCenter.Instance.IsOpen<TreasureDungeonVictoryWin>());
        Assert.True(player.Sees(static () => IsOnMap(Village), 40), "out");
    });

    // The hero walked to the seller by himself, and the talk began.
    [Fact]
    public void With_Auto_off_the_player_leads_the_hero_to_the_gourd_seller() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome();
        HeroControl.Instance.IsAutoOn = false;
        ClientDungeonStageUtility.GotoNormalClientDungeon(MapIds.TreasureDungeonClient, MapIds.TreasureDungeonClient, 0);
        Assert.True(player.Sees(static () => IsOnMap(MapIds.TreasureDungeonClient), 40), "in");
        var start = Hero.Pos;
        player.Play.Wait(310);
        Assert.True(IsOnMap(MapIds.TreasureDungeonClient) && Hero.Pos == start, DescribeState());
        Assert.Contains(ScreenProbe.Texts, static text => text.Text.Contains("Talk to the gourd seller."));
        // The player turns Auto on, and off again while the hero is on his way.
        player.Play.Click("AutoBtn");
        Assert.True(player.Sees(static () => Hero.State == E_ActorState.AutoRun, 5), DescribeState());
        player.Play.Click("AutoBtn").Wait(1.2);
        var place = Hero.Pos;
        player.Play.Wait(5);
        Assert.True(Hero.Pos == place && !WindowCenter.Instance.IsOpen<NormalDialogueWin>(), DescribeState());
        GAMgr.Instance.GetAll().OfType<GA_NpcClientFunc>().Single().OnClick();
        Assert.True(player.Sees(WindowCenter.Instance.IsOpen<NormalDialogueWin>, 15), DescribeState());
        Assert.True(PlayUntil(player, static () => Dungeons.dungeonResult.isPass == 1, 30), DescribeState());
    });

    [Fact] public void The_sealed_court_scene_can_be_won() => Fresh.Run(static () => PlayScene(31191, 31191));
    [Fact] public void The_demon_jar_scene_can_be_won() => Fresh.Run(static () => PlayScene(52020, 52010));
    [Fact] public void The_personal_boss_scene_can_be_won() => Fresh.Run(static () => PlayScene(31240, 31240));
    [Fact] public void The_hazy_region_boss_scene_can_be_won() => Fresh.Run(static () => PlayScene(2000, 2000));
    [Fact] public void The_straw_jail_scene_can_be_won() => Fresh.Run(static () => PlayScene(31250, 31250));

    // The hero walks around the barrier and gathers the treasure during the fight. He gets nothing for it yet, and must still be able to win.
    [Fact] public void A_treasure_that_was_gathered_too_early_is_there_after_the_fight() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome();
        ClientDungeonStageUtility.GotoNormalClientDungeon(MapIds.HazyPreciousDungeon, MapIds.HazyPreciousDungeon, 0);
        static GA_NpcClientCollect? FindTreasure() =>
            GAMgr.Instance.GetAll().OfType<GA_NpcClientCollect>().FirstOrDefault(static one => !one.ActorInfo.serverDie);
        Assert.True(player.Sees(static () => FindTreasure() is not null, 40), "in");
        Hero.Behaviour.StopHandupAI(true);
        bool isGathered = false;
        ClientCollectUtility.OnCollectFinished += _ => isGathered = true;
        FindTreasure()!.OnClick();
        for (int second = 0; second < 20 && !isGathered; second++) player.Play.Wait(1).Key(Key.F);
        Assert.True(isGathered);
        Assert.True(PlayUntil(player, static () => Dungeons.dungeonResult.isPass == 1, 150), DescribeState());
    });

    // Both are in the same place, so the new level was written over "Victory". Here one level comes while the hero still picks up the last drops, and
    // perhaps one during the result.
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void A_new_level_gives_way_to_the_result_of_a_dungeon_and_appears_after_it(bool gainsAnother, bool logsOut) => Fresh.Run(() =>
    {
        using var player = Player.AtHome(60);
        HeroControl.Instance.IsAutoOn = false;
        void GainLevel() => player.World.RunAndWait(() =>
        {
            var hero = player.World.Heroes.First();
            player.World.Get<PracticeWorld.Features.Experience>()
                .AddExp(hero, (uint)PracticeWorld.ServerTables<PlayerLVConfig>.Get(hero.Level)!.EXP2);
        });
        ClientDungeonStageUtility.GotoNormalClientDungeon(MapIds.TreasureDungeonClient, MapIds.TreasureDungeonClient, 0);
        Assert.True(player.Sees(static () => IsOnMap(MapIds.TreasureDungeonClient), 40), "in");
        player.Play.Wait(1);
        new DungeonExpUpVictoryWinShow().Open(nameof(DungeonExpUpVictoryWin));
        DungeonOpenTimeConfig.Get(MapIds.FairyLand)!.DelayTime = 2000;
        GainLevel();
        Assert.True(player.Sees(static () => UITestDriver.Find("Level 61") is not null, 1));
        Assert.True(player.Sees(static () => UITestDriver.Find("Victory") is not null, 2));
        if (gainsAnother) GainLevel();
        static bool IsLevelVisible() => ScreenProbe.Texts.Any(static text => text.Text.StartsWith("Level 6"));
        Assert.False(player.Sees(IsLevelVisible, 4));
        if (logsOut)
        {
            Player.Net.LoginOut();
            Assert.False(player.Sees(IsLevelVisible, 15));
            Assert.True(WindowCenter.Instance.IsOpen<LoginWin>());
            return;
        }
        player.Play.Click("m_Exit");
        Assert.True(player.Sees(() => IsOnMap(Village) && UITestDriver.Find(gainsAnother ? "Level 62" : "Level 61") is not null, 40));
    });

    [Fact] public void With_Auto_off_the_player_leads_the_hero_to_the_treasure() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(60);
        HeroControl.Instance.IsAutoOn = false;
        ClientDungeonStageUtility.GotoNormalClientDungeon(MapIds.HazyPreciousDungeon, MapIds.HazyPreciousDungeon, 0);
        Assert.True(player.Sees(static () => Boar is not null, 40), "in");
        Hero.Behaviour.StartHandupAI();
        Assert.True(player.Sees(static () => Boar is null, 60), DescribeState());
        Hero.Behaviour.StopHandupAI(true);
        var place = Hero.Pos;
        player.Play.Wait(5);
        Assert.Equal(place, Hero.Pos);
        // The player turns Auto on after all.
        player.Play.Click("AutoBtn");
        Assert.True(player.Sees(static () => UITestDriver.Find("Gather") is not null, 15), DescribeState());
    });

    // The hero starts the scene by talking to an NPC. It has no result message, and ends when auto-play has gathered everything.
    [Fact] public void The_meadow_scene_ends_when_everything_is_gathered() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome();
        player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.CustomScenes>()
            .TryTalk(player.World.Accounts.GetOrCreate("Ann").Hero!, 86001));
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen("SideDoorsWin")));
        player.Play.Wait(0.5).Click("Door6").Wait(0.5).Click("popConfirmBtn");
        Assert.True(player.Sees(static () => IsOnMap(3240), 40), "in");
        player.Play.Wait(1);
        Hero.Behaviour.StartHandupAI();
        Assert.True(player.Sees(static () => IsOnMap(Village), 90), "out");
    });

    [Fact] public void A_guest_dialogue_scene_can_be_completed() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome();
        HazyRegionModel.Instance.StartAdventure(1);
        Assert.True(player.Sees(static () => AdventureStage.IsInAdventureStage, 10), "in");
        Assert.True(PlayUntil(player, static () => Dungeons.dungeonResult.isPass == 1, 90), DescribeState());
        Assert.True(player.Sees(WindowCenter.Instance.IsOpen<DungeonAdventureVictoryWin>, 5));
        AdventureStage.Exit();
        player.Play.Wait(2);
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<MainInterfaceWin>() && !WindowCenter.Instance.IsOpen<LoadingWin>(), 10),
            "out");

        // The player left before the result window closed, and goes to the next guest.
        HazyRegionModel.Instance.StartAdventure(1);
        player.Play.Wait(2);
        Assert.True(AdventureStage.IsInAdventureStage, "the second adventure ended at once");
    });

    static bool IsResultVisible => ScreenProbe.Texts.Any(static text => text.Text == "Encounter complete");

    /// <summary>Ends an encounter while a card about an unused item is visible.</summary>
    static Player WinBesideCard(out Vector2 use)
    {
        const int crate = 3301;
        var player = Player.AtHome(20);
        player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.Packs>().TryAdd(player.World.Heroes.First(), crate, 1));
        Assert.True(player.Sees(static () => UITestDriver.CanClick("m_Use"), 40), "no card");
        use = UITestDriver.GetClickPoint("m_Use");
        HazyRegionModel.Instance.StartAdventure(1);
        Assert.True(PlayUntil(player, static () => Dungeons.dungeonResult.isPass == 1, 90), DescribeState());
        return player;
    }

    [Fact]
    public void The_result_of_an_encounter_does_not_wait_for_a_press_on_a_card() => Fresh.Run(static () =>
    {
        using var player = WinBesideCard(out var use);
        player.Play.Move(use);
        Assert.True(player.Sees(static () => IsResultVisible, 5));
        player.Play.Click(use).Wait(0.5);
        Assert.True(IsResultVisible, "the press was meant for the card");
        player.Play.Wait(1).Click("m_Exit");
        Assert.True(player.Sees(static () => UITestDriver.CanClick("m_Use"), 60), "no card");
    });

    // A shipped game reads its assets from packs. Without the scene's own pack the hero would stay on the lower ground of the village.
    [Fact] public void A_shipped_game_shows_the_scene_of_a_guest() => Fresh.Run(static () =>
    {
        var packs = Path.Combine(StoreRoots.Persistent, "packs");
        Packer.WriteAll(packs);
        StoreRoots.Assets = packs;
        using var player = Player.AtHome();
        HazyRegionModel.Instance.StartAdventure(1);
        Assert.True(player.Sees(static () => AdventureStage.IsInAdventureStage, 10), "in");
        player.Play.Wait(3);
        Assert.InRange(Hero.Pos.Y, 18, 19);
    });

    [Fact] public void A_hit_by_a_personal_boss_lowers_the_health_bar() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(20);
        ClientDungeonStageUtility.GotoNormalClientDungeon(31240, 31240, 0);
        Assert.True(player.Sees(static () => Boar is not null, 60));
        Hero.Behaviour.StopHandupAI(true);
        Assert.True(player.Sees(static () => Hero.ActorInfo.RealHp < (ulong)PlayerDatas.Instance.extersion.MaxHP, 25), DescribeState());
    });

    // After the reconnect the boar has the same place and health, and the player is still inside the scene.
    [Fact] public void A_personal_boss_keeps_its_health_after_a_reconnect() => Fresh.Run(static () =>
    {
        // A stronger hero sometimes kills the boar with his first skill.
        using var player = Player.AtHome(20);
        ClientDungeonStageUtility.GotoNormalClientDungeon(31240, 31240, 0);
        Assert.True(PlayUntil(player, static () => Boar is { ActorInfo: { RealHp: > 0 } info } && info.RealHp < info.RealMaxHp * 3 / 4, 60),
            DescribeState());
        ulong left = Boar!.ActorInfo.RealHp;
        PracticeWorld.NetworkFaults.Drop(player.World);
        Assert.True(player.Sees(static () => Player.Net.netState != GameNetSystem.NetState.Connected, 20), "gone");
        Assert.True(player.Sees(static () => Player.Net.netState == GameNetSystem.NetState.Connected && IsOnMap(31240) && Boar is not null, 60),
            DescribeState());
        Assert.InRange(Boar!.ActorInfo.RealHp, 1ul, left);
        Assert.Empty(GAMgr.Instance.GetAll().OfType<GActorNpcNoFight>());
        Assert.True(PlayUntil(player, static () => Dungeons.dungeonResult.dataMapID == 31240, 120), DescribeState());
        Assert.True(player.Sees(static () => IsOnMap(Village), 40), "out");
    });

    [Fact] public void A_personal_boss_shows_a_message_at_half_of_its_health() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(20);
        ClientDungeonStageUtility.GotoNormalClientDungeon(31240, 31240, 0);
        Assert.True(PlayUntil(player, static () => Boar?.ProcessEffectDict.Count > 0, 90), DescribeState());
        Assert.InRange(Boar!.ActorInfo.RealHp, 0ul, Boar.ActorInfo.RealMaxHp / 2);
        Assert.True(player.Sees(static () => UITestDriver.Find("Now he knows your name.") is not null, 3));
    });

    // The script first forbids the normal attack, then demands two skills. The first one doesn't exist and is skipped.
    [Fact] public void A_script_decides_how_a_personal_boss_attacks() => Fresh.Run(static () =>
    {
        const int bite = 10016, letter = 10401, missingSkill = 9;
        using var player = Player.AtHome(20);
        (ProcessNode.E_ProcessType Kind, int Param)[] steps =
        [
            (ProcessNode.E_ProcessType.CommonAttack, 0), (ProcessNode.E_ProcessType.WaitTime, 10_000),
            (ProcessNode.E_ProcessType.CastSkill, missingSkill), (ProcessNode.E_ProcessType.CastSkill, letter), (ProcessNode.E_ProcessType.AutoAI, 0),
        ];
        AssetPacks.Load<SoProcessNode>(ScriptableObjectLoader.bundleName, "SoProcessNode_86040")!.nodeList =
            [.. steps.Select(static step => new SoProcessNode.Node { nodeType = step.Kind, param = step.Param })];
        var skills = new List<int>();
        Skill.OnSkillCast += (caster, skill) => { if (caster == Boar?.ServerInstID && skills.LastOrDefault() != skill) skills.Add(skill); };
        ClientDungeonStageUtility.GotoNormalClientDungeon(MapIds.PersonalBoss, MapIds.PersonalBoss, 0);
        player.Sees(() =>
        {
            Hero.Behaviour.StopHandupAI(true);
            return skills.Contains(bite);
        }, 60);
        Assert.Equal([letter, bite], skills);
    });

    // The server doesn't receive the request for the boar, which is sent at the end of its entrance.
    [Fact] public void A_personal_boss_appears_if_the_line_breaks_during_its_entrance() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome();
        ClientDungeonStageUtility.GotoNormalClientDungeon(31240, 31240, 0);
        Assert.True(player.Sees(static () => BossShowModel.BossShowing, 20), "no entrance");
        player.Play.Wait(3.5);
        PracticeWorld.NetworkFaults.Drop(player.World);
        Assert.True(player.Sees(static () => !BossShowModel.BossShowing, 2), "no end of the entrance");
        player.Until(GameNetSystem.NetState.AccountLogin);
        Assert.True(player.Sees(static () => Boar is not null, 5), DescribeState());
    });

    [Fact] public void A_reconnect_after_the_victory_costs_no_second_visit() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(60);
        int CountVisits() => PracticeWorld.Features.Dungeons.GetEnteredToday(player.World.Accounts.GetOrCreate("Ann").Hero!, MapIds.PersonalBoss);
        player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.Dungeons>()
            .SaveSoloVictory(player.World.Accounts.GetOrCreate("Ann").Hero!, MapIds.PersonalBoss, 0));
        ClientDungeonStageUtility.GotoNormalClientDungeon(MapIds.PersonalBoss, MapIds.PersonalBoss, 0);
        Assert.True(PlayUntil(player, static () => Dungeons.dungeonResult.dataMapID == MapIds.PersonalBoss, 120), DescribeState());
        Assert.Equal(1, CountVisits());
        PracticeWorld.NetworkFaults.Drop(player.World);
        Assert.True(player.Sees(static () => Player.Net.netState != GameNetSystem.NetState.Connected, 20), "gone");
        Assert.True(player.Sees(static () => Player.Net.netState == GameNetSystem.NetState.Connected && IsOnMap(Village), 60), DescribeState());
        Assert.Equal(1, CountVisits());
    });

    // Monsters that the client simulates never kill the hero, so he can only lose this dungeon by running out of time.
    [Fact] public void A_personal_boss_dungeon_is_lost_when_time_runs_out() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(44);
        ClientDungeonStageUtility.GotoNormalClientDungeon(MapIds.PersonalBoss, MapIds.PersonalBoss, 1);
        Assert.True(player.Sees(static () => IsOnMap(MapIds.PersonalBoss), 40), "in");
        player.Play.FrameLength = 0.2;
        bool isTold = player.Sees(static () =>
        {
            Hero.Behaviour.StopHandupAI(true);
            return ScreenProbe.Texts.Any(static text => text.Text.Contains("Time is up"));
        }, 130);
        Assert.True(isTold, DescribeState());
        Assert.True(player.Sees(static () => IsOnMap(Village), 40), "out");
        Assert.NotEqual(1, Dungeons.dungeonResult.isPass);
    });

    [Fact]
    public void A_hero_who_leaves_a_scene_for_a_dungeon_is_there_and_stays_after_a_reconnect() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(60);
        var hero = player.World.Accounts.GetOrCreate("Ann").Hero!;
        ClientDungeonStageUtility.GotoNormalClientDungeon(MapIds.PersonalBoss, MapIds.PersonalBoss, 0);
        Assert.True(player.Sees(static () => IsOnMap(MapIds.PersonalBoss), 40), "in");
        Dungeons.SingleChallenge(MapIds.FairyLand, 0);
        Assert.True(player.Sees(static () => IsOnMap(MapIds.FairyLand), 20), "never in the dungeon");
        Assert.True(MathUtility.DistanceSqrtXZ(Hero.Pos, GActor.ToWorld(hero.X, hero.Y)) < 4, $"client {Hero.Pos}, server {hero.X} {hero.Y}");
        player.World.RunAndWait(() => hero.MainSession!.Close());
        Assert.True(player.Sees(static () => Player.Net.netState != GameNetSystem.NetState.Connected));
        player.Until(GameNetSystem.NetState.Connected, 20);
        player.Play.Wait(3);
        Assert.False(ClientDungeonStageUtility.isClientDungeon, DescribeState());
    });

    // The server adds the status to its own object for the boss.
    [Fact]
    public void A_dazed_personal_boss_stands_still() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(44);
        ClientDungeonStageUtility.GotoNormalClientDungeon(MapIds.PersonalBoss, MapIds.PersonalBoss, 1);
        Assert.True(player.Sees(static () => IsOnMap(MapIds.PersonalBoss) && !BossShowModel.BossShowing && Boar is not null, 40), "in");
        player.Play.Wait(1);
        Hero.Behaviour.StopHandupAI(true);
        uint boss = PersonalEnemy.GetPersionEnemySID(Boar!.ServerInstID);
        player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.Statuses>()
            .Add(boss, GameObjType.gotNPC, MapIds.Village, PracticeWorld.Features.Statuses.StunnedBuff, 3));
        player.Play.Wait(0.2);
        Hero.Pos = Hero.PrevPos = Boar.Pos + MathUtility.ForwardXZ(Hero.Pos, Boar.Pos) * 5;
        var place = Boar.Pos;
        player.Play.Wait(2);
        Assert.Equal(place, Boar.Pos);
        Assert.True(player.Sees(() => Boar.Pos != place, 3), "it never moves");
    });

    // Helpers hit it, too. It stays behind when the hero leaves.
    [Fact]
    public void The_boss_of_the_solo_demon_jar_never_dies() => Fresh.Run(static () =>
    {
        const int howl = 12900;
        using var player = Player.AtHome(60);
        ClientDungeonStageUtility.GotoNormalClientDungeon(MapIds.SoloDemonJar, MapIds.DemonJar, 0);
        Assert.True(player.Sees(static () => IsOnMap(MapIds.SoloDemonJar) && Boar is not null, 40), "in");
        player.Play.Wait(1);
        Hero.Behaviour.StopHandupAI(true);
        Hero.CastSkill(howl);
        Assert.True(player.Sees(static () => GAMgr.Instance.GetAll().OfType<GA_NpcSummonFight>().Any(), 5), "no wolf");
        var (boss, wolf) = (Boar!, GAMgr.Instance.GetAll().OfType<GA_NpcSummonFight>().First());
        for (int i = 0; i < 100; i++) new DTC0614_tagUseSkillPos().Done(new() { ObjID = wolf.ServerInstID, SkillID = howl, HurtList = [] });
        Assert.False(boss.ActorInfo.serverDie);
        Assert.True(player.Sees(static () => ScreenProbe.Texts.Any(static text => text.Text == "1："), 3), "the hero isn't in the ranking");

        ClientDungeonStageUtility.ExitNormalClientDungeon();
        player.Play.Wait(1);
        Assert.True(player.Sees(static () => IsOnMap(Village), 40), "out");
        Assert.Null(Boar);
    });

    [Fact]
    public void The_loot_of_a_personal_boss_falls_and_flies_to_the_hero() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(60);
        ClientDungeonStageUtility.GotoNormalClientDungeon(MapIds.PersonalBoss, MapIds.PersonalBoss, 0);
        Assert.True(PlayUntil(player, static () => ClientDropItemUtility.HasDrops, 120), DescribeState());
        Assert.Equal(1, Dungeons.dungeonResult.isPass);
        Assert.True(player.Sees(static () => !ClientDropItemUtility.HasDrops, 3), "it stays on the ground");
    });

    // The player presses twice before the server answers.
    [Fact]
    public void Two_bosses_cannot_be_entered_at_once() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(60);
        var hero = player.World.Accounts.GetOrCreate("Ann").Hero!;
        for (int line = 0; line < 2; line++)
            player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.Dungeons>().SaveSoloVictory(hero, MapIds.PersonalBoss, line));
        for (int line = 0; line < 2; line++) ClientDungeonStageUtility.GotoNormalClientDungeon(MapIds.PersonalBoss, MapIds.PersonalBoss, line);
        Assert.True(player.Sees(static () => IsOnMap(MapIds.PersonalBoss), 40), "in");
        Assert.Equal(1, PracticeWorld.Features.Dungeons.GetEnteredToday(hero, MapIds.PersonalBoss));

        // The client has loaded the map outside, but the server's data for it are still on the way.
        ClientDungeonStageUtility.ExitNormalClientDungeon();
        Assert.True(player.Sees(() => DTC0403_tagPlayerLoginLoadOK.neverLoginOk && hero.IsInWorld), "out");
        ClientDungeonStageUtility.GotoNormalClientDungeon(MapIds.PersonalBoss, MapIds.PersonalBoss, 1);
        Assert.True(player.Sees(static () => ClientDungeonStageUtility.isClientDungeon && IsOnMap(MapIds.PersonalBoss), 10), "in again");
    });

    // The boss window can be opened inside. If it let the hero enter the next boss's room, he could never leave. From a talk with a guest he came to
    // a room without a boss.
    [Fact]
    public void A_scene_cannot_be_entered_from_another_one() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(60);
        ClientDungeonStageUtility.GotoNormalClientDungeon(MapIds.PersonalBoss, MapIds.PersonalBoss, 0);
        Assert.True(player.Sees(static () => IsOnMap(MapIds.PersonalBoss), 40), "in");
        player.Play.Wait(1);
        ClientDungeonStageUtility.GotoNormalClientDungeon(MapIds.PersonalBoss, MapIds.PersonalBoss, 1);
        HazyRegionModel.Instance.StartAdventure(1);
        player.Play.Wait(1);
        Assert.False(AdventureStage.IsInAdventureStage);
        ClientDungeonStageUtility.ExitNormalClientDungeon();
        Assert.True(player.Sees(static () => IsOnMap(Village), 40), "out");
        player.Play.Wait(1);

        HazyRegionModel.Instance.StartAdventure(1);
        Assert.True(player.Sees(static () => GAMgr.Instance.GetAll().OfType<GA_NpcClientFunc>().Any(), 20), "no guest");
        ClientDungeonStageUtility.GotoNormalClientDungeon(MapIds.PersonalBoss, MapIds.PersonalBoss, 0);
        player.Play.Wait(1);
        Assert.True(AdventureStage.IsInAdventureStage && IsOnMap(Village), DescribeState());
    });

    // The scene still runs for a moment while the login screen is loading, and a last hit on the boss opens his health bar again.
    [Fact] public void After_a_logout_no_window_of_the_scene_covers_the_login_screen() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(60);
        ClientDungeonStageUtility.GotoNormalClientDungeon(MapIds.SoloDemonJar, MapIds.DemonJar, 0);
        Assert.True(player.Sees(static () => IsOnMap(MapIds.SoloDemonJar) && Boar is not null, 40), "in");
        player.Play.Wait(1);
        Player.Net.LoginOut();
        Assert.True(player.Sees(static () => StageLoad.Instance.isLoading, 2));
        player.Play.Run();
        TargetBriefInfo.OnRefreshBossLifeBar(Boar?.ServerInstID ?? 0, 0, 1, 1);
        // An adventure that was still loading opens this one.
        WindowCenter.Instance.Open<DungeonFightWin>();
        Assert.True(player.Sees(static () => StageLoad.Instance is { isLoading: false, currentStage: LoginStage }, 15));
        player.Play.Wait(1);
        Assert.Equal([nameof(LoginWin)], WindowCenter.Instance.GetAll().Where(WindowCenter.Instance.IsOpen));
    });

    // The connection is lost for good while the boss's map is loading. His entrance begins when the map is there, and hides all windows.
    [Fact]
    public void The_login_screen_is_visible_after_a_logout_on_the_way_to_a_boss() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(60);
        ClientDungeonStageUtility.GotoNormalClientDungeon(MapIds.PersonalBoss, MapIds.PersonalBoss, 0);
        Assert.True(player.Sees(static () => StageLoad.Instance.isLoading, 2));
        Player.Net.LoginOut();
        Assert.True(player.Sees(static () => StageLoad.Instance is { isLoading: false, currentStage: LoginStage }, 15));
        player.Play.Run();
        Assert.False(WindowCenter.Instance.uiRoot!.IsHidden);
    });

    // The server knows neither the monsters there nor where the hero stands.
    [Fact]
    public void Pets_and_summoned_helpers_come_along_and_helpers_fight() => Fresh.Run(static () =>
    {
        const int howl = 12900;
        using var player = Player.AtHome(60, prepare: static one => one.World.RunAndWait(() =>
            one.World.Get<PracticeWorld.Features.Pets>().OnHeroCreated(one.World.Accounts.GetOrCreate("Ann").Hero!)));
        var pets = PackModel.Instance.GetSinglePack(PackType.PetPack)!.GetAllItems();
        Player.Net.SendInfo(new C1603_tagCPetStateChange { PetID = (byte)pets.Keys.First(), State = 1 });
        ClientDungeonStageUtility.GotoNormalClientDungeon(52020, MapIds.DemonJar, 0);
        Assert.True(player.Sees(static () => IsOnMap(52020) && Boar is not null, 40), "in");
        player.Play.Wait(1);
        Hero.Behaviour.StopHandupAI(true);
        Hero.CastSkill(howl);
        Assert.True(player.Sees(static () => Dungeons.mission.hurtInfo!.Any(static one => one.hurt > 0), 5), "no bite");
        Assert.Equal(Boar!.ActorInfo.RealMaxHp, Boar.ActorInfo.RealHp);
        // The player chooses another pet inside.
        Player.Net.SendInfo(new C1603_tagCPetStateChange { PetID = (byte)pets.Keys.Last(), State = 1 });
        Hero.MoveToPosition(Hero.Pos + new Vector3(-5, 0, 3), 0, true);
        player.Play.Wait(4);
        GActorNpcFight[] companions = [.. GAMgr.Instance.GetAll().OfType<GA_Pet>(), .. GAMgr.Instance.GetAll().OfType<GA_NpcSummonFight>()];
        Assert.Equal(2, companions.Length);
        Assert.All(companions, static one => Assert.InRange(MathUtility.DistanceSqrtXZ(one.Pos, Hero.Pos), 0, 9.1f));
    });

    // The server doesn't know the jailers.
    [Fact]
    public void Statuses_of_skills_work_in_the_straw_jail() => Fresh.Run(static () =>
    {
        const int stun = 12300, sting = 12700, charged = 12600, frostNeedle = 22000;
        using var player = Player.AtHome(26);
        ClientDungeonStageUtility.GotoNormalClientDungeon(MapIds.GuardDungeon, MapIds.GuardDungeon, 0);
        Assert.True(player.Sees(static () => IsOnMap(MapIds.GuardDungeon) && Boar is not null, 40), "in");
        player.Play.Wait(1);
        GA_NpcClientFightNorm jailer = Boar!;
        void Use(int skill)
        {
            Hero.Behaviour.StopHandupAI(true);
            Hero.Pos = Hero.PrevPos = jailer.Pos + MathUtility.ForwardXZ(Hero.Pos, jailer.Pos) * 1.5f;
            Hero.LockTarget = Hero.SelectTarget = jailer;
            Hero.Forward = Hero.destForward = MathUtility.ForwardXZ(jailer.Pos, Hero.Pos);
            Hero.Behaviour.DoAttack(Hero.SkillMgr.Get(SkillHelper.Instance.GetSkillID(skill)));
        }

        float speed = jailer.ActorInfo.moveSpeed;
        StatusMgr.Instance.AddSkillStatus(jailer, SkillConfig.Get(frostNeedle));
        player.Play.Wait(0.1);
        Assert.Equal(speed / 2, jailer.ActorInfo.moveSpeed);
        player.Play.Wait(3);
        Assert.Equal(speed, jailer.ActorInfo.moveSpeed);

        int attacks = 0;
        jailer.OnAttackObj += (_, _) => attacks++;
        Use(stun);
        player.Play.Wait(1.9);
        Assert.Equal((0, false), (attacks, jailer.ActorInfo.serverDie));
        Assert.True(player.Sees(() => attacks > 0, 5), "it never attacks again");

        Use(sting);
        player.Play.Wait(0.9);
        ulong health = jailer.ActorInfo.RealHp;
        player.Play.Wait(0.3);
        Assert.InRange(jailer.ActorInfo.RealHp, 1ul, health - 1);
        Assert.True(player.Sees(() => jailer.ActorInfo.serverDie, 5), "the sting doesn't kill");

        // The button of a charged skill uses it when it is pressed, and again when it is released.
        jailer = GAMgr.Instance.GetAll().OfType<GA_NpcClientFightNorm>().First(static one => !one.ActorInfo.serverDie);
        for (int i = 0; i < 2; i++) Use(charged);
        Assert.Single(Hero.SkillMgr.Get(SkillHelper.Instance.GetSkillID(charged))!.hurtClntFightNpcList, hurt => hurt.ObjID == jailer.ServerInstID);

        // The last hit shows the health that was left.
        jailer = GAMgr.Instance.GetAll().OfType<GA_NpcClientFightNorm>().First(static one => one is { lockHp: 0, ActorInfo.serverDie: false });
        jailer.ActorInfo.Hp = jailer.ActorInfo.SyncServerHp = 3;
        PopUpNumPool.RecycleAll();
        AttackHandler.DamageClientMonster(Hero, jailer, 2000, (byte)HurtAttackType.Normal);
        Assert.Equal((true, "3"), (jailer.ActorInfo.serverDie, Assert.Single(WindowCenter.Instance.uiRoot.Owner.FindAllBelow<PopUpNum>()).Text.Text));
    });

    // The client reports the end of such a scene once. If the line was broken at that moment, the hero got nothing and waited inside.
    [Fact] public void The_treasure_hall_scene_can_be_won_if_the_line_breaks_at_its_end() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome();
        ClientDungeonStageUtility.GotoNormalClientDungeon(4000, 4000, 0);
        EndWithBrokenLine(player, WindowCenter.Instance.IsOpen<NormalDialogueWin>);
        Assert.True(player.Sees(static () => Dungeons.dungeonResult.dataMapID == 41110, 30), DescribeState());
    });

    [Fact] public void A_guest_dialogue_scene_can_be_completed_if_the_line_breaks_at_its_end() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome();
        HazyRegionModel.Instance.StartAdventure(1);
        Assert.True(player.Sees(static () => AdventureStage.IsInAdventureStage, 10), "in");
        EndWithBrokenLine(player, static () => PrepareHandler.Instance.isPreparing);
        Assert.True(player.Sees(static () => Dungeons.dungeonResult.isPass == 1, 30), DescribeState());
    });

    // The village goes on meanwhile. What had come into view during the scene was invisible afterwards.
    [Fact] public void After_a_guest_dialogue_scene_everything_is_in_its_place() => Fresh.Run(static () =>
    {
        const int lizard = 13041;
        using var player = Player.AtHome();
        HazyRegionModel.Instance.StartAdventure(1);
        Assert.True(player.Sees(static () => GAMgr.Instance.GetAll().OfType<GA_NpcClientFunc>().Any(), 20), "in");
        uint id = 0;
        player.World.RunAndWait(() => id = player.World.Get<PracticeWorld.Features.Monsters>()
            .SpawnFor(PracticeWorld.ServerTables<NPCConfig>.Get(lizard)!, new(Village, 130, 160), null).ID);
        player.Play.Wait(1);
        Assert.NotNull(GAMgr.Instance.GetBySID(id));
        // Another player walks through the village.
        var walker = GAMgr.Instance.GetAll().OfType<GA_Player>().First();
        new DTC0501_tagObjMove().Done(new() { ObjID = walker.ServerInstID, Speed = 300, DestPosX = 150, DestPosY = 156 });
        AdventureStage.Exit();
        Assert.True(player.Sees(() => MathUtility.DistanceSqrtXZ(walker.Pos, new(75, 0, 78)) < 1, 2), $"{walker.Pos}");
        player.Play.Wait(1);
        Assert.InRange(MathUtility.DistanceSqrtXZ(GAMgr.Instance.GetBySID(id)!.Pos, Hero.Pos), 0, 400);

        // The server sends the plants again after a reconnect, with new ids. The old ones had stayed, and nobody could gather them.
        int plants = GAMgr.Instance.GetAll().OfType<GA_NpcCollect>().Count();
        HazyRegionModel.Instance.StartAdventure(1);
        Assert.True(player.Sees(static () => GAMgr.Instance.GetAll().OfType<GA_NpcClientFunc>().Any(), 20), "in again");
        PracticeWorld.NetworkFaults.Drop(player.World);
        Assert.True(player.Sees(static () => Player.Net.netState != GameNetSystem.NetState.Connected), "gone");
        player.Until(GameNetSystem.NetState.Connected, 30);
        player.Play.Wait(2);
        Assert.Single(GAMgr.Instance.GetAll().OfType<GA_NpcClientFunc>());
        AdventureStage.Exit();
        player.Play.Wait(2);
        Assert.Equal(plants, GAMgr.Instance.GetAll().OfType<GA_NpcCollect>().Count(static one => one.Pos.Y > Constants.Special_Hide_Position.Y));
    });

    /// <summary>The hero completes the last step while nobody has noticed yet that the line is broken.</summary>
    static void EndWithBrokenLine(Player player, Func<bool> isEnding)
    {
        Assert.True(PlayUntil(player, isEnding, 120), DescribeState());
        player.Play.Wait(0.5);
        player.World.Faults.RefusesConnections = true;
        PracticeWorld.NetworkFaults.Drop(player.World);
        Assert.True(player.Sees(() =>
        {
            if (WindowCenter.Instance.IsOpen<NormalDialogueWin>()) player.Play.Click("m_Next");
            return !isEnding();
        }, 2.5), DescribeState());
        player.Play.Wait(0.5);
        player.World.Faults.RefusesConnections = false;
    }

    // The server didn't hear that he has left, and led him back into the fight.
    [Fact] public void A_hero_who_leaves_while_the_line_is_broken_stays_outside() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(60);
        ClientDungeonStageUtility.GotoNormalClientDungeon(MapIds.PersonalBoss, MapIds.PersonalBoss, 0);
        Assert.True(player.Sees(static () => IsOnMap(MapIds.PersonalBoss) && Boar is not null, 40), "in");
        PracticeWorld.NetworkFaults.Drop(player.World);
        ClientDungeonStageUtility.ExitNormalClientDungeon();
        Assert.True(player.Sees(static () => Player.Net.netState != GameNetSystem.NetState.Connected), "gone");
        player.Until(GameNetSystem.NetState.Connected, 30);
        player.Play.Wait(2);
        Assert.True(IsOnMap(Village), DescribeState());
        Assert.True(player.Sees(static () => GAMgr.Instance.GetAll().OfType<GA_NpcFunc>().Any(), 5), "nobody is there");
    });

    static GA_NpcClientFightBoss? Boar =>
        GAMgr.Instance.GetAll().OfType<GA_NpcClientFightBoss>().FirstOrDefault(static one => !one.ActorInfo.serverDie);

    static string DescribeState() =>
        $"{StageLoad.Instance.currentStage?.GetType().Name}, {Hero.Pos}, {Hero.State}, {string.Join(' ', WindowCenter.Instance.GetAll().Where(WindowCenter.Instance.IsOpen))}";

    static void PlayScene(int map, int won)
    {
        using var player = Player.AtHome();
        ClientDungeonStageUtility.GotoNormalClientDungeon(map, map == 52020 ? 52010 : map, 0);
        Assert.True(player.Sees(() => IsOnMap(map), 40), "in");
        bool over = PlayUntil(player, () => Dungeons.dungeonResult.dataMapID == won, 120);
        Assert.True(over, DescribeState());
        Assert.Equal(1, Dungeons.dungeonResult.isPass);
        Assert.True(player.Sees(() => IsOnMap(Village), 40), "out");
        Assert.False(ClientDungeonStageUtility.isClientDungeon);
    }
}
