namespace Vexal.UI;

/// <summary>Recipes of runes by the quality of what they make, which of them the player looks at, and which he could follow.</summary>
public class RuneComposeModel : Model, IPlayerLoginOk, ISwitchAccount
{
    const int RootPoint = 108, OwnPoint = 10803, FirstTypePoint = 1080300, Recipes = 100;

    readonly Dictionary<int, List<RuneComposeConfig>> runeComposeDict = [];
    readonly Redpoint m_RuneComposeRedpoint = new(RootPoint, OwnPoint);
    readonly Dictionary<int, Redpoint> m_RuneComposeTypeRedpoints = [];
    readonly Dictionary<int, List<Redpoint>> m_RuneComposeRedpoints = [];

    /// <summary>Of which the recipes are unfolded; 0 for none.</summary>
    public int presentSelectRuneQuality { get; set; }
    /// <summary>Its place among them; -1 for none.</summary>
    public int presentSelectComposeRune { get; set; } = -1;

    static RuneModel Runes => RuneModel.Instance;

    /// <summary>In the order of the table.</summary>
    public IEnumerable<int> Qualities => runeComposeDict.Keys;
    public IReadOnlyList<RuneComposeConfig> RecipesOf(int quality) => runeComposeDict.GetValueOrDefault(quality) ?? [];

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
            m_RuneComposeTypeRedpoints[quality] = new(OwnPoint, FirstTypePoint + quality);
            m_RuneComposeRedpoints[quality] = [.. recipes.Select((_, i) => new Redpoint(FirstTypePoint + quality, PointOf(quality, i)))];
        }
    }

    internal static int PointOf(int quality, int index) => (FirstTypePoint + quality) * Recipes + index;

    public void OnPlayerLoginOk() => UpdateRedpoint();
    /// <summary>Another hero may not have found that recipe yet.</summary>
    public void OnSwitchAccount() => (presentSelectRuneQuality, presentSelectComposeRune) = (0, -1);

    public RuneComposeConfig? GetRuneCompose(int itemColor, int index) => RecipesOf(itemColor).ElementAtOrDefault(index);
    public Redpoint? GetRedpoint(int quality) => m_RuneComposeTypeRedpoints.GetValueOrDefault(quality);

    /// <summary>The tower has not let the rune go yet.</summary>
    internal static bool IsLocked(RuneComposeConfig recipe) => RuneConfig.Get(recipe.TagItemID)?.TowerID > Runes.passRuneTowerFloor;

    public void UpdateRedpoint()
    {
        foreach (var (quality, recipes) in runeComposeDict)
            for (int i = 0; i < recipes.Count; i++)
                m_RuneComposeRedpoints[quality][i].Lit = !IsLocked(recipes[i]) && CanMake(recipes[i], out _, out _);
    }

    /// <summary>The best runes that he has for it. A recipe may ask for two of a kind.</summary>
    internal static bool CanMake(RuneComposeConfig recipe, out RuneItem? first, out RuneItem? second)
    {
        var one = first = Runes.ForComposing(recipe.NeedItem[0]).MaxBy(static item => item.level);
        second = Runes.ForComposing(recipe.NeedItem[1]).Where(item => item != one).MaxBy(static item => item.level);
        return first is not null && second is not null && PlayerDatas.Instance.extersion.magicEssence >= recipe.NeedMJ;
    }
}
