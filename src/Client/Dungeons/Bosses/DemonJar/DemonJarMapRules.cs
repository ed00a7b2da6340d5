using Vexal.UI;

/// <summary>Logs a demon jar fight when it ends.</summary>
[RulesForMap(MapIds.DemonJar)]
sealed class DemonJarMapRules : MapRules
{
    public override void OnEnded(DungeonResult result)
    {
        base.OnEnded(result);
        DemonJarModel.Instance.OnFightEnded(result);
    }
}
