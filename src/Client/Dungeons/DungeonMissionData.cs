/// <summary>How a dungeon stands, as its server tells it.</summary>
public partial struct DungeonMissionData
{
    public int leaderID, score;
}
