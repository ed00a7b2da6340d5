namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class BossHomeModel : Model
{
    [StandIn("Dungeons/Bosses/Home")] public int wearyValue { get; set; }
    [StandIn("Dungeons/Bosses/Home")] public int boughtTimes { get; set; }
    /// <summary>The rank from which the floor costs nothing; below 0 for everybody.</summary>
    [StandIn("Dungeons/Bosses/Home")] public int GetFloorVipRequirement(int floor) => -1;
    [StandIn("Dungeons/Bosses/Home")] public int GetVipLackCost(int floor) => 0;
}

/// <summary>The bosses of this place and when they come back.</summary>
[StandIn("Dungeons/Bosses/Home")]
public partial class DungeonBossBriefInfoContainer : Component { public void Dispose() { } }
