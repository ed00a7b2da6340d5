namespace Vexal.UI;

public partial class PetModel
{
    /// <summary>The kind of the pet that is out; 0 for none.</summary>
    [StandIn("pets")] public uint PetNow => 0;
}
