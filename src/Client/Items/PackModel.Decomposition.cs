using Newtonsoft.Json.Linq;
using Vexal.UI;

// Dismantling equipment. It gives material, and experience that raises the hero's attributes.
public partial class PackModel
{
    /// <summary>Highest quality that is selected for dismantling.</summary>
    public enum EquipColorType { None, White, Blue, Purple, Orange, Red, All = 10 }

    /// <summary>An item that the hero got for dismantled equipment.</summary>
    public class DecomposeGetMatInfo
    {
        public int ItemID, Count, IsSuite;
        public string UserData = "";
    }

    const int DecompositionFunction = FuncIds.EquipDecompose, RelicType = ItemTypes.Relic;
    /// <summary>The settings are one number: the quality + 1, followed by two digits that are always 1.</summary>
    const int OtherSettings = 11, QualitySetting = 100;
    /// <summary>A request counts its items in one byte. So it takes a full bag, and there is one answer with everything that the hero got.</summary>
    internal const int MaxItemsPerRequest = byte.MaxValue;
    const int ResultCellCount = 5;

    public event Action<EquipColorType>? RefreshColorSelectAct;
    public event Action? RefreshEquipDecomNumAct, RefreshDecomAttrAct;

    [Tunable("PetAbsorbType")] List<int> devourPlacelist { get; set; } = [];
    [Tunable("PetAbsorbType", 2)] int devourRedpointLevel { get; set; }
    [Tunable("PetAbsorbType", 3)] int minDevourEquipNum { get; set; }
    [Tunable("EquipDevourCount")] public int minDecomposeNum { get; private set; } = 1;
    [Tunable("EquipDevourCount", 2)] int[] defaultUnSelectlist { get; set; } = [];
    /// <summary>By level, the total attributes that it gives.</summary>
    readonly SortedDictionary<int, Dictionary<int, int>> decomposeAttrDict = [];

    readonly Redpoint redpointEquipDecom = new(MainRedDot.RedPoint_MainPackKey, 10205);
    readonly List<ItemModel> selectDevourlist = [];
    /// <summary>
    /// Guids of the items that the player has selected (true) or deselected himself. They stay so when the bag changes, and after a reconnect.
    /// </summary>
    readonly Dictionary<string, bool> playerChoices = [];
    /// <summary>Items that are selected for dismantling.</summary>
    public IReadOnlyList<ItemModel> Selected => selectDevourlist;
    public EquipColorType colorType { get; private set; } = EquipColorType.Purple;
    public int decomposeLv { get; private set; } = 1;
    public int decomposeExp { get; private set; }
    public int decomposeProgress { get; private set; }
    public int addDecomposeExp { get; private set; }
    /// <summary>True after items were dismantled automatically, until the player has closed the notice about it.</summary>
    public bool isAutoDecompose { get; set; }
    public int recordAutoDecomNum { get; private set; }
    public DecomposeGetMatInfo[]? getItems { get; private set; }

    void ReadDecompositionLevels()
    {
        foreach (var row in EquipDeComposeConfig.GetValues())
            decomposeAttrDict[row.LV] = row.Attributes;
    }

    /// <summary>
    /// Called for another hero. After a reconnect the values stay. Otherwise all the experience that the hero has ever got would seem to be new.
    /// </summary>
    void ResetDecomposition()
    {
        (colorType, decomposeLv, isAutoDecompose) = (EquipColorType.Purple, 1, false);
        (decomposeProgress, decomposeExp) = (0, 0);
    }

    public void SetColorSelect(EquipColorType type)
    {
        colorType = type;
        Signals.RaiseEach(RefreshColorSelectAct, type);
        SendEquipDevourRecordQuest();
        EquipDecomRedCtrl();
    }

    public void SendEquipDevourRecordQuest() =>
        GameNetSystem.Instance.SendInfo(new CA32D_tagCMDecomposeSeting { Seting = (uint)(((int)colorType + 1) * QualitySetting + OtherSettings) });

    /// <summary>The highest quality to dismantle in these settings. The server has none until the player changes them.</summary>
    internal static EquipColorType ReadSelectedQuality(uint settings) =>
        settings == 0 ? EquipColorType.Purple : (EquipColorType)(settings / QualitySetting - 1);

    bool IsDecomposable(ItemConfig row) => devourPlacelist.Contains(row.EquipPlace) && GeneralDefine.equipDecomposeScreen.Contains(row.ItemColor);

    public bool IsCanDevour(ItemModel item) => item.config is { } row && IsDecomposable(row) && (int)colorType >= row.ItemColor
        && PetEatEquipConfig.GetEquipColorAndEquipClass(row.ItemColor, row.LV) is not null && Rules.IsFightUp(row.ID, item.score) != 1
        && !Rules.ReplacesBorrowed(item);

    public bool CheckIsReachDevourCondi(ItemModel item) =>
        item.config?.Type == RelicType ? !defaultUnSelectlist.Contains((int)item.itemId) : IsCanDevour(item);

    /// <summary>Items up to the selected quality; null if no quality is selected.</summary>
    public List<ItemModel>? GetCanDevourModellist()
    {
        var list = FindSelectable();
        Signals.RaiseEach(RefreshEquipDecomNumAct);
        return list;
    }

    List<ItemModel>? FindSelectable() => colorType == EquipColorType.None ? null
        : GetSinglePack(PackType.Item)?.GetAllItems().Values.Where(CheckIsReachDevourCondi).ToList();

    /// <summary>All items that can be dismantled: relics first, then by quality, lowest first.</summary>
    public List<ItemModel>? GetDevourModellist() => GetSinglePack(PackType.Item)?.GetAllItems().Values
        .Where(item => item.config is { } row && (row.Type == RelicType || IsDecomposable(row)))
        .OrderBy(static item => item.config!.Type != RelicType).ThenBy(static item => item.config!.ItemColor).ToList();

    /// <summary>Selects all items up to the selected quality.</summary>
    /// <param name="keepsChoices">Leaves the items as they are that the player has selected or deselected himself.</param>
    public List<ItemModel> GetSelectDevourList(bool keepsChoices = false)
    {
        if (!keepsChoices) playerChoices.Clear();
        selectDevourlist.Clear();
        selectDevourlist.AddRange((GetCanDevourModellist() ?? []).Where(item => playerChoices.GetValueOrDefault(item.guid, true)));
        foreach (var item in GetDevourModellist() ?? [])
            if (playerChoices.GetValueOrDefault(item.guid) && !selectDevourlist.Contains(item)) selectDevourlist.Add(item);
        return selectDevourlist;
    }

    public void RefreshGetNewItem(ItemModel item)
    {
        if (colorType != EquipColorType.None && CheckIsReachDevourCondi(item)) Select(item);
    }

    /// <summary>Updates the selection after the bag has changed. The player's manual changes to other items are kept.</summary>
    public void UpdateSelection(IEnumerable<ItemModel> newItems)
    {
        selectDevourlist.RemoveAll(item => GetItemByGuid(item.guid) != item);
        foreach (var item in newItems) if (!playerChoices.ContainsKey(item.guid)) RefreshGetNewItem(item);
    }

    public void AddSelectDevourModellist(ItemModel item)
    {
        playerChoices[item.guid] = true;
        Select(item);
    }

    void Select(ItemModel item)
    {
        if (!selectDevourlist.Contains(item)) selectDevourlist.Add(item);
        Signals.RaiseEach(RefreshEquipDecomNumAct);
    }

    public void RemoveSelectDevourModellist(ItemModel item)
    {
        playerChoices[item.guid] = false;
        selectDevourlist.Remove(item);
        Signals.RaiseEach(RefreshEquipDecomNumAct);
    }

    [PublicApi] public bool IsReachMinDecomposeNum() => GetCanDevourModellist()?.Count >= minDecomposeNum;

    /// <param name="auto">Dismantles everything up to the selected quality instead of the player's selection.</param>
    /// <returns>False if nothing was sent, e.g. while the bag is being sorted or an answer is pending.</returns>
    public bool SendEquipdevourQuest(bool auto)
    {
        var list = auto ? GetCanDevourModellist() : selectDevourlist;
        if (list is null || list.Count < Math.Max(minDecomposeNum, 1) || !Rules.isPackResetOk || SettingEffectMgr.Instance.isStartDecompose)
            return false;
        if (list.Exists(static item => item.config is not { } row || row.EquipPlace == 0 && row.Type != RelicType)) return false;
        // The server leaves equipment that can be auctioned to the player. If it fills the bag, the server sends it to him by mail.
        int keptCount = auto ? list.Count(static item => item.isAuction) : 0;
        if (keptCount == list.Count && GetEmptyGridCount(PackType.Item) > 0) return false;
        SettingEffectMgr.Instance.isStartDecompose = true;
        (isAutoDecompose, recordAutoDecomNum) = (auto, list.Count - keptCount);
        foreach (var batch in list.Chunk(MaxItemsPerRequest))
            GameNetSystem.Instance.SendInfo(new CA32C_tagCMEquipDecompose
            {
                IndexList = [.. batch.Select(static item => (ushort)item.gridIndex)],
                ItemIDList = [.. batch.Select(static item => item.itemId)],
                IsAuto = (byte)(auto ? 1 : 0),
            });
        return true;
    }

    public void GetServerDecomposeSet(HA31C_tagMCEquipDecomposeInfo report)
    {
        IsMaxDecomLv(report.LV + 1, out int level);
        int exp = (int)report.Exp;
        addDecomposeExp = level < decomposeLv ? 0 : exp - decomposeExp;
        for (int passed = decomposeLv; passed < level; passed++) addDecomposeExp += EquipDeComposeConfig.Get(passed)?.UpNeedExp ?? 0;
        (decomposeLv, decomposeExp, decomposeProgress) = (level, exp, report.DecomposeCnt);
        var data = UIHelper.ServerStringTrim(report.GetItemData);
        getItems = RecordReading.TryParse(data) is JArray received ? RecordReading.ReadLenient<DecomposeGetMatInfo[]>(received) : [];
        if (report.Seting != 0) colorType = ReadSelectedQuality(report.Seting);
        Signals.RaiseEach(RefreshDecomAttrAct);
    }

    /// <param name="realLv">The level, limited to the highest one.</param>
    public bool IsMaxDecomLv(int decomLv, out int realLv)
    {
        int last = decomposeAttrDict.Count > 0 ? decomposeAttrDict.Keys.Last() : decomLv;
        realLv = Math.Min(decomLv, last);
        return decomLv > last;
    }

    public Dictionary<int, int>? GetDecomAttrDictByLv(int decomLv) => decomposeAttrDict.GetValueOrDefault(decomLv);

    /// <summary>The received items for display. A few items get one cell each; otherwise, each type gets one cell with a count.</summary>
    public List<DecomposeGetMatInfo> SetShowMatInfo()
    {
        if (getItems is not { } received) return [];
        if (received.Sum(static one => Math.Max(one.Count, 1)) > ResultCellCount) return [.. received];
        return [.. received.SelectMany(static one => one.Count < 1 ? [one] : Enumerable.Range(0, one.Count).Select(_ =>
            new DecomposeGetMatInfo { ItemID = one.ItemID, Count = 1, IsSuite = one.IsSuite, UserData = one.UserData }))];
    }

    /// <summary>Updates the red dot. It shows when enough items can be dismantled.</summary>
    public void EquipDecomRedCtrl()
    {
        if (!FuncOpen.Instance.IsFuncOpen(DecompositionFunction)) return;
        bool isEnough = PlayerDatas.Instance.baseData.LV >= devourRedpointLevel && GetCanDevourModellist()?.Count >= minDevourEquipNum;
        redpointEquipDecom.IsOn = isEnough;
    }

    void OnFuncStateChangeEvent(int id) { if (id == DecompositionFunction) EquipDecomRedCtrl(); }

    /// <summary>True while the red dot for dismantling is lit.</summary>
    internal bool HasDismantleRedpoint => redpointEquipDecom.state == RedPointState.Simple;
}
