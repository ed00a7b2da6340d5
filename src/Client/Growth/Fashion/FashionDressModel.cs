using System.Diagnostics.CodeAnalysis;

namespace Vexal.UI;

/// <summary>The wardrobe: fashion with its stars, the wardrobe level, and what the hero wears.</summary>
public partial class FashionDressModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    public const int FASHIONDRESS_FUNC_ID = FuncIds.Fashion, FASHIONDRESS_REDPOINT_BASE = 10105;
    const int RolePoint = 101;

    static PackModel Packs => PackModel.Instance;

    public readonly OrderedDictionary<int, FashionDress> fashionDressDict = [];
    readonly Dictionary<int, int> fashionDressLevelDict = [];
    readonly Dictionary<int, Dictionary<int, int>?> cabinetPropertyDict = [];
    readonly Dictionary<int, List<int>> fashionDressTypeDict = [], fashionDressSuitTypeDict = [];
    readonly Dictionary<(int type, int quality), List<int>> fashionDressQualityDict = [];
    public readonly List<int> fashionDressLevelUpItems = [];

    /// <summary>Fashion type → equipment slot. The window uses the same order.</summary>
    [Tunable("FashionDressType")] public Dictionary<int, int> fashionTypeMapPlaceDict { get; private set; } = [];
    public List<int> fashionDressTypes { get; private set; } = [];

    public int cabinetLevel { get; private set; }
    public int cabinetExp { get; private set; }
    public int cabinetMaxLevel { get; private set; }
    public int fashoinDressCount => fashionDressDict.Count;
    bool serverInited;

    public readonly Redpoint redpoint = new(RolePoint, FASHIONDRESS_REDPOINT_BASE),
        levelUpRedpoint = new(FASHIONDRESS_REDPOINT_BASE, FASHIONDRESS_REDPOINT_BASE * 100 + 1);
    /// <summary>Fashion with the lit red point.</summary>
    public int fashionDressRedpointId { get; private set; }

    public event Action? cabinetRefresh;
    public event Action<int>? fashionDressRefresh;

    public override void Init()
    {
        TunableReader.Fill(this);
        fashionDressTypes = [.. fashionTypeMapPlaceDict.Keys];
        foreach (var row in FashionDressConfig.GetValues())
        {
            fashionDressDict[row.CoatID] = new(row);
            GetOrAddList(fashionDressTypeDict, row.type).Add(row.CoatID);
            GetOrAddList(fashionDressSuitTypeDict, row.FashionSuitType).Add(row.CoatID);
            GetOrAddList(fashionDressQualityDict, (row.type, row.quality)).Add(row.CoatID);
            if (!fashionDressLevelUpItems.Contains(row.UnlockItemID)) fashionDressLevelUpItems.Add(row.UnlockItemID);
        }
        foreach (var row in FashionDressCabinetConfig.GetValues())
        {
            cabinetPropertyDict[row.LV] = row.Attributes;
            cabinetMaxLevel = Math.Max(cabinetMaxLevel, row.LV);
        }
        FuncOpen.Instance.OnFuncStateChangeEvent += OnFuncStateChangeEvent;
        Packs.refreshItemCountEvent += RefreshItemCountAct;

        static List<int> GetOrAddList<K>(Dictionary<K, List<int>> map, K key) where K : notnull =>
            map.TryGetValue(key, out var list) ? list : map[key] = [];
    }

    public override void UnInit()
    {
        FuncOpen.Instance.OnFuncStateChangeEvent -= OnFuncStateChangeEvent;
        Packs.refreshItemCountEvent -= RefreshItemCountAct;
    }

    public void OnBeforePlayerDataInitialize()
    {
        fashionDressLevelDict.Clear();
        (cabinetLevel, cabinetExp, serverInited) = (0, 0, false);
    }

    public void OnPlayerLoginOk()
    {
        UpdateRedpoint();
        serverInited = true;
    }

    void OnFuncStateChangeEvent(int id) { if (id == FASHIONDRESS_FUNC_ID) UpdateRedpoint(); }
    void RefreshItemCountAct(PackType packType, int index, int itemId) { if (packType == PackType.Item && fashionDressLevelUpItems.Contains(itemId)) UpdateRedpoint(); }

    public bool TryGetFashionDress(int id, [NotNullWhen(true)] out FashionDress? dress) => fashionDressDict.TryGetValue(id, out dress);
    public int GetFashionDressLevel(int id) => fashionDressLevelDict.GetValueOrDefault(id);
    public bool IsFashionDressUnlock(int id) => GetFashionDressLevel(id) > 0;

    public bool TryGetFashionDressProperty(int id, int level, out Dictionary<int, int> map)
    {
        map = [];
        return TryGetFashionDress(id, out var dress) && dress.TryGetProperty(level, out map);
    }

    public bool TryGetFashionDresses(int type, int quality, out List<int> list) => Find(fashionDressQualityDict, (type, quality), out list);
    public bool TryGetFashionDresses(int type, out List<int> list) => Find(fashionDressTypeDict, type, out list);
    /// <summary>Ids of all fashion that belongs to a suit.</summary>
    public bool TryGetFashionIds(int suitType, out List<int> ids) => Find(fashionDressSuitTypeDict, suitType, out ids);
    public bool TryGetCabinetProperty(int level, out Dictionary<int, int>? map) => cabinetPropertyDict.TryGetValue(level, out map);

    static bool Find<K>(Dictionary<K, List<int>> map, K key, out List<int> list) where K : notnull
    {
        bool exists = map.TryGetValue(key, out var found);
        list = found ?? [];
        return exists;
    }

    public bool TryGetActiveFashionDress(out List<int> list) => (list = [.. fashionDressDict.Keys.Where(IsFashionDressUnlock)]).Count > 0;

    static int GetHeldCount(int item) => Packs.GetItemCountByID(PackType.Item, item, true);

    /// <summary>Item ids of materials that are no longer needed for any fashion.</summary>
    public bool TryGetSatisfyResolves(ref List<int>? list)
    {
        list ??= [];
        list.Clear();
        list.AddRange(fashionDressLevelUpItems.Where(item => GetHeldCount(item) > 0
            && fashionDressDict.Values.Where(dress => dress.requireLevelUpItem == item)
                .All(dress => GetFashionDressLevel(dress.id) >= dress.maxLevel)));
        return list.Count > 0;
    }

    const int NotEnoughMaterial = 1;

    /// <param name="error"><see cref="NotEnoughMaterial"/>, or 0.</param>
    public bool TryLevelUp(int id, out int error)
    {
        error = 0;
        int level = GetFashionDressLevel(id);
        if (!TryGetFashionDress(id, out var dress) || level >= dress.maxLevel) return false;
        bool enough = GetHeldCount(dress.requireLevelUpItem) >= dress.GetLevelUpRequireCount(level);
        if (!enough) error = NotEnoughMaterial;
        return enough;
    }

    public void DisplayLevelUpError(int error) { if (error == NotEnoughMaterial) SysNotifyMgr.Instance.ShowTip("FashionDressLevelUpError_1"); }
    public void SendLevelUp(int id) => GameNetSystem.Instance.SendInfo(new CA50B_tagCMCoatUp { CoatIndex = (uint)id });

    /// <summary>Lights the red point for the first piece that can be unlocked or get a star, by type and quality.</summary>
    void UpdateRedpoint()
    {
        int upgradable = FuncOpen.Instance.IsFuncOpen(FASHIONDRESS_FUNC_ID)
            ? fashionDressQualityDict.OrderBy(static group => group.Key).SelectMany(static group => group.Value)
                .FirstOrDefault(id => TryLevelUp(id, out _)) : 0;
        if (upgradable != 0) fashionDressRedpointId = upgradable;
        levelUpRedpoint.IsOn = upgradable != 0;
    }

    public void ReceivePackage(HB102_tagMCClothesCoatSkinState record)
    {
        (cabinetLevel, cabinetExp) = ((int)record.CoatChestLV, (int)record.CoatChestExp);
        Signals.RaiseEach(cabinetRefresh);
        foreach (var info in record.CoatInfoList ?? [])
        {
            int id = (int)info.CoatIndex;
            bool isNew = !IsFashionDressUnlock(id) && info.CoatLV > 0;
            fashionDressLevelDict[id] = info.CoatLV;
            Signals.RaiseEach(fashionDressRefresh, id);
            if (isNew) SelectUnlocked(id);
        }
        UpdateRedpoint();
    }
}
