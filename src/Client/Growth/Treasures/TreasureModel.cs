/// <summary>The treasures of the hero.</summary>
public partial class TreasureModel : Vexal.UI.Model
{
    /// <summary>Where a treasure is won; 0 for nowhere.</summary>
    public int GetMapIdByTreasure(int treasureId) => 0;

    /// <summary>Some treasures and chapters open when a quest is over.</summary>
    public void ReceivePackage(H0823_tagDelMission gone) { }
    public void ReceivePackage(H0827_tagMissionDesc mission) { }
}
