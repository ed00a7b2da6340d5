namespace Vexal.UI;

/// <summary>Shows the items with a refund.</summary>
public class NeedForWhiteWin : GiftPackagePage
{
    static NeedForWhiteModel Model => NeedForWhiteModel.Instance;
    static List<FreeGoodsConfig> Goods => FreeGoodsConfig.GetValues();

    protected override int Count => Goods.Count;
    protected override string TimeLeftText => Model.SecondsLeft > 0 ? CountDown(Model.SecondsLeft) : Language.Get("Is_over");

    protected override void AddListeners()
    {
        base.AddListeners();
        ListenWhileOpen(Model, nameof(NeedForWhiteModel.UpdateNeedForWhiteEvent), Display);
        ListenWhileOpen(PlayerDatas.Instance, nameof(PlayerDatas.playerDataRefreshEvent), OnHeroChanged);
    }

    void OnHeroChanged(PlayerDataType type) { if (type == PlayerDataType.Gold) ShowStates(); }

    protected override void OnSecond()
    {
        base.OnSecond();
        ShowStates();
    }

    void ShowStates() => ForVisibleCards(static (card, index) => ShowState(card, Goods[index]));

    protected override void Show(GiftPackageCard card, int index)
    {
        var good = Goods[index];
        card.Show(good.Name, $"{Language.Get("Full_Refund", good.Day)}\n{Language.Get("Add_Power", good.AddPower)}",
            good.GetItems(PlayerDatas.Instance.baseData.Job));
        ShowState(card, good);
    }

    static void ShowState(GiftPackageCard card, FreeGoodsConfig good)
    {
        switch (Model.GetState(good))
        {
            case NeedForWhiteModel.PurchaseState.Offered: card.ShowButton(Money.Diamonds, good.NeedMoney, () => ConfirmPurchase(good)); break;
            case NeedForWhiteModel.PurchaseState.Missed: card.ShowNoticeButton(Language.Get("TheCumulativeOnlineMiss"), "Missing_Tips"); break;
            case NeedForWhiteModel.PurchaseState.Waiting:
                card.ShowNoticeButton(Language.Get("Refund_In", TimeUtility.SecondsToConsumeRebate(Model.GetSecondsToRefund(good))),
                    "Waiting_For_Prompt");
                break;
            case NeedForWhiteModel.PurchaseState.Ready:
                card.ShowClaimButton(Language.Get("Refund_Take", good.NeedMoney), () => NeedForWhiteModel.BuyReceive(good.ID));
                break;
            case NeedForWhiteModel.PurchaseState.Refunded: card.ShowNoticeButton(Language.Get("RealmPractice110"), "Pick_Up_Tips"); break;
        }
    }

    /// <summary>Always shows days, hours, minutes and seconds, so that the text keeps its width.</summary>
    static string CountDown(int seconds)
    {
        var left = TimeSpan.FromSeconds(seconds);
        return Language.Get("Time_Left", string.Join(' ', TimeUtility.Days(left.Days), TimeUtility.Hours(left.Hours),
            TimeUtility.Minutes(left.Minutes), TimeUtility.Seconds(left.Seconds)));
    }

    static void ConfirmPurchase(FreeGoodsConfig good)
    {
        if (!Diamonds.CanPay(good.NeedMoney)) return;
        ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("Consumption_Tips", good.NeedMoney, good.Name, good.NeedMoney, good.Day),
            Language.Get("Store_Buy"), null,
            yes => { if (yes && Model.GetState(good) == NeedForWhiteModel.PurchaseState.Offered) NeedForWhiteModel.BuyReceive(good.ID); });
    }
}
