namespace Vexal.UI;

/// <summary>
/// Training of equipment slots. A slot keeps its training when the hero changes the piece. The stars of the slot limit the training level.
/// </summary>
public partial class EquipTrainModel : Model, IBeforePlayerDataInitialize, IAfterPlayerDataInitialize
{
    public const int TrainFunction = FuncIds.Training, Stone = 5303, ValueCount = 3;

    /// <summary>Whether a slot can be trained: it is empty, it needs more stars, it has reached the highest level, or it can be trained.</summary>
    public enum TrainState { Empty, StarLimit, MaxLevel, Allowable }
    public enum TrainOperateType { None, Train, Forbid, Save, LevelUp, Max }

    /// <summary>Equipment slot → training type.</summary>
    static Dictionary<int, int>? TrainTypes => field ??= ConfigParse.GetDic<int, int>(FuncConfigConfig.Get("EquipWashGroup")?.Numerical1);
    readonly OrderedDictionary<int, EquipTrainSet> equipTrains = [];
    readonly Redpoint redpoint = new(MainRedDot.RedPoint_key1, EquipTrainSet.RootRedpointId);
    readonly LogicUpdate logicUpdate = new(1);
    bool redpointDirty;

    /// <summary>The lowest equipment level that can be trained.</summary>
    public int limitLevel { get; private set; }

    static PackModel Packs => PackModel.Instance;
    static EquipModel Sets => EquipModel.Instance;
    static ItemModel? GetWornItem(Int2 position) => Packs.GetItemByGuid(Sets.GetEquip(position));

    internal static int FindTrainType(int place) => TrainTypes?.GetValueOrDefault(place) ?? 0;

    /// <summary>0 if the slot can't be trained.</summary>
    public int GetTrainType(int place) => FindTrainType(place);

    public override void Init()
    {
        limitLevel = Sets.EquipLevelFuncID.GetValueOrDefault(TrainFunction, 1);
        foreach (int level in Sets.GetAllEquipSets().Where(level => level >= limitLevel)) equipTrains.Add(level, new(level));
        logicUpdate.Start(OnUpdate);
        Packs.refreshItemCountEvent += OnItemCountRefresh;
        EquipModel.starModel.starLevelRefresh += OnStarLevelRefresh;
    }

    public override void UnInit()
    {
        logicUpdate.Destroy();
        Packs.refreshItemCountEvent -= OnItemCountRefresh;
        EquipModel.starModel.starLevelRefresh -= OnStarLevelRefresh;
    }

    public void OnBeforePlayerDataInitialize()
    {
        foreach (var set in equipTrains.Values) set.Reset();
        // After a disconnect, pending requests are never answered.
        (autoTrain, operateType.dirty) = (false, true);
    }

    public void OnAfterPlayerDataInitialize() => redpointDirty = true;

    EquipTrain? GetTraining(Int2 position) => equipTrains.GetValueOrDefault(position.x)?.equipTrains.GetValueOrDefault(position.y);
    static EquipWashConfig.EquipWashData? GetRow(Int2 position, int level) => EquipWashConfig.Get(FindTrainType(position.y), level);

    public void UpdateEquipTrainInfo(HA3BB_tagMCEquipPartXLAttrInfo record)
    {
        pendingTraining.OnAnswer();
        foreach (var attr in record.InfoList ?? [])
        {
            if (GetTraining(EquipSet.ServerPlaceToClientPlace(attr.EquipPlace)) is not { } training) continue;
            var (values, changes) = (new int[ValueCount], new int[ValueCount]);
            for (int i = 0; i < Math.Min(ValueCount, attr.XLAttrList?.Length ?? 0); i++)
            {
                var attrValue = attr.XLAttrList![i];
                (values[i], changes[i]) =
                    ((int)attrValue.XLAttrValue, attrValue.XLAttrChange == 0 ? 0 : (int)attrValue.XLAttrChange - (int)attrValue.XLAttrValue);
            }
            training.trainLevel = attr.XLAttrLV;
            training.trainedProperties = new(values[0], values[1], values[2]);
            training.unSavedProperties = new(changes[0], changes[1], changes[2]);
        }
        if (selectedLevel.value > 0) RefreshSelected();
        for (int i = 0; i < candidatePlaces.Count; i++) candidatePlaces[i].trainLevel.value = GetTrainLevel(candidatePlaces[i].equipPosition);
        // If the player has started to train another slot meanwhile, that has waited for this answer, and the window now continues it.
        (operateType.dirty, redpointDirty) = (true, true);
    }

    /// <summary>-1 if the slot is empty or needs more stars.</summary>
    public int GetTrainLevel(Int2 position) => GetTraining(position) is { } training ? Math.Min(GetMaxTrainLevel(position), training.trainLevel) : -1;
    [PublicApi] public int GetTrainLevelEx(Int2 position) => GetWornItem(position) is null ? 0 : GetTraining(position)?.trainLevel ?? 0;
    public int GetMaxTrainLevel(Int2 position) =>
        GetWornItem(position) is null ? -1
            : WashLevelMaxConfig.Get(FindTrainType(position.y), EquipModel.starModel.GetEquipStarLevel(position))?.levelMax ?? -1;
    public int GetMaxTrainLevel(int place) => WashLevelMaxConfig.GetMaxLevel(FindTrainType(place));
    public Int3 GetUnSavedProperties(Int2 position) => GetTraining(position)?.unSavedProperties ?? default;

    /// <summary>Trained values, limited by the stars of the slot.</summary>
    public Int3 GetTrainedProperties(Int2 position)
    {
        if (GetWornItem(position) is null || GetTraining(position) is not { } training
            || GetRow(position, GetMaxTrainLevel(position))?.config is not { } cap) return default;
        var values = training.trainedProperties;
        return new(Math.Min(values.x, cap.attMax1), Math.Min(values.y, cap.attMax2), Math.Min(values.z, cap.attMax3));
    }

    EquipWashConfig? GetCurrentRow(Int2 position) =>
        GetRow(position, Math.Clamp(GetTrainLevel(position), 0, Math.Max(0, GetMaxTrainLevel(position.y))))?.config;

    bool IsFull(Int2 position, EquipWashConfig row) => GetTrainedProperties(position) is var values && row.IsFull(values.x, values.y, values.z);

    public TrainState GetEquipPlaceTrainState(Int2 position)
    {
        if (GetWornItem(position) is null || GetCurrentRow(position) is not { } row) return TrainState.Empty;
        int maxLevel = GetMaxTrainLevel(position), now = GetTrainLevel(position);
        if (maxLevel == -1) return TrainState.StarLimit;
        if (!IsFull(position, row)) return TrainState.Allowable;
        return now >= GetMaxTrainLevel(position.y) ? TrainState.MaxLevel : now >= maxLevel ? TrainState.StarLimit : TrainState.Allowable;
    }

    public TrainOperateType GetOperateType(Int2 position) => GetEquipPlaceTrainState(position) switch
    {
        TrainState.StarLimit or TrainState.MaxLevel => TrainOperateType.Max,
        TrainState.Empty => TrainOperateType.None,
        _ when IsFull(position, GetCurrentRow(position)!) => TrainOperateType.LevelUp,
        _ => GetUnSavedProperties(position) == default ? TrainOperateType.Train : TrainOperateType.Save,
    };

    void OnItemCountRefresh(PackType type, int index, int itemId)
    {
        if (type == PackType.Equip && EquipSet.ServerPlaceToClientPlace(index).x > 0 || type == PackType.Item && itemId == Stone)
            redpointDirty = true;
    }

    void OnStarLevelRefresh() => redpointDirty = true;

    void OnUpdate()
    {
        if (!redpointDirty || !FuncOpen.Instance.IsFuncOpen(TrainFunction)) return;
        redpointDirty = false;
        UpdateTrainRedpoint();
    }

    IEnumerable<EquipTrain> AllSlots => equipTrains.Values.SelectMany(static set => set.equipTrains.Values);

    /// <summary>Only one slot has a dot at a time: the least trained one for which the hero has enough material.</summary>
    void UpdateTrainRedpoint()
    {
        int owned = Packs.GetItemCountByID(PackType.Item, Stone, true);
        var best = owned == 0 ? null : AllSlots.Where(one => GetEquipPlaceTrainState(new(one.level, one.place)) == TrainState.Allowable
            && GetRow(new(one.level, one.place), one.trainLevel)?.config.costCount <= owned).MinBy(static one => one.trainLevel);
        foreach (var train in AllSlots) train.redpoint.IsOn = train == best;
    }

    public Int2 GetRecommendEquipPosition() =>
        AllSlots.FirstOrDefault(static one => one.redpoint.state != RedPointState.None) is { } train ? new(train.level, train.place)
        : new(Sets.GetSortedSets().FirstOrDefault(level => level >= limitLevel, limitLevel), 1);
}
