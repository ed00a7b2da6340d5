/// <summary>Gifts that are sold once.</summary>
public partial class OSGiftModel : Vexal.UI.Model
{
    [StandIn("gifts for money")] public bool IsGiftExist(int payType) => false;
}
