namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class EquipStarModel : Model
{
    [StandIn("strengthening")] public void UpdateStarLevels(HA3B1_tagMCEquipPartStarInfo record) { }
}
