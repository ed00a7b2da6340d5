namespace Vexal.UI;

/// <summary>Buys one more visit to the hazy region for today with diamonds.</summary>
public class HazyRegionBuyTimesWin : Window
{
    PressButton m_Buy;
    Label m_Words, m_Left, m_Price, m_Points;

    static DailyQuestModel Daily => DailyQuestModel.Instance;
    static DailyQuestOpenTimeConfig? Rules => DailyQuestOpenTimeConfig.Get(DailyQuestConfig.Get(DailyQuestType.HazyRegion)?.RelatedID ?? 0);
    static int PurchaseLimit => VipModel.Instance.GetVipPrivilegeCnt(Rules?.BuyTimesPrivilegeID ?? 0);
    static int BoughtToday => Daily.TryGetDailyQuestTimes(DailyQuestType.HazyRegion, out var times) ? times.dayBuyTimes : 0;

    protected override void AddListeners()
    {
        m_Buy.AddListener(BuyTimes);
        ListenWhileOpen(Daily, nameof(DailyQuestModel.dailyQuestProgressUpdateEvent), (int _) => Display());
        ListenWhileOpen(Daily, nameof(DailyQuestModel.usableActivePointUpdateEvent), Display);
        ListenWhileOpen(PlayerDatas.Instance, nameof(PlayerDatas.playerDataRefreshEvent),
            (PlayerDataType type) => { if (type == PlayerDataType.VIPLv) Display(); });
    }

    protected override void OnPreOpen() => Display();

    void Display()
    {
        var colour = BoughtToday < PurchaseLimit ? TextColType.Green : TextColType.Red;
        m_Left.Text = Language.Get("TimesBuyLanguage1", UIHelper.AppendColor(colour, $"{Math.Max(0, PurchaseLimit - BoughtToday)}", true),
            PurchaseLimit);
        m_Words.Text = Language.Get("Hazy_BuyWords");
        m_Price.Text = Language.Get("Hazy_BuyPrice", Rules?.BuyNeedMoney);
        int points = HazyRegionModel.Instance.openActviePoint, owned = Daily.usableActivePoint;
        m_Points.Text = Language.Get("Hazy_BuyPoints", points, UIHelper.AppendColor(owned < points ? TextColType.Red : TextColType.Green, $"{owned}", true));
        m_Buy.SetColorful(null, BoughtToday < PurchaseLimit && owned >= points);
    }

    public void BuyTimes()
    {
        if (Rules is not { } rules) return;
        // If the window was open at midnight, the player has today's visit and doesn't need to pay for one.
        if (HazyRegionModel.Instance.RunsLeft > 0) { SysNotifyMgr.Instance.ShowTip("DemonJar18"); return; }
        if (!rules.CanBuy(BoughtToday, PurchaseLimit)) { SysNotifyMgr.Instance.ShowTip("OpenHazyAddTimesError_1"); return; }
        // Without tokens the player couldn't use the entry, and it expires at midnight.
        if (Daily.usableActivePoint < HazyRegionModel.Instance.openActviePoint) { SysNotifyMgr.Instance.ShowTip("OpenHazyRegionError_3"); return; }
        if (!Diamonds.CanPay(rules.BuyNeedMoney)) return;
        GameNetSystem.Instance.SendInfo(new CA525_tagCMBuyDailyActionCnt { ActionID = (uint)rules.ID });
        CloseClick();
    }
}

/// <summary>Switches the automatic mode, in which the hero opens the hazy region and visits all its incidents himself.</summary>
public class HazyRegionAutoSetWin : Window
{
    OnOffToggle m_Auto;
    PressButton m_ViewLog;
    Label m_From, m_Note;

    static HazyRegionModel Model => HazyRegionModel.Instance;

    protected override void AddListeners()
    {
        m_Auto.AddListener(Switch);
        m_ViewLog.AddListener(static () => WindowCenter.Instance.Open<DemonJarAutoChallengeLogWin>());
        ListenWhileOpen(Model, nameof(HazyRegionModel.onHazyRegionIncidentRefresh), Draw);
    }

    protected override void OnPreOpen()
    {
        m_From.SetActive(PlayerDatas.Instance.baseData.LV < Model.autoFromLevel);
        m_From.Text = Language.Get("Hazy_AutoFrom", Model.autoFromLevel);
        m_Note.Text = Language.Get("Hazy_AutoNote", Model.openActviePoint);
        Draw();
    }

    void Draw() => m_Auto.isOn = Model.auto;

    static void Switch()
    {
        if (!Model.auto && PlayerDatas.Instance.baseData.LV < Model.autoFromLevel)
            SysNotifyMgr.Instance.ShowTip("Hazy_AutoLater", Model.autoFromLevel);
        else GA_Hero.startAutoHazyRegion = Model.auto = !Model.auto;
    }
}
