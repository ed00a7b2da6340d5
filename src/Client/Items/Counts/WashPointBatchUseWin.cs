namespace Vexal.UI;

/// <summary>Lets the player choose how many of the items that reset points to use.</summary>
public class WashPointBatchUseWin : CountWindow
{
    Label? washPointDesText;
    ItemModel? itemModel;

    protected override void OnPreOpen()
    {
        itemModel = PackModel.Instance.GetItemByGuid(BatchUseModel.Instance.guid);
        if (itemModel is { } item) SetRange(BatchWin.Most(item), 1);
    }

    protected override void OnCount()
    {
        base.OnCount();
        if (itemModel?.config is { } row)
            washPointDesText.Write(Language.Get("KnapS145", Count, row.ItemName, TipText.NameOf(BatchUseModel.Instance.extraPrams), Count * row.EffectValueA1));
    }

    protected override void OnSure()
    {
        if (itemModel is { } item) ItemOperateUtility.Instance.UseItem(item.guid, Count, BatchUseModel.Instance.extraPrams);
        Close();
    }
}
