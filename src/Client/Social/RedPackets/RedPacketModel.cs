namespace Vexal.UI;

/// <summary>Money that players give each other in red paper.</summary>
public partial class RedPacketModel : Model
{
    /// <summary>One waits for the hero.</summary>
    [StandIn("red packets")] public bool IsRedBagGetBool => false;
    [StandIn("red packets")] public void OpenLatest() { }
}
