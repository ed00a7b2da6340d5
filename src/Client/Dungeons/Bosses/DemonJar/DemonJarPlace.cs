using Vexal.UI;

/// <summary>Logs a demon jar fight when it ends.</summary>
[At(MapIds.DemonJar)]
sealed class DemonJarPlace : PlaceRules
{
    public override void OnEnded(DungeonResult result)
    {
        base.OnEnded(result);
        DemonJarModel.Instance.OnFightEnded(result);
    }
}
