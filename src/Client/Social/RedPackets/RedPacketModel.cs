namespace Vexal.UI;

/// <summary>Money that players give each other in red paper.</summary>
public partial class RedPacketModel : Model
{
    /// <summary>One waits for the hero.</summary>
    [StandIn("Social/RedPackets")] public bool IsRedBagGetBool => false;
    [StandIn("Social/RedPackets")] public void OpenLatest() { }
}
