namespace Vexal.UI;

public partial class PetModel
{
    /// <summary>The kind of the pet that is out; 0 for none.</summary>
    [StandIn("pets")] public uint PetNow => 0;

    /// <summary>The light of a mount or pet that has awakened, and the place for it on the figure; empty for the figure itself.</summary>
    [StandIn("pets and mounts that awaken")] public int GetPetHorseEffect(int horseId, int skinIndex) => 0;
    [StandIn("pets and mounts that awaken")] public string GetPetHorseEffectNode(int horseId, int skinIndex) => "";
}
