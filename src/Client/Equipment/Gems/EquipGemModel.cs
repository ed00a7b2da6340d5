namespace Vexal.UI;

/// <summary>Gems in the holes of what the hero wears.</summary>
public partial class EquipGemModel : Model
{
    [StandIn("gems")] public bool IsGemHoleOpen(int hole, int starLevel) => true;
}
