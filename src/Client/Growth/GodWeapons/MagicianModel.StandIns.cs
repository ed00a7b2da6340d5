namespace Vexal.UI;

/// <summary>The god weapons and how far they have come.</summary>
[StandIn("god weapons")]
public partial class MagicianModel : Model
{
    public bool IsGodWeaponMaxLevelByItem(int _itemId) => false;
}
