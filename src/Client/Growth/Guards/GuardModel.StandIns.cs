namespace Vexal.UI;

/// <summary>The guard who walks with the hero.</summary>
[StandIn("guards")]
public partial class GuardModel : Model
{
    /// <summary>Here a guard would help, and the hero has one in his bag.</summary>
    public bool fairyLandGuard { get; set; }
    public ItemModel? fairyLandItemModel { get; set; }
    /// <summary>Squared: how far he sees finds, and from how far he takes them.</summary>
    public float pickUpViewRange => 144;
    public float pickUpAreaRange => 16;
}
