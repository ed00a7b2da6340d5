namespace Vexal.UI;
public partial class PetModel
{
    [StandIn("pets and mounts that awaken")] public int GetPetHorseEffect(int horseId, int skinIndex) => 0;
    [StandIn("pets and mounts that awaken")] public string GetPetHorseEffectNode(int horseId, int skinIndex) => "";
}
