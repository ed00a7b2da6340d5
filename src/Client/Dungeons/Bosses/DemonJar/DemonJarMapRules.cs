using Vexal.UI;

/// <summary>
/// Logs a demon jar fight when it ends. A hero who leaves a shared boss can come back, but one who leaves a solo boss has lost his entry.
/// </summary>
[RulesForMap(MapIds.DemonJar)]
sealed class DemonJarMapRules : MapRules
{
    public override string LeaveQuestion => ClientDungeonStageUtility.isClientDungeon ? Language.Get("Jar_LeaveAlone") : base.LeaveQuestion;

    public override void OnEnded(DungeonResult result)
    {
        base.OnEnded(result);
        DemonJarModel.Instance.OnFightEnded(result);
    }
}
