using System.Collections;

namespace Vexal.UI;

/// <summary>
/// Offers equipment in the bag that is better than the hero's own, one piece at a time. If a beginner leaves the card of a simple piece unused, the
/// piece is put on automatically.
/// </summary>
public partial class BetterEquipGetModel : Model, IBeforePlayerDataInitialize, ISwitchAccount
{
    const int VirtualDropSource = 4, LastSetSlot = 12, Purple = 3;
    const float DropFlightSeconds = 2;

    static PackModel Packs => PackModel.Instance;

    /// <summary>Pending pieces by guid. The dictionary reuses freed entries, so a new piece can come first.</summary>
    readonly Dictionary<string, ItemModel> betterEquipModels = [];

    /// <summary>Guid of the offered piece; empty for none.</summary>
    public string currentEquipGuid { get; private set; } = "";
    public event Action? showEquipRefreshEvent;
    /// <summary>Highest level for automatic equipping, and its countdown in seconds.</summary>
    [Tunable("EquipAutoEquip")] int autoEquipLvLimit { get; set; }
    [Tunable("EquipAutoEquip", 2)] internal int autoEquipCoolTime { get; private set; }

    public override void Init()
    {
        ItemLogicUtility.Instance.GetBetterEquipEvent += OnGetBetterEquip;
        Packs.refrechPackEvent += OnPackageRefresh;
        Packs.refreshItemCountEvent += OnPackageItemRefresh;
        TunableReader.Fill(this);
    }

    public override void UnInit()
    {
        ItemLogicUtility.Instance.GetBetterEquipEvent -= OnGetBetterEquip;
        Packs.refrechPackEvent -= OnPackageRefresh;
        Packs.refreshItemCountEvent -= OnPackageItemRefresh;
    }

    public void OnBeforePlayerDataInitialize() { }
    public void OnSwitchAccount() => currentEquipGuid = "";

    public bool TryGetBetterEquip(string guid, out ItemModel? item) => betterEquipModels.TryGetValue(guid, out item);
    public string GetOneEquip() => betterEquipModels.Keys.FirstOrDefault("");
    ItemConfig? ShownItem => betterEquipModels.GetValueOrDefault(currentEquipGuid)?.config;
    public int GetShowItemQuality() => ShownItem?.ItemColor ?? 0;
    public int GetShowEquipPlace() => ShownItem?.EquipPlace ?? 0;

    public void OnGetBetterEquip(string guid)
    {
        if (Packs.GetItemByGuid(guid) is not { config: { } row } item) return;
        // When two pieces for a slot arrive together, only the better one is worth a notice.
        if (betterEquipModels.Values.Any(other => IsForSlot(other, new(row.LV, row.EquipPlace)) && other.score > item.score)) return;
        RemoveLowGradeItemByEquipPlace(new(row.LV, row.EquipPlace), item.score, guid);
        betterEquipModels[guid] = item;
        if (guid != currentEquipGuid) ShowWhenArrived(guid);
    }

    /// <summary>Shows the offer. For a dropped item, waits until its flight to the hero has ended.</summary>
    void ShowWhenArrived(string guid)
    {
        if (Packs.GetItemByGuid(guid)?.GetUseDataFirstValue(ItemUseDataKey.source) == VirtualDropSource) VexalGame.Instance.StartRoutine(
            Co_DelayRefreshBetterEquip(guid));
        else Show(guid);
    }

    IEnumerator Co_DelayRefreshBetterEquip(string guid)
    {
        yield return Waits.Seconds(DropFlightSeconds);
        Show(betterEquipModels.ContainsKey(guid) ? guid : GetOneEquip());
    }

    void Show(string guid)
    {
        if (guid == currentEquipGuid) return;
        currentEquipGuid = guid;
        Signals.RaiseEach(showEquipRefreshEvent);
    }

    /// <summary>Closes the offer after the player has put the piece on, looked at it or declined.</summary>
    public void ReportConfirmBetterEquip(string guid)
    {
        betterEquipModels.Remove(guid);
        Show(GetOneEquip());
    }

    /// <summary>Removes offers of pieces that have left the bag. After a reconnect, other packs arrive while the bag is still empty.</summary>
    void OnPackageRefresh(PackType packType)
    {
        if (packType != PackType.Item) return;
        foreach (var guid in betterEquipModels.Keys.Reverse().ToArray())
            if (Packs.GetItemByGuid(guid)?.packType != PackType.Item) betterEquipModels.Remove(guid);
        if (betterEquipModels.ContainsKey(currentEquipGuid) || GetOneEquip() == currentEquipGuid) return;
        if (GetOneEquip() is { Length: > 0 } next) ShowWhenArrived(next); else Show("");
    }

    void OnPackageItemRefresh(PackType packType, int index, int itemId)
    {
        if (packType == PackType.Equip)
        {
            if (Packs.GetItemByIndex(packType, index) is { config: { } row } equipped)
                RemoveLowGradeItemByEquipPlace(new(row.LV, row.EquipPlace), equipped.score);
        }
        else if (Packs.GetItemByIndex(packType, index) is null) OnPackageRefresh(packType);
    }

    /// <summary>Removes pieces of the same set and slot that are no improvement any more.</summary>
    void RemoveLowGradeItemByEquipPlace(Int2 place, int score, string except = "")
    {
        foreach (var (guid, item) in betterEquipModels.Reverse().ToArray())
            if (guid != except && IsForSlot(item, place) && item.score <= score) betterEquipModels.Remove(guid);
    }

    static bool IsForSlot(ItemModel item, Int2 place) => item.config is { } row && new Int2(row.LV, row.EquipPlace) == place;

    public bool CheckIsAutoEquip(ItemModel? item) =>
        item?.config is { EquipPlace: <= LastSetSlot, ItemColor: < Purple } && PlayerDatas.Instance.baseData.LV <= autoEquipLvLimit;

    /// <summary>
    /// True if the piece is put on automatically when its card has been visible for <see cref="autoEquipCoolTime"/> seconds. What the player has
    /// taken off stays off.
    /// </summary>
    internal bool IsPutOnAutomatically(ItemModel item) => CheckIsAutoEquip(item) && !Packs.HasTakenOff(item.guid);

    /// <summary>
    /// Puts on the piece on the card, even if the hero has passed <see cref="autoEquipLvLimit"/> during its countdown, and all other simple pieces.
    /// They have waited at least as long, because a new one starts the countdown again. During a reconnect the requests would be lost. The card then
    /// stays for another countdown.
    /// </summary>
    internal void PutOnAutomatically()
    {
        if (GameNetSystem.Instance.netState != GameNetSystem.NetState.Connected) return;
        foreach (var item in betterEquipModels.Values.Where(item => item.guid == currentEquipGuid || IsPutOnAutomatically(item)).ToArray())
        {
            if (!ItemLogicUtility.Instance.IsOverdue(item.guid)) ItemOperateUtility.Instance.PutOnItem(item.guid);
            betterEquipModels.Remove(item.guid);
        }
        Show(GetOneEquip());
    }

    /// <summary>Some dungeons allow no notices.</summary>
    public bool ShowBetterEquipAble() => ItemPrompts.AreAllowedHere;
}
