/// <summary>Privilege that a treasure gives. Only used by scripts and links.</summary>
public class TreasurePrivilegeConfig : TableRow<TreasurePrivilegeConfig>
{
    public int PrivilegeID;
    public string Description, EffectValue;
    public int singleValue, maxValue;
    public string attr, itemAward;
    public int[] successList;
    public int treasureId, sort;
    public string Icon, Name, targetDescription;
    public int effectId;
}
