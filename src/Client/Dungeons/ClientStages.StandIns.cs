/// <summary>Towers that the client plays: the next storey begins where the last one ended.</summary>
[StandIn("Dungeons/Towers")]
public partial class RuneTowerDungeonStage : DungeonStage { public void PerformChallengeNextLevel() { } }

[StandIn("Dungeons/Towers")]
public partial class SkyTowerDungeonStage : DungeonStage { public void PerformChallengeNextLevel() { } }
