using System.Diagnostics.CodeAnalysis;

namespace Vexal.UI;

// Elixir use limits, and the red points of the alchemy window.
public partial class AlchemyModel
{
    // In the table of use limits, elixirs have the function id of gems, not that of alchemy.
    const int ElixirFuncId = FuncIds.Gems, RootRedpointId = 110, FirstRecipeRedpointId = 110010000;

    readonly Dictionary<int, AlchemyDrugUseLimit> m_AlchemyDrugUseLimits = [];
    readonly Redpoint redpoint =
        new(1, RootRedpointId), alchemyDrugRedpoint1 = new(RootRedpointId, 11001), alchemyDrugRedpoint2 = new(RootRedpointId, 11002);
    public Redpoint alchemyDrugRedpoint3 { get; } = new(RootRedpointId, 11003);
    public Redpoint alchemyDrugRedpoint4 { get; } = new(RootRedpointId, 11004);
    readonly Dictionary<int, Redpoint> alchemyRedpoints = [];

    /// <summary>States of an elixir.</summary>
    public const int CanUse = 0, CanIncreaseLimit = 1, NoneHeld = 2, LimitReached = 3;

    public bool TryGetAlchemyUseLimit(int item, [NotNullWhen(true)] out AlchemyDrugUseLimit? limit) =>
        m_AlchemyDrugUseLimits.TryGetValue(item, out limit);
    public int GetAlchemyDrugUseLimit(int item) => m_AlchemyDrugUseLimits.GetValueOrDefault(item)?.GetUseLimit() ?? 0;

    /// <summary>Total number of elixirs that the hero has used.</summary>
    public int GetUsedElixirCount() => m_AlchemyDrugUseLimits.Values.Sum(static limit => limit.eatTimes);

    public int GetAlchemyDrugState(int item) => !m_AlchemyDrugUseLimits.TryGetValue(item, out var limit) ? int.MaxValue
        : limit.IsReachLimit() ? limit.CanUpgradeLimit() ? CanIncreaseLimit : LimitReached
        : GetHeldCount(item) > 0 ? CanUse : NoneHeld;

    internal static int GetElixirQuality(int item) => AlchemyConfig.GetValues().Find(row => row.AlchemItemID == item)?.AlchemyQuality ?? 0;
    public List<int> GetDrugQualitys() => [.. m_AlchemyDrugUseLimits.Keys.Select(GetElixirQuality).Distinct().Order()];

    /// <summary>Elixirs of a stove: first those that the hero can use, then those whose limit can be increased.</summary>
    public List<int> GetElixirs(AlchemyType stove) =>
        [.. m_AlchemyDrugUseLimits.Keys.Where(item => AttrFruitConfig.Get(item)!.drugType == (int)stove).OrderBy(GetAlchemyDrugState)
            .ThenBy(static item => AttrFruitConfig.Get(item)!.Sort)];

    public void ReceivePackage(HA339_tagMCAttrFruitEatCntList record)
    {
        foreach (var eatCount in record.EatCntList ?? [])
            if (m_AlchemyDrugUseLimits.TryGetValue((int)eatCount.ItemID, out var limit))
                limit.SetTimes(eatCount.EatCnt, (int)eatCount.ItemAddCnt, (int)eatCount.ItemBreakCnt);
        Signals.RaiseEach(alchemyDrugUseRefresh);
        CheckRedpoint();
    }

    void CreateRedpoints()
    {
        foreach (var row in AlchemyConfig.GetValues())
            alchemyRedpoints[row.ID] =
                new((row.AlchemType == (int)AlchemyType.Normal ? alchemyDrugRedpoint1 : alchemyDrugRedpoint2).id, FirstRecipeRedpointId + row.ID);
    }

    public int GetAlchemyRedpointId(int recipe) => alchemyRedpoints.GetValueOrDefault(recipe)?.id ?? 0;

    void OnFunctionStateChanged(int function) { if (function == Function) CheckRedpoint(); }
    void OnHeroDataChanged(PlayerDataType type) { if (type is PlayerDataType.FreePoint or PlayerDataType.LV or PlayerDataType.RealmLevel) CheckRedpoint(); }
    void OnItemCountChanged(PackType pack, int grid,
        int item) { if (m_AlchemyDrugUseLimits.ContainsKey(item) || AlchemyConfig.GetValues().Exists(row =>
        row.LearnNeedItemID == item || GetMaterials(row.ID).Exists(one => one.id == item))) CheckRedpoint(); }

    /// <summary>The server sends no message when a brew finishes, so the red points are checked here.</summary>
    void OnSecond()
    {
        foreach (int stove in (int[])[(int)AlchemyType.Normal, (int)AlchemyType.Fairy])
            if (isServerPrepare && IsStoveAlcheming(stove, out int recipe) && GetStoveState(recipe) == Done
                && alchemyRedpoints[recipe].state == RedPointState.None) CheckRedpoint();
    }

    void CheckRedpoint()
    {
        if (!isServerPrepare) return;
        bool open = FuncOpen.Instance.IsFuncOpen(Function);
        foreach (int stove in (int[])[(int)AlchemyType.Normal, (int)AlchemyType.Fairy])
        {
            var recipes = AlchemyConfig.GetAlchemies(stove) ?? [];
            var recipesWithRedpoint = !open ? [] : IsStoveAlcheming(stove, out int busy) ? GetStoveState(busy) == Done ? [busy] : []
                : recipes.FindAll(recipe => !IsGraspRecipe(recipe) && TryLearn(recipe, out _)) is { Count: > 0 } learnable ? learnable
                : recipes.FindAll(IsWorthBrewing);
            foreach (int recipe in recipes) alchemyRedpoints[recipe].IsOn = recipesWithRedpoint.Contains(recipe);
        }
        bool HasUsableElixir(AlchemyType stove) =>
            open && m_AlchemyDrugUseLimits.Keys.Any(item => AttrFruitConfig.Get(item)!.drugType == (int)stove && GetAlchemyDrugState(item) == CanUse);
        alchemyDrugRedpoint3.IsOn = HasUsableElixir(AlchemyType.Normal);
        alchemyDrugRedpoint4.IsOn = HasUsableElixir(AlchemyType.Fairy);
    }

    bool IsWorthBrewing(int recipe) => IsGraspRecipe(recipe) && Hero.LV < alchemyRedpointLevelLimits.GetValueOrDefault(recipe, int.MaxValue)
        && GetRemainingUses(AlchemyConfig.Get(recipe)!.AlchemItemID) > 0 && IsAlchemyEnoughMaterial(recipe, out _);

    /// <summary>How many more of this elixir the hero could use, not counting those in the pack.</summary>
    public int GetRemainingUses(int item) =>
        m_AlchemyDrugUseLimits.TryGetValue(item, out var limit) ? Math.Max(0, limit.GetUseLimit() - limit.eatTimes - GetHeldCount(item))
            : int.MaxValue;
}
