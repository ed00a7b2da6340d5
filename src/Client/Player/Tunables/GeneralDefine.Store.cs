/// <summary>The stores.</summary>
public static partial class GeneralDefine
{
    /// <summary>Kinds of money for which a purchase is told in one line.</summary>
    [Tunable("BuyItemHinit")] public static List<int> normalBuyCoinsTypes { get; private set; } = [];
    /// <summary>When goods come back, by their kind of refresh: text keys.</summary>
    [Tunable("RefreshText")] public static Dictionary<int, string> storeRefreshTexts { get; private set; } = [];
    /// <summary>The level from which the pedlar makes himself heard once a day.</summary>
    [Tunable("MallPush")] public static int storeTrailerLv { get; private set; }
    /// <summary>Goods that get a red point, by the rule for it: free, new this morning, companions, affordable, the guild's of the day (6).</summary>
    [Tunable("StoreRedRules", Optional = true)] public static Dictionary<int, List<int>> storeRedRules { get; private set; } = [];
    /// <summary>Goods that are offered over the world, by the kind of offer.</summary>
    [Tunable("StoreRedRules", 2, Optional = true)] public static Dictionary<int, List<int>> storePushRules { get; private set; } = [];
    /// <summary>Recipes, by store.</summary>
    [Tunable("StoreRedRules", 3, Optional = true)] public static Dictionary<int, List<int>> storeRecipes { get; private set; } = [];
}
