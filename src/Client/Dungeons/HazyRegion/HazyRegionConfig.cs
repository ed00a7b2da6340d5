/// <summary>An incident that the hazy region can offer on a day: an adventure with an NPC, or a dungeon.</summary>
public partial class HazyRegionConfig : TableRow<HazyRegionConfig>
{
    /// <summary>Values of <see cref="incidentType"/>.</summary>
    public const int Precious = 1, Team = 2, Grass = 3, DemonKing = 4, Adventure = 5;
    /// <summary>Values of <see cref="dungeonType"/>: played on the hero's server, on the cross-server, or by the client alone.</summary>
    public const int OwnServer = 1, CrossServer = 2, ClientOnly = 3;

    public int id, incidentType, dungeonId;
    /// <summary>The dungeon's line. For adventures it is what the NPC checks: 1 level, 2 realm, 3 power, 4 luck.</summary>
    public int lineId;
    public int npcId, dungeonType;
    public string name;
    public int energy;
    public int[] rewards;
    /// <summary>Position on the region's picture, relative to its middle.</summary>
    public Vector3 position;
}
