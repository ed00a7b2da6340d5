namespace Vexal.UI;

/// <summary>Window for the two prayers, for coins and for experience. It shows what the next prayer brings and costs.</summary>
public class PrayerWin : Window
{
    Label coinPrayerText, coinPrayerBtnText, coinPrayerCnt, coinPrayerCost, surplusTimeText, prayerCoinRuneCount;
    Label expPrayerText, expPrayerBtnTxt, expPrayerCntText, expPrayerCostText, m_RuneNum, m_ExpPrayNoOpenTip;
    PressButton coinPrayerBtn, expPrayerBtn;
    Picture m_RuneIcon;
    /// <summary>Only one of these is visible: the prayer is free, incense pays for it, or it costs diamonds.</summary>
    TreeObject freeCoinPrayerTip, m_ContaienrRuneCoinPrayer, costCoinPrayerTip;
    TreeObject m_ContainerExpOpen, m_ContainerJadeCost, m_ContainerRuneCost;
    /// <summary>Red points on the buttons, shown while the prayer costs no diamonds.</summary>
    TreeObject m_CopperDot, m_ExpDot;
    UIEffect m_MoneyPrayerEffect, m_ExpPrayerEffect;

    static PrayerModel Model => PrayerModel.Instance;

    protected override void AddListeners()
    {
        coinPrayerBtn.AddListener(() => PrayIfOpen(PrayerModel.CopperFunction, Model.SendCoinPrayer));
        expPrayerBtn.AddListener(() => PrayIfOpen(PrayerModel.ExpFunction, Model.SendExpPrayer));
        ListenWhileOpen(Model, nameof(PrayerModel.OnCoinPrayerEvent), ShowCopper);
        ListenWhileOpen(Model, nameof(PrayerModel.freeCoinPrayerStateChange), ShowCopper);
        ListenWhileOpen(Model, nameof(PrayerModel.OnExpPrayerEvent), ShowExp);
        ListenWhileOpen(PlayerDatas.Instance, nameof(PlayerDatas.playerDataRefreshEvent), OnPlayerDataRefresh);
        ListenWhileOpen(FuncOpen.Instance, nameof(FuncOpen.OnFuncStateChangeEvent), (int function) => Show());
        ListenWhileOpen(PackModel.Instance, nameof(PackModel.refreshItemCountEvent),
            (PackType pack, int place, int item) => Show());
        ListenWhileOpen(GlobalTimeEvent.Instance, nameof(GlobalTimeEvent.secondEvent), ShowTimeToFreePrayer);
        ListenWhileOpen(SysNotifyMgr.Instance, nameof(SysNotifyMgr.OnSystemNotifyEvent), PlayEffect);
    }

    static void PrayIfOpen(int function, Action pray)
    {
        if (FuncOpen.Instance.IsFuncOpen(function)) pray(); else FuncOpen.Instance.ProcessorFuncErrorTip(function);
    }

    protected override void OnPreOpen() => Show();

    protected override void OnAfterOpen()
    {
        int achievementId = AchievementGoto.guideAchievementId;
        if (achievementId is not (AchievementGoto.CoinPrayer or AchievementGoto.ExpPrayer)) return;
        AchievementGuideEffectPool.Require(1, achievementId == AchievementGoto.CoinPrayer ? coinPrayerBtn : expPrayerBtn);
        AchievementGoto.guideAchievementId = 0;
    }

    /// <summary>Plays an effect when the server's notice confirms a prayer.</summary>
    void PlayEffect(string notice)
    {
        if (notice == "MoneyPray_HowMuch") m_MoneyPrayerEffect.Play();
        else if (notice == "ExpPray_HowMuch") m_ExpPrayerEffect.Play();
    }

    void OnPlayerDataRefresh(PlayerDataType type) { if (type is PlayerDataType.LV or PlayerDataType.VIPLv) Show(); }

    void Show()
    {
        ShowCopper();
        ShowExp();
    }

    void ShowCopper()
    {
        bool isFreeByTime = Model.FreeCoinPrayerTime(), isFree = Model.CanFreeCoinPrayer();
        coinPrayerText.Text = Language.Get("PrayerWin_1", Model.NextCopperAmount);
        (freeCoinPrayerTip.Active, m_ContaienrRuneCoinPrayer.Active, costCoinPrayerTip.Active) = (isFreeByTime, isFree && !isFreeByTime, !isFree);
        prayerCoinRuneCount.Text = ToIncenseText(PrayerModel.CountIncense(Model.prayerCoinRune));
        coinPrayerCnt.Text = FormatTimesLeft(Model.coinPrayerCnt, Model.GetAllCoinPrayCnt());
        coinPrayerCost.Text = $"{Model.GetCoinPrayerCost()}";
        ShowButton(coinPrayerBtn, coinPrayerBtnText, m_CopperDot, isFree);
        ShowTimeToFreePrayer();
    }

    void ShowTimeToFreePrayer() => surplusTimeText.Text = Language.Get("PrayerWin_10", TimeUtility.SecondsToDHMSCHS(Model.SecondsToFree));

    void ShowExp()
    {
        bool open = FuncOpen.Instance.IsFuncOpen(PrayerModel.ExpFunction);
        (m_ContainerExpOpen.Active, m_ExpPrayNoOpenTip.Owner.Active) = (open, !open);
        m_ExpPrayNoOpenTip.Text = Language.Get("ExpPray_LevelLimit", FuncOpen.Instance.GetLimitLv(PrayerModel.ExpFunction));
        if (!open) return;
        int incense = PrayerModel.CountIncense(Model.prayerExpRune);
        expPrayerText.Text = Language.Get("PrayerWin_2", Model.GetExpPrayerVal());
        (m_ContainerRuneCost.Active, m_ContainerJadeCost.Active) = (incense > 0, incense == 0);
        m_RuneNum.Text = ToIncenseText(incense);
        if (ItemConfig.Get(Model.prayerExpRune) is { } thing) m_RuneIcon.SetSprite(thing.IconKey);
        expPrayerCntText.Text = FormatTimesLeft(Model.expPrayerCnt, Model.GetAllExpPrayCnt());
        expPrayerCostText.Text = $"{Model.GetExpPrayerCost()}";
        ShowButton(expPrayerBtn, expPrayerBtnTxt, m_ExpDot, incense > 0);
    }

    /// <summary>The button is golden if the prayer is free.</summary>
    static void ShowButton(PressButton button, Label label, TreeObject dot, bool isFree)
    {
        dot.Active = isFree;
        (button.Target as Picture).SetSprite(isFree ? "FreePrayBtn_a" : "CostPrayBtn_a");
        (label.Text, label.Colour) = (Language.Get(isFree ? "PrayerWin_7" : "PrayerWin_8"), Theme.Colour(isFree ? "ink" : "paper"));
    }

    static string ToIncenseText(int held) => Language.Get("PrayerWin_Incense", held);
    static string FormatTimesLeft(int usedCount, int total) => $"{total - usedCount} / {total}";
}
