using System.Reflection;

namespace PracticeWorld.Features;

/// <summary>Beasts that are as strong as those who meet them.</summary>
static class MonsterScaling
{
    static readonly FieldInfo[] columns = typeof(NPCConfig).GetFields(BindingFlags.Public | BindingFlags.Instance);

    /// <param name="health">How many times its share of health; it is hungrier when they are many.</param>
    internal static NPCConfig ScaleTo(int level, NPCConfig row, double health = 1)
    {
        var grown = new NPCConfig();
        foreach (var column in columns) column.SetValue(grown, column.GetValue(row));
        double share = (double)HeroHealth.PowerAtLevel(level) / HeroHealth.PowerAtLevel(row.NPCLV);
        (grown.NPCLV, grown.MinAtk, grown.MaxAtk, grown.Def) = (level, (int)(row.MinAtk * share), (int)(row.MaxAtk * share), (int)(row.Def * share));
        grown.DHP = (int)Math.Min(int.MaxValue, row.DHP * share * health);
        return grown;
    }
}
