namespace Vexal.UI;

/// <summary>God weapons ("magician" in older names): their levels, unlock conditions, materials and skills.</summary>
public partial class MagicianModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    public class GodWeaponInfo
    {
        public int type, level;
        /// <summary>Experience within the current level.</summary>
        public uint exp;
    }

    /// <summary>Another god weapon and the level that it needs.</summary>
    public readonly record struct GodWeaponCondition(int type, int level);
    /// <summary>Price in diamonds for one bought upgrade step, and the experience that it gives.</summary>
    public readonly record struct AutoHammerCost(int cost, int exp);

    public const int MAGICAIN_REDPOINT = 10102, MAGICAIN_INTERVAL = 100;
    internal const int Function = FuncIds.GodWeapons;
    const int RolePoint = 101;

    static PackModel Packs => PackModel.Instance;

    public List<int> godWeaponTypes { get; private set; } = [];
    public readonly Dictionary<int, GodWeaponInfo> godWeaponInfoDict = [];
    /// <summary>Weapon type → ids of its materials, in the order of the item cells.</summary>
    public readonly Dictionary<int, List<int>> godWeaponLevelUpCost = [];
    public readonly Dictionary<int, OrderedDictionary<int, int>> godWeaponSkillDict = [];
    public readonly Dictionary<int, int> godWeaponSkillEffect = [];

    [Tunable("GodWeaponBox")] public Dictionary<int, int> godWeaponBoxDict { get; private set; } = [];
    [Tunable("GodModel", 2)] public Dictionary<int, string> godWeaponIcons { get; private set; } = [];
    [Tunable("GodWeaponActive", 2)] Dictionary<int, List<List<int>>> Conditions { get; set; } = [];
    [Tunable("GodWeaponActive", 3)] Dictionary<int, int> playerLevelConditions { get; set; } = [];
    [Tunable("GodWeaponSort")] public List<int> godWeaponSorts { get; private set; } = [];
    [Tunable("GodMagicExp")] Dictionary<int, List<int>> AutoHammerPrices { get; set; } = [];
    [Tunable("MagicExterior")] Dictionary<int, int> exteriorPowerDict { get; set; } = [];
    [Tunable("Godvideo")] public int hammerAudioId { get; private set; }
    /// <summary>Length of the hammer sound in milliseconds.</summary>
    [Tunable("Godvideo", 2)] public int audioLength { get; private set; }
    /// <summary>
    /// Number of upgrade steps in one automatic request (autoHammerCount), chosen by the experience that the level needs (autoHammerExpArea).
    /// </summary>
    [Tunable("GodWeaponAutoHammer", IsOptional = true)] public List<int> autoHammerExpArea { get; private set; } = [];
    [Tunable("GodWeaponAutoHammer", 2, IsOptional = true)] public List<int> autoHammerCount { get; private set; } = [];
    [Tunable("GodWeaponAutoHammer", 3, IsOptional = true)] Dictionary<int, int> singleHarmmerExp { get; set; } = [];

    bool serverInited;
    int m_SelectType;
    double lastAudioTime = double.MinValue;

    public int selectItemIndex { get; set; }
    /// <summary>God weapon to select when the window opens, or 0 for none.</summary>
    public int gotoType { get; set; }
    public int autoHammerLevel { get; set; }

    public int selectType
    {
        get => m_SelectType;
        set
        {
            if (m_SelectType == value) return;
            m_SelectType = value;
            Signals.RaiseEach(onSelectUpdate);
        }
    }

    public readonly Dictionary<int, Redpoint> redpointDict = [];
    public Redpoint magicianRedpoint { get; } = new(RolePoint, MAGICAIN_REDPOINT);
    public event Action? onSelectUpdate, godWeaponUpdate;

    public override void Init()
    {
        TunableReader.Fill(this);
        godWeaponTypes = GodWeaponConfig.GetGodWeaponType();
        foreach (int type in godWeaponTypes)
        {
            godWeaponInfoDict[type] = new() { type = type };
            redpointDict[type] = new(MAGICAIN_REDPOINT, MAGICAIN_REDPOINT * MAGICAIN_INTERVAL + type);
            godWeaponLevelUpCost[type] = [.. ConfigParse.GetMultipleStr<int>(GeneralDefine.GetInputString($"GodWeapon{type}", 1)) ?? []];
            var skills = godWeaponSkillDict[type] = [];
            foreach (var row in GodWeaponConfig.GetConfigs(type) ?? []) if (row.SkillID != 0) skills.TryAdd(row.Lv, row.SkillID);
        }
        Packs.refreshItemCountEvent += OnItemChanged;
        FuncOpen.Instance.OnFuncStateChangeEvent += OnFunctionStateChanged;
        PlayerDatas.Instance.playerDataRefreshEvent += OnHeroDataChanged;
    }

    public override void UnInit()
    {
        Packs.refreshItemCountEvent -= OnItemChanged;
        FuncOpen.Instance.OnFuncStateChangeEvent -= OnFunctionStateChanged;
        PlayerDatas.Instance.playerDataRefreshEvent -= OnHeroDataChanged;
    }

    public void OnBeforePlayerDataInitialize()
    {
        serverInited = false;
        foreach (var weapon in godWeaponInfoDict.Values) (weapon.level, weapon.exp) = (0, 0);
    }

    public void OnPlayerLoginOk()
    {
        serverInited = true;
        UpdateRedPoint();
    }

    void OnItemChanged(PackType pack, int index, int itemId) { if (pack == PackType.Item) UpdateRedPoint(); }
    void OnFunctionStateChanged(int function) { if (function == Function) UpdateRedPoint(); }
    void OnHeroDataChanged(PlayerDataType type) { if (type == PlayerDataType.LV) UpdateRedPoint(); }

    void UpdateRedPoint()
    {
        bool open = FuncOpen.Instance.IsFuncOpen(Function);
        foreach (var (type, point) in redpointDict) point.IsOn = open && !IsGodWeaponMaxLevel(type) && CanUnlockOrUpgrade(type);
    }

    bool CanUnlockOrUpgrade(int type) => !IsGodWeaponUnlock(type) && ContainsCondition(type) ? SatisfyUnlockCondition(type)
        : GetLevelUpItemByType(type).Exists(static item => GetHeldCount(item) > 0);
    internal static int GetHeldCount(int item) => Packs.GetItemCountByID(PackType.Item, item, true);

    public void UpdateGodWeaponInfo(HA31D_tagMCGodWeaponLVList package)
    {
        foreach (var lVInfo in package.WeaponInfoList ?? [])
        {
            if (GetGodWeaponInfo(lVInfo.WeaponType) is not { } weapon) continue;
            int before = weapon.level;
            (weapon.level, weapon.exp) = (lVInfo.WeaponLV, lVInfo.WeaponExp);
            CheckActivate(weapon.type, before, weapon.level);
        }
        UpdateRedPoint();
        Signals.RaiseEach(godWeaponUpdate);
    }

    /// <summary>Shows the unlock animation for a new weapon or skill while the window is open.</summary>
    void CheckActivate(int type, int before, int level)
    {
        if (before == level || !serverInited || before > 0 && !TryGetUnlockSkill(type, before, level, out _)) return;
        if (!WindowCenter.Instance.IsOpen("MagicianWin") || NewBieCenter.Instance.inGuiding) return;
        if (WindowCenter.Instance.IsOpen("HowToPlayWin")) WindowCenter.Instance.Close("HowToPlayWin");
        ActivateShow.GodWeaponActivate(type, level, before);
    }
}
