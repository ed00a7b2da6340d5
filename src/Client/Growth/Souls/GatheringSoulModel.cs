using System.Diagnostics.CodeAnalysis;

namespace Vexal.UI;

/// <summary>The hero's souls: those placed in holes, which give attributes, and those in the soul pack.</summary>
public partial class GatheringSoulModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    /// <summary>Resolving souls of this quality or higher needs a confirmation.</summary>
    public const int RARA_GATHERSOUL_QUALITY = 3;

    readonly Dictionary<int, GatherSoulItem> gatherSoulHoleDict = [];

    /// <summary>Job → attribute → its sort position.</summary>
    readonly Dictionary<int, Dictionary<int, int>> propertySortDict = [];

    public SoulRules Rules { get; private set; } = null!;
    public int holeCount => Rules.Holes.Length;
    public int coreHole => Rules.CoreHole;
    /// <summary>True after login. Changes from then on are shown as news.</summary>
    public bool serverInited { get; private set; }

    /// <summary>Raised for each hole that the server sent.</summary>
    public event Action<int>? gatherSoulHoleRefresh;
    /// <summary>Raised when all holes, or the souls in the pack, have been updated.</summary>
    public event Action? gatherSoulHolesRefresh, gatherSoulPackRefresh;

    static VirtualPackModel Packs => VirtualPackModel.Instance;
    static GatherSoulComposeModel ComposeModel => GatherSoulComposeModel.Instance;
    /// <summary>All souls in the pack, in the order in which the hero received them.</summary>
    static IEnumerable<GatherSoulItem> PackSouls => Packs.GetItems<GatherSoulItem>(PackType.GatherSoul);
    IEnumerable<int> Holes => Enumerable.Range(0, holeCount);
    IEnumerable<GatherSoulItem> EquippedSouls => Holes.Select(gatherSoulHoleDict.GetValueOrDefault).OfType<GatherSoulItem>();

    public override void Init()
    {
        Rules = new(FuncConfigConfig.Get, GatherSoulConfig.GetValues(), GatherSoulPropertyConfig.GetValues(), ItemConfig.Get);
        foreach (var row in GatherSoulPropertyConfig.GetValues())
            foreach (var (job, rank) in ConfigParse.GetDic<int, int>(row.sort) ?? [])
            {
                if (!propertySortDict.TryGetValue(job, out var ranks)) propertySortDict[job] = ranks = [];
                ranks[row.AttrType] = rank;
            }
        // Reads the settings of this feature, the members with the attribute Tunable.
        TunableReader.Fill(this);
        Packs.virtualPackRefresh += OnPackChanged;
        PlayerDatas.Instance.playerDataRefreshEvent += OnHeroDataChanged;
        FuncOpen.Instance.OnFuncStateChangeEvent += OnFunctionStateChanged;
        GlobalTimeEvent.Instance.secondEvent += OnSecond;
    }

    public void OnBeforePlayerDataInitialize()
    {
        (serverInited, playerLevelRefresh) = (false, false);
        packIndexs.Clear();
        topBestSoulIndexs.Clear();
        gatherSoulHoleDict.Clear();
        requestedSouls.Clear();
    }

    public void OnPlayerLoginOk()
    {
        serverInited = true;
        CheckAutoResolve();
        UpdateRedpoint();
    }

    public void OnReceiveServerPack(HA31E_tagMCGatherSoulHoleInfo record)
    {
        gatherSoulHoleDict.Clear();
        for (int hole = 0; hole < (record.GatherSoulDataList?.Length ?? 0); hole++)
        {
            if (record.GatherSoulDataList![hole] is not 0 and var data)
                (gatherSoulHoleDict[hole] = new()).ParseHoleItem(hole, data, GatherSoulItem.InHole);
            Signals.RaiseEach(gatherSoulHoleRefresh, hole);
        }
        Signals.RaiseEach(gatherSoulHolesRefresh);
        RefreshGatherSoulPack();
        UpdateRedpoint();
    }

    public bool TryGetItem(int hole, [NotNullWhen(true)] out GatherSoulItem? item) => gatherSoulHoleDict.TryGetValue(hole, out item);
    int GetEquippedId(int hole) => gatherSoulHoleDict.GetValueOrDefault(hole)?.id ?? 0;

    /// <summary>Hero level from which the hole is open.</summary>
    public int GetUnlockLevel(int hole) => Rules.Holes.ElementAtOrDefault(hole).Level;
    public bool IsHoleUnlock(int hole) => Rules.IsOpen(hole, PlayerDatas.Instance.baseData.LV, GetEquippedId);
    public List<int> EmptyHoles => [.. Holes.Where(hole => GetEquippedId(hole) == 0 && IsHoleUnlock(hole))];
    [PublicApi] public bool ExistEmptyHole() => EmptyHoles.Count > 0;

    /// <summary>Name of the kind of hole that accepts this soul.</summary>
    public static string GetEquipHoleName(int id) => Language.Get($"GatherSoulHoleName_{ItemConfig.Get(id)?.Type}");

    /// <summary>Attribute → sort position for the hero's job. The most important attributes come first.</summary>
    public IReadOnlyDictionary<int, int> propertySorts =>
        propertySortDict.GetValueOrDefault(PlayerDatas.Instance.baseData.Job) ?? propertySortDict.GetValueOrDefault(1) ?? [];
    public int GetPropertyHighestSort(IEnumerable<int> properties) =>
        properties.Select(one => propertySorts.GetValueOrDefault(one, -1)).DefaultIfEmpty(-1).Max();

    /// <summary>Finds the hero's soul of this kind with the highest level, equipped or not.</summary>
    public bool TryGetHighestLevelItem(int itemId, [NotNullWhen(true)] out GatherSoulItem? item) =>
        (item = GetOwnedSouls(itemId).FirstOrDefault()) is not null;

    IEnumerable<GatherSoulItem> GetOwnedSouls(int itemId) =>
        gatherSoulHoleDict.Values.Concat(PackSouls).Where(one => one.id == itemId).OrderByDescending(static one => one.level);

    /// <summary>
    /// Souls to use for a recipe, in its order: the soul chosen by the player, else the one with the highest level. Missing souls are null, and
    /// no soul is used twice.
    /// </summary>
    public GatherSoulItem?[] SelectMaterials(GatherSoulComposeConfig recipe, VirtualItem chosen)
    {
        var materials = new GatherSoulItem?[recipe.NeedItem.Length];
        for (int i = 0; i < materials.Length; i++)
            materials[i] = GetOwnedSouls(recipe.NeedItem[i]).Where(soul => !materials.Contains(soul))
                .OrderByDescending(soul => soul.DisplayItem == chosen)
                .FirstOrDefault();
        return materials;
    }

    public bool IsEquipped(int id) => EquippedSouls.Any(soul => soul.id == id);

    public int GetPropertyValue(int id, int property, int level) => Rules.GetAttributeValue(id, property, level);

    /// <summary>Total attributes of all equipped souls, sorted by importance for the hero's job.</summary>
    public List<(int Property, int Value)> GetTotalAttributes() =>
        [.. EquippedSouls.SelectMany(soul => Rules.GetAttributes(soul.id).Select(property => (property, GetPropertyValue(soul.id, property, soul.level))))
            .GroupBy(static one => one.property, static one => one.Item2).Select(static same => (same.Key, same.Sum()))
            .OrderBy(one => propertySorts.GetValueOrDefault(one.Key, int.MaxValue))];

    public int RequireLevelUpCost(GatherSoulItem item) => Rules.GetLevelUpCost(item.id, item.level);
    public bool IsGatherSoulMaxLevel(int id, int level) => level >= Rules.GetMaxLevel(id);

    /// <summary>Reasons why a soul can't be upgraded. The keys of the notices contain these numbers.</summary>
    const int MaxLevelReached = 1, MissingDust = 2;

    public bool SatisfyLevelUp(GatherSoulItem item, out int error)
    {
        error = IsGatherSoulMaxLevel(item.id, item.level) ? MaxLevelReached
            : UIHelper.GetMoneyCnt(Money.SoulDust) < (ulong)RequireLevelUpCost(item) ? MissingDust : 0;
        return error == 0;
    }

    public static void DisplayLevelUpError(int error)
    {
        if (error is MaxLevelReached or MissingDust) SysNotifyMgr.Instance.ShowTip($"GatherSoulLevelError_{error}");
    }
}
