/// <summary>Gifts that are sold once.</summary>
public partial class OSGiftModel : Vexal.UI.Model
{
    [StandIn("Commerce/Gifts")] public bool IsGiftExist(int payType) => false;
}
