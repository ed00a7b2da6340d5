/// <summary>The bosses that stand out in the world.</summary>
public partial class WorldBossConfig : TableRow<WorldBossConfig>
{
    public int NPCID;
    public string RareItemID;
    public int NewItemId, MapID;
    public string PortraitID;
}
