/// <summary>Bosses that each hero fights alone, each on its own dungeon line.</summary>
public partial class PersonalBossConfig : TableRow<PersonalBossConfig>
{
    public int NPCID, lineId;
    public int[] MustItemID;
    public string RareItemID;
    public int NewItemId;
    public string PortraitID;
}
