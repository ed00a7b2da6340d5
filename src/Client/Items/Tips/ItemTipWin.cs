using System.Collections;

namespace Vexal.UI;

/// <summary>Details of an item that isn't equipment. The window stays invisible for a frame, until its layout has its final size.</summary>
public class ItemTipWin : Window
{
    const string WindowName = nameof(ItemTipWin);

    PressButton m_Close;
    TipItemBaseInfoWidget m_BaseInfoWidget;
    TipItemDescriptionWidget m_DescriptionWidget;
    TipAuctionTipWidget m_AuctionWidget;
    TipModelWidget m_ModelWidget;
    TipBuyItemWidget m_BuyItemWidget;
    TipGetWayEntranceWidget m_GetWayEntranceWidget;
    TipGetWaysWidget m_GetWaysWidget;
    TipExchangesWidget m_ExchangeWidget;
    TipOperateButton?[] m_OperateButtons = [];

    static PackModel Packs => PackModel.Instance;
    static ItemTipUtility.TipData? Data => ItemTipUtility.mainTipData;

    protected override void AddListeners()
    {
        m_Close.AddListener(CloseClick);
        ListenWhileOpen(Packs, nameof(PackModel.refreshItemDayUseCountEvent), OnUseItem);
    }

    protected override void OnPreOpen() => At.Scale = Vector3.Zero;

    /// <summary>After a visit to another window, the details open again. By then the player may have used the item up.</summary>
    protected override void OnAfterOpen()
    {
        if (Data is { guid: not "" and var guid } && Packs.GetItemByGuid(guid) is null) CloseImmediately();
    }

    protected override void OnActived()
    {
        base.OnActived();
        StartRoutine(Co_DelayOneFrame());
    }

    IEnumerator Co_DelayOneFrame()
    {
        At.Scale = new(0, 1, 0);
        if (Data is { } data) Display(data);
        yield return null;
        yield return null;
        At.Scale = Vector3.One;
    }

    void Display(ItemTipUtility.TipData data)
    {
        m_BaseInfoWidget.IfAlive()?.Display(data.baseInfo);
        m_DescriptionWidget.IfAlive()?.Display(data.itemId);
        DisplayItemUseState(data.itemId);
        m_AuctionWidget.SetActive(false);
        DisplayBuyItem(data.goodId);
        TipGetWaysWidget.ConnectButton(m_GetWayEntranceWidget, m_GetWaysWidget, data.getWay, WindowName, unfold: true);
        DisplayExchanges(data.exchangeItemId);
        TipOperateButton.BindAll(m_OperateButtons, WindowName, data);
        m_ModelWidget.IfAlive()?.DisplayPetOrMount(data.itemId);
    }

    void DisplayBuyItem(int goodId)
    {
        m_BuyItemWidget.SetActive(goodId > 0);
        if (goodId > 0) m_BuyItemWidget.IfAlive()?.Display(goodId);
    }

    void DisplayExchanges(int itemId)
    {
        m_ExchangeWidget.SetActive(ItemExchangeConfig.Has(itemId));
        if (!ItemExchangeConfig.Has(itemId) || m_ExchangeWidget.IfAlive() is not { } exchanges) return;
        exchanges.Display(itemId);
        exchanges.Bind(WindowName);
    }

    void DisplayItemUseState(int itemId) =>
        m_DescriptionWidget.IfAlive()?.DisplayUseState(Packs.GetItemUsedTimesToday(itemId), ItemConfig.Get(itemId)?.MaxSkillCnt ?? 0);

    void OnUseItem(int itemId) { if (itemId == Data?.itemId) DisplayItemUseState(itemId); }

    protected override void OnPreClose()
    {
        m_BuyItemWidget.IfAlive()?.Dispose();
        StopRoutines();
    }
}
