namespace Vexal.UI;

/// <summary>Uses several items at once that extend the time for fighting offline.</summary>
public class OfflineHangUpUseWin : CountWindow
{
    const int Hour = 3600;

    Label offlineText;
    ItemModel? itemModel;

    protected override void OnPreOpen()
    {
        itemModel = PackModel.Instance.GetItemByGuid(BatchUseModel.Instance.offlineGuid);
        offlineText.Text = "";
        if (itemModel is not null) SetRange(ItemOperateUtility.Instance.GetOfflineMaxNum(itemModel), 1);
    }

    protected override void OnCountChanged()
    {
        base.OnCountChanged();
        if (itemModel?.config is not { } row) return;
        var more = TimeUtility.Hours(row.EffectValueA1 / Hour * Count);
        offlineText.Text = Language.Get("Away_Extend", HangUpSetModel.Instance.GetOfflinePluginTimeStr(), Count, row.ItemName, more);
    }

    protected override void OnConfirm()
    {
        if (itemModel is not null && !ItemOperateUtility.Instance.CheckIsMaxOfflineTime(Count, itemModel))
            ItemOperateUtility.Instance.UseItem(itemModel.guid, Count);
        Close();
    }
}
