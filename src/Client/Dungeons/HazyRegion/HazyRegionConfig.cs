/// <summary>What may happen in the mist on a day: somebody to talk to, or a place with something in it.</summary>
public partial class HazyRegionConfig : TableRow<HazyRegionConfig>
{
    /// <summary>Kinds of incidents.</summary>
    public const int Precious = 1, Team = 2, Grass = 3, DemonKing = 4, Adventure = 5;
    /// <summary>Who plays the place: the hero's server, the other one, or his client.</summary>
    public const int AtHome = 1, Across = 2, Alone = 3;

    public int id, incidentType, dungeonId;
    /// <summary>Of the dungeon; with a guest what he asks for, see <see cref="AsksFor"/>.</summary>
    public int lineId;
    public int npcId, dungeonType;
    public string name;
    public int energy;
    public int[] rewards;
    /// <summary>On the region's picture, from its middle.</summary>
    public Vector3 position;
}
