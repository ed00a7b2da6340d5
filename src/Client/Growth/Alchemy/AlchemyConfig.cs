/// <summary>One elixir recipe.</summary>
public partial class AlchemyConfig : TableRow<AlchemyConfig>, IConfigPostProcess
{
    public int ID;
    public string AlchemName;
    public int AlchemItemID, AlchemType, AlchemyQuality, LearnNeedItemID, LearnNeedAlchemLV, LearnNeedLuck, NeedTime, AlchemyExp;
    /// <summary>
    /// Materials of one batch: pairs of item id and count joined by "_", the pairs separated by "|", in display order.
    /// </summary>
    public string Material;
    /// <summary>Item id → count needed for one batch.</summary>
    public Dictionary<int, int> Materials => field ??= ConfigParse.GetDic<int, int>(Material) ?? [];
    public int drugPromoteType;
    public string description;

    static readonly Dictionary<int, List<int>> recipesByStove = [];

    public void OnConfigParseCompleted()
    {
        if (!recipesByStove.TryGetValue(AlchemType, out var recipes)) recipesByStove[AlchemType] = recipes = [];
        if (!recipes.Contains(ID)) recipes.Add(ID);
    }

    /// <summary>Recipe ids of one type of stove, in table order.</summary>
    public static List<int>? GetAlchemies(int type) => recipesByStove.GetValueOrDefault(type);
}
