/// <summary>What may happen in the hazy region on a day: an adventure, or a dungeon with one of its lines.</summary>
public partial class HazyRegionConfig : TableRow<HazyRegionConfig>
{
    /// <summary>Kinds of incidents.</summary>
    public const int Adventure = 1, OwnDungeon = 2;

    public int id, incidentType, dungeonId, lineId, npcId, dungeonType;
}
