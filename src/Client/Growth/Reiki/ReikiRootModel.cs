using Vexal.UI;

/// <summary>
/// The hero's reiki roots of the five elements: points given by the player, points from other sources, and the attributes that they bring.
/// </summary>
public partial class ReikiRootModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    public record struct TreasureAddPoint(int treasureId, int point);
    public record struct TitleAddPoint(int titleId, int point);

    public readonly Redpoint redpoint = new(101, 10103);
    /// <summary>Root id → points given by the player.</summary>
    readonly Dictionary<int, int> givenPoints = [];
    readonly Dictionary<int, int> qualities = [];
    /// <summary>Root id → its total points before and after the last server update.</summary>
    public readonly Dictionary<int, (int Before, int After)> changes = [];
    int lastFreePoints;

    public event Action? onReikiRootPointRefresh;
    /// <summary>Raised with the root's id when the player's points were taken back from it.</summary>
    public event Action<int>? onReikiRootPointReset;
    /// <summary>Raised when a root's quality changes, because the hero's effect depends on it.</summary>
    public event Action? onReikiRootEffectRefresh;

    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;

    /// <summary>True after login. Earlier updates are existing data and are not shown as news.</summary>
    public bool isServerPrepare { get; private set; }
    public List<int> reikiRoots => [.. ReikiRootConfig.GetKeys().Select(int.Parse).Order()];
    /// <summary>Points that the player can still give to roots.</summary>
    public int freePoint => (int)Hero.FreePoint;

    public int reikiPointAutoAddLevel => GeneralDefine.rootPointsFromLevel;
    public int levelUpAddPoint => GeneralDefine.rootPointsPerLevel;
    public TreasureAddPoint treasureAddPoint => new(GeneralDefine.rootTreasure, GeneralDefine.rootTreasurePoints);
    public TitleAddPoint titleAddPoint => new(GeneralDefine.rootTitle, GeneralDefine.rootTitlePoints);
    /// <summary>
    /// Hero levels from which an expert skill can be chosen although a neighbouring root lacks points: resetReikiLimitLevel if it is the
    /// preceding root, afterReikiRootLimitLevel if it is the following one. Below resetReikiLimitLevel the player can reset the points for free.
    /// </summary>
    public int resetReikiLimitLevel => GeneralDefine.rootLevelBefore;
    public int afterReikiRootLimitLevel => GeneralDefine.rootLevelAfter;
    public int[] reikiRootGetWays => GeneralDefine.rootGetWays;
    public int[] resetCostItemIds => GeneralDefine.rootResetItems;

    /// <summary>Root to select when the window opens, and whether the player comes from a skill's page.</summary>
    public int selectReikiRoot { get; set; }
    public bool openFromTreasureSkill { get; set; }
    /// <summary>Set after the player has reset the points. resetReikiRemind shows a notice if this deactivated an expert skill.</summary>
    public bool resetReikiRootRecord { get; set; }
    public bool resetReikiRemind
    {
        get;
        set
        {
            field = value;
            if (value) PopupWindowsProcessor.Instance.Add(nameof(ReikiResetRemindWin));
        }
    }
    /// <summary>Names of the expert skills that the last reset has deactivated, each with the skill that it changes.</summary>
    internal string LostExpertSkills { get; set; } = "";
    /// <summary>Set when the player uses an item that gives root points, so that a window shows the gain.</summary>
    public bool reikiPointPromoteSymbol { get; set; }

    public override void Init() => PlayerDatas.Instance.playerDataRefreshEvent += OnPlayerDataRefresh;
    public override void UnInit() => PlayerDatas.Instance.playerDataRefreshEvent -= OnPlayerDataRefresh;

    public void OnBeforePlayerDataInitialize()
    {
        givenPoints.Clear();
        qualities.Clear();
        isServerPrepare = false;
        resetReikiRootRecord = false;
        resetReikiRemind = false;
        reikiPointPromoteSymbol = false;
    }

    public void OnPlayerLoginOk()
    {
        isServerPrepare = true;
        lastFreePoints = freePoint;
        UpdateRedpoint();
    }

    /// <summary>Points that the player has given to the root.</summary>
    public int GetReikiRootFreePoint(int root) => givenPoints.GetValueOrDefault(root);

    /// <summary>Total points of the root, including those from equipment and other sources.</summary>
    public int GetReikiRootPoint(int root) => root is >= (int)PropertyType.Mater and <= (int)PropertyType.Earth ? UIHelper.GetPropertyValue(root) : 0;
    public int GetReikiRootTotalPoint() => reikiRoots.Sum(GetReikiRootPoint);
    public int GetReikiRootTotalPointWithFree() => GetReikiRootTotalPoint() + freePoint;
    public int GetQuality(int root) => ReikiRootConfig.Get(root)?.GetQuality(GetReikiRootPoint(root)) ?? 0;

    /// <summary>Total value that all roots give to an attribute.</summary>
    public int GetReikiPropertyValue(int type) =>
        ReikiRootConfig.GetValues().Sum(root => root.attrs.Where(attr => attr.x == type).Sum(attr => attr.y * GetReikiRootPoint(root.id)));

    /// <summary>
    /// Checks the required points of the neighbouring roots. The condition is 1 if the preceding roots have too few points, 2 for the following
    /// ones, 0 if all have enough.
    /// </summary>
    public bool IsSatisfyReikiRootCondition(int root, out int condition)
    {
        var row = ReikiRootConfig.Get(root);
        condition = !HasPoints(row?.preRoot) ? 1 : !HasPoints(row?.nextRoot) ? 2 : 0;
        return condition == 0;
        bool HasPoints(Int2[]? conditions) => (conditions ?? []).All(one => GetReikiRootPoint(one.x) >= one.y);
    }

    /// <param name="points">Ids of the roots.</param>
    /// <param name="pointValues">Points to add to each of these roots.</param>
    public void SendAddPoint(byte[] points, uint[] pointValues) => GameNetSystem.Instance.SendInfo(new CB206_tagCMAddPoint
    {
        PointAttrIDCount = (byte)points.Length, PointAttrIDList = points, PointValueList = pointValues,
    });

    /// <summary>This update arrives before the new attribute values, so the old and new totals are both known here.</summary>
    public void ReceivePackage(HB107_tagMCRolePointInfo record)
    {
        bool isBetter = false;
        changes.Clear();
        for (int i = 0; i < record.PointAttrIDList?.Length && i < record.PointValueList?.Length; i++)
        {
            int root = record.PointAttrIDList[i], old = GetReikiRootFreePoint(root), points = (int)record.PointValueList[i],
                total = GetReikiRootPoint(root);
            givenPoints[root] = points;
            if (isServerPrepare && old > 0 && points == 0) Signals.RaiseEach(onReikiRootPointReset, root);
            changes[root] = (total, total + points - old);
            isBetter |= ReikiRootConfig.Get(root) is { } row && row.GetQuality(total + points - old) > row.GetQuality(total);
        }
        if (isBetter && isServerPrepare && WindowCenter.Instance.IsOpen<ReikiRootWin>()
            && !WindowCenter.Instance.IsOpen<ReikiRootQualityPromoteWin>())
            WindowCenter.Instance.Open<ReikiRootQualityPromoteWin>();
    }

    void OnPlayerDataRefresh(PlayerDataType type)
    {
        bool isRoot = type is >= PlayerDataType.CDBPlayerRefresh_Mater and <= PlayerDataType.CDBPlayerRefresh_Earth;
        if (type != PlayerDataType.FreePoint && !isRoot) return;
        if (isRoot) CheckQuality((int)type);
        else OnFreePointsChanged();
        Signals.RaiseEach(onReikiRootPointRefresh);
        UpdateRedpoint();
    }

    void CheckQuality(int root)
    {
        int quality = GetQuality(root);
        if (qualities.TryGetValue(root, out int before) && before == quality) return;
        qualities[root] = quality;
        Signals.RaiseEach(onReikiRootEffectRefresh);
    }

    void OnFreePointsChanged()
    {
        bool showsGain = isServerPrepare && reikiPointPromoteSymbol && freePoint > lastFreePoints
            && WindowCenter.Instance.IsOpen("AlchemyNormalUseDrugWin");
        reikiPointPromoteSymbol = false;
        if (showsGain)
        {
            ReikiRootPointPromoteWin.points = (lastFreePoints, freePoint);
            WindowCenter.Instance.Open<ReikiRootPointPromoteWin>();
        }
        lastFreePoints = freePoint;
    }

    /// <summary>Lit if the player has points to give and the hero's level brings root points.</summary>
    void UpdateRedpoint() => redpoint.IsOn = freePoint > 0 && Hero.LV >= reikiPointAutoAddLevel;
}
