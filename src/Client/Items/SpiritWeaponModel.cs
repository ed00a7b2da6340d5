using Vexal.UI;

/// <summary>Wings, guards and jades that the hero wears.</summary>
public partial class SpiritWeaponModel : Model
{
    /// <summary>Where the wings lie in the equipment pack.</summary>
    public const int WING_EQUIPINDEX = 0;
    const string FirstWings = "HasAutoEquipWing_";

    /// <summary>The hero's first wings were put on without asking.</summary>
    public static bool hasAutoEquipWing
    {
        get => LocalSave.GetBool(FirstWings + PlayerDatas.Instance.baseData.PlayerID);
        set => LocalSave.SetBool(FirstWings + PlayerDatas.Instance.baseData.PlayerID, value);
    }

    /// <summary>The piece that is worn in the place; empty for none.</summary>
    public string GetSpiritWeapon(int equipType) => EquipPlaceMapConfig.TryGetServerPlace(0, equipType, out int place)
        ? PackModel.Instance.GetItemByIndex(PackType.Equip, place)?.guid ?? "" : "";
}
