using Vexal.UI;

/// <summary>
/// All stores of the game: their items, purchase counts and the purchase itself. StoreWin, BagStoreWin and other windows show them.
/// </summary>
public partial class StoreModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk, ISwitchAccount
{
    const int StoreFunction = FuncIds.Store, AlchemyFunction = FuncIds.Alchemy;

    readonly Dictionary<PlayerDataType, uint> heroValues = [];
    readonly List<Action> unsubscribeActions = [];
    /// <summary>True until the login is complete. Data that arrives earlier is shown all at once afterwards.</summary>
    bool isLogin = true;
    /// <summary>True if the hero has a new level for which the items, or only their red points, must still be updated.</summary>
    bool isUpdatePlayerLv, areRedpointsOutdated;

    public event Action<PlayerDataType>? RefreshTCBPlayerDataEvent;

    static PlayerDatas Hero => PlayerDatas.Instance;
    static bool IsStoreOpen => FuncOpen.Instance.IsFuncOpen(StoreFunction);

    public override void Init()
    {
        BuildCatalogue();
        CreateRedpoints();
        MainPositionTween.switchFunctionStateEvent += OnMoveTopPart;
    }

    public override void UnInit() => MainPositionTween.switchFunctionStateEvent -= OnMoveTopPart;

    /// <summary>The selected store is kept, because its window may still be open during a reconnect.</summary>
    public void OnBeforePlayerDataInitialize()
    {
        (isLogin, isUpdatePlayerLv, areRedpointsOutdated) = (true, false, false);
        IsMustBuyDay = false;
        foreach (var unsubscribe in unsubscribeActions) unsubscribe();
        unsubscribeActions.Clear();
        ClearJump();
        ClearPushData();
        // A purchase that was ordered before a reconnect is never answered.
        purchase.End();
        bought.Clear();
        heroValues.Clear();
    }

    public void OnPlayerLoginOk()
    {
        // A reconnect can log in again without the initialisation before it, so old subscriptions are removed here too.
        foreach (var unsubscribe in unsubscribeActions) unsubscribe();
        unsubscribeActions.Clear();
        ListenToHero();
        ListenToReminders();
        ListenToPush();
        UpdateShowStore();
        SetIsMustBuyDay();
        ControllerRedPoint(false);
        UpdateAllRedpoints();
        isLogin = false;
        SetPushPetAndMountWinState(false, false);
    }

    public void OnSwitchAccount() => (isShowMysteryRefreshHint, storeFuncType) = (true, StoreFunc.DayStore);

    /// <summary>Stores every value of the hero that the server sends. Some of his currencies are stored only here.</summary>
    public void RefreshTCBPlayerData(H0418_tagObjInfoRefresh record)
    {
        var type = (PlayerDataType)record.RefreshType;
        heroValues[type] = record.Value;
        Signals.RaiseEach(RefreshTCBPlayerDataEvent, type);
    }

    public ulong GetTCBPlayerData(PlayerDataType type) => heroValues.GetValueOrDefault(type);

    void ListenToHero()
    {
        RefreshTCBPlayerDataEvent += RefreshPlayerData;
        GlobalTimeEvent.Instance.secondEvent += UpdateSecond;
        unsubscribeActions.Add(() => RefreshTCBPlayerDataEvent -= RefreshPlayerData);
        unsubscribeActions.Add(() => GlobalTimeEvent.Instance.secondEvent -= UpdateSecond);
    }

    void RefreshPlayerData(PlayerDataType type)
    {
        switch (type)
        {
            case PlayerDataType.LV: isUpdatePlayerLv = true; break;
            case PlayerDataType.VIPLv:
                if (!isLogin) UpdateShowStore();
                UpdateMoneyRedpoints();
                break;
            case PlayerDataType.Gold or PlayerDataType.GoldPaper or PlayerDataType.FBHelpPoint: UpdateMoneyRedpoints(); break;
            case PlayerDataType.UnionLiven:
                UpdateAlchemyStudyItemRedpoint((int)StoreFunc.ToolStore);
                UpdateDailyRedpoinit();
                break;
        }
    }

    /// <summary>Several level-ups can arrive at once, so the items are updated at most once a second.</summary>
    void UpdateSecond()
    {
        if (isUpdatePlayerLv)
        {
            (isUpdatePlayerLv, areRedpointsOutdated) = (false, true);
            // The bag has a store of its own, which is open long before the main store.
            UpdateShowStore();
            // An open store then offers what the new level allows.
            Signals.RaiseEach(RefreshBuyShopLimitEvent);
        }
        if (!areRedpointsOutdated || !IsStoreOpen) return;
        areRedpointsOutdated = false;
        UpdateAllRedpoints();
    }
}
