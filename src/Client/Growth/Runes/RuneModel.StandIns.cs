namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class RuneModel : Model
{
    [StandIn("runes")] public void ReceivePackage(HA31F_tagMCRuneInfo record) { }
    [StandIn("runes")] public void ReceivePackage(HA3BA_tagMCTrialTowerInfo record) { }
}
