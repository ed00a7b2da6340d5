namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class WheelOfFortuneModel : Model
{
    [StandIn("Events/Draws")] public void BindJadeWheelResult(HA324_tagMCBindJadeWheelResult record) { }
}
