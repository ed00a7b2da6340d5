/// <summary>Chests, elite monsters and bosses of the map that all servers share.</summary>
public partial class CrossServerBossConfig : TableRow<CrossServerBossConfig>
{
    public int NPCID, MonsterType;
    /// <summary>JSON: the rare drops for each job.</summary>
    public string RareItemID;
    public int NewItemId;
    public string PortraitID;
}
