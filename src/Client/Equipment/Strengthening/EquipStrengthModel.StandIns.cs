namespace Vexal.UI;

/// <summary>Places of equipment are strengthened.</summary>
[StandIn("strengthening equipment")]
public partial class EquipStrengthModel : Model
{
    [StandIn("strengthening")] public void UpdateEuipPartPlusInfo(HA3B3_tagMCEquipPartPlusInfo record) { }
    [StandIn("strengthening")] public void ActiveMasterPack(HA3C2_tagMCMasterPlusLVInfo record) { }

    /// <summary>The level and place with which the window opens.</summary>
    public Int2 jumpEquipPosition { get; set; }
    /// <summary>Something that the hero wears can be strengthened now.</summary>
    public bool ExistAnySatisfyStrengh() => false;
    public int GetStrengthLevel(int level, int place) => 0;
    public int GetEquipStrengthType(int place) => 1;
    public int GetEquipLevelMax(int type, int level) => 0;
    /// <summary>The master whose teaching a set has reached.</summary>
    public int GetMasterLV(int level) => 0;
    public int GetStrengthEvolveLevel(int level, int place) => 0;
    public EquipPlusEvolve GetEquipPlusEvolve(int equipPlace, int evolveLevel) => default;

    /// <summary>What strengthening in leaps adds: its name and worth as texts.</summary>
    public struct EquipPlusEvolve { public string AttrName, AttrValue; }
}
