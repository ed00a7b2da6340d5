namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class RuneTowerModel : Model
{
    [StandIn("towers")] public void OnGetSweepResult(string json) { }
    [StandIn("towers")] public int yesterdayPassFloor { get; set; }
    [StandIn("towers")] public int currentFloor => 0;
    /// <summary>The player has been asked whether he goes on.</summary>
    [StandIn("towers")] public bool waitNextConfirm => false;
    [StandIn("towers")] public bool allTowerCompleted => false;
}
