using Vexal.UI;

/// <summary>Notes when a demon jar fight begins and ends.</summary>
[RulesForMap(MapIds.DemonJar)]
sealed class DemonJarMapRules : MapRules
{
    public override void OnEntered()
    {
        base.OnEntered();
        DemonJarModel.Instance.OnFightEntered();
    }

    public override void OnEnded(DungeonResult result)
    {
        base.OnEnded(result);
        DemonJarModel.Instance.OnFightEnded(result);
    }
}
