namespace Vexal.UI;

/// <summary>Buys another sweep of the rune towers for today.</summary>
public class RuneTowerSweepBuyWin : Window
{
    const int NotEnoughDiamonds = 1;

    Label m_HighestFloor, m_SurplusTimes, m_MoneyTip;
    PressButton m_Buy;

    protected override void AddListeners() => m_Buy.SetListener(BuyTime);

    protected override void OnPreOpen() => DisplayBaseInfo();

    static int PurchasesLeft => RuneTowerFloorConfig.GetPurchasesLeft(
        DailyQuestModel.Instance.GetDailyQuestCompletedTimes(DailyQuestType.RuneTowerSweep),
            GeneralDefine.runeTowerSweepBuyTimes);

    void DisplayBaseInfo()
    {
        m_HighestFloor.Text = Language.Get("RuneTower17", RuneTowerFloorConfig.Get(RuneTowerModel.Instance.yesterdayPassFloor)?.Number ?? 0);
        m_SurplusTimes.Text = Language.Get("RuneTower18", PurchasesLeft);
        m_MoneyTip.Text = Language.Get("RuneTower19", GeneralDefine.runeTowerSweepBuyPrice);
        m_Buy.Interactable = PurchasesLeft > 0;
    }

    void BuyTime()
    {
        bool canPay = TestBuyTime(out int error);
        CloseClick();
        if (canPay) DungeonModel.Instance.RequestSweep(new(MapIds.RuneTower, 0));
        else ProcessError(error);
    }

    static bool TestBuyTime(out int error)
    {
        // If the window was open at midnight, the player now has a free sweep.
        bool isFree = DailyQuestModel.Instance.GetDailyQuestCompletedTimes(DailyQuestType.RuneTowerSweep) < 1;
        error = isFree || PlayerDatas.Instance.baseData.diamond >= GeneralDefine.runeTowerSweepBuyPrice ? 0 : NotEnoughDiamonds;
        return error == 0;
    }

    static void ProcessError(int error) { if (error == NotEnoughDiamonds) Diamonds.CanPay(GeneralDefine.runeTowerSweepBuyPrice); }
}
