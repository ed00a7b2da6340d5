/// <summary>A root in one of the five elements: what each point of it gives, and what it asks of the others.</summary>
public class ReikiRootConfig : TableRow<ReikiRootConfig>
{
    /// <summary>The number of the root as an attribute.</summary>
    public int id;
    /// <summary>Attribute and value.</summary>
    public Int2[] attrs;
    /// <summary>Points at which the root gets better.</summary>
    public int[] qualityPoints;
    /// <summary>Roots and points that the ones before and after it must have.</summary>
    public Int2[] preRoot, nextRoot;

    public int QualityOf(int points) => qualityPoints.Count(needed => points >= needed);
}

/// <summary>The light of a root of some quality.</summary>
public class ReikiRootEffectConfig : TableRow<ReikiRootEffectConfig>, IConfigPostProcess
{
    public int id, root, quality, effect;

    static readonly Dictionary<(int Root, int Quality), ReikiRootEffectConfig> rows = [];

    public void OnConfigParseCompleted() => rows[(root, quality)] = this;

    public static ReikiRootEffectConfig? Get(int root, int quality) => rows.GetValueOrDefault((root, quality));
}
