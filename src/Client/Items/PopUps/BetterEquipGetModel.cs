using System.Collections;

namespace Vexal.UI;

/// <summary>
/// Pieces in the bag that are better than what the hero wears, offered one at a time: the newest first. On beginners a plain piece
/// is put by itself when they let its time run out.
/// </summary>
public partial class BetterEquipGetModel : Model, IBeforePlayerDataInitialize, ISwitchAccount
{
    const int VirtualFind = 4, LastOfSet = 12, Purple = 3;
    const float FlightOfFind = 2;

    static PackModel Packs => PackModel.Instance;
    static KnapsackTimeCDMgr Times => KnapsackTimeCDMgr.Instance;

    /// <summary>A new piece takes the slot that was left last; the first slot comes next.</summary>
    readonly Dictionary<string, ItemModel> betterEquipModels = [];
    /// <summary>Whose time this model counts: what runs off by itself is not put on when it ends.</summary>
    readonly HashSet<string> waiting = [];

    /// <summary>Empty for none.</summary>
    public string currentEquipGuid { get; private set; } = "";
    public event Action? showEquipRefreshEvent;
    /// <summary>Up to this level pieces are put on by themselves, after so many seconds.</summary>
    [Tunable("EquipAutoEquip")] int autoEquipLvLimit { get; set; }
    [Tunable("EquipAutoEquip", 2)] int autoEquipCoolTime { get; set; }

    public override void Init()
    {
        ItemLogicUtility.Instance.GetBetterEquipEvent += OnGetBetterEquip;
        Packs.refrechPackEvent += OnPackageRefresh;
        Packs.refreshItemCountEvent += OnPackageItemRefresh;
        Times.RefresCoolTimeAct += UpdateCoolTime;
        TunableReader.Fill(this);
    }

    public override void UnInit()
    {
        ItemLogicUtility.Instance.GetBetterEquipEvent -= OnGetBetterEquip;
        Packs.refrechPackEvent -= OnPackageRefresh;
        Packs.refreshItemCountEvent -= OnPackageItemRefresh;
        if (KnapsackTimeCDMgr.IsValid()) Times.RefresCoolTimeAct -= UpdateCoolTime;
    }

    public void OnBeforePlayerDataInitialize() { }
    public void OnSwitchAccount() => currentEquipGuid = "";

    public bool TryGetBetterEquip(string guid, out ItemModel? item) => betterEquipModels.TryGetValue(guid, out item);
    public string GetOneEquip() => betterEquipModels.Keys.FirstOrDefault("");
    ItemConfig? Shown => betterEquipModels.GetValueOrDefault(currentEquipGuid)?.config;
    public int GetShowItemQuality() => Shown?.ItemColor ?? 0;
    public int GetShowEquipPlace() => Shown?.EquipPlace ?? 0;

    public void OnGetBetterEquip(string guid)
    {
        if (Packs.GetItemByGuid(guid) is not { config: { } row } item) return;
        RemoveLowGradeItemByEquipPlace(new(row.LV, row.EquipPlace), item.score, guid);
        betterEquipModels[guid] = item;
        if (guid != currentEquipGuid) Offer(guid);
    }

    /// <summary>A find that is still flying to the hero must reach him first.</summary>
    void Offer(string guid)
    {
        if (Packs.GetItemByGuid(guid)?.GetUseDataFirstValue(ItemUseDataKey.source) == VirtualFind) VexalGame.Instance.StartRoutine(Co_DelayRefreshBetterEquip(guid));
        else Show(guid);
    }

    IEnumerator Co_DelayRefreshBetterEquip(string guid)
    {
        yield return Waits.Seconds(FlightOfFind);
        Show(betterEquipModels.ContainsKey(guid) ? guid : GetOneEquip());
    }

    void Show(string guid)
    {
        if (guid == currentEquipGuid) return;
        currentEquipGuid = guid;
        Signals.RaiseEach(showEquipRefreshEvent);
    }

    /// <summary>The player has worn it, looked at it, or does not want it.</summary>
    public void ReportConfirmBetterEquip(string guid)
    {
        Forget(guid);
        Show(GetOneEquip());
    }

    void Forget(string guid)
    {
        betterEquipModels.Remove(guid);
        if (waiting.Remove(guid)) Times.UnRegister(guid);
    }

    void OnPackageRefresh(PackType packType)
    {
        foreach (var guid in betterEquipModels.Keys.Reverse().ToArray()) if (Packs.GetItemByGuid(guid)?.packType != PackType.Item) Forget(guid);
        if (betterEquipModels.ContainsKey(currentEquipGuid) || GetOneEquip() == currentEquipGuid) return;
        if (GetOneEquip() is { Length: > 0 } next) Offer(next); else Show("");
    }

    void OnPackageItemRefresh(PackType packType, int index, int itemId)
    {
        if (packType == PackType.Equip)
        {
            if (Packs.GetItemByIndex(packType, index) is { config: { } row } worn) RemoveLowGradeItemByEquipPlace(new(row.LV, row.EquipPlace), worn.score);
        }
        else if (Packs.GetItemByIndex(packType, index) is null) OnPackageRefresh(packType);
    }

    /// <summary>What would be no gain any more. Each set of equipment has places of its own.</summary>
    void RemoveLowGradeItemByEquipPlace(Int2 place, int score, string except = "")
    {
        foreach (var (guid, item) in betterEquipModels.Reverse().ToArray())
            if (guid != except && item.config is { } row && new Int2(row.LV, row.EquipPlace) == place && item.score <= score) Forget(guid);
    }

    public bool CheckIsAutoEquip(ItemModel? item) =>
        item?.config is { EquipPlace: <= LastOfSet, ItemColor: < Purple } && PlayerDatas.Instance.baseData.LV <= autoEquipLvLimit;

    /// <summary>The player sees the piece: from now on he has so long to say no.</summary>
    public void BeginAutoEquip(ItemModel item)
    {
        if (Times.GetItemCoolById(item.guid) is not null || !CheckIsAutoEquip(item)) return;
        waiting.Add(item.guid);
        Times.Register(item.guid, (int)item.itemId, autoEquipCoolTime);
    }

    /// <summary>Seconds until it is put on; 0 when that will not happen.</summary>
    public double GetAutoEquipTime(string guid) => waiting.Contains(guid) ? Times.GetItemCoolById(guid)?.GetRemainTime() ?? 0 : 0;

    void UpdateCoolTime(string guid)
    {
        if (!waiting.Contains(guid) || !betterEquipModels.ContainsKey(guid) || GetAutoEquipTime(guid) > 0) return;
        DebugEx.Log("UpdateCoolTime:" + betterEquipModels[guid].itemId);
        if (!ItemLogicUtility.Instance.IsOverdue(guid)) ItemOperateUtility.Instance.PutOnItem(guid);
        ReportConfirmBetterEquip(guid);
    }

    /// <summary>Some dungeons leave no time to read.</summary>
    public bool ShowBetterEquipAble() => ItemPrompts.AreAllowedHere;
}
