/// <summary>A divine beast: what it gives by itself, its habits, and how fussy it is about gifts. The order of the rows is that of all lists.</summary>
public partial class DogzConfig : TableRow<DogzConfig>
{
    public int ID;
    public string Name, HeadIcon;
    public int[] BaseAttrTypes, BaseAttrValues, HelpBattleSkills;
    public int FightPowerEx;
    /// <summary>For each place the lowest quality that it wears there.</summary>
    public int[] EquipPlaceColorList;
}
