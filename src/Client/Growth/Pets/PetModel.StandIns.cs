/// <summary>What raises, gives or strengthens pets.</summary>
public enum PetEnum { PetDan, PetDebris, PetStone }

namespace Vexal.UI
{
    public partial class PetModel
    {
        [StandIn("Growth/Pets")] public void PetA339(HA339_tagMCAttrFruitEatCntList record) { }

        /// <summary>The span of what the pets strike with.</summary>
        [StandIn("Growth/Pets")] public int MinAtkNunber => 0;
        [StandIn("Growth/Pets")] public int MaxAtkNunber => 0;

        /// <summary>What a pet gives when it is new.</summary>
        [StandIn("Growth/Pets")] public Dictionary<int, int> GetPetAttrAddDict(int petId) => [];

        /// <summary>The thing would help a pet.</summary>
        [StandIn("Growth/Pets")] public bool IsHint(PetEnum kind, int itemId) => false;
    }
}
