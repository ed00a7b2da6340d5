/// <summary>The towers of words: the next storey begins where the last one ended.</summary>
[StandIn("Dungeons/Towers")]
public partial class RuneTowerDungeonStage : DungeonStage { public void PerformChallengeNextLevel() { } }
