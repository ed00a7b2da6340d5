namespace Vexal.UI;

/// <summary>
/// Leads a newcomer from his first recipe to his first elixir. Who has come further finds the way himself, except to what is done: that is pointed
/// at whenever it waits, until he is older.
/// </summary>
static class AlchemyHints
{
    const int Take = 131, ToElixirs = 132, Eat = 133, Learn = 134, Gather = 135, Brew = 136;

    static FunctionalGuideCenter Center => FunctionalGuideCenter.Instance;
    static NewBieCenter Records => NewBieCenter.Instance;
    static AlchemyModel Model => AlchemyModel.Instance;
    static bool CanEat => Model.alchemyDrugRedpoint3.state == RedPointState.Simple;

    /// <summary>On the page of the kettle, whenever something has changed there.</summary>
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

    /// <summary>One at a time; the first steps once only.</summary>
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
