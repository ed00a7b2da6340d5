namespace Vexal.UI;

/// <summary>
/// Gift packages for heroes who have reached a certain level, each sold once. They stay available until they are bought. The main screen shows a
/// button while one of them is new.
/// </summary>
public class SuperUPGiftModel() : EventTabModel(order: 25)
{
    /// <summary>Packages that the player has seen since the login.</summary>
    readonly HashSet<int> seenGifts = [];
    int m_SelectIndex;
    bool isLoginOK, m_hasNewGift;

    public List<int> gifts { get; private set; } = [];
    public event Action<int>? selectUpdate;
    /// <summary>Raised when there is a package that the player hasn't seen.</summary>
    public static event Action? OnSuperUPGiftRefresh;

    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;

    public override bool IsOpen => GetGiftsForSale(false).Count > 0;

    /// <summary>Index of the selected package in <see cref="gifts"/>.</summary>
    public int selectIndex
    {
        get => m_SelectIndex;
        set
        {
            if (m_SelectIndex == value) return;
            m_SelectIndex = value;
            Signals.RaiseEach(selectUpdate, value);
        }
    }

    public bool hasNewGift
    {
        get => m_hasNewGift;
        set
        {
            m_hasNewGift = value;
            if (value) Signals.RaiseEach(OnSuperUPGiftRefresh);
        }
    }

    public override void Init()
    {
        base.Init();
        PlayerDatas.Instance.playerDataRefreshEvent += OnDataRefresh;
        FuncOpen.Instance.OnFuncStateChangeEvent += OnFuncStateChange;
    }

    public override void OnBeforePlayerDataInitialize() => seenGifts.Clear();

    public override void OnPlayerLoginOk()
    {
        base.OnPlayerLoginOk();
        m_hasNewGift = !DayRemind.Instance.GetDayRemind(DayRemind.SUPERUPGIFTS);
        isLoginOK = true;
    }

    void OnDataRefresh(PlayerDataType type) { if (type is PlayerDataType.LV or PlayerDataType.RealmLevel) hasNewGift = hasNewGiftForSale(); }
    void OnFuncStateChange(int function) { if (isLoginOK) hasNewGift = hasNewGiftForSale(); }

    static IEnumerable<int> Eligible => SuperUpRechargeConfig.GetValues()
        .Where(static row => Hero.LV >= row.LV && Hero.realmLevel >= row.RealmLV && (row.FuncID == 0 || FuncOpen.Instance.IsFuncOpen(row.FuncID)))
        .Select(static row => row.CTGID);

    /// <param name="refreshState">Marks the packages as seen.</param>
    public List<int> GetGiftsForSale(bool refreshState)
    {
        if (refreshState) seenGifts.UnionWith(Eligible);
        return [.. Eligible.Where(CanBuy)];
    }

    /// <summary>True if the purchase count is known and below the limit.</summary>
    public static bool CanBuy(int id) =>
        CTGConfig.Get(id) is { } product && VipModel.Instance.TryGetRechargeCount(id, out var bought) && bought.totalCount < product.TotalBuyCount;

    public bool hasNewGiftForSale() => Eligible.Any(id => !seenGifts.Contains(id));

    /// <summary>Marks all packages as seen and selects the latest one.</summary>
    public void MarkSeen()
    {
        gifts = GetGiftsForSale(true);
        selectIndex = gifts.Count - 1;
        hasNewGift = false;
        DayRemind.Instance.SetDayRemind(DayRemind.SUPERUPGIFTS, 1);
    }
}
