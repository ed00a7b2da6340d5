namespace Vexal.UI;

/// <summary>After the hero's realm has risen, offers equipment in the bag that he can wear now, one piece at a time.</summary>
public partial class RealmBetterEquipModel : Model, IBeforePlayerDataInitialize, ISwitchAccount, IPlayerLoginOk
{
    /// <summary>Key under which the device saves the last known realm.</summary>
    const string RealmRecordKey = "RealmRecord";

    static PackModel Packs => PackModel.Instance;
    static int Realm => PlayerDatas.Instance.baseData.realmLevel;

    readonly Dictionary<string, ItemModel> betterEquipModels = [];
    public string currentEquipGuid { get; private set; } = "";
    public event Action? showEquipRefreshEvent;

    public override void Init()
    {
        Packs.refrechPackEvent += OnPackageRefresh;
        Packs.refreshItemCountEvent += OnPackageItemRefresh;
    }

    public override void UnInit()
    {
        Packs.refrechPackEvent -= OnPackageRefresh;
        Packs.refreshItemCountEvent -= OnPackageItemRefresh;
    }

    public void OnBeforePlayerDataInitialize()
    {
        PlayerDatas.Instance.playerDataRefreshEvent -= RefreshRealm;
        betterEquipModels.Clear();
        currentEquipGuid = "";
    }

    public void OnPlayerLoginOk()
    {
        LocalSave.SetInt(RealmRecordKey, Realm);
        PlayerDatas.Instance.playerDataRefreshEvent -= RefreshRealm;
        PlayerDatas.Instance.playerDataRefreshEvent += RefreshRealm;
    }

    public void OnSwitchAccount() => currentEquipGuid = "";

    void RefreshRealm(PlayerDataType type)
    {
        if (type != PlayerDataType.RealmLevel || LocalSave.GetInt(RealmRecordKey) == Realm || NewBieCenter.Instance.inGuiding) return;
        LocalSave.SetInt(RealmRecordKey, Realm);
        betterEquipModels.Clear();
        currentEquipGuid = "";
        foreach (var item in ItemLogicUtility.Instance.CheckBetterEquipByRealm().Values) betterEquipModels[currentEquipGuid = item.guid] = item;
        Signals.RaiseEach(showEquipRefreshEvent);
    }

    public bool TryGetBetterEquip(string guid, out ItemModel? item) => betterEquipModels.TryGetValue(guid, out item);
    public string GetOneEquip() => betterEquipModels.Keys.FirstOrDefault("");

    public void ReportConfirmBetterEquip(string guid)
    {
        betterEquipModels.Remove(guid);
        ShowNext();
    }

    void ShowNext()
    {
        var next = GetOneEquip();
        if (next == currentEquipGuid) return;
        currentEquipGuid = next;
        Signals.RaiseEach(showEquipRefreshEvent);
    }

    void OnPackageRefresh(PackType packType)
    {
        if (packType != PackType.Item) return;
        int before = betterEquipModels.Count;
        foreach (var guid in betterEquipModels.Keys.ToArray()) if (Packs.GetItemByGuid(guid)?.packType != PackType.Item)
            betterEquipModels.Remove(guid);
        // The visible offer stays until its piece is gone.
        if (before != betterEquipModels.Count && !betterEquipModels.ContainsKey(currentEquipGuid)) ShowNext();
    }

    void OnPackageItemRefresh(PackType packType, int index, int itemId)
    {
        if (packType is not (PackType.Item or PackType.Equip)) return;
        if (packType == PackType.Equip && Packs.GetItemByIndex(packType, index) is { } equipped)
            RemoveLowGradeItemByEquipPlace(EquipSet.ServerPlaceToClientPlace(index), equipped.score);
        OnPackageRefresh(PackType.Item);
        if (!betterEquipModels.ContainsKey(currentEquipGuid)) ShowNext();
    }

    void RemoveLowGradeItemByEquipPlace(Int2 place, int score)
    {
        foreach (var (guid, item) in betterEquipModels.ToArray())
            if (item.config is { } row && new Int2(row.LV, row.EquipPlace) == place && item.score <= score) betterEquipModels.Remove(guid);
    }
}

/// <summary>Notice that offers equipment after a realm rise.</summary>
public class RealmBetterEquipBehaviour : ItemPushPanel
{
    UIRect m_ContainerBetterEquip;
    ItemCell m_EquipBehaviour;
    Label m_EquipName;
    PressButton m_Puton, m_BetterEquipDetail, m_Close;

    static RealmBetterEquipModel Model => GetModel<RealmBetterEquipModel>();
    static ItemModel? ShownItem => Model.TryGetBetterEquip(Model.currentEquipGuid, out var item) ? item : null;

    public override int Priority => 3;
    protected override UIRect? Body => m_ContainerBetterEquip;
    internal override object Content => Model.currentEquipGuid;
    protected override bool HasItem => Model.currentEquipGuid != "" && GetModel<BetterEquipGetModel>().ShowBetterEquipAble();
    protected override (PressButton?, Action)[] Buttons =>
        [(m_Puton, PutOnBetterEquip), (m_BetterEquipDetail, ShowBetterEquipDetails), (m_Close, CloseBetterEquip)];

    protected override void SetSubscribed(Action onChanged, bool subscribe)
    {
        if (subscribe) Model.showEquipRefreshEvent += onChanged; else Model.showEquipRefreshEvent -= onChanged;
    }

    protected override void Show() => ShowBetterEquip();

    public void ShowBetterEquip()
    {
        m_ContainerBetterEquip.SetActive(ShownItem is not null);
        if (ShownItem is not { } item) return;
        if (m_EquipBehaviour.IfAlive()?.button.IfAlive() is { } cell) cell.Enabled = false;
        ShowItemCell(item, m_EquipBehaviour, m_EquipName);
    }

    static void PutOnBetterEquip()
    {
        ItemOperateUtility.Instance.PutOnItem(Model.currentEquipGuid);
        CloseBetterEquip();
    }

    static void ShowBetterEquipDetails() { if (ShownItem is { } item) ItemTipUtility.Show(item.guid, false); }
    static void CloseBetterEquip() => Model.ReportConfirmBetterEquip(Model.currentEquipGuid);
}
