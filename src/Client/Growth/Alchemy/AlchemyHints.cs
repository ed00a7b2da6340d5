namespace Vexal.UI;

/// <summary>
/// Guides new players from their first recipe to their first elixir. Hints for collecting and using finished elixirs repeat until the hero
/// reaches <see cref="AlchemyModel.autoFunctionGuideLevel"/>.
/// </summary>
static class AlchemyHints
{
    const int Take = 131, ToElixirs = 132, Eat = 133, Learn = 134, Gather = 135, Brew = 136;

    static FunctionalGuideCenter Center => FunctionalGuideCenter.Instance;
    static NewBieCenter Records => NewBieCenter.Instance;
    static AlchemyModel Model => AlchemyModel.Instance;
    static bool CanEat => Model.alchemyDrugRedpoint3.state == RedPointState.Simple;

    /// <summary>Shows the hint that fits the selected recipe. Called whenever the brewing page refreshes.</summary>
    internal static void AtKettle(int recipe)
    {
        int state = Model.GetStoveState(recipe);
        bool idle = !Model.IsStoveAlcheming((int)AlchemyType.Normal, out _);
        Point(state == AlchemyModel.Done ? Take : CanEat ? ToElixirs
            : Model.GetEatenDrugs() > 0 || !idle ? 0
            : !Model.IsGraspRecipe(recipe) ? Model.TryLearn(recipe, out _) ? Learn : 0
            : Model.IsAlchemyEnoughMaterial(recipe, out _) ? Brew : Gather);
    }

    internal static void AtElixirs() => Point(CanEat ? Eat : 0);

    /// <summary>Shows one hint and removes the others. Hints for learning, gathering and brewing are shown only once.</summary>
    static void Point(int hint)
    {
        if (hint != 0 && Center.ExistUnderwayGuide(hint)) return;
        Leave();
        if (hint == 0 || PlayerDatas.Instance.baseData.LV >= Model.autoFunctionGuideLevel || Center.ExistAnyUnderwayGuide() || Records.inGuiding) return;
        if (hint >= Learn && Records.IsGuideCompleted(hint)) return;
        Records.ResetGuide(hint);
        Center.StartGuide(hint);
    }

    internal static void Leave() { for (int hint = Take; hint <= Brew; hint++) if (Center.ExistUnderwayGuide(hint)) Center.RemoveGuide(hint); }
}
