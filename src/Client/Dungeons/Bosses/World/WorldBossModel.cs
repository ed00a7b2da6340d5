namespace Vexal.UI;

/// <summary>The world bosses. Only a limited number of kills a day gives rewards.</summary>
public class WorldBossModel : BossListModel, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    public const int WORLDBOSS_REDPOINT = 76001, WORLDBOSSADDTIMES_REDPOINT = 76010;
    internal const int Function = FuncIds.WorldBoss;
    const int Guide = 111;
    /// <summary>Ids of the items that allow another rewarded kill today. The last one is offered only when no kills are left.</summary>
    internal const int ExtraKillItem = 1128, StoreExtraKillItem = 1129, LastExtraKillItem = 4680;

    public class WorldBossData(int id) { public int id { get; } = id; }

    readonly Dictionary<int, WorldBossData> worldBosses = [];
    readonly List<int> sortedBossIds = [];
    int m_WearyValue, m_ExtraBossWearyValue;
    bool isServerPrepare;

    public readonly Redpoint worldBossRedPoint = new(FindPreciousModel.FINDPRECIOUS_REDPOINTID, WORLDBOSS_REDPOINT);
    public readonly Redpoint worldBossAddTimeRedPoint = new(WORLDBOSSADDTIMES_REDPOINT);

    public event Action? bossWearyValueChangeEvent;

    static PackModel Packs => PackModel.Instance;

    public override void Init()
    {
        foreach (var row in WorldBossConfig.GetValues()) worldBosses[row.NPCID] = new(row.NPCID);
        sortedBossIds.AddRange(worldBosses.Keys);
        sortedBossIds.Sort(FindPreciousModel.BossCompare);
        FuncOpen.Instance.OnFuncStateChangeEvent += OnFunctionChange;
        FunctionalGuideCenter.Instance.beginGuideEvent += GuideBeginEvent;
    }

    public override void UnInit()
    {
        FuncOpen.Instance.OnFuncStateChangeEvent -= OnFunctionChange;
        FunctionalGuideCenter.Instance.beginGuideEvent -= GuideBeginEvent;
    }

    public void OnBeforePlayerDataInitialize() => isServerPrepare = false;
    public void OnPlayerLoginOk() => isServerPrepare = true;

    public int WorldBossMaxCount => GeneralDefine.bossWearyValues.GetValueOrDefault(0);
    /// <summary>Bosses that the hero has killed today.</summary>
    public int wearyValue { get => m_WearyValue; set => Set(ref m_WearyValue, value); }
    public int extraBossWearyValue { get => m_ExtraBossWearyValue; set => Set(ref m_ExtraBossWearyValue, value); }

    void Set(ref int count, int value)
    {
        count = value;
        UpdateRedpoint();
        Signals.RaiseEach(bossWearyValueChangeEvent);
    }

    /// <summary>Kills that are rewarded today, including those that the hero got from items.</summary>
    internal int AllowedKills => WorldBossMaxCount + extraBossWearyValue;
    public int GetWorldBossRemainCount() => AllowedKills - wearyValue;

    static string ClickSymbolKey => "WorldBossClickSymbol_" + PlayerDatas.Instance.PlayerId;
    /// <summary>The function is newly unlocked, and the player hasn't opened it yet. Saved on the device.</summary>
    public bool funcOpenClickSymbol { get => LocalSave.GetBool(ClickSymbolKey, false); set => LocalSave.SetBool(ClickSymbolKey, value); }

    [PublicApi] public bool TryGetBossData(int bossId, out WorldBossData? data) => worldBosses.TryGetValue(bossId, out data);
    public List<int> GetWorldBosses() => FindPreciousModel.SelectForList(sortedBossIds, Bosses.IsBossUnlock);
    public List<int> GetWorldBosses(int mapId) => sortedBossIds.FindAll(boss => WorldBossConfig.Get(boss)?.MapID == mapId);
    public int GetRecommendBoss() => Bosses.ChooseRecommended(sortedBossIds);

    public void UpdateRedpoint()
    {
        if (!FuncOpen.Instance.IsFuncOpen(Function)) { worldBossRedPoint.state = RedPointState.None; return; }
        worldBossRedPoint.count = GetWorldBossRemainCount();
        worldBossRedPoint.state = worldBossRedPoint.count >= 1 ? RedPointState.Quantity : RedPointState.None;
    }

    /// <summary>The hero could get more rewarded kills today with items that he owns. The red dot stays until the player opens the window.</summary>
    public void UpdateAddTimesRedPoint()
    {
        int left = GetWorldBossRemainCount();
        bool canAddKills = left != 0 ? left < WorldBossMaxCount && (CanUse(ExtraKillItem) || CanUse(StoreExtraKillItem))
            : HasItem(LastExtraKillItem) && Packs.GetItemTotalUsedTimes(LastExtraKillItem) > Packs.GetItemUsedTimesToday(LastExtraKillItem);
        if (canAddKills) worldBossAddTimeRedPoint.state = RedPointState.Simple;
    }

    static bool HasItem(int item) => Packs.GetItemCountByID(PackType.Item, item, true) > 0;
    static bool CanUse(int item) => HasItem(item) && Packs.GetItemUsedTimesToday(item) < (ItemConfig.Get(item)?.MaxSkillCnt ?? 0);

    void OnFunctionChange(int function)
    {
        if (function != Function) return;
        UpdateRedpoint();
        if (isServerPrepare && FuncOpen.Instance.IsFuncOpen(Function)) funcOpenClickSymbol = true;
    }

    void GuideBeginEvent(int guide) { if (guide == Guide) funcOpenClickSymbol = true; }
}
