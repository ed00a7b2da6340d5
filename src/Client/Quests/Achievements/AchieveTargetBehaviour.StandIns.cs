/// <summary>The achievements of one place.</summary>
[StandIn("achievements")]
public partial class AchieveTargetBehaviour : Component { public void Init(int mapId) { } }
