using PracticeWorld;
using PracticeWorld.Features;

namespace Client.Tests.World;

/// <summary>Effects of skills beside their first hit, as the practice world calculates them.</summary>
public class SkillEffectTests
{
    [Fact]
    public void Every_fifth_spark_of_a_clear_mind_hits_twice()
    {
        const int clearMind = 24000, spark = 21000, wolf = 10101;
        using var world = new TestWorld(8, job: 2);
        world.Ask(new CB407_tagCMPassiveSet { SkillID = clearMind });
        world.Hero.InstanceId = 7;
        uint target = 0;
        world.Do(() =>
        {
            var monster = world.Get<Monsters>().SpawnFor(ServerTables<NPCConfig>.Get(wolf)!, Place.Of(world.Hero), null);
            (target, monster.Health) = (monster.ID, 1_000_000);
            world.Get<Monsters>().StartFight(monster, world.Hero, Clocks.ExactReal);
        });
        List<int> doubleHits = [];
        for (int i = 1; i <= 20; i++)
        {
            world.Wait(0.5);
            world.Ask(new CB405_tagCMSuperAtk { SkillID = spark, HurtList = [new() { ObjID = target }] });
            if (world.Last<H0614_tagUseSkillPos>()!.HurtList[0].AttackType == (byte)HurtAttackType.DoubleHit) doubleHits.Add(i);
            world.Do(() => world.Get<HeroHealth>().Heal(world.Hero, uint.MaxValue / 2));
        }
        // Critical hits and misses are shown as such.
        Assert.NotEmpty(doubleHits);
        Assert.All(doubleHits, static number => Assert.Equal(0, number % 5));
    }

    // Otherwise such a hit would show no number at all.
    [Fact]
    public void A_hit_on_an_invulnerable_monster_says_so()
    {
        const int blow = 11000, wolf = 10101;
        using var world = new TestWorld(8);
        world.Hero.InstanceId = 7;
        uint target = 0;
        world.Do(() =>
        {
            var monster = world.Get<Monsters>().SpawnFor(ServerTables<NPCConfig>.Get(wolf)!, Place.Of(world.Hero), null);
            // Otherwise it could walk away.
            (target, monster.NextMoveAt) = (monster.ID, double.MaxValue);
            world.Get<Statuses>().Add(target, GameObjType.gotNPC, world.Hero.MapID, Statuses.InvulnerableBuff, 60);
        });
        HashSet<HurtAttackType> kinds = [];
        for (int i = 0; i < 10; i++)
        {
            world.Wait(0.5);
            world.Ask(new CB405_tagCMSuperAtk { SkillID = blow, HurtList = [new() { ObjID = target }] });
            kinds.Add((HurtAttackType)world.Last<H0614_tagUseSkillPos>()!.HurtList[0].AttackType);
        }
        Assert.Contains(HurtAttackType.Immune, kinds);
        Assert.Empty(kinds.Except([HurtAttackType.Immune, HurtAttackType.Miss]));
    }

    [Fact]
    public void A_hero_who_changes_the_line_while_he_leaps_stays_where_the_client_puts_him()
    {
        const ushort leap = 12000;
        using var world = new TestWorld(level: 1);
        var start = Place.Of(world.Hero);
        world.Ask(new CB405_tagCMSuperAtk { SkillID = leap, TagPosX = (ushort)(start.CellX + 8), TagPosY = start.CellY, HurtList = [] });
        Assert.NotNull(world.Last<H0614_tagUseSkillPos>());
        world.Ask(new C010B_tagCChangeLine { Line = 1 });
        var shown = world.Last<H0401_tagPlayerMapInit>()!;
        world.Wait(1);
        Assert.Equal((shown.PosX, shown.PosY), (world.Hero.X, world.Hero.Y));
    }

    [Fact]
    public void A_skill_is_ready_again_on_the_next_map()
    {
        const ushort leap = 12000;
        using var world = new TestWorld(level: 1);
        bool Leap()
        {
            world.Wait(1);
            world.Ask(new CB405_tagCMSuperAtk { SkillID = leap, TagPosX = world.Hero.X, TagPosY = world.Hero.Y, HurtList = [] });
            return world.Last<H0614_tagUseSkillPos>() is not null;
        }
        Assert.Equal((true, false), (Leap(), Leap()));
        world.Do(() => world.World.ForEachFeature(feature => feature.OnMapEntered(world.Hero)));
        Assert.True(Leap());
    }

    [Fact]
    public void Second_Wind_heals_once_for_each_attack_of_the_hero()
    {
        const int secondWind = 14000, whirlwind = 12100, wolf = 10101, helper = 9, percent = 2;
        using var world = new TestWorld(8);
        var (hero, health, monsters) = (world.Hero, world.Get<HeroHealth>(), world.Get<Monsters>());
        world.Ask(new CB407_tagCMPassiveSet { SkillID = secondWind });
        hero.InstanceId = 7;
        List<uint> targets = [], healed = [];
        void Attack(Action attack) => world.Do(() =>
        {
            health.Heal(hero, uint.MaxValue / 2);
            uint weak = health.MaxHealth(hero) / 4;
            health.Damage(hero, health.MaxHealth(hero) - weak);
            attack();
            healed.Add(health.GetHealth(hero) - weak);
        });
        world.Do(() =>
        {
            for (int i = 0; i < 4; i++)
            {
                var monster = monsters.SpawnFor(ServerTables<NPCConfig>.Get(wolf)!, Place.Of(hero), null);
                monster.Health = 1_000_000;
                targets.Add(monster.ID);
            }
        });
        Attack(() => world.World.Handle(hero, new CB405_tagCMSuperAtk { SkillID = whirlwind,
            HurtList = [.. targets.Select(static id => new CB405_tagCMSuperAtk.tagSkillPosHurtObj { ObjID = id })] }));
        Attack(() => monsters.AttackTarget(hero, helper, 1));
        Assert.Equal([health.MaxHealth(hero) * percent / 100, 0], healed);
    }

    [Fact]
    public void The_strongest_shield_counts()
    {
        using var world = new TestWorld();
        var health = world.Get<HeroHealth>();
        world.Do(() =>
        {
            health.AddShield(world.Hero, 1, 0.4f, 6);
            health.AddShield(world.Hero, 2, 0.1f, 8);
        });
        Assert.Equal(0.6f, health.GetDamageFactor(world.Hero), 0.001f);
        world.Wait(7);
        Assert.Equal(0.9f, health.GetDamageFactor(world.Hero), 0.001f);
    }

    [Fact]
    public void A_hero_who_burns_loses_health_until_the_fire_is_out()
    {
        const int teaThief = 13031, hotPot = 10120, burning = 10904;
        using var world = new TestWorld(60);
        var (hero, health) = (world.Hero, world.Get<HeroHealth>());
        hero.InstanceId = 7;
        world.Do(() => world.Get<Monsters>().StartFight(world.Get<Monsters>().SpawnFor(ServerTables<NPCConfig>.Get(teaThief)!, Place.Of(hero), null),
            hero, Clocks.ExactReal));
        for (int i = 0; i < 200 && !world.Get<Statuses>().Has(hero.ID, burning); i++)
        {
            world.Wait(0.25);
            world.Do(() => health.Heal(hero, uint.MaxValue / 2));
        }
        uint poured = world.Sent.OfType<H0614_tagUseSkillPos>().Last(static one => one.SkillID == hotPot).HurtList[0].HurtHP;
        world.Do(() => { world.Sent.Clear(); world.Get<Monsters>().KillAround(hero); });
        for (int i = 0; i < 16; i++) world.Wait(0.25);
        var burns = world.Sent.OfType<HB401_tagMCSkillHurtList>().Select(static one => one.HurtList[0]).Where(one => one.ObjID == hero.ID).ToArray();
        Assert.Equal(3, burns.Length);
        Assert.All(burns, one => Assert.Equal(poured / 3.0, one.HurtHP, 1.01));
        Assert.Equal(burns[0].CurHP - burns[1].HurtHP - burns[2].HurtHP, burns[2].CurHP);
    }
}
