namespace Vexal.UI;

/// <summary>
/// Inspires the hero in the current dungeon, which raises his damage. The player pays with coins or diamonds ("Fairy" in these names means
/// diamonds).
/// </summary>
public class DungeonInspireWin : Window
{
    const int Diamond = 1, BoundDiamond = 2, Coins = 3, AnyDiamonds = 5, LongTextLimit = 10;

    PressButton m_CoinInspire, m_FairyInspire, m_Confirm, m_Cancel;
    TreeObject m_CoinInspireCheck, m_FairyInspireCheck;
    Label m_CoinCost, m_FairyCost, m_CoinMostTimes, m_InspireLevel, m_Remind, m_DemonJarDoubleRemind, m_InspireHurt;
    bool coinInspire, fairyInspire;
    DungeonInspireConfig? coinInspireConfig, fairyInspireConfig;

    static DungeonModel Model => DungeonModel.Instance;
    static int MapId => PlayerDatas.Instance.baseData.MapID;
    static bool IsFull => Model.GetDungeonInspireLevel(0) >= Model.GetInspireMaxCount(MapId);

    /// <summary>With double rewards in the demon jar, inspiring also costs twice as much.</summary>
    static bool CostsDouble => Model.GetDataMapIdByMapId(MapId) == MapIds.DemonJar && DemonJarModel.Instance.isDoubleAward;
    internal static long GetCost(DungeonInspireConfig offer) => (CostsDouble ? 2L : 1L) * Model.GetDungeonInspireCost(offer);

    /// <summary>During the guide through the first dungeon, inspiring is free.</summary>
    static bool InGuiding() => NewBieCenter.Instance.inGuiding && NewBieCenter.Instance.currentGuide == GeneralDefine.fairyLandGuideId;

    protected override void AddListeners()
    {
        m_CoinInspire.AddListener(CoinInspire);
        m_FairyInspire.AddListener(FairyInspire);
        m_Confirm.AddListener(Confirm);
        m_Cancel.AddListener(() => CloseImmediately());
    }

    protected override void OnPreOpen()
    {
        (coinInspireConfig, fairyInspireConfig) = (null, null);
        Model.dungeonInspireLvEvent += DungeonEncourageEvent;
        if (Model.GetDungeonInspire(MapId) is not { } offers) return;
        coinInspireConfig = offers.FindLast(static offer => offer.InspireType == Coins);
        fairyInspireConfig = offers.FindLast(static offer => offer.InspireType is Diamond or BoundDiamond or AnyDiamonds);
        coinInspire = !IsCoinInspireLimit();
        fairyInspire = !coinInspire;
        DisplayCost();
        UpdateInspireType();
        DisplayRemind();
        int percentPerLevel = Model.GetDungeonInspireUpper(MapId);
        m_InspireHurt.Text = Language.Get("InspireRemind", percentPerLevel, percentPerLevel * Model.GetInspireMaxCount(MapId));
    }

    protected override void OnAfterOpen() { if (Model.GetDungeonInspire(MapId) is null) CloseImmediately(); }

    protected override void OnPreClose()
    {
        Model.dungeonInspireLvEvent -= DungeonEncourageEvent;
        WindowCenter.Instance.Open<MainInterfaceWin>();
    }

    bool IsCoinInspireLimit() => coinInspireConfig is null || Model.GetDungeonInspireLevel(Coins) >= coinInspireConfig.InspireCount;

    void DisplayCost()
    {
        m_CoinInspire.SetActive(coinInspireConfig is not null);
        m_FairyInspire.SetActive(fairyInspireConfig is not null);
        if (coinInspireConfig is { } coins)
        {
            m_CoinCost.Text = Language.Get("FairyLand_Func9", GetCost(coins), coins.InspireCount);
            m_CoinMostTimes.Text = Language.Get(coins.InspireCount == LongTextLimit ? "FairyLandMostTimes2" : "FairyLandMostTimes1");
        }
        if (fairyInspireConfig is { } fairy) m_FairyCost.Text = Language.Get("FairyLand_Func10", GetCost(fairy));
    }

    void UpdateInspireType()
    {
        int level = Model.GetDungeonInspireLevel(0);
        m_InspireLevel.Text = level == 0 ? Language.Get("Courage_None")
            : Language.Get("HaveInspired", $"<color=#109d06>{level * Model.GetDungeonInspireUpper(MapId)}%</color>");
        (m_CoinInspireCheck.Active, m_FairyInspireCheck.Active) = (coinInspire, fairyInspire);
    }

    void DisplayRemind()
    {
        m_Remind.SetActive(fairyInspireConfig?.InspireType == AnyDiamonds);
        m_DemonJarDoubleRemind.SetActive(CostsDouble);
    }

    void DungeonEncourageEvent()
    {
        if (IsFull && !InGuiding())
        {
            CloseImmediately();
            return;
        }
        DisplayCost();
        UpdateInspireType();
    }

    void SelectPayment(bool coins)
    {
        (coinInspire, fairyInspire) = (coins, !coins);
        UpdateInspireType();
    }

    void CoinInspire()
    {
        if (coinInspire || !IsCoinInspireLimit()) SelectPayment(true);
        else SysNotifyMgr.Instance.ShowTip("Xjmj_CopperInspireFull");
    }

    void FairyInspire() { if (coinInspireConfig is not null) SelectPayment(false); }

    void Confirm()
    {
        if (fairyInspire && fairyInspireConfig is { } fairy) Buy(fairy);
        else if (coinInspire && coinInspireConfig is { } coins)
        {
            if (InGuiding() || UIHelper.GetMoneyCnt(Coins) >= (ulong)GetCost(coins)) SendInspire(coins.InspireType);
            else SysNotifyMgr.Instance.ShowTip("Xjmj_InspireNoEnoughGold");
        }
    }

    /// <summary>Asks the player first, unless he has turned the question off. Bound diamonds are used before others.</summary>
    static void Buy(DungeonInspireConfig offer)
    {
        long cost = GetCost(offer), diamonds = PlayerDatas.Instance.baseData.diamond;
        long ownedMoney = offer.InspireType == BoundDiamond ? (long)UIHelper.GetMoneyCnt(BoundDiamond) : diamonds;
        if (ownedMoney < cost && !InGuiding())
        {
            MainScreenButton.OpenWindow("RechargeTipWin");
            return;
        }
        long amountToConfirm = offer.InspireType == AnyDiamonds ? cost - diamonds : cost;
        if (amountToConfirm < 1 || Model is { inspireRemindEffective: true, inspireNoRemind: true }) { SendInspire(offer.InspireType); return; }
        int percent = Model.GetDungeonInspireUpper(MapId);
        string question = amountToConfirm < cost && diamonds > 0 ? Language.Get("InspireRemind1", amountToConfirm, diamonds, percent)
            : Language.Get("InspireRemind2", amountToConfirm, percent);
        ConfirmCancel.ToggleConfirmCancel(Language.Get("Mail101"), question, Language.Get("InspireNoMention"), (isYes, dontAskAgain) =>
        {
            // A helper against the same boss may have raised the price meanwhile.
            if (isYes && GetCost(offer) != cost)
            {
                if (IsFull) SysNotifyMgr.Instance.ShowTip("Xjmj_InspireMaxLevel"); else Buy(offer);
                return;
            }
            if (isYes) SendInspire(offer.InspireType);
            (Model.inspireNoRemind, Model.inspireRemindEffective) = (dontAskAgain, isYes);
        }, Model.inspireNoRemind);
    }

    static void SendInspire(int inspireType) => Model.RequestInspire(inspireType);
}
