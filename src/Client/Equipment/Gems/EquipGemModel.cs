using Newtonsoft.Json.Linq;

namespace Vexal.UI;

/// <summary>
/// Gems in the sockets of the hero's equipment. Each slot has three sockets that stars open, and one that needs a VIP level. The server stores
/// which gems they hold.
/// </summary>
public partial class EquipGemModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    public const int EQUIPGEM_HOLE_COUNT = 4, VipHole = 3, VipHoleServerIndex = 10;
    const int GemFunction = FuncIds.Gems;

    /// <summary>One type of gem: its highest level, where it is found or sold, and the material for an upgrade.</summary>
    public record struct GemType(int maxLevel, int[]? getWays, string description, int itemType, int shopItemId, int composeCount,
        Dictionary<int, Item> composeItems)
    {
        public readonly SinglePack.FilterParams filterParams => new() { itemTypes = [itemType] };
    }

    /// <summary>Slot in the server's pack → the gem in each socket. 0 is an empty socket.</summary>
    readonly Dictionary<int, int[]> m_EquipGems = [];
    readonly SortedDictionary<int, List<int>> m_EquipGemTypes = [];
    Dictionary<int, GemHoleCondition> m_GemHoleConditions = [];
    readonly Dictionary<int, GemType> m_GemTypes = [];
    int m_SelectHoleIndex, m_SelectLevel, m_SelectEquipPlace;

    /// <summary>Equipment level and slot that are selected when the window opens.</summary>
    public Int2 jumpEquipPosition { get; set; }
    public bool serverInited { get; set; }
    public event Action? selectLevelRefresh, selectEquipRefresh, selectHoleRefresh;
    /// <summary>Raised with equipment level and slot when their gems change.</summary>
    public event Action<int, int>? equipGemRefresh;
    /// <summary>Raised with equipment level, slot and socket when a better gem is in the socket.</summary>
    public event Action<int, int, int>? equipGemLevelUp;

    readonly PriceChangeGuard upgradePrice = new();

    static PackModel Packs => PackModel.Instance;
    static EquipModel Sets => EquipModel.Instance;
    public List<int> cacheEquipSets => field ??= Sets.GetAllEquipSets();

    public int selectLevel
    {
        get => m_SelectLevel;
        set
        {
            if (m_SelectLevel == value) return;
            m_SelectLevel = value;
            Signals.RaiseEach(selectLevelRefresh);
        }
    }

    public int selectEquipPlace
    {
        get => m_SelectEquipPlace;
        set
        {
            if (m_SelectEquipPlace == value) return;
            m_SelectEquipPlace = value;
            Signals.RaiseEach(selectEquipRefresh);
        }
    }

    public int SelectHoleIndex
    {
        get => m_SelectHoleIndex;
        set
        {
            m_SelectHoleIndex = value;
            Signals.RaiseEach(selectHoleRefresh);
        }
    }

    public override void Init()
    {
        ParseConfig();
        CreateRedpoints();
        FuncOpen.Instance.OnFuncStateChangeEvent += OnFuncStateChange;
        Packs.refreshItemCountEvent += OnItemCountRefresh;
        PlayerDatas.Instance.playerDataRefreshEvent += OnPlayerDataRefresh;
        Sets.OnSelectFuncSetEvent += OnSelectSet;
        EquipModel.starModel.starLevelRefresh += OnStarLevelRefresh;
        logicUpdate.Start(UpdateDirtyRedpoint);
    }

    public override void UnInit()
    {
        FuncOpen.Instance.OnFuncStateChangeEvent -= OnFuncStateChange;
        Packs.refreshItemCountEvent -= OnItemCountRefresh;
        PlayerDatas.Instance.playerDataRefreshEvent -= OnPlayerDataRefresh;
        Sets.OnSelectFuncSetEvent -= OnSelectSet;
        EquipModel.starModel.starLevelRefresh -= OnStarLevelRefresh;
        logicUpdate.Destroy();
    }

    void OnSelectSet(int level) => selectLevel = level;

    public void OnBeforePlayerDataInitialize()
    {
        serverInited = false;
        m_EquipGems.Clear();
    }

    public void OnPlayerLoginOk()
    {
        serverInited = true;
        RefreshRedpoint();
    }

    void ParseConfig()
    {
        var upgradeRow = FuncConfigConfig.Get("GemUpCostFormula");
        var shops = ConfigParse.GetDic<int, int>(upgradeRow?.Numerical1) ?? [];
        var costs = new Dictionary<int, Item>();
        if (RecordReading.TryParse(upgradeRow?.Numerical3) is JObject members)
            foreach (var member in members.Properties()) if (member.Value is JArray { Count: >= 2 } cost)
                costs[Numbers.ReadOr<int>(member.Name)] = new((int)cost[0], (int)cost[1]);
        for (int type = 1; type <= ReadNumber("GemTypeCount"); type++)
        {
            var row = FuncConfigConfig.Get($"GemType{type}");
            foreach (int place in ConfigParse.GetMultipleStr<int>(row?.Numerical1) ?? [])
            {
                if (!m_EquipGemTypes.TryGetValue(place, out var types)) m_EquipGemTypes[place] = types = [];
                types.Add(type);
            }
            m_GemTypes[type] = new(GetMaxLevel(type), ConfigParse.GetMultipleStr<int>(row?.Numerical3), row?.Numerical2 ?? "",
                ItemConfig.GetGemDataByLevelAndType(1, type)?.Type ?? 0, shops.GetValueOrDefault(type),
                Numbers.ReadOr(upgradeRow?.Numerical2, 0), costs);
        }
        m_GemHoleConditions = GemHoleCondition.GetAll(ConfigParse.GetMultipleStr<int>(FuncConfigConfig.Get("GemOpen")?.Numerical1) ?? [],
            ReadNumber("GemOpenVip")).Index().ToDictionary();
    }

    static int ReadNumber(string tunable) => Numbers.ReadOr(FuncConfigConfig.Get(tunable)?.Numerical1, 0);

    /// <summary>Follows the rows of the gem type: each gem refers to the next level.</summary>
    static int GetMaxLevel(int type)
    {
        int level = 1;
        var gem = ItemConfig.GetGemDataByLevelAndType(1, type);
        while (gem?.EffectValueA1 == type && ItemConfig.Get(gem.EffectValueC1) is { } next && next.EffectValueA1 == type)
            (gem, level) = (next, level + 1);
        return level;
    }

    public void ReceivePackage(HA3BC_tagMCStoneInfo record)
    {
        upgradePrice.OnAnswer();
        foreach (var msg in record.InfoList ?? [])
        {
            if (EquipPlaceMapConfig.Get(msg.EquipPlace) is not { } row) continue;
            if (!m_EquipGems.TryGetValue(msg.EquipPlace, out var gems)) m_EquipGems[msg.EquipPlace] = gems = new int[EQUIPGEM_HOLE_COUNT];
            for (int hole = 0; hole < Math.Min(gems.Length, msg.StoneInfo?.Length ?? 0); hole++)
            {
                int before = gems[hole];
                gems[hole] = (int)msg.StoneInfo![hole];
                if (gems[hole] > before && serverInited) Signals.RaiseEach(equipGemLevelUp, row.LV, row.EquipPlace, hole);
            }
            Signals.RaiseEach(equipGemRefresh, row.LV, row.EquipPlace);
        }
        RefreshRedpoint();
    }

    /// <summary>
    /// Sends a request for a slot. If the server's pack has no such slot, nothing is sent, because index 0 would change another slot.
    /// </summary>
    static void SendForSlot(int level, int place, Func<byte, GameNetPackBasic> createRequest)
    {
        if (EquipPlaceMapConfig.TryGetServerPlace(level, place, out int index)) GameNetSystem.Instance.SendInfo(createRequest((byte)index));
    }

    public void SendGemIn(int level, int place, int hole, int grid) =>
        SendForSlot(level, place,
            index => new CA304_tagCMEquipEnchase { EquipIndex = index, StoneIndex = (byte)grid, HoleIndex = ToServerIndex(hole) });
    public void SendGemOff(int level, int place, int hole) =>
        SendForSlot(level, place, index => new CA305_tagCMEquipStonePick { EquipIndex = index, HoleIndex = ToServerIndex(hole) });

    /// <summary>
    /// Ignores the second press of a double click: the next level would cost more than the price that the player has seen.
    /// </summary>
    public void SendGemLevelUp(int level, int place, int hole, int paymentType)
    {
        if (!upgradePrice.TryBegin()) return;
        SendForSlot(level, place,
            index => new CA306_tagCMEquipStoneUpgrade { EquipIndex = index, HoleIndex = ToServerIndex(hole), UpWay = (byte)paymentType });
    }

    internal static byte ToServerIndex(int hole) => (byte)(hole == VipHole ? VipHoleServerIndex : hole);
}
