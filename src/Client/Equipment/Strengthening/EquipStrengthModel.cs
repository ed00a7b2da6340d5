namespace Vexal.UI;

/// <summary>
/// Strengthening of equipment slots. A slot keeps its level when the hero changes the piece. The server sends the levels; tables define their
/// attributes and prices.
/// </summary>
public partial class EquipStrengthModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    const int StrengthFunction = FuncIds.Strengthening, SuitSlotCount = 8;

    /// <summary>Whether a slot can be strengthened: yes, only after it is evolved, not any more, or not while it is empty.</summary>
    public enum State { Open, MustEvolve, Full, NothingWorn }

    public struct EquipStrength { public int EquipIndex, StrengthLevel, Exp, EvolveLV, Type; }

    /// <summary>An attribute with its value and name.</summary>
    public record EquipTypeClass(int AttType, int AttValue, string StrName);

    /// <summary>An evolution step of a slot: its requirements and the attribute it adds.</summary>
    public class EquipPlusEvolveClass
    {
        public int EquipType, EvolveLV, NeedPlusLV, CostItemID, CostItemCount, AttrType;
        public string AttrName = "", AttrValue = "";
        /// <summary>The attribute's value as a number.</summary>
        public double Amount;
        /// <summary>The unit of <see cref="Amount"/>.</summary>
        public string Unit = "";

        /// <summary>Difference to the step before, as text.</summary>
        public string GetGain(EquipPlusEvolveClass before) => $"+{Numbers.Text(Math.Round(Amount - before.Amount, 2))}{Unit}";
    }

    /// <summary>Slot in the server's pack → its strengthening.</summary>
    public readonly Dictionary<int, EquipStrength> EquipStrengthDic = [];
    /// <summary>Slot → type of strengthening, which defines the slot's prices and attributes.</summary>
    [Tunable("StrengthenLevelLimit")] Dictionary<int, int> PartTypeDic { get; set; } = [];
    readonly List<int> places = [.. EquipModel.realmEquipTypes];

    /// <summary>All slots of a set.</summary>
    public List<int> equipPlaces => places;
    int selectLevel, m_SelectEquipPlace = -1;
    /// <summary>True after the player has selected another slot: the progress bar then jumps to its value instead of moving there.</summary>
    public bool IsChangeBool { get; set; } = true;
    /// <summary>Equipment level and slot that are selected when the window opens.</summary>
    public Int2 jumpEquipPosition { get; set; }
    public bool isServerPrepare { get; set; }

    public event Action? EquipStrengthUpdate, EquipStrngthEvolutionLv, SelectLevelRefresh, SelectEquipRefresh, StrengthMasterFresh;
    /// <summary>Raised with the new strengthening level of a slot.</summary>
    public event Action<int>? EquipStrengthLvUpdate;

    static EquipModel Sets => EquipModel.Instance;
    static PackModel Packs => PackModel.Instance;

    public int SelectLevel
    {
        get => selectLevel;
        set
        {
            if (selectLevel == value) return;
            selectLevel = value;
            Signals.RaiseEach(SelectLevelRefresh);
        }
    }

    public int SelectEquipPlace
    {
        get => m_SelectEquipPlace;
        set
        {
            if (m_SelectEquipPlace == value) return;
            m_SelectEquipPlace = value;
            Signals.RaiseEach(SelectEquipRefresh);
        }
    }

    public override void Init()
    {
        TunableReader.Fill(this);
        CreateRedpoints();
        Packs.refreshItemCountEvent += OnItemCountRefresh;
        logicUpdate.Start(UpdateDirtyRedpoint);
        FuncOpen.Instance.OnFuncStateChangeEvent += OnFuncStateChange;
        PlayerDatas.Instance.playerDataRefreshEvent += OnPlayerDataRefresh;
        Sets.OnSelectFuncSetEvent += OnSelectSet;
    }

    public override void UnInit()
    {
        Packs.refreshItemCountEvent -= OnItemCountRefresh;
        logicUpdate.Destroy();
        FuncOpen.Instance.OnFuncStateChangeEvent -= OnFuncStateChange;
        PlayerDatas.Instance.playerDataRefreshEvent -= OnPlayerDataRefresh;
        Sets.OnSelectFuncSetEvent -= OnSelectSet;
    }

    void OnSelectSet(int level) => SelectLevel = level;

    public void OnBeforePlayerDataInitialize()
    {
        isServerPrepare = false;
        EquipStrengthDic.Clear();
        PlusMasterDict.Clear();
    }

    public void OnPlayerLoginOk()
    {
        UpdateRedpoint();
        isServerPrepare = true;
    }

    public void UpdateEuipPartPlusInfo(HA3B3_tagMCEquipPartPlusInfo record)
    {
        foreach (var info in record.InfoList ?? [])
        {
            bool isKnown = EquipStrengthDic.TryGetValue(info.EquipIndex, out var before);
            EquipStrengthDic[info.EquipIndex] = new()
            {
                EquipIndex = info.EquipIndex, StrengthLevel = info.EquipPartStarLV, Exp = (int)info.Proficiency, EvolveLV = info.EvolveLV,
                    Type = info.PackType,
            };
            if (isKnown && before.StrengthLevel != info.EquipPartStarLV) Signals.RaiseEach(EquipStrengthLvUpdate, info.EquipPartStarLV);
            if (isKnown && before.EvolveLV != info.EvolveLV) Signals.RaiseEach(EquipStrngthEvolutionLv);
        }
        Signals.RaiseEach(EquipStrengthUpdate);
        if (isServerPrepare) UpdateRedpoint();
    }

    public int GetEquipStrengthType(int place) => PartTypeDic.GetValueOrDefault(place, 1);
    public int GetEquipLevelMax(int type, int equipLevel) => ItemPlusMaxConfig.GetStrengthMaxLV(type, equipLevel)?.levelMax ?? 0;
    /// <summary>Empty if the server's pack has no such slot. Index 0 would return the data of another slot.</summary>
    public EquipStrength GetEquipStrength(int level, int place) =>
        EquipPlaceMapConfig.TryGetServerPlace(level, place, out int serverPlace) ? EquipStrengthDic.GetValueOrDefault(serverPlace) : default;
    public int GetStrengthLevel(int level, int place) => GetEquipStrength(level, place).StrengthLevel;
    public int GetStrengthEvolveLevel(int level, int place) => GetEquipStrength(level, place).EvolveLV;
    /// <summary>0 for an empty slot.</summary>
    public int GetStrengthLevelByColor(int level, int place) => IsWorn(new(level, place)) ? GetStrengthLevel(level, place) : 0;
    public ItemPlusConfig? GetEquipConfig(int level, int place) =>
        ItemPlusConfig.GetTypeAndLevel(GetEquipStrengthType(place), GetStrengthLevel(level, place));
    static bool IsWorn(Int2 position) => Sets.GetEquip(position) != "";

    /// <param name="levelsAhead">How many levels above the current one.</param>
    public List<EquipTypeClass> GetEquipValueList(int level, int place, int levelsAhead)
    {
        if (ItemPlusConfig.GetTypeAndLevel(GetEquipStrengthType(place), GetStrengthLevel(level, place) + levelsAhead) is not { } row) return [];
        return [.. row.attType.Select((id, i) => new EquipTypeClass(id, row.attValue.ElementAtOrDefault(i), PlayerPropertyConfig.Get(id)?.Name
            ?? ""))];
    }

    [PublicApi] public int GetEquipStrengthState(Int2 position) => (int)GetState(position);

    public State GetState(Int2 position)
    {
        if (!IsWorn(position)) return State.NothingWorn;
        var now = GetEquipStrength(position.x, position.y);
        if (now.StrengthLevel >= GetEquipLevelMax(GetEquipStrengthType(position.y), position.x)) return State.Full;
        return EquipPlusEvolveConfig.GetEquipPlaceAndEvolveLV(position.y, now.EvolveLV + 1) is { } step && now.StrengthLevel >= step.NeedPlusLV
            ? State.MustEvolve
            : State.Open;
    }

    /// <summary>True for a step that costs an item and is left to the player. In slots above 8 such steps are automatic, too.</summary>
    internal static bool IsManualStep(int place, ItemPlusConfig row) => place <= SuitSlotCount && GetItemCost(row) is not null;

    /// <summary>The level at which automatic strengthening stops, and what all steps up to it cost.</summary>
    internal (int Level, long Copper, int Stones) GetAutomaticGoal(Int2 position)
    {
        var now = GetEquipStrength(position.x, position.y);
        int type = GetEquipStrengthType(position.y), limit = GetEquipLevelMax(type, position.x), level = now.StrengthLevel, stones = 0;
        if (EquipPlusEvolveConfig.GetEquipPlaceAndEvolveLV(position.y, now.EvolveLV + 1) is { } step) limit = Math.Min(limit, step.NeedPlusLV);
        limit = Math.Min(limit, GetRedpointLimit(position));
        long copper = 0;
        for (; level < limit && ItemPlusConfig.GetTypeAndLevel(type, level) is { } row && !IsManualStep(position.y, row); level++)
        {
            copper += row.costCount;
            stones += GetItemCost(row)?.y ?? 0;
        }
        return (level, copper, stones);
    }

    public bool HasEnoughMoney(Int2 position) => GetEquipConfig(position.x, position.y) is { } row
        && UIHelper.GetMoneyCnt(Copper) >= (ulong)row.costCount && (GetItemCost(row) is not { } cost || GetOwnedCount(cost.x) >= cost.y);

    internal const int Copper = (int)Money.Copper, CopperItemId = 2100;
    /// <summary>The item that a step costs besides money, and how many; null for none.</summary>
    internal static Int2? GetItemCost(ItemPlusConfig row) => row.costItemInfo is [var item, var count] ? new(item, count) : null;
    internal static int GetOwnedCount(int item) => Packs.GetItemCountByID(PackType.Item, item, true);

    /// <param name="evolveLevel">0 returns the requirements of the first step with an attribute value of 0.</param>
    public EquipPlusEvolveClass GetEquipPlusEvolve(int place, int evolveLevel)
    {
        if (EquipPlusEvolveConfig.GetEquipPlaceAndEvolveLV(place, Math.Max(evolveLevel, 1)) is not { } row) return new();
        var step = new EquipPlusEvolveClass { EquipType = row.EquipPlace, EvolveLV = row.EvolveLV, NeedPlusLV = row.NeedPlusLV };
        foreach (var (item, count) in row.Costs) (step.CostItemID, step.CostItemCount) = (item, count);
        foreach (var (id, value) in row.Attributes)
        {
            step.AttrType = id;
            if (PlayerPropertyConfig.Get(id) is not { } property) continue;
            double shown = evolveLevel == 0 ? 0 : property.ISPercentage == 1 ? value / 100 : value;
            (step.AttrName, step.Amount, step.Unit) = (property.Name, shown, property.ISPercentage is 1 or 2 ? "%" : "");
            step.AttrValue = Numbers.Text(shown) + step.Unit;
        }
        return step;
    }

    /// <summary>True if the slot can be evolved now.</summary>
    public bool SatisfyEquipAdvance(Int2 position)
    {
        var now = GetEquipStrength(position.x, position.y);
        if (EquipPlusEvolveConfig.GetEquipPlaceAndEvolveLV(position.y, now.EvolveLV + 1) is not { } row || now.StrengthLevel < row.NeedPlusLV)
            return false;
        var step = GetEquipPlusEvolve(position.y, now.EvolveLV + 1);
        return GetOwnedCount(step.CostItemID) >= step.CostItemCount && GetState(position) != State.Full;
    }

    public void SendEquip(int serverPlace, int packType) =>
        GameNetSystem.Instance.SendInfo(new CA301_tagEquipPlus { PackType = (byte)packType, ItemIndex = (ushort)serverPlace });

    public void SendEquipPlusEvolve(int serverPlace) =>
        GameNetSystem.Instance.SendInfo(new CA316_tagCMEquipPlusEvolve { ItemIndex = (ushort)serverPlace });
}
