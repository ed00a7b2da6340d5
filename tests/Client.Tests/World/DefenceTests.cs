using Vexal.UI;

namespace Client.Tests.World;

/// <summary>An idle hero who is attacked defends himself, and nothing more.</summary>
public class DefenceTests
{
    const uint Boar = TestClient.Wolf + 1;

    static HeroControl Control => HeroControl.Instance;
    static GA_Hero Hero => TestClient.Data.hero!;

    static void Begin()
    {
        DTC0403_tagPlayerLoginLoadOK.finishedLogin = true;
        TestClient.Begin().Pos = new(50, 0, 50);
        WalkMap.Open(new(0, 0, 100, 100));
        foreach (uint id in (uint[])[TestClient.Wolf, Boar]) TestClient.Show(id)!.Pos = new(51, 0, 50);
        // More than 60 seconds after the player's last input the hero would fight by himself.
        HangUpSetModel.Instance.hangUpSetDict = new() { [HangUpSetModel.HangUpAutoBoolType.isAutoHangUp] = false };
        Control.IsAutoOn = true;
        TestClient.RunFor(1);
    }

    static void Attack(uint attacker, uint damage = 150) => TestClient.Receive(new H0602_tagObjBaseAttack
    {
        AttackerID = attacker, ObjID = TestClient.Ann, ObjType = (byte)GameObjType.gotPlayer, AttackType = (byte)HurtAttackType.Normal,
        Value = damage, RemainHP = 800,
    });

    static void Kill(uint enemy) => TestClient.Receive(new H0608_tagNPCDie { ObjID = enemy });

    static string Leader => $"{Control.ControlSource} {Hero.SelectTarget?.ServerInstID}".Trim();

    [Fact]
    public void A_defence_ends_with_the_last_attacker() => Fresh.Run(static () =>
    {
        Begin();
        Attack(TestClient.Wolf);
        Attack(Boar, damage: 1);
        TestClient.RunFor(1);
        Assert.Equal($"Defence {TestClient.Wolf}", Leader);
        Kill(TestClient.Wolf);
        TestClient.RunFor(3);
        Assert.Equal($"Defence {Boar}", Leader);
        Kill(Boar);
        TestClient.RunFor(3);
        Assert.Equal(HeroControlSource.Nobody, Control.ControlSource);
    });

    [Fact]
    public void A_hero_does_not_defend_himself_while_auto_is_off() => Fresh.Run(static () =>
    {
        Begin();
        Control.IsAutoOn = false;
        TestClient.RunFor(6);
        Attack(TestClient.Wolf);
        Assert.False(Hero.aiHandler.IsAuto());
    });

    // An enemy who has run home or is lost out of sight doesn't attack any more.
    [Fact]
    public void A_defence_ends_when_nobody_attacks_any_more() => Fresh.Run(static () =>
    {
        Begin();
        Attack(TestClient.Wolf);
        TestClient.RunFor(5);
        Assert.Equal(HeroControlSource.Defence, Control.ControlSource);
        TestClient.RunFor(6);
        Assert.Equal(HeroControlSource.Nobody, Control.ControlSource);
    });

    [Fact]
    public void Auto_fight_that_the_player_starts_during_a_defence_stays_on() => Fresh.Run(static () =>
    {
        Begin();
        Attack(TestClient.Wolf);
        Hero.Behaviour.StartHandupAI();
        Kill(TestClient.Wolf);
        TestClient.RunFor(3);
        Assert.Equal(HeroControlSource.AutoFight, Control.ControlSource);
    });

    // The attacker is dead before the hero has reached the monster that the player has chosen.
    [Fact]
    public void An_attack_that_the_player_orders_during_a_defence_goes_on() => Fresh.Run(static () =>
    {
        Begin();
        var boar = (GActorNpcFight)GAMgr.Instance.GetBySID(Boar)!;
        boar.Pos = new(57, 0, 50);
        Attack(TestClient.Wolf);
        TestClient.RunFor(1);
        Kill(TestClient.Wolf);
        bool isHelpOn = true;
        HeroBehaviour.OnStopHandupAI += () => isHelpOn = false;
        for (int clicks = 0; clicks < 2; clicks++) Hero.Attack(boar);
        TestClient.RunFor(3);
        Assert.Equal(($"PlayerOrder {Boar}", false), (Leader, isHelpOn));
    });

    // Between two blows the hero is idle for a moment.
    [Theory]
    [InlineData(false)]
    [InlineData(true)]  // the player has chosen the boar while the hero was attacking a monster that is gone now
    public void A_hard_hit_does_not_replace_an_attack_that_the_player_has_ordered(bool isSecondTarget) => Fresh.Run(() =>
    {
        Begin();
        var boar = (GActorNpcFight)GAMgr.Instance.GetBySID(Boar)!;
        var first = isSecondTarget ? (GActorNpcFight)TestClient.Show(Boar + 1)! : boar;
        for (int clicks = 0; clicks < 2; clicks++) Hero.Attack(first);
        if (isSecondTarget)
        {
            Hero.aiHandler.Update();
            Hero.Attack(boar);
            GAMgr.Instance.Release(first);
        }
        Attack(TestClient.Wolf);
        Assert.Equal($"PlayerOrder {Boar}", Leader);
    });

    [Fact]
    public void A_trip_continues_after_a_defence() => Fresh.Run(static () =>
    {
        Begin();
        MapTransferUtility.Instance.MoveToLocalMapPosition(new(80, 50));
        var trip = Control.Order;
        // A hit has stopped the hero.
        Hero.State = E_ActorState.Idle;
        Attack(TestClient.Wolf);
        Assert.Equal(HeroControlSource.Defence, Control.ControlSource);
        Kill(TestClient.Wolf);
        TestClient.RunFor(2);
        Assert.Equal((HeroControlSource.PlayerOrder, trip), (Control.ControlSource, Control.Order));
    });

    // In a dungeon the hero fights on, and may end it minutes later.
    [Fact]
    public void A_trip_does_not_continue_after_a_fight_in_a_dungeon() => Fresh.Run(static () =>
    {
        Begin();
        TestClient.Data.baseData.MapID = MapIds.SoulsDungeon;
        MapTransferUtility.Instance.MoveToLocalMapPosition(new(80, 50));
        Hero.State = E_ActorState.Idle;
        Attack(TestClient.Wolf);
        Assert.Equal(HeroControlSource.AutoFight, Control.ControlSource);
        Hero.Behaviour.StopHandupAI(true);
        Assert.Equal(HeroControlSource.Nobody, Control.ControlSource);
    });

    // The player presses the button for auto-fight during a guide, and ends it minutes later.
    [Fact]
    public void A_trip_does_not_continue_after_auto_fight_that_was_started_during_a_guide() => Fresh.Run(static () =>
    {
        Begin();
        MapTransferUtility.Instance.MoveToLocalMapPosition(new(80, 50));
        NewBieCenter.Instance.currentGuide = 1;
        TestClient.RunFor(1);
        Hero.Behaviour.StartHandupAI();
        NewBieCenter.Instance.currentGuide = 0;
        Hero.Behaviour.StopHandupAI();
        Assert.Equal(HeroControlSource.Nobody, Control.ControlSource);
    });

    // The player has only marked somebody when a wolf attacks.
    [Theory]
    [InlineData(Boar, 0)]
    [InlineData(TestClient.Ben, TestClient.Ben)]
    [InlineData(TestClient.Wolf, TestClient.Wolf)]
    public void A_defence_is_not_an_attack_on_a_marked_monster(uint marked, uint stays) => Fresh.Run(() =>
    {
        Begin();
        TestClient.ShowBen();
        Hero.LockTarget = GAMgr.Instance.GetBySID(marked);
        var wolf = (GActorFight)GAMgr.Instance.GetBySID(TestClient.Wolf)!;
        // The hero can't reach the wolf.
        wolf.Pos = new(150, 0, 50);
        Control.Defend(Hero, wolf);
        Assert.Equal(stays, Hero.LockTarget?.ServerInstID ?? 0);
    });

    // On some maps an idle hero must begin to fight after six seconds, even if he flinches meanwhile.
    [Fact]
    public void Weak_hits_do_not_keep_a_hero_from_fighting() => Fresh.Run(static () =>
    {
        Begin();
        GA_Hero.forceAutoFight = true;
        for (int i = 0; i < 3; i++)
        {
            Hero.Hurt();
            TestClient.RunFor(3);
        }
        Assert.Equal(HeroControlSource.AutoFight, Control.ControlSource);
    });
}
