using Vexal.UI;

/// <summary>One slot of a set, with the guid of the piece in it.</summary>
public class EquipSlot(Int2 equipPosition)
{
    /// <summary>Equipment level and slot.</summary>
    public readonly Int2 equipPosition = equipPosition;
    /// <summary>Guid of the piece; empty for none.</summary>
    public readonly LogicString equip = new();

    public int GetUnLockRealmLevel() => EquipControlConfig.Get(equipPosition.x, equipPosition.y)?.realm ?? 1;
    public bool unLocked => PlayerDatas.Instance.baseData.realmLevel >= GetUnLockRealmLevel();
}

/// <summary>The twelve slots of one equipment level. The hero wears all sets at once; other players see one of them.</summary>
public partial class EquipSet
{
    public const int SlotCount = 12;
    public static readonly int[] StarTiers = [0, 3, 6, 9];

    readonly Dictionary<int, EquipSlot> equipSlots = [];
    public readonly int level, realm;
    public readonly LogicBool selected = new();
    public readonly Redpoint redpoint, SuiteBtnRedpoint;
    /// <summary>Number of stars → red point of the suit bonus for that many stars.</summary>
    public readonly Dictionary<int, Redpoint> suitRepoints = [];

    public EquipSet(int level, int realm)
    {
        (this.level, this.realm) = (level, realm);
        for (int place = 1; place <= SlotCount; place++) equipSlots[place] = new(new(level, place));
        redpoint = new(MainRedDot.RedPoint_BagFuncKey, 200100 + level);
        SuiteBtnRedpoint = new(redpoint.id, 6560 + level);
        foreach (int star in StarTiers) suitRepoints[star] = new(SuiteBtnRedpoint.id, 20010000 + level * 100 + star);
    }

    public bool unLocked => PlayerDatas.Instance.baseData.realmLevel >= realm;
    public bool IsSlotUnLocked(int place) => GetEquipSlot(place)?.unLocked == true;
    [PublicApi] public int GetSlotUnLockRealmLevel(int place) => GetEquipSlot(place)?.GetUnLockRealmLevel() ?? 0;
    public EquipSlot? GetEquipSlot(int place) => equipSlots.GetValueOrDefault(place);
    public string GetEquip(int place) => GetEquipSlot(place)?.equip.value ?? "";
    public void UpdateEquipSlot(int place, string guid) { if (GetEquipSlot(place) is { } slot) slot.equip.value = guid; }

    /// <summary>1 if a piece with this score is better than the one worn in the slot, -1 if it is worse.</summary>
    public int CompareToCurrent(int place, int score) => GetEquipSlot(place) is not { } slot ? 0
        : PackModel.Instance.GetItemByGuid(slot.equip.value) is { } worn ? score.CompareTo(worn.score) : 1;

    public EquipModel.EquipAppearance GetAppearance() => new()
    {
        job = PlayerDatas.Instance.baseData.Job,
        clothes = GetWornItem(RoleEquipType.Clothes), weapon = GetWornItem(RoleEquipType.Weapon), secondary = GetWornItem(RoleEquipType.Weapon2),
    };

    int GetWornItem(RoleEquipType place) => (int)(PackModel.Instance.GetItemByGuid(GetEquip((int)place))?.itemId ?? 0);
    public int fightPower => EquipFightPower.Instance.CalculatePower(level);

    /// <param name="position">Equipment level and slot.</param>
    public static int ClientPlaceToServerPlace(Int2 position) => EquipPlaceMapConfig.GetServerPlace(position.x, position.y);
    /// <summary>Equipment level and slot; (0, 0) if there is none.</summary>
    public static Int2 ServerPlaceToClientPlace(int serverPlace) =>
        EquipPlaceMapConfig.Get(serverPlace) is { } row ? new(row.LV, row.EquipPlace) : default;
}
