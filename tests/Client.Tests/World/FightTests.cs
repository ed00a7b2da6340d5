using Hurt = H0614_tagUseSkillPos.tagSkillPosHurtObj;

namespace Client.Tests.World;

public class FightTests
{
    /// <summary>An attack with its own moment of impact (Blade), and a skill that takes effect at once (Howl).</summary>
    const uint GiantId = 101, BladeSkill = 11000, HowlSkill = 12900, BiteSkill = 10016;
    const byte Normal = 1, Recovery = 2, Miss = 9;

    static void Cast(uint caster, uint skill, params Hurt[] hurts) =>
        Meadow.Tell(new H0614_tagUseSkillPos { ObjID = caster, SkillID = (ushort)skill, PosX = 20, PosY = 30, HurtList = hurts });

    static Hurt HurtOf(uint id, byte kind, uint value, uint left, uint leftEx = 0) => new() { ObjID = id, AttackType = kind, HurtHP = value, CurHP = left, CurHPEx = leftEx };

    [Fact]
    public void Health_follows_the_servers_hurt_records() => Fresh.Run(static () =>
    {
        var hero = Meadow.Begin();
        uint wolf = Meadow.Show(Meadow.Wolf)!.ClientInstID, giant = Meadow.Show(GiantId, health: 10, healthEx: 2)!.ClientInstID;
        string Both() => $"{Meadow.State(wolf)}, {Meadow.State(giant)}";

        Cast(Meadow.Ann, HowlSkill, HurtOf(999, Normal, 5, 0), HurtOf(Meadow.Wolf, Normal, 30, 140), HurtOf(GiantId, Normal, 10, 0, 2));
        Assert.Equal("140 stands, 200000000 stands", Both());
        Cast(Meadow.Ann, HowlSkill, HurtOf(Meadow.Wolf, Recovery, 20, 160), HurtOf(GiantId, Miss, 0, 0, 2));
        Assert.Equal("160 stands, 200000000 stands", Both());
        Cast(Meadow.Ann, HowlSkill, HurtOf(Meadow.Wolf, Normal, 160, 0), HurtOf(GiantId, Normal, 200000000, 0));
        Assert.Equal("0 fallen, 0 fallen", Both());
        Assert.Equal(Meadow.Ann, GAMgr.Instance.GetByCID(wolf)!.KillerServerInstID);

        // A player dies only by a record of its own.
        var ben = Meadow.ShowBen();
        Cast(Meadow.Ben, HowlSkill, HurtOf(Meadow.Ann, Normal, 900, 0), HurtOf(Meadow.Ben, Normal, 800, 0));
        Assert.Equal((0u, false, false), (Meadow.Data.baseData.HP, hero.ActorInfo.serverDie, ben.NextAction == GAStaticDefine.Act_Dead));
        Assert.Equal(ben, hero.LockTarget ?? hero.SelectTarget);
    });

    [Fact]
    public void A_monsters_hit_counts_at_the_impact_of_its_animation() => Fresh.Run(static () =>
    {
        var hero = Meadow.Begin();
        Meadow.Show(Meadow.Wolf);
        Meadow.Tell(new H0602_tagObjBaseAttack { AttackerID = Meadow.Wolf, ObjID = Meadow.Ann, AttackType = Normal, Value = 100, RemainHP = 800 });
        // A tenth of her health doesn't make the hero fight back, more does.
        Assert.Equal((900u, null), (hero.ActorInfo.RealHp, hero.SelectTarget));
        Meadow.RunFor(2);
        Assert.Equal(800u, hero.ActorInfo.RealHp);
        hero.SelectTarget = null;
        Meadow.Tell(new H0602_tagObjBaseAttack { AttackerID = Meadow.Wolf, ObjID = Meadow.Ann, AttackType = Normal, Value = 101, RemainHP = 699 });
        Assert.Equal(Meadow.Wolf, hero.SelectTarget?.ServerInstID);
    });

    [Fact]
    public void Killed_monsters_fall_with_the_last_hit_and_disappear() => Fresh.Run(static () =>
    {
        var hero = Meadow.Begin();
        var ids = Enumerable.Range(0, 3).Select(i => Meadow.Show(Meadow.Wolf + (uint)i)!.ClientInstID).ToArray();
        string All() => string.Join(", ", ids.Select(Meadow.State));

        hero.SkillMgr.CastSkill(Meadow.Ann, (int)BladeSkill, true);
        hero.LockTarget = GAMgr.Instance.GetBySID(Meadow.Wolf + 1);
        Meadow.Tell(new H0608_tagNPCDie { ObjID = Meadow.Wolf });
        Meadow.Tell(new H0608_tagNPCDie { ObjID = Meadow.Wolf + 1, Reason = BladeSkill, KillerType = 1, KillerID = Meadow.Ann });
        Meadow.Tell(new H0608_tagNPCDie { ObjID = Meadow.Wolf + 2, Reason = BladeSkill, KillerType = 1, KillerID = 55 });
        Assert.Equal("170 fallen, 170 stands, 170 fallen", All());
        Assert.Null(GAMgr.Instance.GetBySID(Meadow.Wolf + 1));
        Assert.Null(hero.LockTarget);
        Meadow.RunFor(4);
        Assert.Equal("gone, gone, gone", All());
        // A new monster can take the same id.
        Assert.Equal("170 stands", Meadow.State(Meadow.Show(Meadow.Wolf)!.ClientInstID));
    });

    [Fact]
    public void Players_die_and_revive() => Fresh.Run(static () =>
    {
        var hero = Meadow.Begin();
        var ben = Meadow.ShowBen();
        var killed = new List<string>();
        GA_Hero.OnKillPlayer += (id, name) => killed.Add($"{id} {name}");
        hero.SelectTarget = ben;
        Meadow.Tell(new H0609_tagPlayerDie { PlayerID = Meadow.Ben, KillerID = Meadow.Ann, KillerType = 1 });
        Assert.Equal(("8 Ben", "0 fallen", null), (string.Join(',', killed), Meadow.State(ben.ClientInstID), hero.SelectTarget));
        Meadow.Tell(new H0609_tagPlayerDie { PlayerID = Meadow.Ann, KillerID = Meadow.Wolf, KillerType = 2 });
        Assert.Equal((0u, true), (Meadow.Data.baseData.HP, hero.ActorInfo.serverDie));
        foreach (uint id in (uint[])[Meadow.Ann, Meadow.Ben]) Meadow.Tell(new H0419_tagPlayerReborn { PlayerID = id, PosX = 40, PosY = 50 });
        Assert.Equal(("800 stands", 40, false), (Meadow.State(ben.ClientInstID), Meadow.Data.baseData.PosX, hero.ActorInfo.serverDie));
        Assert.Equal(new(20, 0, 25), hero.Pos);
    });

    [Fact]
    public void Buffs_are_added_and_removed() => Fresh.Run(static () =>
    {
        Meadow.Begin();
        Meadow.ShowBen();
        var bar = BuffModel.Instance._BuffDic;
        static string HurtOf(uint id)
        {
            var skills = new List<int>();
            StatusMgr.Instance.GetBuffIds(id, skills);
            return string.Join(' ', skills);
        }

        Meadow.Tell(new H0605_tagObjAddBuff { ObjID = Meadow.Ann, SkillID = 12200, BuffType = 3, LastTime = 5000, Layer = 2 });
        Meadow.Tell(new H0617_tagObjAddBuffPack { ObjID = Meadow.Ann, Items = [new() { SkillID = 12000, BuffType = 9, Layer = 1 }, new() { SkillID = 12100, BuffType = 3 }] });
        Assert.Equal(("12200 12000 12100", "10017", 3, 2, 5), (HurtOf(Meadow.Ann), HurtOf(Meadow.Ben), bar.Count, bar[12200].Layer, bar[12200].LastTime));
        Meadow.Tell(new H0612_tagClearObjBuff { ObjID = Meadow.Ann, BuffType = 9 });
        Assert.Equal(("12200 12100", 3), (HurtOf(Meadow.Ann), bar.Count));
        Meadow.Tell(new H0606_tagObjDelBuff { ObjID = Meadow.Ann, SkillID = 12000 });
        Meadow.Tell(new H0612_tagClearObjBuff { ObjID = Meadow.Ann, BuffType = 3 });
        Assert.Equal(("", 0, "10017"), (HurtOf(Meadow.Ann), bar.Count, HurtOf(Meadow.Ben)));
    });
}
