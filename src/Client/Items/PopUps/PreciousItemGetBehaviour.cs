using System.Collections;

namespace Vexal.UI;

/// <summary>Notice that offers to use an item.</summary>
public class PreciousItemGetBehaviour : ItemPushPanel
{
    const int OldCoinItem = 150, WingMaterialType = ItemTypes.WingMaterial, VirtualDropSource = 4;

    UIRect m_PreciousItem;
    ItemCell m_ItemBehaviour;
    Label m_ItemName, m_Title;
    /// <summary>Says what the item does.</summary>
    Label m_Effect;
    PressButton m_Use, m_ViewItemDetail, m_Close;
    /// <summary>Seconds that a dropped item takes to fly to the hero.</summary>
    public float delayShowTime = 2;

    static PreciousItemGetModel Model => GetModel<PreciousItemGetModel>();
    static ItemModel? ShownItem => Packs.GetItemByGuid(Model.currentShowItem.guid) is { packType: PackType.Item } item ? item : null;

    public override int Priority => 4;
    protected override UIRect? Body => m_PreciousItem;
    protected override bool HasItem => Model.currentShowItem != default && Model.ShowPreciousItemAble();
    protected override object ShownEntry => Model.currentShowItem;
    protected override (PressButton?, Action)[] Buttons => [(m_Use, UseItem), (m_ViewItemDetail, ShowItemDetails), (m_Close, CloseItemShow)];

    protected override void SetSubscribed(Action onChanged, bool subscribe)
    {
        if (subscribe) Model.showItemRefreshEvent += onChanged; else Model.showItemRefreshEvent -= onChanged;
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Model.isGetNewItem = false;
    }

    protected override void Show() => ShowItem();

    public void ShowItem()
    {
        bool isNew = Model.isGetNewItem;
        Model.isGetNewItem = false;
        if (ShownItem is not { } item) { m_PreciousItem.SetActive(false); return; }
        m_Title.Write(Language.Get(IsUsedInBag(item) ? "GoodEquip_See" : "KnapS103"));
        ShowItemCell(item, m_ItemBehaviour, m_ItemName);
        // The first sentence of a description says what the item is for.
        m_Effect.Text = item.config?.Purpose is { Length: > 0 } purpose ? purpose : Language.Get("PushCard_Precious");
        if (isNew && item.GetUseDataFirstValue(ItemUseDataKey.source) == VirtualDropSource) StartRoutine(VirtualDropDelay());
        else m_PreciousItem.SetActive(true);
    }

    IEnumerator VirtualDropDelay()
    {
        yield return Waits.Seconds(delayShowTime);
        m_PreciousItem.SetActive(ShownItem is not null);
    }

    static bool IsUsedInBag(ItemModel item) => GeneralDefine.onlyUsedAtBackpackItems.Contains((int)item.itemId);

    static void UseItem()
    {
        var item = Packs.GetItemByGuid(Model.currentShowItem.guid);
        CloseItemShow();
        if (item is not { config: { } row }) return;
        if (IsUsedInBag(item)) OpenBag(item.guid, row.ID);
        else if (item.packType != PackType.Item) return;
        else if (row.Type != WingMaterialType) ItemOperateUtility.Instance.GotoUseItem(item.guid);
        else if (GetModel<ComposeWinModel>().CheckComposeItemById(row.ID, out int jump)) ItemOperateUtility.Instance.GotoComposeItem(jump);
    }

    static void OpenBag(string guid, int itemId)
    {
        if (itemId == OldCoinItem) { WindowCenter.Instance.Open<LingShiChange>(); return; }
        WindowCenter.Instance.Open<KnapSackWin>();
        Clock.AlarmAfter(0.5, () => ItemTipUtility.Show(guid, true));
    }

    static void ShowItemDetails() { if (Model.currentShowItem.guid is { } guid) ItemTipUtility.Show(guid, false); }
    static void CloseItemShow() => Model.ReportConfirmPreciousItem(Model.currentShowItem);
}
