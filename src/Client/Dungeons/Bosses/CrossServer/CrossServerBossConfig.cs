/// <summary>Bosses of the servers' common field.</summary>
public partial class CrossServerBossConfig : TableRow<CrossServerBossConfig>
{
    public int NPCID, MonsterType;
    /// <summary>JSON: what each job may win there.</summary>
    public string RareItemID;
    public int NewItemId;
    public string PortraitID;
}
