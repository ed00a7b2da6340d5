namespace Vexal.UI;

/// <summary>Details of wings, guards and jades.</summary>
public class SpiritWeaponTipWin : Window
{
    const string WindowName = nameof(SpiritWeaponTipWin);

    TipEquipBaseInfoWidget m_BaseInfoWidget;
    TipBasePropertyWidget m_BasePropertyWidget;
    TipSpiritWeaponPropertyWidget m_SpiritWeaponPropertyWidget;
    TipAuctionTipWidget m_AuctionTipWidget;
    TipItemDescriptionWidget m_DescriptionWidget;
    TipBuyItemWidget m_BuyItemWidget;
    TipGetWayEntranceWidget m_GetWayEntranceWidget;
    TipGetWaysWidget m_GetWaysWidget;
    TipJobAndPlaceWidget m_JobAndPlaceWidget;
    TipOperateButton?[] m_OperateButtons = [];
    PressButton m_Close;

    protected override void AddListeners() => m_Close.AddListener(static () => WindowCenter.Instance.Close(WindowName));

    protected override void OnActived()
    {
        base.OnActived();
        if (ItemTipUtility.mainTipData is not { } data) return;
        m_BaseInfoWidget.IfAlive()?.Display(data.baseInfo);
        DisplayProperties(data, m_BasePropertyWidget, m_SpiritWeaponPropertyWidget);
        m_AuctionTipWidget.SetActive(false);
        m_DescriptionWidget.IfAlive()?.Display(data.itemId);
        m_BuyItemWidget.SetActive(data.goodId > 0);
        if (data.goodId > 0) m_BuyItemWidget.IfAlive()?.Display(data.goodId);
        m_JobAndPlaceWidget.IfAlive()?.Display(data.itemId);
        TipGetWaysWidget.ConnectButton(m_GetWayEntranceWidget, m_GetWaysWidget, data.getWay, WindowName, data.getWay.defaultUnfold);
        TipOperateButton.BindAll(m_OperateButtons, WindowName, data);
    }

    protected override void OnPreClose() => m_BuyItemWidget.IfAlive()?.Dispose();

    /// <summary>Shows the attributes. If the base attributes and the individual ones are the same, they are listed only once.</summary>
    internal static void DisplayProperties(ItemTipUtility.TipData data, TipBasePropertyWidget? basics, TipSpiritWeaponPropertyWidget? widget)
    {
        var special = data.spiritWeaponProperty.properties;
        var others = data.baseProperty.baseProperties?.FindAll(one => special?.Exists(same => same.x == one.x && same.y == one.y) != true);
        basics.SetActive(others is { Count: > 0 });
        basics.IfAlive()?.Display(data.baseProperty with { baseProperties = others });
        widget.SetActive(special is not null);
        if (special is not null) widget.IfAlive()?.Display(data.spiritWeaponProperty);
    }
}
