/// <summary>Leads the player to where an achievement is earned.</summary>
public static partial class AchievementGoto
{
    /// <summary>To which he is on his way; the windows there help him and forget it. 0 = none.</summary>
    public static int guideAchievementId { get; set; }
    /// <summary>What he is to do there, for hints that always stand in the same place.</summary>
    public static int achievementType { get; set; }
}
