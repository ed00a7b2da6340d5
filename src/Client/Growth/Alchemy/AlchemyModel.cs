namespace Vexal.UI;

/// <summary>The hero's recipes, current brews and stove level.</summary>
public partial class AlchemyModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    const int Function = FuncIds.Alchemy;
    /// <summary>Reasons why a recipe cannot be learned.</summary>
    public const int MissingScroll = 1, StoveLevelTooLow = 2, RootPointsTooLow = 3;

    /// <summary>States of a stove.</summary>
    public const int Idle = 0, Brewing = 1, Done = 2;

    readonly record struct AlchemyTime(uint startTick, int count);

    /// <summary>Recipe id → current brew. Every learned recipe has an entry, even while it isn't being brewed.</summary>
    readonly Dictionary<int, AlchemyTime> m_AlchemyTimes = [];
    readonly Dictionary<int, List<Item>> m_AlchemyMaterials = [];
    int m_SelectAlchemy;

    [Tunable("AlchemyRedPoint", 2)] public int normalBatchAlchemyLevel { get; private set; }
    /// <summary>Recipe id → hero level from which this recipe no longer shows a red point.</summary>
    [Tunable("AlchemyRedPoint", 3)] Dictionary<int, int> alchemyRedpointLevelLimits { get; set; } = [];
    /// <summary>From this hero level on, alchemy hints are no longer shown.</summary>
    [Tunable("AlchemyRedPoint", 4)] public int autoFunctionGuideLevel { get; private set; }
    [Tunable("AlchemyOverLimit")] public int OverLimitItem { get; private set; }
    [Tunable("AlchemyOverLimit", 2)] public int maxBatchAlchemyCount { get; private set; } = 1;

    /// <summary>The luck that a recipe of each quality needs. It is used to calculate the success rate.</summary>
    [Tunable("alchemySuccess", 2)] Dictionary<int, int> m_AlchemyQualityLucks { get; set; } = [];
    /// <summary>The formula of the success rate.</summary>
    [Tunable("alchemySuccess", 3)] public string alchemySuccRate { get; set; } = "";

    public int stoveLevel { get; private set; } = 1;
    public int stoveExp { get; private set; }
    public bool isServerPrepare { get; private set; }
    /// <summary>Recipe to select when the window opens, or 0 for none.</summary>
    public int jumpAlchemy { get; set; }

    public event Action? selectAlchemyRefresh, alchemyStateRefresh, alchemyDrugUseRefresh;

    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;
    static PackModel Packs => PackModel.Instance;
    static ReikiRootModel Roots => ReikiRootModel.Instance;
    internal static int GetHeldCount(int item) => Packs.GetItemCountByID(PackType.Item, item, true);

    public int selectAlchemy
    {
        get => m_SelectAlchemy;
        set
        {
            if (m_SelectAlchemy == value) return;
            m_SelectAlchemy = value;
            Signals.RaiseEach(selectAlchemyRefresh);
        }
    }

    public override void Init()
    {
        TunableReader.Fill(this);
        foreach (var row in AlchemyConfig.GetValues())
            m_AlchemyMaterials[row.ID] =
                [.. row.Materials.Select(static pair => new Item(pair.Key, pair.Value))];
        foreach (var row in AttrFruitConfig.GetValues()) if (row.FuncID == ElixirFuncId) m_AlchemyDrugUseLimits[row.ID] = new(row);
        CreateRedpoints();
        FuncOpen.Instance.OnFuncStateChangeEvent += OnFunctionStateChanged;
        PlayerDatas.Instance.playerDataRefreshEvent += OnHeroDataChanged;
        Packs.refreshItemCountEvent += OnItemCountChanged;
        GlobalTimeEvent.Instance.secondEvent += OnSecond;
        Roots.onReikiRootPointRefresh += CheckRedpoint;
    }

    public override void UnInit()
    {
        FuncOpen.Instance.OnFuncStateChangeEvent -= OnFunctionStateChanged;
        PlayerDatas.Instance.playerDataRefreshEvent -= OnHeroDataChanged;
        Packs.refreshItemCountEvent -= OnItemCountChanged;
        GlobalTimeEvent.Instance.secondEvent -= OnSecond;
        Roots.onReikiRootPointRefresh -= CheckRedpoint;
    }

    public void OnBeforePlayerDataInitialize()
    {
        m_AlchemyTimes.Clear();
        (stoveLevel, stoveExp, isServerPrepare) = (1, 0, false);
        foreach (var limit in m_AlchemyDrugUseLimits.Values) limit.SetTimes(0, 0, 0);
    }

    public void OnPlayerLoginOk()
    {
        isServerPrepare = true;
        CheckRedpoint();
    }

    public void ReceivePackage(HA3BF_tagMCPlayerStoveMsg record)
    {
        foreach (var stoveInfo in record.InfoList ?? []) m_AlchemyTimes[(int)stoveInfo.AlchemyID] = new(stoveInfo.StartTime, stoveInfo.AlchemyTimes);
        var (level, progress) = (stoveLevel, Progress);
        int gainedExp = (int)record.StoveExp - stoveExp + Enumerable.Range(level, Math.Max(0, record.StoveLV - level))
            .Sum(static one => RefineStoveConfig.Get(one)?.Exp ?? 0);
        if (record.ItemID == 0 && gainedExp > 0 && isServerPrepare) SysNotifyMgr.Instance.ShowTip("RecyclingElixir", gainedExp);
        (stoveLevel, stoveExp) = (record.StoveLV, (int)record.StoveExp);
        if (record.ItemID != 0 && isServerPrepare && !NewBieCenter.Instance.inGuiding && WindowCenter.Instance.IsOpen<AlchemyBaseWin>())
        {
            (AlchemyResultWin.displayItem, AlchemyResultWin.lastLevel, AlchemyResultWin.lastProgress) =
                (new((int)record.ItemID, record.ItemCnt), level, progress);
            WindowCenter.Instance.Open<AlchemyResultWin>();
        }
        CheckRedpoint();
        Signals.RaiseEach(alchemyStateRefresh);
    }

    /// <summary>Current stove experience and the amount needed for the next level.</summary>
    internal string ProgressText =>
        RefineStoveConfig.Has(stoveLevel + 1) ? Language.Get("Growth_Experience", stoveExp, RefineStoveConfig.Get(stoveLevel)?.Exp) : Language.Get("L1055");
    /// <summary>Progress to the next stove level, from 0 to 1. It is 1 at the highest level.</summary>
    public float Progress => RefineStoveConfig.Has(stoveLevel + 1) && RefineStoveConfig.Get(stoveLevel) is { Exp: > 0 and var need }
        ? Math.Min(1, (float)stoveExp / need) : 1;

    public bool IsGraspRecipe(int recipe) => m_AlchemyTimes.ContainsKey(recipe);

    /// <summary>Remaining and total brewing time in seconds. The remaining time is negative after the brew has finished.</summary>
    public (double Left, double Whole) GetBrewTime(int recipe) =>
        m_AlchemyTimes.TryGetValue(recipe, out var brew) && brew.startTick != 0 && AlchemyConfig.Get(recipe) is { } row
            ? (row.NeedTime * brew.count - (TimeUtility.ServerNow - TimeUtility.GetTime(brew.startTick)).TotalSeconds, row.NeedTime * brew.count)
            : default;

    /// <summary>Number of batches of the current brew, or 0 if the recipe isn't being brewed.</summary>
    internal int GetBrewingBatches(int recipe) => m_AlchemyTimes.GetValueOrDefault(recipe) is { startTick: > 0 } brew ? brew.count : 0;

    public int GetStoveState(int recipe) => GetBrewTime(recipe) is not { Whole: > 0, Left: var left } ? Idle : left > 0 ? Brewing : Done;

    public bool IsStoveAlcheming(int stove, out int recipe) =>
        (recipe = (AlchemyConfig.GetAlchemies(stove) ?? []).Find(one => GetStoveState(one) != Idle)) != 0;

    public bool TryGetAlchemyByStudyMaterial(int item, out int recipe) =>
        (recipe = AlchemyConfig.GetValues().Find(row => row.LearnNeedItemID == item)?.ID ?? 0) != 0;

    public bool TryLearn(int recipe, out int error)
    {
        error = AlchemyConfig.Get(recipe) is not { } row || stoveLevel < row.LearnNeedAlchemLV ? StoveLevelTooLow
            : Roots.GetReikiRootTotalPointWithFree() < row.LearnNeedLuck ? RootPointsTooLow
            : GetHeldCount(row.LearnNeedItemID) < 1 ? MissingScroll : 0;
        return error == 0;
    }

    public List<Item> GetMaterials(int recipe) => m_AlchemyMaterials.GetValueOrDefault(recipe) ?? [];

    /// <param name="item">The first missing material.</param>
    public bool IsAlchemyEnoughMaterial(int recipe, out Item item) =>
        (item = GetMaterials(recipe).Find(static one => GetHeldCount(one.id) < one.count)).id == 0;

    /// <summary>Number of batches for which the hero has enough materials.</summary>
    public int GetCanAlchemyCount(int recipe) => GetMaterials(recipe).Select(static one => GetHeldCount(one.id) / one.count).DefaultIfEmpty().Min();

    /// <summary>Success rate in hundredths of a percent.</summary>
    public float GetAlchemySuccRate(int recipe) => AlchemyConfig.Get(recipe) is { } row
        ? GetAlchemySuccRate(stoveLevel, row.AlchemyQuality, Roots.GetReikiRootTotalPointWithFree()) : 0;

    public float GetAlchemySuccRate(int stove, int quality, int luck) => Equation.Calculate<float>(alchemySuccRate, ("alchemyLV", stove),
        ("alchemyQuality", quality), ("curLuckValue", luck), ("qualityNeedLuck", m_AlchemyQualityLucks.GetValueOrDefault(quality)));

    /// <summary>Smallest and largest number of elixirs from one batch.</summary>
    public static (int Least, int Most) GetYieldRange(AlchemyConfig row) => row.AlchemType == (int)AlchemyType.Normal
        && AlchemyCountConfig.Find(AlchemyCountConfig.GetValues(), row.AlchemyQuality, Roots.GetReikiRootTotalPointWithFree())?.Odds is {
            Length: > 0 } odds ? (odds[0].Count, odds[^1].Count) : (1, 1);

    /// <summary>Maximum number of batches for one brew. It is 1 until the hero may brew several.</summary>
    public int GetMaxBatches(AlchemyType stove) => CanBrewSeveral(stove, out _) ? Math.Max(1, maxBatchAlchemyCount) : 1;

    /// <param name="refusal">Text key and value of the notice for a player who can't brew several batches yet. The value is the hero level
    /// for the normal stove and the VIP level for the fairy stove.</param>
    public bool CanBrewSeveral(AlchemyType stove, out (string Key, int From) refusal)
    {
        var (vip, privilege) = (VipModel.Instance, VipPrivilegeType.BatchAlchemyFairy);
        refusal = stove == AlchemyType.Normal ? ("BatchAlchemyError_Level", normalBatchAlchemyLevel)
            : ("BatchAlchemyError_Vip", vip.GetPrivilegeVipLv(privilege, 0));
        return AlchemyConfig.CanBrewSeveral(stove, Hero.LV, normalBatchAlchemyLevel, vip.GetVipPrivilegeCnt(privilege));
    }

    /// <summary>Request types: learn a recipe, start a brew, or collect the finished elixirs.</summary>
    public enum StoveRequest : byte { Learn, Start, Take = 3 }

    public static void SendRequest(int recipe, StoveRequest requestType, int batches = 1) =>
        GameNetSystem.Instance.SendInfo(new CA576_tagCMPlayerRefine
        {
            AlchemyID = (uint)recipe, AlchemyTimes = (ushort)batches, DoType = (byte)requestType,
        });
}
