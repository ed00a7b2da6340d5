/// <summary>The bosses in their own halls, floor by floor.</summary>
public partial class BossHomeConfig : TableRow<BossHomeConfig>
{
    public int NPCID, FloorNum, MonsterType;
    public string RareItemID;
    public int NewItemId;
    public string PortraitID;
}
