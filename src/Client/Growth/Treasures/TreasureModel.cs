/// <summary>The treasures of the hero.</summary>
public partial class TreasureModel : Vexal.UI.Model
{
    /// <summary>Whether the hero owns the treasure and it has that level.</summary>
    [StandIn("Growth/Treasures")] public bool HasReached(int treasure, int level) => false;
    [StandIn("Growth/Treasures")] public static string NameOf(int treasure) => "";

    /// <summary>Where a treasure is won; 0 for nowhere.</summary>
    [StandIn("Growth/Treasures")] public int GetMapIdByTreasure(int treasureId) => 0;

    /// <summary>Some treasures and chapters open when a quest is over.</summary>
    [StandIn("Growth/Treasures")] public void ReceivePackage(H0823_tagDelMission gone) { }
    public void ReceivePackage(H0827_tagMissionDesc mission) { }
}
