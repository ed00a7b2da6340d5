namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class KingTreasureModel : Model
{
    [StandIn("treasures")] public void OnReceivePackage(HA352_tagMCMagicWeaponLVInfo record) { }
}
