/// <summary>Settings of the stores.</summary>
public static partial class GeneralDefine
{
    /// <summary>Currencies for which a purchase shows only a one-line message.</summary>
    [Tunable("BuyItemHinit")] public static List<int> normalBuyCoinsTypes { get; private set; } = [];
    /// <summary>Refresh type of a product → key of the text that says when it is restocked.</summary>
    [Tunable("RefreshText")] public static Dictionary<int, string> storeRefreshTexts { get; private set; } = [];
    /// <summary>From this level on the store button shines once a day.</summary>
    [Tunable("MallPush")] public static int storeTrailerLv { get; private set; }
    /// <summary>Products with a red point, by rule: free, new today, companions, affordable, daily guild products (6).</summary>
    [Tunable("StoreRedRules", IsOptional = true)] public static Dictionary<int, List<int>> storeRedRules { get; private set; } = [];
    /// <summary>Products that are offered in a popup on the map, by kind of offer.</summary>
    [Tunable("StoreRedRules", 2, IsOptional = true)] public static Dictionary<int, List<int>> storePushRules { get; private set; } = [];
    /// <summary>Store → recipes.</summary>
    [Tunable("StoreRedRules", 3, IsOptional = true)] public static Dictionary<int, List<int>> storeRecipes { get; private set; } = [];
}
