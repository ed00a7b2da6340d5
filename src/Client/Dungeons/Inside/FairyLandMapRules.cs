using Vexal.UI;

/// <summary>Ending this dungeon for the first time completes its beginners' guide.</summary>
[RulesForMap(MapIds.FairyLand)]
sealed class FairyLandMapRules : MapRules
{
    public override void OnEnded(DungeonResult result)
    {
        if (!NewBieCenter.Instance.IsGuideCompleted(GeneralDefine.fairyLandGuideId))
            NewBieCenter.Instance.FinishNewBieGuide(GeneralDefine.fairyLandGuideId);
        base.OnEnded(result);
    }
}
