namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class IceCrystalVeinModel : Model
{
    [StandIn("dungeons")] public void IceLodeInfo(HB204_tagMCIceLodeInfo record) { }
}
