/// <summary>The roots: where their points come from, how they are best given, and what takes them back.</summary>
public static partial class GeneralDefine
{
    /// <summary>From that level on each level brings so many.</summary>
    [Tunable("LVUPAddPoint")] public static int rootPointsFromLevel { get; private set; }
    [Tunable("LVUPAddPoint", 2)] public static int rootPointsPerLevel { get; private set; }
    /// <summary>A treasure and a title that bring more of them.</summary>
    [Tunable("FabaoAddPoint")] public static int rootTreasure { get; private set; }
    [Tunable("FabaoAddPoint", 2)] public static int rootTreasurePoints { get; private set; }
    [Tunable("TitleAddPoint")] public static int rootTitle { get; private set; }
    [Tunable("TitleAddPoint", 2)] public static int rootTitlePoints { get; private set; }
    /// <summary>Levels below which a root whose neighbours are not ready stays closed; below the first, taking points back is free.</summary>
    [Tunable("LimitAddPoint")] public static int rootLevelBefore { get; private set; }
    [Tunable("LimitAddPoint", 2)] public static int rootLevelAfter { get; private set; }
    /// <summary>Ways to more points; things that take them back, first the one that keeps for ever.</summary>
    [Tunable("LimitAddPoint", 3)] public static int[] rootGetWays { get; private set; } = [];
    [Tunable("LimitAddPoint", 4)] public static int[] rootResetItems { get; private set; } = [];
    /// <summary>By job: roots and how much each should have of the points.</summary>
    [Tunable("RecommendPoint")] public static Dictionary<int, int[][]> rootShares { get; private set; } = [];
}
