namespace Vexal.UI;

/// <summary>
/// Offers for players who haven't bought anything yet: rewards with a time limit set by the server, and a trial of a weapon. A notice over the
/// main screen shows the remaining time until the player dismisses it. A declined trial is never offered again.
/// </summary>
public class FirstTimeRechargeModel : Model, IBeforePlayerDataInitialize, ISwitchAccount, IPlayerLoginOk
{
    public const string NoticeWindow = "FirstTimeRechargeWin", TrialWindow = "FirstChargeTrialWin";
    const int Offered = 1, Over = 2, TrialGuideId = 200;
    const int UrgentSeconds = 299, SecondsPerHour = 3600, LevelsPerReminder = 30, LastReminderLevel = 150;

    /// <summary>Highest level at which the notice shows.</summary>
    [Tunable("FirstGoldTimeOut")] public int FirstGoldTimeOut { get; private set; }
    /// <summary>By job, the weapon that can be tried. Its first effect value is the id of the temporary copy that the hero gets.</summary>
    [Tunable("FirstGoldTryItem")] public Dictionary<int, int> TryOutDic { get; private set; } = [];

    /// <summary>Seconds that the offer had left when the record arrived.</summary>
    public int CumulativeTime { get; private set; }
    /// <summary>Time at which the record arrived.</summary>
    double receivedAt;
    bool isLoggedIn;
    /// <summary>The trial opens as soon as the player isn't busy.</summary>
    bool isTrialPending;

    /// <summary>The player has dismissed the notice or opened the rewards window. The notice stays closed until the hero's level reaches the next multiple of 30.</summary>
    public bool IsShowOnce { get; set; }
    public bool IsPlayEffect { get; private set; }
    /// <summary>State of the weapon trial: 0 none, 1 offered, 2 over.</summary>
    public int IsTryOut { get; private set; }
    /// <summary>The trial has ended, and the notice about buying the weapon is due.</summary>
    public bool IsTipShow { get; set; }

    /// <summary>Raised each second with the remaining time, and whether less than five minutes are left.</summary>
    public static event Action<string, bool>? FirstTimeRechargeTiime;
    public static event Action? FirstTimeRecharEffect;
    public static event Action<int>? TryOutEvent;
    public event Action? IsTipShowEvent;

    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;
    static WindowCenter Windows => WindowCenter.Instance;

    public override void Init()
    {
        TunableReader.Fill(this);
        TipPanel.Steps.Add(OpenFirstChargeTrialWin);
    }

    public void OnBeforePlayerDataInitialize()
    {
        IsTipShow = isLoggedIn = IsPlayEffect = isTrialPending = false;
        IsTryOut = CumulativeTime = 0;
    }

    public void OnSwitchAccount() => IsShowOnce = false;

    public void OnPlayerLoginOk()
    {
        isLoggedIn = true;
        SetListening(false);
        SetListening(true);
        CheckTrialOver();
    }

    void SetListening(bool on)
    {
        PlayerDatas.Instance.playerDataRefreshEvent -= OnDataRefresh;
        GlobalTimeEvent.Instance.secondEvent -= OnSecond;
        Windows.windowBeforeCloseEvent -= OnWindowCloses;
        Windows.windowBeforeOpenEvent -= OnWindowOpens;
        ItemOverdueModel.FirstGoldWPOver -= CheckTrialOver;
        if (!on) return;
        PlayerDatas.Instance.playerDataRefreshEvent += OnDataRefresh;
        GlobalTimeEvent.Instance.secondEvent += OnSecond;
        Windows.windowBeforeCloseEvent += OnWindowCloses;
        Windows.windowBeforeOpenEvent += OnWindowOpens;
        ItemOverdueModel.FirstGoldWPOver += CheckTrialOver;
    }

    public void GetFirstTimeRecharge(HAA08_tagMCFirstGoldTime record) =>
        (CumulativeTime, receivedAt) = ((int)record.FirstGoldRemainTime, Clocks.ExactReal);

    int Elapsed => (int)(Clocks.ExactReal - receivedAt);
    /// <summary>Seconds until the offer for a first purchase ends.</summary>
    public int SecondsLeft => Math.Max(0, CumulativeTime - Elapsed);
    public bool IsShowTime() => SecondsLeft > 0;
    /// <summary>Days and hours, or the exact time during the last hour.</summary>
    public string TimeLeft => SecondsLeft >= SecondsPerHour ? TimeUtility.SecondsToTitleDHMS(SecondsLeft) : TimeUtility.SecondsToDHMSCHS(SecondsLeft);

    /// <summary>True in dungeons, in scenes that the client simulates, and in the adventures of the mist. No offer interrupts these.</summary>
    public static bool IsDungeon() =>
        ClientDungeonStageUtility.isClientDungeon || AdventureStage.IsInAdventureStage || MapUtility.IsDungeon((int)Hero.MapID);

    public void WhetherToTry(HAA02_tagMCFirstGoldInfo record)
    {
        IsTryOut = record.FirstGoldTry;
        isTrialPending = IsTryOut == Offered;
        if (isLoggedIn && IsTryOut == Over && Windows.IsOpen(TrialWindow)) Windows.Close(TrialWindow);
        Signals.RaiseEach(TryOutEvent, IsTryOut);
    }

    public static void TryOutSend() => GameNetSystem.Instance.SendInfo(new CA511_tagCMTryFirstGoldItem());

    /// <summary>
    /// Opens the trial window, unless the player is busy or has declined it. Returns whether it opened. While the hero is dead it waits, because the
    /// player has to choose how to revive.
    /// </summary>
    public bool OpenFirstChargeTrialWin()
    {
        isTrialPending = IsTryOut == Offered && !Windows.IsOpen(TrialWindow) && !AutomaticOffers.WasDeclined(TrialWindow);
        if (!isTrialPending || IsDungeon() || IsTreasureShowing || PlayerDeadModel.Instance.playerIsDie || PlayerActivity.IsBusy) return false;
        isTrialPending = false;
        Windows.Announce(TrialWindow);
        return true;
    }

    public static bool IsTreasureShowing => TreasureModel.Instance.newGotShowing;

    /// <summary>
    /// Gives the weapon back after the trial, whether the hero wears it or not. While the offer runs, a card shows once where the player can get the
    /// weapon permanently.
    /// </summary>
    void CheckTrialOver()
    {
        int copyItemId = ItemConfig.Get(TryOutDic.GetValueOrDefault(Hero.Job))?.EffectValueA1 ?? 0;
        ItemModel[] expired = [.. new[] { PackType.Equip, PackType.Item }
            .SelectMany(pack => PackModel.Instance.GetItemsById(pack, copyItemId, true) ?? [])
            .Where(static item => ItemLogicUtility.Instance.IsOverdue(item.guid))];
        foreach (var copy in expired) ItemOperateUtility.Instance.ProcessOverdueItem(copy.guid, isAll: false);
        if (expired.Length == 0 || IsTryOut != Over || Hero.coinPointTotal != 0 || !IsShowTime()
            || NewBieCenter.Instance.IsGuideCompleted(TrialGuideId)) return;
        GameNetSystem.Instance.SendInfo(new CA222_tagCMSetGuideOK { GuideIndex = TrialGuideId, IsOK = 1 });
        IsTipShow = true;
        Signals.RaiseEach(IsTipShowEvent);
    }

    void OnSecond()
    {
        if (isTrialPending) OpenFirstChargeTrialWin();
        bool showsNotice = CumulativeTime != 0 && Hero.LV <= FirstGoldTimeOut && Elapsed >= 1 && Hero.coinPointTotal == 0 && SecondsLeft > 0
            && Windows.IsOpen<MainInterfaceWin>() && !Windows.ExistAnyFullScreenOrMaskWin() && !Windows.IsOpen("ChatWin")
            && !InGamePushContainer.IsShowingCard;
        if (!showsNotice) { CloseNotice(); return; }
        if (!Windows.IsOpen(NoticeWindow) && !IsShowOnce && !IsDungeon())
            Windows.Announce(NoticeWindow);
        bool urgent = SecondsLeft <= UrgentSeconds && FirstTimeRecharEffect is not null;
        if (urgent)
        {
            IsPlayEffect = true;
            Signals.RaiseEach(FirstTimeRecharEffect);
        }
        Signals.RaiseEach(FirstTimeRechargeTiime, TimeLeft, urgent);
    }

    static void CloseNotice() { if (Windows.IsOpen(NoticeWindow)) Windows.CloseImmediately(NoticeWindow); }

    void OnWindowOpens(Window window)
    {
        if (window.Name == "ChatWin" || !Windows.IsOpen<MainInterfaceWin>() && Windows.ExistAnyFullScreenOrMaskWin()) CloseNotice();
    }

    /// <summary>
    /// Called before the main screen closes because a full-screen window opens: closes both offers. The trial opens again when the player is back
    /// on the main screen.
    /// </summary>
    void OnWindowCloses(Window window)
    {
        if (window is not MainInterfaceWin) return;
        CloseNotice();
        if (!Windows.IsOpen(TrialWindow)) return;
        isTrialPending = true;
        Windows.CloseImmediately(TrialWindow);
    }

    void OnDataRefresh(PlayerDataType type) { if (type == PlayerDataType.LV && Hero.LV <= LastReminderLevel && Hero.LV % LevelsPerReminder == 0) IsShowOnce = false; }
}
