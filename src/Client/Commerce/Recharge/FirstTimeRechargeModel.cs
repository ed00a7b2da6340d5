namespace Vexal.UI;

/// <summary>
/// What is offered to whoever has never bought anything: gifts, as long as the server's time for them runs, and the weapon of the first
/// day on trial. A card over the world shows how long that is. It goes after a while, or with its cross, until the next day; the weapon for good.
/// </summary>
public class FirstTimeRechargeModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    public const string Card = "FirstTimeRechargeWin", Trial = "FirstChargeTrialWin";
    const int Offered = 1, Over = 2, TrialGuide = 200;
    const int Urgent = 299, Hour = 3600, LevelStep = 30, LastLevel = 150, CardStays = 60;

    /// <summary>The highest level at which the card shows.</summary>
    [Tunable("FirstGoldTimeOut")] public int FirstGoldTimeOut { get; private set; }
    /// <summary>By job, the weapon that can be tried. Its first effect names the copy that comes into the bag for some time.</summary>
    [Tunable("FirstGoldTryItem")] public Dictionary<int, int> TryOutDic { get; private set; } = [];

    /// <summary>Seconds that the offer had left when the server told of it, and when that was.</summary>
    public int CumulativeTime { get; private set; }
    double told;
    /// <summary>Seconds that the card has been there today.</summary>
    int seen;
    bool isOk, isStageLoadFinish;
    /// <summary>The offer has come while he was busy.</summary>
    bool waits;

    /// <summary>The player has seen the gifts: the card leaves him alone until he has come some levels further.</summary>
    public bool IsShowOnce { get; set; }
    public bool IsPlayEffect { get; private set; }
    /// <summary>0 none, 1 offered, 2 over.</summary>
    public int IsTryOut { get; private set; }
    /// <summary>The weapon has gone back; a card says where it can be had for good.</summary>
    public bool IsTipShow { get; set; }

    /// <summary>The time that is left, and whether it is short.</summary>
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
        IsTipShow = isOk = IsPlayEffect = isStageLoadFinish = waits = false;
        IsTryOut = CumulativeTime = seen = 0;
    }

    public void OnPlayerLoginOk()
    {
        isOk = true;
        Follow(false);
        Follow(true);
        CheckTrialOver();
    }

    void Follow(bool on)
    {
        PlayerDatas.Instance.playerDataRefreshEvent -= OnDataRefresh;
        GlobalTimeEvent.Instance.secondEvent -= OnSecond;
        Windows.windowBeforeCloseEvent -= OnWindowCloses;
        Windows.windowBeforeOpenEvent -= OnWindowOpens;
        StageLoad.Instance.onStageLoadFinish -= OnStageLoaded;
        ItemOverdueModel.FirstGoldWPOver -= CheckTrialOver;
        if (!on) return;
        PlayerDatas.Instance.playerDataRefreshEvent += OnDataRefresh;
        GlobalTimeEvent.Instance.secondEvent += OnSecond;
        Windows.windowBeforeCloseEvent += OnWindowCloses;
        Windows.windowBeforeOpenEvent += OnWindowOpens;
        StageLoad.Instance.onStageLoadFinish += OnStageLoaded;
        ItemOverdueModel.FirstGoldWPOver += CheckTrialOver;
    }

    public void GetFirstTimeRecharge(HAA08_tagMCFirstGoldTime record) => (CumulativeTime, told) = ((int)record.FirstGoldRemainTime, Clocks.ExactReal);

    int Elapsed => (int)(Clocks.ExactReal - told);
    /// <summary>Seconds until the gifts for a first purchase are gone.</summary>
    public int Remaining => Math.Max(0, CumulativeTime - Elapsed);
    public bool IsShowTime() => Remaining > 0;
    /// <summary>Days or hours alone; the last hour to the second.</summary>
    public string TimeLeft => Remaining >= Hour ? TimeUtility.SecondsToTitleDHMS(Remaining) : TimeUtility.SecondsToDHMSCHS(Remaining);

    public static bool IsDungeon() => ClientDungeonStageUtility.isClientDungeon || MapUtility.IsDungeon((int)Hero.MapID);

    public void WhetherToTry(HAA02_tagMCFirstGoldInfo record)
    {
        IsTryOut = record.FirstGoldTry;
        if (IsDungeon()) isStageLoadFinish = true;
        waits = isOk && IsTryOut == Offered;
        if (isOk && IsTryOut == Over && Windows.IsOpen(Trial)) Windows.Close(Trial);
        Signals.RaiseEach(TryOutEvent, IsTryOut);
    }

    public static void TryOutSend() => GameNetSystem.Instance.SendInfo(new CA511_tagCMTryFirstGoldItem());

    /// <summary>Whether it opens now. Once the player has closed it, it stays away.</summary>
    public bool OpenFirstChargeTrialWin()
    {
        if (IsTryOut != Offered || IsDungeon() || Windows.IsOpen(Trial) || IsTreasureComing || QuietOffers.WasDeclined(Trial) || !QuietOffers.MayOpen(Trial)) return false;
        Windows.Open(Trial);
        return true;
    }

    public static bool IsTreasureComing => TreasureModel.Instance.newGotShowing;

    void OnStageLoaded()
    {
        if (!isStageLoadFinish || IsDungeon()) return;
        isStageLoadFinish = false;
        OpenFirstChargeTrialWin();
    }

    /// <summary>Whoever has given the weapon back hears once where it can be had.</summary>
    void CheckTrialOver()
    {
        if (IsTryOut != Over || Hero.coinPointTotal != 0 || NewBieCenter.Instance.IsGuideCompleted(TrialGuide)) return;
        int copy = ItemConfig.Get(TryOutDic.GetValueOrDefault(Hero.Job))?.EffectValueA1 ?? 0;
        if (PackModel.Instance.GetItemsById(PackType.Item, copy, true) is not { } copies) return;
        if (!copies.Exists(static item => ItemLogicUtility.Instance.IsOverdue(item.guid))) return;
        GameNetSystem.Instance.SendInfo(new CA222_tagCMSetGuideOK { GuideIndex = TrialGuide, IsOK = 1 });
        IsTipShow = true;
        Signals.RaiseEach(IsTipShowEvent);
    }

    /// <summary>Nothing is offered to somebody who fights, reads or is on his way.</summary>
    static bool IsFree => Windows.IsOpen<MainInterfaceWin>() && Windows.HeroHearsKeys() && !NewBieCenter.Instance.inGuiding
        && PlayerDatas.Instance.hero is { ActorInfo.serverDie: false } hero && hero.IsIdle() && !hero.aiHandler.IsAuto();

    void OnSecond()
    {
        if (waits && IsFree)
        {
            waits = false;
            OpenFirstChargeTrialWin();
        }
        bool runs = CumulativeTime != 0 && Hero.LV <= FirstGoldTimeOut && Elapsed >= 1 && Hero.coinPointTotal == 0 && Remaining > 0
            && Windows.IsOpen<MainInterfaceWin>() && !Windows.ExistAnyFullScreenOrMaskWin() && !Windows.IsOpen("ChatWin")
            && !QuietOffers.WasSeen(Card) && !InGamePushContainer.Reminds;
        if (!runs) { CloseCard(); return; }
        if (Windows.IsOpen(Card) && ++seen >= CardStays)
        {
            seen = 0;
            QuietOffers.Seen(Card);
            CloseCard();
            return;
        }
        if (!Windows.IsOpen(Card) && !IsShowOnce && !IsDungeon() && QuietOffers.MayOpen(Card)) Windows.Open(Card);
        bool urgent = Remaining <= Urgent && FirstTimeRecharEffect is not null;
        if (urgent)
        {
            IsPlayEffect = true;
            Signals.RaiseEach(FirstTimeRecharEffect);
        }
        Signals.RaiseEach(FirstTimeRechargeTiime, TimeLeft, urgent);
    }

    static void CloseCard() { if (Windows.IsOpen(Card)) Windows.CloseImmediately(Card); }

    void OnWindowOpens(Window window)
    {
        if (window.Name == "ChatWin" || !Windows.IsOpen<MainInterfaceWin>() && Windows.ExistAnyFullScreenOrMaskWin()) CloseCard();
    }

    /// <summary>Something greater has come: offers lie under nothing and over nothing. They come back with the world.</summary>
    void OnWindowCloses(Window window)
    {
        if (window is not MainInterfaceWin) return;
        CloseCard();
        if (!Windows.IsOpen(Trial)) return;
        waits = true;
        Windows.CloseImmediately(Trial);
    }

    void OnDataRefresh(PlayerDataType type) { if (type == PlayerDataType.LV && Hero.LV <= LastLevel && Hero.LV % LevelStep == 0) IsShowOnce = false; }
}
