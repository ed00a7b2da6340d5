namespace Vexal.UI;

/// <summary>The god weapons and how far they have come.</summary>
[StandIn("Growth/GodWeapons")]
public partial class MagicianModel : Model
{
    [StandIn("Growth/GodWeapons")] public void UpdateGodWeaponInfo(HA31D_tagMCGodWeaponLVList record) { }

    public bool IsGodWeaponMaxLevelByItem(int _itemId) => false;
}
