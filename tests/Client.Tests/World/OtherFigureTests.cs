using Code = PlayerDataType;

namespace Client.Tests.World;

/// <summary>The figures around the hero, and how the server's records change them.</summary>
public class OtherFigureTests
{
    [Fact]
    public void Every_kind_of_NPC_gets_its_figure_class() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        var row = NPCConfig.Get(TestClient.GreyWolf)!;
        string Appear(int kind, int country = 0, int boss = 0)
        {
            (row.NPCType, row.Country, row.IsBoss) = (kind, country, boss);
            var actor = TestClient.Show(TestClient.Wolf);
            if (actor is not null) TestClient.Receive(new H0407_tagNPCDisappear { NPCID = [TestClient.Wolf] });
            Assert.Null(GAMgr.Instance.GetBySID(TestClient.Wolf));
            return actor is null ? "-" : $"{actor.GetType().Name[6..]} {actor.Group}";
        }

        Assert.Equal("Func FuncNpc", Appear(0));
        Assert.Equal("FightNorm Enemy", Appear(2));
        Assert.Equal("FightNorm User", Appear(3, country: 1, boss: 2));
        Assert.Equal("FightBoss Enemy", Appear(18, boss: 2));
        Assert.Equal("FightVirtualPlayer User", Appear(8));
        Assert.Equal("Collect Collect", Appear(14));
        Assert.Equal("TouchKilled Collect", Appear(17));
        Assert.Equal("FightSgzcZZ Player", Appear(21));
        Assert.Equal("--", Appear(23) + Appear(50));
    });

    [Fact]
    public void Summons_and_pets_belong_to_their_owner() => Fresh.Run(static () =>
    {
        var hero = TestClient.Begin();
        void Summon(uint id, uint master) =>
            TestClient.Receive(new H0408_tagPlayerSummonNPCAppear { ObjID = id, PlayerID = master, NPCID = TestClient.GreyWolf });
        void Pet(uint master) => TestClient.Receive(new H0435_tagPetAppear { PetID = 71, PlayerID = master, NPCID = TestClient.GreyWolf });
        Summon(200, TestClient.Ann);
        Summon(201, 55);
        Pet(TestClient.Ann);
        var first = GAMgr.Instance.GetBySID(71);
        Assert.Equal("User Neutral User 71",
            $"{GAMgr.Instance.GetBySID(200)!.Group} {GAMgr.Instance.GetBySID(201)!.Group} {first!.Group} {hero.petSid}");
        Pet(55);
        Assert.Equal((E_ActorGroup.Neutral, 71u, 71u), (GAMgr.Instance.GetBySID(71)!.Group, GAMgr.Instance.GetBySID(71)!.ClientInstID, hero.petSid));
        hero.SelectTarget = GAMgr.Instance.GetBySID(200);
        TestClient.Receive(new H0407_tagNPCDisappear { NPCID = [71, 200, 999] });
        Assert.Equal((0u, null, null), (hero.petSid, hero.SelectTarget, GAMgr.Instance.GetBySID(71)));
    });

    // While the hero is on the cross-server, that server sends the values of fights and the main server all others.
    [Fact]
    public void Each_server_changes_only_its_own_values() => Fresh.Run(static () =>
    {
        var hero = TestClient.Begin();
        string Hero(Code what, uint value, ServerType from)
        {
            TestClient.Receive(new H0418_tagObjInfoRefresh { ObjID = TestClient.Ann, RefreshType = (byte)what, Value = value }, from);
            return $"{hero.ActorInfo.RealHp} {TestClient.Data.baseData.HP} {TestClient.Data.baseData.LV}";
        }

        Assert.Equal("500 500 0", Hero(Code.HP, 500, ServerType.Main));
        Assert.Equal("500 500 0", Hero(Code.LV, 9, ServerType.CrossSever));
        TestClient.Data.baseData.CrossServerFlag = 3;
        Assert.Equal("500 500 0", Hero(Code.HP, 400, ServerType.Main));
        Assert.Equal("300 300 0", Hero(Code.HP, 300, ServerType.CrossSever));
        Assert.Equal("300 300 9", Hero(Code.LV, 9, ServerType.Main));
        Assert.Equal(Constants.Special_Hide_Position, TestClient.Show(TestClient.Wolf)!.Pos);
        Assert.Equal(new(10, 0, 15), TestClient.Show(TestClient.Wolf + 1, from: ServerType.CrossSever)!.Pos);
    });

    [Fact]
    public void Values_of_other_figures_follow_the_server() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        var wolf = TestClient.Show(TestClient.Wolf)!;
        var ben = TestClient.ShowBen();
        void Set(uint id, Code what, uint value) =>
            TestClient.Receive(new H0418_tagObjInfoRefresh { ObjID = id, RefreshType = (byte)what, Value = value });

        Assert.Equal(2, wolf.ActorInfo.moveSpeed);
        Set(TestClient.Wolf, Code.Speed, 100);
        Set(TestClient.Wolf, Code.Speed, 0);
        TestClient.Receive(new H0501_tagObjMove { ObjID = TestClient.Wolf, DestPosX = 20, DestPosY = 30 });
        Assert.Equal(5, wolf.ActorInfo.moveSpeed);
        Set(TestClient.Wolf, Code.MaxHP, 300);
        Set(TestClient.Wolf, Code.HP, 250);
        Assert.Equal((250ul, 300ul, 0u), (wolf.ActorInfo.RealHp, wolf.ActorInfo.RealMaxHp, wolf.ActorInfo.SyncServerHpEx));
        TestClient.Receive(new H0440_tagObjInfoRefreshEx { ObjID = TestClient.Wolf, RefreshType = (byte)Code.HP, Value = 5, ValueEx = 3 });
        Assert.Equal(300000005ul, wolf.ActorInfo.RealHp);
        // Whatever the difference, the health is the one that the server sends.
        TestClient.Receive(new H0423_tagObjPropertyRefreshView { ObjID = TestClient.Wolf, AttackType = 4, DiffValue = 5, HP = 7,
            SrcObjID = TestClient.Ann });
        Assert.Equal(7ul, wolf.ActorInfo.RealHp);
        TestClient.Receive(new H0423_tagObjPropertyRefreshView { ObjID = TestClient.Wolf, AttackType = 2, DiffValue = 13, HP = 20 });
        Assert.Equal(20ul, wolf.ActorInfo.RealHp);

        Set(TestClient.Ben, Code.TeamID, 30);
        Set(TestClient.Ben, Code.RealmLevel, 4);
        TestClient.Receive(new H0436_tagPlayerFamilyNameRefresh { PlayerID = TestClient.Ben, FamilyName = "Reed" });
        Assert.Equal((30u, 4u, "Reed"), (ben.ActorInfo.teamID, ben.ActorInfo.realm, ben.ActorInfo.familyName));
    });

    // Only the last target counts. A figure that visited every target in turn would be far behind.
    [Fact]
    public void A_figure_with_a_new_target_turns_at_once() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        WalkMap.Open(new(0, 0, 100, 100));
        var ben = TestClient.ShowBen();
        foreach (ushort x in (ushort[])[160, 40])
        {
            TestClient.Receive(new H0501_tagObjMove { ObjID = TestClient.Ben, Speed = 100, DestPosX = x, DestPosY = 60 });
            TestClient.RunFor(0.2);
            Assert.Equal(x / 2, MathF.Round(ben.DestPos.X));
        }
    });

    // A boss has leaped into a hill on the client, and walks home on the server.
    [Fact]
    public void A_monster_far_from_its_place_on_the_server_is_put_there() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        WalkMap.Open(new(0, 0, 100, 100));
        var wolf = TestClient.Show(TestClient.Wolf)!;
        wolf.Pos = new(130, 0, 50);
        TestClient.Receive(new H0501_tagObjMove
        {
            ObjID = TestClient.Wolf, Speed = 100, StartPosX = 100, StartPosY = 60, DestPosX = 120, DestPosY = 60,
        });
        Assert.Equal((50, 30), (wolf.Pos.X, wolf.Pos.Z));
    });

    // The server doesn't know the walls. A monster inside one could not be reached by the hero.
    [Fact]
    public void A_monster_that_leaps_into_a_wall_lands_beside_it() => Fresh.Run(static () =>
    {
        const int leap = 10117;
        TestClient.Begin();
        WalkMap.Open(new(0, 0, 100, 100));
        var wolf = TestClient.Show(TestClient.Wolf)!;
        TestClient.Receive(new HB404_tagMCNPCSkillWarn { ObjID = TestClient.Wolf, SkillID = leap, WarnPosList = [new() { PosX = 206, PosY = 100 }] });
        TestClient.Receive(new H0614_tagUseSkillPos
        {
            ObjID = TestClient.Wolf, ObjType = (byte)GameObjType.gotNPC, SkillID = leap, PosX = 206, PosY = 100,
        });
        Assert.InRange(wolf.Pos.X, 98, 100);
    });

    [Fact]
    public void Small_position_corrections_are_ignored() => Fresh.Run(static () =>
    {
        var hero = TestClient.Begin();
        var ben = TestClient.ShowBen();
        int told = 0;
        DTC0429_tagObjResetPos.ResetPlayerPosEvent += _ => told++;
        void Reset(uint id, ushort x) => TestClient.Receive(new H0429_tagObjResetPos { ObjID = id, PosX = x, PosY = 100 });

        ben.Run();
        Reset(TestClient.Ben, 0);
        Assert.Equal(GAStaticDefine.Act_Idle, ben.NextAction);
        Reset(TestClient.Ann, 100);
        hero.SelectTarget = ben;
        Reset(TestClient.Ann, 101);
        Assert.Equal((new(50, 0, 50), null, new(101, 0, 100)), (hero.Pos, hero.SelectTarget, GA_Hero.recordServerPos));
        TestClient.Receive(new H0411_tagPlayerSit { PlayerID = TestClient.Ben });
        Reset(TestClient.Ben, 200);
        Assert.Equal((new Vector3(100, 0, 50), GAStaticDefine.Act_Dazuo, 4), (ben.Pos, ben.NextAction, told));
        TestClient.Receive(new H0411_tagPlayerSit { PlayerID = TestClient.Ben, Type = 1 });
        Assert.Equal(GAStaticDefine.Act_Idle, ben.NextAction);

        // Ben sits down again, and stands up while the hero can't see him.
        TestClient.Receive(new H0411_tagPlayerSit { PlayerID = TestClient.Ben });
        TestClient.Receive(new H0405_tagPlayerDisappear { Players = [TestClient.Ben] });
        ben = TestClient.ShowBen();
        ben.Run();
        Reset(TestClient.Ben, 0);
        Assert.Equal(GAStaticDefine.Act_Idle, ben.NextAction);
    });

    [Fact]
    public void Attacking_monsters_do_not_turn_and_heavy_ones_stay() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        var wolf = (GA_NpcFightNorm)TestClient.Show(TestClient.Wolf)!;
        var row = wolf.NpcConfig!;
        string Can() => $"{wolf.CanAtkedRotate()} {wolf.CanPushedBack()}";
        TestClient.RunFor(row.AtkInterval * 0.001 + 1.2);
        Assert.Equal("True True", Can());
        wolf.StartCantAtkedRotate();
        row.weight = 0;
        Assert.Equal("False False", Can());
        TestClient.RunFor(row.AtkInterval * 0.001 + 1.2);
        Assert.Equal("True False", Can());
        row.AIType = 49;
        Assert.Equal("False False", Can());
    });

    // The first click selects a boss, the second one attacks. The boss panel is notified of the selection until the boss dies.
    [Fact]
    public void The_panel_shows_the_selected_boss() => Fresh.Run(static () =>
    {
        var hero = TestClient.Begin();
        var row = NPCConfig.Get(TestClient.GreyWolf)!;
        row.IsBoss = 2;
        var boss = (GA_NpcFightBoss)TestClient.Show(TestClient.Wolf)!;
        var texts = new List<string>();
        GA_NpcFightBoss.s_OnSelect += (_, _, on) => texts.Add(on ? "on" : "off");
        GA_Hero.OnLockTargetChanged += sid => texts.Add("lock " + sid);
        boss.OnClick();
        Assert.Equal((boss, boss), (hero.SelectTarget, hero.LockTarget));
        hero.SelectTarget = null;
        boss.ActorInfo.serverDie = true;
        boss.OnClick();
        boss.OnSelect();
        Assert.Equal($"on, lock {TestClient.Wolf}, off", string.Join(", ", texts));
    });
}
