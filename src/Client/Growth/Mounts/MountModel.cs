using Vexal.UI;

/// <summary>Kinds of mount items: food, unlock items and attribute stones.</summary>
public enum HorseEnum { HorseDan, HorseDebris, HorseStone }

/// <summary>
/// The hero's mounts. All share one level, which rises by feeding. Each unlocked mount also gives permanent attributes. The mount in use is an
/// item in the hero's mount slot.
/// </summary>
public partial class MountModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    internal const int RidingFuncId = FuncIds.Mounts;
    const int MountEquipPlace = 19;

    static PackModel Packs => PackModel.Instance;

    public int HorseLV { get; private set; } = 1;
    /// <summary>Food items used since the last level.</summary>
    public int HorseEatCount { get; private set; }
    /// <summary>Unlocked mounts as bits.</summary>
    public uint SkinPlusState { get; private set; }
    public bool HorseRidingBool { get; set; }
    bool IsOk, MountHA301MorePack;

    /// <summary>Mount id → its bit. Unlock item id → the same bit.</summary>
    public readonly Dictionary<int, int> mountSkin = [], unLockSkinItems = [];
    /// <summary>Bit → 1 if the mount is unlocked, 0 if not.</summary>
    public readonly OrderedDictionary<int, int> MountSkinActive = [];
    /// <summary>Mount of each mount level.</summary>
    public List<int> RankHorseIDList { get; private set; } = [];
    /// <summary>Mounts unlocked by the last server update.</summary>
    public List<int> newMounts { get; private set; } = [];

    public event Action? onHorseInfoUpdate, onHorseLVUP, onMountSkinActive, HorseExpItemRefresh;
    public static event Action? Event_MountAlteration, PlayerLoginOKData;
    public static event Action<HA339_tagMCAttrFruitEatCntList>? Event_MountHA339U;

    /// <summary>The mount in use, or 0 for none. It stays set while the hero isn't riding.</summary>
    public int HorseIDNow => Packs.GetItemByIndex(PackType.Equip, EquipPlaceMapConfig.GetServerPlace(0, MountEquipPlace)) is { } worn
        ? HorseConfig.GetByItem((int)worn.itemId) : 0;
    public string _HorseIDNow => HorseIDNow is > 0 and var now ? $"{now}" : "";

    public override void Init()
    {
        TunableReader.Fill(this);
        RankHorseIDList = [.. HorseLVUpConfig.GetValues().Select(static step => step.HorseID)];
        if (StoreConfig.GetStoreCfg(horseUpItemId, 1, 1) is { } storeRow) horseUpItemCost = storeRow.MoneyNumber;
        foreach (var skin in HorseSkinPlusConfig.GetValues()) (mountSkin[skin.HorseID], MountSkinActive[skin.ID]) = (skin.ID, 0);
        foreach (var mount in HorseConfig.GetValues())
            if (mountSkin.TryGetValue(mount.HorseID, out int skin)) unLockSkinItems[mount.UnlockItemID] = skin;
        LoadSkills();
        CreateRedPoints();
        Packs.refreshItemCountEvent += OnItemChanged;
        FuncOpen.Instance.OnFuncStateChangeEvent += OnFunctionStateChanged;
    }

    public override void UnInit()
    {
        Packs.refreshItemCountEvent -= OnItemChanged;
        FuncOpen.Instance.OnFuncStateChangeEvent -= OnFunctionStateChanged;
    }

    public void OnBeforePlayerDataInitialize()
    {
        IsOk = hasSendAutoActive = HorseRidingBool = MountHA301MorePack = false;
        (HorseLV, HorseEatCount, SkinPlusState) = (1, 0, 0);
        _DicHorse.Clear();
        _DicMountItem.Clear();
        HorseAllAttr.Clear();
        foreach (int skin in MountSkinActive.Keys.ToArray()) MountSkinActive[skin] = 0;
    }

    public void OnPlayerLoginOk()
    {
        IsOk = true;
        DTC0428_tagPlayerRideHorse.SendRiding();
        RefreshRedPoints();
        if (HorseIDNow > 0) Signals.RaiseEach(Event_MountAlteration);
        TryAutoActive();
        Signals.RaiseEach(PlayerLoginOKData);
    }

    void OnItemChanged(PackType pack, int index, int itemId)
    {
        if (pack == PackType.Equip && IsOk && index == EquipPlaceMapConfig.GetServerPlace(0, MountEquipPlace) && HorseIDNow > 0)
            Signals.RaiseEach(Event_MountAlteration);
        if (pack != PackType.Item) return;
        if (itemId == horseUpItemId)
        {
            RefreshFeedPoint();
            Signals.RaiseEach(HorseExpItemRefresh);
        }
        if (unLockSkinItems.ContainsKey(itemId)) RefreshSkinPoints();
        if (_DicMountItem.ContainsKey(itemId)) RefreshStonePoint();
        if (HorseConfig.Get(autoActiveHorseId)?.UnlockItemID == itemId) TryAutoActive();
    }

    void OnFunctionStateChanged(int function)
    {
        if (function != RidingFuncId) return;
        RefreshRedPoints();
        TryAutoActive();
    }

    public void MountHA301(HA301_tagTrainHorseData record)
    {
        bool levelUp = MountHA301MorePack && HorseLV < record.LV;
        uint newBits = MountHA301MorePack ? record.SkinPlusState & ~SkinPlusState : 0;
        (HorseLV, HorseEatCount, SkinPlusState) = (record.LV, (int)record.EatItemCount, record.SkinPlusState);
        MountHA301MorePack = true;
        RefreshActive();
        UpdateAttributes();
        RefreshRedPoints();
        Signals.RaiseEach(onHorseInfoUpdate);
        if (levelUp) Signals.RaiseEach(onHorseLVUP);
        newMounts = [.. mountSkin.Where(one => (newBits & 1u << one.Value) != 0).Select(static one => one.Key)];
        if (newMounts.Count > 0) Signals.RaiseEach(onMountSkinActive);
    }

    void RefreshActive()
    {
        _DicHorse.Clear();
        foreach (var (mount, skin) in mountSkin)
        {
            MountSkinActive[skin] = isMountSkinActiveByID(skin) ? 1 : 0;
            if (isMountSkinActiveByID(skin)) _DicHorse[mount] = new() { Lv = Math.Max(1, HorseConfig.Get(mount)?.InitLV ?? 1) };
        }
    }

    public bool isMountSkinActiveByID(int ID) => (SkinPlusState & 1u << ID) != 0;
    public bool isMountSkinActive(int horseID) => mountSkin.TryGetValue(horseID, out int skin) && isMountSkinActiveByID(skin);

    /// <summary>Requests a mount for use. Type 1 is the mount of a mount level, type 2 an unlocked mount by its bit.</summary>
    public void AppearanceSwitch(int lvID, int ChooseType) =>
        GameNetSystem.Instance.SendInfo(new CA502_tagPlayerChooseHorse { ChooseType = (byte)ChooseType, LVID = (byte)lvID });

    /// <summary>Requests unlocking the mount with this bit.</summary>
    public void SendUnlock(int skin) => GameNetSystem.Instance.SendInfo(new CA501_tagPlayerActivateHorse { HorseID = (uint)skin });

    /// <param name="IsAutoBuy">Whether missing food is bought with diamonds.</param>
    public void MountDanUse(int Number, bool IsAutoBuy) =>
        GameNetSystem.Instance.SendInfo(new CA527_tagCMHorseUp { UseItemCnt = (ushort)Number, IsAutoBuy = (byte)(IsAutoBuy ? 1 : 0) });

    /// <summary>The first mount is unlocked automatically as soon as the pack holds its unlock item.</summary>
    [Tunable("AutoActivePetHorse", 2)] public int autoActiveHorseId { get; private set; }
    bool hasSendAutoActive;

    void TryAutoActive()
    {
        if (!IsOk || hasSendAutoActive || !FuncOpen.Instance.IsFuncOpen(RidingFuncId) || isMountSkinActive(autoActiveHorseId)) return;
        if (!mountSkin.TryGetValue(autoActiveHorseId, out int skin) || HorseConfig.Get(autoActiveHorseId) is not { } mount) return;
        if (Packs.GetItemCountByID(PackType.Item, mount.UnlockItemID) < mount.UnlockItemCnt) return;
        hasSendAutoActive = true;
        SendUnlock(skin);
    }
}
