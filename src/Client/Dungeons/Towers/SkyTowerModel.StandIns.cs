namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class SkyTowerModel : Model
{
    [StandIn("towers")] public void UpdateHighestPassFloor(HB213_tagMCSkyTowerInfo record) { }
    [StandIn("towers")] public int currentFloor => 0;
    [StandIn("towers")] public bool IsChallengable() => false;
}
