namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class MysticalPurchaseModel : Model
{
    [StandIn("Commerce/Store")] public void UpdateMysticalShopInfo(HA806_tagMCMysticalShopTimeInfo record) { }
}
