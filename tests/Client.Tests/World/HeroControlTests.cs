using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.World;

/// <summary>The hero follows his player's commands first, then his quest, and defends himself meanwhile.</summary>
public class HeroControlTests
{
    const int WolfId = 10101, BossId = 10102, WorldBossId = 13017, LetterTaskId = 2010;

    static GA_Hero Hero => PlayerDatas.Instance.hero!;
    static TaskModel Tasks => TaskModel.Instance;
    static MapTransferUtility Travel => MapTransferUtility.Instance;

    static string DescribeState =>
        $"{Hero.State}, mode {Hero.aiHandler.currentType}, trip {Travel.MapTransferDoType} to NPC {Travel.NpcID}, at {Hero.Pos:0}, "
        + $"target {Hero.SelectTarget?.ServerInstID}, led by the player: {HeroControl.Instance.AreQuestsPaused}, in a talk: {!TaskModel.IsOPenAutoResolve()}";

    static bool IsInWorld =>
        WindowCenter.Instance.IsOpen<MainInterfaceWin>() && !StageLoad.Instance.isLoading && PlayerDatas.Instance.hero?.Body is not null;

    // At level 1 the prologue would run. From level 2 on the hero starts in the village.
    internal static Player Begin(ushort x, ushort y, ushort level, Action<PracticeWorld.Hero>? prepare = null)
    {
        var player = new Player();
        FuncConfigConfig.Get("TaskAuto")!.Numerical1 = "999";
        player.World.RunAndWait(() =>
        {
            var hero = player.World.Accounts.GetOrCreate("Ann").Hero =
                new() { ID = 7, Name = "Lin", Job = 1, Level = level, MapID = MapIds.Village, X = x, Y = y };
            prepare?.Invoke(hero);
        });
        player.Play.FrameLength = 0.05;
        ModelCenter.Instance.Init();
        NewBieCenter.Instance.Init();
        Enter(player);
        NewBieCenter.Instance.CompleteAllGuides();
        return player;
    }

    static void Enter(Player player)
    {
        player.TypeAccount();
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<SelectRoleWin>()));
        player.Play.Wait(0.5).Click("m_Begin");
        Assert.True(player.Sees(static () => IsInWorld, 40));
    }

    [Theory]
    [InlineData(false)]  // a quest leads the hero to an NPC
    [InlineData(true)]  // the player has chosen a place on the map
    public void A_hero_who_is_hit_continues_his_trip(bool sentByPlayer) => Fresh.Run(() =>
    {
        using var player = Begin(128, 68, 2);
        var monsters = player.World.Get<Monsters>();
        var hero = player.World.Accounts.GetOrCreate("Ann").Hero!;
        Monsters.Monster wolf = null!;
        player.World.RunAndWait(() =>
        {
            wolf = monsters.SpawnFor(ServerTables<NPCConfig>.Get(WolfId)!, new(MapIds.Village, 131, 84), null);
            wolf.NextMoveAt = double.MaxValue;
        });
        bool isHit = false;
        if (sentByPlayer) Travel.MoveToLocalMapPosition(new(70, 70));
        AttackHandler.OnAttackTarget += (_, target, _, _) => isHit |= target == hero.ID;
        Assert.True(player.Sees(() => hero.Y > 81, 20), DescribeState);
        player.World.RunAndWait(() => monsters.StartFight(wolf, hero, Clocks.ExactReal));
        Assert.True(player.Sees(() => isHit, 2), "The wolf doesn't attack");
        player.World.RunAndWait(() => wolf.NextMoveAt = 0);
        Assert.True(player.Sees(static () => Vector3.Distance(Hero.Pos with { Y = 0 }, new(70, 0, 70)) < 2, 20), "The hero never arrives: "
            + DescribeState);
    });

    [Fact]
    public void An_idle_hero_fights_back_against_many_small_hits() => Fresh.Run(static () =>
    {
        using var player = Begin(128, 68, 2);
        HeroControl.Instance.PauseQuests();
        player.World.RunAndWait(() => player.World.Get<Monsters>().AttackNearby(player.World.Heroes.First(), 25));
        Assert.True(player.Sees(static () => Hero.aiHandler.IsAuto() || Hero.ActorInfo.serverDie, 50) && !Hero.ActorInfo.serverDie, DescribeState);
    });

    // A hit stops the fourth attack before its animation begins.
    [Fact]
    public void A_hero_goes_on_fighting_after_a_hit_has_stopped_the_last_attack_of_his_combo() => Fresh.Run(static () =>
    {
        using var player = Begin(128, 68, 20, static _ => ServerTables<NPCConfig>.Get(WolfId)!.DHP = int.MaxValue);
        var wolf = ServerTables<NPCConfig>.Get(WolfId)!;
        player.World.RunAndWait(() => player.World.Get<Monsters>().SpawnFor(wolf, new(MapIds.Village, 130, 68), null));
        int attacks = 0;
        HeroBehaviour.onCastSkill += _ => { if (++attacks == 4) Hero.Hurt(); };
        Assert.True(player.Sees(static () => Hero.SelectTarget is GActorNpcFight), DescribeState);
        Hero.ComAtk();
        Assert.True(player.Sees(() => attacks > 8), $"{attacks} attacks: {DescribeState}");
    });

    // The enemy is already dead on the server, but the player still sees the last attack and goes on pressing the key.
    [Theory]
    [InlineData(190, true, false)]
    [InlineData(190, true, true)]
    [InlineData(202, false, false)]  // too far to go on there at once
    [InlineData(202, false, true)]
    public void A_press_for_the_last_enemy_does_not_count_for_one_far_away(ushort next, bool isNear, bool isHeld) => Fresh.Run(() =>
    {
        using var player = Begin(180, 100, 20);
        HeroControl.Instance.IsAutoOn = false;
        player.World.RunAndWait(() =>
        {
            foreach (ushort x in new[] { (ushort)183, next }) player.World.Get<Monsters>()
                .SpawnFor(ServerTables<NPCConfig>.Get(WolfId)!, new(MapIds.Village, x, 100), null).NextMoveAt = double.MaxValue;
        });
        Assert.True(player.Sees(static () => Hero.SelectTarget is GActorNpcFight), DescribeState);
        var wolf = (GActorNpcFight)Hero.SelectTarget!;
        int attacks = 0;
        if (isHeld) InputFeed.KeyDown(Key.Space); else player.Play.Key(Key.Space);
        Assert.True(player.Sees(() => wolf.ActorInfo.serverDie), DescribeState);
        HeroBehaviour.onCastSkill += _ => attacks++;
        for (int i = 0; i < 5; i++) (isHeld ? player.Play : player.Play.Key(Key.Space)).Wait(0.2);
        Assert.Equal(isNear, attacks > 0 || HeroControl.IsAttackOrdered(Hero));
        InputFeed.KeyUp(Key.Space);
        player.Play.Wait(1).Key(Key.Space);
        Assert.True(player.Sees(() => attacks > 0), DescribeState);
    });

    // Auto is on, but the player who holds the key isn't only watching.
    [Fact]
    public void While_the_player_holds_the_attack_key_the_hero_does_only_what_he_wants() => Fresh.Run(static () =>
    {
        using var player = Begin(180, 100, 20, static _ => ServerTables<NPCConfig>.Get(WolfId)!.DHP = int.MaxValue);
        var wolf = ServerTables<NPCConfig>.Get(WolfId)!;
        player.World.RunAndWait(() => player.World.Get<Monsters>().SpawnFor(wolf, new(MapIds.Village, 183, 100), null));
        Assert.True(player.Sees(static () => Hero.SelectTarget is GActorNpcFight), DescribeState);
        InputFeed.KeyDown(Key.Space);
        Assert.False(player.Sees(static () => Hero.aiHandler.IsAuto(), 8), DescribeState);
        var start = Hero.Pos;
        player.Play.Click(new Vector2(400, 300));
        Assert.True(player.Sees(() => Vector3.Distance(start, Hero.Pos) > 3, 3), DescribeState);
    });

    [Theory]
    [InlineData(true)]
    [InlineData(false)]  // the player releases the key meanwhile
    public void After_a_reconnect_the_hero_goes_on_attacking_while_the_player_holds_the_key(bool isHeld) => Fresh.Run(() =>
    {
        using var player = Begin(180, 100, 20, static _ => ServerTables<NPCConfig>.Get(WolfId)!.DHP = int.MaxValue);
        HeroControl.Instance.IsAutoOn = false;
        var wolf = ServerTables<NPCConfig>.Get(WolfId)!;
        player.World.RunAndWait(() => player.World.Get<Monsters>().SpawnFor(wolf, new(MapIds.Village, 183, 100), null));
        Assert.True(player.Sees(static () => Hero.SelectTarget is GActorNpcFight), DescribeState);
        InputFeed.KeyDown(Key.Space);
        player.Play.Wait(1);
        NetworkFaults.Drop(player.World);
        Assert.True(player.Sees(static () => Player.Net.netState != GameNetSystem.NetState.Connected));
        if (!isHeld) InputFeed.KeyUp(Key.Space);
        Assert.True(player.Sees(static () => Player.Net.netState == GameNetSystem.NetState.Connected));
        Assert.Equal(isHeld, player.Sees(static () => HeroControl.IsAttackOrdered(Hero), 3));
    });

    // The player presses the dodge, and then the direction.
    [Theory]
    [InlineData(true)]
    [InlineData(false)]  // he uses a skill of the second level
    public void A_dodge_counts_while_the_hero_flinches_or_uses_a_skill(bool flinches) => Fresh.Run(() =>
    {
        using var player = BeginFight();
        player.Play.Key(Key.N2);
        Assert.True(player.Sees(static () => Hero.SkillMgr.CurCastSkill?.id == 12101, 2), DescribeState);
        if (flinches) Hero.Hurt();
        bool hasRolled = false;
        HeroBehaviour.onCastSkill += skill => hasRolled |= skill == GA_Hero.Roll;
        player.Play.Key(Key.R);
        InputFeed.KeyDown(Key.D);
        Assert.True(player.Sees(() => hasRolled, flinches ? 1 : 0.1), DescribeState);
    });

    [Fact]
    public void A_skill_pressed_during_a_blow_does_not_hold_a_player_who_then_steers_away() => Fresh.Run(static () =>
    {
        using var player = BeginFight();
        Assert.True(player.Sees(static () => Hero.SkillMgr.CurCastSkill is { SkillCompelete: false }, 2), DescribeState);
        bool hasCast = false;
        HeroBehaviour.onCastSkill += _ => hasCast = true;
        player.Play.Key(Key.N2);
        InputFeed.KeyDown(Key.A);
        Assert.False(player.Sees(() => hasCast, 2), DescribeState);
    });

    [Fact]
    public void An_attack_pressed_before_a_dodge_is_over_goes_on_afterwards() => Fresh.Run(static () =>
    {
        using var player = BeginFight();
        Hero.Hurt();
        player.Play.Run(2).Key(Key.R).Hold(Key.A, 0.2).Key(Key.Space).Wait(3);
        Assert.True(HeroControl.IsAttackOrdered(Hero), DescribeState);
    });

    // The player has steered away from the fight.
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void A_player_who_dodges_away_stays_away(int presses) => Fresh.Run(() =>
    {
        using var player = BeginFight();
        player.Play.Hold(Key.A, 1);
        Hero.Hurt();
        player.Play.Run(2);
        for (int i = 0; i < presses; i++) player.Play.Key(Key.R);
        Assert.False(player.Sees(static () => HeroControl.IsAttackOrdered(Hero), 3), DescribeState);
    });

    /// <summary>The hero attacks a wolf that neither dies nor fights back.</summary>
    static Player BeginFight()
    {
        var player = Begin(180, 100, 20, static _ => ServerTables<NPCConfig>.Get(WolfId)!.DHP = int.MaxValue);
        HeroControl.Instance.IsAutoOn = false;
        Hero.SelectTarget = SpawnPassive(player, WolfId, 183);
        player.Play.Key(Key.Space).Wait(1.5);
        return player;
    }

    // The player presses the attack key all the time. While the hero strikes or flinches, he presses a skill.
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void A_skill_pressed_during_an_attack_comes_next(bool isAutoFight, bool isHit) => Fresh.Run(() =>
    {
        using var player = Begin(128, 68, 20, static _ => ServerTables<NPCConfig>.Get(WolfId)!.DHP = int.MaxValue);
        HeroControl.Instance.PauseQuests();
        player.World.RunAndWait(() => player.World.Get<Monsters>().SpawnFor(ServerTables<NPCConfig>.Get(WolfId)!, new(MapIds.Village, 130, 68), null));
        List<int> cast = [];
        HeroBehaviour.onCastSkill += cast.Add;
        Assert.True(player.Sees(static () => Hero.SelectTarget is GActorNpcFight), DescribeState);
        if (isAutoFight) Hero.Behaviour.StartHandupAI();
        Hero.ComAtk();
        Assert.True(player.Sees(() => cast.Count > 0), DescribeState);
        int skill = Enumerable.Range(1, 4).Select(MainWinSkillController.Instance.GetSkill).Last(static id => id > 0);
        if (isHit) Hero.Hurt();
        player.Play.Run(2);
        Hero.CastSkill(skill);
        player.Play.Run(2);
        Hero.ComAtk();
        Assert.True(player.Sees(() => cast.Count > 1), DescribeState);
        Assert.Equal(skill, cast[1]);
    });

    [Fact]
    public void An_attack_pressed_while_the_hero_flinches_comes_afterwards() => Fresh.Run(static () =>
    {
        using var player = Begin(128, 68, 20);
        HeroControl.Instance.IsAutoOn = false;
        bool hasAttacked = false;
        HeroBehaviour.onCastSkill += _ => hasAttacked = true;
        Assert.True(player.Sees(static () => Hero.SelectTarget is GActorNpcFight), DescribeState);
        Hero.Hurt();
        player.Play.Run(2).Key(Key.Space);
        Assert.True(Hero.IsHurt(), DescribeState);
        Assert.True(player.Sees(() => hasAttacked, 5), DescribeState);
    });

    // Otherwise the hero would stop attacking and stand there.
    [Fact]
    public void A_click_on_the_ground_while_the_hero_flinches_counts() => Fresh.Run(static () =>
    {
        using var player = Begin(128, 68, 20);
        HeroControl.Instance.IsAutoOn = false;
        player.Play.Wait(1);
        Hero.Hurt();
        player.Play.Run(2).Click(new Vector2(900, 500));
        Assert.True(player.Sees(static () => Hero.State == E_ActorState.AutoRun, 2), DescribeState);
    });

    // The second click ended his order, so he stood there after the hit.
    [Fact]
    public void A_hero_who_is_hit_after_a_double_click_on_the_ground_goes_on() => Fresh.Run(static () =>
    {
        using var player = Begin(128, 68, 20);
        HeroControl.Instance.IsAutoOn = false;
        player.Play.Wait(1).FrameLength = 1 / 60.0;
        for (int i = 0; i < 2; i++) player.Play.Click(new Vector2(900, 500)).Run(3);
        player.Play.Wait(0.5);
        var place = Hero.Pos;
        Hero.Hurt();
        player.Play.Wait(2);
        Assert.True(Vector3.Distance(place, Hero.Pos) > 3, DescribeState);
    });

    // The settings say that the hero revives by himself, which costs a charm or diamonds.
    [Theory]
    [InlineData(true)]
    [InlineData(false)]  // he only defends himself
    public void Only_auto_fight_pays_for_a_revival(bool isAutoFight) => Fresh.Run(() =>
    {
        using var player = Begin(240, 120, 30, static hero => hero.MapID = MapIds.SaltRoad);
        HeroControl.Instance.PauseQuests();
        HangUpSetModel.Instance.SetBoolSetStr(HangUpSetModel.HangUpAutoBoolType.isAutoReborn, true);
        if (isAutoFight) Hero.Behaviour.StartHandupAI(); else HeroControl.Instance.Defend(Hero);
        player.World.RunAndWait(() => player.World.Get<HeroHealth>().Damage(player.World.Heroes.Single(), int.MaxValue));
        Assert.True(player.Sees(static () => Hero.ActorInfo.serverDie, 5), DescribeState);
        Assert.Equal(isAutoFight, player.Sees(static () => !Hero.ActorInfo.serverDie, 10));
    });

    // Otherwise he would walk back into the area of a boss's skill before it hits.
    [Fact]
    public void Auto_fight_continues_after_the_warnings_on_the_ground_are_gone() => Fresh.Run(static () =>
    {
        const int radius = 8, milliseconds = 3200;
        using var player = Begin(128, 68, 20);
        HeroControl.Instance.PauseQuests();
        Hero.Behaviour.StartHandupAI();
        WarnEffectController.ShowCircle(GA_PVPClientPlayer.WarningEffect, Hero.Pos, radius, milliseconds, skillId: 1);
        player.Play.Hold(Key.S, 0.5).Wait(2.6);
        Assert.True(Hero.aiHandler.IsPause());
        player.Play.Wait(1);
        Assert.True(Hero.aiHandler.IsAuto() && !Hero.aiHandler.IsPause());
    });

    // The ground ends right beside him.
    [Fact]
    public void Auto_fight_continues_after_a_click_on_a_place_that_the_hero_cannot_reach() => Fresh.Run(static () =>
    {
        using var player = Begin(128, 68, 20);
        HeroControl.Instance.PauseQuests();
        Hero.Behaviour.StartHandupAI();
        var start = Hero.Pos;
        WalkMap.Open(new(start.X - 20, start.Z - 20, 40, 40), point => Vector2.Distance(point, new(start.X, start.Z)) < 1);
        player.Play.Wait(1).Click(new Vector2(900, 500)).Wait(0.5);
        Assert.True(Hero.aiHandler.IsPause(), DescribeState);
        Assert.True(player.Sees(static () => !Hero.aiHandler.IsPause(), 6), DescribeState);
    });

    // No monster is in sight, so he waits. Otherwise he would go on running into the river.
    [Fact]
    public void The_hero_stands_still_after_a_click_on_the_other_side_of_a_river() => Fresh.Run(static () =>
    {
        using var player = Begin(128, 68, 20);
        HeroControl.Instance.PauseQuests();
        player.World.RunAndWait(() => player.World.Get<Monsters>().Clear(0));
        foreach (var monster in GAMgr.Instance.GetAll().OfType<GActorNpcFight>().ToArray()) GAMgr.Instance.Release(monster);
        Hero.Behaviour.StartHandupAI();
        var start = Hero.Pos;
        WalkMap.Open(new(start.X - 20, start.Z - 20, 40, 40), point => Vector2.Distance(point, new(start.X, start.Z)) is < 1 or > 10);
        player.Play.Wait(1).Click(new Vector2(900, 500)).Wait(4);
        int walks = 0;
        Hero.OnPathFindStart += () => walks++;
        player.Play.Wait(1);
        Assert.True(Hero.aiHandler.IsAuto() && !Hero.aiHandler.IsPause() && walks == 0, $"{walks} walks, {DescribeState}");
    });

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_hero_drinks_the_potion_that_he_has_and_otherwise_buys_one(bool hasPotion) => Fresh.Run(() =>
    {
        const int weakPotion = 3003;
        using var player = Begin(240, 120, 30, static hero => hero.MapID = MapIds.SaltRoad);
        HeroControl.Instance.PauseQuests();
        var (world, hero) = (player.World, player.World.Heroes.Single());
        HangUpSetModel.Instance.SetBoolSetStr(HangUpSetModel.HangUpAutoBoolType.isAutoBuyDrug, !hasPotion);
        world.RunAndWait(() =>
        {
            if (hasPotion) world.Get<Packs>().TryAdd(hero, weakPotion);
            world.Get<Wallet>().Add(hero, Money.Copper, 10000);
        });
        int bought = 0;
        StoreModel.Instance.RefreshBuyResultEvent += _ => bought++;
        world.RunAndWait(() => world.Get<HeroHealth>().Damage(hero, world.Get<HeroHealth>().GetHealth(hero) / 2));
        Assert.True(player.Sees(() => hasPotion ? Packs.Count(hero, weakPotion) == 0 : bought > 0, 16));
    });

    static void GiveWolfHunt(PracticeWorld.Hero hero)
    {
        var letter = hero.Saved<LetterTasks.LetterRound>();
        (letter.Day, letter.Quest, letter.TargetNpc, letter.Count, letter.Today, letter.DoneInRound) =
            (Clocks.Now.Date, LetterTaskId, WolfId, 0, 1, 1);
    }

    static bool IsFighting => HeroControl.IsAutoFighting(Hero);

    // The quest leads the hero to the monsters, and the player attacks them.
    [Fact]
    public void The_player_fights_while_auto_is_off() => Fresh.Run(static () =>
    {
        using var player = Begin(150, 134, 30, GiveWolfHunt);
        HeroControl.Instance.IsAutoOn = false;
        Tasks.ContinueQuest(LetterTaskId);
        Assert.True(player.Sees(static () => Hero.SelectTarget is GActorNpcFight { NpcConfig.NPCID: WolfId } && !Travel.IsOnTrip, 30), DescribeState);
        Assert.False(player.Sees(static () => IsFighting, 100), DescribeState);
        player.Play.Click("AutoBtn");
        Assert.True(player.Sees(static () => IsFighting, 2), DescribeState);
        Assert.Equal(WolfId, Hero.aiHandler.HuntedNpcID);
        player.Play.Click("AutoBtn").Wait(0.5);
        Assert.False(player.Sees(static () => IsFighting, 25), DescribeState);
    });

    // The player has attacked once and now watches. With common attacks alone many heroes would lose.
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_hero_whose_player_only_watches_the_fight_uses_his_skills_if_auto_is_on(bool isAutoOn) => Fresh.Run(() =>
    {
        const int fox = 13042;
        using var player = Begin(268, 96, 95, static hero => hero.MapID = MapIds.SaltRoad);
        HeroControl.Instance.IsAutoOn = isAutoOn;
        ServerTables<NPCConfig>.Get(fox)!.DHP = int.MaxValue;
        // The fox doesn't attack. Otherwise the hero could defend himself before the player presses the key.
        player.World.RunAndWait(() => player.World.Get<Monsters>()
            .SpawnFor(ServerTables<NPCConfig>.Get(fox)!, new(MapIds.SaltRoad, 266, 96), null).RecoversAt = double.MaxValue);
        Assert.True(player.Sees(static () => GAMgr.Instance.GetCloserNPC(Hero.Pos, fox) is not null, 5));
        player.Play.Key(Key.Space);
        Assert.False(player.Sees(static () => Hero.aiHandler.IsAuto(), 4), DescribeState);
        Assert.Equal(isAutoOn, player.Sees(static () => HeroControl.Instance.IsDefending, 6));
    });

    // It has turned to another player. Meanwhile a wolf hits the hero, and somebody else kills it.
    [Theory]
    [InlineData(WolfId)]
    [InlineData(WorldBossId)]
    public void A_hero_does_not_leave_a_wounded_enemy_that_no_longer_attacks_him(int kind) => Fresh.Run(() =>
    {
        using var player = Begin(180, 100, 20, _ => ServerTables<NPCConfig>.Get(kind)!.DHP = int.MaxValue);
        Hero.SelectTarget = SpawnPassive(player, kind, 183);
        player.Play.Key(Key.Space);
        Assert.True(player.Sees(static () => HeroControl.Instance.IsDefending), DescribeState);
        player.Play.Wait(10);
        var wolf = SpawnPassive(player, WolfId, 183);
        HeroControl.Instance.OnAttacked(Hero, wolf, 1);
        player.World.RunAndWait(() => player.World.Get<Monsters>().RemoveMonster(wolf.ServerInstID));
        Assert.False(player.Sees(static () => !HeroControl.Instance.IsDefending, 25), DescribeState);
    });

    // A boss that fights somebody else has hit him once. Or a wolf has attacked him, and is gone when he has stepped aside beside another one.
    [Theory]
    [InlineData(WorldBossId, 12)]
    [InlineData(WolfId, 5)]
    public void A_hero_who_defends_himself_leaves_the_enemies_of_others_to_them(int kind, double seconds) => Fresh.Run(() =>
    {
        using var player = Begin(180, 100, 20, _ => ServerTables<NPCConfig>.Get(kind)!.DHP = int.MaxValue);
        var enemyOfOthers = SpawnPassive(player, kind, 192);
        enemyOfOthers.ActorInfo.ResetHp(1000, -1, -1, -1);
        var attacker = kind == WolfId ? SpawnPassive(player, kind, 181) : enemyOfOthers;
        HeroControl.Instance.OnAttacked(Hero, attacker, (uint)PlayerDatas.Instance.extersion.MaxHP);
        player.Play.Wait(1).Hold(Key.D, 0.3);
        Assert.True(HeroControl.Instance.IsDefending, DescribeState);
        if (attacker != enemyOfOthers) player.World.RunAndWait(() => player.World.Get<Monsters>().RemoveMonster(attacker.ServerInstID));
        Assert.True(player.Sees(static () => !HeroControl.Instance.IsDefending, seconds), DescribeState);
    });

    /// <summary>Adds a monster that neither moves nor attacks.</summary>
    static GActorFight SpawnPassive(Player player, int kind, ushort x)
    {
        uint id = 0;
        player.World.RunAndWait(() =>
        {
            var monster = player.World.Get<Monsters>().SpawnFor(ServerTables<NPCConfig>.Get(kind)!, new(MapIds.Village, x, 100), null);
            (id, monster.RecoversAt) = (monster.ID, double.MaxValue);
        });
        Assert.True(player.Sees(() => GAMgr.Instance.GetBySID(id) is not null, 3));
        return (GActorFight)GAMgr.Instance.GetBySID(id)!;
    }

    // An idle hero begins to fight after a minute. When the player has turned that off, nothing begins by itself any more.
    [Fact]
    public void Auto_fight_that_the_player_has_ended_stays_ended() => Fresh.Run(static () =>
    {
        using var player = Begin(240, 120, 120, static hero => hero.MapID = MapIds.SaltRoad);
        HeroControl.Instance.PauseQuests();
        Assert.True(player.Sees(static () => IsFighting, 80), DescribeState);
        player.Play.Click("AutoBtn");
        Assert.False(player.Sees(static () => IsFighting, 150), DescribeState);
    });

    static Player BeginWithQuest(int quest, int step) => Begin(128, 68, 20, hero => SetQuest(hero, quest, step));

    static void SetQuest(PracticeWorld.Hero hero, int quest, int step)
    {
        var quests = PracticeWorld.Features.Quests.GetQuests(hero);
        quests.Done.UnionWith(PracticeWorld.Story.QuestCatalog.Main.Where(one => one < quest));
        quests.Running[quest] = new() { Step = step };
    }

    /// <summary>The hero's quest leads him over a jump.</summary>
    static Player BeginTripWithJump(ushort x, ushort y)
    {
        const int quest = 1030;
        var player = Begin(x, y, 31, static hero =>
        {
            hero.MapID = MapIds.LanternMarsh;
            SetQuest(hero, quest, 4);
        });
        Tasks.ContinueQuest(quest);
        return player;
    }

    // His quest leads the hero to another map. The player turns Auto off while the server still moves him there.
    [Fact]
    public void A_hero_stops_when_auto_is_turned_off_during_a_change_of_map() => Fresh.Run(static () =>
    {
        using var player = BeginWithQuest(1019, 0);
        player.World.Faults.Delay = 1;
        Assert.True(player.Sees(static () => Travel.IsOnTrip, 30), DescribeState);
        player.Play.Wait(0.3).Click("AutoBtn");
        Assert.False(HeroControl.Instance.IsAutoOn);
        player.Play.Wait(8);
        Assert.False(player.Sees(static () => Travel.IsOnTrip || Hero.State == E_ActorState.AutoRun || !TaskModel.IsOPenAutoResolve(), 8), DescribeState);
    });

    [Fact]
    public void A_hero_goes_on_to_where_the_player_has_clicked_when_auto_is_turned_off() => Fresh.Run(static () =>
    {
        using var player = BeginWithQuest(1002, 0);
        player.Play.Wait(1).Click(new Vector2(900, 500)).Wait(0.5).Click("AutoBtn").Wait(0.5);
        Assert.False(HeroControl.Instance.IsAutoOn);
        Assert.True(Travel.PlaceOfTrip is not null && Hero.State == E_ActorState.AutoRun, DescribeState);
    });

    // The player only watches, and moves his mouse all the time.
    [Fact]
    public void The_hero_goes_on_while_the_mouse_moves() => Fresh.Run(static () =>
    {
        using var player = BeginWithQuest(1007, 1);
        for (int i = 0; i < 30 && !Travel.IsOnTrip; i++) player.Play.Wait(0.5).Move(new Vector2(600 + i, 400));
        Assert.True(Travel.IsOnTrip, DescribeState);
    });

    // He doesn't wait as long as after a step of the player.
    [Fact]
    public void The_hero_goes_on_from_quest_to_quest() => Fresh.Run(static () =>
    {
        using var player = BeginWithQuest(1007, 3);
        Assert.True(player.Sees(static () => UITestDriver.CanClick("_BtnRewards"), 90), DescribeState);
        player.Play.Wait(1.5).Click("_BtnRewards");
        Assert.True(player.Sees(static () => Tasks.currentMission == 1008, 5), DescribeState);
        Assert.True(player.Sees(static () => Travel.IsOnTrip, 5), DescribeState);
    });

    // The trip itself isn't shown.
    [Fact]
    public void After_a_boat_trip_the_player_reads_where_it_went() => Fresh.Run(static () =>
    {
        using var player = BeginWithQuest(1008, 2);
        Assert.True(player.Sees(static () => UITestDriver.CanClick("_BtnRewards"), 90), DescribeState);
        player.Play.Wait(1.5).Click("_BtnRewards");
        Assert.True(player.Sees(static () => PlayerDatas.Instance.baseData.MapID == MapIds.BambooPass && !StageLoad.Instance.isLoading
            && ScreenProbe.Find("Lao rows up the river") is not null, 30), DescribeState);
    });

    // The icon of the new function flies to its button meanwhile.
    [Theory]
    [InlineData(0.3)]
    [InlineData(1)]
    [InlineData(2.3)]
    [InlineData(3)]
    public void A_click_on_a_quest_counts_while_a_new_function_is_announced(double seconds) => Fresh.Run(() =>
    {
        using var player = BeginWithQuest(1008, 1);
        player.Play.Wait(2);
        NewBieCenter.Instance.StartNewBieGuide(GuideConfig.GetValues().Find(static row => row is { TriggerType: 1, Steps: not { Length: > 0 } })!.ID);
        player.Play.Wait(seconds);
        var title = UITestDriver.Find("m_TitleText")!.At.Position;
        player.Play.Click(ScreenSpace.FromPlane(new(title.X + 40, title.Y - 5))).Wait(0.5);
        Assert.True(Travel.IsOnTrip, DescribeState);
    });

    // The story asks whom the hero gives a net. He waits for the player, and each name leads to its person.
    [Fact]
    public void The_player_chooses_between_two_people() => Fresh.Run(static () =>
    {
        const int keeper = 10001;
        using var player = BeginWithQuest(1006, 3);
        Assert.True(player.Sees(static () => ScreenProbe.Texts.Any(static text => text.Text.Contains("You decide")), 10), DescribeState);
        Assert.False(player.Sees(static () => Travel.IsOnTrip || Hero.State == E_ActorState.AutoRun, 30), DescribeState);
        var title = UITestDriver.Find("m_TitleText")!.At.Position;
        player.Play.Click(ScreenSpace.FromPlane(new(title.X, title.Y))).Wait(1);
        Assert.False(Travel.IsOnTrip, DescribeState);
        var goal = UITestDriver.Find("m_ContentText")!.Get<RichText>()!;
        var place = Enumerable.Range(0, 400).Select(at => goal.Rect.At.Position + new Vector3(at % 50 * 5, -at / 50 * 5, 0))
            .Select(static at => ScreenSpace.FromPlane(new(at.X, at.Y))).First(at => goal.FindLink(at) == 1);
        player.Play.Click(place);
        Assert.True(player.Sees(static () => Travel.NpcID == keeper, 3), DescribeState);
    });

    // A guide or the introduction of a treasure has ended. The quest needs a higher level, or the player has to choose.
    [Theory]
    [InlineData(1029, 0)]
    [InlineData(1006, 3)]
    public void A_hero_does_not_set_out_for_a_quest_that_waits(int quest, int step) => Fresh.Run(() =>
    {
        using var player = BeginWithQuest(quest, step);
        Tasks.AutomaticTripToTask(quest);
        Assert.False(player.Sees(static () => Travel.IsOnTrip, 5), DescribeState);
    });

    [Fact]
    public void A_hero_continues_the_same_quest_after_a_login() => Fresh.Run(static () =>
    {
        using var player = Begin(150, 134, 30, GiveWolfHunt);
        Tasks.ContinueQuest(LetterTaskId);
        Assert.True(player.Sees(static () => Hero.aiHandler.IsAuto(), 40), DescribeState);
        GameNetSystem.Instance.LoginOut();
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen("LoginWin"), 40));
        Enter(player);
        // Fake players appear beside NPCs. While the map was loading there were none, so one would stand at the map's origin.
        Assert.DoesNotContain(GAMgr.Instance.GetTypeList(E_ActorClassType.FakePlayer) ?? [], static one => one.BornPos.Length() < 20);
        Assert.True(player.Sees(static () => Hero.aiHandler.IsAuto() || Travel.NpcID != 0, 30) && Travel.NpcID is 0 or WolfId, DescribeState);
    });

    [Fact]
    public void A_hero_sent_to_a_boss_finds_it_away_from_its_home() => Fresh.Run(static () =>
    {
        using var player = Begin(160, 32, 20);
        HeroControl.Instance.PauseQuests();
        player.World.RunAndWait(() =>
        {
            // The boss is 18 units from its home, and neither moves nor attacks there.
            var monsters = player.World.Get<Monsters>();
            var boss = monsters.FindBoss(BossId, 0)!;
            boss.NextMoveAt = boss.NextAttackAt = double.MaxValue;
            boss.Position = boss.Home with { Y = boss.Home.Y + 36 };
            monsters.MoveTo(boss, boss.Position);
        });
        player.Play.Wait(15);
        Hero.SelectTarget = Hero.LockTarget = null;
        Travel.MoveToNPC(BossId, 0, false);
        Assert.True(player.Sees(static () => Hero.State is E_ActorState.CommonAtk or E_ActorState.CastSkill, 15), DescribeState);
    });

    [Fact]
    public void Auto_fight_ends_with_the_boss_whom_the_player_has_chosen() => Fresh.Run(static () =>
    {
        using var player = Begin(160, 32, 20);
        HeroControl.Instance.PauseQuests();
        var boss = player.World.Get<Monsters>().FindBoss(BossId, 0)!;
        Travel.MoveToNPC(BossId, 0, false);
        Assert.True(player.Sees(() => IsFighting && boss.Health < boss.Config.DHP, 40), DescribeState);
        player.World.RunAndWait(() => boss.Health = 1);
        Assert.True(player.Sees(static () => !IsFighting, 20), DescribeState);
        Assert.False(boss.Alive);
    });

    // The hero hunts the monsters nearby for the level that his quest requires.
    [Theory]
    [InlineData(false)]  // he begins to hunt by himself
    [InlineData(true)]  // the player has pressed "Hunt" in the window of the quest
    public void A_hero_who_has_reached_the_level_for_his_quest_continues_it(bool isSentByPlayer) => Fresh.Run(() =>
    {
        const int quest = 1029;
        using var player = Begin(128, 68, 29, static hero =>
            PracticeWorld.Features.Quests.GetQuests(hero).Done.UnionWith(PracticeWorld.Story.QuestCatalog.Main.Where(static one => one < quest)));
        Assert.Equal(TaskModel.TaskStatus.CardLevel, Tasks.GetTaskStatus(quest));
        if (isSentByPlayer) Tasks.HuntForLevel();
        Assert.True(player.Sees(static () => HeroControl.Instance.ControlSource == HeroControlSource.AutoFight, 80), DescribeState);
        uint missing = (uint)ServerTables<PlayerLVConfig>.Get(29)!.EXP2;
        player.World.RunAndWait(() => player.World.Get<Experience>().AddExp(player.World.Heroes.Single(), missing));
        Assert.True(player.Sees(static () => HeroControl.Instance.ControlSource == HeroControlSource.Quest, 260), DescribeState);
    });

    // The player attacks a boss meanwhile, from which the next step of the quest must not lead the hero away.
    [Fact]
    public void A_hero_continues_his_quest_after_a_boss() => Fresh.Run(static () =>
    {
        const int quest = 1050, guard = 10403, general = 10404, guards = 16;
        using var player = Begin(250, 106, 75, static hero =>
        {
            hero.MapID = MapIds.RedTerraces;
            var quests = PracticeWorld.Features.Quests.GetQuests(hero);
            quests.Done.UnionWith(PracticeWorld.Story.QuestCatalog.Main.Where(static one => one < quest));
            quests.Running[quest] = new() { Step = 2 };
        });
        var boss = player.World.Get<Monsters>().FindBoss(general, 0)!;
        Tasks.ContinueQuest(quest);
        Assert.True(player.Sees(static () => Hero.aiHandler.HuntedNpcID == guard, 40), DescribeState);
        Assert.True(player.Sees(() => GAMgr.Instance.GetBySID(boss.ID) is not null, 10));
        uint health = boss.Health;
        Hero.LockTarget = Hero.SelectTarget = GAMgr.Instance.GetBySID(boss.ID);
        Assert.True(player.Sees(() => boss.Health < health, 20), DescribeState);
        player.World.RunAndWait(() =>
        {
            for (int i = 0; i < guards; i++) player.World.Get<PracticeWorld.Features.Quests>().OnNpcKilled(player.World.Heroes.Single(), guard);
        });
        player.Play.Wait(3);
        Assert.Equal(HeroControlSource.AutoFight, HeroControl.Instance.ControlSource);
        player.World.RunAndWait(() => boss.Health = 1);
        Assert.True(player.Sees(() => !boss.Alive, 30), DescribeState);
        Assert.True(player.Sees(static () => Travel.IsOnTrip, 40), DescribeState);
    });

    // The player reads the list of side doors, while Auto is on. The hero doesn't leave for his quest meanwhile.
    [Fact]
    public void The_player_has_time_to_read_a_small_window() => Fresh.Run(static () =>
    {
        using var player = Begin(128, 68, 20);
        player.Play.Key(Key.Tab);
        WindowCenter.Instance.Open("SideDoorsWin");
        Assert.False(player.Sees(static () => Travel.IsOnTrip, 9), DescribeState);
        Assert.True(player.Sees(static () => Travel.IsOnTrip, 10), DescribeState);
    });

    // The player leaves the report of his offline fights open. The hero's bag is full of old swords, and his quest gives him something.
    [Fact]
    public void A_window_left_open_does_not_stop_the_hero_at_the_next_person() => Fresh.Run(static () =>
    {
        const int sword = 11101;
        using var player = Begin(128, 68, 20);
        WindowShow.Of(nameof(OffLineOnHookWin), player).Open(nameof(OffLineOnHookWin));
        player.World.RunAndWait(() => { while (player.World.Get<Packs>().TryAdd(player.World.Heroes.First(), sword)) { } });
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsInDialogue, 30), DescribeState);
        Assert.True(player.Sees(static () => Travel.IsOnTrip, 60), DescribeState);
        Assert.True(WindowCenter.Instance.IsOpen<OffLineOnHookWin>());
    });

    // A full bag is emptied automatically, also when the hero begins to fight. What can be auctioned then leaves it by mail.
    [Fact]
    public void A_staff_stays_in_the_bag_while_the_player_puts_it_up_for_auction() => Fresh.Run(static () =>
    {
        const int staff = 12321, tea = 3006;
        using var player = Begin(128, 68, 60);
        var packs = player.World.Get<Packs>();
        player.World.RunAndWait(() => packs.TryAdd(player.World.Heroes.First(), staff, template: new() { Item = staff, CanBeAuctioned = true }));
        ItemModel? Find() => PackModel.Instance.GetItemByID(PackType.Item, staff, true);
        Assert.True(player.Sees(() => Find() is not null));
        ItemOperateUtility.Instance.PutAway(Find()!.guid);
        player.Play.Key(Key.Shift);
        player.World.RunAndWait(() => { while (packs.TryAdd(player.World.Heroes.First(), tea, 99)) { } });
        player.Play.Wait(2);
        Hero.Behaviour.StartHandupAI();
        player.Play.Wait(5);
        Assert.True(WindowCenter.Instance.IsOpen<AuctionShelfWin>());
        Assert.NotNull(Find());
    });

    [Fact]
    public void The_open_grid_of_functions_does_not_hold_up_a_quest() => Fresh.Run(static () =>
    {
        using var player = Begin(128, 68, 20);
        HeroControl.Instance.PauseQuests();
        player.Play.Wait(1).Click("SwitchShowBtn").Wait(1).Click("Bag").Wait(3).Key(Key.Escape);
        Assert.True(player.Sees(static () => Travel.IsOnTrip, 20), DescribeState);
    });

    // The main quest goes on meanwhile, or the server sends all quests again after a level-up.
    [Theory]
    [InlineData(false, false)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void The_main_quest_does_not_end_a_side_quest_that_the_player_has_chosen(bool isChosenLate, bool isLevelUp) => Fresh.Run(() =>
    {
        const int sideQuest = 2101;
        using var player = BeginLizardHunt(sideQuest);
        if (!isChosenLate) Tasks.TaskMove(sideQuest);
        if (isLevelUp) player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.Quests>().OnLevelUp(player.World.Heroes.Single()));
        else KillLizards(player);
        if (isChosenLate)
        {
            Assert.True(player.Sees(static () => Tasks.TryGetTaskData(LizardQuest, out var task) && task.descIndex == 2, 5));
            Tasks.TaskMove(sideQuest);
        }
        Assert.False(player.Sees(static () => Tasks.FollowedQuest != sideQuest, 12), DescribeState);
        Assert.Equal(sideQuest, Tasks.GetNowTaskID);
    });

    // The hero goes on only after the usual pause, however long his way was.
    [Theory]
    [InlineData("object")]
    [InlineData("ground")]
    [InlineData("map")]
    public void A_hero_stays_for_a_while_where_the_player_has_sent_him(string clicked) => Fresh.Run(() =>
    {
        const int ironVein = 83002;
        using var player = Begin(128, 68, 20);
        if (clicked == "object") ((IOtherSelectable)GAMgr.Instance.GetCloserNPC(Hero.Pos, ironVein)!).OnClick();
        else if (clicked == "ground") Travel.WalkTo(Hero, new(100, 0, 100));
        else Travel.MoveToLocalMapPosition(new(100, 100));
        player.Play.Wait(1);
        Assert.True(player.Sees(static () => Hero.IsIdle(), 40), DescribeState);
        Assert.False(player.Sees(static () => Travel.IsOnTrip, 4), DescribeState);
        Assert.True(player.Sees(static () => HeroControl.Instance.ControlSource == HeroControlSource.Quest, 15), DescribeState);
    });

    [Fact]
    public void A_hero_whose_player_turns_auto_off_and_on_goes_on_with_his_quest() => Fresh.Run(static () =>
    {
        using var player = BeginLizardHunt();
        Assert.True(player.Sees(static () => UITestDriver.CanClick("AutoBtn"), 10));
        player.Play.Click("AutoBtn").Wait(0.5);
        Assert.False(IsFighting);
        player.Play.Click("AutoBtn");
        Assert.True(player.Sees(static () => IsFighting, 5), DescribeState);
        KillLizards(player);
        Assert.True(player.Sees(static () => HeroControl.Instance.ControlSource == HeroControlSource.Quest, 12), DescribeState);
    });

    const int LizardQuest = 1066, Lizard = 13041;

    /// <summary>The quest has led the hero to the lizards.</summary>
    static Player BeginLizardHunt(params int[] sideQuests)
    {
        var player = Begin(200, 148, 95, hero =>
        {
            hero.MapID = MapIds.SaltRoad;
            var quests = PracticeWorld.Features.Quests.GetQuests(hero);
            quests.Done.UnionWith(PracticeWorld.Story.QuestCatalog.Main.Where(static one => one < LizardQuest));
            foreach (int quest in (int[])[LizardQuest, .. sideQuests]) quests.Running[quest] = new() { Step = 1 };
        });
        Tasks.TaskMove(LizardQuest);
        Assert.True(player.Sees(static () => Hero.aiHandler.HuntedNpcID == Lizard, 20), DescribeState);
        return player;
    }

    /// <summary>Ends the step of the quest.</summary>
    static void KillLizards(Player player) => player.World.RunAndWait(() =>
    {
        const int lizards = 20;
        for (int i = 0; i < lizards; i++) player.World.Get<PracticeWorld.Features.Quests>().OnNpcKilled(player.World.Heroes.Single(), Lizard);
    });

    // The player logs out while his hero is on his way to another map. The next player's hero must not continue that trip.
    [Fact]
    public void A_logout_during_a_change_of_map_ends_the_trip() => Fresh.Run(static () =>
    {
        const int ferryman = 10004;
        using var player = Begin(282, 90, 75, static hero => hero.MapID = MapIds.SaltRoad);
        Travel.MoveToNPC(ferryman, 0, direct: true);
        Assert.True(player.Sees(static () => GA_Hero.s_MapSwitching, 5), DescribeState);
        Player.Net.LoginOut();
        Assert.True(player.Sees(static () => StageLoad.Instance is { currentStage: LoginStage, isLoading: false }));
        Assert.False(Travel.IsOnTrip);
    });

    // The hero levels up with the experience of a letter. Its successor is already there, or comes afterwards. It is for the same monsters. For the
    // main quest 1067 he was one level too low.
    [Theory]
    [InlineData(1066, false)]
    [InlineData(1066, true)]
    [InlineData(1067, true)]
    public void A_level_up_does_not_end_a_round_of_letters(int quest, bool isLevelUpFirst) => Fresh.Run(() =>
    {
        const int lizard = 13041, fox = 13042, kills = 8;
        using var player = Begin(200, 148, 75, hero =>
        {
            hero.MapID = MapIds.SaltRoad;
            var quests = PracticeWorld.Features.Quests.GetQuests(hero);
            quests.Done.UnionWith(PracticeWorld.Story.QuestCatalog.Main.Where(one => one < quest));
            quests.Running[quest] = new() { Step = 1 };
            var letter = hero.Saved<LetterTasks.LetterRound>();
            (letter.Day, letter.Quest, letter.TargetNpc, letter.Count, letter.Today, letter.DoneInRound) =
                (Clocks.Now.Date, LetterTaskId, lizard, kills - 1, 1, 1);
            letter.Past = [2010, 2012, 2013, 2014, 2015, 2016, 2017];
            ServerTables<NPCConfig>.Get(fox)!.NPCLV = 999;
        });
        Tasks.TaskMove(LetterTaskId);
        player.Play.Wait(1);
        player.World.RunAndWait(() =>
        {
            var hero = player.World.Heroes.Single();
            var quests = player.World.Get<PracticeWorld.Features.Quests>();
            if (isLevelUpFirst) ServerTables<PlayerLVConfig>.Get(hero.Level)!.EXP2 = 1;
            player.World.Get<LetterTasks>().OnNpcKilled(hero, lizard);
            if (!isLevelUpFirst) quests.OnLevelUp(hero);
        });
        // For a moment, until the next letter has come, he may follow the main quest.
        player.Play.Wait(12);
        Assert.True(Tasks.FollowedQuest != quest, DescribeState);
    });

    // The player has pressed a letter, and the next ones follow by themselves. Meanwhile he looks into his bag. When he closes it, he is about to
    // press something else, and the hero must not leave for another land.
    [Fact]
    public void A_hero_does_not_set_out_when_the_player_closes_a_window() => Fresh.Run(static () =>
    {
        const int lizard = 13041, kills = 8;
        using var player = Begin(200, 148, 75, static hero =>
        {
            hero.MapID = MapIds.SaltRoad;
            var letter = hero.Saved<LetterTasks.LetterRound>();
            (letter.Day, letter.Quest, letter.TargetNpc, letter.Today, letter.DoneInRound) = (Clocks.Now.Date, LetterTaskId, lizard, 1, 1);
            // The next letter leads to a person on another map.
            letter.Past = [2010, 2011, 2012, 2013, 2016, 2017];
            var row = ServerTables<NPCConfig>.Get(lizard)!;
            row.MinAtk = row.MaxAtk = 1;
        });
        Tasks.ContinueQuest(LetterTaskId);
        player.Play.Wait(3);
        Assert.True(player.Sees(static () => !Travel.IsOnTrip, 15), DescribeState);
        WindowCenter.Instance.Open("KnapSackWin");
        player.World.RunAndWait(() =>
        {
            for (int i = 0; i < kills; i++) player.World.Get<LetterTasks>().OnNpcKilled(player.World.Heroes.Single(), lizard);
        });
        player.Play.Wait(7);
        // Shortly before he closes it, the hero has ended his last fight.
        foreach (uint id in GAMgr.Instance.GetAll().OfType<GActorNpcFight>().Select(static one => one.ServerInstID).ToArray())
            player.World.RunAndWait(() => player.World.Get<Monsters>().RemoveMonster(id));
        player.Play.Wait(1).Key(Key.Escape);
        Assert.False(player.Sees(static () => Travel.IsOnTrip || HeroControl.Instance.ControlSource == HeroControlSource.Quest, 5), DescribeState);
    });

    // The hero follows another quest. The player clicks on the first of five herbs for a letter. Afterwards the hero returns to his quest and doesn't
    // go on with the next letter.
    [Theory]
    [InlineData(true, false)]
    [InlineData(false, false)]  // he still reads what the key is for
    [InlineData(false, true)]
    public void A_hero_gathers_the_other_herbs_by_himself(bool isKeyPressed, bool hasChosenSideQuest) => Fresh.Run(() =>
    {
        const int letterId = 2016, herb = 12260, sideQuest = 2003;
        using var player = Begin(130, 120, 25, static hero =>
        {
            var letter = hero.Saved<LetterTasks.LetterRound>();
            (letter.Day, letter.Quest, letter.TargetNpc) = (Clocks.Now.Date, letterId, herb);
            PracticeWorld.Features.Quests.GetQuests(hero).Running[sideQuest] = new() { Step = 1 };
        });
        if (hasChosenSideQuest) Tasks.ContinueQuest(sideQuest);
        int followed = Tasks.FollowedQuest;
        ((IOtherSelectable)GAMgr.Instance.GetCloserNPC(Hero.Pos, herb)!).OnClick();
        player.Play.Wait(1);
        if (isKeyPressed) player.Play.Key(Key.F);
        // After his own press the player has time to gather the next herb himself.
        Assert.True(player.Sees(static () => Tasks.GetQuestState(letterId) == -1, 100), DescribeState);
        Assert.False(player.Sees(() => Tasks.FollowedQuest != followed, 8), DescribeState);
    });

    // The player gathers a single object, or he sends the hero to his quest, which needs several. Meanwhile he can open a small window.
    [Theory]
    [InlineData(false, false, false, false)]
    [InlineData(true, false, false, true)]
    [InlineData(false, true, false, true)]
    [InlineData(false, true, true, true)]
    public void While_auto_is_off_the_hero_gathers_what_the_player_asks_for(bool isAutoOn, bool isQuestPressed, bool isReading, bool gathersAll) =>
        Fresh.Run(() =>
    {
        const int quest = 1066, gathering = 2;
        using var player = Begin(150, 142, 75, static hero =>
        {
            hero.MapID = MapIds.SaltRoad;
            var quests = PracticeWorld.Features.Quests.GetQuests(hero);
            quests.Done.UnionWith(PracticeWorld.Story.QuestCatalog.Main.Where(static one => one < quest));
            quests.Running[quest] = new() { Step = gathering };
        });
        var run = PracticeWorld.Features.Quests.GetQuests(player.World.Heroes.Single()).Running[quest];
        HeroControl.Instance.IsAutoOn = isAutoOn;
        player.Play.Wait(1);
        if (isQuestPressed) Tasks.ContinueQuest(quest); else player.Play.Key(Key.F);
        Assert.True(player.Sees(static () => PrepareHandler.Instance.isPreparing, 10), DescribeState);
        if (isReading) WindowCenter.Instance.Open("CombatModeWin");
        if (isReading) player.Play.Key(Key.Tab);
        Assert.True(player.Sees(() => run.Count == 1, 10), DescribeState);
        Assert.Equal(gathersAll, player.Sees(() => run.Count > 2, 30));
    });

    [Fact]
    public void An_object_of_the_main_quest_does_not_end_a_chosen_side_quest() => Fresh.Run(static () =>
    {
        const int quest = 1066, gathering = 2, sideQuest = 2101, otherSideQuest = 2107, salt = 13111, herb = 13122;
        using var player = Begin(150, 142, 75, static hero =>
        {
            hero.MapID = MapIds.SaltRoad;
            var quests = PracticeWorld.Features.Quests.GetQuests(hero);
            quests.Done.UnionWith(PracticeWorld.Story.QuestCatalog.Main.Where(static one => one < quest));
            quests.Running[quest] = new() { Step = gathering };
            quests.Running[sideQuest] = new() { Step = 1 };
            quests.Running[otherSideQuest] = new() { Step = 1 };
        });
        Tasks.ContinueQuest(sideQuest);
        player.Play.Wait(1);
        Click(salt);
        Assert.Equal(sideQuest, Tasks.FollowedQuest);
        Assert.False(HeroControl.Instance.AreQuestsPaused);
        // The hero gathers herbs for another side quest before he returns to the chosen one.
        Click(herb);
        Click(salt);
        Assert.Equal((otherSideQuest, sideQuest), (Tasks.FollowedQuest, Tasks.ChosenQuest));

        static void Click(int npc) => ((IOtherSelectable)GAMgr.Instance.GetCloserNPC(Hero.Pos, npc)!).OnClick();
    });

    [Fact]
    public void A_hero_who_is_attacked_while_he_gathers_continues_his_quest() => Fresh.Run(static () =>
    {
        const int quest = 1066, gathering = 2, lizard = 13041;
        using var player = Begin(150, 142, 75, static hero =>
        {
            hero.MapID = MapIds.SaltRoad;
            var quests = PracticeWorld.Features.Quests.GetQuests(hero);
            quests.Done.UnionWith(PracticeWorld.Story.QuestCatalog.Main.Where(static one => one < quest));
            quests.Running[quest] = new() { Step = gathering };
            // Otherwise the lizard would sometimes win.
            var row = ServerTables<NPCConfig>.Get(lizard)!;
            row.MinAtk = row.MaxAtk = 1000;
        });
        var hero = player.World.Accounts.GetOrCreate("Ann").Hero!;
        Tasks.ContinueQuest(quest);
        Assert.True(player.Sees(static () => PrepareHandler.Instance.isPreparing, 20), DescribeState);
        player.World.RunAndWait(() =>
        {
            // A hero ignores weak hits until he has lost some health.
            var health = player.World.Get<HeroHealth>();
            health.Damage(hero, health.GetHealth(hero) / 2);
            var monsters = player.World.Get<Monsters>();
            monsters.StartFight(monsters.SpawnFor(ServerTables<NPCConfig>.Get(lizard)!, Place.Of(hero), null), hero, Clocks.ExactReal);
        });
        Assert.True(player.Sees(static () => HeroControl.Instance.ControlSource == HeroControlSource.Defence, 20), DescribeState);
        Assert.True(player.Sees(() => Tasks.TryGetTaskData(quest, out var task) && task.descIndex > gathering, 60), DescribeState);
    });

    // A player who walks out of auto-play is led back into the fight. When it begins for the first time, a notice explains how to end it.
    [Fact]
    public void Auto_play_continues_and_explains_how_to_end_it() => Fresh.Run(static () =>
    {
        using var player = Begin(128, 68, 20);
        HeroControl.Instance.BeginFight(Hero);
        Assert.True(player.Sees(static () => ScreenProbe.Texts.Any(static text => text.Text.Contains("make your hero wait")), 4), DescribeState);
        player.Play.Wait(1).Hold(Key.S, 1);
        Assert.Equal(HeroControlSource.ManualInput, HeroControl.Instance.ControlSource);
        player.Play.Wait(4);
        Assert.Equal(HeroControlSource.AutoFight, HeroControl.Instance.ControlSource);
    });

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_reconnect_ends_neither_a_trip_nor_auto_play(bool fights) => Fresh.Run(() =>
    {
        using var player = Begin(128, 68, 34);
        player.Play.Wait(1);
        if (fights) Hero.Behaviour.StartHandupAI();
        else Travel.MoveToLocalMapPosition(new(70, 90));
        player.Play.Wait(1);
        NetworkFaults.Drop(player.World);
        Assert.True(player.Sees(static () => Player.Net.netState != GameNetSystem.NetState.Connected, 10), "The line holds");
        Assert.True(player.Sees(static () => Player.Net.netState == GameNetSystem.NetState.Connected && IsInWorld, 30), "The line stays broken");
        player.Play.Wait(1);
        if (fights) Assert.Equal(HeroControlSource.AutoFight, HeroControl.Instance.ControlSource);
        else Assert.True(player.Sees(static () => Vector3.Distance(Hero.Pos with { Y = 0 }, new(70, 0, 90)) < 2, 30), "The hero never arrives: "
            + DescribeState);
    });

    // A click on the ground of a dungeon concerns only the dungeon.
    [Theory]
    [InlineData(false, false, false)]
    [InlineData(true, false, true)]  // the player has sent the hero elsewhere before
    [InlineData(false, true, true)]  // he leaves before the end
    public void Quests_are_paused_after_a_dungeon_only_if_the_player_wants_it(bool before, bool leaves, bool after) => Fresh.Run(() =>
    {
        using var player = Begin(128, 68, 90);
        if (before) HeroControl.Instance.PauseQuests(); else HeroControl.Instance.ResumeQuests();
        DungeonModel.Instance.SingleChallenge(new(MapIds.SoulsDungeon, 0));
        Assert.True(player.Sees(static () => PlayerDatas.Instance.baseData.MapID == MapIds.SoulsDungeon && IsInWorld, 60));
        player.Play.Wait(1).Click(new Vector2(560, 420)).Wait(0.3);
        if (leaves) MapRules.Current.Leave(); else DungeonModel.Instance.ExitCurrentDungeon();
        Assert.True(player.Sees(static () => PlayerDatas.Instance.baseData.MapID == MapIds.Village && IsInWorld, 60));
        player.Play.Wait(1);
        Assert.Equal(after, HeroControl.Instance.AreQuestsPaused);
    });

    [Fact]
    public void A_quest_does_not_lead_the_hero_away_from_a_boss_to_whom_he_went_from_a_dungeon() => Fresh.Run(static () =>
    {
        using var player = Begin(128, 68, 90);
        DungeonModel.Instance.SingleChallenge(new(MapIds.SoulsDungeon, 0));
        Assert.True(player.Sees(static () => PlayerDatas.Instance.baseData.MapID == MapIds.SoulsDungeon && IsInWorld, 60));
        HeroControl.Instance.ResumeQuests();
        MapTransferUtility.Instance.MoveToNPC(WorldBossConfig.GetValues()[0].NPCID, 0, false);
        Assert.True(player.Sees(static () => PlayerDatas.Instance.baseData.MapID == MapIds.BambooPass && IsInWorld, 60));
        player.Play.Wait(1);
        Assert.True(HeroControl.Instance.AreQuestsPaused);
    });

    // The hero is about to set out for his quest when the player enters a dungeon.
    [Fact]
    public void A_quest_does_not_stop_a_fight_in_a_dungeon() => Fresh.Run(static () =>
    {
        using var player = Begin(128, 68, 90);
        Tasks.ContinueQuest(Tasks.currentMission);
        DungeonModel.Instance.SingleChallenge(new(MapIds.SoulsDungeon, 0));
        Assert.True(player.Sees(static () => PlayerDatas.Instance.baseData.MapID == MapIds.SoulsDungeon && IsInWorld, 60));
        Hero.Behaviour.StartHandupAI();
        player.Play.Wait(2);
        Assert.True(HeroControl.IsAutoFighting(Hero));
    });

    [Fact]
    public void A_paid_flight_to_a_quest_does_not_pause_quests() => Fresh.Run(static () =>
    {
        using var player = Begin(128, 68, 34);
        player.World.RunAndWait(() => player.World.Get<Wallet>().Add(player.World.Heroes.First(), Money.BoundDiamonds, 100));
        player.Play.Wait(1);
        HeroControl.Instance.PauseQuests();
        PlayerMainDate.Instance.FlyShoseTaskID = Tasks.currentMission;
        FlyShoseConfirmwin.useEnvironment = FlyShoseConfirmwin.UseEnvironment.Task;
        WindowCenter.Instance.Open<FlyShoseConfirmwin>();
        player.Play.Wait(1).Click("m_OKButton");
        Assert.False(HeroControl.Instance.AreQuestsPaused, DescribeState);
    });

    [Fact]
    public void A_cancelled_flight_does_not_turn_off_the_question_about_its_price() => Fresh.Run(static () =>
    {
        using var player = Begin(128, 68, 60);
        player.World.RunAndWait(() => player.World.Get<Wallet>().Add(player.World.Heroes.First(), Money.BoundDiamonds, 100));
        player.Play.Wait(1);
        for (int i = 0; i < 2; i++)
        {
            player.Play.Click("m_DeliveryButton");
            Assert.True(player.Sees(static () => UITestDriver.CanClick("m_Toggle"), 3), "The hero flies without a question");
            player.Play.Click("m_Toggle").Click("m_Cancel").Wait(1);
        }
    });

    // A trip that can't be made must end at once, because quests and fights wait for its end.
    [Fact]
    public void A_trip_that_cannot_be_made_ends() => Fresh.Run(static () =>
    {
        const int onLockedMap = 10401;
        using var player = Begin(128, 68, 2);
        HeroControl.Instance.PauseQuests();
        player.Play.Wait(1);
        Travel.MoveToNPC(onLockedMap, 0, false);
        Assert.True(player.Sees(static () => HeroControl.Instance.ControlSource == HeroControlSource.Nobody, 3), DescribeState);
        Travel.MoveToLocalMapPosition(new(-500, -500));
        Assert.Equal(HeroControlSource.PlayerOrder, HeroControl.Instance.ControlSource);
        Assert.True(player.Sees(static () => HeroControl.Instance.ControlSource == HeroControlSource.Nobody, 5), DescribeState);
    });

    // Only the player's own steps count. A jump that follows isn't one of them.
    [Fact]
    public void A_step_during_a_jump_does_not_pause_quests() => Fresh.Run(static () =>
    {
        using var player = BeginTripWithJump(216, 70);
        Assert.True(player.Sees(static () => GA_Hero.s_Flying, 20), DescribeState);
        player.Play.Wait(1).Hold(Key.W, 0.3);
        Assert.True(player.Sees(static () => !GA_Hero.s_Flying, 10), DescribeState);
        player.Play.Wait(0.5);
        Assert.False(HeroControl.Instance.AreQuestsPaused, DescribeState);
    });

    // Otherwise the hero would run on the spot.
    [Fact]
    public void A_hero_on_his_way_to_a_jump_stands_still_during_a_guide() => Fresh.Run(static () =>
    {
        const int guide = 29;
        using var player = BeginTripWithJump(180, 90);
        Assert.True(player.Sees(static () => Travel.PlaceOfTrip is not null && Hero.State == E_ActorState.AutoRun), DescribeState);
        NewBieCenter.Instance.StartNewBieGuide(guide);
        player.Play.Wait(0.5);
        Assert.Equal(MachineAsset.Hash("Idle_0"), Hero.Animator!.Current.Hash);
        NewBieCenter.Instance.FinishNewBieGuide(guide);
        Assert.True(player.Sees(static () => GA_Hero.s_Flying), DescribeState);
    });

    // The monster stands in a peaceful area, where the attack must end.
    [Fact]
    public void A_hero_continues_his_quest_after_an_attack() => Fresh.Run(static () =>
    {
        const int fox = 13042;
        using var player = Begin(240, 120, 160, static hero => hero.MapID = MapIds.SaltRoad);
        uint id = 0;
        player.World.RunAndWait(() =>
            id = player.World.Get<Monsters>().SpawnFor(ServerTables<NPCConfig>.Get(fox)!, new(MapIds.SaltRoad, 282, 90), null).ID);
        Assert.True(player.Sees(() => GAMgr.Instance.GetBySID(id) is not null, 5));
        Hero.SelectTarget = GAMgr.Instance.GetBySID(id);
        player.Play.Key(Key.Space);
        Assert.Equal(HeroControlSource.PlayerOrder, HeroControl.Instance.ControlSource);
        Assert.True(player.Sees(static () => HeroControl.Instance.ControlSource == HeroControlSource.Quest, 60), DescribeState);
    });

    [Fact]
    public void A_hero_who_has_used_a_skill_on_his_way_walks_on() => Fresh.Run(static () =>
    {
        using var player = Begin(128, 68, 20);
        var goal = new Vector3(70, 0, 60);
        Hero.MoveToPosition(goal, 0, false);
        // The end of a skill leaves the hero in this state.
        Hero.State = E_ActorState.Idle;
        Hero.MoveToPosition(goal, 0, false);
        Assert.Equal(E_ActorState.AutoRun, Hero.State);
    });

    [Fact]
    public void Interrupted_trips_do_not_count_against_the_next_one() => Fresh.Run(static () =>
    {
        using var player = Begin(128, 68, 20);
        player.Play.Wait(1);
        for (int trip = 0; trip < 4; trip++)
        {
            Travel.MoveToLocalMapPosition(new(70, 90));
            player.Play.Run();
            Hero.StopPathFind();
            Assert.True(player.Sees(static () => Hero.State == E_ActorState.AutoRun, 2), $"Trip {trip} ends: {DescribeState}");
        }
    });

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_trip_continues_after_a_defence_unless_the_player_has_steered(bool steers) => Fresh.Run(() =>
    {
        using var player = Begin(128, 68, 20);
        player.Play.Wait(1);
        Travel.MoveToLocalMapPosition(new(70, 90));
        player.Play.Wait(1);
        HeroControl.Instance.Defend(Hero);
        Assert.Equal(HeroControlSource.Defence, HeroControl.Instance.ControlSource);
        if (steers) player.Play.Hold(Key.W, 0.5);
        Assert.True(player.Sees(static () => HeroControl.Instance.ControlSource is not (HeroControlSource.Defence or HeroControlSource.ManualInput),
            20), DescribeState);
        Assert.Equal(!steers, player.Sees(static () => Vector3.Distance(Hero.Pos with { Y = 0 }, new(70, 0, 90)) < 2, 20));
    });

    // The hero walks when he is on the line that the player has chosen. The server doesn't know line 9.
    [Theory]
    [InlineData(1, false, true)]
    [InlineData(1, false, true, true)]
    [InlineData(9, false, false)]
    [InlineData(1, true, false)]
    public void A_hero_walks_only_after_the_requested_change_of_line(byte line, bool hasOtherOrder, bool walks, bool isAttacked = false)
        => Fresh.Run(() =>
    {
        using var player = Begin(128, 68, 20);
        HeroControl.Instance.PauseQuests();
        player.Play.Wait(1);
        HrefAnalysis.ExcuteHrefEvent($"<a>to Ben|findplayer=1 mapid={MapIds.Village} line={line} x=140 y=140</a>", 0, true);
        player.Play.Wait(0.5);
        if (hasOtherOrder) Travel.MoveToLocalMapPosition(new(64, 36));
        if (isAttacked) HeroControl.Instance.Defend(Hero);
        // The hero arrives on the same map again.
        if (!walks && !hasOtherOrder) MapModel.Instance.RequestSelectedLine(2);
        Assert.Equal(walks, player.Sees(static () => Travel.PlaceOfTrip == new Vector3(70, 0, 70), 3));
    });

    // The player clicks on the ground while he still steers. The hero must not run past that place.
    [Fact]
    public void A_hero_who_was_sent_somewhere_during_steering_goes_there_afterwards() => Fresh.Run(static () =>
    {
        using var player = Begin(128, 68, 20);
        HeroControl.Instance.PauseQuests();
        var goal = new Vector3(70, 0, 40);
        InputFeed.KeyDown(Key.W);
        player.Play.Wait(0.3);
        Travel.WalkTo(Hero, goal);
        player.Play.Wait(0.3);
        InputFeed.KeyUp(Key.W);
        Assert.True(player.Sees(() => Vector3.Distance(Hero.Pos with { Y = 0 }, goal) < 1, 8), DescribeState);
    });

    // The entrance of a boss and a lesson both interrupt the hero, and let him continue his own automatic fight afterwards.
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_interrupted_defence_does_not_become_auto_play(bool byBoss) => Fresh.Run(() =>
    {
        const int lesson = 12, boss = 14001;
        using var player = Begin(84, 190, 40, static hero => hero.MapID = MapIds.LanternMarsh);
        HeroControl.Instance.Defend(Hero);
        Assert.Equal(HeroControlSource.Defence, HeroControl.Instance.ControlSource);
        if (byBoss) BossShowModel.Instance.Start(MapIds.LanternMarsh, boss);
        else
        {
            NewBieCenter.Instance.StartNewBieGuide(lesson);
            player.Play.Wait(1);
            NewBieCenter.Instance.FinishNewBieGuide(lesson);
        }
        Assert.True(player.Sees(static () => !BossShowModel.BossShowing, 10));
        Assert.False(player.Sees(static () => HeroControl.Instance.ControlSource == HeroControlSource.AutoFight, 3), DescribeState);
    });

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void After_the_entrance_of_a_boss_the_hero_fights_only_if_auto_is_on(bool isOn) => Fresh.Run(() =>
    {
        using var player = Begin(84, 190, 40, static hero => hero.MapID = MapIds.LanternMarsh);
        HeroControl.Instance.IsAutoOn = isOn;
        player.Play.Key(Key.Shift);
        Hero.Behaviour.StartHandupAI();
        BossShowModel.Instance.Start(MapIds.LanternMarsh, 14001);
        Assert.True(player.Sees(static () => !BossShowModel.BossShowing, 10));
        Assert.Equal(isOn, player.Sees(static () => HeroControl.Instance.ControlSource == HeroControlSource.AutoFight, 3));
    });

    // The name hangs above the drop, so the ground behind it is farther away.
    [Fact]
    public void A_click_on_the_name_of_a_drop_picks_it_up() => Fresh.Run(static () =>
    {
        const int fang = 3004;
        using var player = Begin(128, 78, 12);
        HeroControl.Instance.PauseQuests();
        var owner = player.World.Heroes.Single();
        player.World.RunAndWait(() => player.World.Get<GroundItems>().Drop(owner, fang, 1, PracticeWorld.Place.Of(owner) with { X = owner.X - 10 }));
        Assert.True(player.Sees(static () => UITestDriver.Find("Moon Fang") is not null, 5));
        player.Play.Wait(1);
        var name = UITestDriver.Find("Moon Fang")!.At.Position;
        player.Play.Click(ScreenSpace.FromPlane(new(name.X, name.Y)));
        Assert.True(player.Sees(() => Packs.Count(owner, fang) == 1, 10), DescribeState);
    });

    const int MoonFang = 3004;

    /// <summary>Begins with a hero who stands some steps beside a drop.</summary>
    /// <param name="addNearby">Adds what else is at the place of the drop.</param>
    static Player BeginBesideDrop(Action<PracticeServer, PracticeWorld.Place> addNearby, Action<PracticeWorld.Hero>? prepare = null)
    {
        var player = Begin(128, 78, 12, prepare);
        HeroControl.Instance.PauseQuests();
        player.World.RunAndWait(() =>
        {
            var owner = player.World.Heroes.Single();
            var place = PracticeWorld.Place.Of(owner) with { X = owner.X - 10 };
            player.World.Get<GroundItems>().Drop(owner, MoonFang, 1, place);
            addNearby(player.World, place);
        });
        Assert.True(player.Sees(static () => UITestDriver.Find("Moon Fang") is not null, 5));
        player.Play.Wait(1);
        return player;
    }

    // Icons are drawn above all actors. A monster that ran past was selected, and the hero stayed where he was.
    [Fact]
    public void A_click_on_the_icon_of_a_drop_counts_for_it_although_a_monster_stands_there() => Fresh.Run(static () =>
    {
        using var player = BeginBesideDrop(static (world, place) =>
        {
            var wolf = world.Get<Monsters>().SpawnFor(ServerTables<NPCConfig>.Get(WolfId)!, place, null);
            wolf.NextMoveAt = wolf.NextAttackAt = double.MaxValue;
        });
        var owner = player.World.Heroes.Single();
        var icon = UITestDriver.Find("Moon Fang")!.FindAbove<DropItem>()!.At.Position;
        var click = ScreenSpace.FromPlane(new(icon.X, icon.Y + 11));
        Assert.NotNull(Pointer.FindInWorld!(click));
        player.Play.Click(click);
        Assert.True(player.Sees(() => Packs.Count(owner, MoonFang) == 1, 10), DescribeState);
    });

    // The player clicks on a drop while the hero still uses a skill.
    [Fact]
    public void A_click_on_a_drop_during_an_attack_counts() => Fresh.Run(static () =>
    {
        using var player = BeginBesideDrop(static (_, _) => { });
        var owner = player.World.Heroes.Single();
        player.Play.Key(Key.Space);
        Assert.True(player.Sees(static () => Hero.State == E_ActorState.CommonAtk, 5), DescribeState);
        var icon = UITestDriver.Find("Moon Fang")!.FindAbove<DropItem>()!.At.Position;
        player.Play.Click(ScreenSpace.FromPlane(new(icon.X, icon.Y + 11)));
        Assert.True(player.Sees(() => Packs.Count(owner, MoonFang) == 1, 10), DescribeState);
    });

    // A boar was pushed into the safe area by each hit, or the hero leapt into it. He could no longer attack, and the boar went home and was healed.
    [Theory]
    [InlineData(12000)]  // the hero leaps
    [InlineData(19000)]  // the boar is pushed
    public void A_fight_stays_outside_a_peaceful_area(int skill) => Fresh.Run(() =>
    {
        const int boar = 12101;
        using var player = Begin(190, 68, 12, static hero => hero.MapID = MapIds.BambooPass);
        HeroControl.Instance.PauseQuests();
        ServerTables<NPCConfig>.Get(boar)!.DHP = int.MaxValue;
        player.World.RunAndWait(() =>
        {
            var monster = player.World.Get<Monsters>().SpawnFor(ServerTables<NPCConfig>.Get(boar)!, new(MapIds.BambooPass, 190, 61), null);
            monster.NextMoveAt = monster.NextAttackAt = double.MaxValue;
        });
        Assert.True(player.Sees(static () => GAMgr.Instance.GetCloserNPC(Hero.Pos, boar)?.Pos.Z < 32, 5));
        var target = GAMgr.Instance.GetCloserNPC(Hero.Pos, boar)!;
        for (int i = 0; i < 8; i++)
        {
            (Hero.SelectTarget, Hero.Forward) = (target, MathUtility.ForwardXZ(target.Pos, Hero.Pos));
            Hero.CastSkill(skill);
            Assert.False(player.Sees(() => MapArea.IsPeacefulAt(target.Pos) || MapArea.IsInMapArea(Hero.CurMapArea, GA_Hero.PeacefulAreas), 2),
                $"{i}, boar at {target.Pos}, {DescribeState}");
        }
    });

    // Without an animation machine a monster slides over the ground, and its attacks are never shown.
    [Fact]
    public void Monsters_are_animated_after_a_return_to_their_map() => Fresh.Run(static () =>
    {
        using var player = Begin(128, 68, 20);
        HeroControl.Instance.PauseQuests();
        foreach (var (map, x, y) in new[] { (MapIds.BambooPass, 180, 44), (MapIds.Village, 128, 68) })
        {
            MapTransferUtility.Send_WorldTransfer(map, new(x, 0, y), MapTransferType.WorldTransport, 255, 0);
            Assert.True(player.Sees(() => PlayerDatas.Instance.baseData.MapID == map && IsInWorld, 40));
            player.Play.Wait(3);
        }
        var monsters = GAMgr.Instance.GetGroupList(E_ActorGroup.Enemy)!.Where(static monster => monster.Animator is not null).ToArray();
        Assert.NotEmpty(monsters);
        Assert.Empty(monsters.Where(static monster => monster.Animator!.Asset is null).Select(static monster => monster.Body!.Name).Distinct());
    });
}
