using Hurt = H0614_tagUseSkillPos.tagSkillPosHurtObj;

namespace Client.Tests.World;

public class FightTests
{
    /// <summary>An attack with its own moment of impact (Blade), and a skill that takes effect at once (Howl).</summary>
    const uint GiantId = 101, BladeSkill = 11000, HowlSkill = 12900, BiteSkill = 10016;
    const byte Normal = 1, Recovery = 2, Miss = 9;

    static void Cast(uint caster, uint skill, params Hurt[] hurts) =>
        TestClient.Receive(new H0614_tagUseSkillPos { ObjID = caster, SkillID = (ushort)skill, PosX = 20, PosY = 30, HurtList = hurts });

    static Hurt HurtOf(uint id, byte kind, uint value, uint left, uint leftEx = 0) =>
        new() { ObjID = id, AttackType = kind, HurtHP = value, CurHP = left, CurHPEx = leftEx };

    [Fact]
    public void Health_follows_the_servers_hurt_records() => Fresh.Run(static () =>
    {
        var hero = TestClient.Begin();
        uint wolf = TestClient.Show(TestClient.Wolf)!.ClientInstID, giant = TestClient.Show(GiantId, health: 10, healthEx: 2)!.ClientInstID;
        string Both() => $"{TestClient.State(wolf)}, {TestClient.State(giant)}";

        Cast(TestClient.Ann, HowlSkill, HurtOf(999, Normal, 5, 0), HurtOf(TestClient.Wolf, Normal, 30, 140), HurtOf(GiantId, Normal, 10, 0, 2));
        Assert.Equal("140 stands, 200000000 stands", Both());
        Cast(TestClient.Ann, HowlSkill, HurtOf(TestClient.Wolf, Recovery, 20, 160), HurtOf(GiantId, Miss, 0, 0, 2));
        Assert.Equal("160 stands, 200000000 stands", Both());
        Cast(TestClient.Ann, HowlSkill, HurtOf(TestClient.Wolf, Normal, 160, 0), HurtOf(GiantId, Normal, 200000000, 0));
        Assert.Equal("0 fallen, 0 fallen", Both());
        Assert.Equal(TestClient.Ann, GAMgr.Instance.GetByCID(wolf)!.KillerServerInstID);

        // A player dies only by a record of its own.
        var ben = TestClient.ShowBen();
        Cast(TestClient.Ben, HowlSkill, HurtOf(TestClient.Ann, Normal, 900, 0), HurtOf(TestClient.Ben, Normal, 800, 0));
        Assert.Equal((0u, false, false), (TestClient.Data.baseData.HP, hero.ActorInfo.serverDie, ben.NextAction == GAStaticDefine.Act_Dead));
        Assert.Equal(ben, hero.LockTarget ?? hero.SelectTarget);
    });

    [Fact]
    public void A_monsters_hit_counts_at_the_impact_of_its_animation() => Fresh.Run(static () =>
    {
        var hero = TestClient.Begin();
        TestClient.Show(TestClient.Wolf);
        TestClient.Receive(new H0602_tagObjBaseAttack { AttackerID = TestClient.Wolf, ObjID = TestClient.Ann, AttackType = Normal, Value = 100,
            RemainHP = 800 });
        // A tenth of her health doesn't make the hero fight back, more does.
        Assert.Equal((900u, null), (hero.ActorInfo.RealHp, hero.SelectTarget));
        TestClient.RunFor(2);
        Assert.Equal(800u, hero.ActorInfo.RealHp);
        hero.SelectTarget = null;
        TestClient.Receive(new H0602_tagObjBaseAttack { AttackerID = TestClient.Wolf, ObjID = TestClient.Ann, AttackType = Normal, Value = 101,
            RemainHP = 699 });
        Assert.Equal(TestClient.Wolf, hero.SelectTarget?.ServerInstID);
    });

    [Fact]
    public void Killed_monsters_fall_with_the_last_hit_and_disappear() => Fresh.Run(static () =>
    {
        var hero = TestClient.Begin();
        var ids = Enumerable.Range(0, 3).Select(i => TestClient.Show(TestClient.Wolf + (uint)i)!.ClientInstID).ToArray();
        string All() => string.Join(", ", ids.Select(TestClient.State));

        hero.SkillMgr.CastSkill(TestClient.Ann, (int)BladeSkill, true);
        hero.LockTarget = GAMgr.Instance.GetBySID(TestClient.Wolf + 1);
        TestClient.Receive(new H0608_tagNPCDie { ObjID = TestClient.Wolf });
        TestClient.Receive(new H0608_tagNPCDie { ObjID = TestClient.Wolf + 1, Reason = BladeSkill, KillerType = 1, KillerID = TestClient.Ann });
        TestClient.Receive(new H0608_tagNPCDie { ObjID = TestClient.Wolf + 2, Reason = BladeSkill, KillerType = 1, KillerID = 55 });
        Assert.Equal("170 fallen, 170 stands, 170 fallen", All());
        Assert.Null(GAMgr.Instance.GetBySID(TestClient.Wolf + 1));
        Assert.Null(hero.LockTarget);
        TestClient.RunFor(4);
        Assert.Equal("gone, gone, gone", All());
        // A new monster can take the same id.
        Assert.Equal("170 stands", TestClient.State(TestClient.Show(TestClient.Wolf)!.ClientInstID));
    });

    [Fact]
    public void Players_die_and_revive() => Fresh.Run(static () =>
    {
        var hero = TestClient.Begin();
        var ben = TestClient.ShowBen();
        var killed = new List<string>();
        GA_Hero.OnKillPlayer += (id, name) => killed.Add($"{id} {name}");
        hero.SelectTarget = ben;
        TestClient.Receive(new H0609_tagPlayerDie { PlayerID = TestClient.Ben, KillerID = TestClient.Ann, KillerType = 1 });
        Assert.Equal(("8 Ben", "0 fallen", null), (string.Join(',', killed), TestClient.State(ben.ClientInstID), hero.SelectTarget));
        TestClient.Receive(new H0609_tagPlayerDie { PlayerID = TestClient.Ann, KillerID = TestClient.Wolf, KillerType = 2 });
        Assert.Equal((0u, true), (TestClient.Data.baseData.HP, hero.ActorInfo.serverDie));
        foreach (uint id in (uint[])[TestClient.Ann, TestClient.Ben])
            TestClient.Receive(new H0419_tagPlayerReborn { PlayerID = id, PosX = 40, PosY = 50 });
        Assert.Equal(("800 stands", 40, false), (TestClient.State(ben.ClientInstID), TestClient.Data.baseData.PosX, hero.ActorInfo.serverDie));
        Assert.Equal(new(20, 0, 25), hero.Pos);
    });

    // The wolf's attack ends after the revival. If it set the hero's health to 0, the death window would open over the battle.
    [Fact]
    public void An_attack_from_before_the_death_does_not_hurt_a_revived_hero() => Fresh.Run(static () =>
    {
        var info = TestClient.Begin().ActorInfo;
        info.ResetHp(500, -1, 500, -1);
        TestClient.Show(TestClient.Wolf);
        TestClient.Receive(new H0602_tagObjBaseAttack { AttackerID = TestClient.Wolf, ObjID = TestClient.Ann, Value = 100, RemainHP = 400 });
        TestClient.Receive(new H0609_tagPlayerDie { PlayerID = TestClient.Ann, KillerID = TestClient.Wolf });
        TestClient.Receive(new H0419_tagPlayerReborn { PlayerID = TestClient.Ann, PosX = 40, PosY = 50 });
        TestClient.RunFor(4);
        Assert.Equal((500ul, 500u), (info.RealHp, TestClient.Data.baseData.HP));
    });

    // The report of his last steps can arrive after his death.
    [Fact]
    public void A_revived_player_does_not_walk_back() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        WalkMap.Open(new(0, 0, 100, 100));
        TestClient.Data.extersion.Tick = 1;
        var ben = TestClient.ShowBen();
        TestClient.Receive(new H0609_tagPlayerDie { PlayerID = TestClient.Ben });
        TestClient.Receive(new HB40A_tagMCPYPlayerMove { ObjID = TestClient.Ben, ClientPosX = 5000, ClientPosY = 5000, Speed = 100 });
        TestClient.RunFor(1);
        TestClient.Receive(new H0419_tagPlayerReborn { PlayerID = TestClient.Ben, PosX = 40, PosY = 50 });
        TestClient.RunFor(1);
        Assert.Equal(new(20, 0, 25), ben.Pos);
    });

    [Fact]
    public void Buffs_are_added_and_removed() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        TestClient.ShowBen();
        var bar = BuffModel.Instance._BuffDic;
        static string HurtOf(uint id)
        {
            var skills = new List<int>();
            StatusMgr.Instance.GetBuffIds(id, skills);
            return string.Join(' ', skills);
        }

        TestClient.Receive(new H0605_tagObjAddBuff { ObjID = TestClient.Ann, SkillID = 12200, BuffType = 3, LastTime = 5000, Layer = 2 });
        TestClient.Receive(new H0617_tagObjAddBuffPack { ObjID = TestClient.Ann,
            Items = [new() { SkillID = 12000, BuffType = 9, Layer = 1 }, new() { SkillID = 12100, BuffType = 3 }] });
        Assert.Equal(("12200 12000 12100", "10017", 3, 2, 5),
            (HurtOf(TestClient.Ann), HurtOf(TestClient.Ben), bar.Count, bar[12200].Layer, bar[12200].LastTime));
        TestClient.Receive(new H0612_tagClearObjBuff { ObjID = TestClient.Ann, BuffType = 9 });
        Assert.Equal(("12200 12100", 3), (HurtOf(TestClient.Ann), bar.Count));
        TestClient.Receive(new H0606_tagObjDelBuff { ObjID = TestClient.Ann, SkillID = 12000 });
        TestClient.Receive(new H0612_tagClearObjBuff { ObjID = TestClient.Ann, BuffType = 3 });
        Assert.Equal(("", 0, "10017"), (HurtOf(TestClient.Ann), bar.Count, HurtOf(TestClient.Ben)));
    });

    // The opponent of a duel on this client dazes the hero.
    [Fact]
    public void A_dazed_hero_still_loses_health() => Fresh.Run(static () =>
    {
        const int dazed = 10900;
        var hero = TestClient.Begin();
        StatusMgr.Instance.AddClientBuff(TestClient.Ann, dazed, 55, 0, 3000);
        TestClient.RunFor(0.1);
        hero.ActorInfo.SyncServerHp = 600;
        StatusMgr.Instance.DoUpdate();
        hero.ActorInfo.ReduceHp(300);
        Assert.Equal(600ul, hero.ActorInfo.Hp);
        Assert.Empty(Vexal.UI.PopUpNum.popupInfoQueue);
    });
}
