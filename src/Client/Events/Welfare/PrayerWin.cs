namespace Vexal.UI;

/// <summary>Two bowls, one for copper and one for experience: what a wish brings, and what it costs.</summary>
public class PrayerWin : Window
{
    Label coinPrayerText, coinPrayerBtnText, coinPrayerCnt, coinPrayerCost, surplusTimeText;
    Label expPrayerText, expPrayerBtnTxt, expPrayerCntText, expPrayerCostText, m_ExpPrayNoOpenTip;
    PressButton coinPrayerBtn, expPrayerBtn;
    TreeObject costCoinPrayerTip, m_ContainerExpOpen, m_ContainerJadeCost;
    UIEffect m_MoneyPrayerEffect, m_ExpPrayerEffect;

    static PrayerModel Model => ModelCenter.Instance.GetModel<PrayerModel>();

    protected override void AddListeners()
    {
        coinPrayerBtn.AddListener(static () => Press(PrayerModel.ForCopper, Model.SendCoinPrayer));
        expPrayerBtn.AddListener(static () => Press(PrayerModel.ForExp, Model.SendExpPrayer));
        WhileOpen(Model, nameof(PrayerModel.OnCoinPrayerEvent), ShowCopper);
        WhileOpen(Model, nameof(PrayerModel.freeCoinPrayerStateChange), ShowCopper);
        WhileOpen(Model, nameof(PrayerModel.OnExpPrayerEvent), ShowExp);
        WhileOpen(PlayerDatas.Instance, nameof(PlayerDatas.playerDataRefreshEvent), OnHero);
        WhileOpen(FuncOpen.Instance, nameof(FuncOpen.OnFuncStateChangeEvent), (int function) => Show());
        WhileOpen(ModelCenter.Instance.GetModel<PackModel>(), nameof(PackModel.refreshItemCountEvent),
            (PackType pack, int place, int item) => Show());
        WhileOpen(GlobalTimeEvent.Instance, nameof(GlobalTimeEvent.secondEvent), ShowTime);
        WhileOpen(SysNotifyMgr.Instance, nameof(SysNotifyMgr.OnSystemNotifyEvent), Celebrate);
    }

    static void Press(int function, Action wish)
    {
        if (FuncOpen.Instance.IsFuncOpen(function)) wish(); else FuncOpen.Instance.ProcessorFuncErrorTip(function);
    }

    protected override void OnPreOpen() => Show();

    protected override void OnAfterOpen()
    {
        int deed = AchievementGoto.guideAchievementId;
        if (deed is not (AchievementGoto.CoinPrayer or AchievementGoto.ExpPrayer)) return;
        AchievementGuideEffectPool.Require(1, deed == AchievementGoto.CoinPrayer ? coinPrayerBtn : expPrayerBtn);
        AchievementGoto.guideAchievementId = 0;
    }

    /// <summary>The server has granted one.</summary>
    void Celebrate(string notice)
    {
        if (notice == "MoneyPray_HowMuch") m_MoneyPrayerEffect.Play();
        else if (notice == "ExpPray_HowMuch") m_ExpPrayerEffect.Play();
    }

    void OnHero(PlayerDataType type) { if (type is PlayerDataType.LV or PlayerDataType.VIPLv) Show(); }

    void Show()
    {
        ShowCopper();
        ShowExp();
    }

    void ShowCopper()
    {
        int incense = PrayerModel.Held(Model.prayerCoinRune);
        bool free = Model.CanFreeCoinPrayer();
        coinPrayerText.Text = Language.Get("PrayerWin_1", Model.CopperOfNext);
        costCoinPrayerTip.Active = !free;
        coinPrayerCost.Text = $"{Model.GetCoinPrayerCost()}";
        coinPrayerBtnText.Text = Language.Get(free ? "PrayerWin_7" : "PrayerWin_8");
        coinPrayerCnt.Text = Model.FreeCoinPrayerTime() ? Language.Get("PrayerWin_Free")
            : Left(incense, Model.coinPrayerCnt, Model.GetAllCoinPrayCnt());
        ShowTime();
    }

    void ShowTime()
    {
        int seconds = Model.SecondsToFree;
        surplusTimeText.Text = seconds > 0 ? Language.Get("PrayerWin_10", TimeUtility.SecondsToHMS(seconds)) : "";
    }

    void ShowExp()
    {
        bool open = FuncOpen.Instance.IsFuncOpen(PrayerModel.ForExp);
        (m_ContainerExpOpen.Active, m_ExpPrayNoOpenTip.Owner.Active) = (open, !open);
        m_ExpPrayNoOpenTip.Text = Language.Get("ExpPray_LevelLimit", FuncOpen.Instance.GetLimitLv(PrayerModel.ForExp));
        if (!open) return;
        int incense = PrayerModel.Held(Model.prayerExpRune);
        expPrayerText.Text = Language.Get("PrayerWin_2", Model.GetExpPrayerVal());
        m_ContainerJadeCost.Active = incense == 0;
        expPrayerCostText.Text = $"{Model.GetExpPrayerCost()}";
        expPrayerBtnTxt.Text = Language.Get(incense > 0 ? "PrayerWin_7" : "PrayerWin_8");
        expPrayerCntText.Text = Left(incense, Model.expPrayerCnt, Model.GetAllExpPrayCnt());
    }

    /// <summary>Incense first; else how many can still be paid for today.</summary>
    static string Left(int incense, int made, int all) =>
        incense > 0 ? Language.Get("PrayerWin_Incense", incense) : Language.Get("PrayerWin_Left", all - made, all);
}
