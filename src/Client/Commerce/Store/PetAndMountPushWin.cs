using Vexal.UI;

/// <summary>Notice about a pet or mount that the hero can buy now. The newest one shows first.</summary>
public class PetAndMountPushWin : PushPanel
{
    Label titleText, qualityText, fightPower, m_Price;
    Picture m_Money;
    CommonItemBaisc m_Item;
    PressButton closeBtn, m_Goto;

    static StoreModel Store => StoreModel.Instance;
    static ItemTipsModel Tips => ItemTipsModel.Instance;

    public override void Init()
    {
        Store.pushRefreshEvent += UpdatePushInfo;
        closeBtn.SetListener(static () => Store.RemovePetAndMountPush(Store.currentPushId));
        m_Goto.SetListener(ShowInStore);
        UpdatePushInfo();
    }

    public override void UnInit() => Store.pushRefreshEvent -= UpdatePushInfo;

    static void ShowInStore()
    {
        int offer = Store.currentPushId;
        if (StoreConfig.Get(offer) is { } good) StoreLinks.Open(good);
        Store.RemovePetAndMountPush(offer);
    }

    void UpdatePushInfo()
    {
        Owner.Active = Store.isPushShown && Store.currentPushId != 0;
        if (!Owner.Active || StoreConfig.Get(Store.currentPushId) is not { } good || ItemConfig.Get(good.ItemID) is not { } item) return;
        StartTimeFor(Store.currentPushId);
        titleText.Write(item.ItemName, UIHelper.GetUIColor(item.ItemColor, true));
        m_Item.Init(new ItemCellModel(item.ID, true));
        int power = Tips.unlockMountDict.GetValueOrDefault(item.ID)?.ShowFightPower
            ?? (Tips.unlockPetDict.GetValueOrDefault(item.ID) is { } pet ? PetAttributeMethods.GetFightPower(pet.ID, 1) : 0);
        fightPower.Write($"+{power}");
        qualityText.Write(UIHelper.GetColorNameByItemColor(item.ItemColor));
        UIHelper.SetIconWithMoneyType(m_Money, good.MoneyType);
        bool canPay = UIHelper.GetMoneyCnt(good.MoneyType) >= (ulong)good.MoneyNumber;
        m_Price.Write($"{good.MoneyNumber}", canPay ? Theme.Colour("paper") : UIHelper.GetUIColor(TextColType.Red, true));
    }
}
