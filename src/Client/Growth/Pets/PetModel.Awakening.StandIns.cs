namespace Vexal.UI;
public partial class PetModel
{
    [StandIn("Growth/Pets")] public int GetPetHorseEffect(int horseId, int skinIndex) => 0;
    [StandIn("Growth/Pets")] public string GetPetHorseEffectNode(int horseId, int skinIndex) => "";
}
