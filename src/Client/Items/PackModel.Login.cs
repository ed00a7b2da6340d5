using System.Text.RegularExpressions;
using Vexal.UI;

// Initialisation of the packs, and what happens at login.
public partial class PackModel
{
    const string MoneyNoticeKey = "GetMoney";
    const int MoneyEffect = 1158, CoinType = 2;

    [GeneratedRegex("[0-9]+")] private static partial Regex Digits { get; }

    /// <summary>By item id, a text that the item's cell shows instead of its count.</summary>
    [Tunable("ItemCountShow")] public Dictionary<int, string> textCountShow { get; private set; } = [];

    /// <summary>By slot and job, the item whose details say where equipment for this slot can be found.</summary>
    readonly Dictionary<int, Dictionary<int, int>> spiritWeaponPathIds = [];

    [Tunable("WingYuPeiHQTJ", 3)] void ReadSpiritWeaponWays(string cell)
    {
        spiritWeaponPathIds.Clear();
        foreach (var group in cell.Split('|', StringSplitOptions.RemoveEmptyEntries))
        {
            if (Digits.Matches(group) is not { Count: >= 3 } numbers) continue;
            int place = int.Parse(numbers[0].ValueSpan);
            if (!spiritWeaponPathIds.TryGetValue(place, out var jobs)) spiritWeaponPathIds[place] = jobs = [];
            jobs[int.Parse(numbers[1].ValueSpan)] = int.Parse(numbers[2].ValueSpan);
        }
    }

    readonly Redpoint redpointSTAR = new(MainRedDot.RedPoint_BagFuncKey, 102011002);

    /// <summary>Slots whose equipment the player has looked at, saved on the device.</summary>
    public int[]? LocalSavePlaceArray { get; private set; }
    public string RoleEquipLocalSave { get; private set; } = "";
    public static string StrengthAttrShift_RecordKey { get; private set; } = "";

    public AlchemyModel alchemyModel => AlchemyModel.Instance;
    public ItemTipsModel itemTipsModel => ItemTipsModel.Instance;

    public override void Init()
    {
        TunableReader.Fill(this);
        SysNotifyMgr.Instance.sysNotifyEvent += ShowMoneyEffect;
        LoadDungeonElixirs();
        makeDruglist = AttrFruitConfig.GetValues().FindAll(static row => row.FuncID == AlchemyType);
        StageLoad.Instance.onStageLoadFinish += OnStageLoadFinish;
        ReadDecompositionLevels();
    }

    public override void UnInit()
    {
        FuncOpen.Instance.OnFuncStateChangeEvent -= OnFuncStateChangeEvent;
        if (SysNotifyMgr.IsValid()) SysNotifyMgr.Instance.sysNotifyEvent -= ShowMoneyEffect;
        if (StageLoad.IsValid()) StageLoad.Instance.onStageLoadFinish -= OnStageLoadFinish;
    }

    public void OnBeforePlayerDataInitialize()
    {
        LocalSave.DeleteKey(KnapSackWin.LastTabKey);
        cacheMapId = 0;
        playerPackDict.Clear();
        itemGUIDDict.Clear();
        itemsBeforeSorting.Clear();
        itemDayUseCntDict.Clear();
        itemSumUseCntDict.Clear();
        isPlayBetterEquipEffect = false;
        selectDevourlist.Clear();
    }

    /// <summary>After a reconnect the hero's potions still have their cooldown. Another hero's don't.</summary>
    public void OnSwitchAccount()
    {
        readyTimes.Clear();
        isFullBagKnown = false;
        ResetDecomposition();
    }

    public void OnAfterPlayerDataInitialize() { }

    public void OnPlayerLoginOk()
    {
        ItemOperateUtility.Instance.RequestWarehouseData();
        EquipDecomRedCtrl();
        var player = PlayerDatas.Instance.baseData.PlayerID;
        (RoleEquipLocalSave, StrengthAttrShift_RecordKey) = ($"RoleEquipLocalSave{player}", $"{player}StrengthAttrShift");
        LocalSavePlaceArray = LocalSave.GetIntArray(RoleEquipLocalSave);
        FuncOpen.Instance.OnFuncStateChangeEvent -= OnFuncStateChangeEvent;
        FuncOpen.Instance.OnFuncStateChangeEvent += OnFuncStateChangeEvent;
    }

    /// <summary>Plays the effect of coins flying to the money display.</summary>
    void ShowMoneyEffect(string key, List<object?> arguments)
    {
        if (key != MoneyNoticeKey || arguments is not [var kind, ..] || !Numbers.TryRead($"{kind}", out int money) || money != CoinType) return;
        bool inWorld = WindowCenter.Instance.IsOpen("MainInterfaceWin");
        var (place, rotation) = inWorld ? (new Vector3(-100, 0, 0), Vector3.Zero) : (new Vector3(150, 50, 0), new Vector3(180, 180, 0));
        EffectMgr.Instance.PlayUIEffect(MoneyEffect, 2500, WindowCenter.Instance.uiRoot.tipsCanvas.IfAlive()?.At, place, rotation, false);
    }

    /// <summary>Item whose details say where equipment for the slot can be found; 0 for none.</summary>
    public int GetRoleEquipPathId(int equipPlace) =>
        spiritWeaponPathIds.GetValueOrDefault(equipPlace)?.GetValueOrDefault(PlayerDatas.Instance.baseData.Job) ?? 0;

    /// <summary>Guid of equipment in the bag that can be auctioned. Pieces that the hero can't wear are preferred.</summary>
    public string GetAuctionEquip()
    {
        string fallbackGuid = "";
        foreach (var item in GetSinglePack(PackType.Item)?.GetAllItems().Values ?? Enumerable.Empty<ItemModel>())
        {
            if (!item.isAuction || !Rules.IsRealmEquip((int)item.itemId)) continue;
            if (!Rules.IsJobCompatibleItem((int)item.itemId)) return item.guid;
            if (fallbackGuid == "") fallbackGuid = item.guid;
        }
        return fallbackGuid;
    }

    /// <summary>How many of the items are better than what the hero wears.</summary>
    [PublicApi] public int GetBetterEquipCount(List<ItemModel>? list) =>
        list?.Where(item => Rules.IsFightUp((int)item.itemId, item.score) == 1).Sum(static item => item.count) ?? 0;

    public SkillConfig? GetSkillConfig(int itemId) => ItemConfig.Get(itemId) is { } item ? SkillConfig.Get(item.AddSkill1) : null;
}
