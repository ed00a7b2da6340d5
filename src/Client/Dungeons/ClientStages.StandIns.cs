/// <summary>Towers that the client plays: the next storey begins where the last one ended.</summary>
[StandIn("towers")]
public partial class RuneTowerDungeonStage : DungeonStage { public void PerformChallengeNextLevel() { } }

[StandIn("towers")]
public partial class SkyTowerDungeonStage : DungeonStage { public void PerformChallengeNextLevel() { } }
