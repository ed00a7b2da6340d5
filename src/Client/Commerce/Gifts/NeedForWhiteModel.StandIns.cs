namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class NeedForWhiteModel : Model
{
    [StandIn("Commerce/Gifts")] public void FreeGoodsInfo(HA318_tagMCFreeGoodsInfo record) { }
}
