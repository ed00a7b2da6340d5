/// <summary>The achievements of one place.</summary>
[StandIn("Quests/Achievements")]
public partial class AchieveTargetBehaviour : Component { public void Init(int mapId) { } }
