using Vexal.UI;

/// <summary>Wings, guards and jades that the hero wears.</summary>
public partial class SpiritWeaponModel : Model
{
    /// <summary>Slot of the wings in the equipment pack.</summary>
    public const int WING_EQUIPINDEX = 0;
    const string AutoEquipKey = "HasAutoEquipWing_";

    /// <summary>True if the hero's first wings were already put on automatically.</summary>
    public static bool hasAutoEquipWing
    {
        get => LocalSave.GetBool(AutoEquipKey + PlayerDatas.Instance.baseData.PlayerID);
        set => LocalSave.SetBool(AutoEquipKey + PlayerDatas.Instance.baseData.PlayerID, value);
    }

    /// <summary>Guid of the equipped item in the slot; empty for none.</summary>
    public string GetSpiritWeapon(int equipType) => EquipPlaceMapConfig.TryGetServerPlace(0, equipType, out int place)
        ? PackModel.Instance.GetItemByIndex(PackType.Equip, place)?.guid ?? "" : "";
}
