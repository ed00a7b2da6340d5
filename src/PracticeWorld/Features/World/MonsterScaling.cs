using System.Reflection;

namespace PracticeWorld.Features;

/// <summary>Scales monsters to the level of the heroes who fight them.</summary>
static class MonsterScaling
{
    static readonly FieldInfo[] columns = typeof(NPCConfig).GetFields(BindingFlags.Public | BindingFlags.Instance);

    /// <param name="health">Additional factor for the health, for fights of several heroes.</param>
    internal static NPCConfig ScaleTo(int level, NPCConfig row, double health = 1)
    {
        var scaled = new NPCConfig();
        foreach (var column in columns) column.SetValue(scaled, column.GetValue(row));
        double share = (double)HeroHealth.PowerAtLevel(level) / HeroHealth.PowerAtLevel(row.NPCLV);
        (scaled.NPCLV, scaled.MinAtk, scaled.MaxAtk, scaled.Def) =
            (level, (int)(row.MinAtk * share), (int)(row.MaxAtk * share), (int)(row.Def * share));
        scaled.DHP = (int)Math.Min(int.MaxValue, row.DHP * share * health);
        // A monster that has become stronger also gives more experience. A weaker one still gives what its own level is worth.
        scaled.SP = (int)Math.Min(int.MaxValue, row.SP * Math.Max(1, share));
        return scaled;
    }
}
