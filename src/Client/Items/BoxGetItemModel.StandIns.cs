namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class BoxGetItemModel : Model
{
    [StandIn("items")] public void SetGetBoxItemInfo(HA810_tagMCNotifyUseItemGetItem record) { }
}
