using Vexal.UI;

/// <summary>One operation button of a details window.</summary>
public class TipOperateButton : Component
{
    /// <summary>Text sizes: one line, or a caption with the price below it.</summary>
    const int OneLineSize = 20, TwoLineSize = 14;

    PressButton m_Button;
    Picture m_Icon;
    Label m_Title;
    string windowName = "", guid = "";
    ItemOperateType operateType;

    public void Bind(string windowName, ItemOperateType type, string guid)
    {
        (this.windowName, operateType, this.guid) = (windowName, type, guid);
        int missingLevel = GetMissingLevel(type, guid);
        bool isMain = IsMain(type) && missingLevel == 0;
        m_Icon.SetSprite(isMain ? "ReceiveBG_a" : "UnReceiveBG");
        if (m_Title.IfAlive() is { } title)
        {
            title.Text = type == ItemOperateType.sell && PackModel.Instance.GetItemByGuid(guid) is { } item ? GetSellText(item)
                : missingLevel > 0 ? Language.Get("L1120", missingLevel)
                : GetCaption(type, guid) is { } key ? Language.Get(key) : "";
            title.Size = title.Text.Contains('\n') ? TwoLineSize : OneLineSize;
            title.Colour = UIHelper.GetUIColor(isMain ? TextColType.Black : TextColType.White);
        }
        m_Button.SetListener(OnClick);
    }

    /// <summary>The main operation has a golden button. A window has only one.</summary>
    static bool IsMain(ItemOperateType type) =>
        type is ItemOperateType.makeUse or ItemOperateType.putOn or ItemOperateType.gotoPuton or ItemOperateType.buy
        or ItemOperateType.putIn or ItemOperateType.putOut or ItemOperateType.renewal or ItemOperateType.exchange or ItemOperateType.lsExchange;

    /// <summary>The level from which the hero can use or wear the item; 0 if he already can. A press on the button then says why not.</summary>
    static int GetMissingLevel(ItemOperateType type, string guid) =>
        type is ItemOperateType.makeUse or ItemOperateType.putOn or ItemOperateType.gotoPuton && PackModel.Instance.GetItemByGuid(guid) is { } item
        && !ItemLogicUtility.Instance.IsDogzEquip((int)item.itemId) && item.config?.UseLV > PlayerDatas.Instance.baseData.LV ? item.config.UseLV : 0;

    /// <summary>The whole stack is sold, often without a question. So the button says how many items that are, and the price.</summary>
    internal static string GetSellText(ItemModel item) => UIHelper.ReplaceNewLine(
        Language.Get(item.count > 1 ? "ItemTip_SellAll" : "ItemTip_SellOne", (long)(item.config?.SilverPrice ?? 0) * item.count, item.count));

    static string? GetCaption(ItemOperateType type, string guid) => type switch
    {
        ItemOperateType.makeUse => "KnapS103",
        ItemOperateType.putOn or ItemOperateType.gotoPuton => "ItemHandle_putOn",
        ItemOperateType.split => "KnapS104",
        ItemOperateType.putAway => ItemLogicUtility.Instance.IsOverdue(guid) ? "KnapS100" : "KnapS102",
        ItemOperateType.compose => "KnapS109",
        ItemOperateType.sell => "KnapS101",
        ItemOperateType.putOff => "ItemHandle_putOff",
        ItemOperateType.putIn => "KnapS107",
        ItemOperateType.putOut => "KnapS108",
        ItemOperateType.exchange => "ItemHandle_exchange",
        ItemOperateType.buy => "ItemHandle_buy",
        ItemOperateType.renewal => "FairyTreasureGotoBuy",
        ItemOperateType.strength => "ItemHandle_strength",
        ItemOperateType.inlay => "KnapS120",
        ItemOperateType.train => "EquipReinforceWin_btnText_5",
        ItemOperateType.star => "EquipReinforceWin_btnText_6",
        ItemOperateType.lsExchange => "ItemHandle_LSExchange",
        _ => null,
    };

    void OnClick()
    {
        WindowCenter.Instance.Close(windowName);
        var shop = BuyItemController.Instance;
        if (operateType == ItemOperateType.buy) ItemTipUtility.GoodOperate(operateType, shop.goodId, shop.wannaBuyCount.value);
        else if (guid == "" && operateType == ItemOperateType.gotoPuton) RuneModel.Instance.GoToEquip(ItemTipUtility.mainTipData?.itemId ?? 0);
        else ItemTipUtility.Operate(operateType, guid);
    }

    public void SetActive(bool active) => Owner.Active = active;

    /// <summary>
    /// Sets up one button for each operation and hides the others. The main operation is always in the first place, so that a player who wants to
    /// equip an item doesn't sell it.
    /// </summary>
    public static void BindAll(IReadOnlyList<TipOperateButton?> buttons, string window, ItemTipUtility.TipData data)
    {
        for (int i = 0; i < buttons.Count; i++)
        {
            bool isUsed = i < data.operates?.Count;
            buttons[i].IfAlive()?.SetActive(isUsed);
            if (isUsed) buttons[i].IfAlive()?.Bind(window, data.operates![i], data.guid);
        }
        foreach (var button in buttons.OrderByDescending(static button => button.IfAlive() is { } live && IsMain(live.operateType)).ToArray())
            button.IfAlive()?.At.MoveLast();
    }
}
