using Code = PlayerDataType;

namespace Client.Tests.World;

/// <summary>The figures around the hero, and how the server's records change them.</summary>
public class NeighbourTests
{
    [Fact]
    public void Every_kind_of_NPC_gets_its_figure_class() => Fresh.Run(static () =>
    {
        Meadow.Begin();
        var row = NPCConfig.Get(Meadow.GreyWolf)!;
        string Appear(int kind, int country = 0, int boss = 0)
        {
            (row.NPCType, row.Country, row.IsBoss) = (kind, country, boss);
            var actor = Meadow.Show(Meadow.Wolf);
            if (actor is not null) Meadow.Tell(new H0407_tagNPCDisappear { NPCID = [Meadow.Wolf] });
            Assert.Null(GAMgr.Instance.GetBySID(Meadow.Wolf));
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
        var hero = Meadow.Begin();
        void Summon(uint id, uint master) => Meadow.Tell(new H0408_tagPlayerSummonNPCAppear { ObjID = id, PlayerID = master, NPCID = Meadow.GreyWolf });
        void Pet(uint master) => Meadow.Tell(new H0435_tagPetAppear { PetID = 71, PlayerID = master, NPCID = Meadow.GreyWolf });
        Summon(200, Meadow.Ann);
        Summon(201, 55);
        Pet(Meadow.Ann);
        var first = GAMgr.Instance.GetBySID(71);
        Assert.Equal("User Neutral User 71", $"{GAMgr.Instance.GetBySID(200)!.Group} {GAMgr.Instance.GetBySID(201)!.Group} {first!.Group} {hero.petSid}");
        Pet(55);
        Assert.Equal((E_ActorGroup.Neutral, 71u, 71u), (GAMgr.Instance.GetBySID(71)!.Group, GAMgr.Instance.GetBySID(71)!.ClientInstID, hero.petSid));
        hero.SelectTarget = GAMgr.Instance.GetBySID(200);
        Meadow.Tell(new H0407_tagNPCDisappear { NPCID = [71, 200, 999] });
        Assert.Equal((0u, null, null), (hero.petSid, hero.SelectTarget, GAMgr.Instance.GetBySID(71)));
    });

    // While the hero is on the cross-server, that server sends the values of fights and the main server all others.
    [Fact]
    public void Each_server_changes_only_its_own_values() => Fresh.Run(static () =>
    {
        var hero = Meadow.Begin();
        string Hero(Code what, uint value, ServerType from)
        {
            Meadow.Tell(new H0418_tagObjInfoRefresh { ObjID = Meadow.Ann, RefreshType = (byte)what, Value = value }, from);
            return $"{hero.ActorInfo.RealHp} {Meadow.Data.baseData.HP} {Meadow.Data.baseData.LV}";
        }

        Assert.Equal("500 500 0", Hero(Code.HP, 500, ServerType.Main));
        Assert.Equal("500 500 0", Hero(Code.LV, 9, ServerType.CrossSever));
        Meadow.Data.baseData.CrossServerFlag = 3;
        Assert.Equal("500 500 0", Hero(Code.HP, 400, ServerType.Main));
        Assert.Equal("300 300 0", Hero(Code.HP, 300, ServerType.CrossSever));
        Assert.Equal("300 300 9", Hero(Code.LV, 9, ServerType.Main));
        Assert.Equal(Constants.Special_Hide_Position, Meadow.Show(Meadow.Wolf)!.Pos);
        Assert.Equal(new(10, 0, 15), Meadow.Show(Meadow.Wolf + 1, from: ServerType.CrossSever)!.Pos);
    });

    [Fact]
    public void Values_of_other_figures_follow_the_server() => Fresh.Run(static () =>
    {
        Meadow.Begin();
        var wolf = Meadow.Show(Meadow.Wolf)!;
        var ben = Meadow.ShowBen();
        void Set(uint id, Code what, uint value) => Meadow.Tell(new H0418_tagObjInfoRefresh { ObjID = id, RefreshType = (byte)what, Value = value });

        Assert.Equal(2, wolf.ActorInfo.moveSpeed);
        Set(Meadow.Wolf, Code.Speed, 100);
        Set(Meadow.Wolf, Code.Speed, 0);
        Meadow.Tell(new H0501_tagObjMove { ObjID = Meadow.Wolf, DestPosX = 20, DestPosY = 30 });
        Assert.Equal(5, wolf.ActorInfo.moveSpeed);
        Set(Meadow.Wolf, Code.MaxHP, 300);
        Set(Meadow.Wolf, Code.HP, 250);
        Assert.Equal((250ul, 300ul, 0u), (wolf.ActorInfo.RealHp, wolf.ActorInfo.RealMaxHp, wolf.ActorInfo.SyncServerHpEx));
        Meadow.Tell(new H0440_tagObjInfoRefreshEx { ObjID = Meadow.Wolf, RefreshType = (byte)Code.HP, Value = 5, ValueEx = 3 });
        Assert.Equal(300000005ul, wolf.ActorInfo.RealHp);
        // Whatever the difference, the health is the one that the server sends.
        Meadow.Tell(new H0423_tagObjPropertyRefreshView { ObjID = Meadow.Wolf, AttackType = 4, DiffValue = 5, HP = 7, SrcObjID = Meadow.Ann });
        Assert.Equal(7ul, wolf.ActorInfo.RealHp);
        Meadow.Tell(new H0423_tagObjPropertyRefreshView { ObjID = Meadow.Wolf, AttackType = 2, DiffValue = 13, HP = 20 });
        Assert.Equal(20ul, wolf.ActorInfo.RealHp);

        Set(Meadow.Ben, Code.TeamID, 30);
        Set(Meadow.Ben, Code.RealmLevel, 4);
        Meadow.Tell(new H0436_tagPlayerFamilyNameRefresh { PlayerID = Meadow.Ben, FamilyName = "Reed" });
        Assert.Equal((30u, 4u, "Reed"), (ben.ActorInfo.teamID, ben.ActorInfo.realm, ben.ActorInfo.familyName));
    });

    // Only the last target counts. A figure that visited every target in turn would be far behind.
    [Fact]
    public void A_figure_with_a_new_target_turns_at_once() => Fresh.Run(static () =>
    {
        Meadow.Begin();
        WalkMap.Open(new(0, 0, 100, 100));
        var ben = Meadow.ShowBen();
        foreach (ushort x in (ushort[])[160, 40])
        {
            Meadow.Tell(new H0501_tagObjMove { ObjID = Meadow.Ben, Speed = 100, DestPosX = x, DestPosY = 60 });
            Meadow.RunFor(0.2);
            Assert.Equal(x / 2, MathF.Round(ben.DestPos.X));
        }
    });

    [Fact]
    public void Small_position_corrections_are_ignored() => Fresh.Run(static () =>
    {
        var hero = Meadow.Begin();
        var ben = Meadow.ShowBen();
        int told = 0;
        DTC0429_tagObjResetPos.ResetPlayerPosEvent += _ => told++;
        void Reset(uint id, ushort x) => Meadow.Tell(new H0429_tagObjResetPos { ObjID = id, PosX = x, PosY = 100 });

        ben.Run();
        Reset(Meadow.Ben, 0);
        Assert.Equal(GAStaticDefine.Act_Idle, ben.NextAction);
        Reset(Meadow.Ann, 100);
        hero.SelectTarget = ben;
        Reset(Meadow.Ann, 101);
        Assert.Equal((new(50, 0, 50), null, new(101, 0, 100)), (hero.Pos, hero.SelectTarget, GA_Hero.recordServerPos));
        Meadow.Tell(new H0411_tagPlayerSit { PlayerID = Meadow.Ben });
        Reset(Meadow.Ben, 200);
        Assert.Equal((new Vector3(100, 0, 50), GAStaticDefine.Act_Dazuo, 4), (ben.Pos, ben.NextAction, told));
        Meadow.Tell(new H0411_tagPlayerSit { PlayerID = Meadow.Ben, Type = 1 });
        Assert.Equal(GAStaticDefine.Act_Idle, ben.NextAction);
    });

    [Fact]
    public void Attacking_monsters_do_not_turn_and_heavy_ones_stay() => Fresh.Run(static () =>
    {
        Meadow.Begin();
        var wolf = (GA_NpcFightNorm)Meadow.Show(Meadow.Wolf)!;
        var row = wolf.NpcConfig!;
        string Can() => $"{wolf.CanAtkedRotate()} {wolf.CanPushedBack()}";
        Meadow.RunFor(row.AtkInterval * 0.001 + 1.2);
        Assert.Equal("True True", Can());
        wolf.StartCantAtkedRotate();
        row.weight = 0;
        Assert.Equal("False False", Can());
        Meadow.RunFor(row.AtkInterval * 0.001 + 1.2);
        Assert.Equal("True False", Can());
        row.AIType = 49;
        Assert.Equal("False False", Can());
    });

    // The first click selects a boss, the second one attacks. The boss panel is notified of the selection until the boss dies.
    [Fact]
    public void The_panel_shows_the_selected_boss() => Fresh.Run(static () =>
    {
        var hero = Meadow.Begin();
        var row = NPCConfig.Get(Meadow.GreyWolf)!;
        row.IsBoss = 2;
        var boss = (GA_NpcFightBoss)Meadow.Show(Meadow.Wolf)!;
        var told = new List<string>();
        GA_NpcFightBoss.s_OnSelect += (_, _, on) => told.Add(on ? "on" : "off");
        GA_Hero.OnLockTargetChanged += sid => told.Add("lock " + sid);
        boss.OnClick();
        Assert.Equal((boss, boss), (hero.SelectTarget, hero.LockTarget));
        hero.SelectTarget = null;
        boss.ActorInfo.serverDie = true;
        boss.OnClick();
        boss.OnSelect();
        Assert.Equal($"on, lock {Meadow.Wolf}, off", string.Join(", ", told));
    });
}
