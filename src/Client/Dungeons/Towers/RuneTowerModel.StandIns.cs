namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class RuneTowerModel : Model
{
    [StandIn("Dungeons/Towers")] public void OnGetSweepResult(string json) { }
    [StandIn("Dungeons/Towers")] public int yesterdayPassFloor { get; set; }
    [StandIn("Dungeons/Towers")] public int currentFloor => 0;
    /// <summary>The player has been asked whether he goes on.</summary>
    [StandIn("Dungeons/Towers")] public bool waitNextConfirm => false;
    [StandIn("Dungeons/Towers")] public bool allTowerCompleted => false;
}
