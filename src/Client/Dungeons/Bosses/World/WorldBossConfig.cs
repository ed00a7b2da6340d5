/// <summary>The world bosses, which live on open maps.</summary>
public partial class WorldBossConfig : TableRow<WorldBossConfig>
{
    public int NPCID;
    public string RareItemID;
    public int NewItemId, MapID;
    public string PortraitID;
}
