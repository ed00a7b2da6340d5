using Vexal.UI;

public static partial class ItemTipUtility
{
    /// <param name="operatable">With buttons for what can be done with it.</param>
    [StandIn("tips of items")] public static void Show(string guid, bool operatable = true)
    {
        if (ModelCenter.Instance.GetModel<PackModel>().GetItemByGuid(guid) is { } item) Show((int)item.itemId);
    }
}
