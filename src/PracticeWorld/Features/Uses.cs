namespace PracticeWorld.Features;

/// <summary>Draughts, scrolls and bundles: what they do when a hero uses them.</summary>
sealed class Draughts : Feature
{
    const int Heals = 3101, Teaches = 3102;
    const double Rest = 12;

    readonly Dictionary<uint, double> rests = [];

    public override bool Uses(Hero hero, Stack stack, ref int count, uint choice)
    {
        var row = stack.Row;
        switch (row.Effect1)
        {
            case Heals:
                count = 1;
                if (World.Get<Life>().IsDead(hero) || Clocks.ExactReal < rests.GetValueOrDefault(hero.ID)) return false;
                rests[hero.ID] = Clocks.ExactReal + Rest;
                World.Get<Life>().Heal(hero, (uint)row.EffectValueA1);
                return true;
            case Teaches:
                World.Get<Learning>().Learn(hero, (uint)(Rules<PlayerLVConfig>.Get(hero.Level)?.ReExp ?? 0) * 6 * (uint)(row.EffectValueA1 * count));
                return true;
            default: return false;
        }
    }
}
