namespace Vexal.UI;

/// <summary>Lists the wings in the pack that the hero can wear. Clicking one equips it.</summary>
public class WingsBouncedWin : Window
{

    ScrollerController m_ScrollerController;
    List<ItemModel> wings = [];

    static PackModel Packs => PackModel.Instance;

    internal static IEnumerable<ItemModel> GetWearableWings() => (Packs.GetItems(PackType.Item, default) ?? [])
        .Where(static item => item.config?.Type == ItemTypes.Wings && WingRefineExpConfig.Has((int)item.itemId)
        && ItemLogicUtility.Instance.IsJobCompatibleItem((int)item.itemId));

    protected override void AddListeners()
    {
        if (m_ScrollerController.IfAlive() is { } list) list.OnRefreshCell += (_, cell) => (cell as WingButton)?.Display(wings[cell.index]);
    }

    protected override void OnPreOpen()
    {
        Packs.refreshItemCountEvent += OnEquipRefreshEvent;
        wings = [.. GetWearableWings()];
        if (m_ScrollerController.IfAlive() is not { } list) return;
        list.Refresh();
        for (int i = 0; i < wings.Count; i++) list.AddCell(ScrollerDataType.Header, i);
        list.Restart();
    }

    protected override void OnPreClose() => Packs.refreshItemCountEvent -= OnEquipRefreshEvent;
    void OnEquipRefreshEvent(PackType pack, int index, int item) { if (pack == PackType.Equip && StrengthenModel.WornWings is not null) CloseClick(); }
}

/// <summary>One pair of wings with its refining progress.</summary>
public class WingButton : CellView
{
    PressButton? WingBG;
    ItemCell m_Item;
    Label? WingsText, RefLvText;

    public void Display(ItemModel wings)
    {
        m_Item.IfAlive()?.Init(wings);
        if (m_Item.IfAlive()?.button is { } button) button.Enabled = false;
        WingsText.Write(UIHelper.AppendColor(ItemLogicUtility.Instance.GetItemQuality((int)wings.itemId, wings.useDataDict), wings.config?.ItemName
            ?? "", true));
        int maxExp = Math.Max(1, StrengthenModel.GetMaxExp(wings)),
            exp = Math.Min(maxExp, wings.GetUseDataFirstValue(ItemUseDataKey.wingProgressValue));
        RefLvText.Write(Language.Get("EquipReinforceWin_WingRefLv_1", (exp * 100 + maxExp - 1) / maxExp));
        WingBG.SetListener(() => ItemOperateUtility.Instance.PutOnItem(wings.guid));
    }
}
