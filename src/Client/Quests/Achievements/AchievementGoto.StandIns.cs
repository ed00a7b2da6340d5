/// <summary>Leads the player to where an achievement is earned.</summary>
public static class AchievementGoto
{
    /// <summary>To which he is on his way; the windows there help him and forget it. 0 = none.</summary>
    [StandIn("achievements")] public static int guideAchievementId { get; set; }
}
