namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class RidingPetBossModel : Model
{
    [StandIn("bosses")] public void ReceivePackage(HA007_tagGCFBLinePlayerCnt record) { }
    [StandIn("bosses")] public void ReceivePackage(HAC07_tagGCHorsePetBossInfo record) { }
}
