using Vexal.UI;

// Offers pets and mounts that the hero can buy in a notice on the main screen, as long as no other window is open.
public partial class StoreModel
{
    const string FirstRechargeWindow = "FirstRechargeWin", OtherPlayer = "RoleParticularsWin";

    readonly List<int> petAndMountPushlist = [];

    /// <summary>Store id in the current notice; 0 for none.</summary>
    public int currentPushId { get; private set; }
    /// <summary>True while the notice may be visible.</summary>
    public bool isPushShown { get; private set; }
    /// <summary>Raised when the notice changes or closes.</summary>
    public event Action? pushRefreshEvent;

    public void SetPetAndMountPushData(int shopId)
    {
        if (AutomaticOffers.WasDeclined(GetOfferKey(shopId))) return;
        if (!petAndMountPushlist.Contains(shopId)) petAndMountPushlist.Add(shopId);
        if (currentPushId != shopId) Push(shopId);
        if (!isLogin) SetPushPetAndMountWinState(false, false);
    }

    void Push(int shopId)
    {
        currentPushId = shopId;
        Signals.RaiseEach(pushRefreshEvent);
    }

    static string GetOfferKey(int shopId) => $"PetAndMountPush{shopId}";

    /// <summary>
    /// Called when the player has gone to the item or closed its notice. It is never offered again to this hero, even after a restart.
    /// </summary>
    public void RemovePetAndMountPush(int shopId)
    {
        AutomaticOffers.Decline(GetOfferKey(shopId));
        if (petAndMountPushlist.Remove(shopId)) Push(GetPrePetAndMountPushId());
        else ClearPushData();
    }

    /// <summary>Returns to the previous pending notice.</summary>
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

    static bool IsOnOpenMap => MapConfig.Get((int)Hero.baseData.MapID) is { MapFBType: 0 };

    public bool CheckIsShowPush(bool isMustClose) =>
        !isMustClose && currentPushId != 0 && IsOnOpenMap
        && WindowCenter.Instance.IsOpen<MainInterfaceWin>() && !NewBieCenter.Instance.inGuiding
        && !WindowCenter.Instance.IsOpen(FirstRechargeWindow) && MainPositionTween.rightTopState == MainPositionTween.RightTopState.Function;

    void ListenToPush()
    {
        StageLoad.Instance.onStageLoadFinish += OnStageLoadFinish;
        WindowCenter.Instance.windowAfterOpenEvent += windowAfterOpen;
        WindowCenter.Instance.windowAfterCloseEvent += windowAfterClose;
        NewBieCenter.Instance.guideBeginEvent += GuidBegin;
        unsubscribeActions.Add(() => StageLoad.Instance.onStageLoadFinish -= OnStageLoadFinish);
        unsubscribeActions.Add(() => WindowCenter.Instance.windowAfterOpenEvent -= windowAfterOpen);
        unsubscribeActions.Add(() => WindowCenter.Instance.windowAfterCloseEvent -= windowAfterClose);
        unsubscribeActions.Add(() => NewBieCenter.Instance.guideBeginEvent -= GuidBegin);
    }

    void OnStageLoadFinish() { if (!IsOnOpenMap) SetPushPetAndMountWinState(true, true); }
    void GuidBegin() => SetPushPetAndMountWinState(true, true);
    void OnMoveTopPart(bool immedidately) { if (!isLogin) SetPushPetAndMountWinState(!MainPositionTween.isDefaultState, false); }

    void windowAfterOpen(Window win)
    {
        if (win.GetType().Name == FirstRechargeWindow) SetPushPetAndMountWinState(true, true);
        else if (win is MainInterfaceWin && !isLogin) SetPushPetAndMountWinState(!MainPositionTween.isDefaultState, false);
    }

    void windowAfterClose(Window win)
    {
        if (isLogin) return;
        if (win is MainInterfaceWin) SetPushPetAndMountWinState(true, false);
        else if (win.GetType().Name is OtherPlayer or FirstRechargeWindow) SetPushPetAndMountWinState(false, false);
    }
}
