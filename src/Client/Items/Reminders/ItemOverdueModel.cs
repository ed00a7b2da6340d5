using System.Collections;
using Vexal.UI;

/// <summary>
/// Notifies the player about expired guards and VIP cards, and knows the prices to renew them. Guards that are renewed to the same item form a
/// group; there is no notice while one of the group is still valid.
/// </summary>
public partial class ItemOverdueModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk, ISwitchAccount
{
    /// <summary>An expired item. VIP cards aren't in a pack: their slot is -1 and their guid is empty.</summary>
    public record struct OverdueItem(int itemId, int index, string guid);

    const int SecondsAfterLogin = 5, GuardPlace = 14;
    static readonly PackType[] searchedPacks = [PackType.Item, PackType.Equip, PackType.Warehouse];

    static PackModel Packs => PackModel.Instance;

    public int VipExperirnceID => 985;
    public int VipCardID => 978;

    /// <summary>By item id: the item that it is renewed to, and the price in each currency.</summary>
    [Tunable("ItemTimeOut")] Dictionary<int, List<int>> itemOverdueDict { get; set; } = [];
    [Tunable("GuardianOverDueImg")] public Dictionary<int, string> guardOverdueIconDict { get; private set; } = [];

    /// <summary>Raised when the trial weapon of the first-purchase offer has expired.</summary>
    public static event Action? FirstGoldWPOver;
    public event Action? showItemRefreshEvent;
    public OverdueItem currentShowItem { get; private set; }

    /// <summary>By guid, or by item id for cards, which have no guid.</summary>
    readonly Dictionary<string, OverdueItem> itemStack = [];
    readonly List<string> itemGuids = [];
    bool isdelay = true;
    float time;

    public override void Init()
    {
        TunableReader.Fill(this);
        SysNotifyMgr.Instance.sysNotifyEvent += GetSysNotify;
    }

    public override void UnInit() { if (SysNotifyMgr.IsValid()) SysNotifyMgr.Instance.sysNotifyEvent -= GetSysNotify; }

    public void OnBeforePlayerDataInitialize()
    {
        isdelay = true;
        GlobalTimeEvent.Instance.secondEvent -= UpdateSecond;
        Packs.refreshItemCountEvent -= UpdateItemCount;
        itemStack.Clear();
        itemGuids.Clear();
        currentShowItem = default;
    }

    public void OnPlayerLoginOk()
    {
        time = 0;
        Packs.refreshItemCountEvent -= UpdateItemCount;
        Packs.refreshItemCountEvent += UpdateItemCount;
        GlobalTimeEvent.Instance.secondEvent -= UpdateSecond;
        GlobalTimeEvent.Instance.secondEvent += UpdateSecond;
    }

    public void OnSwitchAccount() { }

    void UpdateSecond()
    {
        if (!isdelay || ++time < SecondsAfterLogin) return;
        (isdelay, time) = (false, 0);
        GetOverdueGuard();
    }

    /// <summary>All guards that are renewed to the same item, the best first.</summary>
    List<ItemModel> FindGroup(int renewed) =>
    [
        .. from options in itemOverdueDict where options.Value is [var goal, ..] && goal == renewed orderby options.Key descending
           from pack in searchedPacks from item in Packs.GetItemsById(pack, options.Key, true) ?? [] select item,
    ];

    static bool AreAllExpired(List<ItemModel> guards) => guards.TrueForAll(static guard => ItemLogicUtility.Instance.IsOverdue(guard.guid));

    void GetOverdueGuard()
    {
        foreach (int group in itemOverdueDict.Values.Where(static options => options.Count > 0).Select(static options => options[0]).Distinct())
        {
            var guards = FindGroup(group);
            if (AreAllExpired(guards) && guards.Find(static guard => guard.packType == PackType.Item) is { } expired)
                OnGetOverdueItem((int)expired.itemId, expired.guid, expired.gridIndex);
        }
    }

    void GetSysNotify(string sysID, List<object?> args)
    {
        Signals.RaiseEach(showItemRefreshEvent);
        if (sysID is "Guardian_Timeout" or "VipTiyan_Timeout" or "Vip_Timeout" or "FirstGoldWPOver")
            VexalGame.Instance.StartRoutine(HandleNotice(sysID, [.. args]));
    }

    /// <summary>Waits a second, because the pack records arrive after the notice.</summary>
    IEnumerator HandleNotice(string sysID, List<object?> args)
    {
        yield return Waits.Seconds(1);
        if (sysID == "Guardian_Timeout" && args.Count >= 2 && Numbers.TryRead($"{args[1]}", out int grid)) AddExpiredGuard(grid);
        if (sysID == "VipTiyan_Timeout") OnGetOverdueItem(VipExperirnceID, "", -1);
        if (sysID == "Vip_Timeout") OnGetOverdueItem(VipCardID, "", -1);
        if (sysID == "FirstGoldWPOver") Signals.RaiseEach(FirstGoldWPOver);
    }

    void AddExpiredGuard(int grid)
    {
        if (Packs.GetItemByIndex(PackType.Item, grid) is not { } expired || GetRenewallist((int)expired.itemId) is not [var group, ..]) return;
        var guards = FindGroup(group);
        if (AreAllExpired(guards) && guards is [var best, ..])
            OnGetOverdueItem((int)best.itemId, best.guid, best.gridIndex);
    }

    static string GetKey(int itemId, string guid) => guid == "" ? $"{itemId}" : guid;

    void OnGetOverdueItem(int itemId, string guid, int index)
    {
        var key = GetKey(itemId, guid);
        if (!itemGuids.Contains(key)) itemGuids.Add(key);
        itemStack[key] = new(itemId, index, guid);
        RefreshCurrrentShowUseItem();
    }

    void RefreshCurrrentShowUseItem()
    {
        currentShowItem = itemGuids.Count > 0 ? itemStack[itemGuids[^1]] : default;
        Signals.RaiseEach(showItemRefreshEvent);
    }

    /// <summary>Key of an item. An empty guid means the card in the current notice.</summary>
    string ResolveKey(string guid) => guid == "" && currentShowItem.guid == "" ? GetKey(currentShowItem.itemId, "") : guid;

    /// <summary>Closes the notice.</summary>
    public void ReportConfirmUseItem(string guid) => CloseNotice(ResolveKey(guid));
    public void ReportConfirmUseItem(OverdueItem item) => CloseNotice(GetKey(item.itemId, item.guid));

    void CloseNotice(string key)
    {
        if (!itemGuids.Remove(key)) return;
        itemStack.Remove(key);
        RefreshCurrrentShowUseItem();
    }

    /// <summary>Removes notices about guards that are no longer in the bag.</summary>
    void UpdateItemCount(PackType packType, int index, int itemId)
    {
        if (packType is not (PackType.Item or PackType.Warehouse) || ItemConfig.Get(itemId)?.EquipPlace != GuardPlace) return;
        if (itemGuids.RemoveAll(key => itemStack[key].guid != "" && Packs.GetItemByGuid(key)?.packType != PackType.Item) == 0) return;
        foreach (var key in itemStack.Keys.Except(itemGuids).ToArray()) itemStack.Remove(key);
        RefreshCurrrentShowUseItem();
    }

    [PublicApi] public bool TryGetItem(string guid, out OverdueItem item) => itemStack.TryGetValue(ResolveKey(guid), out item);
    public bool ShowUseItemAble() => ItemPrompts.AreAllowedHere;
    public void SendRenewalQuest(int index, int moneyType) =>
        GameNetSystem.Instance.SendInfo(new CA307_tagCMItemRenew { ItemIndex = (byte)index, MoneyType = (byte)moneyType });
    public bool IsMoneyEnough(int moneyType, ulong needMoney) => UIHelper.GetMoneyCnt(moneyType) >= needMoney;
    public List<int>? GetRenewallist(int itemId) => itemOverdueDict.GetValueOrDefault(itemId);
    public bool CanRenewal(int itemId) => itemOverdueDict.ContainsKey(itemId);
    public string GetGuardOverdueIcon(int itemId) => guardOverdueIconDict.GetValueOrDefault(itemId, "");
}
