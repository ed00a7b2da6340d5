namespace Vexal.UI;

/// <summary>
/// Guides new players from their first recipe to their first elixir. Hints for collecting and using finished elixirs repeat until the hero
/// reaches <see cref="AlchemyModel.autoFunctionGuideLevel"/>.
/// </summary>
static class AlchemyHints
{
    const int TakeGuide = 131, ElixirPageGuide = 132, UseElixirGuide = 133, LearnGuide = 134, GatherGuide = 135, BrewGuide = 136;

    static FunctionalGuideCenter ActiveGuides => FunctionalGuideCenter.Instance;
    static NewBieCenter CompletedGuides => NewBieCenter.Instance;
    static AlchemyModel Model => AlchemyModel.Instance;
    static bool CanUseElixir => Model.alchemyDrugRedpoint3.state == RedPointState.Simple;

    /// <summary>Shows the hint that fits the selected recipe. Called whenever the brewing page refreshes.</summary>
    internal static void ShowForRecipe(int recipe)
    {
        int state = Model.GetStoveState(recipe);
        bool idle = !Model.IsStoveAlcheming((int)AlchemyType.Normal, out _);
        ShowHint(state == AlchemyModel.Done ? TakeGuide : CanUseElixir ? ElixirPageGuide
            : Model.GetUsedElixirCount() > 0 || !idle ? 0
            : !Model.IsGraspRecipe(recipe) ? Model.TryLearn(recipe, out _) ? LearnGuide : 0
            : Model.IsAlchemyEnoughMaterial(recipe, out _) ? BrewGuide : GatherGuide);
    }

    internal static void ShowForElixirs() => ShowHint(CanUseElixir ? UseElixirGuide : 0);

    /// <summary>Shows one hint and removes the others. Hints for learning, gathering and brewing are shown only once.</summary>
    static void ShowHint(int hint)
    {
        if (hint != 0 && ActiveGuides.ExistUnderwayGuide(hint)) return;
        RemoveHints();
        if (hint == 0 || PlayerDatas.Instance.baseData.LV >= Model.autoFunctionGuideLevel || ActiveGuides.ExistAnyUnderwayGuide()
            || CompletedGuides.inGuiding) return;
        if (hint >= LearnGuide && CompletedGuides.IsGuideCompleted(hint)) return;
        CompletedGuides.ResetGuide(hint);
        ActiveGuides.StartGuide(hint);
    }

    internal static void RemoveHints()
    {
        for (int hint = TakeGuide; hint <= BrewGuide; hint++) if (ActiveGuides.ExistUnderwayGuide(hint)) ActiveGuides.RemoveGuide(hint);
    }
}
