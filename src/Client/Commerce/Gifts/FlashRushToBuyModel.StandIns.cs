namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class FlashRushToBuyModel : Model
{
    [StandIn("Commerce/Gifts")] public void UpdateFullSeverBuyInfo(HA906_tagGCStoreServerBuyCntInfo record) { }
    [StandIn("Commerce/Gifts")] public void UpdateFlashSaleAppointmentInfo(HAA18_tagMCFlashSaleAppointmentInfo record) { }
}
