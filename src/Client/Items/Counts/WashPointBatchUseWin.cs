namespace Vexal.UI;

/// <summary>Lets the player choose how many reset items to use. Each gives back points that were spent on one attribute.</summary>
public class WashPointBatchUseWin : CountWindow
{
    Label? washPointDesText;
    ItemModel? itemModel;

    protected override void OnPreOpen()
    {
        itemModel = PackModel.Instance.GetItemByGuid(BatchUseModel.Instance.guid);
        if (itemModel is { } item) SetRange(BatchWin.GetMaxCount(item), 1);
    }

    protected override void OnCountChanged()
    {
        base.OnCountChanged();
        if (itemModel?.config is { } row)
            washPointDesText.Write(Language.Get("KnapS145", Count, row.ItemName, TipText.GetName(BatchUseModel.Instance.extraPrams),
                Count * row.EffectValueA1));
    }

    protected override void OnConfirm()
    {
        if (itemModel is { } item) ItemOperateUtility.Instance.UseItem(item.guid, Count, BatchUseModel.Instance.extraPrams);
        Close();
    }
}
