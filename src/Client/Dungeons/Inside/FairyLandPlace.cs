using Vexal.UI;

/// <summary>Ending this dungeon for the first time completes its beginners' guide.</summary>
[At(MapIds.FairyLand)]
sealed class FairyLandPlace : PlaceRules
{
    public override void OnEnded(DungeonResult result)
    {
        if (!NewBieCenter.Instance.IsGuideCompleted(GeneralDefine.fairyLandGuideId))
            NewBieCenter.Instance.FinishNewBieGuide(GeneralDefine.fairyLandGuideId);
        base.OnEnded(result);
    }
}
