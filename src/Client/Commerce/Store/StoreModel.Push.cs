using Vexal.UI;

// A pet or a mount that can be had is shown over the world, as long as nothing else is going on there.
public partial class StoreModel
{
    const string FirstGifts = "FirstRechargeWin", OtherPlayer = "RoleParticularsWin";

    readonly List<int> petAndMountPushlist = [];

    /// <summary>The good that is shown; 0 for none.</summary>
    public int currentPushId { get; private set; }
    /// <summary>Now is the moment to show it.</summary>
    public bool isPushShown { get; private set; }
    /// <summary>Another good is shown, or none any more.</summary>
    public event Action? pushRefreshEvent;

    public void SetPetAndMountPushData(int shopId)
    {
        if (QuietOffers.WasDeclined(OfferOf(shopId))) return;
        if (!petAndMountPushlist.Contains(shopId)) petAndMountPushlist.Add(shopId);
        if (currentPushId != shopId) Push(shopId);
        if (!isLogin) SetPushPetAndMountWinState(false, false);
    }

    void Push(int shopId)
    {
        currentPushId = shopId;
        Signals.RaiseEach(pushRefreshEvent);
    }

    static string OfferOf(int shopId) => $"PetAndMountPush{shopId}";

    /// <summary>The player has bought the good or closed its offer: the hero isn't offered it again, also after the next start of the game.</summary>
    public void RemovePetAndMountPush(int shopId)
    {
        QuietOffers.Decline(OfferOf(shopId));
        if (petAndMountPushlist.Remove(shopId)) Push(GetPrePetAndMountPushId());
        else ClearPushData();
    }

    /// <summary>The one before it comes back.</summary>
    public int GetPrePetAndMountPushId() => currentPushId = petAndMountPushlist.LastOrDefault();

    public void ClearPushData()
    {
        currentPushId = 0;
        petAndMountPushlist.Clear();
    }

    public void SetPushPetAndMountWinState(bool isMustClose, bool isClearData)
    {
        if (isClearData) ClearPushData();
        isPushShown = CheckIsShowPush(isMustClose);
        Signals.RaiseEach(pushRefreshEvent);
    }

    static bool IsOutside => MapConfig.Get((int)Hero.baseData.MapID) is { MapFBType: 0 };

    public bool CheckIsShowPush(bool isMustClose) =>
        !isMustClose && currentPushId != 0 && IsOutside && WindowCenter.Instance.IsOpen<MainInterfaceWin>() && !NewBieCenter.Instance.inGuiding
        && !WindowCenter.Instance.IsOpen(FirstGifts) && MainPositionTween.rightTopState == MainPositionTween.RightTopState.Function;

    void ListenToPush()
    {
        StageLoad.Instance.onStageLoadFinish += OnStageLoadFinish;
        WindowCenter.Instance.windowAfterOpenEvent += windowAfterOpen;
        WindowCenter.Instance.windowAfterCloseEvent += windowAfterClose;
        NewBieCenter.Instance.guideBeginEvent += GuidBegin;
        atNextLogin.Add(() => StageLoad.Instance.onStageLoadFinish -= OnStageLoadFinish);
        atNextLogin.Add(() => WindowCenter.Instance.windowAfterOpenEvent -= windowAfterOpen);
        atNextLogin.Add(() => WindowCenter.Instance.windowAfterCloseEvent -= windowAfterClose);
        atNextLogin.Add(() => NewBieCenter.Instance.guideBeginEvent -= GuidBegin);
    }

    void OnStageLoadFinish() { if (!IsOutside) SetPushPetAndMountWinState(true, true); }
    void GuidBegin() => SetPushPetAndMountWinState(true, true);
    void OnMoveTopPart(bool immedidately) { if (!isLogin) SetPushPetAndMountWinState(!MainPositionTween.isDefaultState, false); }
    void windowAfterOpen(Window win) { if (win.GetType().Name == FirstGifts) SetPushPetAndMountWinState(true, true); }

    void windowAfterClose(Window win)
    {
        if (isLogin) return;
        if (win is MainInterfaceWin) SetPushPetAndMountWinState(true, false);
        else if (win.GetType().Name is OtherPlayer or FirstGifts) SetPushPetAndMountWinState(false, false);
    }
}
