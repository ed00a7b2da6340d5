namespace Vexal.UI;

/// <summary>Lets the player use several of an item at once.</summary>
public class BatchWin : CountWindow
{
    const int ChestType = ItemTypes.Chest, StartsAtOne = 1, StartsWithAll = 2;

    Label m_ItemName, m_About;
    ItemCell m_ItemCell;
    ItemModel? itemModel;

    static BatchUseModel BatchUse => BatchUseModel.Instance;

    /// <summary>Highest quantity: the one set by the caller, otherwise the item's own limits.</summary>
    internal static int GetMaxCount(ItemModel item)
    {
        if (BatchUse.maxValue >= 1) return BatchUse.maxValue;
        PackModel.Instance.IsReachUseLimit(item.guid, out ulong usable);
        return (int)usable;
    }

    protected override void OnPreOpen()
    {
        itemModel = PackModel.Instance.GetItemByGuid(BatchUse.guid);
        if (itemModel is not { config: { } row } item) return;
        int maxCount = GetMaxCount(item);
        m_ItemCell.IfAlive()?.Init(new ItemCellModel(row.ID, false, (ulong)maxCount, item.guid, item.packType));
        m_ItemCell.IfAlive()?.countText.Write($"{maxCount}");
        m_ItemName.Write(row.ItemName);
        // The cell shows how many can be used. If the hero owns more, the text says why not all of them.
        bool isLimitedToday = row.MaxSkillCnt > 0 && PackModel.Instance.IsReachUseLimit(item.guid, out _);
        m_About.Write(isLimitedToday ? Language.Get("BatchWin_LeftToday", row.Purpose, maxCount) : row.Description);
        SetRange(maxCount, row.BatchUse switch { StartsWithAll => maxCount, StartsAtOne => 1, _ => 0 });
    }

    protected override void OnConfirm()
    {
        if (itemModel is not { config: { } row } item) return;
        if (row.Type == ChestType) BoxGetItemModel.Instance.CheckOpenBoxCondi(item.guid, row.ID, Count);
        else ItemOperateUtility.Instance.UseItem(item.guid, Count, BatchUse.extraPrams);
        Close();
    }

    protected override void OnAfterClose() => WindowCenter.Instance.Open("MainInterfaceWin");
}
