namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class FlashRushToBuyModel : Model
{
    [StandIn("gifts")] public void UpdateFullSeverBuyInfo(HA906_tagGCStoreServerBuyCntInfo record) { }
    [StandIn("gifts")] public void UpdateFlashSaleAppointmentInfo(HAA18_tagMCFlashSaleAppointmentInfo record) { }
}
