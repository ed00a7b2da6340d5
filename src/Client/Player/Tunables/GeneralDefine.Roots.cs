/// <summary>Settings of the reiki roots: sources of points, recommended shares, and resets.</summary>
public static partial class GeneralDefine
{
    /// <summary>From the first level on, each level-up gives this many root points.</summary>
    [Tunable("LVUPAddPoint")] public static int rootPointsFromLevel { get; private set; }
    [Tunable("LVUPAddPoint", 2)] public static int rootPointsPerLevel { get; private set; }
    /// <summary>A treasure and a title that give root points, and how many.</summary>
    [Tunable("FabaoAddPoint")] public static int rootTreasure { get; private set; }
    [Tunable("FabaoAddPoint", 2)] public static int rootTreasurePoints { get; private set; }
    [Tunable("TitleAddPoint")] public static int rootTitle { get; private set; }
    [Tunable("TitleAddPoint", 2)] public static int rootTitlePoints { get; private set; }
    /// <summary>
    /// Levels from which an expert skill can be chosen although its root lacks points: rootLevelBefore if the previous root has too few,
    /// rootLevelAfter if the next root has too few. Below rootLevelBefore a reset of the points is free.
    /// </summary>
    [Tunable("LimitAddPoint")] public static int rootLevelBefore { get; private set; }
    [Tunable("LimitAddPoint", 2)] public static int rootLevelAfter { get; private set; }
    /// <summary>Ways to get more points.</summary>
    [Tunable("LimitAddPoint", 3)] public static int[] rootGetWays { get; private set; } = [];
    /// <summary>Items that reset the points. The first one is permanent, the others expire.</summary>
    [Tunable("LimitAddPoint", 4)] public static int[] rootResetItems { get; private set; } = [];
    /// <summary>Job → roots with the recommended share of the points for each.</summary>
    [Tunable("RecommendPoint")] public static Dictionary<int, int[][]> rootShares { get; private set; } = [];
}
