/// <summary>Gifts that are sold once.</summary>
[StandIn("gifts for money")]
public partial class OSGiftModel : Vexal.UI.Model { public bool IsGiftExist(int payType) => false; }
