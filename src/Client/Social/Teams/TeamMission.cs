namespace Vexal.UI;

/// <summary>What a team wants to do: a dungeon and its line; -1 for any.</summary>
public record struct TeamMission(int mapId, int mapEx)
{
    public const int NONE_MISSION = 0, CURRENTMAP_MISSION = 1;

    /// <summary>On the wire there is no "any".</summary>
    internal ushort Line => (ushort)(mapEx == -1 ? 0 : mapEx);
}

/// <summary>Of which levels the player last wanted companions for an aim.</summary>
public record struct TeamTargetPreference(int minLevel, int maxLevel);

/// <summary>An aim for which teams are formed.</summary>
public partial class TeamTargetConfig : TableRow<TeamTargetConfig>
{
    public int DataMapID;
    public string FBName;
    public int[] TeamTargetUseLineID;
    public int AutoMatchType, TeamPrepareType;
}
