/// <summary>Settings of the stores.</summary>
public static partial class GeneralDefine
{
    /// <summary>Currencies for which a purchase shows only a one-line message.</summary>
    [Tunable("BuyItemHinit")] public static List<int> normalBuyCoinsTypes { get; private set; } = [];
    /// <summary>Refresh type of a product → key of the text that says when it is restocked.</summary>
    [Tunable("RefreshText")] public static Dictionary<int, string> storeRefreshTexts { get; private set; } = [];
    /// <summary>From this hero level on the store button is highlighted once a day.</summary>
    [Tunable("MallPush")] public static int storeTrailerLv { get; private set; }
    /// <summary>
    /// Rule → store ids of the products that get a red point by it. Rules: 1 free, 2 once a day, 3 new pets and mounts, 4 affordable, 6 daily
    /// products of the guild store.
    /// </summary>
    [Tunable("StoreRedRules", IsOptional = true)] public static Dictionary<int, List<int>> storeRedRules { get; private set; } = [];
    /// <summary>
    /// Store ids of products that are announced when the hero has enough help points for them. Key 1: once a day, key 2: only once.
    /// </summary>
    [Tunable("StoreRedRules", 2, IsOptional = true)] public static Dictionary<int, List<int>> storePushRules { get; private set; } = [];
    /// <summary>Store type → store ids of recipes. They get a red point if the hero can buy and learn them.</summary>
    [Tunable("StoreRedRules", 3, IsOptional = true)] public static Dictionary<int, List<int>> storeRecipes { get; private set; } = [];
}
