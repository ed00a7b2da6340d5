namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class SkyTowerModel : Model
{
    [StandIn("Dungeons/Towers")] public void UpdateHighestPassFloor(HB213_tagMCSkyTowerInfo record) { }
    [StandIn("Dungeons/Towers")] public int currentFloor => 0;
    [StandIn("Dungeons/Towers")] public bool IsChallengable() => false;
}
