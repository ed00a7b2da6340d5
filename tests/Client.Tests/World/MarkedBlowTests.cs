using PracticeWorld;
using PracticeWorld.Features;

namespace Client.Tests.World;

/// <summary>Whoever only stands in the marked blows of a boss falls after a few of them; whoever steps aside is merely scratched.</summary>
public class MarkedBlowTests
{
    const int Damage = 1010;

    [Theory]
    [InlineData(13017, 18)] [InlineData(10304, 34)] [InlineData(13029, 40)] [InlineData(10404, 58)] [InlineData(13034, 66)]
    [InlineData(13047, 90)] [InlineData(13048, 105)] [InlineData(10604, 145)]
    [InlineData(15231, 70)] [InlineData(15232, 110)] [InlineData(15233, 70)] [InlineData(15234, 90)]
    public void AMarkedBlowOfABossIsFelt(int boss, int level)
    {
        using var world = new Counter((ushort)level);
        var row = Scaled.To(level, Rules<NPCConfig>.Get(boss)!);
        var strength = world.Get<Life>().StrengthOf(world.Hero);
        double Costs(double share) => ((row.MinAtk + row.MaxAtk) / 2.0 - strength[Strength.Defence]) * share / strength[Strength.Health];
        double hardest = ((int[])[row.Skill2, row.Skill3, row.Skill4, row.Skill5]).Max(id => Beasts.Effect(Rules<SkillConfig>.Get(id), Damage)?.Value1 ?? 0) / 10000.0;
        Assert.InRange(Costs(hardest), 0.2, 0.45);
        Assert.InRange(Costs(1), 0.03, 0.1);
    }

    /// <summary>Nobody has to begin anew because he fell: only after a while it is whole again.</summary>
    [Fact]
    public void ABossThatHasWonKeepsItsWoundsForAWhile()
    {
        using var world = new Counter(34);
        Beasts.Beast gulp = null!;
        world.Do(() =>
        {
            gulp = world.Get<Beasts>().Keep(Rules<NPCConfig>.Get(10304)!, Place.Of(world.Hero), null);
            (gulp.Health, gulp.Foe) = (1000, world.Hero);
            world.Get<Life>().Hurt(world.Hero, uint.MaxValue);
        });
        world.Pass(30);
        Assert.Equal((null, 1000u), (gulp.Foe, gulp.Health));
        world.Pass(100);
        Assert.Equal((uint)gulp.Kind.DHP, gulp.Health);
    }
}
