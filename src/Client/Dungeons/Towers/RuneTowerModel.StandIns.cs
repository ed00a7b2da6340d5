namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class RuneTowerModel : Model
{
    [StandIn("towers")] public void OnGetSweepResult(string json) { }
    [StandIn("towers")] public int yesterdayPassFloor { get; set; }
}
