namespace Vexal.UI;

/// <summary>Splits a stack of items in two.</summary>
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
