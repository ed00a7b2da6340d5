/// <summary>The hero's roots in the five elements.</summary>
public partial class ReikiRootModel : Vexal.UI.Model
{
    /// <summary>What the roots add to an attribute.</summary>
    [StandIn("Growth/Reiki")] public int GetReikiPropertyValue(int type) => 0;
    /// <summary>The points that the player himself has put into it.</summary>
    [StandIn("Growth/Reiki")] public int GetReikiRootFreePoint(int type) => 0;
}
