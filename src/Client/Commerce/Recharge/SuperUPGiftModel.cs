namespace Vexal.UI;

/// <summary>Parcels for whoever has come so far, each once. They stay until they are bought; the door to them shows while one is new.</summary>
public class SuperUPGiftModel() : HubActivity(25)
{
    /// <summary>Parcels that the player has seen since his login.</summary>
    readonly HashSet<int> seen = [];
    int m_SelectIndex;
    bool isLoginOK, m_hasNewGift;

    public List<int> gifts { get; private set; } = [];
    public event Action<int>? selectUpdate;
    /// <summary>There is something that he has not seen.</summary>
    public static event Action? OnSuperUPGiftRefresh;

    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;

    public override bool IsOpen => GetGiftsForSale(false).Count > 0;

    /// <summary>The place of the chosen one in <see cref="gifts"/>.</summary>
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

    public override void OnBeforePlayerDataInitialize() => seen.Clear();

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

    /// <param name="refreshState">The player looks at them now.</param>
    public List<int> GetGiftsForSale(bool refreshState)
    {
        if (refreshState) seen.UnionWith(Eligible);
        return [.. Eligible.Where(IsLeft)];
    }

    /// <summary>The server has told how many he has, and one more is allowed.</summary>
    public static bool IsLeft(int id) =>
        CTGConfig.Get(id) is { } product && VipModel.Instance.TryGetRechargeCount(id, out var bought) && bought.totalCount < product.TotalBuyCount;

    public bool hasNewGiftForSale() => Eligible.Any(id => !seen.Contains(id));

    /// <summary>The page opens on the latest.</summary>
    public void Look()
    {
        gifts = GetGiftsForSale(true);
        selectIndex = gifts.Count - 1;
        hasNewGift = false;
        DayRemind.Instance.SetDayRemind(DayRemind.SUPERUPGIFTS, 1);
    }
}
