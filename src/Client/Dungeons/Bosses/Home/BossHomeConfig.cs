/// <summary>Monsters and bosses of the boss home, by floor.</summary>
public partial class BossHomeConfig : TableRow<BossHomeConfig>
{
    public int NPCID, FloorNum, MonsterType;
    public string RareItemID;
    public int NewItemId;
    public string PortraitID;
}
