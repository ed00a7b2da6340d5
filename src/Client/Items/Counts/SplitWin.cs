namespace Vexal.UI;

/// <summary>Splits a stack of items in two.</summary>
public class SplitWin : CountWindow
{
    Label? _itemName;
    ItemCell? _itemCell;

    static ItemOperateUtility Operations => ItemOperateUtility.Instance;

    protected override void OnPreOpen()
    {
        if (PackModel.Instance.GetItemByGuid(Operations.splitGuid) is not { } item) return;
        _itemCell.IfAlive()?.Init(item, false);
        _itemName.Write(item.config?.ItemName);
        SetRange(Operations.splitItemTotalCount - 1, 1);
    }

    protected override void OnConfirm()
    {
        Operations.SplitItem(Operations.splitGuid, Count);
        WindowCenter.Instance.Close<SplitWin>();
    }
}
