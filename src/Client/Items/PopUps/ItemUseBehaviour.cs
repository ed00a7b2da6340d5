namespace Vexal.UI;

/// <summary>Notice that offers an item which helps on this map.</summary>
public class ItemUseBehaviour : ItemPushPanel
{
    UIRect m_ItemUse;
    ItemCell m_ItemBehaviour;
    Label m_ItemName;
    PressButton m_Use, m_ViewItemDetail, m_Close;

    static ItemUseModel Model => GetModel<ItemUseModel>();

    public override int Priority => 6;
    protected override UIRect? Body => m_ItemUse;
    protected override bool HasItem => Model.currentShowItem != default && Model.ShowUseItemAble();
    protected override object ShownEntry => Model.currentShowItem;
    protected override (PressButton?, Action)[] Buttons => [(m_Use, UseItem), (m_ViewItemDetail, ShowItemDetails), (m_Close, CloseItemShow)];

    protected override void SetSubscribed(Action onChanged, bool subscribe)
    {
        if (subscribe) Model.showItemRefreshEvent += onChanged; else Model.showItemRefreshEvent -= onChanged;
    }

    protected override void Show() => ShowItem();

    public void ShowItem()
    {
        m_ItemUse.SetActive(Model.currentShowItem != default);
        if (Packs.GetItemByGuid(Model.currentShowItem.guid) is { packType: PackType.Item } item) ShowItemCell(item, m_ItemBehaviour, m_ItemName);
    }

    static void UseItem()
    {
        var item = Packs.GetItemByGuid(Model.currentShowItem.guid);
        CloseItemShow();
        if (item?.packType == PackType.Item) ItemOperateUtility.Instance.GotoUseItem(item.guid);
    }

    static void ShowItemDetails() { if (Model.currentShowItem.guid is { } guid) ItemTipUtility.Show(guid, false); }
    static void CloseItemShow() => Model.ReportConfirmUseItem(Model.currentShowItem);
}

/// <summary>Notice that a guard or a VIP card has expired.</summary>
public class ItemOverdueBehaviour : ItemPushPanel
{
    const int Guard = 114, VipCard = 80;

    UIRect m_ItemOverdue;
    ItemCell m_ItemBehaviour;
    Label m_ItemName;
    PressButton m_Look, m_ViewItemDetail, m_Close;

    static ItemOverdueModel Model => GetModel<ItemOverdueModel>();
    static ItemOverdueModel.OverdueItem ShownItem => Model.currentShowItem;

    public override int Priority => 1;
    protected override UIRect? Body => m_ItemOverdue;
    protected override bool HasItem => ShownItem != default && Model.ShowUseItemAble();
    protected override object ShownEntry => ShownItem;
    protected override (PressButton?, Action)[] Buttons => [(m_Look, LookOverdueItem), (m_ViewItemDetail, ShowItemDetails), (m_Close, CloseItemShow)];

    protected override void SetSubscribed(Action onChanged, bool subscribe)
    {
        if (subscribe) Model.showItemRefreshEvent += onChanged; else Model.showItemRefreshEvent -= onChanged;
    }

    protected override void Show() => ShowItem();

    public void ShowItem()
    {
        m_ItemOverdue.SetActive(ShownItem != default);
        if (ShownItem != default) DrawItem(ShownItem.guid, ShownItem.itemId);
    }

    void DrawItem(string guid, int itemId)
    {
        if (ItemConfig.Get(itemId) is not { } row) return;
        m_ItemName.SetActive(itemId != Model.VipCardID);
        var key = row.Type == Guard ? "ItemOverdue107" : itemId == Model.VipExperirnceID ? "ItemOverdue108" : null;
        if (key is not null) m_ItemName.Write(Language.Get(key), UIHelper.GetUIColor(row.ItemColor, true));
        m_ItemBehaviour.IfAlive()?.button.SetListener(OpenRenewal);
        if (Packs.GetItemByGuid(guid) is { } item) m_ItemBehaviour.IfAlive()?.Init(item, true);
        else m_ItemBehaviour.IfAlive()?.Init(new ItemCellModel(itemId));
    }

    /// <summary>Opens the renewal window for a guard. Cards aren't in a pack and can't be renewed there, so their details open.</summary>
    static void OpenRenewal()
    {
        if (Packs.GetItemByGuid(ShownItem.guid) is null) { ShowItemDetails(); return; }
        GuardOverdueWin.guid = ShownItem.guid;
        WindowCenter.Instance.Open<GuardOverdueWin>();
    }

    static void LookOverdueItem()
    {
        switch (ItemConfig.Get(ShownItem.itemId)?.Type)
        {
            case Guard: ItemOperateUtility.Instance.RenewalItem(ShownItem.guid); break;
            case VipCard: WindowCenter.Instance.Open("VipOverdueWin"); break;
        }
    }

    static void ShowItemDetails()
    {
        if (ShownItem == default) return;
        if (Packs.GetItemByGuid(ShownItem.guid) is not null) ItemTipUtility.Show(ShownItem.guid, false);
        else ItemTipUtility.Show(ShownItem.itemId);
    }

    static void CloseItemShow() => Model.ReportConfirmUseItem(ShownItem.guid);
}
