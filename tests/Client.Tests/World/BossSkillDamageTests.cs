using PracticeWorld;
using PracticeWorld.Features;

namespace Client.Tests.World;

/// <summary>
/// A boss marks the area of a skill on the ground before it hits. A hero who never steps aside dies after a few hits, one who does is hardly
/// hurt.
/// </summary>
public class BossSkillDamageTests
{
    const int Damage = 1010, AimedSkill = 10242;

    [Theory]
    [InlineData(13017, 18)] [InlineData(10304, 34)] [InlineData(13029, 40)] [InlineData(10404, 58)] [InlineData(13034, 66)]
    [InlineData(13047, 90)] [InlineData(13048, 105)] [InlineData(10604, 145)]
    [InlineData(15231, 70)] [InlineData(15232, 110)] [InlineData(15233, 70)] [InlineData(15234, 90)]
    public void Marked_boss_skills_kill_a_hero_who_never_steps_aside(int boss, int level)
    {
        using var world = new TestWorld((ushort)level);
        var row = MonsterScaling.ScaleTo(level, ServerTables<NPCConfig>.Get(boss)!);
        var strength = world.Get<HeroHealth>().GetAttributes(world.Hero);
        double Costs(double share) => ((row.MinAtk + row.MaxAtk) / 2.0 - strength[HeroAttributes.Defence]) * share / strength[HeroAttributes.Health];
        double hardest = ((int[])[row.Skill2, row.Skill3, row.Skill4, row.Skill5]).Max(id =>
            Monsters.GetEffect(ServerTables<SkillConfig>.Get(id), Damage)?.Value1 ?? 0) / 10000.0;
        Assert.InRange(Costs(hardest), 0.2, 0.45);
        Assert.InRange(Costs(1), 0.03, 0.1);
    }

    [Fact]
    public void Some_boss_skills_are_followed_by_another_one_at_once()
    {
        const int oldEcho = 10604, hello = 10371, helloAgain = 10372;
        using var world = new TestWorld(150);
        var hero = world.Hero;
        hero.InstanceId = 7;
        world.Do(() => world.Get<Monsters>().StartFight(
            world.Get<Monsters>().SpawnFor(ServerTables<NPCConfig>.Get(oldEcho)!, Place.Of(hero), null), hero, Clocks.ExactReal));
        uint[] Announced() => [.. world.Sent.OfType<HB404_tagMCNPCSkillWarn>().Select(static warning => warning.SkillID)];
        for (int i = 0; i < 400 && !Announced().SkipLast(1).Contains((uint)hello); i++)
        {
            world.Wait(0.25);
            world.Do(() => world.Get<HeroHealth>().Heal(hero, uint.MaxValue / 2));
        }
        Assert.Equal((uint)helloAgain, Announced().SkipWhile(static skill => skill != hello).ElementAtOrDefault(1));
    }

    /// <summary>Otherwise the fight would move into a peaceful area, step by step, and end there.</summary>
    [Fact]
    public void The_leaps_of_a_boss_end_near_its_home()
    {
        const int general = 10404;
        using var world = new TestWorld(58);
        var (hero, monsters, home) = (world.Hero, world.Get<Monsters>(), new Place(10040, 267, 129));
        Monsters.Monster boss = null!;
        world.Do(() =>
        {
            (hero.MapID, hero.X, hero.Y) = (home.Map, 255, 129);
            boss = monsters.SpawnFor(ServerTables<NPCConfig>.Get(general)!, home, null);
            monsters.StartFight(boss, hero, Clocks.ExactReal);
        });
        int leaps = 0;
        for (int i = 0; i < 400; i++)
        {
            var before = boss.Position;
            world.Wait(0.25);
            world.Do(() =>
            {
                if (boss.Position.DistanceTo(before) > 4) leaps++;
                // The hero is always on the side that is away from the boss's home.
                hero.X = (ushort)(boss.Position.CellX - 3);
                world.Get<HeroHealth>().Heal(hero, uint.MaxValue / 2);
            });
        }
        Assert.InRange(leaps, 1, 100);
        Assert.InRange(boss.Position.DistanceTo(home), 10, 25);
    }

    /// <summary>The hero stands far from the boss's home. The boss has a skill that is aimed at him.</summary>
    static TestWorld BeginFightWithGeneral()
    {
        const int general = 10404;
        var world = new TestWorld(60);
        var (hero, monsters, home) = (world.Hero, world.Get<Monsters>(), new Place(10040, 267, 129));
        world.Do(() =>
        {
            (hero.MapID, hero.X, hero.Y) = (home.Map, 235, 129);
            monsters.StartFight(monsters.SpawnFor(ServerTables<NPCConfig>.Get(general)!, home, null), hero, Clocks.ExactReal);
        });
        return world;
    }

    /// <summary>Only leaps end near the boss's home. A skill that is aimed at the hero hits where its warning was shown.</summary>
    [Fact]
    public void An_aimed_skill_hits_the_warned_place_also_far_from_the_boss_home()
    {
        using var world = BeginFightWithGeneral();
        var hero = world.Hero;
        H0614_tagUseSkillPos? hit = null;
        for (int i = 0; i < 400 && hit is null; i++)
        {
            world.Wait(0.25);
            world.Do(() => world.Get<HeroHealth>().Heal(hero, uint.MaxValue / 2));
            hit = world.Sent.OfType<H0614_tagUseSkillPos>().FirstOrDefault(static one => one.SkillID == AimedSkill);
        }
        Assert.Equal((hero.X, hero.Y), (hit?.PosX, hit?.PosY));
    }

    /// <summary>A dodge lasts half a second. The client reports the new position only afterwards.</summary>
    [Theory]
    [InlineData(0.35, false)]
    [InlineData(0.05, true)]
    public void A_hero_who_has_dodged_out_of_the_warned_place_is_not_hit(double secondsBefore, bool isHit)
    {
        using var world = BeginFightWithGeneral();
        var hero = world.Hero;
        HB404_tagMCNPCSkillWarn? warning = null;
        for (int i = 0; i < 2000 && warning is null; i++)
        {
            world.Wait(0.05);
            world.Do(() => world.Get<HeroHealth>().Heal(hero, uint.MaxValue / 2));
            warning = world.Sent.OfType<HB404_tagMCNPCSkillWarn>().FirstOrDefault(static one => one.SkillID == AimedSkill);
        }
        world.Wait(warning!.WarnTime / 1000.0 - secondsBefore);
        world.Do(() => world.Get<HeroMovement>().MoveBySkill(hero, new(hero.MapID, hero.X - 8, hero.Y), 8));
        world.Wait(secondsBefore + 0.1);
        Assert.Equal(isHit, world.Sent.OfType<H0614_tagUseSkillPos>().Single(static one => one.SkillID == AimedSkill).HurtList is [_, ..]);
    }

    /// <summary>A boss must not stop the story for good, so each defeat reduces the damage that it deals to this hero, up to a limit.</summary>
    [Fact]
    public void A_hero_defeated_by_a_boss_takes_less_damage_from_it()
    {
        const int gulp = 10304, wolf = 10101;
        using var world = new TestWorld(33);
        var shares = new List<double>();
        for (int i = 0; i < 5; i++)
        {
            shares.Add(Math.Round(BossFamiliarity.GetDamageFactor(world.Hero, gulp), 2));
            world.Get<HeroHealth>().Damage(world.Hero, uint.MaxValue, byNpc: i == 0 ? wolf : gulp);
            world.Get<HeroHealth>().Revive(world.Hero);
        }
        Assert.Equal([1, 1, 0.7, 0.4, 0.2], shares);
        Assert.Equal(1, BossFamiliarity.GetDamageFactor(world.Hero, wolf));
    }

    /// <summary>Helpers that a boss has called belong to his fight: they get easier with him, and a defeat by them counts as one by him.</summary>
    [Fact]
    public void A_defeat_by_a_boss_s_helpers_counts_as_one_by_the_boss()
    {
        const int captain = 13047, crew = 13044;
        using var world = new TestWorld(80);
        var (hero, monsters) = (world.Hero, world.Get<Monsters>());
        hero.InstanceId = 7;
        world.Do(() =>
        {
            Monsters.Monster Add(int kind) => monsters.SpawnFor(ServerTables<NPCConfig>.Get(kind)!, Place.Of(hero), null);
            var helper = Add(crew);
            helper.CalledBy = Add(captain);
            monsters.StartFight(helper, hero, Clocks.ExactReal);
        });
        for (int i = 0; i < 600 && !world.Get<HeroHealth>().IsDead(hero); i++) world.Wait(0.5);
        Assert.Equal((0.7f, 1f), (BossFamiliarity.GetDamageFactor(hero, captain), BossFamiliarity.GetDamageFactor(hero, crew)));
    }

    /// <summary>A healer who could heal himself while he is alone could not be beaten by a hero of his level.</summary>
    [Fact]
    public void A_healer_heals_others_in_his_fight_but_not_himself()
    {
        const int healer = 14503, wolf = 10101;
        using var world = new TestWorld(60);
        var (hero, monsters) = (world.Hero, world.Get<Monsters>());
        hero.InstanceId = 7;
        List<Monsters.Monster> wounded = [];
        world.Do(() =>
        {
            foreach (var (kind, hall) in ((int, int)[])[(healer, 7), (wolf, 7), (wolf, 8)])
            {
                var monster = monsters.SpawnFor(ServerTables<NPCConfig>.Get(kind)!, Place.Of(hero) with { InstanceId = hall }, null);
                monster.Health /= 4;
                wounded.Add(monster);
            }
            monsters.StartFight(wounded[0], hero, Clocks.ExactReal);
        });
        for (int i = 0; i < 60; i++) world.Wait(0.5);
        Assert.Equal([false, true, false], wounded.Select(static one => one.Health > one.Config.DHP / 4));
    }
}
