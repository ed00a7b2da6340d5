using Vexal.UI;

/// <summary>
/// All stores of the game: what they show this hero, what he has bought there, and the purchase itself. The pages are StoreWin, BagStoreWin
/// and whoever else sells.
/// </summary>
public partial class StoreModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk, ISwitchAccount
{
    const int StoreFunction = FuncIds.Store, GuildStoreFunction = FuncIds.Alchemy;

    readonly Dictionary<PlayerDataType, uint> tcbPlayerData = [];
    readonly List<Action> atNextLogin = [];
    /// <summary>Until he stands in the world: what arrives is shown together then.</summary>
    bool isLogin = true, isUpdatePlayerLv;

    public event Action<PlayerDataType>? RefreshTCBPlayerDataEvent;

    static PlayerDatas Hero => PlayerDatas.Instance;
    static bool IsStoreOpen => FuncOpen.Instance.IsFuncOpen(StoreFunction);

    public override void Init()
    {
        BuildCatalogue();
        MakeRedpoints();
        MainPositionTween.switchFunctionStateEvent += OnMoveTopPart;
    }

    public override void UnInit() => MainPositionTween.switchFunctionStateEvent -= OnMoveTopPart;

    /// <summary>The store that is shown stays: its window may be open while a broken line is mended.</summary>
    public void OnBeforePlayerDataInitialize()
    {
        (isLogin, isUpdatePlayerLv, IsMustBuyDay) = (true, false, false);
        foreach (var end in atNextLogin) end();
        atNextLogin.Clear();
        ClearJump();
        ClearPushData();
        bought.Clear();
        tcbPlayerData.Clear();
    }

    public void OnPlayerLoginOk()
    {
        // A line that was lost and found logs in anew without a new record.
        foreach (var end in atNextLogin) end();
        atNextLogin.Clear();
        ListenToHero();
        ListenToReminders();
        ListenToPush();
        UpdateShowStore();
        SetIsMustBuyDay();
        ControllerRedPoint(false);
        UpdateAllRedpoints();
        isLogin = false;
    }

    public void OnSwitchAccount() => (isShowMysteryRefreshHint, storeFuncType) = (true, StoreFunc.DayStore);

    /// <summary>Keeps every value of the hero: some of his money has no other place.</summary>
    public void RefreshTCBPlayerData(H0418_tagObjInfoRefresh record)
    {
        var type = (PlayerDataType)record.RefreshType;
        tcbPlayerData[type] = record.Value;
        Signals.RaiseEach(RefreshTCBPlayerDataEvent, type);
    }

    public ulong GetTCBPlayerData(PlayerDataType type) => tcbPlayerData.GetValueOrDefault(type);

    void ListenToHero()
    {
        RefreshTCBPlayerDataEvent += RefreshPlayerData;
        GlobalTimeEvent.Instance.secondEvent += UpdateSecond;
        atNextLogin.Add(() => RefreshTCBPlayerDataEvent -= RefreshPlayerData);
        atNextLogin.Add(() => GlobalTimeEvent.Instance.secondEvent -= UpdateSecond);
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

    /// <summary>Levels may come several at once; the shelves are filled once for all.</summary>
    void UpdateSecond()
    {
        if (!isUpdatePlayerLv || !IsStoreOpen) return;
        isUpdatePlayerLv = false;
        UpdateShowStore();
        UpdateAllRedpoints();
    }
}
