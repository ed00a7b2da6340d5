namespace Vexal.UI;

/// <summary>Rune recipes by the quality of the result, the selected recipe, and red points for those that the player can follow.</summary>
public class RuneComposeModel : Model, IPlayerLoginOk, ISwitchAccount
{
    const int RootPoint = 108, ComposeRedpointId = 10803, FirstQualityRedpointId = 1080300, MaxRecipesPerQuality = 100;

    readonly Dictionary<int, List<RuneComposeConfig>> runeComposeDict = [];
    readonly Redpoint m_RuneComposeRedpoint = new(RootPoint, ComposeRedpointId);
    readonly Dictionary<int, Redpoint> m_RuneComposeTypeRedpoints = [];
    readonly Dictionary<int, List<Redpoint>> m_RuneComposeRedpoints = [];

    /// <summary>Quality whose recipes are listed, or 0 for none.</summary>
    public int presentSelectRuneQuality { get; set; }
    /// <summary>Index of the selected recipe in that list, or -1 for none.</summary>
    public int presentSelectComposeRune { get; set; } = -1;

    static RuneModel Runes => RuneModel.Instance;

    /// <summary>Qualities that have recipes, in table order.</summary>
    public IEnumerable<int> Qualities => runeComposeDict.Keys;
    public IReadOnlyList<RuneComposeConfig> GetRecipes(int quality) => runeComposeDict.GetValueOrDefault(quality) ?? [];

    public override void Init()
    {
        foreach (var row in RuneComposeConfig.GetValues())
        {
            if (ItemConfig.Get(row.TagItemID) is not { ItemColor: var quality }) continue;
            if (!runeComposeDict.TryGetValue(quality, out var recipes)) runeComposeDict[quality] = recipes = [];
            recipes.Add(row);
        }
        PlayerDatas.Instance.playerDataRefreshEvent += type => { if (type == PlayerDataType.MagicEssence) UpdateRedpoint(); };
        VirtualPackModel.Instance.virtualPackRefresh += pack => { if (pack == PackType.RunePack) UpdateRedpoint(); };
        Runes.onRuneTowerRefresh += UpdateRedpoint;
        Runes.onRuneHoleRefresh += UpdateRedpoint;
        foreach (var (quality, recipes) in runeComposeDict)
        {
            m_RuneComposeTypeRedpoints[quality] = new(ComposeRedpointId, FirstQualityRedpointId + quality);
            m_RuneComposeRedpoints[quality] =
                [.. recipes.Select((_, i) => new Redpoint(FirstQualityRedpointId + quality, GetRedpointId(quality, i)))];
        }
    }

    internal static int GetRedpointId(int quality, int index) => (FirstQualityRedpointId + quality) * MaxRecipesPerQuality + index;

    public void OnPlayerLoginOk() => UpdateRedpoint();
    /// <summary>Clears the selection, because the recipe may be locked for another hero.</summary>
    public void OnSwitchAccount() => (presentSelectRuneQuality, presentSelectComposeRune) = (0, -1);

    public RuneComposeConfig? GetRuneCompose(int itemColor, int index) => GetRecipes(itemColor).ElementAtOrDefault(index);
    public Redpoint? GetRedpoint(int quality) => m_RuneComposeTypeRedpoints.GetValueOrDefault(quality);

    /// <summary>Returns whether the rune tower's floor that unlocks the resulting rune has not been passed yet.</summary>
    internal static bool IsLocked(RuneComposeConfig recipe) => RuneConfig.Get(recipe.TagItemID)?.TowerID > Runes.passRuneTowerFloor;

    public void UpdateRedpoint()
    {
        foreach (var (quality, recipes) in runeComposeDict)
            for (int i = 0; i < recipes.Count; i++)
                m_RuneComposeRedpoints[quality][i].IsOn = !IsLocked(recipes[i]) && CanCompose(recipes[i], out _, out _);
    }

    /// <summary>Returns whether the player has the materials, and finds the two best runes for the recipe. Both may be of the same kind.</summary>
    internal static bool CanCompose(RuneComposeConfig recipe, out RuneItem? first, out RuneItem? second)
    {
        var bestFirst = first = Runes.GetComposeMaterials(recipe.NeedItem[0]).MaxBy(static item => item.level);
        second = Runes.GetComposeMaterials(recipe.NeedItem[1]).Where(item => item != bestFirst).MaxBy(static item => item.level);
        return first is not null && second is not null && PlayerDatas.Instance.extersion.magicEssence >= recipe.NeedMJ;
    }
}
