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
        TestClient.RunFor(1);
    }

    static void Attack(uint attacker, uint damage = 150) => TestClient.Receive(new H0602_tagObjBaseAttack
    {
        AttackerID = attacker, ObjID = TestClient.Ann, ObjType = (byte)GameObjType.gotPlayer, AttackType = (byte)HurtAttackType.Normal,
        Value = damage, RemainHP = 800,
    });

    static void Kill(uint enemy) => TestClient.Receive(new H0608_tagNPCDie { ObjID = enemy });

    static string Leader => $"{Control.Leader} {Hero.SelectTarget?.ServerInstID}".Trim();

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
        Assert.Equal(HeroLeader.Nobody, Control.Leader);
    });

    // An enemy who has run home or is lost out of sight doesn't attack any more.
    [Fact]
    public void A_defence_ends_when_nobody_attacks_any_more() => Fresh.Run(static () =>
    {
        Begin();
        Attack(TestClient.Wolf);
        TestClient.RunFor(5);
        Assert.Equal(HeroLeader.Defence, Control.Leader);
        TestClient.RunFor(6);
        Assert.Equal(HeroLeader.Nobody, Control.Leader);
    });

    [Fact]
    public void Auto_fight_that_the_player_starts_during_a_defence_stays_on() => Fresh.Run(static () =>
    {
        Begin();
        Attack(TestClient.Wolf);
        Hero.Behaviour.StartHandupAI();
        Kill(TestClient.Wolf);
        TestClient.RunFor(3);
        Assert.Equal(HeroLeader.AutoFight, Control.Leader);
    });

    [Fact]
    public void A_trip_continues_after_a_defence() => Fresh.Run(static () =>
    {
        Begin();
        MapTransferUtility.Instance.MoveToLocalMapPosition(new(80, 50));
        var trip = MapTransferUtility.Instance.CurrentTrip;
        // A hit has stopped the hero.
        Hero.State = E_ActorState.Idle;
        Attack(TestClient.Wolf);
        Assert.Equal(HeroLeader.Defence, Control.Leader);
        Kill(TestClient.Wolf);
        TestClient.RunFor(2);
        Assert.Equal((HeroLeader.Player, trip), (Control.Leader, MapTransferUtility.Instance.CurrentTrip));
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
        Assert.Equal(HeroLeader.AutoFight, Control.Leader);
    });
}
