using Vexal.UI;

/// <summary>The hero's roots in the five elements: the points that he has put there, what else he has of them, and what they give.</summary>
public partial class ReikiRootModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    public record struct TreasureAddPoint(int treasureId, int point);
    public record struct TitleAddPoint(int titleId, int point);

    public readonly Redpoint redpoint = new(101, 10103);
    /// <summary>The player's own points by root.</summary>
    readonly Dictionary<int, int> put = [];
    readonly Dictionary<int, int> qualities = [];
    /// <summary>What the last answer changes: the roots before and after it.</summary>
    public readonly Dictionary<int, (int Before, int After)> changes = [];
    int lastFree;

    public event Action? onReikiRootPointRefresh;
    /// <summary>The player has taken his points back from that root.</summary>
    public event Action<int>? onReikiRootPointReset;
    /// <summary>A root has another quality: the hero shows another light.</summary>
    public event Action? onReikiRootEffectRefresh;

    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;

    /// <summary>Until the hero is in the world, records only tell what was.</summary>
    public bool isServerPrepare { get; private set; }
    public List<int> reikiRoots => [.. ReikiRootConfig.GetKeys().Select(int.Parse).Order()];
    /// <summary>Points that wait to be given to a root.</summary>
    public int freePoint => (int)Hero.FreePoint;

    public int reikiPointAutoAddLevel => GeneralDefine.rootPointsFromLevel;
    public int levelUpAddPoint => GeneralDefine.rootPointsPerLevel;
    public TreasureAddPoint treasureAddPoint => new(GeneralDefine.rootTreasure, GeneralDefine.rootTreasurePoints);
    public TitleAddPoint titleAddPoint => new(GeneralDefine.rootTitle, GeneralDefine.rootTitlePoints);
    /// <summary>From which level on a root may be chosen whose neighbours are not ready.</summary>
    public int resetReikiLimitLevel => GeneralDefine.rootLevelBefore;
    public int afterReikiRootLimitLevel => GeneralDefine.rootLevelAfter;
    public int[] reikiRootGetWays => GeneralDefine.rootGetWays;
    public int[] resetCostItemIds => GeneralDefine.rootResetItems;

    /// <summary>The root that its window shows first, and whether a skill sent the player there.</summary>
    public int selectReikiRoot { get; set; }
    public bool openFromTreasureSkill { get; set; }
    /// <summary>The player has taken his points back, and a form of a skill sleeps again for it.</summary>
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
    /// <summary>He eats something that brings points: the next ones are worth a window.</summary>
    public bool reikiPointPromoteSymbol { get; set; }

    public override void Init() => PlayerDatas.Instance.playerDataRefreshEvent += OnPlayerDataRefresh;
    public override void UnInit() => PlayerDatas.Instance.playerDataRefreshEvent -= OnPlayerDataRefresh;

    public void OnBeforePlayerDataInitialize()
    {
        put.Clear();
        qualities.Clear();
        (isServerPrepare, resetReikiRootRecord, resetReikiRemind, reikiPointPromoteSymbol) = (false, false, false, false);
    }

    public void OnPlayerLoginOk()
    {
        isServerPrepare = true;
        lastFree = freePoint;
        UpdateRedpoint();
    }

    /// <summary>The points that the player himself has put into it.</summary>
    public int GetReikiRootFreePoint(int root) => put.GetValueOrDefault(root);

    /// <summary>The whole root: his own points, and what he wears and others give.</summary>
    public int GetReikiRootPoint(int root) => root is >= (int)PropertyType.Mater and <= (int)PropertyType.Earth ? UIHelper.GetPropertyValue(root) : 0;
    public int GetReikiRootTotalPoint() => reikiRoots.Sum(GetReikiRootPoint);
    public int GetReikiRootTotalPointWithFree() => GetReikiRootTotalPoint() + freePoint;
    public int GetQuality(int root) => ReikiRootConfig.Get(root)?.QualityOf(GetReikiRootPoint(root)) ?? 0;

    /// <summary>What the roots add to an attribute.</summary>
    public int GetReikiPropertyValue(int type) =>
        ReikiRootConfig.GetValues().Sum(root => root.attrs.Where(attr => attr.x == type).Sum(attr => attr.y * GetReikiRootPoint(root.id)));

    /// <summary>Whether the roots before it (else 1) and after it (else 2) have what it asks.</summary>
    public bool IsSatisfyReikiRootCondition(int root, out int condition)
    {
        var row = ReikiRootConfig.Get(root);
        condition = !Has(row?.preRoot) ? 1 : !Has(row?.nextRoot) ? 2 : 0;
        return condition == 0;
        bool Has(Int2[]? asked) => (asked ?? []).All(one => GetReikiRootPoint(one.x) >= one.y);
    }

    /// <param name="pointValues">How many more each root gets.</param>
    public void SendAddPoint(byte[] points, uint[] pointValues) => GameNetSystem.Instance.SendInfo(new CB206_tagCMAddPoint
    {
        PointAttrIDCount = (byte)points.Length, PointAttrIDList = points, PointValueList = pointValues,
    });

    /// <summary>Comes before the values of the roots themselves, so that the rise can be told before it is there.</summary>
    public void ReceivePackage(HB107_tagMCRolePointInfo record)
    {
        bool isBetter = false;
        changes.Clear();
        for (int i = 0; i < record.PointAttrIDList?.Length && i < record.PointValueList?.Length; i++)
        {
            int root = record.PointAttrIDList[i], old = GetReikiRootFreePoint(root), points = (int)record.PointValueList[i],
                whole = GetReikiRootPoint(root);
            put[root] = points;
            if (isServerPrepare && old > 0 && points == 0) Signals.RaiseEach(onReikiRootPointReset, root);
            changes[root] = (whole, whole + points - old);
            isBetter |= ReikiRootConfig.Get(root) is { } row && row.QualityOf(whole + points - old) > row.QualityOf(whole);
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
        else OnFreePoints();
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

    void OnFreePoints()
    {
        bool shows = isServerPrepare && reikiPointPromoteSymbol && freePoint > lastFree && WindowCenter.Instance.IsOpen("AlchemyNormalUseDrugWin");
        reikiPointPromoteSymbol = false;
        if (shows)
        {
            ReikiRootPointPromoteWin.points = (lastFree, freePoint);
            WindowCenter.Instance.Open<ReikiRootPointPromoteWin>();
        }
        lastFree = freePoint;
    }

    /// <summary>Before his roots bring points, nothing there is for him.</summary>
    void UpdateRedpoint() => redpoint.Lit = freePoint > 0 && Hero.LV >= reikiPointAutoAddLevel;
}
