namespace Vexal.UI;

/// <summary>Takes a part of a stack into a place of its own.</summary>
public class SplitWin : CountWindow
{
    Label? _itemName;
    ItemCell? _itemCell;

    static ItemOperateUtility Hands => ItemOperateUtility.Instance;

    protected override void OnPreOpen()
    {
        if (PackModel.Instance.GetItemByGuid(Hands.splitGuid) is not { } item) return;
        _itemCell.Live()?.Init(item, false);
        _itemName.Write(item.config?.ItemName);
        SetRange(Hands.splitItemTotalCount - 1, 1);
    }

    protected override void OnSure()
    {
        Hands.SplitItem(Hands.splitGuid, Count);
        WindowCenter.Instance.Close<SplitWin>();
    }
}
