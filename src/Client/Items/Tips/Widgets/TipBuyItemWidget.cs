using Vexal.UI;

/// <summary>
/// Lets the player select the quantity of a store item and shows the total price. <see cref="BuyItemController"/> stores the quantity, and the
/// buy button reads it there.
/// </summary>
public class TipBuyItemWidget : Component
{
    const int NoHigherVipLevel = 999, NoLimit = -1;

    Label m_LimitInfo, m_Count, m_Money;
    PressButton m_Reduce, m_Add, m_SetBuyCount;
    Picture m_MoneyIcon;
    NumKeyBoard m_KeyBoard;
    TreeObject? price;
    int goodId;

    static BuyItemController Shop => BuyItemController.Instance;
    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;

    protected override void OnCreated()
    {
        m_Add.SetListener(() => Step(1));
        m_Reduce.SetListener(() => Step(-1));
        m_SetBuyCount.SetListener(() => { if (!Shop.IsSellOut(goodId, Hero.VIPLv)) m_KeyBoard.Open(Shop.wannaBuyCount.value); });
        if (m_KeyBoard.IfAlive() is not { } keys) return;
        keys.onValueChange.Add(SetTyped);
        keys.onConfirm.Add(isOk =>
        {
            keys.SetActive(false);
            if (isOk) SetTyped();
        });
    }

    /// <summary>At the limit a notice says why the quantity doesn't grow.</summary>
    void Step(int change)
    {
        if (Shop.IsSellOut(goodId, Hero.VIPLv)) return;
        int before = Shop.wannaBuyCount.value;
        Shop.SetBuyCount(goodId, before + change);
        if (change > 0 && Shop.wannaBuyCount.value == before) ServerTipDetails.DisplayNormalTip(Language.Get("Store_Most", before));
    }

    /// <summary>An empty input counts as 1. A number that is too large becomes the highest possible quantity.</summary>
    void SetTyped() => Shop.SetBuyCount(goodId, m_KeyBoard!.Value is { Length: > 0 } typed ? long.TryParse(typed, out long count) ? count
        : long.MaxValue : 1);

    public void Display(int goodId)
    {
        this.goodId = goodId;
        if (StoreConfig.Get(goodId) is not { } good) return;
        var limit = GetLimitText(Shop.GetBuyCountLimit(goodId, Hero.VIPLv));
        m_LimitInfo.SetActive(limit is not null);
        m_LimitInfo.Write(limit);
        UIHelper.SetIconWithMoneyType(m_MoneyIcon, good.MoneyType);
        m_KeyBoard.SetActive(false);
        DisplayCount(good);
    }

    string? GetLimitText(int left)
    {
        if (!Shop.IsVipLimitGood(goodId)) return left is NoLimit or > 0 ? null : Language.Get("StoreWin109");
        int next = Shop.GetNextCanbuyVipLevel(goodId, Hero.VIPLv);
        return next == NoHigherVipLevel ? Language.Get("StoreWin109") : Language.Get("StoreWin108", left, next, Shop.GetBuyCountLimit(goodId, next));
    }

    void DisplayCount(StoreConfig good)
    {
        int count = Shop.wannaBuyCount.Fetch();
        m_Count.Write($"{count}", TipText.GetRequirementColour(!Shop.IsSellOut(goodId, Hero.VIPLv)));
        bool isSold = (!Shop.CheckIsVipBuy(good, out int tier, out _) || tier != -1) && Hero.LV >= good.LV;
        if ((price ??= Owner.FindDeep("Container_Money")).IfAlive() is { } container) container.Active = isSold;
        long total = Shop.GetTotalPrice(goodId, count);
        if (isSold) m_Money.Write($"{total}", TipText.GetRequirementColour(UIHelper.GetMoneyCnt(good.MoneyType) >= (ulong)total));
    }

    protected override void OnLateStep()
    {
        if (goodId != 0 && Shop.wannaBuyCount.dirty && StoreConfig.Get(goodId) is { } good) DisplayCount(good);
    }

    public void Dispose() => goodId = 0;
}
