namespace Vexal.UI;

/// <summary>Buys another kill of a cross-server boss for today. Each costs more diamonds than the one before.</summary>
public class CrossBuyTimesWin : Window
{
    PressButton? m_Close, m_BuyTimes;
    Label m_TodayBuyTimes, m_CostRemind;

    readonly PriceChangeGuard price = new();

    static CrossServerBossModel Model => CrossServerBossModel.Instance;
    static List<int> Prices => Model.AddBossTimesCosts;

    protected override void AddListeners()
    {
        m_Close.AddListener(CloseClick);
        m_BuyTimes.AddListener(BuyTimes);
        ListenWhileOpen(Model, nameof(CrossServerBossModel.bossWearyValueChangeEvent), Display);
    }

    protected override void OnPreOpen() => Display();

    void Display()
    {
        price.OnAnswer();
        if (Model.buyCnt >= Prices.Count) { CloseImmediately(); return; }
        m_TodayBuyTimes.Write(Language.Get("TimesBuyLanguage1", Prices.Count - Model.buyCnt, Prices.Count));
        m_CostRemind.Write(Language.Get("CrossBoss_Cost", Prices[Model.buyCnt]));
    }

    void BuyTimes()
    {
        if (!price.TryBegin(static () => !CrossServerBossWin.IsBuyingTooEarly() && Diamonds.CanPay(Prices[Model.buyCnt]))) return;
        GameNetSystem.Instance.SendInfo(new CA50A_tagCMBuyKillBossCnt { KillBossMark = CrossServerBossModel.BossKind });
    }
}
