using Hurt = HB401_tagMCSkillHurtList.tagHurt;
using Vexal.UI;

namespace Client.Tests.World;

public class ExtendedRecordTests
{
    const uint GiantId = 101, BladeSkill = 11000;
    const byte Normal = 1, Recovery = 2, Miss = 9;

    static void Cast(uint caster, uint skill, params Hurt[] hurts) =>
        TestClient.Receive(new HB401_tagMCSkillHurtList { ObjID = caster, SkillID = (ushort)skill, HurtList = hurts });
    static Hurt HurtOf(uint id, byte kind, uint value, uint left, uint leftEx = 0) =>
        new() { ObjID = id, AttackType = kind, HurtHP = value, CurHP = left, CurHPEx = leftEx };

    [Fact]
    public void Health_follows_the_hurt_list_of_the_server() => Fresh.Run(static () =>
    {
        var hero = TestClient.Begin();
        uint wolf = TestClient.Show(TestClient.Wolf)!.ClientInstID, giant = TestClient.Show(GiantId, health: 10, healthEx: 2)!.ClientInstID;
        string Both() => $"{TestClient.State(wolf)}, {TestClient.State(giant)}";

        Cast(TestClient.Ann, BladeSkill, HurtOf(999, Normal, 5, 0), HurtOf(TestClient.Wolf, Normal, 30, 140), HurtOf(GiantId, Normal, 10, 0, 2));
        Assert.Equal("140 stands, 200000000 stands", Both());
        Cast(TestClient.Ann, BladeSkill, HurtOf(TestClient.Wolf, Recovery, 20, 160), HurtOf(GiantId, Miss, 0, 0, 2));
        Assert.Equal("160 stands, 200000000 stands", Both());
        Cast(TestClient.Ann, 0, HurtOf(TestClient.Wolf, Normal, 100, 60));
        Cast(TestClient.Ann, BladeSkill, HurtOf(GiantId, Normal, 200000000, 0));
        Assert.Equal("160 stands, 0 fallen", Both());

        // A tenth of her health doesn't make the hero fight back, more does.
        Cast(TestClient.Wolf, BladeSkill, HurtOf(TestClient.Ann, Normal, 100, 800));
        Assert.Equal((800u, null), (hero.ActorInfo.RealHp, hero.SelectTarget));
        Cast(TestClient.Wolf, BladeSkill, HurtOf(TestClient.Ann, Normal, 101, 699));
        Assert.Equal(TestClient.Wolf, hero.SelectTarget?.ServerInstID);
    });

    [Fact]
    public void A_skill_warning_without_a_time_is_shown() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        var wolf = (GActorNpcFight)TestClient.Show(TestClient.Wolf)!;
        TestClient.Receive(new HB404_tagMCNPCSkillWarn { ObjID = TestClient.Wolf, SkillID = 0, WarnTime = 1000 });
        Assert.False(wolf.SkillMgr.DoingPrepareSkill);
        TestClient.Receive(new HB404_tagMCNPCSkillWarn { ObjID = TestClient.Wolf, SkillID = BladeSkill,
            WarnPosList = [new() { PosX = 40, PosY = 30 }] });
        Assert.True(wolf.SkillMgr.DoingPrepareSkill);
        Assert.Equal(1, wolf.Forward.X, 2);
    });

    [Fact]
    public void A_monster_glows_while_a_stun_can_interrupt_it() => Fresh.Run(static () =>
    {
        const int yap = 10101, bite = 10102, stun = 10900;
        TestClient.Begin();
        var wolf = (GActorNpcFight)TestClient.Show(TestClient.Wolf)!;
        bool Glows(uint skill)
        {
            TestClient.Receive(new HB404_tagMCNPCSkillWarn { ObjID = TestClient.Wolf, SkillID = skill, WarnTime = 1500, RemainTime = 1500 });
            return wolf.GetMaterial()!.Get<float>("_RimIntensity") > 0;
        }
        Assert.False(Glows(bite));
        Assert.True(Glows(yap));
        TestClient.Receive(new H0605_tagObjAddBuff { ObjID = TestClient.Wolf, ObjType = 2, SkillID = stun, BuffType = 8, LastTime = 1000 });
        Assert.Equal(0, wolf.GetMaterial()!.Get<float>("_RimIntensity"));
        Assert.True(Glows(yap));
        wolf.Die();
        Assert.Equal(0, wolf.GetMaterial()!.Get<float>("_RimIntensity"));
    });

    [Fact]
    public void Barriers_block_and_free_the_ground() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        WalkMap.Open(new(0, 0, 100, 100));
        HA713_tagMCDynamicBarrierState Walls(byte state, params HA713_tagMCDynamicBarrierState.tagBarrier[] walls) =>
            new() { State = state, BarrierList = walls };
        var across = new HA713_tagMCDynamicBarrierState.tagBarrier { APosX = 40, APosY = 40, BPosX = 60, BPosY = 40 };
        var along = new HA713_tagMCDynamicBarrierState.tagBarrier { APosX = 40, APosY = 40, BPosX = 40, BPosY = 60 };
        string Closed() => $"{!WalkMap.IsFree(new(25, 0, 20))} {!WalkMap.IsFree(new(20, 0, 25))}";

        TestClient.Receive(Walls(1, across, along));
        Assert.Equal("True True", Closed());
        TestClient.Receive(Walls(0, across));
        TestClient.Play.Run(2);
        Assert.Equal("False True", Closed());
        DTCA713_tagMCDynamicBarrierState.Clear();
        TestClient.Play.Run(2);
        Assert.Equal("False False", Closed());
    });

    [Fact]
    public void A_change_to_an_unknown_map_is_ignored() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        TestClient.Show(TestClient.Wolf);
        TestClient.Receive(new HA126_tagMCPrepareChangeMap { MapID = 10020 });
        Assert.True(GA_Hero.s_MapSwitching);
        TestClient.Receive(new HA127_tagMCStartChangeMap { MapID = 9 });
        Assert.Equal((false, 10010, true),
            (GA_Hero.s_MapSwitching, TestClient.Data.baseData.MapID, GAMgr.Instance.GetBySID(TestClient.Wolf) is not null));

        TestClient.Receive(new HA127_tagMCStartChangeMap { MapID = 10020 });
        Assert.Equal((10020, false, 10010),
            (TestClient.Data.baseData.MapID, GAMgr.Instance.GetBySID(TestClient.Wolf) is not null, LocalSave.GetInt("RecordMapId")));
    });

    [Fact]
    public void A_hero_sent_to_a_blocked_place_arrives_beside_it() => Fresh.Run(static () =>
    {
        var hero = TestClient.Begin();
        WalkMap.Open(new(0, 0, 20, 20));
        hero.Pos = new(10, 0, 10);
        TestClient.Receive(new H0401_tagPlayerMapInit { MapID = 10010, PosX = 100, PosY = 20 });
        Assert.InRange(hero.Pos.X, 18, 20);
    });

    [Fact]
    public void Helpers_owners_are_forgotten_on_open_maps() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        TestClient.Receive(new HB206_tagMCHelpBattleCallResult { ObjID = 55, PlayerID = 20 });
        Assert.Equal("20|1", LocalSave.GetString("GA_NpcFightZZPlayer_55"));
        // As after a crash: only the saved settings of the device still contain the helper.
        DTCB206_tagMCHelpBattleCallResult.ClearHelpers();
        Assert.Equal(("", null), (LocalSave.GetString("GA_NpcFightZZPlayer_55"), LocalSave.GetIntArray("GA_NpcFightZZPlayers")));
    });

    [Fact]
    public void The_heaven_battle_opponent_is_read_from_his_data() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        HAC04_tagGCXMZZFightInfo Rival(string looks) => new() { PlayerID = 1000, PropData = looks };
        TestClient.Receive(Rival("no looks"));
        TestClient.Receive(Rival("""{"Job":1}"""));
        Assert.Empty(GA_PlayerXMZZ.xmzzDict);
        TestClient.Receive(Rival("""{"Job":2,"LV":120,"Name":"Ben","FamilyName":"Reed","MaxHP":800,"EquipShowID":[5]}"""));
        var rival = GA_PlayerXMZZ.xmzzDict[30403001];
        Assert.Equal((2, 120, "Ben", 800u, (5, 0)), (rival.job, rival.level, rival.name, rival.maxHp, rival.itemDatas![0]));
    });
}
