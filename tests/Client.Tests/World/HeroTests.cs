using Vexal.UI;
using static HangUpSetModel.HangUpAutoBoolType;

namespace Client.Tests.World;

public class HeroTests
{
    const int FirstSkill = 12000, Safe = (int)MapArea.E_Type.Safe, DenId = 3000, BoarId = 10111;

    static GA_Hero Begin()
    {
        DTC0403_tagPlayerLoginLoadOK.finishedLogin = true;
        var hero = TestClient.Begin();
        HeroControl.Instance.IsAutoOn = true;
        return hero;
    }

    static GActor AddWolf(int number, float away)
    {
        var wolf = TestClient.Show(TestClient.Wolf + (uint)number)!;
        wolf.Pos = new(away, 0, 0);
        return wolf;
    }

    // A behaviour requested while another one runs follows it. A deselected target receives no more events.
    [Fact]
    public void One_auto_play_behaviour_follows_another() => Fresh.Run(static () =>
    {
        var hero = Begin();
        hero.Pos = default;
        AddWolf(0, 8);
        hero.ComAtk();
        Assert.Equal((E_HeroAIType.KillUntilDie, false), (hero.aiHandler.currentType, hero.aiHandler.IsAuto()));
        for (int i = 0; i < 2; i++) hero.aiHandler.Update();
        hero.Behaviour.StartHandupAI();
        for (int i = 0; i < 3; i++) hero.aiHandler.Update();
        Assert.Equal(E_HeroAIType.NormalAuto, hero.aiHandler.currentType);

        StickAxes.RaiseTouched();
        Assert.False(hero.aiHandler.IsPause());
        new TreeObject("Hand").Add<UserInputHandler>();
        StickAxes.RaiseTouched();
        Assert.True(hero.aiHandler.IsPause());

        hero.EnterArea(DenId);
        Assert.Equal(256, hero.CurMapArea);
        hero.EnterArea(Safe);
        Assert.Equal((false, false), (hero.CanCastSkill(), hero.CanCommonAtk()));
        hero.Behaviour.StopHandupAI();
        hero.ComAtk();
        Assert.Equal(E_HeroAIType.None, hero.aiHandler.currentType);
        hero.ExitArea(Safe);
        Assert.True(hero.CanCastSkill());

        hero.Behaviour.StartHandupAI();
        hero.aiHandler.Update();
        GAMgr.Instance.Release(hero);
        float heard = HeroControl.Instance.LastInputTime;
        TestClient.Play.Run(3);
        StickAxes.RaiseTouched();
        Assert.Equal((heard, E_HeroAIType.None), (HeroControl.Instance.LastInputTime, hero.aiHandler.currentType));
    });

    // The player has just defeated an enemy and goes on pressing the attack. The next one is selected, and another one comes nearer.
    [Theory]
    [InlineData(0.5, 20, false, false, 0)]
    [InlineData(0.5, 20, false, true, 1)]
    [InlineData(0.5, 3, false, false, 2)]
    [InlineData(2, 20, false, false, 1)]  // by now the player has seen that the last one is dead
    [InlineData(0.5, 20, true, false, 1)]
    public void A_pressed_attack_counts_for_the_enemy_whom_the_player_means(double seconds, float other, bool isDungeon, bool attacks, uint attacked)
        => Fresh.Run(() =>
    {
        var hero = Begin();
        hero.Pos = default;
        if (isDungeon) PlayerDatas.Instance.baseData.MapID = MapIds.FairyLand;
        hero.SelectTarget = AddWolf(1, 9);
        // Perhaps another player fights it.
        hero.SelectTarget.ActorInfo.ResetHp(1, -1, -1, -1);
        WalkMap.Open(new(-50, -50, 100, 100));
        if (attacks) HeroControl.Instance.OnAttacked(hero, (GActorFight)hero.SelectTarget, 0);
        AddWolf(2, other);
        hero.aiHandler.KillData.lastFightTime = Clocks.Real;
        for (double time = 0; time < seconds; time += 0.25)
        {
            hero.ComAtk();
            if (time + 0.25 < seconds) TestClient.Play.Wait(0.25);
        }
        Assert.Equal(attacked, attacked == 0 ? (uint)hero.aiHandler.currentType : hero.aiHandler.KillData.targetServerInstID - TestClient.Wolf);
    });

    sealed class TargetProbe : HeroAI_NormalAuto
    {
        public TargetProbe(bool inDungeon = false)
        {
            if (m_IsDungeon = inDungeon) PlayerDatas.Instance.baseData.MapID = MapIds.FairyLand;
            OnEnter();
        }

        public uint FindTarget() => (SelectTarget()?.ServerInstID ?? TestClient.Wolf) - TestClient.Wolf;
    }

    // A hero sent to hunt boars waits for the next boar. He attacks wolves only if they have attacked him.
    [Theory]
    [InlineData(0, 7, 9, 1, true)]
    [InlineData(BoarId, 7, 9, 2, true)]
    [InlineData(BoarId, 7, 20, 0, true)]
    [InlineData(BoarId, 7, 20, 2, false)]
    [InlineData(BoarId, 3, 80, 0, false)]
    [InlineData(BoarId, 3, 80, 1, false, true)]
    public void Auto_play_attacks_the_requested_kind_of_monster(int prey, float wolf, float boar, uint chosen, bool staysHere, bool isAttacked = false)
        => Fresh.Run(() =>
    {
        var hero = Begin();
        HangUpSetModel.Instance.hangUpSetDict = new() { [curFixedScreen] = staysHere };
        hero.Pos = default;
        var attacker = (GActorFight)AddWolf(1, wolf);
        TestClient.Show(TestClient.Wolf + 2, BoarId)!.Pos = new(boar, 0, 0);
        hero.Behaviour.StartHandupAI(prey);
        WalkMap.Open(new(-50, -50, 100, 100));
        if (isAttacked) HeroControl.Instance.OnAttacked(hero, attacker, 1);
        Assert.Equal(chosen, new TargetProbe().FindTarget());
    });

    // The last boar near the hero was killed, and others live farther away. The server lets a common monster respawn after 20 seconds.
    [Fact]
    public void A_hunter_goes_on_to_the_next_monsters_if_none_respawns_near_him() => Fresh.Run(static () =>
    {
        var hero = Begin();
        HangUpSetModel.Instance.hangUpSetDict = new() { [curFixedScreen] = true };
        hero.Pos = default;
        TestClient.Show(TestClient.Wolf + 2, BoarId)!.Pos = new(20, 0, 0);
        hero.Behaviour.StartHandupAI(BoarId);
        var probe = new TargetProbe();
        Assert.Equal(0u, probe.FindTarget());
        TestClient.Play.Wait(31);
        probe.FindTarget();
        Assert.Equal(2u, probe.FindTarget());
    });

    // The player walks aside during auto-fight, to where no monster is near.
    [Theory]
    [InlineData(0)]
    [InlineData(TestClient.GreyWolf)]
    public void Auto_play_goes_on_to_the_nearest_monster_after_the_player_has_moved_the_hero(int prey) => Fresh.Run(() =>
    {
        var hero = Begin();
        HangUpSetModel.Instance.hangUpSetDict = new() { [curFixedScreen] = true };
        hero.Pos = default;
        AddWolf(1, 3);
        AddWolf(2, 30);
        hero.Behaviour.StartHandupAI(prey);
        hero.aiHandler.Update();
        hero.Pos = new(-20, 0, 0);
        new TreeObject("Hand").Add<UserInputHandler>();
        StickAxes.RaiseTouched();
        StickAxes.RaiseLifted();
        hero.SelectTarget = null;
        TestClient.Play.Wait(3);
        for (int i = 0; i < 3; i++) hero.aiHandler.Update();
        Assert.Equal(TestClient.Wolf + 1, hero.SelectTarget?.ServerInstID);
    });

    // The hero hasn't walked, because he was already beside the monsters that he was sent to.
    [Fact]
    public void A_hero_who_stands_beside_his_monsters_has_arrived() => Fresh.Run(static () =>
    {
        var hero = Begin();
        hero.Pos = AddWolf(1, 3).Pos;
        var travel = MapTransferUtility.Instance;
        (travel.MapTransferDoType, travel.NpcID) = (E_MapTransferDoType.Npc, TestClient.GreyWolf);
        travel.OnHeroStopPathFind();
        Assert.True(hero.aiHandler.IsAuto());
    });

    // A dodge is over at once, and the hero walks on. Another skill is a new order.
    [Theory]
    [InlineData(GA_Hero.Roll, true)]
    [InlineData(FirstSkill, false)]
    public void Only_a_dodge_does_not_end_a_trip(int skill, bool continues) => Fresh.Run(() =>
    {
        var hero = Begin();
        MapTransferUtility.Instance.MoveToLocalMapPosition(new(20, 20));
        hero.Behaviour.StartKillUntilDieAI(skill);
        Assert.Equal(continues, MapTransferUtility.Instance.IsOnTrip);
    });

    [Fact]
    public void A_dazed_hero_does_not_set_out_yet() => Fresh.Run(static () =>
    {
        const ushort dazed = 10900;
        var hero = Begin();
        WalkMap.Open(new(0, 0, 100, 100));
        (TestClient.Data.extersion.Tick, hero.Pos, hero.ActorInfo.moveSpeed) = (1, new(50, 0, 50), 5);
        TestClient.Receive(new H0605_tagObjAddBuff { ObjID = TestClient.Ann, ObjType = 1, SkillID = dazed, BuffType = 8, LastTime = 5000 });
        MapTransferUtility.Instance.WalkTo(hero, new(20, 0, 20));
        TestClient.RunFor(1);
        Assert.Equal((new Vector3(50, 0, 50), true), (hero.Pos, MapTransferUtility.Instance.IsOnTrip));
    });

    [Theory]
    [InlineData("stands on it", true)]
    [InlineData("is steered onto it", true)]
    [InlineData("is sent to it", true)]
    [InlineData("walks to another place", false)]
    [InlineData("fights automatically", false)]
    public void A_jump_point_carries_only_a_hero_who_wants_to_jump(string how, bool jumps) => Fresh.Run(() =>
    {
        var hero = Begin();
        WalkMap.Open(new(0, 0, 100, 100));
        Vector3 start = new(50, 0, 50), end = new(70, 0, 50);
        hero.Pos = start with { X = 49.5f };
        switch (how)
        {
            case "is steered onto it":
                new TreeObject("Hand").Add<UserInputHandler>();
                StickAxes.RaiseTouched();
                hero.State = E_ActorState.CtrlRun;
                break;
            case "is sent to it": MapTransferUtility.Instance.WalkTo(hero, start); break;
            case "walks to another place": MapTransferUtility.Instance.WalkTo(hero, new(55, 0, 50)); break;
            case "fights automatically": hero.Behaviour.StartHandupAI(); break;
        }
        new TransferGroup(new() { transferType = Brindle.MapTrasfer.E_TransferType.Current,
            transferPoints = [new() { position = start, radius = 1 }, new() { position = end, radius = 1 }] }).Update();
        Assert.Equal(jumps, GA_Hero.s_Flying);
    });

    // No path leads back through the gap, so his quest couldn't lead him out.
    [Fact]
    public void A_hero_is_not_steered_between_two_walls_that_touch() => Fresh.Run(static () =>
    {
        var hero = Begin();
        WalkMap.Open(new(0, 0, 14, 14));
        foreach (var (x, z) in ((float, float)[])[(15, 5), (5, 15)])
            new TreeObject("Wall").Add<WalkBlock>(wall => (wall.At.Position, wall.At.Scale) = (new(x, 0, z), new(10, 1, 10)));
        Vector3 start = new(9, 0, 9);
        (hero.Pos, hero.destForward, hero.State, hero.ActorInfo.moveSpeed) = (start, Vector3.Normalize(new(1, 0, 1)), E_ActorState.CtrlRun, 5);
        hero.Run();
        TestClient.RunFor(1);
        Assert.InRange(hero.Pos.X, 9.5f, 10);
        Assert.True(PathFinder.WalkAble(hero.Pos, start, 0.01f));
    });

    // Steered along a thin fence, and then against it. Then he runs to a place, and stops at the asked distance from it.
    [Theory]
    [InlineData(1 / 60.0)]
    [InlineData(0.25)]
    public void A_slow_computer_does_not_change_where_the_hero_runs(double frameLength) => Fresh.Run(() =>
    {
        var hero = Begin();
        WalkMap.Open(new(0, 0, 40, 40));
        new TreeObject("Fence").Add<WalkBlock>(fence => (fence.At.Position, fence.At.Scale) = (new(20, 0, 10.25f), new(40, 1, 0.4f)));
        TestClient.Play.FrameLength = frameLength;
        (TestClient.Data.extersion.Tick, hero.ActorInfo.moveSpeed) = (1, 6);
        void Steer(Vector3 direction, double seconds)
        {
            (hero.destForward, hero.State) = (direction, E_ActorState.CtrlRun);
            hero.Run();
            TestClient.RunFor(seconds);
        }
        hero.Pos = new(5, 0, 9.9f);
        Steer(Vector3.UnitX, 2);
        Assert.InRange(hero.Pos.X, 15.5f, 17.1f);
        Steer(Vector3.UnitZ, 1);
        Assert.InRange(hero.Pos.Z, 9.9f, 10);

        float start = hero.Pos.X;
        hero.MoveToPosition(hero.Pos with { X = start + 15 }, 3, true);
        TestClient.RunFor(1);
        Assert.InRange(hero.Pos.X - start, 5.9f, 6.1f);
        TestClient.RunFor(2);
        Assert.InRange(hero.Pos.X - start, 11.9f, 12.5f);
    });

    // Otherwise the hero attacks on his own as soon as he is revived or on the next map.
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_press_after_the_heros_death_or_during_a_change_of_map_does_not_count(bool isDead) => Fresh.Run(() =>
    {
        var hero = Begin();
        AddWolf(0, 2);
        hero.Hurt();
        TestClient.Play.Run(2);
        if (isDead) hero.ActorInfo.serverDie = true; else GA_Hero.s_MapSwitching = true;
        hero.CastSkill(FirstSkill);
        hero.ComAtk();
        Assert.Equal(E_HeroAIType.None, hero.aiHandler.currentType);
    });

    // During a flinch, and after the hit of an attack, the player can already steer the hero, who runs when the animation has ended.
    [Theory]
    [InlineData(GAStaticDefine.Act_Hurt)]
    [InlineData(GAStaticDefine.Act_Attack1)]
    public void A_hero_stands_when_the_key_is_released_during_another_animation(int animation) => Fresh.Run(() =>
    {
        var hero = Begin();
        new TreeObject("Hand").Add<UserInputHandler>();
        StickAxes.RaiseTouched();
        if (animation == GAStaticDefine.Act_Hurt) hero.Hurt(); else hero.PlaySkillAnimation(animation);
        TestClient.Play.Run(2);
        hero.Run();
        hero.State = E_ActorState.CtrlRun;
        Assert.False(hero.IsRun() || hero.IsIdle());
        StickAxes.RaiseLifted();
        Assert.Equal((E_ActorState.Idle, GAStaticDefine.Act_Idle), (hero.State, hero.NextAction));
    });

    // Otherwise a charged skill ends without its blow, and a dazed or defeated hero stands as if nothing had happened.
    [Theory]
    [InlineData(GAStaticDefine.Act_Dead)]
    [InlineData(GAStaticDefine.Act_Show)]
    [InlineData(GAStaticDefine.Act_Stun)]
    public void Releasing_the_key_does_not_end_another_action(int action) => Fresh.Run(() =>
    {
        var hero = Begin();
        new TreeObject("Hand").Add<UserInputHandler>();
        StickAxes.RaiseTouched();
        (hero.State, hero.NextAction) = (E_ActorState.CtrlRun, action);
        TestClient.Play.Run(2);
        StickAxes.RaiseLifted();
        Assert.Equal((E_ActorState.Idle, action), (hero.State, hero.NextAction));
    });

    // The player has clicked on the map, or on the sign of a gate or a jump point there.
    [Fact]
    public void A_trip_to_a_place_of_the_map_ends_auto_play() => Fresh.Run(static () =>
    {
        var hero = Begin();
        hero.Behaviour.StartHandupAI();
        MapTransferUtility.Instance.MoveToLocalMapPosition(new(20, 20));
        Assert.Equal((false, true), (hero.aiHandler.IsAuto(), MapTransferUtility.Instance.IsOnTrip));
    });

    // The player clicks on a rock or on water. The hero goes as near as he can, and the trip ends there.
    [Fact]
    public void A_trip_to_closed_ground_ends_beside_it() => Fresh.Run(static () =>
    {
        var hero = Begin();
        WalkMap.Open(new(0, 0, 50, 50));
        hero.Pos = new(20, 0, 20);
        MapTransferUtility.Instance.WalkTo(hero, new(53, 0, 20));
        Assert.InRange(MapTransferUtility.Instance.PlaceOfTrip!.Value.X, 49, 50);
    });

    // In a dungeon whose mission names nobody, the hero hunts what the player has chosen.
    [Fact]
    public void Auto_play_in_a_dungeon_stays_with_the_chosen_monsters() => Fresh.Run(static () =>
    {
        var hero = Begin();
        hero.Pos = default;
        AddWolf(1, 7);
        var boar = (GActorFight)TestClient.Show(TestClient.Wolf + 2, BoarId)!;
        boar.Pos = new(20, 0, 0);
        hero.Behaviour.StartHandupAI(BoarId);
        var mode = new MissionProbe();
        Assert.Equal(boar, mode.FindTarget());
        boar.ActorInfo.serverDie = true;
        Assert.Null(mode.FindTarget());
    });

    // The boss of the Pot Hunt is that far from the entrance, where the hero revives.
    [Fact]
    public void Auto_play_in_a_dungeon_finds_the_last_monster_anywhere() => Fresh.Run(static () =>
    {
        Begin().Pos = default;
        Assert.Equal(AddWolf(1, 57), new MissionProbe().FindTarget());
    });

    // The last monster of the Turning Grove is near the entrance, but at the end of the path through all groups.
    [Fact]
    public void Auto_play_in_a_dungeon_joins_the_path_where_monsters_are_left() => Fresh.Run(static () =>
    {
        Begin().Pos = new(60, 0, 23);
        TestClient.Data.baseData.MapID = MapIds.FairyLand;
        AddWolf(1, 0).Pos = new(62, 0, 57);
        Assert.Equal(new(60, 0, 59), new PathProbe().NextPoint);
    });

    sealed class PathProbe : HeroAI_D4_Qlzf
    {
        public PathProbe() => OnEnter();
        public Vector3 NextPoint => m_PointList[m_Index];
    }

    sealed class MissionProbe : HeroAI_D2_LockMissionTarget
    {
        public MissionProbe() => OnEnter();
        public GActorFight? FindTarget() => SelectTarget();
    }

    // With the option to stay in place the hero doesn't leave it on open maps. In a dungeon he does, because no new monsters would come.
    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 1)]
    public void In_a_dungeon_auto_play_goes_to_distant_monsters(bool inDungeon, uint chosen) => Fresh.Run(() =>
    {
        Begin().Pos = default;
        HangUpSetModel.Instance.hangUpSetDict = new() { [curFixedScreen] = true };
        AddWolf(1, 30);
        var near = AddWolf(2, 6);
        var eyes = new TargetProbe(inDungeon);
        Assert.Equal(2u, eyes.FindTarget());
        near.Pos = new(300, 0, 0);
        Assert.Equal(chosen, eyes.FindTarget());
    });

    [Fact]
    public void Switching_targets_begins_with_the_nearest() => Fresh.Run(static () =>
    {
        var hero = Begin();
        hero.Pos = default;
        foreach (var (number, away) in ((int, float)[])[(0, 9), (1, 3), (2, 6), (3, 40)]) AddWolf(number, away);
        var order = new List<uint>();
        for (int i = 0; i < 4; i++)
        {
            hero.SwitchTarget();
            order.Add(hero.LockTarget!.ServerInstID - TestClient.Wolf);
        }
        Assert.Equal([1, 2, 0, 1], order);

        // A target that is too far away is deselected.
        hero.LockTarget!.Pos = new(16, 0, 0);
        TestClient.Play.Run(40);
        Assert.Null(hero.LockTarget);
    });

    [Fact]
    public void In_the_open_country_auto_fight_attacks_bosses_last() => Fresh.Run(static () =>
    {
        const int boss = 14001;
        Begin().Pos = default;
        HangUpSetModel.Instance.hangUpSetDict = new() { [curFixedScreen] = true };
        var wolf = AddWolf(1, 9);
        TestClient.Show(TestClient.Wolf + 2, boss)!.Pos = new(5, 0, 0);
        var eyes = new TargetProbe();
        Assert.Equal(1u, eyes.FindTarget());
        wolf.ActorInfo.serverDie = true;
        Assert.Equal(2u, eyes.FindTarget());
    });

    [Theory]
    [InlineData(14, true)]
    [InlineData(16, false)]
    public void An_attack_without_a_selected_target_hits_the_nearest_enemy(float away, bool isAttacked) => Fresh.Run(() =>
    {
        var hero = Begin();
        hero.Pos = default;
        AddWolf(2, away + 1);
        var wolf = AddWolf(1, away);
        hero.ComAtk();
        Assert.Equal(isAttacked ? wolf.ServerInstID : 0, hero.aiHandler.KillData.targetServerInstID);
    });

    // The hero dashes to targets three to twelve units away, and then not again for some seconds.
    [Fact]
    public void The_hero_dashes_to_targets_at_a_middle_distance() => Fresh.Run(static () =>
    {
        var hero = Begin();
        TestClient.Play.Wait(7);
        Assert.Equal([false, true, false], from distance in (float[])[8, 100, 145] select hero.IsNeedRush(distance));
        hero.StartRush();
        Assert.Equal((true, false, 14f), (hero.IsRushing, hero.IsNeedRush(100), hero.ActorInfo.moveSpeed));
        hero.StopRush();
        Assert.Equal((false, false), (hero.IsRushing, hero.IsNeedRush(100)));
        TestClient.Play.Wait(6.1);
        Assert.True(hero.IsNeedRush(100));
    });

    [Theory]
    [InlineData(914, 1000, 90, false)]
    [InlineData(904, 1000, 90, true)]
    [InlineData(905, 1000, 90, true)]
    [InlineData(915, 1000, 91, false)]
    [InlineData(1, 0, 99, false)]
    public void Potions_are_used_below_the_chosen_health(uint health, int most, float limit, bool drinks) =>
        Assert.Equal(drinks, SettingEffectMgr.NeedsPotion(health, most, limit));

    [Theory]
    [InlineData(0, 1, 0)]
    [InlineData(1, 0, 270)]
    [InlineData(-1, 0, 90)]
    [InlineData(0, -2, 180)]
    public void The_arrow_points_where_the_stick_is_pushed(float x, float y, float angle) =>
        Assert.Equal(angle, HandShank.GetArrowAngle(new(x, y)), 0.01f);

    [Theory]
    [InlineData(41, 1, true)]
    [InlineData(40, 1, true)]
    [InlineData(21, 0, true)]
    [InlineData(40, 0, false)]
    [InlineData(51, 0, false)]
    [InlineData(7, 0, false)]
    public void Some_skills_need_a_near_target(int tag, int type, bool near) => Assert.Equal(near, HeroAI_Base.IsSkillNeedMove(tag, type));

    // Each hero of a device has his own settings. An unreadable one counts as switched off.
    [Fact]
    public void Auto_play_settings_belong_to_a_hero() => Fresh.Run(static () =>
    {
        Begin();
        var settings = HangUpSetModel.Instance;
        SettingMgr.Instance.SetIsRecordData("7", true);
        Assert.Equal((80f, true, false), (settings.GetHpSet(), settings.GetBool(curFixedScreen), settings.GetBool(isAutoReborn)));
        settings.SetHpSet(35);
        settings.SetBoolSetStr(gem, false);
        SettingMgr.Instance.SetIsRecordData("8", false);
        Assert.Equal((80f, true), (settings.GetHpSet(), settings.GetBool(gem)));
        SettingMgr.Instance.SetIsRecordData("7", false);
        Assert.Equal((35f, false, true), (settings.GetHpSet(), settings.GetBool(gem), settings.GetBool(drug)));
        LocalSave.SetString("9", "gem_perhaps|drug_ True |");
        SettingMgr.Instance.SetIsRecordData("9", false);
        Assert.Equal((90f, false, true), (settings.GetHpSet(), settings.GetBool(gem), settings.GetBool(drug)));

        foreach (var (seconds, text) in ((int, string)[])[(3661, "1 h 1 min"), (59, "0 min"), (90000, "25 h")])
        {
            settings.SetOfflinePluginTime(seconds);
            Assert.Equal(text, settings.GetOfflinePluginTimeStr());
        }
    });

    [Theory]
    [InlineData(101, 2, whiteEquip, true)]
    [InlineData(101, 3, whiteEquip, false)]
    [InlineData(107, 5, purpleEquip, true)]
    [InlineData(25, 1, gem, true)]
    [InlineData(25, 1, other, false)]
    [InlineData(43, 1, coins, true)]
    [InlineData(110, 1, necklaces, true)]
    [InlineData(52, 1, other, true)]
    [InlineData(52, 1, coins, false)]
    public void Auto_play_picks_up_the_wanted_items(int type, int colour, HangUpSetModel.HangUpAutoBoolType only, bool wanted)
    {
        var before = HangUpSetModel.Instance.hangUpSetDict;
        HangUpSetModel.Instance.hangUpSetDict = new() { [only] = true };
        try { Assert.Equal(wanted, DropItemManager.IsWanted(new() { Type = type, ItemColor = colour })); }
        finally { HangUpSetModel.Instance.hangUpSetDict = before; }
    }

    [Fact]
    public void Skill_buttons_show_their_cooldown() => Fresh.Run(static () =>
    {
        Begin();
        TestClient.Receive(new H0310_tagRoleSkillChange { NewSkillID = FirstSkill });
        TestClient.Data.skill.SetQuickSkills();
        TestClient.Data.skill.SetQuickSkill(2, FirstSkill);
        var places = MainWinSkillController.Instance;
        places.InitSkill();
        Assert.Equal((FirstSkill, 0), (places.GetSkill(3), places.GetSkill(1)));
        places.UpdateSkillExclusiveCountDown(FirstSkill, 2, 4);
        places.UpdateSkillCommonCountDown(1);
        var rest = places.GetSkillCD(3)!;
        Assert.Equal((0.5f, 2f), (rest.value.GetCountDownFillAmount(), rest.value.GetCountDown()));
        Assert.False(places.GetSkillCD(1)!.value.IsCountDown());
        Assert.Null(places.GetSkillCD(9));
        TestClient.Play.Wait(2.1);
        Assert.False(rest.value.IsCountDown());
    });
}
