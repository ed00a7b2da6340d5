/// <summary>The treasures of the hero.</summary>
public partial class TreasureModel : Vexal.UI.Model
{
    /// <summary>Where a treasure is won; 0 for nowhere.</summary>
    public int GetMapIdByTreasure(int treasureId) => 0;

    public override void Init() { }
    public override void UnInit() { }
}
