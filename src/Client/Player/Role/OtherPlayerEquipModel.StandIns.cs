namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class OtherPlayerEquipModel : Model
{
    [StandIn("Player/Role")] public void OnGetEquipDetails(HA719_tagSCPlayerEquipCacheResult record) { }
}
