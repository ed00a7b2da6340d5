using Vexal.UI;
using Hurt = H0614_tagUseSkillPos.tagSkillPosHurtObj;

namespace Client.Tests.World;

// How the client shows skills: when hits count, how long a skill lasts, and what a status forbids.
public class SkillPlayTests
{
    const int WhirlSkill = 12100, BladeSkill = 11000, SparkSkill = 21000, NeedleSkill = 22000, RingSkill = 22100, ChargedSkill = 12600,
        StunStatus = 10900, SlowStatus = 10901, RootStatus = 10902;

    static Hurt HurtOf(uint id, uint value, uint left) => new() { ObjType = 2, ObjID = id, AttackType = 1, HurtHP = value, CurHP = left };

    static void Cast(GA_Hero hero, int skill, params Hurt[] hurts)
    {
        hero.SkillMgr.CastSkill(TestClient.Ann, skill, true);
        hero.PlaySkillAnimation(SkillConfig.Get(skill)!.Skillactmark);
        TestClient.Play.Run();
        if (hurts.Length > 0) Answer(skill, hurts);
    }

    static void Answer(int skill, params Hurt[] hurts) =>
        TestClient.Receive(new H0614_tagUseSkillPos { ObjID = TestClient.Ann, ObjType = 1, SkillID = (ushort)skill, PosX = 20, PosY = 30,
            HurtList = hurts });

    /// <summary>Logs each hit as "target:damage", for example "100:500".</summary>
    static List<string> LogHits()
    {
        var hits = new List<string>();
        AttackHandler.OnAttackTarget += (_, target, _, value) => hits.Add($"{target}:{value}");
        return hits;
    }

    // The server has no statuses for these bonuses, so the client lists them itself, also after a reconnect.
    [Fact]
    public void The_list_of_statuses_has_the_bonuses_on_experience() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(level: 60, prepare: static player => player.World.RunAndWait(() =>
        {
            var (accounts, vip) = (player.World.Accounts, player.World.Get<PracticeWorld.Features.Vip>());
            for (uint i = 1; i <= 10; i++) accounts.GetOrCreate($"Elder{i}").Hero = new() { ID = 900 + i, Name = $"Elder{i}", Job = 1, Level = 80 };
            for (int day = 0; day < 500; day++) vip.GrantFullDay(accounts.GetOrCreate("Ann").Hero!);
        }));
        static bool HasBonuses() => BuffModel.Instance._BuffDic.Values.Select(static one => one.BuffConent).ToArray() is var texts
            && texts.Contains("Experience from monsters +30%.")
            && texts.Contains("Experience from monsters +40%, because others are ahead of you.");
        Assert.True(player.Sees(HasBonuses, 5), string.Join(", ", BuffModel.Instance._BuffDic.Values.Select(static one => one.BuffConent)));
        PracticeWorld.NetworkFaults.Drop(player.World);
        player.Until(GameNetSystem.NetState.AccountLogin);
        player.Until(GameNetSystem.NetState.Connected, 20);
        Assert.True(player.Sees(HasBonuses, 5));
    });

    // The hero eats it twice, changes his clothes, is hidden for a moment, and is dead when the effect ends.
    [Fact]
    public void Frog_jelly_turns_the_hero_into_a_frog_for_half_a_minute() => Fresh.Run(static () =>
    {
        const int jelly = 3121;
        using var player = Player.AtHome();
        var hero = PlayerDatas.Instance.hero!;
        bool IsFrog() => hero is { IsPolyMorph: true, Animator.Enabled: true, Body: { } body } && !StatusMgr.Instance.CanCastSkill(hero.ServerInstID)
            && hero.Animator != body.FindBelow<AnimationStateMachine>(true) && body.At.LocalPosition == Constants.Special_Hide_Position;
        for (int i = 0; i < 2; i++)
        {
            player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.Packs>().TryAdd(player.World.Heroes.First(), jelly));
            Assert.True(player.Sees(static () => PackModel.Instance.GetItemsById(PackType.Item, jelly) is [_, ..]));
            GameNetSystem.Instance.SendInfo(new CA323_tagCMUseItems
                { ItemIndex = (byte)PackModel.Instance.GetItemsById(PackType.Item, jelly)![0].gridIndex, UseCnt = 1 });
            Assert.True(player.Sees(static () => PackModel.Instance.GetItemsById(PackType.Item, jelly) is not [_, ..]));
            player.Play.Wait(0.5);
            Assert.True(IsFrog());
        }
        hero.SwitchClothes(0, EquipSlots.Clothes);
        Assert.True(IsFrog());
        foreach (bool isShown in (bool[])[false, true]) hero.ShowOrHideModel(isShown);
        Assert.True(IsFrog());
        player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.HeroHealth>().Damage(player.World.Heroes.First(), int.MaxValue));
        Assert.True(player.Sees(() => !hero.IsPolyMorph && StatusMgr.Instance.CanCastSkill(hero.ServerInstID), 61));
        Assert.Equal(GAStaticDefine.Act_Dead, hero.NextAction);
    });

    [Fact]
    public void Each_hit_shows_its_share_at_its_moment_of_impact() => Fresh.Run(static () =>
    {
        var hero = TestClient.Begin();
        uint wolf = TestClient.Show(TestClient.Wolf, health: 9000)!.ClientInstID;
        var hits = LogHits();
        Cast(hero, WhirlSkill, HurtOf(TestClient.Wolf, 1001, 7999));
        TestClient.RunFor(0.25);
        Assert.Empty(hits);
        TestClient.RunFor(0.2);
        Assert.Equal([$"{TestClient.Wolf}:500"], hits);
        TestClient.RunFor(0.8);
        // The last hit includes the damage lost to rounding.
        Assert.Equal(("100:500 100:500", "7999 stands", true),
            (string.Join(' ', hits), TestClient.State(wolf), hero.SkillMgr.Get(WhirlSkill)!.SkillCompelete));

        // If the server answers late, all damage is shown when the skill ends.
        Cast(hero, WhirlSkill);
        TestClient.RunFor(0.7);
        Answer(WhirlSkill, HurtOf(TestClient.Wolf, 999, 7000));
        TestClient.RunFor(0.6);
        Assert.Equal((2, "7000 stands"), (hits.Count, TestClient.State(wolf)));
    });

    [Fact]
    public void Only_the_last_hit_kills() => Fresh.Run(static () =>
    {
        var hero = TestClient.Begin();
        uint wolf = TestClient.Show(TestClient.Wolf)!.ClientInstID;
        Cast(hero, WhirlSkill, HurtOf(TestClient.Wolf, 170, 0));
        TestClient.Receive(new H0608_tagNPCDie { ObjID = TestClient.Wolf, Reason = WhirlSkill, KillerType = 1, KillerID = TestClient.Ann });
        TestClient.RunFor(0.45);
        Assert.Equal("85 stands", TestClient.State(wolf));
        TestClient.RunFor(0.3);
        Assert.Equal("0 fallen", TestClient.State(wolf));
    });

    [Fact]
    public void Attacks_follow_each_other_at_the_attack_speed() => Fresh.Run(static () =>
    {
        var hero = TestClient.Begin();
        TestClient.Show(TestClient.Wolf, health: 9000);
        hero.ActorInfo.atkSpeed = 2;
        Cast(hero, BladeSkill, HurtOf(TestClient.Wolf, 10, 8990));
        Assert.Equal((E_ActorState.CommonAtk, 1, 2f), (hero.State, hero.nextComAtkIndex, hero.Animator!.Speed));
        var hits = LogHits();
        TestClient.RunFor(0.2);
        Assert.Single(hits);
        // The next attack begins in the middle of the last one, whose changes are undone first.
        Cast(hero, 11100);
        Assert.Equal((2, 2f, E_ActorState.CommonAtk), (hero.nextComAtkIndex, hero.Animator!.Speed, hero.State));
        TestClient.RunFor(1.5);
        Assert.Equal((E_ActorState.Idle, 1f, true), (hero.State, hero.Animator!.Speed, hero.IsIdle()));
    });

    [Fact]
    public void Projectiles_hit_once_and_always_disappear() => Fresh.Run(static () =>
    {
        var hero = TestClient.Begin();
        var wolf = TestClient.Show(TestClient.Wolf, health: 9000)!;
        wolf.Pos = hero.Pos + new Vector3(0, 0, 6);
        hero.SelectTarget = wolf;
        var hits = LogHits();
        hero.SkillMgr.CastSkill(TestClient.Ann, SparkSkill, true);
        Answer(SparkSkill, HurtOf(TestClient.Wolf, 100, 8900));
        void Shoot() => ShootSpark(hero, wolf);
        static int Lights() => TreeRoots.FindComponents<SFXController>().Count(static one => one.Owner.IsActiveInTree && one.config?.id == 4012);
        Shoot();
        // The skill ends while its projectile is still flying.
        Assert.True(FlyObjectManager.Instance.TransferHurts(hero.SkillMgr.Get(SparkSkill)!));
        hero.SkillMgr.Get(SparkSkill)!.ClearServerHurtList();
        Assert.Equal(1, Lights());
        Fly(60);
        Assert.Equal(("100:100", 0), (string.Join(' ', hits), Lights()));
        // There is no damage to show, so the projectile circles around its target, which then disappears.
        Shoot();
        Fly(10);
        GAMgr.Instance.Release(wolf);
        Fly(100);
        Assert.Equal((1, 0), (hits.Count, Lights()));
    });

    // The first frame of an attack can take a whole second, because its effects are loaded.
    [Theory]
    [InlineData(BladeSkill, 1, 0.05, "100")]
    [InlineData(RingSkill, 0.3, 0.3, "40 60")]
    [InlineData(NeedleSkill, 0.3, 0.3, "100")]
    public void Long_frames_leave_out_no_hit(int skill, double firstFrame, double otherFrames, string shown) => Fresh.Run(() =>
    {
        var hero = TestClient.Begin();
        var wolf = TestClient.Show(TestClient.Wolf, health: 9000)!;
        wolf.Pos = hero.Pos + new Vector3(0, 0, 3);
        (hero.SelectTarget, hero.ActorInfo.atkSpeed) = (wolf, 2);
        var hits = LogHits();
        TestClient.Play.FrameLength = firstFrame;
        Cast(hero, skill, HurtOf(TestClient.Wolf, 100, 8900));
        TestClient.Play.FrameLength = otherFrames;
        Fly(20);
        Assert.Equal(shown, string.Join(' ', hits.Select(static hit => hit.Split(':')[1])));
    });

    static void ShootSpark(GA_Hero hero, GActor target) => FlyObjectManager.Instance.Create(new()
    {
        casterServerObjID = TestClient.Ann, skillId = SparkSkill, configId = SparkSkill, mainTargetClientInstID = target.ClientInstID,
        position = hero.Pos, forward = Vector3.UnitZ,
    });

    static void Fly(int frames) { for (int i = 0; i < frames; i++) { TestClient.Play.Run(); FlyObjectManager.Instance.Update(); } }

    // The first monster of the next map has the same client id as the target.
    [Fact]
    public void Projectiles_do_not_reach_the_next_map() => Fresh.Run(static () =>
    {
        var hero = TestClient.Begin();
        GActor ShowWolf()
        {
            var wolf = TestClient.Show(TestClient.Wolf, health: 9000)!;
            wolf.Pos = hero.Pos + new Vector3(0, 0, 6);
            return wolf;
        }
        var target = ShowWolf();
        var hits = LogHits();
        hero.SkillMgr.CastSkill(TestClient.Ann, SparkSkill, true);
        Answer(SparkSkill, HurtOf(TestClient.Wolf, 100, 8900));
        ShootSpark(hero, target);
        uint id = target.ClientInstID;
        GAMgr.Instance.UnInit();
        Assert.Equal(id, ShowWolf().ClientInstID);
        Fly(60);
        Assert.Empty(hits);
    });

    [Fact]
    public void Statuses_limit_actions_until_they_end() => Fresh.Run(static () =>
    {
        var hero = TestClient.Begin();
        var ben = TestClient.ShowBen();
        var mgr = StatusMgr.Instance;
        void Put(uint who, int skill, byte kind = 8) =>
            TestClient.Receive(new H0605_tagObjAddBuff { ObjID = who, ObjType = 1, SkillID = (ushort)skill, BuffType = kind, LastTime = 5000,
                OwnerID = 9 });
        string May(uint who) => $"{mgr.CanMove(who)} {mgr.CanSit(who)} {mgr.CanCastSkill(who)}";
        float held = 0;
        mgr.OnGainCantCastSkillStatus += seconds => held = seconds;
        mgr.OnReleaseCantCastSkillStatus += () => held = -1;

        Put(TestClient.Ann, StunStatus);
        TestClient.Play.Run(2);
        Assert.Equal(("False False False", 5f, true), (May(TestClient.Ann), held, hero.IsStun()));
        Put(TestClient.Ben, RootStatus);
        Assert.Equal(("False True True", false), (May(TestClient.Ben), ben.IsStun()));
        TestClient.Receive(new H0606_tagObjDelBuff { ObjID = TestClient.Ann, SkillID = StunStatus, BuffType = 8 });
        TestClient.Play.Run(2);
        Assert.Equal(("True True True", -1f, true), (May(TestClient.Ann), held, hero.IsIdle()));
        TestClient.Receive(new H0612_tagClearObjBuff { ObjID = TestClient.Ben, BuffType = 8 });
        Put(TestClient.Ann, SlowStatus, kind: 3);
        Assert.Equal(hero.ActorInfo.moveSpeed / 2, hero.WalkingSpeed);
        // An unknown status forbids nothing.
        Put(TestClient.Ben, 60001);
        Assert.Equal("True True True", May(TestClient.Ben));
    });

    [Fact]
    public void A_status_may_end_others_during_an_update() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        var wolf = (GActorNpcFight)TestClient.Show(TestClient.Wolf, health: 1)!;
        var mgr = StatusMgr.Instance;
        (TestClient.Data.extersion.MINATK, TestClient.Data.extersion.MAXATK, TestClient.Data.extersion.HIT) = (100, 100, 1_000_000);
        for (int i = 0; i < 3; i++) mgr.AddClientBuff(TestClient.Wolf, 10903, TestClient.Ann, 0, 3000);
        mgr.Request(new() { ObjID = TestClient.Wolf, SkillID = 10905, BuffType = 1 });
        mgr.DoUpdate();
        Assert.True(wolf.ActorInfo.serverDie);
        Assert.False(mgr.IsExist(TestClient.Wolf, 10905));
        mgr.DoUpdate();
    });

    [Fact]
    public void Another_players_charged_skill_does_not_change_the_heros() => Fresh.Run(static () =>
    {
        var hero = TestClient.Begin();
        TestClient.ShowBen();
        void Begins(uint who) =>
            TestClient.Receive(new H0812_tagBeginPrepare { PlayerID = who, PrepareState = 3, MaxTime = 1500, PrepareID = ChargedSkill });
        void Ends(uint who, byte how) => TestClient.Receive(new H0813_tagPrepareEnd { PlayerID = who, Type = how });
        hero.SkillMgr.CastSkill(TestClient.Ann, ChargedSkill, true);
        (hero.SkillMgr.DoingPrepareSkill, hero.SkillMgr.Get(ChargedSkill)!.SkillPreparing, hero.NextAction) = (true, true, GAStaticDefine.Act_Show);
        TestClient.Play.Run(2);
        Begins(TestClient.Ann);
        Begins(TestClient.Ben);
        Ends(TestClient.Ben, 3);
        Assert.Equal((true, GAStaticDefine.Act_Show), (PrepareHandler.Instance.isPreparing, hero.NextAction));
        Ends(TestClient.Ann, 0);
        Assert.Equal((false, 27), (PrepareHandler.Instance.isPreparing, hero.NextAction));
        TestClient.RunFor(2);
        Assert.Equal((false, true), (hero.SkillMgr.DoingPrepareSkill, hero.IsIdle()));
    });

    [Fact]
    public void A_reconnect_ends_the_progress_bar_of_a_charged_skill() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome();
        PrepareHandler.Instance.ServerPrepareStart(new()
        {
            PlayerID = PlayerDatas.Instance.PlayerId, PrepareState = 3, MaxTime = 1500, PrepareID = ChargedSkill,
        });
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<PrepareWin>(), 3));
        PracticeWorld.NetworkFaults.Drop(player.World);
        Assert.True(player.Sees(static () => Player.Net.netState != GameNetSystem.NetState.Connected, 10));
        player.Until(GameNetSystem.NetState.Connected, 30);
        player.Play.Wait(1);
        Assert.False(WindowCenter.Instance.IsOpen<PrepareWin>());
    });

    // While he charges, his client reports no positions, so the server and other players would lose him.
    [Fact]
    public void A_hero_stands_while_he_charges_a_skill() => Fresh.Run(static () =>
    {
        var hero = TestClient.Begin();
        WalkMap.Open(new(0, 0, 100, 100));
        TestClient.Data.extersion.Tick = 1;
        (hero.Pos, hero.ActorInfo.moveSpeed) = (new(20, 0, 20), 5);
        hero.MoveToPosition(new(60, 0, 20), 0, false);
        TestClient.RunFor(0.2);
        hero.Behaviour.DoAttack(hero.SkillMgr.Get(ChargedSkill));
        Assert.True(hero.SkillMgr.DoingPrepareSkill);
        var start = hero.Pos;
        TestClient.RunFor(0.5);
        Assert.Equal(start, hero.Pos);
    });

    // Otherwise he loses the skill and stays in the charging pose, in which he neither continues his quest nor defends himself.
    [Theory]
    [InlineData(false)]
    [InlineData(true)]  // the player lets the direction key go during the flinch
    public void A_hero_who_flinches_when_his_skill_is_charged_still_uses_it(bool isSteered) => Fresh.Run(() =>
    {
        var hero = TestClient.Begin();
        new TreeObject("Hand").Add<UserInputHandler>();
        if (isSteered) StickAxes.RaiseTouched();
        hero.SkillMgr.CastSkill(TestClient.Ann, ChargedSkill, true);
        (hero.SkillMgr.DoingPrepareSkill, hero.SkillMgr.Get(ChargedSkill)!.SkillPreparing, hero.NextAction) = (true, true, GAStaticDefine.Act_Show);
        TestClient.Play.Run(2);
        TestClient.Receive(new H0812_tagBeginPrepare { PlayerID = TestClient.Ann, PrepareState = 3, MaxTime = 1500, PrepareID = ChargedSkill });
        hero.Hurt();
        TestClient.Play.Run(2);
        TestClient.Receive(new H0813_tagPrepareEnd { PlayerID = TestClient.Ann });
        if (isSteered) StickAxes.RaiseLifted();
        Assert.True(TestClient.Play.WaitUntil(() => hero.State == E_ActorState.CastSkill, 2));
    });

    /// <summary>Of a hundred frames, those that allocate memory on the main thread.</summary>
    static int CountAllocatingFrames(Action runFrame)
    {
        int allocating = 0;
        for (int i = 0; i < 100; i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            runFrame();
            if (GC.GetAllocatedBytesForCurrentThread() != before) allocating++;
        }
        return allocating;
    }

    // All monsters have a status, and the last projectile has hit.
    [Fact]
    public void A_quiet_frame_of_a_fight_allocates_no_memory() => Fresh.Run(static () =>
    {
        var hero = TestClient.Begin();
        for (uint i = 0; i < 60; i++)
        {
            TestClient.Show(TestClient.Wolf + i, health: 9000);
            StatusMgr.Instance.Request(new() { ObjID = TestClient.Wolf + i, SkillID = 10901, BuffType = 2, LastTime = 60000 });
        }
        Cast(hero, WhirlSkill, HurtOf(TestClient.Wolf, 10, 8990));
        Quiet(150);
        int busy = CountAllocatingFrames(static () => Quiet(1));
        // Some models look for changes every second.
        Assert.InRange(busy, 0, 3);

        static void Quiet(int frames)
        {
            for (; frames > 0; frames--)
            {
                TestClient.Play.Run();
                StatusMgr.Instance.DoUpdate();
                GAMgr.Instance.DoUpdate();
                GAMgr.Instance.DoLateUpdate();
                GAMgr.Instance.DoFixedUpdate();
                FlyObjectManager.Instance.Update();
            }
        }
    });

    // Everything runs as in the game: the stage, the quests that wait for the hero to rest, and the main interface.
    [Fact]
    public void A_quiet_frame_in_the_village_allocates_no_memory() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(12);
        player.Play.Wait(5);
        // Some texts change every second.
        Assert.InRange(CountAllocatingFrames(static () => FrameLoop.Run(1 / 60.0)), 0, 10);
    });

    [Fact]
    public void Damage_numbers_have_the_signs_of_their_kind() => Fresh.Run(static () =>
    {
        DamageNumConfig.Init(true);
        LanguageConfig.Init(true);
        (PopUpNum.Pattern, int, bool, string)[] cases =
        [
            (PopUpNum.Pattern.PlayerAttack, -1234, false, "1234"), (PopUpNum.Pattern.EnemyAttack, 12, false, "-12"),
            (PopUpNum.Pattern.PlayerRecovery, 7, false, "+7"),
            (PopUpNum.Pattern.PlayerMiss, 55, false, "Miss"), (PopUpNum.Pattern.PlayerCrit, 80, false, "Critical 80"),
            (PopUpNum.Pattern.PlayerAttack, 5, true, "▲ 5"), (PopUpNum.Pattern.PlayerMiss, 5, true, "Miss"),
            (PopUpNum.Pattern.EnemyAttack, int.MinValue, false, "-2147483648"), ((PopUpNum.Pattern)31, 5, false, ""),
        ];
        foreach (var (pattern, value, above, words) in cases) Assert.Equal(words,
            PopUpNum.BuildText(new() { pattern = pattern, num = value, realmSuppress = above }));
    });
}
