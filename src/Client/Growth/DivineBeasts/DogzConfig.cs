/// <summary>
/// A divine beast with its attributes, its assist skills and the equipment quality that it requires. Lists show the beasts in table order.
/// </summary>
public partial class DogzConfig : TableRow<DogzConfig>
{
    public int ID;
    public string Name, HeadIcon;
    public int[] BaseAttrTypes, BaseAttrValues, HelpBattleSkills;
    public int FightPowerEx;
    /// <summary>For each slot, the lowest equipment quality that the beast accepts.</summary>
    public int[] EquipPlaceColorList;
}
