/// <summary>Great beasts that wait for one hero alone, a line for each.</summary>
public partial class PersonalBossConfig : TableRow<PersonalBossConfig>
{
    public int NPCID, lineId;
    public int[] MustItemID;
    public string RareItemID;
    public int NewItemId;
    public string PortraitID;
}
