/// <summary>Masters of training, for scripts: nothing else reads them, and they are loaded when a script wants them.</summary>
public class EquipWashSpecConfig : TableRow<EquipWashSpecConfig>
{
    public int id, typeNeed, levelNeed;
    public string attByLevel, attByLevelValue;
    public int MasterLV;
}
