/// <summary>A reiki root of one of the five elements: the attributes that each point gives, and the points required of other roots.</summary>
public class ReikiRootConfig : TableRow<ReikiRootConfig>
{
    /// <summary>The root's id. It is also its attribute id.</summary>
    public int id;
    /// <summary>Pairs of attribute and value for each point.</summary>
    public Int2[] attrs;
    /// <summary>Points needed for each quality.</summary>
    public int[] qualityPoints;
    /// <summary>Required points of the neighbouring roots, as pairs of root and points.</summary>
    public Int2[] preRoot, nextRoot;

    public int GetQuality(int points) => qualityPoints.Count(needed => points >= needed);
}

/// <summary>Effect shown for a root at a quality.</summary>
public class ReikiRootEffectConfig : TableRow<ReikiRootEffectConfig>, IConfigPostProcess
{
    public int id, root, quality, effect;

    static readonly Dictionary<(int Root, int Quality), ReikiRootEffectConfig> rows = [];

    public void OnConfigParseCompleted() => rows[(root, quality)] = this;

    public static ReikiRootEffectConfig? Get(int root, int quality) => rows.GetValueOrDefault((root, quality));
}
