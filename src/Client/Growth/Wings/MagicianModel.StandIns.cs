namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class MagicianModel : Model
{
    [StandIn("wings")] public void UpdateGodWeaponInfo(HA31D_tagMCGodWeaponLVList record) { }
}
