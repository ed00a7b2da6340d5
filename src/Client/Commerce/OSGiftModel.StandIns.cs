/// <summary>Gifts that are sold once.</summary>
public partial class OSGiftModel : Vexal.UI.Model
{
    [StandIn("Commerce/Gifts")] public bool IsGiftExist(int payType) => false;

    /// <summary>Gifts that have a tab among the events, and the one that is shown.</summary>
    [StandIn("Commerce/Gifts")] public List<int> alreadyOpens { get; } = [];
    [StandIn("Commerce/Gifts")] public int selectIndex { get; set; }
    [StandIn("Commerce/Gifts")] public void SetAlreadyOpens() { }
    [StandIn("Commerce/Gifts")] public int GetDefaultSelect() => 0;
    [StandIn("Commerce/Gifts")] public int PayTypeOf(int gift) => 0;
}
