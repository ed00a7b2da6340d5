using Vexal.UI;

/// <summary>The first way out of the grove ends its lesson.</summary>
[At(MapIds.TurningGrove)]
sealed class TurningGrovePlace : PlaceRules
{
    public override void Ended(DungeonResult result)
    {
        if (!NewBieCenter.Instance.IsGuideCompleted(GeneralDefine.fairyLandGuideId)) NewBieCenter.Instance.FinishNewBieGuide(GeneralDefine.fairyLandGuideId);
        base.Ended(result);
    }
}
