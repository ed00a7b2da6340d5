namespace Vexal.UI;

/// <summary>Target of a team: a dungeon and its line, which is one of its variants. The line is -1 for any.</summary>
public record struct TeamMission(int mapId, int mapEx)
{
    public const int NONE_MISSION = 0, CURRENTMAP_MISSION = 1;

    /// <summary>The server has no value for "any" and expects 0.</summary>
    internal ushort Line => (ushort)(mapEx == -1 ? 0 : mapEx);
}

/// <summary>The level range that the player last chose for a target.</summary>
public record struct TeamTargetPreference(int minLevel, int maxLevel);

/// <summary>A target that teams can choose.</summary>
public partial class TeamTargetConfig : TableRow<TeamTargetConfig>
{
    public int DataMapID;
    public string FBName;
    public int[] TeamTargetUseLineID;
    public int AutoMatchType, TeamPrepareType;
}
