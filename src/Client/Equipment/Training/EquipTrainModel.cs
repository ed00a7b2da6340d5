namespace Vexal.UI;

/// <summary>The places of equipment are trained, whatever the hero wears there.</summary>
public partial class EquipTrainModel : Model
{
    /// <summary>0 for a place that cannot be trained.</summary>
    [StandIn("training of gear")] public int GetTrainType(int place) => 0;
}
