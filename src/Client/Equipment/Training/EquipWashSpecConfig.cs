/// <summary>Bonuses for the total training. Only scripts use this table, and it is loaded when a script needs it.</summary>
public class EquipWashSpecConfig : TableRow<EquipWashSpecConfig>
{
    public int id, typeNeed, levelNeed;
    public string attByLevel, attByLevelValue;
    public int MasterLV;
}
